using static Qel.QelMerchantWindow;
using static Qel.Reckoning;

namespace Qel;

/// <summary>A line of basket or tray, with all that a deal depends on.</summary>
/// <param name="Id">A ware's template, or the id of a stack.</param>
/// <param name="Each">The price of one piece in its own currency.</param>
/// <param name="Sum">The price of all, in the smallest coin of that currency's chain.</param>
sealed record DealLine(Mode Face, long Id, int TemplateId, string Name, int Count, int CurrencyId, long Each, int BaseId, long Sum);

/// <summary>The sums of a deal, and what the purse holds for them, by chain of currencies.</summary>
static class DealSums
{
    extension(DealLine[] deal)
    {
        public (int BaseId, long Sum)[] Totals =>
            [.. deal.GroupBy(static line => line.BaseId, static line => line.Sum).Select(static alike => (alike.Key, alike.Total()))];

        /// <summary>The first currency of which the purse holds too little, and how much is lacking.</summary>
        public (int BaseId, long Amount)? Shortfall
        {
            get
            {
                foreach (var (baseId, sum) in deal.Totals)
                    if (PurseBase(baseId) < sum) return (baseId, sum - PurseBase(baseId));
                return null;
            }
        }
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
            sum = Plus(sum, Times(coin.current, worth));
            worth = Times(worth, Math.Max(coin.conversionAmountReq, 1));
            coin = coin.convertsTo < 1 || coin.convertsTo == coin.id ? null : Src.Currency(coin.convertsTo);
        }
        return sum;
    }

    public static long PurseAfter(int baseId, long sum, bool buys) => Plus(PurseBase(baseId), buys ? -sum : sum);
}
