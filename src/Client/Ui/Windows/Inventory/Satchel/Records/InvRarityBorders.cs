namespace Qel;

/// <summary>The rims that a theme gives the cells. A rarity without one borrows that of a lower.</summary>
public sealed class InvRarityBorders
{
    static readonly string[] classes = [.. Enum.GetNames<InvRarity>().Select(static name => $"qel-slot--{name.ToLowerInvariant()}")];

    public Picture? common, uncommon, limited, rare, epic, legendary;

    public Picture? For(InvRarity rarity) => rarity switch
    {
        InvRarity.Uncommon => uncommon,
        InvRarity.Limited => limited ?? uncommon,
        InvRarity.Rare => rare ?? uncommon,
        InvRarity.Epic => epic ?? rare,
        InvRarity.Legendary => legendary ?? epic,
        _ => null,
    } ?? common;

    public static string ClassFor(InvRarity rarity) => classes[Enum.IsDefined(rarity) ? (int)rarity : 0];
}
