namespace Selvane;

/// <summary>An amount that is entered as up to three denominations of one chain of currencies.</summary>
public sealed class CanvasCurrencyInputPanel : CanvasPart
{
    // One for each denomination.
    public List<CanvasField> inputFields = [], RichInputFields = [];
    public List<CanvasPicture> icons = [];

    readonly EnteredMoney money = new();

    /// <summary>The fields that are left over are hidden.</summary>
    public void SetCurrencies(IEnumerable<Currency?> currencyList)
    {
        money.Begin(currencyList);
        foreach (var (place, icon) in icons.Index())
        {
            icon.Object.Active = place < money.Count;
            icon.Picture = money.CoinOf(place)?.Icon ?? Picture.None;
        }
        foreach (var (place, field) in Fields) field.Object.Active = place < money.Count;
        ShowAmounts();
    }

    public void ClearCurrencyAmounts()
    {
        money.Clear();
        ShowAmounts();
    }

    /// <summary>A denomination that the panel does not hold is dropped.</summary>
    public void SetCurrencyAmounts(int currencyID, long amount)
    {
        money.Set(currencyID, amount);
        ShowAmounts();
    }

    public void SetCurrency1Amount(string text) => money.Read(0, text);
    public void SetCurrency2Amount(string text) => money.Read(1, text);
    public void SetCurrency3Amount(string text) => money.Read(2, text);

    /// <summary>All that was entered, in the base currency of the first denomination; -1 and 0 without any.</summary>
    public void GetCurrencyAmount(out int currencyID, out long currencyAmount) => money.Sum(out currencyID, out currencyAmount);

    IEnumerable<(int Place, CanvasField Field)> Fields => inputFields.Index().Concat(RichInputFields.Index());

    void ShowAmounts()
    {
        foreach (var (place, field) in Fields) field.SetSilently($"{money.AmountIn(place)}");
    }
}
