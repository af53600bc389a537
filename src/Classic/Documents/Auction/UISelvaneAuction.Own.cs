/*
 * Fills the pages for selling and for the player's own auctions. Setting the button group raises
 * its change event, which runs showTransactionList, and that picks the kind and draws the list.
 * RegisterOwn must have wired the group before this works.
 */
using Kind = Selvane.OwnAuctions.Kind;

namespace Selvane;

// What the player could sell, and how their own auctions stand.
public sealed partial class UISelvaneAuction
{
    readonly OwnAuctions own = new();

    void ShowSellList()
    {
        Board?.Hide();
        Fill("inventory-item-list", AuctionGoods.InBags(), "no-goods");
    }

    /// <summary>Always begins with what the player has ordered.</summary>
    void ShowTransactions() => Need<UIButtonToggleGroup>("auction-transaction-menu-button").Set((int)Kind.Buying, notify: true);

    void showTransactionList(int kind)
    {
        // Comes first, because the hint and the button below read CanCancel for the kind now
        // shown.
        own.Show((Kind)kind);
        Need<Label>("cancel-hint").Displayed = own.CanCancel;
        FillOwnAuctions();
    }

    void FillOwnAuctions()
    {
        // The update event also arrives while the house is closed. Show fills the lists again on
        // opening.
        if (!IsVisible) return;
        Fill("auction-transaction-list", House.OwnAuctions.Values, "no-own-auctions");
        Need<Button>("take-all-button").Enabled = !own.CanCancel && House.OwnAuctions.Count > 0;
    }

    void RegisterOwn()
    {
        Prepare("inventory-item-list", static goods => Board?.Open(AuctionDeal.ToSell(goods)));
        Prepare("auction-transaction-list", auction => own.Cancel(auction, this));
        var kinds = Need<UIButtonToggleGroup>("auction-transaction-menu-button");
        kinds.OnItemIndexChanged += showTransactionList;
        Wiring.AtEnd(() => kinds.OnItemIndexChanged -= showTransactionList);
        Wiring.Click(Need<Button>("take-all-button"), own.TakeAll);
    }
}
