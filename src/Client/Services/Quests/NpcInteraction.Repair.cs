/*
 * Asks the player about a repair at a foretold price, and sends the request after a yes.
 * RepairItem, RepairItems and RepairAllItems each put a question through Confirm, which hands its
 * subject to the matching Confirmed method, and that calls the matching Send method. The price
 * serves the question only: the requests carry item ids or a flag, never an amount.
 */
using static System.FormattableString;
using static Diya.Translations;

namespace Selvane;

// Having things mended. The server charges; this only foretells its price.
public sealed partial class NpcInteraction
{
    const string RepairRequest = "sv.REPAIR_ITEMS";

    /// <summary>
    /// The smith's price for a piece, in its currency: each is rounded up by itself. 0 for one that is whole, or that cannot be mended.
    /// </summary>
    /// <param name="rate">The share of an item's price that its complete repair costs.</param>
    public static long RepairCostOf(SelvaneInventoryItem item, float rate)
    {
        // Also keeps a piece with 0 of 0 durability away from the division below.
        if (!item.repairable || item.durability >= item.maxDurability) return 0;
        var lost = (double)item.maxDurability - item.durability;
        // A piece of cost 100 at 15 of 20 durability and rate 0.5 comes to 100 * 0.5 * 5 / 20 =
        // 12.5, so 13. Any damage costs at least 1, and a sum too big for a long becomes its
        // maximum.
        return long.CreateSaturating(Math.Ceiling(Math.Max(1, item.cost * (double)rate * lost / item.maxDurability)));
    }

    public void RepairItem(SelvaneInventoryItem item)
    {
        if (Inventory.Instance is not { } inventory) return;
        var price = inventory.GetCostString(item.currencyType, RepairCostOf(item, repairRate));
        Confirm($"{Say("Do you want to repair")} {NameOf(item)} for {price}?", item, RepairItemConfirmed);
    }

    public void RepairItemConfirmed(object? item, bool response)
    {
        if (response && item is SelvaneInventoryItem { itemId: { } id }) SendRepairItem(id);
    }

    public void SendRepairItem(OID itemOid) => NetworkAPI.SendRequest(RepairRequest, new() { ["repairAll"] = false, ["itemOid"] = itemOid });

    /// <summary>
    /// The copy fixes what the player is asked about: changes to the caller's list before the
    /// answer do not reach the request.
    /// </summary>
    public void RepairItems(List<SelvaneInventoryItem> items) =>
        AskForRepairs("Do you want to repair these items for", items, items.ToList(), RepairItemsConfirmed);

    public void RepairItemsConfirmed(object? item, bool response)
    {
        if (response && item is List<SelvaneInventoryItem> items) SendRepairItems(items);
    }

    public void SendRepairItems(List<SelvaneInventoryItem> items)
    {
        var request = new Dictionary<string, EncodedValue> { ["repairAll"] = false, ["numItems"] = items.Count };
        // Rows count from 0, so two items send numItems 2 with itemOid0 and itemOid1.
        foreach (var (row, item) in items.Index()) request[Invariant($"itemOid{row}")] = item.itemId;
        NetworkAPI.SendRequest(RepairRequest, request);
    }

    public void RepairAllItems()
    {
        if (Inventory.Instance is not { } inventory) return;
        // Worn and carried items are gathered for the price alone. The request names none of them,
        // hence the null subject.
        var all = inventory.EquippedItems.Values.Concat(inventory.Bags.Values.SelectMany(bag => bag.items.Values));
        AskForRepairs("Do you want to repair all items for", all, null, RepairAllItemsConfirmed);
    }

    public void RepairAllItemsConfirmed(object? item, bool response)
    {
        if (response) SendRepairAllItems();
    }

    public void SendRepairAllItems() => NetworkAPI.SendRequest(RepairRequest, new() { ["repairAll"] = true, ["itemOid"] = default });

    void AskForRepairs(string term, IEnumerable<SelvaneInventoryItem> items, object? subject, Action<object?, bool> answer)
    {
        if (Inventory.Instance is not { } inventory) return;
        // One sum for each currency, since different currencies cannot be added. Costs of 13 and 4
        // in one and 2 in another give two amounts, 17 and 2, joined by "and"; a currency with
        // nothing to pay is left out.
        var totals = items.GroupBy(item => item.currencyType, item => RepairCostOf(item, repairRate))
            .Select(bill => (Currency: bill.Key, Sum: bill.Sum())).Where(bill => bill.Sum > 0)
            .Select(bill => inventory.GetCostString(bill.Currency, bill.Sum));
        Confirm($"{Say(term)} {string.Join($" {Say("and")} ", totals)}?", subject, answer);
    }
}
