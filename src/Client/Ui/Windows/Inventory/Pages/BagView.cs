namespace Qel;

enum ItemFamily { All, Gear, Consumables, Other }

enum BagOrder { AsCarried, Name, Rarity, Count }

/// <summary>The choice and the order of the cells that are shown. The bags themselves stay as they are.</summary>
sealed class BagView
{
    const string QualityPrefix = "q:";

    static readonly string[] Sorts = ["SORT", "SORT · NAME", "SORT · RARITY", "SORT · COUNT"];

    /// <summary>The types of the items that were in the bags when they were last looked at.</summary>
    List<string> types = [];

    /// <summary>0 for all types, else counted from 1.</summary>
    int filterIx;

    public string Query { get; set; } = "";
    public ItemFamily Family { get; set; }
    public BagOrder Order { get; private set; }

    /// <summary>The one type that is shown; null for all.</summary>
    public string? Filter => types.ElementAtOrDefault(filterIx - 1);

    public string OrderCaption => Sorts[(int)Order];

    /// <summary>Whether nothing narrows or orders the cells; only then are empty ones shown.</summary>
    public bool IsPlain => string.IsNullOrWhiteSpace(Query) && Filter is null && Order == BagOrder.AsCarried && Family == ItemFamily.All;

    public void NextFilter() => filterIx = (filterIx + 1) % (types.Count + 1);
    public void NextOrder() => Order = Order == BagOrder.Count ? BagOrder.AsCarried : Order + 1;

    /// <summary>Cells that are alike in the chosen order keep that of the bags, so nothing jumps at a refresh.</summary>
    public List<InvSlotRef> Of(IInventorySource source)
    {
        var filled = source.EnumerateBagSlots(includeEmpty: false).ToList();
        var present = filled.Select(cell => cell.item!.itemType.Trim()).Where(type => type.Length > 0).Distinct();
        // The choice is of a type: its place changes with what else is carried.
        var chosen = Filter;
        types = [.. present.Order(StringComparer.OrdinalIgnoreCase)];
        filterIx = chosen is null ? 0 : types.IndexOf(chosen) + 1;
        if (IsPlain) return [.. source.EnumerateBagSlots(includeEmpty: true)];

        var words = Query.Trim().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var kept = filled.Where(cell => IsOfKind(cell.item!) && words.All(word => Matches(cell.item!, word)));
        return [.. Order switch
        {
            BagOrder.Name => kept.OrderBy(cell => cell.item!.name, StringComparer.OrdinalIgnoreCase),
            BagOrder.Rarity => kept.OrderByDescending(cell => InvQualityLadder.Rank(cell.item!.rarity)),
            BagOrder.Count => kept.OrderByDescending(cell => cell.item!.count),
            _ => kept,
        }];
    }

    bool IsOfKind(InvItem item) =>
        (Filter is null || ItemProjection.IsOfType(item.itemType, Filter)) && (Family == ItemFamily.All || FamilyOf(item) == Family);

    static ItemFamily FamilyOf(InvItem item) => item.itemType.Trim().ToLowerInvariant() switch
    {
        "weapon" or "armor" or "armour" or "ammo" or "bag" => ItemFamily.Gear,
        "consumable" or "potion" or "food" => ItemFamily.Consumables,
        _ => ItemFamily.Other,
    };

    /// <summary>"q:rare" asks for a quality; any other word for a part of the name or the kind.</summary>
    static bool Matches(InvItem item, string word)
    {
        if (word.StartsWith(QualityPrefix, StringComparison.OrdinalIgnoreCase))
            return InvQualityLadder.ParseQualityToken(word[QualityPrefix.Length..]) is >= 0 and var quality && quality == item.quality;
        return Has(item.name) || Has(item.itemType) || Has(item.subType);

        bool Has(string text) => QelLocalize.Holds(text, word);
    }
}
