namespace Qel;

/// <summary>Says on the template of an <see cref="OndaraCoordEffect"/> which skill or status it stands for.</summary>
public sealed class OndaraSkillCoordData : Component
{
    public enum Kind { Cast, Apply, Status }

    public Kind kind;
    /// <summary>For orders that name no ability.</summary>
    public int abilityId;
    public int legacyAbilityId;
    /// <summary>0 leaves it to the <see cref="OndaraKitMap"/>.</summary>
    public int pcSkillId;
    public string skillName = "", className = "";
    /// <summary>0 for a status that is known by its skill.</summary>
    public int statusEffectId;
    public string parsedSummary = "";
    public SkillOverride? overrides = new();
}
