/*
 * Shows the bags' cells and the seats of the bags, and narrows the cells by search, filter, order
 * and family. Each of these tools changes the BagView through Narrow, which repaints by
 * PaintItems. That asks the view for the cells, brings the selection up to date and feeds the
 * grid, the tools and the sale. BuildBags must run before any of it, since it makes the grid and
 * the seats.
 */
namespace Qel;

// The bags: their grid, what narrows it, and the seats of the bags themselves.
public sealed partial class QelInventoryWindow
{
    const int LongestFilterCaption = 12;

    readonly BagView view = new();
    BagGrid grid = null!;
    BagSeats seats = null!;

    void BuildBags(Wiring wiring)
    {
        grid = new(wiring, Need<ScrollView>("iv_gridwrap"), Need("iv_cells"), RimsOf(theme));
        seats = new(wiring, Need("iv_bags"), source, OnBagChip);

        var search = Need<TextField>("iv_search");
        // The view is made with the window and not here, so it may already hold a query.
        search.Value = view.Query;
        wiring.On<ValueChange<string>>(search, change => Narrow(() => view.Query = change.Value));
        wiring.Tap(Need("iv_filter"), () => Narrow(view.NextFilter));
        wiring.Tap(Need("iv_sortb"), () => Narrow(view.NextOrder));
        foreach (var family in Enum.GetValues<ItemFamily>()) wiring.Tap(FamilyButton(family), () => Narrow(() => view.Family = family));
        wiring.Tap(Need("iv_sort"), SortBags);
    }

    /// <summary>Or the bags would look empty the next time, at a merchant's above all.</summary>
    void ForgetSearch()
    {
        view.Query = "";
        Need<TextField>("iv_search").SetSilently("");
    }

    static InvRarityBorders RimsOf(VelmoorUITheme? theme) => theme is null ? new() : new()
    {
        common = theme.commonBorder, uncommon = theme.uncommonBorder, limited = theme.limitedBorder,
        rare = theme.rareBorder, epic = theme.epicBorder, legendary = theme.legendaryBorder,
    };

    /// <summary>
    /// Found by the enum's number, as iv_ft_0 for the value 0. A new or renumbered family needs a
    /// button of that name in the layout.
    /// </summary>
    Element FamilyButton(ItemFamily family) => Need($"iv_ft_{(int)family}");

    /// <summary>
    /// The change comes first, since PaintItems reads the view. The old scroll position means
    /// nothing among other cells.
    /// </summary>
    void Narrow(Action change)
    {
        change();
        grid.ScrollToTop();
        PaintItems();
    }

    /// <summary>
    /// When no sort is running right after the start, there was nothing to move. PaintBagTools
    /// disables the button during a sort.
    /// </summary>
    void SortBags()
    {
        autoSort.BeginSort();
        if (!autoSort.Sorting) NoteOn(bagNote, "Your bags are in order.");
    }

    /// <summary>
    /// A chosen cell that the search or filter hides is no longer chosen, as only the shown cells
    /// are looked through. A worn item's selection is left alone.
    /// </summary>
    void PaintItems()
    {
        var shown = view.Of(source);
        // What is marked is what would be sold: the same item as it is now, or nothing.
        if (selected.IsBagCell) selected = shown.Find(cell => SlotCell.AreSame(cell, selected));
        grid.Show(shown, selected);

        Need<Label>("iv_headcap").Text = view.IsPlain ? "YOUR BAGS" : $"MATCHES  {shown.Count}";
        // Counts all the bags, however narrow the view: 3 matches among 40 used slots of 80 read
        // "MATCHES  3" and "40 / 80".
        Need<Label>("iv_count").Text = $"{source.UsedSlots:N0} / {source.Capacity:N0}";
        Need("iv_nothing").Displayed = shown.Count == 0 && !view.IsPlain;
        PaintBagTools();
        PaintSell();
    }

    void PaintBagTools()
    {
        Need("iv_search_hint").Classes.Set("iv__search-hint--off", view.Query.Length > 0);
        // Clipped before it is escaped, so the cut cannot fall inside an escape.
        Need<Label>("iv_filter_t").Text = RichText.Escape((view.Filter?.ToUpperInvariant() ?? "ALL").Clipped(LongestFilterCaption));
        Need("iv_filter").Classes.Set("iv__tb--on", view.Filter is not null);
        Need<Label>("iv_sortb_t").Text = view.OrderCaption;
        Need("iv_sortb").Classes.Set("iv__tb--on", view.Order != BagOrder.AsCarried);
        foreach (var family in Enum.GetValues<ItemFamily>()) FamilyButton(family).Classes.Set("iv__ft--on", family == view.Family);

        Need<Label>("iv_expand_t").Text = commerce ? "Expand" : "Compact";
        Need<Label>("iv_sort_t").Text = autoSort.Label;
        Need("iv_sort").Enabled = !autoSort.Sorting;
    }

    /// <summary>
    /// The seat counts from 0 and is spoken of from 1. An active bag without an item of its own is
    /// the base bag, which gets a note instead of a card.
    /// </summary>
    void OnBagChip(int seat, Element chip)
    {
        var bag = source.Bags.ElementAtOrDefault(seat);
        if (bag is { active: true } && source.TryGetBagItem(bag.id, out var item))
        {
            // A bag that still holds something keeps its button, disabled, with the reason as its
            // label.
            var isEmpty = bag.UsedCount == 0;
            QelTooltip.CardAction takeOut = new(isEmpty ? "UNEQUIP BAG" : "EMPTY IT FIRST", TakeOut, primary: true, enabled: isEmpty);
            cardOf = InvSlotRef.None;
            QelTooltip.ShowItem(item, chip, [takeOut], frame, noCompare: true);
            return;
        }
        QelTooltip.Hide();
        NoteOn(bagNote, bag is { active: true }
            ? $"Bag seat {seat + 1} holds your base bag."
            : "Empty bag seat. Tap a bag in your items, then EQUIP BAG on its card.");

        void TakeOut() => Report(source.UnequipBag(bag.id), "UNEQUIP BAG", bag.bagItem);
    }
}
