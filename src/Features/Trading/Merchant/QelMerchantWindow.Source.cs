/*
 * Stands between the window and the game: ISource names what the window reads and the two requests
 * it sends, and SelvaneSource answers from the live NpcInteraction and Inventory. The window goes
 * through Src, which gives the mock source when one is set and the live one otherwise.
 */
using Selvane;

namespace Qel;

// The world as the window knows it, and its two requests.
public sealed partial class QelMerchantWindow
{
    /// <param name="stock">0 when it is sold out, below 0 when it never is.</param>
    /// <param name="cost">Of one piece, in the ware's own currency.</param>
    public sealed record Ware(int templateId, int stock, long cost, int currencyId);

    public interface ISource : IHoldings
    {
        string NpcName { get; }
        string NpcTitle { get; }
        IReadOnlyList<Ware> Wares { get; }

        Picture? NpcPortrait();
        SelvaneInventoryItem? Template(int templateId);

        /// <summary>An amount in the smallest coin of its currency's chain.</summary>
        long CostBase(int currencyId, long amount, out int baseId);

        void Purchase(int templateId, int count);
        void Sell(long itemOid, int count);
    }

    public class SelvaneSource : SelvaneHoldings, ISource
    {
        static SelvaneObjectNode? Npc => NpcInteraction.Instance?.Merchant;

        public string NpcName => DisplayName(Npc);
        public string NpcTitle => InWords.Joined(" - ", TextOf(Npc, "title"), TextOf(Npc, "subTitle"));

        /// <summary>
        /// Makes new records at each read, so a caller that needs one steady list should read it
        /// once. A negative cost becomes 0, and without an interaction the list is empty.
        /// </summary>
        public IReadOnlyList<Ware> Wares =>
            NpcInteraction.Instance?.MerchantItems.ConvertAll(row => new Ware(row.itemID, row.count, Math.Max(row.cost, 0), row.purchaseCurrency))
            ?? [];

        /// <summary>
        /// Gives null as soon as any step on the way to the portrait is missing.
        /// </summary>
        public Picture? NpcPortrait() => Npc?.SceneObject.Live()?.Get<SelvaneMobAppearance>()?.portraitIcon;

        public SelvaneInventoryItem? Template(int templateId) => Inventory.Instance?.GetItemByTemplateID(templateId);

        public long CostBase(int currencyId, long amount, out int baseId)
        {
            // Set beforehand for when there is no inventory: the amount then comes back unchanged,
            // in its own currency.
            baseId = currencyId;
            Inventory.Instance?.ConvertCurrencyToBaseCurrency(currencyId, amount, out baseId, out amount);
            return amount;
        }

        public virtual void Purchase(int templateId, int count) => NpcInteraction.Instance!.PurchaseItemFromMerchant(templateId, count);

        public void Sell(long itemOid, int count)
        {
            // An id that gives no OID sends nothing.
            if (OID.fromLong(itemOid) is { } id) NpcInteraction.Instance!.SellItemToMerchant(id, count);
        }
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }
    /// <summary>
    /// Looked up at each use, so setting or clearing the mock takes effect at once.
    /// </summary>
    internal static ISource Src => MockSource ?? live;

    protected override bool HasMockSource => MockSource is not null;
}
