namespace Qel;

/// <summary>An artist's change to one stage of one effect.</summary>
public sealed class StageOverride
{
    public enum StageMode { Keep, Mute, Replace, Alongside }

    public string fxName = "";
    public int stageIndex;
    public StageMode mode;
    /// <summary>The template that plays in place of the stage, or alongside it.</summary>
    public Template? prefab;
    public float scale = 1;
    /// <summary>In metres.</summary>
    public Vector3 offset;
    /// <summary>For a sound stage.</summary>
    public SoundClip? sound;
    public string note = "";

    public bool IsActive => mode != StageMode.Keep || sound is not null;
}

/// <summary>All such changes. Without the resource, effects play as they are defined.</summary>
public sealed class OndaraFxStageOverrides
{
    public const string Path = "Skills/OndaraFxStageOverrides";

    static OndaraFxStageOverrides? cached;

    public List<StageOverride?> stages = [];

    public static OndaraFxStageOverrides? Instance => cached ??= Resources.Load<OndaraFxStageOverrides>(Path);

    public static void Reload() => cached = null;

    /// <summary>Of two for the same stage, the later one holds.</summary>
    public StageOverride? Find(string? fxName, int stageIndex)
    {
        for (var i = stages.Count - 1; i >= 0; i--)
            if (stages[i] is { } change && change.stageIndex == stageIndex && IsFor(change, fxName)) return change;
        return null;
    }

    public static StageOverride? Lookup(string? fxName, int stageIndex) =>
        Instance?.Find(fxName, stageIndex) is { IsActive: true } change ? change : null;

    static bool IsFor(StageOverride change, string? fxName) =>
        !string.IsNullOrEmpty(fxName) && fxName.Equals(change.fxName, StringComparison.OrdinalIgnoreCase);
}
