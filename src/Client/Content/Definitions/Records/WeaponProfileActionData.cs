namespace Selvane;

/// <summary>A weapon's ability and effect for one of the player's actions.</summary>
public sealed class WeaponProfileActionData
{
    public string? action { get; set; }
    public int abilityId { get; set; }
    public bool zoom { get; set; }
    public string? slot { get; set; }
    /// <summary>The coordinated effect that plays.</summary>
    public string? coordEffect { get; set; }

    public static WeaponProfileActionData Read(DefinitionRow row) => new()
    {
        abilityId = row.Int("ab"),
        action = row.Text("ac"),
        slot = row.Text("s"),
        coordEffect = row.Text("c"),
        zoom = row.Flag("z"),
    };
}
