/*
 * Shows both sides of a trade and passes the player's items, money and consent on. TRADE_START
 * opens the window, news of the offers or their pictures repaints it from SelvaneTrade, and
 * TRADE_COMPLETE hides it. The state of the trade lives in SelvaneTrade, not here: what the player
 * enters goes there, and UpdateTradeWindow reads it back. Only the partner is remembered, for the
 * moment of closing.
 */
using Qel;

namespace Selvane;

/// <summary>A trade with another player: at the left what the player offers, at the right what the partner does.</summary>
public sealed class CanvasTradeWindow : CanvasWindowBase
{
    /// <summary>
    /// The icon events belong here because a picture can arrive after the offer that shows it.
    /// </summary>
    static readonly string[] news = [EVENTS.TRADE_OFFER_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_ICON_UPDATE];

    public CanvasLabel? myName, RichMyName, partnerName, RichPartnerName, myStatus, RichMyStatus, partnerStatus, RichPartnerStatus;
    public Colour acceptedColor = new(0, 1, 0), pendingColor = Colour.White;
    public List<CanvasTradeSlot> myOfferEntries = [];
    public List<CanvasTradeOffer> partnerOfferEntries = [];
    public List<CanvasCurrency> partnerOfferedCurrencies = [];

    // One for each of the main currencies.
    public List<CanvasPicture> myCurrencyIcons = [];
    public List<CanvasField> RichMyCurrencyInput = [];

    /// <summary>With whom it was opened: by the time it closes the next trade may have begun.</summary>
    OID? partner;

    /// <summary>
    /// Built anew at each reading, and empty without an inventory. A currency's place here is also
    /// the place of its icon and its field.
    /// </summary>
    static Currency[] Money => [.. Inventory.Instance?.GetMainCurrencies().OfType<Currency>() ?? []];

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Add, myOfferEntries.Lay);

    // For the fields of the amounts.
    public void SetCurrency1(string text) => Offer(0, text);
    public void SetCurrency2(string text) => Offer(1, text);
    public void SetCurrency3(string text) => Offer(2, text);

    public void AcceptTrade() => SelvaneTrade.Instance!.AcceptTrade();

    public void CancelTrade()
    {
        if (IsOpen) Dismiss();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.TRADE_START, () =>
        {
            // Also when the window is still open from the last one: this may be another partner.
            Show();
            UpdateTradeWindow();
        });
        wiring.Events(news, UpdateTradeWindow);
        wiring.Event(EVENTS.TRADE_COMPLETE, Hide);
    }

    protected override void OnStarted()
    {
        // The slot sends this number along with an item, and UpdateTradeWindow reads the offer
        // back by the same place.
        foreach (var (place, slot) in myOfferEntries.Index()) slot.slotNum = place;
    }

    protected override void Shown()
    {
        partner = SelvaneTrade.Instance?.TradePartnerOid;
        (myName, RichMyName).WritePlain(Bargaining.MyName);
        (partnerName, RichPartnerName).WritePlain(Bargaining.PartnerName);
        SelvaneTrade.Instance!.NewTradeStarted();
        foreach (var field in RichMyCurrencyInput) field.SetSilently("");
        OpenBags();
    }

    protected override void Dismiss()
    {
        // Cancels the trade only if its partner is still the one from the opening. Opened with A
        // while the trade is now with B, the window closes and B's trade goes on.
        if (SelvaneTrade.Instance is { TradePartnerOid: { } present } trade && present == partner) trade.CancelTrade();
        base.Dismiss();
    }

    protected override void Hidden()
    {
        // Null empties the slot and blanks its name, so the next trade does not open with old
        // items.
        foreach (var slot in myOfferEntries) slot.UpdateTradeSlotData(null);
    }

    void UpdateTradeWindow()
    {
        if (!IsOpen || SelvaneTrade.Instance is not { } trade) return;
        // True asks for the player's own side, false for the partner's.
        foreach (var (place, slot) in myOfferEntries.Index()) slot.UpdateTradeSlotData(trade.GetTradeItemInfo(true, place));
        foreach (var (place, offer) in partnerOfferEntries.Index()) offer.UpdateTradeOfferData(trade.GetTradeItemInfo(false, place));
        partnerOfferedCurrencies.Show(trade.TheirCurrencyOffers);
        ShowMyMoney();
        ShowState((myStatus, RichMyStatus), trade.AcceptedByMe);
        ShowState((partnerStatus, RichPartnerStatus), trade.AcceptedByPartner);
    }

    void ShowState((CanvasLabel?, CanvasLabel?) labels, bool isAccepted)
    {
        labels.Write(Bargaining.StateOf(isAccepted));
        labels.Tint(isAccepted ? acceptedColor : pendingColor);
    }

    /// <summary>The server may have refused an amount. The one that is being written is left alone.</summary>
    void ShowMyMoney()
    {
        var money = Money;
        foreach (var (place, icon) in myCurrencyIcons.Index())
        {
            // Widgets beyond the currencies are hidden: with two currencies, the third icon and
            // the third field go.
            icon.Object.Active = place < money.Length;
            if (place < money.Length) icon.Picture = money[place].Icon ?? Picture.None;
        }
        foreach (var (place, field) in RichMyCurrencyInput.Index())
        {
            field.Object.Active = place < money.Length;
            if (place < money.Length && !field.IsFocused) Write(field, Bargaining.Offered(money[place]));
        }
    }

    void Offer(int place, string typed)
    {
        // Ignores typing while the window is closed, or in a field that has no currency.
        if (!IsOpen || Money.ElementAtOrDefault(place) is not { } money) return;
        var offered = Bargaining.Offer(money, typed);
        // Corrects the field when the amount taken differs from the text: if 120 is returned for
        // "500", the field shows 120, and "007" becomes 7. An empty field is left alone, so the
        // player can clear it and type anew.
        if (typed.Length > 0 && typed != $"{offered}") Write(RichMyCurrencyInput[place], offered);
    }

    /// <summary>
    /// Zero is shown as an empty field, the way Shown leaves it.
    /// </summary>
    static void Write(CanvasField field, int amount) => field.SetSilently(amount > 0 ? $"{amount}" : "");
}
