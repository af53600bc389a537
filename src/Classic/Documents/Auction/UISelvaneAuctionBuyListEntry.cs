/*
 * Shows one auction as a row with name, count, icon, quality colour and buyout price. MakeRow
 * builds the element and keeps this object in its UserData; SetData then fills it, and may do so
 * again with another auction. The pointer and click handlers are wired once and read the auction
 * last set, so a row without one does nothing.
 */
using Qel;

namespace Selvane;

/// <summary>A row of the auction house: a group that a search has found, goods of the player, or one of their own auctions.</summary>
public sealed class UISelvaneAuctionBuyListEntry
{
    readonly Label m_itemName, m_itemCount;
    readonly Element m_itemIcon, m_itemQuality;
    readonly UISelvaneCurrencyDisplay m_currecny = new() { ReverseOrder = true };

    Auction? data;

    UISelvaneAuctionBuyListEntry(Element row, Action<Auction> clicked)
    {
        m_itemName = row.Need<Label>("item-name");
        m_itemCount = row.Need<Label>("count");
        m_itemIcon = row.Need("icon");
        m_itemQuality = row.Need("quality");
        m_currecny.SetElement(row.Need("currency-panel"));
        row.On<MouseEnter>(_ => data?.item.ShowUITooltip(row));
        row.On<MouseLeave>(_ => data?.item.HideUITooltip());
        row.On<Click>(_ =>
        {
            if (data is not null) clicked(data);
        });
    }

    public static Element MakeRow(Action<Auction> clicked)
    {
        var row = Layout.Need("framework/auction-row").CreateOne();
        row.UserData = new UISelvaneAuctionBuyListEntry(row, clicked);
        return row;
    }

    public void SetData(Auction auction)
    {
        data = auction;
        var colour = SelvaneSettings.Instance?.ItemQualityColor(auction.item.quality);
        m_itemName.Plain = AuctionGoods.NameOf(auction);
        m_itemName.Style.Colour = colour;
        m_itemQuality.Style.Tint = m_itemQuality.Style.BorderColour = colour;
        // The auction's own count goes first, even when it is 1. Without one, the item's stack
        // count appears only above 1: counts 0 and 5 give "5", counts 0 and 1 give nothing.
        m_itemCount.Text = auction.count > 0 ? $"{auction.count}" : auction.item.count > 1 ? $"{auction.item.count}" : "";
        LateIcon.Show(m_itemIcon, () => auction.item.Icon);
        m_currecny.SetData(auction.currency, auction.buyout, showAllFromGroup: false);
    }
}
