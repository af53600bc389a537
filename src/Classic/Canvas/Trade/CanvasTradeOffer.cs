/*
 * Shows one place of the partner's offer; a null item blanks the name and is passed on to the
 * display as well.
 */
namespace Selvane;

/// <summary>Something that the partner offers.</summary>
public sealed class CanvasTradeOffer : CanvasPart
{
    public CanvasItemDisplay itemDisplay = null!;
    public CanvasLabel? nameLabel, RichNameLabel;

    public void UpdateTradeOfferData(SelvaneInventoryItem? item)
    {
        (nameLabel, RichNameLabel).WritePlain(item is null ? "" : Bargaining.NameOf(item));
        itemDisplay.SetItemData(item, null);
    }
}
