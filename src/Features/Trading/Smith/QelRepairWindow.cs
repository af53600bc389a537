/*
 * Lists the equipped and carried items that have durability, prices their repair and lets the
 * player pick one or mend all. Events and clicks change only the selection or the card and then
 * call PaintSoon; Paint gathers the items afresh and fills the rows, the bill and the totals from
 * them. The Worn records are remade at each paint, so the selection is kept as an Oid and looked
 * up again. Prices come from the smith's current rate, and the requests go through Src.
 */
using Selvane;
using static Qel.Reckoning;

namespace Qel;

/// <summary>The smith: all that wears out, what mending it costs, and the bill. The server charges; this only foretells its price.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelRepairWindow()
    : CommerceWindow<QelRepairWindow>("trading/Qel_Repair", order: 33614, suppressor: "repair", hold: "Qel.Repair")
{
    const int RepairCurrency = VeridaId;

    /// <param name="cost">0 for a piece that is whole, or that cannot be mended.</param>
    sealed record Worn(SelvaneInventoryItem item, bool inBag, long cost);

    List<Worn> worn = [];
    /// <summary>
    /// Oid of the picked piece, 0 for none. Only a piece with a cost counts as Selected, even if
    /// this number matches another.
    /// </summary>
    long selectedOid;
    KeyedList<long, Worn> rows = null!, bill = null!;

    /// <summary>
    /// Evaluated anew at each use, so it follows whatever list GatherWorn stored last.
    /// </summary>
    IEnumerable<Worn> Damaged => worn.Where(piece => piece.cost > 0);
    Worn? Selected => Damaged.FirstOrDefault(piece => piece.item.Oid == selectedOid);

    protected override bool EndsOnTheWay => NpcInteraction.IsAtSmith;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.REPAIR_START, Open);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            // The dialogue event can concern other dealings as well; only the end of a repair
            // closes this window.
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Repair)) Close();
        });
        wiring.Event(EVENTS.REPAIR_COMPLETE, StartOver);
        wiring.Event(EVENTS.ERROR_MESSAGE, SayRefusal);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        LightRoom(GarnetBand);
        rows = new(Piece("vt_worn"), "trading/repair-row", piece => piece.item.Oid, ShowRow)
        {
            SelectedClass = null, Empty = Piece("vt_worn_empty"), Clicked = (piece, _) => Select(piece),
        };
        bill = new(Piece("vt_bill"), "trading/bill-row", piece => piece.item.Oid, (row, piece) =>
        {
            row.Need<Label>("name").Plain = piece.item.ShownName;
            row.Need<Label>("cost").Plain = N(piece.cost);
        })
        { SelectedClass = null, Empty = Piece("vt_bill_none") };
        wiring.Tap(Piece("vt_scrim"), Close);
        BuildAsk(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        StartOver();
        QelWindowGround.PaintBehind(Piece("rp_paint"), "forge");
    }

    protected override void Paint()
    {
        // Has to come first: Selected, the bill and the sums below all read the list that it
        // stores.
        GatherWorn();
        // A piece that was mended or has left the bags loses its selection here, so it does not
        // come back selected if it is damaged later.
        if (Selected is null) selectedOid = 0;
        rows.Show(worn);
        bill.Show(Damaged);

        var due = Damaged.Select(piece => piece.cost).Total();
        var purse = Src.CurrencyAmount(RepairCurrency);
        Set("vt_worn_n", $"{InWords.Counted(worn.Count, "piece")} · {InWords.Counted(bill.Items.Count, "needs repair", "need repair")}");
        Set("vt_total", N(due));
        Set("rp_purse", N(purse));
        // With 50 in the purse and 80 due this reads "30 short"; with 80 and 50 it shows 30.
        Set("rp_after", purse < due ? $"{N(due - purse)} short" : N(purse - due));
        Piece("rp_afterrow").Classes.Set("rpz__line--short", purse < due);
        Gate("vt_repair_all", due > 0);
        Gate("vt_repair_one", Selected is not null);
        PaintAsk();
    }

    /// <summary>
    /// Drops the selection and the open card together, so that neither outlasts a finished repair
    /// or a new visit.
    /// </summary>
    void StartOver()
    {
        selectedOid = 0;
        askOn = false;
        PaintSoon();
    }

    void GatherWorn()
    {
        var rate = Src.RepairRate;
        worn = [.. Listed(Src.Equipped, inBag: false), .. Listed(Src.BagItems, inBag: true)];

        // Items without a maximum durability are left out, which also keeps a zero out of the
        // division in ShowRow. Each Oid appears once per source.
        IEnumerable<Worn> Listed(IEnumerable<SelvaneInventoryItem> items, bool inBag) =>
            items.Where(item => item.maxDurability > 0).DistinctBy(item => item.Oid)
                .Select(item => new Worn(item, inBag, NpcInteraction.RepairCostOf(item, rate)));
    }

    void Select(Worn piece)
    {
        // A row without a cost is not in Damaged, so selecting it would leave nothing to repair.
        if (piece.cost == 0) return;
        selectedOid = piece.item.Oid;
        QelUIAudio.Tick();
        PaintSoon();
    }

    void ShowRow(Element row, Worn piece)
    {
        var item = piece.item;
        var percent = item.durability * 100f / item.maxDurability;
        // The product is a long, so it neither rounds nor overflows. 25 of 100 gives 100 <= 100
        // and counts as badly worn, although its bar is already in the middle band, which starts
        // at 25 percent. An item that cannot be repaired says so even when it is broken.
        var state = !item.repairable ? " · Not repairable"
            : item.durability < 1 ? " · Broken"
            : 4L * item.durability <= item.maxDurability ? " · Badly worn" : "";

        row.Classes.Set("rrow--full", piece.cost == 0);
        row.Classes.Set("rrow--on", piece.cost > 0 && item.Oid == selectedOid);
        ItemPlate.Show(row.Need("plate"), item);
        row.Need<Label>("name").Plain = item.EnchantedName;
        row.Need<Label>("slot").Text = piece.inBag ? "In bag" : RichText.Escape(Cap(item.slot));
        row.Need<Label>("state").Text = $"Durability {item.durability} / {item.maxDurability}{state}";
        row.Need<Label>("cost").Text = piece.cost > 0 ? N(piece.cost) : item.repairable ? "Full" : "=";

        var bar = row.Need("bar");
        bar.Classes.Set("dur--low", percent < 25);
        bar.Classes.Set("dur--mid", percent is >= 25 and < 60);
        bar.Classes.Set("dur--broken", item.durability < 1);
        // Clamped so that a durability above the maximum cannot push the bar past its frame.
        bar.Children[0].Style.Width = Length.Percent(Math.Clamp(percent, 0, 100));
    }
}
