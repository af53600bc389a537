/*
 * Shows one price line of an auction: the count, the price and a mark for how far the trade takes
 * it. MakeRow builds the element and keeps this object in its UserData, where the list's binder
 * finds it to call SetData.
 */
namespace Selvane;

/// <summary>How many pieces are offered, or wanted, at one price, and whether the player's trade would take them.</summary>
public sealed class UISelvaneAuctionSellCountEntry
{
    readonly Label m_totalCount;
    readonly Element m_background, m_checkedState;
    readonly UISelvaneCurrencyDisplay m_currecny = new() { ReverseOrder = true };

    UISelvaneAuctionSellCountEntry(Element row)
    {
        m_totalCount = row.Need<Label>("total-count");
        m_background = row.Need("background");
        m_checkedState = row.Need("checked-state");
        m_currecny.SetElement(row.Need("currency-panel"));
    }

    public static Element MakeRow()
    {
        var row = Layout.Need("framework/auction-count").CreateOne();
        row.UserData = new UISelvaneAuctionSellCountEntry(row);
        return row;
    }

    public void SetData(AuctionCountPrice line, Taken taken)
    {
        m_totalCount.Text = $"{line.count}";
        m_currecny.SetData(line.currency, line.price, showAllFromGroup: false);
        // Each class is set or cleared on every call, so a reused row keeps no old mark.
        // Taken.Part gives "select" and "partial", Taken.All "select" and "full", Taken.Nothing
        // none.
        m_background.Classes.Set("auction-count-list-entry-select", taken != Taken.Nothing);
        m_checkedState.Classes.Set("auction-count-list-entry-partial", taken == Taken.Part);
        m_checkedState.Classes.Set("auction-count-list-entry-full", taken == Taken.All);
    }
}
