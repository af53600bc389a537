using Qel;

namespace Selvane;

// The purse, and how it and prices are shown.
public sealed partial class Inventory
{
    /// <summary>A currency's position sets the length of its group's list, so a definition that claims a later one is ignored.</summary>
    const int LastCurrencyPosition = 100;

    public readonly Dictionary<int, Currency> currencies = [];

    public int mainCurrencyGroup = 1;

    public Currency? GetCurrency(int id) => Cached(currencies, id,
        static (definitions, id) => definitions.LoadCurrency(id) is { } one && HasPlace(one) ? one : null);

    /// <summary>In the player's language.</summary>
    public string GetCurrencyName(int id) => QelLocalize.T(GetCurrency(id)?.name ?? "Unknown Currency");

    /// <summary>-1 for a currency that is not known.</summary>
    public int GetCurrencyGroup(int id) => GetCurrency(id)?.group ?? -1;

    /// <summary>Each currency stands at the index of its position; where none does, there is null.</summary>
    public List<Currency?> GetCurrenciesInGroup(int group)
    {
        var places = new List<Currency?>();
        foreach (var currency in currencies.Values.Where(currency => currency.group == group))
        {
            while (places.Count <= currency.position) places.Add(null);
            places[currency.position] = currency;
        }
        return places;
    }

    public List<Currency?> GetMainCurrencies() => GetCurrenciesInGroup(mainCurrencyGroup);
    public Currency? GetMainCurrency(int position) => GetMainCurrencies().ElementAtOrDefault(position);

    // What the player has of a group's currencies, in their order.
    public List<CurrencyDisplay> GenerateMainCurrencyList() => GenerateCurrencyList(mainCurrencyGroup);
    public List<CurrencyDisplay> GenerateCurrencyList(int group) => [.. MembersOf(group).Select(currency => Line(currency, currency.current))];

    public CurrencyDisplay? GenerateCurrencyDisplay(int id, long amount) => GetCurrency(id) is { } currency ? Line(currency, amount) : null;

    /// <summary>An amount in coins, the largest first. Those of which it takes none are among them.</summary>
    public List<CurrencyDisplay> GenerateCurrencyListFromAmount(int id, long amount, bool allFromGroup = false) =>
        [.. GetConvertedCurrencyValues(id, amount, allFromGroup).Select(coins => Line(currencies[coins.Id], coins.Amount)).Reverse()];

    /// <summary>"1 Gold 23 Silver 45 Copper". The bare number for a currency that is not known, and the empty text for nothing.</summary>
    public string GetCostString(int id, long amount)
    {
        if (GetCurrency(id) is null) return QelNum.N(amount);
        var coins = GetConvertedCurrencyValues(id, amount).Where(static coins => coins.Amount > 0).Reverse();
        return string.Join(' ', coins.Select(coins => $"{QelNum.N(coins.Amount)} {GetCurrencyName(coins.Id)}"));
    }

    static bool HasPlace(Currency currency) => currency.position is >= 0 and <= LastCurrencyPosition;

    IEnumerable<Currency> MembersOf(int group) => GetCurrenciesInGroup(group).OfType<Currency>();

    CurrencyDisplay Line(Currency currency, long amount) => new(currency.Icon, GetCurrencyName(currency.id), amount);
}
