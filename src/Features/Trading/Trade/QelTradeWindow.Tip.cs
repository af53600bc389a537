/*
 * Fills and places one small card that describes an item in the trade window. BuildTip has to run
 * before a subject is painted, since it creates stats. HookTip ties the pointer events of a cell
 * to hovered, and PaintTip picks the subject from hovered or selection, keeps its cell in
 * tipAnchor, then goes through FillTip and PlaceTip. Without a subject the card loses tip--on and
 * keeps its old content.
 */
using Selvane;

namespace Qel;

// The small card beside the cell under the pointer, or else beside the chosen one. It tells what matters in a trade.
public sealed partial class QelTradeWindow
{
    const float TipGap = 14;

    /// <param name="IsGood">Null for what is neither good nor bad.</param>
    sealed record Stat(string Key, string Value, bool? IsGood = null);

    (Zone Zone, Element Cell)? hovered;
    /// <summary>
    /// Kept between paints, because a geometry change places the card again without choosing a
    /// subject anew.
    /// </summary>
    Element? tipAnchor;
    KeyedList<string, Stat> stats = null!;

    void BuildTip(Wiring wiring)
    {
        Piece("vt_ttip").IsInert = true;
        // The place depends on the card's own width and height, which may change with its text, so
        // it is reckoned again after a change of geometry.
        wiring.On<GeometryChange>(Piece("vt_ttip"), _ => PlaceTip());
        stats = new(Piece("vt_tt_stats"), "kit/fact", stat => stat.Key, (row, stat) =>
        {
            row.Classes.Add("trow");
            row.Classes.Set("trow--good", stat.IsGood is true);
            row.Classes.Set("trow--bad", stat.IsGood is false);
            row.Need<Label>("key").Text = stat.Key;
            row.Need<Label>("value").Text = stat.Value;
        });
    }

    void HookTip(Element cell, Zone zone)
    {
        cell.On<PointerEnter>(_ =>
        {
            hovered = (zone, cell);
            PaintTip();
        });
        cell.On<PointerLeave>(_ =>
        {
            // Entering the next cell may already have set hovered; a late leave from the old cell
            // must not wipe that out.
            if (hovered?.Cell == cell) hovered = null;
            PaintTip();
        });
    }

    void PaintTip()
    {
        // An empty cell under the pointer does not count, so the card falls back to the chosen
        // slot, and to nothing when no slot is chosen.
        var subject = hovered is var (_, under) && CellGrid.ItemIn(under) is not null ? hovered
            : selection is var (where, _) && SelectedSlot(where) is { } place ? (where, grids[where].CellOf(place)!)
            : null;
        tipAnchor = subject?.Cell;
        Piece("vt_ttip").Classes.Set("tip--on", subject is not null);
        if (subject is not var (zone, cell)) return;
        FillTip(CellGrid.ItemIn(cell)!, zone);
        PlaceTip();
    }

    void FillTip(SelvaneInventoryItem item, Zone zone)
    {
        var isTheirs = zone == Zone.Theirs;
        ItemPlate.Show(Piece("vt_tt_tile"), item);
        SetPlain("vt_tt_n", item.EnchantedName);
        Set("vt_tt_r", RichText.Escape(KindOf(item, item.subType)));
        stats.Show(StatsOf(item, isTheirs));
        Set("vt_tt_flavour", item.tooltip);
        Set("vt_tt_val", isTheirs || !item.IsSellable ? "=" : N(VendorValue(item)));
        // The arm for bound items must stand before the general one for the bags. The last arm
        // serves the partner's items, and its "so it fits" speaks for one item, not for the whole
        // offer.
        SetPlain("vt_tt_where", zone switch
        {
            Zone.Bags when item.isBound => "In your bag, and bound: it cannot be offered.",
            Zone.Bags => "In your bag. Adding it to the offer opens both locks.",
            Zone.Mine => "In your offer. It leaves you the moment the trade seals.",
            _ => $"{(Src.PartnerName.Length > 0 ? Src.PartnerName : "your partner")} is offering this. "
                + $"You have {InWords.Counted(RoomForTheirs, "free bag slot")}{(RoomForTheirs > 0 ? ", so it fits." : ".")}",
        });
    }

    static IEnumerable<Stat> StatsOf(SelvaneInventoryItem item, bool isTheirs)
    {
        yield return new("STACK", item.stackLimit < 2 ? "1" : $"{item.count} / {item.stackLimit}");
        if (item.enchantLeval > 0) yield return new("ENCHANT", $"+{item.enchantLeval}", IsGood: true);
        if (item.GearScore > 0) yield return new("GEAR SCORE", $"{item.GearScore}");
        // The partner's items end here, without rows for durability, binding or selling.
        if (isTheirs)
        {
            yield return new("WEAR", "not sent over a trade");
            yield break;
        }
        // Marked bad below a quarter: of 100, 24 is marked and 25 is not. An item with no maximum
        // gets no row.
        if (item.maxDurability > 0)
            yield return new("DURABILITY", $"{item.durability} / {item.maxDurability}", item.durability < item.maxDurability / 4 ? false : null);
        yield return new("TRADEABLE", item.isBound ? "no" : "yes", !item.isBound);
        yield return new("SELLABLE", item.IsSellable ? "yes" : "no", item.IsSellable ? null : false);
    }

    /// <summary>At the right of its cell, or at the left where there is no room.</summary>
    void PlaceTip()
    {
        // With no anchor, or one that has left its panel, the card stays where it is.
        if (tipAnchor is not { Panel: not null, PanelArea: var cell }) return;
        var tip = Piece("vt_ttip");
        var card = Card!.PanelArea;
        // The furthest left and top that keep the gap: a window card 1000 wide and a tip 300 wide
        // give 1000 - 300 - 14 = 686.
        var (lastLeft, lastTop) = (card.Width - tip.Place.Width - TipGap, card.Height - tip.Place.Height - TipGap);
        var left = cell.Right - card.X + TipGap;
        if (left > lastLeft) left = cell.X - card.X - tip.Place.Width - TipGap;
        // The outer Max wins when the tip is too large for the window card, so its left edge stays
        // in view.
        tip.Style.Left = MathF.Max(TipGap, MathF.Min(left, lastLeft));
        tip.Style.Top = MathF.Max(TipGap, MathF.Min(cell.Y - card.Y, lastTop));
    }
}
