/*
 * Shows a card for whatever cell the window hands to Paint, so the choice between pointed and
 * chosen cells is made by the caller. Paint remembers the cell in tipAnchor, switches the card on
 * or off, then fills it and places it. FillTip draws on TradeFacts for kind and worth and on
 * StatsOf for the rows. PlaceTip runs again by itself when the card's geometry changes.
 */
using Selvane;
using static Qel.OfferGrids;
using static Qel.TradeFacts;

namespace Qel;

/// <summary>The small card beside a cell. It tells what matters in a trade.</summary>
sealed class TradeTip
{
    /// <summary>
    /// Kept both between cell and tip and between tip and the edges of the window's card.
    /// </summary>
    const float TipGap = 14;

    /// <param name="IsGood">Null for what is neither good nor bad.</param>
    sealed record Stat(string Key, string Value, bool? IsGood = null);

    /// <summary>
    /// The tip is what moves; the card is the frame its left and top are reckoned from.
    /// </summary>
    readonly Element tip, card;
    readonly NamedParts parts;
    readonly TradeTable table;
    readonly KeyedList<string, Stat> stats;
    /// <summary>
    /// Null while the tip is hidden, which makes PlaceTip do nothing.
    /// </summary>
    Element? tipAnchor;

    /// <param name="card">The window's, which it does not leave.</param>
    public TradeTip(Wiring wiring, Element tip, Element card, TradeTable table)
    {
        this.tip = tip;
        this.card = card;
        this.table = table;
        parts = new(tip);
        tip.IsInert = true;
        wiring.On<GeometryChange>(tip, _ => PlaceTip());
        // Rows are matched by the stat's key, so StatsOf must not give the same key twice for one
        // item.
        stats = new(parts["vt_tt_stats"], "kit/fact", stat => stat.Key, (row, stat) =>
        {
            row.Classes.Add("trow");
            row.Classes.Set("trow--good", stat.IsGood is true);
            row.Classes.Set("trow--bad", stat.IsGood is false);
            // Both trow classes are set from the stat at each filling, so a reused row does not
            // keep an old colour.
            row.Need<Label>("key").Text = stat.Key;
            row.Need<Label>("value").Text = stat.Value;
        });
    }

    /// <param name="subject">The cell to tell of; null hides the card.</param>
    public void Paint((Zone Zone, Element Cell)? subject)
    {
        tipAnchor = subject?.Cell;
        tip.Classes.Set("tip--on", subject is not null);
        if (subject is not var (zone, cell)) return;
        // The caller must pass a cell that holds an item, or null for the whole subject; an empty
        // cell is not checked for here.
        FillTip(CellGrid.ItemIn(cell)!, zone);
        // Placed at once for the new cell, and again through GeometryChange if the new text alters
        // the size.
        PlaceTip();
    }

    void FillTip(SelvaneInventoryItem item, Zone zone)
    {
        var isTheirs = zone == Zone.Theirs;
        ItemPlate.Show(parts["vt_tt_tile"], item);
        parts.SetPlain("vt_tt_n", item.EnchantedName);
        parts.Set("vt_tt_r", RichText.Escape(KindOf(item, item.subType)));
        stats.Show(StatsOf(item, isTheirs));
        parts.Set("vt_tt_flavour", item.tooltip);
        // The worth of the whole stack: a price of 5 and 20 units give 100. The partner's items
        // and unsellable ones show "=" instead of a figure.
        parts.Set("vt_tt_val", isTheirs || !item.IsSellable ? "=" : QelNum.N(VendorValue(item)));
        // Both arms for the bags depend on their order, as the bound case is the narrower one. For
        // the partner's item, one free slot is enough for the words "so it fits"; TradeLedgers
        // weighs the whole offer.
        parts.SetPlain("vt_tt_where", zone switch
        {
            Zone.Bags when item.isBound => "In your bag, and bound: it cannot be offered.",
            Zone.Bags => "In your bag. Adding it to the offer opens both locks.",
            Zone.Mine => "In your offer. It leaves you the moment the trade seals.",
            _ => $"{(table.PartnerName.Length > 0 ? table.PartnerName : "your partner")} is offering this. "
                + $"You have {InWords.Counted(table.RoomForTheirs, "free bag slot")}{(table.RoomForTheirs > 0 ? ", so it fits." : ".")}",
        });
    }

    /// <summary>
    /// Rows come out in the order shown, and those for enchantment and gear score are left out at
    /// zero.
    /// </summary>
    static IEnumerable<Stat> StatsOf(SelvaneInventoryItem item, bool isTheirs)
    {
        yield return new("STACK", item.stackLimit < 2 ? "1" : $"{item.count} / {item.stackLimit}");
        if (item.enchantLeval > 0) yield return new("ENCHANT", $"+{item.enchantLeval}", IsGood: true);
        if (item.GearScore > 0) yield return new("GEAR SCORE", $"{item.GearScore}");
        if (isTheirs)
        {
            yield return new("WEAR", "not sent over a trade");
            // What follows would read durability, binding and selling from the partner's copy, so
            // its rows end here.
            yield break;
        }
        // Low durability alone is coloured: with a maximum of 80, 19 is bad and 20 is neutral. A
        // maximum of zero gives no row.
        if (item.maxDurability > 0)
            yield return new("DURABILITY", $"{item.durability} / {item.maxDurability}", item.durability < item.maxDurability / 4 ? false : null);
        yield return new("TRADEABLE", item.isBound ? "no" : "yes", !item.isBound);
        // Being sellable is neutral and being unsellable is bad, while the row above colours both
        // answers.
        yield return new("SELLABLE", item.IsSellable ? "yes" : "no", item.IsSellable ? null : false);
    }

    /// <summary>Puts the card at the right of its cell, or at the left where there is no room.</summary>
    void PlaceTip()
    {
        // A cell taken out of its panel has no place to stand beside, so the last position is
        // kept.
        if (tipAnchor is not { Panel: not null, PanelArea: var cell }) return;
        var area = card.PanelArea;
        var (lastLeft, lastTop) = (area.Width - tip.Place.Width - TipGap, area.Height - tip.Place.Height - TipGap);
        var left = cell.Right - area.X + TipGap;
        // With lastLeft 686, a cell from 700 to 760 would put the tip at 774, so it goes to the
        // left: 700 - 300 - 14 = 386, for a tip 300 wide.
        if (left > lastLeft) left = cell.X - area.X - tip.Place.Width - TipGap;
        tip.Style.Left = MathF.Max(TipGap, MathF.Min(left, lastLeft));
        // Level with the top of the cell, but moved up near the lower edge; the gap at the top
        // wins if the tip is too tall.
        tip.Style.Top = MathF.Max(TipGap, MathF.Min(cell.Y - area.Y, lastTop));
    }
}
