namespace Selvane;

/// <summary>A ware with its price. A click buys it, or sells to a stall what that wants.</summary>
public sealed class CanvasMerchantItemEntry : CanvasPart
{
    public CanvasLabel? itemName, nameRich, taught, taughtRich;
    public CanvasMerchantItemSlot itemSlot = null!;

    /// <summary>One for each coin, the largest first.</summary>
    public List<CanvasCurrency> currencyDisplays = [];

    public void Show(Ware ware, CanvasWaresWindow window)
    {
        itemSlot.Show(ware, window);
        (itemName, nameRich).WritePlain(ware.Name);
        currencyDisplays.Show(ware.Currency, ware.Cost);
        (taught, taughtRich).SetActive(ware.IsTaught);
    }
}
