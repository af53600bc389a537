namespace Selvane;

public enum AutoPlayMode
{
    /// <summary>Abilities whenever one is ready, plain blows in between.</summary>
    AbilityPriority,
    /// <summary>Plain blows, and an ability now and then.</summary>
    NormalAttackPriority,
    /// <summary>Heals and strengthens, and attacks nobody.</summary>
    SupportOnly,
}
