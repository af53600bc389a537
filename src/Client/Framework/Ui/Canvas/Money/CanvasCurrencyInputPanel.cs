using System.Globalization;

namespace Selvane;

/// <summary>An amount that is entered as up to three denominations of one chain of currencies.</summary>
public sealed class CanvasCurrencyInputPanel : CanvasPart
{
    // One for each denomination.
    public List<CanvasField> inputFields = [], RichInputFields = [];
    public List<CanvasPicture> icons = [];

    List<int> currencyIDs = [];
    List<long> currencyAmounts = [];

    /// <summary>Positions that no currency has are passed over, and the fields that are left over are hidden.</summary>
    public void SetCurrencies(IEnumerable<Currency?> currencyList)
    {
        var denominations = currencyList.OfType<Currency>().ToList();
        currencyIDs = denominations.ConvertAll(currency => currency.id);
        currencyAmounts = denominations.ConvertAll(_ => 0L);
        foreach (var (place, icon) in icons.Index())
        {
            icon.Object.Active = place < denominations.Count;
            icon.Picture = denominations.ElementAtOrDefault(place)?.Icon ?? Picture.None;
        }
        foreach (var (place, field) in Fields) field.Object.Active = place < denominations.Count;
        ClearCurrencyAmounts();
    }

    public void ClearCurrencyAmounts()
    {
        currencyAmounts = currencyAmounts.ConvertAll(_ => 0L);
        ShowAmounts();
    }

    /// <summary>A denomination that the panel does not hold is dropped.</summary>
    public void SetCurrencyAmounts(int currencyID, long amount)
    {
        var parts = Inventory.Instance?.GetConvertedCurrencyValues(currencyID, amount) ?? [];
        currencyAmounts = currencyIDs.ConvertAll(id => parts.Find(part => part.Id == id).Amount);
        ShowAmounts();
    }

    public void SetCurrency1Amount(string text) => Read(0, text);
    public void SetCurrency2Amount(string text) => Read(1, text);
    public void SetCurrency3Amount(string text) => Read(2, text);

    /// <summary>All that was entered, in the base currency of the first denomination; -1 and 0 without any.</summary>
    public void GetCurrencyAmount(out int currencyID, out long currencyAmount)
    {
        (currencyID, currencyAmount) = (-1, 0);
        Inventory.Instance?.ConvertCurrenciesToBaseCurrency(currencyIDs.Zip(currencyAmounts), out currencyID, out currencyAmount);
    }

    IEnumerable<(int Place, CanvasField Field)> Fields => inputFields.Index().Concat(RichInputFields.Index());

    void ShowAmounts()
    {
        foreach (var (place, field) in Fields) field.SetSilently($"{currencyAmounts.ElementAtOrDefault(place)}");
    }

    /// <summary>What is no amount counts as 0.</summary>
    void Read(int place, string text)
    {
        if (place >= currencyAmounts.Count) return;
        currencyAmounts[place] = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) ? amount : 0;
    }
}
