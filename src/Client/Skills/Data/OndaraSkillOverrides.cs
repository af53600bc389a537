namespace Qel;

/// <summary>The corrections that lie over the <see cref="OndaraSkillDatabase"/>. The game does without them.</summary>
public sealed class OndaraSkillOverrides
{
    public const string Path = "Skills/OndaraSkillOverrides";

    static OndaraSkillOverrides? loaded;

    public List<SkillOverride?> skills = [];

    public static OndaraSkillOverrides? Instance => loaded ??= Resources.Load<OndaraSkillOverrides>(Path);

    public static void Reload() => loaded = null;

    public static SkillOverride? Lookup(int pcSkillId) => Instance?.For(pcSkillId);

    /// <summary>Of two for one skill the later counts.</summary>
    public SkillOverride? For(int pcSkillId) => pcSkillId == 0 ? null : skills.FindLast(skill => skill?.pcSkillId == pcSkillId);
}
