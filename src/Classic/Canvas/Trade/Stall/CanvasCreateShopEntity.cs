/*
 * Shows one line of the stall as its count and translated name with its cost; null empties the
 * name and shows cost 0 in currency 0.
 */
namespace Selvane;

/// <summary>A row of the stall that is being set up.</summary>
public sealed class CanvasCreateShopEntity : CanvasPart
{
    public CanvasLabel RichName = null!;
    public CanvasShopItemSlot itemSlot = null!;
    public List<CanvasCurrency> currencyDisplays = [];

    public void updateDisplay(ShopItem? shopItem)
    {
        RichName.Text = shopItem is null ? "" : $"{shopItem.count} × {SelvaneInventoryItem.Translate(shopItem.item.name)}";
        currencyDisplays.Show(shopItem?.purchaseCurrency ?? 0, shopItem?.cost ?? 0);
    }
}
