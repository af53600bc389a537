namespace Selvane;

/// <summary>One of the player's stalls, by its sign. A click closes it, after a question.</summary>
public sealed class CanvasShopListEntry : CanvasPart
{
    public CanvasLabel? RichName;

    OID? shop;

    /// <summary>The whole sign, where the row has no room for it.</summary>
    public bool MouseEntered
    {
        set
        {
            if (!value || RichName is not { } sign || CanvasMiniTooltip.Instance is not { } tip) CanvasMiniTooltip.Instance?.Hide();
            else
            {
                tip.SetPlainDescription(sign.Plain);
                tip.Show(Object);
            }
        }
    }

    public void UpdateDisplay(string msg, OID shop)
    {
        this.shop = shop;
        RichName?.Plain = msg;
    }

    public void Click() => OwnShops.AskToClose(this, shop);
}
