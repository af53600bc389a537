using Selvane;

namespace Qel;

// The world as the window knows it, and its requests.
public sealed partial class QelVaultWindow
{
    public interface ISource : IHoldings
    {
        /// <summary>The bags of the page that the server sent last.</summary>
        IReadOnlyDictionary<int, Bag> Storage { get; }

        void RequestPage(int page);

        /// <summary>The item may lie in the vault already.</summary>
        void Store(int vault, int slot, SelvaneInventoryItem item, int count);

        void Retrieve(SelvaneInventoryItem item);
        void StorageClosed();
    }

    public class SelvaneSource : SelvaneHoldings, ISource
    {
        public IReadOnlyDictionary<int, Bag> Storage => Inventory.Instance?.storageItems ?? [];

        public virtual void RequestPage(int page) => NetworkAPI.SendRequest("sv.GET_BANK_ITEMS", new() { ["bankId"] = page });

        public virtual void Store(int vault, int slot, SelvaneInventoryItem item, int count) =>
            Inventory.Instance?.PlaceItemInBank(vault, slot, item, Math.Clamp(count, 1, item.Units), swap: false);

        public void Retrieve(SelvaneInventoryItem item) => Inventory.Instance?.RetrieveItemFromBank(item);
        public void StorageClosed() => Inventory.Instance?.StorageClosed();
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }
    internal static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;
}
