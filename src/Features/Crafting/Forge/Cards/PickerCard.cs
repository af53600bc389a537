/*
 * Lists the items that an Offer accepts and hands the key of the pressed row to the choose
 * callback. Paint reads the bags or the worn gear, filters them through the offer, and turns each
 * item into a PickRow that BindPick writes out. The source chosen with the chips is kept here,
 * while the offer comes anew with each Paint.
 */
using static Qel.ForgePage;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>One card for choosing anything: the page says what it lists, and what it tells of a row.</summary>
sealed class PickerCard
{
    /// <summary>
    /// Item is null just in the row that empties the place; its Key is 0.
    /// </summary>
    sealed record PickRow(long Key, Item? Item, string Name, string Line, string Mark, bool IsChosen);

    readonly Element root;
    readonly NamedParts parts;
    readonly KeyedList<long, PickRow> pickRows;
    readonly Segments pickSources;

    /// <summary>The place where gear is looked for: 0 in the bags, 1 on the body.</summary>
    int src;

    /// <param name="choose">Is given the key of the row that was pressed.</param>
    /// <param name="changed">Another list is wanted.</param>
    public PickerCard(Wiring wiring, Element root, Action<long> choose, Action changed, Action close)
    {
        this.root = root;
        parts = new(root);
        pickSources = new(parts["fg_pick_chips"], ["BAG", "EQUIPPED"], index =>
        {
            src = index;
            changed();
        });
        pickRows = new(parts["fg_pick_rows"], "crafting/pick-row", row => row.Key, BindPick)
        {
            SelectedClass = null, Empty = parts["fg_pick_empty"], Clicked = (row, _) => choose(row.Key),
        };
        wiring.Click(parts["fg_pick_x"], close);
        wiring.Click(parts["fg_pick_dim"], close);
    }

    public void PlayIn()
    {
        // Scrolling to the top is done here and not in Paint, so a repaint leaves the list where
        // the player scrolled it.
        parts.Get<ScrollView>("fg_pick_list").Offset = default;
        parts["fg_pick_card"].PlayIn("k-in");
    }

    /// <param name="offer">None while the card is closed.</param>
    public void Paint(Offer? offer)
    {
        root.Classes.Set("rpc--on", offer is not null);
        if (offer is null) return;
        // The source counts only for offers that set EmptyWorn. Any other offer reads the bags
        // even while src is still 1 from an earlier one.
        var isWorn = src == 1 && offer.EmptyWorn is not null;
        parts.Set("fg_pick_t", offer.Title);
        parts.Set("fg_pick_empty", isWorn ? offer.EmptyWorn! : offer.Empty);
        parts.Show("fg_pick_chips", offer.EmptyWorn is not null);
        pickSources.Mark(src);
        // Items whose id is 0 are left out, because key 0 means "none".
        var rows = (isWorn ? QelForgeWindow.Src.Worn() : QelForgeWindow.Src.Bag())
            .Where(item => AltarItems.Oid(item) != 0 && offer.Lists(item)).Select(item => RowOf(item, offer));
        // The emptying row is offered only while the place holds something.
        if (offer is { None: { } none, Chosen: not 0 }) rows = rows.Prepend(new(0, null, none, "The rite runs without one", "", false));
        pickRows.Show(rows);
    }

    static PickRow RowOf(Item item, Offer offer)
    {
        // By kind, the key is the template and the mark is the total held. Otherwise the level
        // comes before the count: level 7 gives "+7", an unenchanted stack of 5 gives "×5", and a
        // single plain item gives nothing.
        var (key, mark) = offer.ByKind ? (item.templateId, $"×{QelForgeWindow.CountOf(item.templateId)}")
            : (AltarItems.Oid(item), item.enchantLeval > 0 ? $"+{item.enchantLeval}" : item.count >= 2 ? $"×{item.count}" : "");
        return new(key, item, item.ShownName, offer.Line(item), mark, key == offer.Chosen);
    }

    static void BindPick(Element element, PickRow row)
    {
        element.Classes.Set("pk--on", row.IsChosen);
        Wells.Fill(element.Need("icon"), row.Item);
        element.Need("plus").Displayed = row.Item is null;
        element.Set("name", row.Name);
        element.Set("line", row.Line);
        element.Set("mark", row.Mark);
    }
}
