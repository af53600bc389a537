/*
 * Draws three parts of the window from Inventory: the bag's items, the durability of worn gear,
 * and the first main currency with an item count. Attaching requests the bank's data, and each
 * refresh rebuilds all three parts. FillBag has to run before FillCurrency, which reads the list
 * that it fills.
 */
using Selvane;

namespace Qel;

/// <summary>Bags, the wear of the gear, and the purse.</summary>
public sealed class QelVaultsBinder : QelEventBinder
{
    const int LeastCells = 12, CellSize = 112;

    /// <summary>
    /// Emptied and refilled by FillBag, so it holds the items as of the last refresh.
    /// </summary>
    readonly List<SelvaneInventoryItem> bag = [];

    public override string WindowId => QelWindowCatalog.Cargo;

    protected override string[] Events =>
        ["BANK_UPDATE", "INVENTORY_UPDATE", "ITEM_ICON_UPDATE", "CURRENCY_UPDATE", "TRADE_OFFER_UPDATE", "TRADE_START", "TRADE_COMPLETE"];

    protected override void OnAttached() => Inventory.Instance?.RequestBankInfo();

    protected override void Refresh()
    {
        if (View is not { } view) return;
        if (Inventory.Instance is not { } inventory)
        {
            view.SetStatus("No connection to the vault.");
            return;
        }
        FillBag(view, inventory);
        FillRepair(view, inventory);
        FillCurrency(view, inventory);
    }

    protected override void OnAction(string verb)
    {
        // Neither verb moves an item; both only leave a line in the log.
        if (verb is "store" or "withdraw")
            Log.Info($"[QEL Windows] {WindowId} · {verb} needs the slot-selection pass — see QelInventoryUI for the pattern.");
    }

    void FillBag(QelWindowView view, Inventory inventory)
    {
        bag.Clear();
        var total = 0;
        // OfType drops the null that stands for a bag without data.
        foreach (var one in Enumerable.Range(0, inventory.bags.Count).Select(inventory.GetBagData).OfType<Bag>())
        {
            // A negative slot count adds nothing instead of lowering the total.
            total += Math.Max(one.numSlots, 0);
            // Items come in slot order, bag after bag. A bag with 16 slots gives only those with
            // keys 0 to 15, so the count matches the slots summed above.
            bag.AddRange(from slot in one.items where slot.Key >= 0 && slot.Key < one.numSlots orderby slot.Key select slot.Value);
        }
        QelItemSlot.Fill(view.Q("BagMirror"), bag, LeastCells, CellSize);
        view.SetStatus($"Bag {bag.Count} of {total}");
    }

    static void FillRepair(QelWindowView view, Inventory inventory)
    {
        // Gear with a maximum durability of 0 has no wear to show and gets no row.
        var rows = inventory.equippedItems.Values.Where(static item => item.maxDurability > 0).Select(RepairRow).ToList();
        if (rows.Count > 0) view.FillList("RepairList", rows);
        else view.SetBlank("RepairList", "Nothing you wear is worn.", "COME BACK AFTER A FIGHT");
    }

    static QelRowData RepairRow(SelvaneInventoryItem item, int number) => new()
    {
        Key = $"rp{number}",
        Title = item.ShownName,
        Sub = $"durability {item.durability} of {item.maxDurability}",
        Right = $"{item.durability} / {item.maxDurability}",
        RightTone = QelItemSlot.IsWornDown(item) ? "t-danger" : null,
        Rarity = QelItemSlot.RarityKey(item.quality),
        Icon = item.Icon,
    };

    void FillCurrency(QelWindowView view, Inventory inventory)
    {
        // With no currency in the list the method leaves the facts as they were.
        if (inventory.GenerateMainCurrencyList() is not [var main, ..]) return;
        view.FillKv("VaultFacts",
        [
            (string.IsNullOrEmpty(main.name) ? "Currency" : main.name, QelNum.N(main.amount), null),
            ("Bag", $"{bag.Count} items", "t-dim"),
        ]);
    }
}
