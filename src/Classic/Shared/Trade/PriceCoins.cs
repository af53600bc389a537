namespace Selvane;

/// <summary>The coins in which a price is named. They belong to one chain: what cannot be changed into each other makes no sum.</summary>
public static class PriceCoins
{
    /// <summary>The coins into which a currency can be changed, the largest first.</summary>
    /// <param name="currency">Where nothing names one, it is the first of the main currencies.</param>
    public static IEnumerable<Currency> Of(int currency = 0)
    {
        if (Inventory.Instance is not { } inventory) return [];
        if ((inventory.GetCurrency(currency) ?? inventory.GetMainCurrencies().Find(static one => one is not null)) is not { } coin) return [];
        inventory.ConvertCurrencyToBaseCurrency(coin.id, 0, out var smallest, out _);
        return inventory.GetConvertedCurrencyValues(smallest, 0, allFromGroup: true).Select(part => inventory.GetCurrency(part.Id))
            .OfType<Currency>().Reverse();
    }
}
