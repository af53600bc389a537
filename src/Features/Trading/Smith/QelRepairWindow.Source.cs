using Selvane;

namespace Qel;

// All that the window knows of the world, and its two requests.
public sealed partial class QelRepairWindow
{
    public interface ISource : IHoldings
    {
        IEnumerable<SelvaneInventoryItem> Equipped { get; }

        /// <summary>The share of an item's price that its complete repair costs.</summary>
        float RepairRate { get; }

        void RepairAll();
        void RepairOne(SelvaneInventoryItem item);
    }

    public sealed class SelvaneSource : SelvaneHoldings, ISource
    {
        public IEnumerable<SelvaneInventoryItem> Equipped => Inventory.Instance?.equippedItems.Values.ToArray() ?? [];
        public float RepairRate => NpcInteraction.Instance?.repairRate ?? 0;

        public void RepairAll() => NpcInteraction.Instance?.SendRepairAllItems();

        public void RepairOne(SelvaneInventoryItem item)
        {
            if (item.itemId is { } id) NpcInteraction.Instance?.SendRepairItem(id);
        }
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }
    static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;
}
