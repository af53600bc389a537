/*
 * Compares stacks for the sort plan, where a negative result puts the first one ahead. Rarity and
 * name are only leading keys: ties fall through to CompareForDisplay, which settles them by type,
 * quality, name and count.
 */
using Selvane;

namespace Qel;

/// <summary>The three orders in which bags can be put.</summary>
static class SortOrders
{
    const int UnknownTypeRank = 50;

    /// <summary>
    /// Must stay above TypeRanks: static fields are initialised in textual order, and a null
    /// comparer would make the type lookup case-sensitive.
    /// </summary>
    static readonly StringComparer words = StringComparer.OrdinalIgnoreCase;

    static readonly Dictionary<string, int> TypeRanks = new(words)
    {
        ["Weapon"] = 0, ["Armor"] = 1, ["Tool"] = 2, ["Accessory"] = 3, ["Jewelry"] = 3,
        ["Consumable"] = 10, ["Potion"] = 11, ["Food"] = 12, ["Drink"] = 13, ["Scroll"] = 14, ["Mounts"] = 16,
        ["Quest"] = 20, ["QuestItem"] = 20,
        ["Reagent"] = 30, ["Material"] = 30, ["Component"] = 31, ["Crafting"] = 32,
        ["Currency"] = 40, ["Ammo"] = 41,
        ["Bag"] = 90, ["Container"] = 90, ["Junk"] = 95,
    };

    /// <summary>
    /// A type not in the table gets 50, after "Ammo" at 41 and before "Bag" at 90.
    /// </summary>
    public static int TypeRank(string itemType) => TypeRanks.GetValueOrDefault(itemType, UnknownTypeRank);
    public static int RarityRank(int quality) => ItemQuality.Of(quality).SortPlace;

    /// <summary>
    /// The type's name parts kinds of equal rank, such as "Reagent" and "Material". Quality and
    /// count compare b with a, so higher ones come first.
    /// </summary>
    public static int CompareForDisplay(SimItem a, SimItem b) => FirstDifference(
        TypeRank(a.Item.itemType).CompareTo(TypeRank(b.Item.itemType)),
        words.Compare(a.Item.itemType, b.Item.itemType),
        words.Compare(a.Item.subType, b.Item.subType),
        b.Item.quality.CompareTo(a.Item.quality),
        words.Compare(a.Item.name, b.Item.name),
        a.TemplateId.CompareTo(b.TemplateId),
        b.Count.CompareTo(a.Count));

    public static int CompareByRarity(SimItem a, SimItem b) =>
        FirstDifference(RarityRank(a.Item.quality).CompareTo(RarityRank(b.Item.quality)), CompareForDisplay(a, b));

    public static int CompareByName(SimItem a, SimItem b) => FirstDifference(words.Compare(a.Item.name, b.Item.name), CompareForDisplay(a, b));

    /// <summary>
    /// The first step that is not zero decides: 0, 0, -1, 1 gives -1. All zeros give index -1 and
    /// so 0.
    /// </summary>
    static int FirstDifference(params ReadOnlySpan<int> steps) => steps.IndexOfAnyExcept(0) is >= 0 and var step ? steps[step] : 0;
}
