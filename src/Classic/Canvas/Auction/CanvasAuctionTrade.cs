/*
 * Ties the window's controls to one AuctionDeal, which holds the price, quantity and totals. Open
 * stores the deal; typing or sliding writes into it, and Paint then copies its Quote back to the
 * controls, so the deal and not the fields decides what is sold. New auction prices and purse
 * changes repaint as well. Confirming asks the deal to agree, and hiding the window lets go of it.
 */
using System.Globalization;

namespace Selvane;

/// <summary>The board on which one trade with the auction house is settled. It shows what will be sent, and sends what it shows.</summary>
public sealed class CanvasAuctionTrade : CanvasWindowBase
{
    public CanvasItemDisplay? sellslot;
    public CanvasLabel? sellItemName, totalCount, confirmButtonText;

    /// <summary>The price of one piece, with a field for each coin.</summary>
    public CanvasCurrencyInputPanel sellCurrencyInput = null!;
    public CanvasField sellItemsCount = null!;
    public CanvasSlider sellItemsCountSlider = null!;
    public CanvasButton confirmButton = null!;

    public List<CanvasCurrency> sellSumaryCurrencies = [], commissionSumaryCurrencies = [], shareCurrencies = [];
    public SceneObject? commissionText, shareText;

    /// <summary>For what is to be paid, while the purse has it and while it has not.</summary>
    public Colour affordableColor = Colour.White, lackingColor = new(1, 0, 0);

    public AuctionCountSlot auctionCountPrefab = null!;
    public SceneObject sellCountListGrid = null!, buyCountListGrid = null!;

    readonly List<AuctionCountSlot> sellCountList = [], buyCountList = [];

    /// <summary>
    /// Null before Open and after Hidden. The handlers below test for that, so a late event or
    /// slider move changes nothing.
    /// </summary>
    AuctionDeal? deal;

    List<CanvasField> PriceFields => sellCurrencyInput.RichInputFields;

    public void Open(AuctionDeal opened)
    {
        deal = opened;
        sellslot?.SetItemData(opened.Item, null);
        sellItemName?.Plain = AuctionGoods.NameOf(opened.Item);
        sellItemName?.Colour = SelvaneSettings.Instance?.ItemQualityColor(opened.Item.quality) ?? Colour.White;
        // The coin fields are set up before Paint, which writes the price into them.
        sellCurrencyInput.SetCurrencies(opened.Coins);
        Show();
        Paint();
    }

    public void changeQuantitySlider(float value)
    {
        // The cast drops any fraction, so 3.7 counts as 3.
        deal?.SetQuantity((int)value);
        Paint();
    }

    public void ClickSell()
    {
        // The local keeps the deal for the request, as Hide leads to Hidden, which clears the
        // field. The window closes only if Went returns true; otherwise it stays open with the
        // same deal.
        if (deal is not { IsReady: true } settled) return;
        if (PaidRequests.Went(() => settled.Agree(byCoin: true))) Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.AUCTION_LIST_FOR_GROUP_UPDATE, () =>
        {
            if (deal?.TakePrices() is true) Paint();
        });
        wiring.Event(EVENTS.CURRENCY_UPDATE, Paint);
    }

    protected override void OnStarted()
    {
        // The numbers follow each letter, but a field is put right only when the player has left it.
        foreach (var field in PriceFields)
        {
            field.Changed += _ => ReadPrice();
            field.EditingEnded += _ => Paint();
        }
        sellItemsCount.Changed += ReadQuantity;
        sellItemsCount.EditingEnded += _ => Paint();
    }

    protected override void Hidden() => deal = null;

    void ReadPrice()
    {
        sellCurrencyInput.GetCurrencyAmount(out _, out var price);
        deal?.SetPrice(price);
        Paint();
    }

    void ReadQuantity(string typed)
    {
        deal?.SetQuantity(typed);
        Paint();
    }

    void Paint()
    {
        if (deal is null) return;
        var quote = deal.Quote;
        // One focused coin field holds back the whole price, since writing the amounts would
        // replace what the player is still typing. The quantity field is spared likewise, and both
        // are put right by the Paint that runs when editing ends.
        if (!PriceFields.Exists(static field => field.IsFocused)) sellCurrencyInput.SetCurrencyAmounts(deal.Coin, quote.Price);
        if (!sellItemsCount.IsFocused) sellItemsCount.SetSilently(quote.Quantity.ToString(CultureInfo.InvariantCulture));
        (sellItemsCountSlider.Low, sellItemsCountSlider.High) = (1, quote.Most);
        // Set after the range, so that the new quantity is placed between the new limits, and
        // silently, because this is a repaint and not a choice by the player.
        sellItemsCountSlider.SetSilently(quote.Quantity);
        sellItemsCountSlider.Interactable = quote.Most > 1;
        totalCount?.Text = $"{quote.Quantity}/{quote.Most}";

        sellSumaryCurrencies.Show(deal.Coin, quote.Total);
        commissionText?.Active = deal.Fee is not null;
        commissionSumaryCurrencies.Show(deal.Coin, deal.Fee ?? 0);
        shareText?.Active = deal.Share is not null;
        shareCurrencies.Show(deal.Coin, deal.Share ?? 0);
        // The colour goes on what the player has to pay: the fee if the deal has one, otherwise
        // the total.
        foreach (var coin in deal.Fee is null ? sellSumaryCurrencies : commissionSumaryCurrencies)
            (coin.amountText, coin.RichAmountText).Tint(deal.IsAffordable ? affordableColor : lackingColor);
        confirmButton.Interactable = deal.IsReady;
        confirmButtonText?.Text = deal.Verb;
        Fill(sellCountList, sellCountListGrid, deal.Offers, quote.Offers);
        Fill(buyCountList, buyCountListGrid, deal.Orders, quote.Orders);
    }

    void Fill(List<AuctionCountSlot> rows, SceneObject grid, AuctionCountPrice[] lines, Taken[] marks)
    {
        rows.Fit(grid, auctionCountPrefab, lines.Length);
        // Lines and marks are matched by position, so marks needs at least as many entries as
        // lines.
        foreach (var (place, line) in lines.Index()) rows[place].SetDetale(line, marks[place]);
    }
}
