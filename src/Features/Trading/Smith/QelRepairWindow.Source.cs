using Selvane;

namespace Qel;

// All that the window knows of the world, and its two requests.
public sealed partial class QelRepairWindow
{
    sealed class SelvaneSource : SelvaneHoldings
    {
        public IEnumerable<SelvaneInventoryItem> Equipped => Inventory.Instance?.equippedItems.Values.ToArray() ?? [];
        /// <summary>The share of an item's price that its complete repair costs.</summary>
        public float RepairRate => NpcInteraction.Instance?.repairRate ?? 0;

        public void RepairAll() => NpcInteraction.Instance?.SendRepairAllItems();

        public void RepairOne(SelvaneInventoryItem item)
        {
            if (item.itemId is { } id) NpcInteraction.Instance?.SendRepairItem(id);
        }
    }

    static readonly SelvaneSource Src = new();
}
