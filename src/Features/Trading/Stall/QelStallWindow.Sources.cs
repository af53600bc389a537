/*
 * Supplies the window with wares through one interface, from two sources. SelvaneStallSource reads
 * the open shop anew at each access and sends purchases to the server; PreviewSource turns the
 * player's listings into wares once, when it is made, and refuses to sell. View returns the
 * preview while one is set and the live stall otherwise, so the painting code need not know which
 * it has. SelvaneStallSource also finds the seller's name among the objects of the world.
 */
using Selvane;

namespace Qel;

// Where the wares come from: another player's stall, or the player's own as a buyer would see it.
public sealed partial class QelStallWindow
{
    /// <param name="cost">Of one piece.</param>
    /// <param name="item">What its card shows; a ware without one cannot be read.</param>
    public sealed record StallWare(
        long itemOid, int templateId, string name, int enchantLevel, int quality, Picture? icon, int count, long cost, int currencyId,
        bool bound, SelvaneInventoryItem? item)
    {
        public string typeLine => item is null ? "" : item.subType.Length > 0 ? $"{item.itemType} - {item.subType}" : item.itemType;
        internal string Kind => item?.itemType.Trim() is { Length: > 0 } type ? type.ToUpperInvariant() : "WARE";
        internal string ShownName => name.Length > 0 ? SelvaneInventoryItem.Translate(name) : "Unnamed ware";
        internal string EnchantedName => SelvaneInventoryItem.WithLevel(ShownName, enchantLevel);
        /// <summary>
        /// At least 1 even when sold out, because Math.Clamp throws when its upper limit lies below
        /// the lower one, and the amounts are clamped from 1 to this.
        /// </summary>
        internal int Stack => Math.Max(count, 1);
        /// <summary>
        /// A bound ware stays on the shelf but can be neither picked nor bought.
        /// </summary>
        internal bool IsAvailable => count > 0 && !bound;
    }

    public interface IStallSource : IHoldings
    {
        long ShopOid { get; }
        IReadOnlyList<StallWare> Wares { get; }

        /// <summary>Both are empty when the stall is not to be seen.</summary>
        (string Seller, string Sign) FindSeller(long shopOid);

        /// <summary>Whether the request went out.</summary>
        bool Buy(long shopOid, StallWare ware, int qty);
    }

    public sealed class SelvaneStallSource : SelvaneHoldings, IStallSource
    {
        /// <summary>
        /// The order matters, as the first match is cut: "Ana's Shop" also ends in " Shop", and
        /// trying that first would leave "Ana's".
        /// </summary>
        static readonly string[] endings = ["'s Shop", "'s shop", " Shop", " shop", "'s Stall", " Stall"];

        public long ShopOid => SelvanePlayerShop.Instance?.Shop?.data ?? 0;

        /// <summary>
        /// Built anew at each read, so compare wares by itemOid and not by reference. A line
        /// without an id gets 0, which Buy turns down, and a negative cost becomes 0.
        /// </summary>
        public IReadOnlyList<StallWare> Wares =>
        [
            .. (SelvanePlayerShop.Instance?.PlayerShopSellItems ?? []).Select(line => new StallWare(
                line.itemOID?.data ?? 0, line.item.templateId, line.item.name, line.item.enchantLeval, line.item.quality, line.item.Icon,
                line.count, Math.Max(line.cost, 0), line.purchaseCurrency, line.item.isBound, line.item)),
        ];

        /// <summary>"Ana" for "Ana's Shop".</summary>
        internal static string Owner(string stallName)
        {
            var name = stallName.Trim();
            // An ending must be shorter than the name, so cutting it cannot leave nothing. If none
            // fits, the whole name is kept.
            var ending = Array.Find(endings, one => one.Length < name.Length && name.EndsWith(one, StringComparison.Ordinal));
            return name[..^(ending?.Length ?? 0)].Trim();
        }

        public (string Seller, string Sign) FindSeller(long shopOid)
        {
            // Without a shop or a loaded world both texts are empty, and the purchase question
            // then leaves out the seller.
            if (shopOid == 0 || !IsWorldReady || SelvaneClient.Instance.Live()?.WorldManager is not { } world) return ("", "");
            // The shop's number may be that of the object itself or the one in its plyShopId
            // property, so either match counts, but only on objects that have the property.
            var stall = world.GetObjectOidList().Select(oid => world.GetObjectNode(oid)).FirstOrDefault(node =>
                node is not null && node.Properties.TryGetValue("plyShopId", out var id) && (node.Oid == shopOid || OidOf(id) == shopOid));
            return (Owner(DisplayName(stall)), TextOf(stall, "shopTitle"));
        }

        /// <summary>
        /// True says only that the request was handed over; whether the ware was bought shows later
        /// in the bags.
        /// </summary>
        public bool Buy(long shopOid, StallWare ware, int qty)
        {
            if (!IsWorldReady || !QelSafeClient.HasPlayer || shopOid == 0 || ware.itemOid == 0) return false;
            // The count is held to the stack once more: 9 asked of a stack of 4 goes out as 4.
            NetworkAPI.SendRequest("sv.PLAYER_SHOP_BUY", new()
            {
                ["shop"] = OID.fromLong(shopOid), ["ItemId"] = -1,
                ["ItemOid"] = OID.fromLong(ware.itemOid), ["ItemCount"] = Math.Clamp(qty, 1, ware.Stack),
            });
            return true;
        }

        /// <summary>
        /// The property may hold an OID or a plain number; both become a long for the comparison.
        /// </summary>
        static long OidOf(EncodedValue value) => value.Is(out OID? id) ? id.data : value.ToLong();
    }

    sealed class PreviewSource(IEnumerable<QelVendState.Listing> listings, string sign, Func<long, int, SelvaneInventoryItem?> resolve)
        : SelvaneHoldings, IStallSource
    {
        /// <summary>Listings without an id count down from here, so that each has its own.</summary>
        const long FirstStandIn = -100;

        public long ShopOid => PreviewOid;

        public IReadOnlyList<StallWare> Wares { get; } =
        [
            .. listings.Select((listing, made) => new StallWare(
                listing.itemOid != 0 ? listing.itemOid : FirstStandIn - made, listing.templateId,
                listing.name, listing.enchantLevel, listing.quality, listing.icon,
                Math.Max(listing.count, 1), listing.price, listing.currencyId, bound: false, resolve(listing.itemOid, listing.templateId))),
        ];

        public (string Seller, string Sign) FindSeller(long shopOid) => (PlayerName, sign);
        public bool Buy(long shopOid, StallWare ware, int qty) => false;
    }

    readonly SelvaneStallSource live = new();
    PreviewSource? preview;

    /// <summary>
    /// Read it at each use rather than keeping the result, since it changes as soon as preview is
    /// set or cleared.
    /// </summary>
    IStallSource View => (IStallSource?)preview ?? live;
}
