using Qel;

namespace Selvane;

/// <summary>
/// The auction house: what others offer, what the player could sell, and the player's own auctions. <see cref="QelAuctionWindow"/> shows it
/// in the game.
/// </summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvaneAuction : UISelvaneWindowBase
{
    const float RowHeight = 100;

    static readonly string[] pages = ["auction-buy-page", "auction-inventory-panel", "auction-transaction-panel"];

    bool isCalledByServer;

    /// <summary>The trade has its place beside it.</summary>
    public UISelvaneAuction() : base("framework/auction") => showOnCenter = false;

    public override string MenuBarButton => "toolbar-auctionhouse";
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    static SelvaneAuction House => SelvaneAuction.Instance!;
    static UISelvaneAuctionTrade? Board => Scenes.FindComponent<UISelvaneAuctionTrade>(inactive: true);

    int Tab => Need<UIButtonToggleGroup>("auction-top-menu").ItemIndex;

    public override void Show()
    {
        base.Show();
        // A talk makes room. It has not ended, so a merchant stays open.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
        if (!isCalledByServer) House.GetAuctionList();
        Need<UIButtonToggleGroup>("auction-top-menu").Set(0, notify: true);
    }

    /// <summary>The server has opened the house by itself.</summary>
    public void OnlyShow()
    {
        isCalledByServer = true;
        Show();
        isCalledByServer = false;
    }

    public override void Hide()
    {
        var wasOpen = IsVisible;
        base.Hide();
        if (!wasOpen) return;
        Board?.Hide();
        Question.WithdrawAll(this);
        // At the end of the game it may have gone before its window.
        SelvaneAuction.Instance?.Forget();
    }

    public void TopMenuChange(int tab)
    {
        Board?.Hide();
        foreach (var (place, page) in pages.Index()) Need<Element>(page).Displayed = place == tab;
        if (tab == 0) ShowAuctionList();
        else if (tab == 1) ShowSellList();
        else ShowTransactions();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        // Among the other documents it leaves portrait and chat free. In the game it has the screen to itself.
        uiWindow!.Classes.Set("fu-auction--low", Setup.Current == Setups.Documents);
        RegisterSearch();
        RegisterMenu();
        RegisterOwn();
        var purse = new UISelvaneCurrencyDisplay { ReverseOrder = true };
        purse.SetElement(Need<Element>("purse"));
        purse.MainCurrency();
        var tabs = Need<UIButtonToggleGroup>("auction-top-menu");
        tabs.OnItemIndexChanged += TopMenuChange;
        Wiring.AtEnd(() => tabs.OnItemIndexChanged -= TopMenuChange);
        Wiring.Event(EVENTS.AUCTION_OPEN, opens =>
        {
            // Whoever has asked for it may have closed the house since.
            if (IsVisible || opens.eventArgs is not [SelvaneAuction.OnRequest]) OnlyShow();
        });
        Wiring.Event(EVENTS.AUCTION_LIST_UPDATE, FillAuctions);
        Wiring.Event(EVENTS.AUCTION_OWN_LIST_UPDATE, FillOwnAuctions);
        Wiring.Event(EVENTS.INVENTORY_UPDATE, () =>
        {
            if (IsVisible && Tab == 1) ShowSellList();
        });
        return true;
    }

    /// <summary>A list whose rows are auctions. A click on one hands it on, and selects nothing.</summary>
    void Prepare(string list, Action<Auction> clicked)
    {
        var rows = Need<ListView>(list);
        rows.RowHeight = RowHeight;
        rows.Selection = ListSelection.None;
        rows.MakeRow = () => UISelvaneAuctionBuyListEntry.MakeRow(clicked);
        rows.BindRow = (row, index) => ((UISelvaneAuctionBuyListEntry)row.UserData!).SetData((Auction)rows.Items[index]!);
    }

    void Fill(string list, IEnumerable<Auction> auctions, string nothing)
    {
        Auction[] rows = [.. auctions];
        Need<ListView>(list).Items = rows;
        Need<Label>(nothing).Displayed = rows.Length == 0;
    }
}
