/*
 * Shows the goods the player could sell, and the player's own auctions one kind at a time. The
 * toggles go through ShowOwn, which passes the kind to own and draws House.OwnAuctions;
 * FillOwnAuctions draws it again on AUCTION_OWN_LIST_UPDATE. A click on goods opens sellPanel with
 * a deal to sell, and an auction in the list can be cancelled while own.CanCancel holds.
 */
using Kind = Selvane.OwnAuctions.Kind;

namespace Selvane;

// What the player could sell, and how their own auctions stand.
public sealed partial class CanvasAuction
{
    readonly OwnAuctions own = new();

    public SceneObject inventoryGrid = null!, transactionsGrid = null!;
    public CanvasToggle buyingButton = null!;

    /// <summary>An open auction can be cancelled, and only one that has ended can be taken.</summary>
    public SceneObject cancelText = null!;
    public CanvasButton takeAllButton = null!;

    /// <summary>Said where a list has nothing.</summary>
    public SceneObject noAuctionsText = null!, noGoodsText = null!, noOwnAuctionsText = null!;

    public void ShowBuying(bool isOn) => ShowOwn(isOn, Kind.Buying);
    public void ShowSelling(bool isOn) => ShowOwn(isOn, Kind.Selling);
    public void ShowBought(bool isOn) => ShowOwn(isOn, Kind.Bought);
    public void ShowSold(bool isOn) => ShowOwn(isOn, Kind.Sold);
    public void ShowExpired(bool isOn) => ShowOwn(isOn, Kind.Expired);

    public void TakeAll() => own.TakeAll();

    void ShowSellList()
    {
        // INVENTORY_UPDATE also leads here while this tab is on, so a deal being set up closes
        // when the bags change.
        sellPanel.Hide();
        var goods = AuctionGoods.InBags();
        inventoryList.Fit(inventoryGrid, AuctionPrefab, goods.Count);
        noGoodsText.Active = goods.Count == 0;
        foreach (var (place, entry) in goods.Index()) inventoryList[place].SetGoods(selectItem, entry);
    }

    void selectItem(Auction goods) => sellPanel.Open(AuctionDeal.ToSell(goods));

    void ShowTransactions()
    {
        sellPanel.Hide();
        // Set silently, with the list shown by hand below: a toggle that is already on would
        // report no change, and one that did would show the list twice.
        buyingButton.SetSilently(true);
        ShowOwn(isOn: true, Kind.Buying);
    }

    void ShowOwn(bool isOn, Kind kind)
    {
        // The toggle that goes off reports too; only the one coming on chooses the kind.
        if (!isOn) return;
        own.Show(kind);
        cancelText.Active = own.CanCancel;
        FillOwnAuctions();
    }

    void FillOwnAuctions()
    {
        if (!IsOpen) return;
        noOwnAuctionsText.Active = House.OwnAuctions.Count == 0;
        takeAllButton.Interactable = !own.CanCancel && House.OwnAuctions.Count > 0;
        ownAuctionsList.Fit(transactionsGrid, AuctionPrefab, House.OwnAuctions.Count);
        foreach (var (place, auction) in House.OwnAuctions.Values.Index())
            ownAuctionsList[place].SetDetale(own.CanCancel ? cancelAuction : null, auction);
    }

    void cancelAuction(Auction auction) => own.Cancel(auction, this);
}
