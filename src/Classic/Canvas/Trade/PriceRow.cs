namespace Selvane;

/// <summary>Widgets side by side that show one amount, a coin each.</summary>
static class PriceRow
{
    public static void Show(this List<CanvasCurrency> widgets, int currency, long amount, bool smallestFirst = false)
    {
        var coins = Inventory.Instance?.GenerateCurrencyListFromAmount(currency, amount) ?? [];
        if (smallestFirst) coins.Reverse();
        widgets.Show(coins);
    }

    /// <summary>Shows amounts in widgets; those that are left over are hidden until they are needed.</summary>
    public static void Show(this List<CanvasCurrency> widgets, IReadOnlyList<CurrencyDisplay> amounts)
    {
        foreach (var (place, widget) in widgets.Index())
        {
            widget.Object.Active = place < amounts.Count;
            if (place < amounts.Count) widget.SetCurrencyDisplayData(amounts[place]);
        }
    }
}
