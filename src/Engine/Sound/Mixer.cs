namespace Diya;

/// <summary>Sounds that are made louder or softer together. A group below another follows that one, too.</summary>
public sealed class MixerGroup
{
    internal float Own = 1, Shade = 1;

    internal MixerGroup(string name, MixerGroup? above, string parameter)
    {
        Name = name;
        Above = above;
        Parameter = parameter;
        Path = above is null ? name : $"{above.Path}/{name}";
    }

    public string Name { get; }
    public string Path { get; }
    public MixerGroup? Above { get; }
    /// <summary>The name under which the group's volume is set.</summary>
    public string Parameter { get; }

    /// <summary>The group's factor on a sound's strength, with all groups above.</summary>
    public float Gain => Own * Shade * (Above?.Gain ?? 1);
}

/// <summary>How loud some groups are in a situation, in decibels, on top of the player's own volumes.</summary>
public sealed record MixerSnapshot(string Name, params (string Group, float Decibels)[] Shades);

/// <summary>The groups of the game's sounds, their volumes in decibels, and snapshots that are blended over time.</summary>
public sealed class Mixer
{
    /// <summary>At this volume and below nothing is heard.</summary>
    public const float Silence = -80;

    readonly Dictionary<string, float> volumes = new(StringComparer.Ordinal);
    readonly List<MixerGroup> groups = [];
    readonly Dictionary<MixerGroup, (float From, float To)> blend = [];
    double blendStart, blendEnd;

    public Mixer()
    {
        var master = Add("Master", null, "masterVol");
        Add("Music", master, "musicVol");
        Add("SFX", master, "sfxVol");
        Add("UI", master, "uiVol");
        Add("Ambient", master, "AmbientVol");
        Add("Footsteps", master, "FootstepsVol");
    }

    /// <summary>The one that all sounds go through.</summary>
    public static Mixer Main { get; private set; } = new();

    public static MixerSnapshot Focus { get; } = new("Focus");
    /// <summary>The player looks at another window.</summary>
    public static MixerSnapshot NoFocus { get; } = new("NoFocus", ("Master", -16));

    public MixerGroup Add(string name, MixerGroup? above, string parameter)
    {
        var group = new MixerGroup(name, above, parameter);
        groups.Add(group);
        volumes[parameter] = 0;
        return group;
    }

    /// <summary>The first group whose path contains this one; null when there is none.</summary>
    public MixerGroup? Find(string path) => groups.Find(group => group.Path.Contains(path, StringComparison.OrdinalIgnoreCase));

    /// <summary>Sets a volume by its name, in decibels; false when no group has it.</summary>
    public bool SetVolume(string name, float decibels)
    {
        if (!volumes.ContainsKey(name) || float.IsNaN(decibels)) return false;
        volumes[name] = decibels;
        foreach (var group in groups)
            if (group.Parameter == name) group.Own = ToGain(decibels);
        return true;
    }

    public float GetVolume(string name) => volumes.GetValueOrDefault(name);

    /// <summary>Goes over to a snapshot within so many seconds, whatever the game's time does.</summary>
    public void Blend(MixerSnapshot to, float seconds)
    {
        foreach (var group in groups)
        {
            var shade = to.Shades.FirstOrDefault(shade => shade.Group == group.Name);
            blend[group] = (group.Shade, shade.Group is null ? 1 : ToGain(shade.Decibels));
        }
        blendStart = Clock.UnscaledTime;
        blendEnd = Clock.UnscaledTime + seconds;
        Update();
    }

    public static float ToGain(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);

    internal void Update()
    {
        if (blend.Count == 0) return;
        var share = blendEnd <= blendStart ? 1 : Maths.Clamp01((float)((Clock.UnscaledTime - blendStart) / (blendEnd - blendStart)));
        foreach (var (group, (from, to)) in blend) group.Shade = Maths.Lerp(from, to, share);
        if (share >= 1) blend.Clear();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => Main = new();
}
