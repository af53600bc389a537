/*
 * Narrows the bag grid by category and search text, and writes the item count and the notice for
 * an empty view. A new category or search only sets isFilterQueued; Filter clears it and does the
 * work in one pass. The slots are judged by their CurrentItem, but the count comes from the
 * inventory's bags.
 */
using Selvane;

namespace Qel;

// What the bags show, and how full they are.
public sealed partial class VelmoorInventoryResponsiveController
{
    /// <summary>The share from which on the count warns.</summary>
    const float NearlyFull = 0.9f;

    static readonly Colour FilterIconIdle = Colour.FromBytes(193, 165, 119), FilterIconActive = Colour.FromBytes(232, 200, 125);
    static readonly Colour CapacityWarnColor = Colour.FromBytes(232, 163, 61), CapacityFullColor = Colour.FromBytes(209, 84, 72);

    /// <summary>In the order in which a button goes through them. The first admits everything.</summary>
    static readonly (string Name, string Type)[] FilterCategories =
    [
        ("ITEMS", ""), ("WEAPONS", "Weapon"), ("ARMORS", "Armor"), ("CONSUMABLES", "Consumable"), ("MATERIALS", "Material"), ("QUEST ITEMS", "Quest"),
    ];

    public CanvasLabel? itemCountLabel, emptyStateLabel;
    public CanvasField? searchField;
    public CanvasGraphic? filterIcon;

    int filterIndex;
    bool isFilterQueued;
    Colour? itemCountIdleColor;

    /// <summary>
    /// Wraps round at the end: from 5, QUEST ITEMS, (5 + 1) % 6 gives 0, ITEMS.
    /// </summary>
    public void CycleFilter() => SetCategory((filterIndex + 1) % FilterCategories.Length);

    public void OnSearchChanged(string value) => QueueFilter();

    /// <summary>
    /// Category 0 admits even an item without a type. The others compare the whole type and ignore
    /// case, so "weapon" passes as a Weapon and "Weapons" does not.
    /// </summary>
    public static bool MatchesTypeFilter(SelvaneInventoryItem item, int category) =>
        category == 0 || FilterCategories[category].Type.Equals(item.itemType, StringComparison.OrdinalIgnoreCase);

    /// <summary>A window that opens shows everything, but for what is still searched for.</summary>
    void BeginAnew() => SetCategory(0);

    void SetCategory(int category)
    {
        filterIndex = category;
        filterIcon?.Colour = category == 0 ? FilterIconIdle : FilterIconActive;
        QueueFilter();
    }

    /// <summary>Once in a frame, however often it is asked, and when the slots show what the bags hold.</summary>
    void QueueFilter() => isFilterQueued = true;

    void Filter()
    {
        isFilterQueued = false;
        RefreshInventoryDisplay();
        var query = BagQuery.Parse(searchField?.Text ?? "");
        var isNarrowed = filterIndex > 0 || !query.IsEmpty;
        var shown = 0;
        foreach (var slot in Inventory.Places)
        {
            var isMeant = slot.CurrentItem is { } item && MatchesTypeFilter(item, filterIndex) && query.Matches(item);
            if (isMeant) shown++;
            // Free places stay visible until a category or a search narrows the view.
            slot.Object.Active = isMeant || !isNarrowed;
        }
        // Counts items and not visible slots, so bags with only free places get the notice too.
        emptyStateLabel?.Object.Active = shown == 0;
        emptyStateLabel?.Text = isNarrowed ? "NO ITEMS MATCH" : "BAG IS EMPTY";
    }

    void RefreshInventoryDisplay()
    {
        if (itemCountLabel is not { } label) return;
        // Kept on the first pass, before a warning colour is written to the label; read
        // afterwards, that colour could pass for the idle one.
        var idle = itemCountIdleColor ??= label.Colour;
        var category = Translations.Say(FilterCategories[filterIndex].Name);
        if (Selvane.Inventory.Instance?.bags.Values is not { } bags)
        {
            label.Plain = $"{category}  — / —";
            label.Colour = idle;
            return;
        }
        var items = bags.SelectMany(static bag => bag.items.Values).ToList();
        var capacity = bags.Sum(static bag => Math.Max(0L, bag.numSlots));
        label.Plain = filterIndex == 0
            ? $"{category}  {items.Count:N0} / {capacity:N0}"
            : $"{category}  {items.Count(item => MatchesTypeFilter(item, filterIndex)):N0}";
        // Fullness counts all items, whatever the category. Of 20 places, 17 taken leave the idle
        // colour, 18 warn and 20 show full. No capacity is caught first, as there is nothing to
        // divide by, and the full case must stand before the warning, which would also match it.
        label.Colour = capacity < 1 ? idle : ((double)items.Count / capacity) switch
        {
            >= 1 => CapacityFullColor,
            >= NearlyFull => CapacityWarnColor,
            _ => idle,
        };
    }
}
