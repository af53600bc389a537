using Selvane;

namespace Qel;

/// <summary>
/// Brings <see cref="QelVendState"/> all that concerns the player's own stall: the server's answers, the bags, and the time.
/// </summary>
[Service]
public sealed class StallHost : ListeningComponent
{
    /// <summary>The player has used the box of a stall of their own.</summary>
    public static event Action? OwnStallViewed;

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("qel_vend_result", QelVendState.OnVendResult);
        wiring.Reply("qel_vend_state", QelVendState.OnVendStateMessage);
        wiring.Reply("start_player_shop", static reply => QelVendState.OnPermit(reply["slots"].ToInt(QelVendState.MaxSlots)));
        wiring.Event(EVENTS.SHOP_LIST_UPDATE, SyncMyStalls);
        wiring.Event(EVENTS.SHOP_UPDATE, TakeWares);
        wiring.Event(EVENTS.CLOSE_SHOP, TakeEmptyCounter);
        wiring.Event(EVENTS.ERROR_MESSAGE, static error => QelVendState.OnError(error.eventArgs.FirstOrDefault()));
        wiring.Event(EVENTS.INVENTORY_UPDATE, FollowBags);
    }

    protected override void OnFrame() => QelVendState.Tick();

    static long ViewedStall => SelvanePlayerShop.Instance?.Shop?.data ?? 0;

    static void SyncMyStalls() =>
        QelVendState.OnMyStalls(SelvanePlayerShop.Instance?.ShopList.Select(static stall => (stall.Key.data, StallSign.Clean(stall.Value))));

    static void TakeWares()
    {
        if (!QelVendState.ExpectingMine && !QelVendState.IsMine(ViewedStall)) return;
        var wasAsked = QelVendState.TakeAnswer(ViewedStall);
        // Another one has been opened since, and is the one on the page.
        if (wasAsked && ViewedStall != QelVendState.RunningStallOid) return;
        QelVendState.OnMyWares(ViewedStall, SelvanePlayerShop.Instance?.PlayerShopSellItems.Select(ToListing));
        // The server shows a new stall by itself. Nobody has used its box for that.
        if (!wasAsked && SelvanePlayerShop.Instance is { WaresWereAskedFor: true }) OwnStallViewed?.Invoke();
    }

    static void TakeEmptyCounter()
    {
        if (!QelVendState.IsMine(ViewedStall)) return;
        if (!QelVendState.TakeAnswer(ViewedStall) || ViewedStall == QelVendState.RunningStallOid) QelVendState.OnMyWares(ViewedStall, []);
    }

    static QelVendState.Listing ToListing(ShopItem ware) => new()
    {
        itemOid = ware.itemOID?.data ?? 0,
        templateId = ware.item.templateId,
        name = ware.item.ShownName,
        icon = ware.item.Icon,
        quality = ware.item.quality,
        enchantLevel = ware.item.enchantLeval,
        count = ware.count,
        price = ware.cost,
        currencyId = ware.purchaseCurrency,
    };

    /// <summary>A ware that has been used up, sold or bound leaves the counter, and a stack is listed as large as it is now.</summary>
    static void FollowBags()
    {
        // Once they are handed in, the wares leave the bags for the stall itself.
        if (QelVendState.Draft.Count == 0 || QelVendState.ExpectingMine || Inventory.Instance is not { } inventory) return;
        foreach (var listing in QelVendState.Draft.ToArray())
        {
            if (inventory.GetInventoryItem(OID.fromLong(listing.itemOid)) is { isBound: false } item) listing.count = Math.Max(1, item.count);
            else QelVendState.Draft.Remove(listing);
        }
        QelVendState.Raise();
    }
}
