/*
 * Reads purse, bag and worn gear from the client's inventory, and sends the urn's two requests.
 * Neither request returns anything: answers come later as replies, which Feeding.Hear sorts by
 * Mode.
 */
using Selvane;

namespace Qel;

// The window's only road to the bags and the server.
public sealed partial class QelUrnWindow
{
    /// <summary>
    /// Goes out with both requests and is compared with qelMode in replies, so both ends must agree
    /// on it.
    /// </summary>
    internal const string Mode = "urn";

    public interface ISource
    {
        long Purse(int currencyId);
        IEnumerable<SelvaneInventoryItem> Bag();
        IEnumerable<SelvaneInventoryItem> Worn();
        void Ask();

        /// <param name="itemOids">In decimal, joined by commas.</param>
        void Offer(long verida, string itemOids);
    }

    public sealed class SelvaneSource : ISource
    {
        /// <summary>
        /// Without an inventory the purse reads 0, and bag and worn gear read as empty.
        /// </summary>
        public long Purse(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.current ?? 0;

        public IEnumerable<SelvaneInventoryItem> Bag() => Inventory.Instance?.CarriedItems ?? [];

        public IEnumerable<SelvaneInventoryItem> Worn() => Inventory.Instance?.EquippedItems.Values.AsEnumerable() ?? [];

        public void Ask() => NetworkAPI.SendRequest("inventory.ENCHANTING_DETAIL", new() { ["mode"] = Mode });

        public void Offer(long verida, string itemOids) =>
            NetworkAPI.SendRequest("inventory.ENCHANT", new() { ["mode"] = Mode, ["verida"] = verida, ["itemOids"] = itemOids });
    }
}
