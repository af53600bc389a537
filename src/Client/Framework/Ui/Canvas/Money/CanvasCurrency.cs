namespace Selvane;

/// <summary>One amount beside the icon of its currency.</summary>
public sealed class CanvasCurrency : CanvasPart
{
    public CanvasPicture? image;
    public CanvasLabel? amountText, RichAmountText;

    /// <summary>The entry that was shown last.</summary>
    public CurrencyDisplay? currencyDisplay;

    /// <summary>Shows what the player has of a currency.</summary>
    public void UpdateCurrency(Currency? c)
    {
        if (c is not null) Show(c.Icon, c.current);
    }

    public void SetCurrencyDisplayData(CurrencyDisplay display)
    {
        currencyDisplay = display;
        Show(display.icon, display.amount);
    }

    void Show(Picture? icon, long amount)
    {
        image?.Picture = icon ?? Picture.None;
        (amountText, RichAmountText).Write($"{amount:N0}");
    }
}
