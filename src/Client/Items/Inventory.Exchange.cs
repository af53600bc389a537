namespace Selvane;

// Currencies form chains, such as copper, silver and gold. The smallest of a chain is its base, in which amounts are added and compared.
public sealed partial class Inventory
{
    /// <summary>
    /// An amount in coins, the smallest first; empty for a currency that is not known. With <paramref name="allFromGroup"/>
    /// the larger coins follow also where there are none of them. What cannot be passed on to a larger coin stays where it is.
    /// </summary>
    public List<(int Id, long Amount)> GetConvertedCurrencyValues(int id, long amount, bool allFromGroup = false)
    {
        var coins = new List<(int Id, long Amount)>();
        var chain = ChainFrom(id, GetCurrency);
        foreach (var (n, currency) in chain.Index())
        {
            // One for one is an exchange only for the currency that was asked about.
            var rate = currency.conversionAmountReq;
            var isFirst = n == 0;
            var passesOn = n < chain.Count - 1 && rate >= (isFirst ? 1 : 2) && (allFromGroup || amount >= rate);
            coins.Add((currency.id, passesOn ? amount % rate : amount));
            amount = passesOn ? amount / rate : 0;
            if (!passesOn && (isFirst || !allFromGroup)) break;
        }
        return coins;
    }

    /// <summary>An amount too large to be counted in its base comes out as the largest that can be.</summary>
    public void ConvertCurrencyToBaseCurrency(int id, long amount, out int baseId, out long baseAmount)
    {
        baseId = id;
        baseAmount = amount;
        var passed = new HashSet<int> { id };
        while (NextSmaller(baseId) is { } smaller && passed.Add(smaller.id))
            (baseId, baseAmount) = (smaller.id, long.CreateSaturating((Int128)baseAmount * smaller.conversionAmountReq));
    }

    /// <summary>The sum of all that belongs to the chain of the first amount; -1 and 0 for none.</summary>
    public void ConvertCurrenciesToBaseCurrency(IEnumerable<(int Id, long Amount)> amounts, out int baseId, out long baseAmount) =>
        (baseId, baseAmount) = SumsByBase(amounts).FirstOrDefault(new KeyValuePair<int, long>(-1, 0));

    public void ConvertCurrenciesToBaseCurrency(IReadOnlyDictionary<int, long> amounts, out int baseId, out long baseAmount) =>
        ConvertCurrenciesToBaseCurrency(amounts.Select(static entry => (entry.Key, entry.Value)), out baseId, out baseAmount);

    /// <summary>The player's money in the first chain of a group.</summary>
    public long GetPlayerBaseCurrencyAmount(int group, out int baseId)
    {
        ConvertCurrenciesToBaseCurrency(Holdings(MembersOf(group)), out baseId, out var amount);
        return amount;
    }

    /// <summary>Every chain in the price must be covered by what the player has of that chain. No price at all is not affordable.</summary>
    public bool DoesPlayerHaveEnoughCurrency(IEnumerable<(int Id, long Amount)> price)
    {
        var costs = SumsByBase(price);
        if (costs.Count == 0 || costs.Keys.Any(id => GetCurrency(id) is null)) return false;
        var purse = SumsByBase(Holdings(currencies.Values));
        return costs.All(cost => purse.GetValueOrDefault(cost.Key) >= cost.Value);
    }

    static IEnumerable<(int Id, long Amount)> Holdings(IEnumerable<Currency> held) => held.Select(static currency => (currency.id, currency.current));

    /// <summary>The sum of the amounts in each chain, in its base currency.</summary>
    public OrderedDictionary<int, long> SumsByBase(IEnumerable<(int Id, long Amount)> amounts)
    {
        var sums = new OrderedDictionary<int, long>();
        foreach (var (id, amount) in amounts)
        {
            ConvertCurrencyToBaseCurrency(id, amount, out var baseId, out var baseAmount);
            sums[baseId] = long.CreateSaturating((Int128)sums.GetValueOrDefault(baseId) + baseAmount);
        }
        return sums;
    }

    Currency? NextSmaller(int id) => id > 0 ? currencies.Values.FirstOrDefault(currency => currency.convertsTo == id) : null;

    /// <summary>A currency and the larger ones above it, each once.</summary>
    static List<Currency> ChainFrom(int id, Func<int, Currency?> find)
    {
        var chain = new List<Currency>();
        for (var next = find(id); next is not null && !chain.Contains(next); next = next.convertsTo > 0 ? find(next.convertsTo) : null)
            chain.Add(next);
        return chain;
    }

    void ReportRingOfCurrencies()
    {
        var ring = currencies.Values.FirstOrDefault(one => ChainFrom(one.id, currencies.GetValueOrDefault)[^1].convertsTo == one.id);
        if (ring is not null) SelvaneLogger.LogError($"The currency {ring} converts into itself");
    }
}
