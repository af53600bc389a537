/*
 * Shows both sides of a trade and passes the player's changes on to SelvaneTrade. Two ways cross
 * here. What the player lays down marks the offer as changed, and OnFrame sends it; what the trade
 * reports comes back through UpdateTradeWindow, which fills the slots, the partner's rows, the
 * money and the states. Slots filled from the trade do not raise offerChanged, so news is not sent
 * back as a new offer. TRADE_START opens the window and TRADE_COMPLETE hides it.
 */
using Qel;

namespace Selvane;

/// <summary>A trade with another player: at the left what the player offers, at the right what the partner does.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneTradeWindow : UISelvaneWindowBase
{
    static readonly string[] news = [EVENTS.TRADE_OFFER_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE];

    readonly BagsAtHand bags = new();
    readonly List<UISelvaneTradeSlot> myOfferEntries = [];
    readonly List<UISelvaneTradeOffer> partnerOfferEntries = [];

    UISelvaneCurrencyInputPanel myCurrency = null!;
    UISelvaneCurrencyDisplay partnerOfferedCurrencies = null!;

    /// <summary>With whom it was opened: by the time it closes the next trade may have begun.</summary>
    OID? partner;
    /// <summary>
    /// Set by the slots and cleared in OnFrame. Moving an item from one slot to another touches
    /// both, yet sends one offer.
    /// </summary>
    bool isOfferChanged;

    /// <summary>It stands at the left, so that the bags fit beside it.</summary>
    public UISelvaneTradeWindow() : base("framework/trade") => showOnCenter = false;

    public IReadOnlyList<UISelvaneTradeSlot> Slots => myOfferEntries;
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Add, myOfferEntries.Lay);

    public override void Show()
    {
        base.Show();
        partner = SelvaneTrade.Instance?.TradePartnerOid;
        Need<Label>("my-name").Plain = Bargaining.MyName;
        Need<Label>("partner-name").Plain = Bargaining.PartnerName;
        SelvaneTrade.Instance!.NewTradeStarted();
        myCurrency.SetCurrencies(Inventory.Instance?.GetMainCurrencies() ?? []);
        bags.Open(this);
    }

    public override void Hide()
    {
        // Kept before the base hides the window, so that hiding a closed one leaves the slots and
        // bags alone.
        var wasOpen = IsVisible;
        base.Hide();
        if (!wasOpen) return;
        // Emptied as if by the trade's word, so clearing up is not offered to the partner as a
        // change.
        foreach (var slot in myOfferEntries) slot.UpdateTradeSlotData(null);
        bags.Close();
    }

    protected override void onWindowCloseButtonClicked()
    {
        // Cancels only while the present partner is the one the window was opened with. If a trade
        // with someone else has begun since, closing this one leaves it running.
        if (SelvaneTrade.Instance is { TradePartnerOid: { } present } trade && present == partner) trade.CancelTrade();
        base.onWindowCloseButtonClicked();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        myCurrency = new() { SetCurrencyReverseOrder = true };
        myCurrency.SetElement(window.Need("currency-input"));
        myCurrency.SetOnChange(checkCurrency);
        partnerOfferedCurrencies = new() { ReverseOrder = true };
        partnerOfferedCurrencies.SetElement(window.Need("currency"));

        // Without a trade instance there are no places, and both sides stay empty.
        var places = SelvaneTrade.Instance?.tradeSlotCount ?? 0;
        myOfferEntries.Clear();
        partnerOfferEntries.Clear();
        myOfferEntries.Fit(window.Need("my-offer"), places);
        foreach (var (place, slot) in myOfferEntries.Index())
        {
            // The slot's number is its index in the list, and UpdateTradeWindow asks the trade for
            // items by that same index.
            slot.slotNum = place;
            slot.offerChanged += () => isOfferChanged = true;
        }
        for (var place = 0; place < places; place++)
        {
            var row = Layout.Need("framework/trade-offer").CreateOne();
            window.Need("partner-offer").Add(row);
            partnerOfferEntries.Add(new(row));
        }

        Wiring.Click(window.Need("trade-button"), static () => SelvaneTrade.Instance!.AcceptTrade());
        Wiring.Click(window.Need("cancel-button"), onWindowCloseButtonClicked);
        Wiring.Event(EVENTS.TRADE_START, () =>
        {
            // Shown first, because UpdateTradeWindow does nothing while the window is hidden.
            Show();
            UpdateTradeWindow();
        });
        Wiring.Events(news, UpdateTradeWindow);
        Wiring.Event(EVENTS.TRADE_COMPLETE, Hide);
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isOfferChanged) return;
        // Cleared before sending, so a change made during the send is kept for the next frame.
        isOfferChanged = false;
        SelvaneTrade.Instance!.SendTradeOffer();
    }

    void UpdateTradeWindow()
    {
        if (!IsVisible || SelvaneTrade.Instance is not { } trade) return;
        // What has left its place is free before it is laid into another.
        foreach (var (place, slot) in myOfferEntries.Index())
            if (slot.item?.itemId != trade.GetTradeItemInfo(true, place)?.itemId) slot.UpdateTradeSlotData(null);
        // If an item moves from place 0 to place 1, the pass above has emptied 0 and this one lays
        // it into 1. Slots that already agree with the trade are left untouched.
        foreach (var (place, slot) in myOfferEntries.Index()) slot.UpdateTradeSlotData(trade.GetTradeItemInfo(true, place));
        foreach (var (place, offer) in partnerOfferEntries.Index()) offer.UpdateTradeOfferData(trade.GetTradeItemInfo(false, place));
        partnerOfferedCurrencies.SetData(trade.TheirCurrencyOffers);
        ShowState("my-status", trade.AcceptedByMe);
        ShowState("partner-status", trade.AcceptedByPartner);
        // Amounts the player is typing are not overwritten by news; the fields catch up at an
        // update after he has finished.
        if (!myCurrency.IsBeingWritten) myCurrency.Follow(Bargaining.Offered);
    }

    void ShowState(string side, bool isAccepted)
    {
        Need<Label>(side).Text = Bargaining.StateOf(isAccepted);
        Need<Label>(side).Classes.Set("fm-accepted", isAccepted);
    }

    /// <summary>The fields never show more than is offered.</summary>
    void checkCurrency()
    {
        // When the money is refused, the fields go back to the amounts last offered.
        if (IsVisible && !Bargaining.OfferMoney(myCurrency.Chains)) myCurrency.Follow(Bargaining.Offered);
    }
}
