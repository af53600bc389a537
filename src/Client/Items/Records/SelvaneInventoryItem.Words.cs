namespace Selvane;

// The words for an item that are shorter than a tooltip.
public sealed partial class SelvaneInventoryItem
{
    public bool IsGear => itemType is "Weapon" or "Armor";

    /// <summary>An item's or a recipe's name in the player's language; without a translation the name itself serves.</summary>
    public static string Translate(string name) => Translations.Find($"Items/{name}") ?? Qel.QelLocalize.T(name);

    /// <summary>
    /// Its name as players read it. The rules look at <see cref="Activatable.name"/>, which tells a scroll that teaches by "TeachAbility".
    /// </summary>
    public string ShownName => Translate(name);

    /// <summary>For wherever one piece has to be told from another of its kind.</summary>
    public string EnchantedName => WithLevel(ShownName, enchantLeval);

    public static string WithLevel(string name, int enchantLevel) => enchantLevel > 0 ? $"{name}  +{enchantLevel}" : name;

    public static string AttackSpeedTier(int ms) => ms switch
    {
        <= 1000 => "Very Fast",
        <= 1100 => "Fast",
        <= 1200 => "Normal",
        <= 1300 => "Slow",
        _ => "Very Slow",
    };

    public static string FirstCharToUpper(string? input) => string.IsNullOrEmpty(input) ? "" : char.ToUpperInvariant(input[0]) + input[1..];
}
