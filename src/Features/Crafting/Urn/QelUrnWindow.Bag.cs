/*
 * Lists offered gear and the spare gear of the bags in one keyed list. The verb button of a row
 * moves its item id in or out of the shared offered list, and the repaint then sorts the row into
 * its new place.
 */
using Selvane;

namespace Qel;

// The gear that can go in: what is in the offer on top, the rest of the bags below.
public sealed partial class QelUrnWindow
{
    KeyedList<long, SelvaneInventoryItem> bagRows = null!;

    void BuildBag(Wiring wiring)
    {
        bagRows = new(Piece("urn_bag"), "crafting/urn-row", Oid, PaintRow) { SelectedClass = null };
        bagRows.OnButton("well", item => QelTooltip.ShowItem(item, bagRows.RowOf(Oid(item))?.Find("well")));
        bagRows.OnButton("verb", item =>
        {
            // The offer stands still once the question is up, so that what is confirmed is what
            // was shown.
            if (st != State.Idle) return;
            // Remove returns false for an id that is not in the list, so one press adds and the
            // next takes out.
            if (!offered.Remove(Oid(item))) offered.Add(Oid(item));
            QelUIAudio.Tick();
            PaintSoon();
        });
        wiring.On<PointerDown>(Root, press =>
        {
            // A press with no target hides the tooltip too, since null is not true.
            if (QelTooltip.Visible && press.Target?.Classes.Has("urn__well") != true) QelTooltip.Hide();
        }, Way.Down);
    }

    void PaintBag()
    {
        var spare = Source.Bag().Where(item => IsEligible(item) && !offered.Contains(Oid(item))).ToList();
        bagRows.Show(OfferedItems.Concat(spare));
        Set("urn_bag_n", N(spare.Count));
        Show("urn_bag_empty", spare.Count == 0 && offered.Count == 0);
    }

    void PaintRow(Element row, SelvaneInventoryItem item)
    {
        var isOffered = offered.Contains(Oid(item));
        row.Classes.Set("urn__row--on", isOffered);
        Wells.Fill(row.Need("icon"), item);
        row.Need<Label>("name").Plain = item.ShownName;
        row.Need<Label>("price").Text = $"PRICE {N(Math.Max(0, item.cost))}";
        row.Need("verb").Classes.Set("k-b--danger", isOffered);
        row.Need<Label>("verb_t").Text = isOffered ? "REMOVE" : "OFFER";
    }
}
