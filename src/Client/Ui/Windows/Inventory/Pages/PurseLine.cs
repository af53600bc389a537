/*
 * Writes the player's first two currencies into the window's head. With none at all, the first
 * place shows a dash and tells a missing connection from missing data; with fewer than two, the
 * second place is marked as absent.
 */
namespace Qel;

/// <summary>The first two currencies in the head of the window.</summary>
sealed class PurseLine(Element root, IInventorySource source)
{
    readonly NamedParts parts = new(root);

    public void PaintCoin()
    {
        var currencies = source.Currencies;
        if (currencies is [var first, ..])
        {
            PaintCoin("iv_coin", first);
        }
        else
        {
            parts.Set("iv_coin", "—");
            parts.Set("iv_coin_k", source.IsConnected ? "NO CURRENCY DATA" : "NO CONNECTION");
        }
        parts.Mark("iv_coin2w", "iv__coin--none", currencies.Count < 2);
        if (currencies is [_, var second, ..]) PaintCoin("iv_coin2", second);
    }

    /// <summary>
    /// The part names are built from one stem: "iv_coin" holds the amount, "iv_coin_k" the name and
    /// "iv_coin_m" the picture, whose parent is styled by whether art was applied.
    /// </summary>
    void PaintCoin(string name, InvCurrency currency)
    {
        parts.Set(name, $"{currency.amount:N0}");
        parts.Get<Label>(name + "_k").Plain = InventoryWords.Title(currency.name);
        var mark = parts[name + "_m"];
        mark.Parent?.Classes.Set("iv__coin--faced", QelCurrencyArt.Apply(mark, currency.id));
    }
}
