using Qel;

namespace Selvane;

/// <summary>The auction house: what others offer, what the player could sell, and how the player's own auctions stand.</summary>
public sealed partial class CanvasAuction : CanvasWindowBase
{
    public CanvasToggle buyMenuButton = null!, sellMenuButton = null!, transactionsMenuButton = null!;

    /// <summary>Where one trade is settled. A window of its own, which this one closes.</summary>
    public CanvasAuctionTrade sellPanel = null!;

    public CanvasAuctionSlot AuctionPrefab = null!;

    readonly List<CanvasAuctionSlot> auctionsList = [], inventoryList = [], ownAuctionsList = [];

    bool isCalledByServer;

    static SelvaneAuction House => SelvaneAuction.Instance!;

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    // The handlers of the tabs, whose pages come and go with them.
    public void ShowAuctionList(bool isOn)
    {
        if (isOn) ShowAuctionList();
    }

    public void ShowSellList(bool isOn)
    {
        if (isOn) ShowSellList();
    }

    public void ShowTransactions(bool isOn)
    {
        if (isOn) ShowTransactions();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.AUCTION_OPEN, opens =>
        {
            // Whoever has asked for it may have closed the house since.
            if (IsOpen || opens.eventArgs is not [SelvaneAuction.OnRequest]) OnlyShow();
        });
        wiring.Event(EVENTS.AUCTION_LIST_UPDATE, FillAuctions);
        wiring.Event(EVENTS.AUCTION_OWN_LIST_UPDATE, FillOwnAuctions);
        wiring.Event(EVENTS.INVENTORY_UPDATE, () =>
        {
            if (IsOpen && sellMenuButton.IsOn) ShowSellList();
        });
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, () =>
        {
            if (!IsOpen) return;
            foreach (var row in auctionsList.Concat(inventoryList).Concat(ownAuctionsList)) row.ShowIcon();
        });
    }

    protected override void OnStarted()
    {
        BuildMenu();
        BuildFilters();
    }

    protected override void Shown()
    {
        // A talk makes room. It has not ended, so a merchant stays open.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        buyMenuButton.SetSilently(true);
        // Its answer opens the house once more, which then searches.
        if (isCalledByServer) ShowAuctionList();
        else House.GetAuctionList();
    }

    protected override void Hidden()
    {
        sellPanel.Hide();
        Question.WithdrawAll(this);
        House.Forget();
    }

    void OnlyShow()
    {
        isCalledByServer = true;
        Show();
        isCalledByServer = false;
    }
}
