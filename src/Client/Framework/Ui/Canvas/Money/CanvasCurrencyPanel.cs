namespace Selvane;

/// <summary>The player's purse: a widget for each currency of a group, the highest position first.</summary>
public sealed class CanvasCurrencyPanel : ListeningComponent
{
    const int GreenCoinId = 5;

    public List<CanvasCurrency> currencies = [];

    /// <summary>Below 1 for the main group.</summary>
    public int currencyGroupOverride = -1;

    public CanvasCurrency? greenCoin;

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.CURRENCY_UPDATE, EVENTS.CURRENCY_ICON_UPDATE], Refresh);
        Refresh();
    }

    void Refresh()
    {
        if (Inventory.Instance is not { } inventory) return;
        var group = currencyGroupOverride < 1 ? inventory.GetMainCurrencies() : inventory.GetCurrenciesInGroup(currencyGroupOverride);

        // Positions need not begin at 0, and one that no currency has is nothing to show.
        var shown = group.OfType<Currency>().Reverse().ToArray();
        foreach (var (place, widget) in currencies.Index())
        {
            widget.Object.Active = place < shown.Length;
            widget.UpdateCurrency(shown.ElementAtOrDefault(place));
        }
        greenCoin?.UpdateCurrency(inventory.GetCurrency(GreenCoinId));
    }
}
