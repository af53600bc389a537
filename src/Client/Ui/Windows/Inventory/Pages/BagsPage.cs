/*
 * Joins the bag grid, the search and sort tools, the bag seats and the sell bar into one page. A
 * change to the search, type, order or family goes through Narrow, which alters the BagView and
 * repaints; PaintItems asks the view for the cells, settles the selection, and passes both to the
 * grid, the captions and the sell bar. The selection lives in the shared InventoryFace, so other
 * parts of the window see what is set here.
 */
namespace Qel;

/// <summary>The bags: their grid, what narrows it, and the seats of the bags themselves.</summary>
sealed class BagsPage
{
    const int LongestFilterCaption = 12;

    readonly NamedParts parts;
    readonly ILiveInventorySource source;
    readonly VelmoorInventoryAutoSort autoSort;
    readonly InventoryFace face;
    readonly InventoryDesk desk;
    readonly ItemCards cards;
    readonly BagView view = new();
    readonly BagGrid grid;
    readonly BagSeats seats;
    readonly SellBar selling;

    /// <summary>
    /// Each tool is wired once to a control found by name under root, so those names must exist in
    /// the layout before the page is made.
    /// </summary>
    public BagsPage(Wiring wiring, Element root, ILiveInventorySource source, VelmoorInventoryAutoSort autoSort, InvRarityBorders rims,
        InventoryFace face, InventoryDesk desk, ItemCards cards)
    {
        parts = new(root);
        this.source = source;
        this.autoSort = autoSort;
        this.face = face;
        this.desk = desk;
        this.cards = cards;
        grid = new(wiring, parts.Get<ScrollView>("iv_gridwrap"), parts["iv_cells"], rims);
        seats = new(wiring, parts["iv_bags"], source, OnBagChip);
        selling = new(wiring, root, source, face);

        wiring.On<ValueChange<string>>(Search, change => Narrow(() => view.Query = change.Value));
        wiring.Tap(parts["iv_filter"], () => Narrow(view.NextFilter));
        wiring.Tap(parts["iv_sortb"], () => Narrow(view.NextOrder));
        foreach (var family in Enum.GetValues<ItemFamily>()) wiring.Tap(FamilyButton(family), () => Narrow(() => view.Family = family));
        wiring.Tap(parts["iv_sort"], SortBags);
    }

    public ScrollView Scroll => grid.Scroll;
    public IEnumerable<SlotCell> Cells => grid.Cells;

    TextField Search => parts.Get<TextField>("iv_search");

    /// <summary>Or the bags would look empty the next time, at a merchant's above all.</summary>
    public void ForgetSearch()
    {
        view.Query = "";
        // Set silently so that the field does not raise its change event, which would run Narrow
        // and repaint. The caller has to repaint if the page is in view.
        Search.SetSilently("");
    }

    Element FamilyButton(ItemFamily family) => parts[$"iv_ft_{(int)family}"];

    /// <summary>
    /// The change comes first because PaintItems reads the view. The scroll goes back to the top
    /// since the old offset belonged to another list of cells.
    /// </summary>
    void Narrow(Action change)
    {
        change();
        grid.ScrollToTop();
        PaintItems();
    }

    void SortBags()
    {
        autoSort.BeginSort();
        // If sorting has not begun straight after BeginSort, that is taken to mean there was
        // nothing to move.
        if (!autoSort.Sorting) desk.NoteOnBags("Your bags are in order.");
    }

    public void PaintItems()
    {
        // Must come before the rest: Of also refreshes the list of types and moves the filter to
        // its type's new place, and the captions below read both. A bag item that the search hides
        // loses its selection; a selected equipment socket is left alone.
        var shown = view.Of(source);
        // What is marked is what would be sold: the same item as it is now, or nothing.
        if (face.Selected.IsBagCell) face.Selected = shown.Find(cell => SlotCell.AreSame(cell, face.Selected));
        grid.Show(shown, face.Selected);

        parts.Set("iv_headcap", view.IsPlain ? "YOUR BAGS" : $"MATCHES  {shown.Count}");
        parts.Set("iv_count", $"{source.UsedSlots:N0} / {source.Capacity:N0}");
        // Told only when something narrows or orders the view, not for bags that simply have no
        // cells.
        parts.Show("iv_nothing", shown.Count == 0 && !view.IsPlain);
        PaintBagTools();
        PaintSell();
    }

    public void PaintSell() => selling.PaintSell();

    public void PaintBags() => seats.PaintBags();

    void PaintBagTools()
    {
        parts.Mark("iv_search_hint", "iv__search-hint--off", view.Query.Length > 0);
        // Clipped before it is escaped, so the cut cannot fall inside an escape sequence.
        parts.Set("iv_filter_t", RichText.Escape((view.Filter?.ToUpperInvariant() ?? "ALL").Clipped(LongestFilterCaption)));
        parts.Mark("iv_filter", "iv__tb--on", view.Filter is not null);
        parts.Set("iv_sortb_t", view.OrderCaption);
        parts.Mark("iv_sortb", "iv__tb--on", view.Order != BagOrder.AsCarried);
        foreach (var family in Enum.GetValues<ItemFamily>()) FamilyButton(family).Classes.Set("iv__ft--on", family == view.Family);

        parts.Set("iv_expand_t", face.IsNarrow ? "Expand" : "Compact");
        parts.Set("iv_sort_t", autoSort.Label);
        parts["iv_sort"].Enabled = !autoSort.Sorting;
    }

    /// <summary>
    /// An active bag whose item the source can find gets a card. An active one without such an item
    /// is taken for the base bag and named by its seat counted from 1, so index 0 reads "Bag seat
    /// 1". Everything else gets the hint on how to equip a bag.
    /// </summary>
    void OnBagChip(int seat, Element chip)
    {
        var bag = source.Bags.ElementAtOrDefault(seat);
        if (bag is { active: true } && source.TryGetBagItem(bag.id, out var item))
        {
            // The button is shown either way, but works only for a bag with nothing in it.
            var isEmpty = bag.UsedCount == 0;
            cards.ShowBag(item, chip, new(isEmpty ? "UNEQUIP BAG" : "EMPTY IT FIRST", TakeOut, primary: true, enabled: isEmpty));
            return;
        }
        QelTooltip.Hide();
        desk.NoteOnBags(bag is { active: true }
            ? $"Bag seat {seat + 1} holds your base bag."
            : "Empty bag seat. Tap a bag in your items, then EQUIP BAG on its card.");

        // Runs later, from the card's button, with the bag that was looked up when the chip was
        // tapped.
        void TakeOut() => desk.Report(source.UnequipBag(bag.id), "UNEQUIP BAG", bag.bagItem);
    }
}
