/*
 * Shows one place of the partner's offer, with name and icon, in a row whose parts are looked up
 * once.
 */
namespace Selvane;

/// <summary>Something that the partner offers.</summary>
public sealed class UISelvaneTradeOffer
{
    readonly Label m_nameLabel;
    readonly UISelvaneItemDisplay itemDisplay;

    public UISelvaneTradeOffer(Element element)
    {
        m_nameLabel = element.Need<Label>("name");
        itemDisplay = element.Need<UISelvaneItemDisplay>("item");
    }

    /// <summary>
    /// Null clears the place: the name goes blank and the display is given no item.
    /// </summary>
    public void UpdateTradeOfferData(SelvaneInventoryItem? item)
    {
        m_nameLabel.Plain = item is null ? "" : Bargaining.NameOf(item);
        itemDisplay.SetItemData(item);
    }
}
