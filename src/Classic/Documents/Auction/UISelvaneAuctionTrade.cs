/*
 * Lets the player set price and quantity for one AuctionDeal and then agree to it. Open takes the
 * deal and paints it; each input goes through Change, which alters the deal and calls Paint to
 * write the whole board from it again. The deal is thus the one source of what is shown, and
 * ClickSell settles that same deal. Events for new prices or currency also end in Paint. Hide
 * drops the deal, after which painting, changing and selling do nothing.
 */
using Qel;

namespace Selvane;

/// <summary>The board on which one trade with the auction house is settled. It shows what will be sent, and sends what it shows.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneAuctionTrade() : UISelvaneWindowBase("framework/auction-trade")
{
    const float RowHeight = 56;

    readonly UISelvaneCurrencyDisplay commissionSumaryCurrencies = new() { ReverseOrder = true },
        shareCurrencies = new() { ReverseOrder = true }, sellSumaryCurrencies = new() { ReverseOrder = true };
    readonly UISelvaneCurrencyInputPanel sellCurrencyInputPanel = new() { SetCurrencyReverseOrder = true };

    AuctionDeal? deal;
    /// <summary>
    /// True while Paint writes to the controls. Change returns at once during that time, so a
    /// control that reports a value written by Paint can't alter the deal or start another Paint.
    /// </summary>
    bool isPainting;

    public void Open(AuctionDeal opened)
    {
        deal = opened;
        if (!IsVisible) Show();
        // The card of what was clicked would lie over it.
        UISelvaneTooltip.Instance?.Hide();
        if (Scenes.FindComponent<UISelvaneAuction>() is { IsVisible: true } house) PlaceBeside(house);
        Need<UISelvaneItemDisplay>("item").SetItemData(opened.Item);
        // The input gets the coins of this deal before Paint writes an amount into it.
        sellCurrencyInputPanel.SetCurrencies(opened.Coins);
        Paint();
    }

    public override void Hide()
    {
        base.Hide();
        deal = null;
    }

    public void ClickSell()
    {
        // Enter the sale only with a deal that is ready. The local keeps hold of that deal for the
        // request below, whatever happens to the field.
        if (deal is not { IsReady: true } settled) return;
        if (!settled.IsAffordable)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You do not have enough currency to buy this item"));
            return;
        }
        // The board closes only when Went returns true; otherwise it stays open with the same
        // deal, and the player can try again.
        if (PaidRequests.Went(() => settled.Agree(byCoin: false))) Hide();
    }

    /// <summary>A click on the house must not hide what is being settled here.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsVisible && SelvaneSettings.Instance?.WindowOnTop is UISelvaneAuction) ComeToFront();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        commissionSumaryCurrencies.SetElement(Need<Element>("commission-currency"));
        shareCurrencies.SetElement(Need<Element>("share-currency"));
        sellSumaryCurrencies.SetElement(Need<Element>("total-currency"));
        sellCurrencyInputPanel.SetElement(Need<Element>("sell-currency-input"));
        // The input's callback carries no amount, so the price is read back from it. Change has
        // already made sure that there is a deal, which is why deal! holds here and in the two
        // handlers below.
        sellCurrencyInputPanel.SetOnChange(() => Change(() =>
        {
            sellCurrencyInputPanel.GetCurrencyAmount(out _, out var price);
            deal!.SetPrice(price);
        }));
        Wiring.On<ValueChange<string>>(Need<TextField>("quantity-text-field"), change => Change(() => deal!.SetQuantity(change.Value)));
        // The cast drops the fraction: 3.9 on the slider asks for 3.
        Wiring.On<ValueChange<float>>(Need<Slider>("quantity-slider"), change => Change(() => deal!.SetQuantity((int)change.Value)));
        // What was typed is put right when the player has left it.
        Wiring.On<FocusOut>(uiWindow!, _ => uiWindow!.Schedule.AfterLayout(Paint));
        Wiring.Click(Need<Button>("confirm-button"), ClickSell);
        Wiring.Click(Need<Button>("cancel-button"), Hide);
        foreach (var list in (string[])["sellers-list", "buyers-list"])
        {
            Need<ListView>(list).RowHeight = RowHeight;
            Need<ListView>(list).Selection = ListSelection.None;
            Need<ListView>(list).MakeRow = UISelvaneAuctionSellCountEntry.MakeRow;
        }
        Wiring.Event(EVENTS.AUCTION_LIST_FOR_GROUP_UPDATE, () =>
        {
            // Paints only when the deal reports that it took the prices; with no deal the result
            // is null and nothing happens.
            if (deal?.TakePrices() is true) Paint();
        });
        Wiring.Event(EVENTS.CURRENCY_UPDATE, Paint);
        return true;
    }

    void Change(Action change)
    {
        if (deal is null || isPainting) return;
        change();
        Paint();
    }

    void Paint()
    {
        // One quote serves the whole painting, so quantity, total and marks on the lists belong
        // together.
        if (deal is not { Quote: var quote }) return;
        isPainting = true;
        var field = Need<TextField>("quantity-text-field");
        var slider = Need<Slider>("quantity-slider");
        // An input that has the focus is left alone, or each keystroke would be overwritten while
        // the player types. The rest of the board already follows the deal; the FocusOut handler
        // paints again after layout to bring the input into line.
        if (!HasFocus(Need<Element>("sell-currency-input"))) sellCurrencyInputPanel.SetCurrencyAmounts(deal.Coin, quote.Price);
        if (!HasFocus(field)) field.SetSilently($"{quote.Quantity}");
        // The range is set before the value, so that the new quantity is not held to the limits of
        // the last deal. With a most of 1 there is nothing to choose and the slider is disabled.
        slider.Low = 1;
        slider.High = quote.Most;
        slider.Enabled = quote.Most > 1;
        slider.SetSilently(quote.Quantity);
        Need<Label>("quantity-label").Text = $"{quote.Quantity}/{quote.Most}";

        Need<Element>("commission").Displayed = deal.Fee is not null;
        // A deal without a fee still writes 0 here, but the element around it is hidden by the
        // line above. The share works the same way.
        commissionSumaryCurrencies.SetData(deal.Coin, deal.Fee ?? 0, showAllFromGroup: false);
        Need<Element>("share").Displayed = deal.Share is not null;
        shareCurrencies.SetData(deal.Coin, deal.Share ?? 0, showAllFromGroup: false);
        sellSumaryCurrencies.SetData(deal.Coin, quote.Total, showAllFromGroup: false);
        Need<Label>("lacks").Displayed = !deal.IsAffordable;
        Need<Button>("confirm-button").Text = Translations.Say(deal.Verb).ToUpperInvariant();
        Need<Button>("confirm-button").Enabled = deal.IsReady;
        Fill("sellers-list", deal.Offers, quote.Offers);
        Fill("buyers-list", deal.Orders, quote.Orders);
        isPainting = false;
    }

    /// <summary>
    /// Expects a mark for each line at the same index. The binder holds these two arrays, so it is
    /// replaced on each call, and before Items, so that rows bound for the new lines don't read the
    /// old ones.
    /// </summary>
    void Fill(string name, AuctionCountPrice[] lines, Taken[] marks)
    {
        var list = Need<ListView>(name);
        list.BindRow = (row, index) => ((UISelvaneAuctionSellCountEntry)row.UserData!).SetData(lines[index], marks[index]);
        list.Items = lines;
    }

    /// <summary>
    /// The focus may lie on a field inside the element, so the focused element's ancestors are
    /// searched too. Without a panel or a focus the answer is false.
    /// </summary>
    static bool HasFocus(Element element) => element.Panel?.Focused is { } focused && focused.SelfAndAncestors.Contains(element);
}
