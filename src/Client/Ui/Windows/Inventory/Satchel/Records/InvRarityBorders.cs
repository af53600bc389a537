namespace Qel;

/// <summary>The rims that a theme gives the cells. A rarity without one borrows that of a lower.</summary>
public sealed class InvRarityBorders
{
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

    public static string ClassFor(InvRarity rarity) => rarity switch
    {
        InvRarity.Uncommon => "qel-slot--uncommon",
        InvRarity.Limited => "qel-slot--limited",
        InvRarity.Rare => "qel-slot--rare",
        InvRarity.Epic => "qel-slot--epic",
        InvRarity.Legendary => "qel-slot--legendary",
        _ => "qel-slot--common",
    };
}
