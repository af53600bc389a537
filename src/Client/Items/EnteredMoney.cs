using System.Globalization;

namespace Selvane;

/// <summary>An amount that the player enters coin by coin, each in a field of its own.</summary>
public sealed class EnteredMoney
{
    readonly List<(Currency Coin, long Amount)> fields = [];

    public int Count => fields.Count;

    /// <summary>Field by field. Several chains can be among them: see <see cref="Inventory.SumsByBase"/>.</summary>
    public IEnumerable<(int Id, long Amount)> Amounts => fields.Select(static entry => (entry.Coin.id, entry.Amount));

    public Currency? CoinOf(int field) => fields.ElementAtOrDefault(field).Coin;
    public long AmountIn(int field) => fields.ElementAtOrDefault(field).Amount;

    /// <summary>Begins anew with a field for each currency. Positions that no currency has are passed over.</summary>
    public void Begin(IEnumerable<Currency?> currencies)
    {
        fields.Clear();
        fields.AddRange(currencies.OfType<Currency>().Select(static currency => (currency, 0L)));
    }

    /// <summary>Every field is set, also those that the amount does not reach. A coin without a field is dropped.</summary>
    public void Set(int currency, long amount)
    {
        var parts = Inventory.Instance?.GetConvertedCurrencyValues(currency, amount) ?? [];
        for (var i = 0; i < fields.Count; i++) fields[i] = (fields[i].Coin, parts.Find(part => part.Id == fields[i].Coin.id).Amount);
    }

    public void Clear()
    {
        for (var i = 0; i < fields.Count; i++) fields[i] = (fields[i].Coin, 0);
    }

    /// <summary>Takes the text of a field. What is no amount counts as 0.</summary>
    public void Read(int field, string text)
    {
        if (field >= fields.Count) return;
        var isAmount = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount);
        fields[field] = (fields[field].Coin, isAmount ? amount : 0);
    }

    /// <summary>All of it in the base currency of the first field; -1 and 0 without any.</summary>
    public void Sum(out int currency, out long amount)
    {
        currency = -1;
        amount = 0;
        Inventory.Instance?.ConvertCurrenciesToBaseCurrency(Amounts, out currency, out amount);
    }
}
