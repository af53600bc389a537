/*
 * Puts the forge's dealings with the game behind ISource: purse, bags, worn gear and templates are
 * read from it, and quotes and commits go out through it. The window takes its source from Src,
 * and the static lookups work on whichever source that gives. SelvaneSource answers reads from the
 * Inventory singleton, with empty or zero values while there is none. It turns upgrades, transfers
 * and resets into request dictionaries for Send, while socketing goes through the inventory's own
 * calls.
 */
using Selvane;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// What the forge reads and asks, and what all its pages look up.
public sealed partial class QelForgeWindow
{
    static readonly SelvaneSource live = new();

    /// <summary>Replaces the server; the window then needs neither world nor HUD.</summary>
    public static ISource? MockSource { get; set; }

    /// <summary>
    /// Evaluated at each access, so a mock that is set or cleared counts from the next lookup on.
    /// </summary>
    internal static ISource Src => MockSource ?? live;

    /// <summary>
    /// Worn gear is searched before the bag, and an oid of 0 skips both. Null thus means either
    /// that nothing was chosen or that the item is in neither place; ReadTransfer relies on the
    /// latter to tell that a donor is gone.
    /// </summary>
    internal static Item? Find(long oid) =>
        oid == 0 ? null : Src.Worn().Find(item => AltarItems.Oid(item) == oid) ?? Src.Bag().Find(item => AltarItems.Oid(item) == oid);

    internal static bool IsWorn(Item item) => Src.Worn().Exists(worn => AltarItems.Oid(worn) == AltarItems.Oid(item));

    /// <summary>
    /// Counts the bag only, not worn gear. A stack with a count of 0 or less is taken as 1, so
    /// stacks of 5, 0 and 3 give 9. The sum runs in long and is then capped at the int range
    /// instead of wrapping round.
    /// </summary>
    internal static int CountOf(int templateId) =>
        int.CreateSaturating(Src.Bag().Where(item => item.templateId == templateId).Sum(item => (long)Math.Max(1, item.count)));

    /// <summary>
    /// Without a name from the source, an id other than DovozId reads as Verida.
    /// </summary>
    internal static string CurName(int id) => Src.CurrencyName(id).Or(id == DovozId ? "Dovoz" : "Verida");
    internal static string Money(long amount, int currency) => $"{N(amount)} {CurName(currency)}";

    /// <summary>No request gives an answer: those come on the three channels.</summary>
    public interface ISource
    {
        /// <summary>
        /// Gates the opening through MayOpen, and Tick closes an open window as soon as this turns
        /// false.
        /// </summary>
        bool WorldReady { get; }

        long Purse(int currencyId);
        /// <summary>Empty for an unknown currency.</summary>
        string CurrencyName(int currencyId);
        Picture? CurrencyIcon(int currencyId);
        List<Item> Bag();
        List<Item> Worn();
        Item? Template(int templateId);

        void EnchantQuote(Item? item, Item? stone, Item? aid, Item? aid2);
        void Enchant(Item? item, Item? stone, Item? aid, Item? aid2);
        void TransferQuote(Item? receiver, IReadOnlyList<Item?>? donors, int currency);
        void Transfer(Item? receiver, IReadOnlyList<Item?>? donors, int currency);
        void SocketQuote(Item? item, Item? gem);
        void Socket(Item? item, Item? gem);
        void ResetDetail(Item? item);
        /// <param name="action">"reclaim", "destroy" or "collect"; only the first has a price.</param>
        void ResetSocket(Item? item, int socketId, string action, int currency);
    }

    public class SelvaneSource : ISource
    {
        /// <summary>
        /// Upgrades and transfers share both subtypes; the "mode" entry added by SendTransfer sets
        /// a transfer apart.
        /// </summary>
        const string QuoteRite = "inventory.ENCHANTING_DETAIL", CommitRite = "inventory.ENCHANT";

        public bool WorldReady => IsWorldReady;

        /// <summary>
        /// A missing inventory and an unknown currency both read as an empty purse.
        /// </summary>
        public long Purse(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.current ?? 0;
        public string CurrencyName(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.name ?? "";
        public Picture? CurrencyIcon(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.Icon;
        /// <summary>
        /// A fresh list at each call, so a caller can walk it while the inventory changes its own.
        /// The items in it are still the inventory's.
        /// </summary>
        public List<Item> Bag() => [.. Inventory.Instance?.CarriedItems ?? []];
        public List<Item> Worn() => Inventory.Instance?.EquippedItems.Values.ToList() ?? [];
        public Item? Template(int templateId) => Inventory.Instance?.GetItemByTemplateID(templateId);

        public void EnchantQuote(Item? item, Item? stone, Item? aid, Item? aid2) => SendUpgrade(QuoteRite, item, stone, aid, aid2);
        public void Enchant(Item? item, Item? stone, Item? aid, Item? aid2) => SendUpgrade(CommitRite, item, stone, aid, aid2);

        public void TransferQuote(Item? receiver, IReadOnlyList<Item?>? donors, int currency) =>
            SendTransfer(QuoteRite, receiver, donors, currency);

        public void Transfer(Item? receiver, IReadOnlyList<Item?>? donors, int currency) =>
            SendTransfer(CommitRite, receiver, donors, currency);

        // The inventory takes the gem first.
        public void SocketQuote(Item? item, Item? gem) => Inventory.Instance?.SocketingCost(gem, item);
        public void Socket(Item? item, Item? gem) => Inventory.Instance?.EmbedInTheSlot(gem, item);

        public void ResetDetail(Item? item)
        {
            // An item without an id sends nothing, so no reply will follow either.
            if (item?.itemId is { } id) Send("inventory.SOCKETING_RESET_DETAIL", new() { ["itemOid"] = id });
        }

        public void ResetSocket(Item? item, int socketId, string action, int currency)
        {
            if (item?.itemId is not { } id) return;
            var request = new Dictionary<string, EncodedValue> { ["itemOid"] = id, ["socketId"] = socketId, ["action"] = action };
            if (action == "reclaim") request["currency"] = currency;
            Send("inventory.SOCKETING_RESET", request);
        }

        void SendUpgrade(string subtype, Item? item, Item? stone, Item? aid, Item? aid2)
        {
            if (item?.itemId is not { } id) return;
            var request = new Dictionary<string, EncodedValue> { ["itemOid"] = id };
            // An empty place leaves its key out of the request; no zero or null is sent for it.
            if (stone?.itemId is { } stoneId) request["stoneOid"] = stoneId;
            if (aid?.itemId is { } aidId) request["aidOid"] = aidId;
            if (aid2?.itemId is { } aid2Id) request["aid2Oid"] = aid2Id;
            Send(subtype, request);
        }

        void SendTransfer(string subtype, Item? receiver, IReadOnlyList<Item?>? donors, int currency)
        {
            // Donors with an oid of 0 drop out and the rest keep their order: 12, 0 and 40 travel
            // as "12,40". If none remains, the string is empty and the next line sends nothing.
            var donorOids = string.Join(',', (donors ?? []).Select(AltarItems.Oid).Where(oid => oid != 0));
            if (receiver?.itemId is not { } id || donorOids.Length == 0) return;
            Send(subtype, new() { ["mode"] = "transfer", ["itemOid"] = id, ["donorOids"] = donorOids, ["currency"] = currency });
        }

        /// <summary>Sends a request. One that fails to leave is dropped: the window's own patience covers the missing reply.</summary>
        protected virtual void Send(string subtype, Dictionary<string, EncodedValue> request)
        {
            try
            {
                NetworkAPI.SendRequest(subtype, request);
            }
            catch (Exception failure)
            {
                // Logged and not thrown on, so the caller carries on as if the request had left.
                // After a lost commit, WatchRite returns the window to Idle once CommitWait has
                // run out with no start heard and the network layer does not hold the rite to be
                // possibly under way.
                Log.Warning($"[QEL Altar] {subtype} failed to send", failure);
            }
        }
    }
}
