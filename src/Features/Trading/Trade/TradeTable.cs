using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The trade as the service keeps it, and the player's four moves.</summary>
sealed class TradeTable : SelvaneHoldings
{
    /// <summary>The service lets one offer through in a second.</summary>
    const float SendGap = 1.05f;

    double lastSend = double.NegativeInfinity;

    static SelvaneTrade? Trade => SelvaneTrade.Instance;

    static SelvaneObjectNode? PartnerNode =>
        Trade?.TradePartnerOid is { } id && QelSafeClient.HasPlayer ? ClientAPI.GetObjectNode(id.ToLong()) : null;

    public bool TradeLive => Trade is { IsRunning: true };
    public bool CanSend => Clock.UnscaledTime - lastSend >= SendGap;

    public string PartnerName => PartnerNode?.Name ?? "";
    public int PartnerLevel => QelSafeClient.Stat(PartnerNode, "level");

    /// <summary>The partner's name in capitals, or a word for it.</summary>
    public string Partner => PartnerName is { Length: > 0 } name ? name.ToUpperInvariant() : "PARTNER";

    /// <summary>In metres; -1 when one of the two is not to be seen.</summary>
    public float PartnerDistance => PartnerNode is { } other && QelSafeClient.Player is { } me ? Vector3.Distance(me.Position, other.Position) : -1;

    /// <summary>The player's offer by its slots.</summary>
    public IReadOnlyList<SelvaneInventoryItem?> MyOffer => Trade?.MyOffers ?? [];
    public IReadOnlyList<SelvaneInventoryItem?> TheirOffer => Trade?.TheirOffers ?? [];

    public int FirstFreeOffer => SlotWhere(static offered => offered is null);

    /// <summary>Free slots for the partner's items: what is given leaves its place to what comes.</summary>
    public int RoomForTheirs => this.FreeBagSlots + MyOffer.Count(static item => item is not null);

    /// <summary>
    /// The player offers no other currency; -1 when there is none. Some servers count a group's places from 0, and some from 1.
    /// </summary>
    public int MainCurrencyId => Inventory.Instance?.GetMainCurrencies().Find(currency => currency is not null)?.id ?? -1;
    public string MainUnit => this.CurrencyName(MainCurrencyId, "VERIDA").ToUpperInvariant();

    public long MyCoinBase => Trade?.MyCurrencyOffers.GetValueOrDefault(MainCurrencyId.ToString(CultureInfo.InvariantCulture)) ?? 0;
    public IReadOnlyList<CurrencyDisplay> TheirCoin => Trade?.TheirCurrencyOffers ?? [];
    public bool HasOffers =>
        MyOffer.Concat(TheirOffer).Any(static item => item is not null) || MyCoinBase > 0 || TheirCoin.Any(static money => money.amount > 0);

    public bool AcceptedByMe => Trade is { AcceptedByMe: true };
    public bool AcceptedByPartner => Trade is { AcceptedByPartner: true };

    public int MyOfferSlotOf(SelvaneInventoryItem item) => SlotWhere(offered => offered?.Oid == item.Oid);

    int SlotWhere(Predicate<SelvaneInventoryItem?> holds) => MyOffer.ToList().FindIndex(holds);

    /// <summary>Another trade has begun, and no message of the last holds it up.</summary>
    public void Clear() => lastSend = double.NegativeInfinity;

    /// <param name="item">Null empties the slot.</param>
    public void PlaceOffer(SelvaneInventoryItem? item, int slot) => Send(() => Trade?.ItemPlacedInTradeSlot(item, slot, send: true));
    public void SetCoin(int amount) => Send(() => Trade?.SetCurrencyAmount(MainCurrencyId, amount));
    public void Accept() => Send(static () => Trade?.AcceptTrade());
    public void Cancel() => Trade?.CancelTrade();

    void Send(Action move)
    {
        move();
        lastSend = Clock.UnscaledTime;
    }
}
