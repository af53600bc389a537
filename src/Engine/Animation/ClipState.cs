namespace Diya;

/// <summary>Something that plays, or played, in a mix: where it stands, how fast it goes, how much of it shows.</summary>
public abstract class MixState
{
    // Loops count on from pass to pass, for hours: a float would lose the frames.
    private protected double time, told;
    internal float Target, FadeSpeed;

    /// <summary>
    /// Seconds since the start; runs on past <see cref="Length"/>, in loops as well as at the held end of a clip that does not loop.
    /// </summary>
    public float Time
    {
        get => (float)time;
        set => time = told = value;
    }

    /// <summary>Time as a share of the length: 1 at the end of the first pass, 2 at the end of the second.</summary>
    public virtual float NormalTime
    {
        get => (float)(time / Length);
        set => Time = value * Length;
    }

    /// <summary>Below 0 plays backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How much of the pose comes from here, 0 to 1.</summary>
    public float Weight { get; internal set; }

    public abstract float Length { get; }
    public abstract bool Loops { get; }

    /// <summary>The clip, when it is just one.</summary>
    public virtual Clip? Clip => null;

    /// <summary>Part of the mix, though perhaps fading out.</summary>
    public bool IsPlaying { get; internal set; }

    /// <summary>On its way out of the mix.</summary>
    public bool IsFadingOut => IsPlaying && Target <= 0;

    internal abstract Vector3 Advance(float seconds, List<ClipEvent>? passed);
    internal abstract void Mix(Pose into, Skeleton skeleton, float weight);
    internal abstract bool Shows(Clip clip);
    internal abstract void AddClips(List<(Clip Clip, float Weight)> to, float weight);
}

/// <summary>A clip in a mix.</summary>
public sealed class ClipState(Clip clip) : MixState
{
    public override Clip Clip => clip;
    public override float Length => clip.Length;
    public override bool Loops => clip.Loops;

    internal override Vector3 Advance(float seconds, List<ClipEvent>? passed) => Go(time + seconds * Speed, passed);

    /// <summary>Moves to a time and collects the marks on the way there.</summary>
    internal Vector3 Go(double to, List<ClipEvent>? passed)
    {
        var from = time;
        time = to;
        if (passed is not null && clip.Events.Count > 0) Collect(passed);
        told = time;
        return clip.Path is null ? Vector3.Zero : clip.PathAt(to) - clip.PathAt(from);
    }

    /// <summary>
    /// The marks between what was told and now. The way is half open, so that a mark on the border between two frames is told once;
    /// the last step of a clip that does not loop takes in its end.
    /// </summary>
    void Collect(List<ClipEvent> passed)
    {
        double length = clip.Length;
        var forward = time >= told;
        var marks = clip.Events;
        if (!clip.Loops)
        {
            for (var i = 0; i < marks.Count; i++)
            {
                var mark = marks[forward ? i : marks.Count - 1 - i];
                var at = Math.Min(mark.Time, length);
                if (forward ? at >= told && told < length && (at < time || time >= length) : at <= told && told > 0 && (at > time || time <= 0))
                    passed.Add(mark);
            }
            return;
        }
        var last = Math.Floor(time / length);
        for (var pass = Math.Floor(told / length); forward ? pass <= last : pass >= last; pass += forward ? 1 : -1)
        {
            for (var i = 0; i < marks.Count; i++)
            {
                var mark = marks[forward ? i : marks.Count - 1 - i];
                var at = pass * length + Math.Min(mark.Time, length);
                if (forward ? at >= told && at < time : at <= told && at > time) passed.Add(mark);
            }
        }
    }

    internal override void Mix(Pose into, Skeleton skeleton, float weight) => into.Add(clip, time, weight, skeleton);
    internal override bool Shows(Clip other) => clip == other;
    internal override void AddClips(List<(Clip Clip, float Weight)> to, float weight) => to.Add((clip, weight));

    public override string ToString() => $"{clip.Name} at {Time:0.00} s, weight {Weight:0.00}";
}
