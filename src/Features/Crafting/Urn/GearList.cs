using Selvane;

namespace Qel;

/// <summary>The gear that can go into the urn: what is in the offer on top, the rest of the bags below.</summary>
sealed class GearList
{
    readonly NamedParts parts;
    readonly UrnOffer offer;
    readonly KeyedList<long, SelvaneInventoryItem> bagRows;

    public GearList(Element pane, UrnOffer offer, Action changed)
    {
        parts = new(pane);
        this.offer = offer;
        bagRows = new(parts["urn_bag"], "crafting/urn-row", UrnOffer.Oid, PaintRow) { SelectedClass = null };
        bagRows.OnButton("well", item => QelTooltip.ShowItem(item, bagRows.RowOf(UrnOffer.Oid(item))?.Find("well")));
        bagRows.OnButton("verb", item =>
        {
            if (!offer.IsOpen) return;
            // The row moves away, and what comes below the pointer would be offered as well.
            Router.CountOnce();
            offer.Turn(item);
            QelUIAudio.Tick();
            changed();
        });
    }

    public void Paint()
    {
        var spare = offer.Spare.ToList();
        bagRows.Show(offer.Gear.Concat(spare));
        parts.Set("urn_bag_n", QelNum.N(spare.Count));
        parts.Show("urn_bag_empty", spare.Count == 0 && offer.Pieces == 0);
    }

    void PaintRow(Element row, SelvaneInventoryItem item)
    {
        var isOffered = offer.Holds(item);
        row.Classes.Set("urn__row--on", isOffered);
        Wells.Fill(row.Need("icon"), item);
        row.Need<Label>("name").Plain = item.ShownName;
        row.Need<Label>("price").Text = $"PRICE {QelNum.N(Math.Max(0, item.cost))}";
        row.Need("verb").Classes.Set("k-b--danger", isOffered);
        row.Need<Label>("verb_t").Text = isOffered ? "REMOVE" : "OFFER";
    }
}
