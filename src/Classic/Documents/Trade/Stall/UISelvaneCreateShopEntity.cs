/*
 * Draws one row of a stall in preparation: a slot for the ware, its name with the count, and its
 * price. OnLoaded has to find these parts before updateDisplay can write to them.
 */
namespace Selvane;

/// <summary>A row of the stall that is being set up.</summary>
public sealed class UISelvaneCreateShopEntity : Element
{
    readonly UISelvaneCurrencyDisplay currencyDisplays = new() { ReverseOrder = true };
    Label m_Name = null!;

    public UISelvaneShopItemSlot ItemSlot { get; private set; } = null!;

    /// <summary>
    /// Null empties the row by blanking the name and hiding the price.
    /// </summary>
    public void updateDisplay(ShopItem? ware)
    {
        m_Name.Plain = ware is null ? "" : $"{ware.count} × {SelvaneInventoryItem.Translate(ware.item.name)}";
        if (ware is null) currencyDisplays.Hide();
        else currencyDisplays.SetData(ware.purchaseCurrency, ware.cost);
    }

    protected override void OnLoaded()
    {
        m_Name = Need<Label>("item-name");
        ItemSlot = Need<UISelvaneShopItemSlot>("left-panel");
        currencyDisplays.SetElement(Need("currency"));
    }
}
