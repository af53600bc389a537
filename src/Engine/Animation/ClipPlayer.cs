namespace Diya;

public enum ClipEnd
{
    /// <summary>As the clip itself says.</summary>
    Own,
    Once,
    Loop,
    /// <summary>Stays at the last frame.</summary>
    Hold,
}

/// <summary>The plain player: a list of clips, played and faded by their names.</summary>
public sealed class ClipPlayer : SkeletonPlayer
{
    readonly ClipMix mix = new();
    readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);
    Entry? last;

    sealed class Entry(Clip clip)
    {
        public readonly Clip Clip = clip;
        public Clip Played = clip;
        public float Speed = 1;
        public ClipEnd End;
    }

    /// <summary>The clips it knows at the start.</summary>
    public Clip[] Clips = [];

    /// <summary>Played as soon as the body is there, when set.</summary>
    public Clip? First;

    internal override int Rank => 1;
    internal override bool Plays => mix.States.Count > 0;

    /// <summary>The clip that plays, or null.</summary>
    public Clip? Current => IsPlaying ? last?.Clip : null;

    public bool IsPlaying => mix.Current is not null;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        foreach (var clip in Clips) Add(clip);
        if (First is { } first && !IsPlaying) Play(first.Name);
    }

    public void Add(Clip clip) => entries.TryAdd(clip.Name, new(clip));

    /// <summary>Plays a clip from its start; false when there is none of that name.</summary>
    public bool Play(string name) => Start(name, 0);

    /// <summary>Fades to a clip. One that plays already goes on.</summary>
    public bool CrossFade(string name, float seconds = 0.3f) => Current?.Name == name || Start(name, seconds);

    bool Start(string name, float fade)
    {
        if (!entries.TryGetValue(name, out var entry)) return false;
        last = entry;
        var state = mix.Play(entry.Played, fade, FadeMode.FromStart, Skeleton);
        state.Speed = entry.Speed;
        // Played backwards, a clip begins at its end.
        if (entry.Speed < 0) state.Time = state.Length;
        return true;
    }

    /// <summary>Sets how fast a clip plays, now and from then on; below 0 it plays backwards.</summary>
    public void SetSpeed(string name, float speed)
    {
        if (!entries.TryGetValue(name, out var entry)) return;
        entry.Speed = speed;
        if (mix.Current is { } now && now.Clip == entry.Played) now.Speed = speed;
    }

    /// <summary>Sets what a clip does at its end.</summary>
    public void SetEnd(string name, ClipEnd end)
    {
        if (!entries.TryGetValue(name, out var entry) || entry.End == end) return;
        entry.End = end;
        var loops = end == ClipEnd.Own ? entry.Clip.Loops : end == ClipEnd.Loop;
        entry.Played = loops == entry.Clip.Loops ? entry.Clip : entry.Clip.Looping(loops);
    }

    internal override Vector3 Advance(float seconds, List<ClipEvent> passed)
    {
        var way = mix.Advance(seconds, passed);
        if (last is { End: ClipEnd.Once } && mix.Current is { Loops: false } state
            && (state.Speed >= 0 ? state.Time >= state.Length : state.Time <= 0))
            mix.Stop();
        return way;
    }

    internal override void Mix(Pose into) => mix.Mix(into, Skeleton!);
}
