/*
 * Lays the places of all carried bags end to end in one grid, ordered by bag number, beside a list
 * of the bags themselves. INVENTORY_UPDATE and opening both lead to Fill, which does nothing while
 * the window is closed. ProcessBagInventoryChange then fits both slot lists to the bags and walks
 * them, with places as the running index that Places later cuts by.
 */
using Qel;

namespace Selvane;

/// <summary>Everything that the player carries: the places of all bags in one grid, and the bags above them.</summary>
public sealed class CanvasInventory : CanvasWindowBase, IInventoryDoor
{
    readonly List<CanvasInventorySlot> slots = [];
    readonly List<CanvasBagSlot> bagSlots = [];
    int places;

    public CanvasInventorySlot slotPrefab = null!;
    public CanvasBagSlot bagPrefab = null!;
    public SceneObject inventoryGrid = null!, bagGrid = null!;

    public IReadOnlyList<CanvasInventorySlot> Slots => slots;
    public IReadOnlyList<CanvasBagSlot> BagSlots => bagSlots;

    /// <summary>The slots that stand for a place of a bag now. The rest is spare.</summary>
    public IEnumerable<CanvasInventorySlot> Places => slots.Take(places);

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.InventoryWasPressed;

    public void ProcessBagInventoryChange(Dictionary<int, Bag> bags)
    {
        var row = bags.OrderBy(static bag => bag.Key).ToArray();
        bagSlots.Fit(bagGrid, bagPrefab, row.Length);
        slots.Fit(inventoryGrid, slotPrefab, row.Sum(static bag => Math.Max(0L, bag.Value.numSlots)));
        places = 0;
        // Take, and the check of places below, keep the walk inside the lists even if Fit makes
        // fewer slots than asked.
        foreach (var (place, (number, bag)) in row.Take(bagSlots.Count).Index())
        {
            bagSlots[place].slotNum = number;
            bagSlots[place].UpdateBagData(bag.isActive ? bag : null, null);
            for (var i = 0; i < bag.numSlots && places < slots.Count; i++)
            {
                // Bags of 16 and 20 places fill grid slots 0 to 15 and 16 to 35, while slotNum
                // starts again at 0 in each bag.
                var slot = slots[places++];
                slot.ResetSlot();
                slot.bagNum = number;
                slot.slotNum = i;
                slot.UpdateInventoryItemData(bag.items.GetValueOrDefault(i));
            }
        }
    }

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.INVENTORY_UPDATE, Fill);
    protected override void Shown() => Fill();

    void Fill()
    {
        if (IsOpen && Inventory.Instance is { } inventory) ProcessBagInventoryChange(inventory.bags);
    }
}
