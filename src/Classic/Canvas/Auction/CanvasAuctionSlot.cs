namespace Selvane;

public delegate void AuctionResponse(Auction auction);

/// <summary>A row of the auction house: a group that a search has found, goods of the player, or one of their own auctions.</summary>
public sealed class CanvasAuctionSlot : CanvasPart
{
    public CanvasLabel? itemName, itemQuantity;
    public CanvasPicture? itemIcon;

    /// <summary>Takes the colour of the item's quality.</summary>
    public CanvasGraphic? itemQuality;

    /// <summary>The price of one piece, a coin each.</summary>
    public List<CanvasCurrency> currencyList = [];

    AuctionResponse? actionResponse;
    Auction? auction;

    public bool MouseEntered
    {
        private get;
        set
        {
            field = value;
            if (!value) CanvasTooltip.Instance?.HideUnlessPinned();
            else if (CanvasTooltip.Instance is not { IsPinned: true }) auction?.item.ShowTooltip(Object);
        }
    }

    /// <summary>Fills the row of a search, or of own auctions. Those that a click does nothing with say whether they were an order.</summary>
    public void SetDetale(AuctionResponse? actionResponse, Auction auction)
    {
        var kind = actionResponse is null ? $" ( {Translations.Say(auction.mode != 0 ? "order" : "auction")} )" : "";
        Fill(actionResponse, auction, AuctionGoods.NameOf(auction) + kind, auction.item.count);
    }

    /// <summary>Fills the row of something that could be offered, with all that there is of it.</summary>
    public void SetGoods(AuctionResponse itemResponse, Auction goods) => Fill(itemResponse, goods, AuctionGoods.NameOf(goods.item), goods.count);

    public void Click()
    {
        if (auction is not null) actionResponse?.Invoke(auction);
    }

    public void ShowIcon() => itemIcon?.Picture = auction?.item.Icon ?? SelvaneSettings.Instance?.defaultItemIcon;

    void Fill(AuctionResponse? response, Auction shown, string name, int count)
    {
        actionResponse = response;
        auction = shown;
        var colour = SelvaneSettings.Instance?.ItemQualityColor(shown.item.quality) ?? Colour.White;
        itemName?.Plain = name;
        itemName?.Colour = colour;
        itemQuantity?.Text = count > 1 ? $"{count:N0}" : "";
        itemQuality?.Colour = colour;
        currencyList.Show(shown.currency, shown.buyout);
        ShowIcon();
        // Other goods move up under a resting pointer when some are sold.
        if (MouseEntered) MouseEntered = true;
    }
}
