/*
 * Seats a bag item in the first place, by number, that has no bag yet, and turns a seated, empty
 * bag back into an item lying in another bag.
 */
using Selvane;
using static Qel.InvResult;

namespace Qel;

// Seating bags and taking them out.
public sealed partial class SelvaneInventorySource
{
    public InvResult EquipBag(InvSlotRef from) => WithItem(from, (inventory, item) =>
    {
        if (!from.IsBagCell || !ItemProjection.IsBag(item)) return InvalidSource;
        // With every place seated, FirstOrDefault gives a default pair whose Value is null, so the
        // pattern fails and the answer is NoSpace.
        if (InOrder(inventory).FirstOrDefault(static place => !IsSeated(place.Value)).Value is not { } seat) return NoSpace;
        inventory.PlaceItemAsBag(item, seat.slotNum);
        return Sent;
    });

    public InvResult UnequipBag(int bagId)
    {
        if (Inventory.Instance is not { } inventory) return NotConnected;
        if (inventory.GetBagData(bagId) is not { } bag || !IsSeated(bag)) return InvalidSource;
        if (bag.items.Count > 0) return Forbidden;

        // The bag cannot be laid into itself, so its own number is skipped. Unseated places have
        // no slots, so the inner loop passes them by.
        foreach (var (number, other) in InOrder(inventory).Where(place => place.Key != bagId))
        {
            for (var slot = 0; slot < other.numSlots; slot++)
            {
                if (other.items.ContainsKey(slot)) continue;
                inventory.PlaceBagAsItem(bag.slotNum, number, slot);
                return Sent;
            }
        }
        return NoSpace;
    }

    static IEnumerable<KeyValuePair<int, Bag>> InOrder(Inventory inventory) => inventory.bags.OrderBy(static place => place.Key);
}
