namespace Selvane;

/// <summary>The kinds of weapon as servers name them in a character's "weaponType".</summary>
public static class WeaponTypes
{
    public const string Dagger = "Dagger", OneHandSword = "One Hand Sword", Shield = "Shield", Bow = "Bow";

    /// <summary>The kinds in the property's value; none when it is no list.</summary>
    public static string[] In(EncodedValue value) => value.Boxed is IEnumerable<EncodedValue> entries
        ? [.. entries.Select(entry => entry.Is(out string? type) ? type : "").Where(type => type.Length > 0)]
        : [];
}
