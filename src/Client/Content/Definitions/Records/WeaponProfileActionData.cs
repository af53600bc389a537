namespace Selvane;

/// <summary>What a weapon does at one of the player's actions.</summary>
public sealed class WeaponProfileActionData
{
    public string? action { get; set; }
    public int abilityId { get; set; }
    public bool zoom { get; set; }
    public string? slot { get; set; }
    /// <summary>The coordinated effect that plays.</summary>
    public string? coordEffect { get; set; }
}
