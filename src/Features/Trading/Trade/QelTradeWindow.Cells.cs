/*
 * Lets the player choose an item in the bags or in either offer, and move their own items on and
 * off the table. Taps and the two buttons lead to OfferAdd and OfferRemove, and both end in Place,
 * which sends the move if CanSend allows it. Place also notes the time in lastSend, which the coin
 * sets too. PaintCells then draws the grids from Src and looks the selection up again. BuildCells
 * has to run before any of this, as it makes the grids.
 */
using Selvane;

namespace Qel;

// The three grids: choosing an item, putting it on the table and taking it back.
public sealed partial class QelTradeWindow
{
    const int BagCols = 6;
    const float HoldMs = 450, TradeBagCellMax = 112, OfferCellMax = 124, GridPad = 8;

    enum Zone { Bags, Mine, Theirs }

    /// <summary>
    /// Shared by the cells of all three grids. Tap asks it whether a click counts as a tap.
    /// </summary>
    readonly CardReader reader = new(HoldMs, hoverMs: null);
    readonly Dictionary<Zone, CellGrid> grids = [];
    (Zone Zone, SelvaneInventoryItem Item)? selection;

    /// <summary>
    /// The lowest empty slot, or -1 when the offer is full: with slots 0 and 2 taken it gives 1.
    /// </summary>
    static int FirstFreeOffer => SlotWhere(offered => offered is null);
    static string OfferIsFull => $"Your offer is full at {Src.MyOffer.Count} slots.";

    /// <summary>
    /// Goes by Oid, because updates bring new objects for the same item. Gives -1 for an item that
    /// is not on the table.
    /// </summary>
    static int MyOfferSlotOf(SelvaneInventoryItem item) => SlotWhere(offered => offered?.Oid == item.Oid);
    static int SlotWhere(Predicate<SelvaneInventoryItem?> holds) => Src.MyOffer.ToList().FindIndex(holds);

    /// <summary>The partner's items have no ids.</summary>
    bool IsSelected(Zone zone, SelvaneInventoryItem? item) =>
        item is not null && selection is var (where, chosen) && where == zone && (zone == Zone.Theirs ? chosen == item : chosen.Oid == item.Oid);

    void BuildCells(Wiring wiring)
    {
        foreach (var (zone, name) in new[] { (Zone.Bags, "vt_trbaggrid"), (Zone.Mine, "vt_you_grid"), (Zone.Theirs, "vt_them_grid") })
        {
            // PaintCells gives the grids empty places too, but Tap needs an item, so it must be
            // reached only from filled ones.
            grids[zone] = new(Piece(name), "vcell", (place, _, click) => Tap(zone, place.Item!, click), cell => Dress(cell, zone),
                (cell, place) => cell.Classes.Set("vcell--on", IsSelected(zone, place.Item)));
        }
        wiring.On<GeometryChange>(Piece("vt_trbagscroll"), _ => SizeAllCells());
        wiring.Click(Piece("vt_offer_add"), OfferAdd);
        wiring.Click(Piece("vt_offer_take"), () =>
        {
            // The selection is read at the click, not when the button is wired, and anything
            // outside the player's own offer is passed over.
            if (selection is (Zone.Mine, var item)) OfferRemove(item);
        });
    }

    void Dress(Element cell, Zone zone)
    {
        cell.Add(new Label("bound") { Classes = { "vcell__lock" }, IgnoresPointer = true });
        // Takes the pointer, unlike the lock label, so that Tap can find this class on the target
        // of the click.
        if (zone == Zone.Mine) cell.Add(new Label("REMOVE") { Classes = { "vrem" } });
        reader.Read(cell, () => QelTooltip.ShowItem(CellGrid.ItemIn(cell), cell));
        HookTip(cell, zone);
    }

    void Tap(Zone zone, SelvaneInventoryItem item, Click click)
    {
        // A press that the reader does not count as a tap must not change the choice.
        if (!reader.IsTap()) return;
        // A double click moves, as wherever else there is a bag.
        var moves = click.Clicks == 2;
        // A tap on the chosen item lets it go, but the second click of a double keeps it, because
        // OfferAdd below reads the selection.
        if (click.Target?.Classes.Has("vrem") is true || moves && zone == Zone.Mine) OfferRemove(item);
        else selection = IsSelected(zone, item) && !moves ? null : (zone, item);
        if (moves && zone == Zone.Bags) OfferAdd();
        PaintSoon();
    }

    void OfferAdd()
    {
        if (selection is not (Zone.Bags, var item) || !Src.TradeLive) return;
        // Being bound is told before a full offer, since a free slot would not help such an item.
        if (item.isBound) Say("You can't trade soulbound item");
        else if (FirstFreeOffer < 0) Say(OfferIsFull);
        else Place(item, FirstFreeOffer);
    }

    void OfferRemove(SelvaneInventoryItem item)
    {
        // The slot is bound only if the item is on the table, and placing null there empties it.
        if (MyOfferSlotOf(item) is >= 0 and var slot && Src.TradeLive) Place(null, slot);
    }

    void Place(SelvaneInventoryItem? item, int slot)
    {
        // A refused move is not queued. The selection stays, so the player can try again.
        if (!CanSend)
        {
            Say("One move per second: the wire drops anything faster.");
            return;
        }
        Src.PlaceOffer(item, slot);
        // The item is leaving the grid where it was chosen, so the choice no longer holds.
        selection = null;
        // Coin and items share this time, so a move of either kind counts against the next.
        lastSend = Clock.UnscaledTime;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void PaintCells()
    {
        var bagSlots = Src.Bags.Slots.ToArray();
        // These places are shown without their item and dimmed, as the item is seen in the offer
        // instead.
        var offered = bagSlots.Where(place => place.Item is { } item && MyOfferSlotOf(item) >= 0).ToHashSet();
        grids[Zone.Mine].Show(Src.MyOffer.Select((item, slot) => new GoodsSlot(0, slot, item)));
        grids[Zone.Theirs].Show(Src.TheirOffer.Select((item, slot) => new GoodsSlot(0, slot, item)));
        grids[Zone.Bags].Show(bagSlots.Select(place => offered.Contains(place) ? place with { Item = null } : place));
        foreach (var place in bagSlots) grids[Zone.Bags].CellOf(place)!.Classes.Set("vcell--dim", offered.Contains(place));
        // Offered items are already blanked here, so 12 items with 2 on the table count as 10.
        Set("vt_trbagn", bagSlots.Length > 0 ? $"{grids[Zone.Bags].Filled.Count()} / {bagSlots.Length}" : "no bag on this client yet");
        SizeAllCells();

        // Every update brings new objects for the same items.
        selection = selection is var (zone, _) && SelectedSlot(zone)?.Item is { } present ? (zone, present) : null;
        // The same conditions under which OfferAdd gets as far as Place, apart from a live trade
        // and the pace of sending.
        Gate("vt_offer_add", selection is (Zone.Bags, { isBound: false }) && FirstFreeOffer >= 0);
        Gate("vt_offer_take", selection is (Zone.Mine, _));
        // The order matters: the last two arms are reached only by an item in the bags.
        Set("vt_trhint", selection switch
        {
            null => "Tap a slot to read it. Anything in your bag can go into the offer, and anything in the offer can come back.",
            (Zone.Mine, _) => "Taking this back opens both locks and restarts the count.",
            (Zone.Theirs, _) => $"This is {RichText.Escape(Partner)}'s. Nothing you can press moves it — it arrives when the trade seals.",
            (_, { isBound: true }) => "Bound items cannot be traded.",
            _ => FirstFreeOffer < 0 ? OfferIsFull : "Adding this opens both locks and restarts the count.",
        });
    }

    /// <summary>
    /// Reads the slots last shown, so PaintCells must call Show before it uses this.
    /// </summary>
    GoodsSlot? SelectedSlot(Zone zone) => grids[zone].Slots.FirstOrDefault(place => IsSelected(zone, place.Item));

    /// <summary>Both offers always have the same columns and cells.</summary>
    void SizeAllCells()
    {
        // Takes off the scroll lane and the padding on both sides before sharing the width among
        // the columns.
        var bagRoom = Piece("vt_trbagscroll").Place.Width - CellGrid.ScrollLane - 2 * GridPad;
        grids[Zone.Bags].Apply(BagCols, MathF.Min(CellGrid.CellFor(bagRoom, BagCols), TradeBagCellMax), GridPad);

        var slots = Math.Max(1, Src.MyOffer.Count);
        var box = Piece("vt_you_grid").Parent!.Place;
        // Up to 6 slots go in 3 columns, more in 4. For 8 slots that is (8 + 3) / 4 = 2 rows.
        var columns = slots <= 6 ? 3 : 4;
        var rows = (slots + columns - 1) / columns;
        var cell = MathF.Min(CellGrid.CellFor(box.Width - 2 * GridPad, columns), CellGrid.CellFor(box.Height - 2 * GridPad, rows));
        grids[Zone.Mine].Apply(columns, MathF.Min(cell, OfferCellMax), GridPad);
        // Takes the measures reckoned from the player's own offer, which keeps the two grids
        // alike.
        grids[Zone.Theirs].Apply(columns, MathF.Min(cell, OfferCellMax), GridPad);
    }
}
