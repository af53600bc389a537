namespace Qel;

/// <summary>The figures of a skill at one level.</summary>
public sealed class SkillLevel
{
    static readonly string[] targetNames =
    [
        "none", "self", "friendly", "friendly (not me)", "enemy", "party", "guild", "anyone",
        "friendly corpse", "enemy corpse", "gate", "self or enemy", "friendly + party", "far enemy",
    ];

    public const int Self = 1, Friend = 2, Enemy = 4, Party = 5;

    public int level, reqLevel, costHP, costTP;
    public int readyMs, castMs, applyMs, cooldownMs, durationMs;
    public int range, aoe, allowedTarget, attackType;
    /// <summary>The <see cref="WeaponBit"/>s of the weapons that may cast it; 0 for any.</summary>
    public int weaponType;
    public int successRate, castSuccessRate, reqSkill1, reqSkill1Lvl;
    public List<SkillEffectEntry> effects = [];
    public SkillLevelK51? k51;

    public bool TargetsSelf => allowedTarget == Self;
    public bool IsFriendly => allowedTarget is Self or Friend or 3 or Party or 6 or 8 or 12;
    public string TargetName => targetNames.ElementAtOrDefault(allowedTarget) ?? FormattableString.Invariant($"{allowedTarget}");
}

/// <summary>Something that a level does to its target, by the id of the status.</summary>
public sealed class SkillEffectEntry
{
    public int id, func, durationMs, p1, p2;
}

/// <summary>The same level as the second source table has it.</summary>
public sealed class SkillLevelK51
{
    /// <summary>The names of the fields in which the two differ.</summary>
    public List<string> changed = [];
    public int readyMs, castMs, applyMs, cooldownMs, costTP, reqLevel, weaponType, durationMs;
}
