namespace Realm;

/// <summary>The choices that go with what a character wears.</summary>
[Saved("loadout")]
public sealed record Loadout
{
    public static IReadOnlyList<string> WeaponSets { get; } = ["Set 1", "Set 2"];

    /// <summary>The one whose weapons are in the hands.</summary>
    public string WeaponSet { get; set; } = WeaponSets[0];

    /// <summary>The template of the loaded ammunition, which stays in the bags; 0 for none.</summary>
    public int Ammo { get; set; }
}
