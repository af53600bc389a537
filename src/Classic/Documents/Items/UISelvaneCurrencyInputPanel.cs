using System.Globalization;

namespace Selvane;

/// <summary>
/// An amount of money to type, with a field for each coin. It works on a part of a window's layout, such as "framework/money-entry".
/// </summary>
public sealed class UISelvaneCurrencyInputPanel
{
    const int MostCoins = 10;

    readonly EnteredMoney money = new();
    readonly List<(UITextField Field, Element? Icon)> pairs = [];
    Action? responseOnChange;

    /// <summary>The fields stand in the order of the currencies; else the last, which is the largest coin, stands first.</summary>
    public bool SetCurrencyReverseOrder { get; init; }

    /// <summary>The typed amount, in the base currency of each chain that the panel holds.</summary>
    public IReadOnlyDictionary<int, long> Chains => Inventory.Instance?.SumsByBase(money.Amounts) ?? [];

    /// <summary>Finds "currency-input-1" and "currency-icon-1", and so on to 10. A field may lack its icon.</summary>
    public void SetElement(Element root)
    {
        for (var coin = 1; coin <= MostCoins; coin++)
        {
            if (root.Find<UITextField>($"currency-input-{coin}") is not { } field) continue;
            var place = pairs.Count;
            pairs.Add((field, root.Find($"currency-icon-{coin}")));
            field.On<ValueChange<string>>(change =>
            {
                money.Read(place, change.Value);
                responseOnChange?.Invoke();
            });
            field.On<FocusIn>(_ => ShowAmount(field, place));
            field.On<FocusOut>(_ => ShowAmount(field, place));
        }
    }

    public bool IsBeingWritten => pairs.Exists(static pair => pair.Field.IsFocused);

    public void SetOnChange(Action onChange) => responseOnChange = onChange;

    /// <summary>For a price in this currency: the coins into which it can be changed.</summary>
    public void SetCurrencies(int currencyType)
    {
        if (Inventory.Instance is not { } inventory) return;
        var group = inventory.GetCurrencyGroup(currencyType);
        SetCurrencies(group < 1 ? [inventory.GetCurrency(currencyType)] : inventory.GetCurrenciesInGroup(group).Where(IsOfItsChain));

        bool IsOfItsChain(Currency? currency) => currency is not null && BaseOf(currency.id) == BaseOf(currencyType);
        int BaseOf(int id)
        {
            inventory.ConvertCurrencyToBaseCurrency(id, 0, out var smallest, out _);
            return smallest;
        }
    }

    public void SetCurrencies(IEnumerable<Currency?> currencies)
    {
        money.Begin(SetCurrencyReverseOrder ? currencies : currencies.Reverse());
        foreach (var (place, (field, icon)) in pairs.Index())
        {
            UITools.SetShown(field, place < money.Count);
            UITools.SetShown(icon, place < money.Count);
            icon?.Style.BackgroundImage = money.CoinOf(place)?.Icon;
        }
        ShowAmounts();
    }

    public void ClearCurrencyAmounts()
    {
        money.Clear();
        ShowAmounts();
    }

    /// <summary>Shows coin by coin what was settled elsewhere, and tells nobody.</summary>
    public void Follow(Func<Currency, int> amountOf)
    {
        for (var place = 0; place < money.Count; place++) money.Read(place, amountOf(money.CoinOf(place)!).ToString(CultureInfo.InvariantCulture));
        ShowAmounts();
    }

    /// <summary>Tells of the change, when it is one.</summary>
    public void SetCurrencyAmounts(int currencyID, long amount)
    {
        long[] before = [.. money.Amounts.Select(static coin => coin.Amount)];
        money.Set(currencyID, amount);
        ShowAmounts();
        if (!before.SequenceEqual(money.Amounts.Select(static coin => coin.Amount))) responseOnChange?.Invoke();
    }

    /// <summary>All that was typed, in the base currency of the first field; -1 and 0 without any.</summary>
    public void GetCurrencyAmount(out int currencyID, out long currencyAmount) => money.Sum(out currencyID, out currencyAmount);

    void ShowAmounts()
    {
        foreach (var (place, (field, _)) in pairs.Index()) ShowAmount(field, place);
    }

    /// <summary>A nought makes way for what is about to be typed, which would be written before it.</summary>
    void ShowAmount(UITextField field, int place)
    {
        var amount = money.AmountIn(place);
        field.SetSilently(amount == 0 && field.IsFocused ? "" : $"{amount}");
    }
}
