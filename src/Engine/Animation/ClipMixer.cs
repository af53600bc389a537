namespace Diya;

/// <summary>
/// Plays clips and blends on a body and fades from one to the next. It takes the skeleton over from a state machine, also when it is added later,
/// and gives it back when it stops, is disabled or removed.
/// </summary>
public sealed class ClipMixer : SkeletonPlayer
{
    readonly ClipMix mix = new();

    internal override int Rank => 2;
    internal override bool Plays => mix.States.Count > 0;

    /// <summary>Stands still while true; what plays keeps its place.</summary>
    public bool Paused { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Everything that shows or is fading, the last played at the end.</summary>
    public IReadOnlyList<MixState> States => mix.States;

    public MixState? Current => mix.Current;

    public ClipState Play(Clip clip, float fade = 0, FadeMode mode = FadeMode.Continue) => mix.Play(clip, fade, mode, Skeleton);

    public void Play(ClipBlend blend, float fade = 0, FadeMode mode = FadeMode.Continue) => mix.Play(blend, fade, mode, Skeleton);

    /// <summary>Whether a clip is part of the mix and not on its way out.</summary>
    public bool IsPlaying(Clip clip)
    {
        foreach (var state in mix.States)
            if (!state.IsFadingOut && state.Shows(clip)) return true;
        return false;
    }

    /// <summary>Ends everything at once.</summary>
    public void Stop() => mix.Stop();

    internal override Vector3 Advance(float seconds, List<ClipEvent> passed) => Paused ? Vector3.Zero : mix.Advance(seconds * Speed, passed);
    internal override void Mix(Pose into) => mix.Mix(into, Skeleton!);

    protected internal override void OnDestroyed() => mix.Stop();
}
