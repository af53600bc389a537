using System.Globalization;
using Qel;

namespace Selvane;

// What the two put on the table. Who changes an offer has to accept again.
public sealed partial class SelvaneTrade
{
    readonly Throttle clicklimit = new(seconds: 1);

    /// <summary>By slot: the very items that lie in the player's bags.</summary>
    public IReadOnlyList<SelvaneInventoryItem?> MyOffers => Slots(ref table.Value.myOffers);
    public IReadOnlyList<SelvaneInventoryItem?> TheirOffers => Slots(ref table.Value.theirOffers);
    /// <summary>Amounts by their currency's id, in decimal.</summary>
    public IReadOnlyDictionary<string, int> MyCurrencyOffers => table.Value.myCurrencyOffers;
    public IReadOnlyList<CurrencyDisplay> TheirCurrencyOffers => table.Value.theirCurrencyOffers;

    public void NewTradeStarted() => table.Value.myCurrencyOffers = [];

    public SelvaneInventoryItem? GetTradeItemInfo(bool myOffer, int slotId) => (myOffer ? MyOffers : TheirOffers).ElementAtOrDefault(slotId);

    /// <param name="item">Null empties the slot.</param>
    public void ItemPlacedInTradeSlot(SelvaneInventoryItem? item, int slotId, bool send)
    {
        if (slotId >= 0 && slotId < MyOffers.Count) table.Value.myOffers[slotId] = item;
        table.Value.acceptedByMe = false;
        if (send) SendTradeOffer();
    }

    public void SetCurrencyAmount(int currencyID, int amount)
    {
        Offer(currencyID, amount);
        table.Value.acceptedByMe = false;
        SendTradeOffer();
    }

    /// <summary>Splits a sum among the coins of its group. Coins that the split does not name keep their amounts.</summary>
    public void SetCurrencyAmountConvert(int currencyID, int amount)
    {
        foreach (var (id, share) in Inventory.Instance?.GetConvertedCurrencyValues(currencyID, amount) ?? []) Offer(id, (int)share);
        table.Value.acceptedByMe = false;
        SendTradeOffer();
    }

    public void AcceptTrade()
    {
        table.Value.acceptedByMe = true;
        SendTradeOffer();
    }

    /// <summary>Sends the offer, at most one a second. Of those in between the latest follows when the second is over.</summary>
    public void SendTradeOffer()
    {
        if (TradePartnerOid is not null) clicklimit.Soon(() => Send(table.Value, cancelled: false));
    }

    /// <summary>There are slots also before the first trade.</summary>
    List<SelvaneInventoryItem?> Slots(ref List<SelvaneInventoryItem?> slots) => slots.Count > 0 ? slots : slots = EmptySlots();

    void Offer(int currency, int amount) => table.Value.myCurrencyOffers[currency.ToString(CultureInfo.InvariantCulture)] = amount;

    static void Send(Table offer, bool cancelled)
    {
        var request = new Dictionary<string, EncodedValue>
        {
            ["requesterOid"] = OID.fromLong(QelSafeClient.PlayerOid),
            ["partnerOid"] = offer.tradePartnerOid,
            ["offerItems"] = new LinkedList<EncodedValue>(offer.myOffers.Select(item => (EncodedValue)item?.itemId)),
            ["offerCurrencies"] = offer.myCurrencyOffers.ToDictionary(money => money.Key, money => (EncodedValue)money.Value),
            ["accepted"] = offer.acceptedByMe,
            ["cancelled"] = cancelled,
        };
        // Says which offer is accepted: the partner may change it while this is on its way.
        if (offer.theirRevision is { } seen) request["partnerRevision"] = seen;
        NetworkAPI.SendRequest("sv.TRADE_OFFER_REQ", request);
    }

    void TakeOffers(ReplyReader reply)
    {
        var mine = TradeOffer.Read(reply, side: 1, tradeSlotCount);
        var theirs = TradeOffer.Read(reply, side: 2, tradeSlotCount);
        var now = table.Value;
        if (clicklimit.IsWaiting)
        {
            // The server has yet to hear the player's side. An acceptance that waits was for the goods that lay there then.
            now.acceptedByMe &= theirs.Terms.SequenceEqual(now.theirTerms);
        }
        else
        {
            now.myOffers = mine.CarriedItems();
            now.acceptedByMe = mine.IsAccepted;
            now.myCurrencyOffers = [];
            foreach (var (currency, amount) in mine.Money) Offer(currency, amount);
        }
        now.theirOffers = theirs.NewItems();
        now.theirCurrencyOffers = theirs.MoneyToShow();
        now.theirTerms = theirs.Terms;
        now.acceptedByPartner = theirs.IsAccepted;
        now.theirRevision = reply.Has("revision2") ? reply.Int("revision2") : null;
        SelvaneEventSystem.DispatchEvent(EVENTS.TRADE_OFFER_UPDATE, "");
    }
}
