/*
 * Asks the player to confirm a repair at an estimated price and, on a yes, sends the server the
 * request. Each entry point hands Confirm the thing to repair as its subject and a matching
 * Confirmed method as the answer; that method checks the reply and sends. One piece, a list and
 * everything worn or carried share one request name and differ in repairAll and the ids sent. The
 * price is never part of the request.
 */
using static System.FormattableString;
using static Diya.Translations;

namespace Selvane;

// Having things mended. The prices are what the player is told to expect; the server charges its own.
public sealed partial class NpcInteraction
{
    const string RepairRequest = "sv.REPAIR_ITEMS";

    public void RepairItem(SelvaneInventoryItem item)
    {
        if (Inventory.Instance is not { } inventory) return;
        // With repairRate 0.5, a cost of 200 and 40 of 100 durability left, the wear is 0.5 * 200
        // * 60 / 100 = 60, then multiplied by count and sellFactor. The cast drops any fraction.
        var price = inventory.GetCostString(item.currencyType, (long)((double)WearOf(item) * item.count * inventory.sellFactor));
        Confirm($"{Say("Do you want to repair")} {NameOf(item)} for {price}?", item, RepairItemConfirmed);
    }

    public void RepairItemConfirmed(object? item, bool response)
    {
        if (response && item is SelvaneInventoryItem { itemId: { } id }) SendRepairItem(id);
    }

    public void SendRepairItem(OID itemOid) => NetworkAPI.SendRequest(RepairRequest, new() { ["repairAll"] = false, ["itemOid"] = itemOid });

    /// <summary>
    /// The copy made by ToList is the subject, so changes to the caller's list while the question
    /// is open do not alter what is sent.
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
        // Keys run from itemOid0 to one below numItems, and both must agree.
        foreach (var (row, item) in items.Index()) request[Invariant($"itemOid{row}")] = item.itemId;
        NetworkAPI.SendRequest(RepairRequest, request);
    }

    public void RepairAllItems()
    {
        if (Inventory.Instance is not { } inventory) return;
        var damaged = inventory.EquippedItems.Values.Concat(inventory.Bags.Values.SelectMany(bag => bag.items.Values))
            .Where(item => item.repairable && item.durability != item.maxDurability);
        AskForRepairs("Do you want to repair all items for", damaged, null, RepairAllItemsConfirmed);
    }

    public void RepairAllItemsConfirmed(object? item, bool response)
    {
        if (response) SendRepairAllItems();
    }

    public void SendRepairAllItems() => NetworkAPI.SendRequest(RepairRequest, new() { ["repairAll"] = true, ["itemOid"] = default });

    void AskForRepairs(string term, IEnumerable<SelvaneInventoryItem> items, object? subject, Action<object?, bool> answer)
    {
        if (Inventory.Instance is not { } inventory) return;
        // One total for each currency, joined by "and". A piece counts for at least 1: wears of
        // 0.4 and 2.5 give 1 + 2.5, shown as 3.
        var totals = items.Where(item => item.maxDurability > 0).GroupBy(item => item.currencyType)
            .Select(alike => inventory.GetCostString(alike.Key, (long)alike.Sum(item => (double)MathF.Max(1, WearOf(item)))));
        Confirm($"{Say(term)} {string.Join($" {Say("and")} ", totals)}?", subject, answer);
    }

    /// <summary>What the wear of one piece is worth, in its currency.</summary>
    float WearOf(SelvaneInventoryItem item) =>
        item.maxDurability > 0 ? repairRate * item.cost * (item.maxDurability - item.durability) / item.maxDurability : 0;
}
