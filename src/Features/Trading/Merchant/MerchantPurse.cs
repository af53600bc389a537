using static Qel.QelMerchantWindow;
using static Qel.QelNum;

namespace Qel;

/// <summary>The player's purse in the head of the merchant's window.</summary>
sealed class MerchantPurse
{
    const int VeridaId = 1, DovozId = 4;
    const float FlashMs = 550;

    readonly Element wallet;
    readonly NamedParts parts;
    readonly KeyedList<int, Coins.Chip> moreCurrencies;

    public MerchantPurse(Element wallet)
    {
        this.wallet = wallet;
        parts = new(wallet);
        moreCurrencies = Coins.Purse(parts["ct_wallet_more"], static () => Src);
    }

    /// <summary>The smallest coin of a currency's chain.</summary>
    public static int BaseOf(int currencyId)
    {
        Src.CostBase(currencyId, 1, out var baseId);
        return baseId;
    }

    /// <summary>All that the player holds of a chain of currencies, counted in its smallest coin.</summary>
    public static long PurseBase(int baseId)
    {
        const int LongestChain = 8;
        var sum = 0L;
        var worth = 1L;
        var coin = Src.Currency(baseId);
        for (var link = 0; link < LongestChain && coin is not null; link++)
        {
            sum = Reckoning.Plus(sum, Reckoning.Times(coin.current, worth));
            worth = Reckoning.Times(worth, Math.Max(coin.conversionAmountReq, 1));
            coin = coin.convertsTo < 1 || coin.convertsTo == coin.id ? null : Src.Currency(coin.convertsTo);
        }
        return sum;
    }

    /// <summary>Shows also the currencies that only these wares cost.</summary>
    public void Paint(IEnumerable<Ware> wares)
    {
        parts.Set("ct_verida", N(Src.CurrencyAmount(VeridaId)));
        parts.Set("ct_dovoz", N(Src.CurrencyAmount(DovozId)));
        string[] known = ["VERIDA", "DOVOZ", Src.Unit(VeridaId), Src.Unit(DovozId)];
        moreCurrencies.Show(wares.Select(static ware => ware.currencyId).Distinct().Select(BaseOf)
            .Where(id => !known.Contains(Src.Unit(id))).DistinctBy(static id => Src.Unit(id))
            .Select(static id => new Coins.Chip(id, PurseBase(id), Src.CurrencyName(id))));
    }

    public void FlashShort() => Flash("wallet--short");
    public void FlashBurst() => Flash("wallet--burst");

    void Flash(string look)
    {
        wallet.Classes.Add(look);
        wallet.Schedule.Once(() => wallet.Classes.Remove(look), FlashMs);
    }
}
