using static Qel.MerchantPurse;
using static Qel.QelMerchantWindow;
using static Qel.Reckoning;

namespace Qel;

/// <summary>A line of basket or tray, with all that a deal depends on.</summary>
/// <param name="Id">A ware's template, or the id of a stack.</param>
/// <param name="Each">The price of one piece in its own currency.</param>
/// <param name="Sum">The price of all, in the smallest coin of that currency's chain.</param>
sealed record DealLine(Mode Face, long Id, int TemplateId, string Name, int Count, int CurrencyId, long Each, int BaseId, long Sum);

/// <summary>The sums of a deal, for each chain of currencies.</summary>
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

    public static long PurseAfter(int baseId, long sum, bool buys) => Plus(PurseBase(baseId), buys ? -sum : sum);
}
