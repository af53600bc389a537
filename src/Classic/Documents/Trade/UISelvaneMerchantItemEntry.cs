namespace Selvane;

/// <summary>A ware with its price. A click on the icon opens its card, and one beside it buys, or sells to a stall what that wants.</summary>
public sealed class UISelvaneMerchantItemEntry : Element
{
    readonly UISelvaneCurrencyDisplay currencyDisplays = new() { ReverseOrder = true };
    Label m_name = null!;
    Element m_taught = null!, soldOut = null!;

    public UISelvaneMerchantItemSlot itemSlot { get; private set; } = null!;

    public void Show(Ware ware, UISelvaneWaresWindow window)
    {
        itemSlot.Show(ware, window);
        m_name.Plain = ware.Name;
        m_taught.Displayed = ware.IsTaught;
        soldOut.Displayed = ware.Stock == 0;
        currencyDisplays.SetData(ware.Currency, ware.Cost);
    }

    protected override void OnLoaded()
    {
        m_name = Need<Label>("item-name");
        m_taught = Need("thught");
        soldOut = Need("sold-out");
        itemSlot = Need<UISelvaneMerchantItemSlot>("left-panel");
        currencyDisplays.SetElement(Need("currency"));
        On<Click>(click =>
        {
            if (!itemSlot.Holds(click.Target)) itemSlot.Activate();
        });
    }
}
