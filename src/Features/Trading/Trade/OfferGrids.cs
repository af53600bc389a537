/*
 * Runs the three grids of a trade, the bags and both offers, with one selection shared between
 * them. A tap changes the selection or goes through OfferMoves to the table, and then asks the
 * counter for a repaint. Paint fills the grids from the table and afterwards looks the selection
 * up again in what they show. Hovering is kept apart from choosing: Pointed tells of a change, and
 * Subject gives the cell that matters now.
 */
using Selvane;

namespace Qel;

/// <summary>The bags and both offers, and the item that is chosen in one of them.</summary>
sealed class OfferGrids
{
    const int BagCols = 6;
    const float HoldMs = 450, TradeBagCellMax = 112, OfferCellMax = 124, GridPad = 8;

    public enum Zone { Bags, Mine, Theirs }

    readonly NamedParts parts;
    readonly TradeTable table;
    readonly ICounter counter;
    readonly OfferMoves moves;
    readonly CardReader reader = new(HoldMs, hoverMs: null);
    /// <summary>
    /// The constructor makes one grid for each zone, so a lookup by zone finds one.
    /// </summary>
    readonly Dictionary<Zone, CellGrid> grids = [];
    (Zone Zone, SelvaneInventoryItem Item)? selection;
    (Zone Zone, Element Cell)? hovered;

    public OfferGrids(Wiring wiring, Element root, TradeTable table, ICounter counter)
    {
        parts = new(root);
        this.table = table;
        this.counter = counter;
        moves = new(table, counter);
        foreach (var (zone, name) in new[] { (Zone.Bags, "vt_trbaggrid"), (Zone.Mine, "vt_you_grid"), (Zone.Theirs, "vt_them_grid") })
        {
            // The functions capture the zone of their grid, which is how Tap, Dress and IsSelected
            // know where a cell belongs.
            grids[zone] = new(parts[name], "vcell", (place, _, click) => Tap(zone, place.Item!, click), cell => Dress(cell, zone),
                (cell, place) => cell.Classes.Set("vcell--on", IsSelected(zone, place.Item)));
        }
        // The bag cells are sized from the width of this scroll, so they must be sized anew when
        // it changes.
        wiring.On<GeometryChange>(parts["vt_trbagscroll"], _ => SizeAllCells());
        wiring.Click(parts["vt_offer_add"], OfferAdd);
        wiring.Click(parts["vt_offer_take"], () =>
        {
            if (selection is (Zone.Mine, var item)) OfferRemove(item);
        });
    }

    /// <summary>The pointer has come to another cell, or left one.</summary>
    public event Action? Pointed;

    /// <summary>The filled cell under the pointer, or else the chosen one.</summary>
    public (Zone Zone, Element Cell)? Subject =>
        hovered is var (_, under) && CellGrid.ItemIn(under) is not null ? hovered
        : selection is var (zone, _) && SelectedSlot(zone) is { } place ? (zone, grids[zone].CellOf(place)!)
        : null;

    /// <summary>The partner's items have no ids.</summary>
    bool IsSelected(Zone zone, SelvaneInventoryItem? item) =>
        item is not null && selection is var (where, chosen) && where == zone && (zone == Zone.Theirs ? chosen == item : chosen.Oid == item.Oid);

    /// <summary>
    /// Searches what the grid was last given to show, so after an update it answers for the old
    /// items until Show has run.
    /// </summary>
    GoodsSlot? SelectedSlot(Zone zone) => grids[zone].Slots.FirstOrDefault(place => IsSelected(zone, place.Item));

    /// <summary>
    /// Asks for no repaint itself. The moves that lead here have already asked for one in
    /// OfferMoves.
    /// </summary>
    public void Deselect() => selection = null;

    /// <summary>No cell is under the pointer before it moves.</summary>
    public void Opened() => (selection, hovered) = (null, null);

    public void Closed() => reader.Close();

    void Dress(Element cell, Zone zone)
    {
        cell.Add(new Label("bound") { Classes = { "vcell__lock" }, IgnoresPointer = true });
        // Unlike the lock, this label takes the pointer, because Tap knows a removal by the target
        // of the click.
        if (zone == Zone.Mine) cell.Add(new Label("REMOVE") { Classes = { "vrem" } });
        // The item is looked up when the card is shown, as the cell is dressed without one.
        reader.Read(cell, () => QelTooltip.ShowItem(CellGrid.ItemIn(cell), cell));
        cell.On<PointerEnter>(_ => Point((zone, cell)));
        // If the next cell is entered before this one is left, hovered already names the next and
        // must be kept.
        cell.On<PointerLeave>(_ => Point(hovered?.Cell == cell ? null : hovered));
    }

    void Point((Zone, Element)? cell)
    {
        hovered = cell;
        Pointed?.Invoke();
    }

    void Tap(Zone zone, SelvaneInventoryItem item, Click click)
    {
        if (!reader.IsTap()) return;
        // A double click moves, as wherever else there is a bag.
        var isDouble = click.Clicks == 2;
        // The second click of a double must not clear the choice that the first one made, since
        // OfferAdd below works on the selection. In the bags, click one selects, click two keeps
        // it, and OfferAdd sends it.
        if (click.Target?.Classes.Has("vrem") is true || isDouble && zone == Zone.Mine) OfferRemove(item);
        else selection = IsSelected(zone, item) && !isDouble ? null : (zone, item);
        if (isDouble && zone == Zone.Bags) OfferAdd();
        counter.PaintSoon();
    }

    void OfferAdd()
    {
        // When nothing was sent the item stays chosen, so the player can press again.
        if (selection is (Zone.Bags, var item) && moves.OfferAdd(item)) Deselect();
    }

    void OfferRemove(SelvaneInventoryItem item)
    {
        // Drops whatever is chosen, even if REMOVE was pressed on another item.
        if (moves.OfferRemove(item)) Deselect();
    }

    public void Paint()
    {
        var bagSlots = table.Bags.Slots.ToArray();
        // Places whose item already lies on the table. The bag shows them empty and dimmed, so
        // that an item is not seen in two places.
        var offered = bagSlots.Where(place => place.Item is { } item && table.MyOfferSlotOf(item) >= 0).ToHashSet();
        grids[Zone.Mine].Show(table.MyOffer.Select((item, slot) => new GoodsSlot(0, slot, item)));
        grids[Zone.Theirs].Show(table.TheirOffer.Select((item, slot) => new GoodsSlot(0, slot, item)));
        grids[Zone.Bags].Show(bagSlots.Select(place => offered.Contains(place) ? place with { Item = null } : place));
        // Asks with the place as it was before its item was blanked, so CellOf has to go by
        // position and not by item.
        foreach (var place in bagSlots) grids[Zone.Bags].CellOf(place)!.Classes.Set("vcell--dim", offered.Contains(place));
        // Counted after the blanking: 30 slots with 12 items, 2 of them offered, read "10 / 30".
        parts.Set("vt_trbagn", bagSlots.Length > 0 ? $"{grids[Zone.Bags].Filled.Count()} / {bagSlots.Length}" : "no bag on this client yet");
        SizeAllCells();
        // Has to follow the Show calls, because it looks for the selection in the slots that they
        // set.
        PaintVerbs();
    }

    void PaintVerbs()
    {
        // Every update brings new objects for the same items.
        selection = selection is var (zone, _) && SelectedSlot(zone)?.Item is { } present ? (zone, present) : null;
        parts["vt_offer_add"].Enabled = selection is (Zone.Bags, { isBound: false }) && table.FirstFreeOffer >= 0;
        parts["vt_offer_take"].Enabled = selection is (Zone.Mine, _);
        // Once nothing, Mine and Theirs are dealt with, only a bag item is left for the last two
        // arms.
        parts.Set("vt_trhint", selection switch
        {
            null => "Tap a slot to read it. Anything in your bag can go into the offer, and anything in the offer can come back.",
            (Zone.Mine, _) => "Taking this back opens both locks and restarts the count.",
            (Zone.Theirs, _) => $"This is {RichText.Escape(table.Partner)}'s. Nothing you can press moves it — it arrives when the trade seals.",
            (_, { isBound: true }) => "Bound items cannot be traded.",
            _ => table.FirstFreeOffer < 0 ? moves.OfferIsFull : "Adding this opens both locks and restarts the count.",
        });
    }

    /// <summary>Both offers always have the same columns and cells.</summary>
    void SizeAllCells()
    {
        var bagRoom = parts["vt_trbagscroll"].Place.Width - CellGrid.ScrollLane - 2 * GridPad;
        grids[Zone.Bags].Apply(BagCols, MathF.Min(CellGrid.CellFor(bagRoom, BagCols), TradeBagCellMax), GridPad);

        // At least 1, so that there is a row to divide the height by when the offer has no slots.
        var slots = Math.Max(1, table.MyOffer.Count);
        var box = parts["vt_you_grid"].Parent!.Place;
        var columns = slots <= 6 ? 3 : 4;
        // Rounds up: 6 slots make 3 columns and 2 rows, and 10 slots make 4 columns and (10 + 3) /
        // 4 = 3 rows.
        var rows = (slots + columns - 1) / columns;
        // The smaller of what the width and the height allow, so that all rows fit the box.
        var cell = MathF.Min(CellGrid.CellFor(box.Width - 2 * GridPad, columns), CellGrid.CellFor(box.Height - 2 * GridPad, rows));
        grids[Zone.Mine].Apply(columns, MathF.Min(cell, OfferCellMax), GridPad);
        grids[Zone.Theirs].Apply(columns, MathF.Min(cell, OfferCellMax), GridPad);
    }
}
