using static Qel.TitleCategories;

namespace Qel;

/// <summary>The bonuses of a title, in the words of the item cards.</summary>
public static class TitlePerks
{
    /// <param name="pctStat">The flat amount is itself in per cent.</param>
    public sealed record StatSum(string key, string label, bool pctStat, int flat, float pct)
    {
        /// <summary>The flat amount and the percentage, each if there is one.</summary>
        public IEnumerable<string> Values
        {
            get
            {
                if (flat != 0) yield return $"{flat:+#,0;-#,0}{(pctStat ? "%" : "")}";
                if (pct != 0) yield return Percent(pct);
            }
        }
    }

    /// <summary>Adds up a title's perks: one line for each stat, in the order in which they are first named.</summary>
    public static IEnumerable<StatSum> Accumulate(TitleMetadata? metadata) => Each(metadata, NamedByCards)
        .GroupBy(static perk => perk.key, static (_, alike) => alike.Aggregate(static (sum, perk) => sum with
        {
            flat = sum.flat + perk.flat, pct = sum.pct + perk.pct,
        }));

    /// <summary>For the card of a title that has just been earned.</summary>
    public static string PerkLine(TitleMetadata? metadata) => string.Join(Between,
        Each(metadata, static name => (name, false)).SelectMany(static perk => perk.Values, static (perk, value) => $"{value} {perk.label}"));

    static (string, bool) NamedByCards(string key) => (QelTooltip.StatName(key), QelTooltip.IsPercentStat(key));

    static IEnumerable<StatSum> Each(TitleMetadata? metadata, Func<string, (string Label, bool IsPercent)> nameBonus)
    {
        if (metadata is null) return [];
        var stats = metadata.stats.OfType<TitleStat>().Select(static stat => Perk(stat.statName ?? "", NamedByCards, stat.value, stat.valuep));
        var bonuses = metadata.bonuses.OfType<TitleBonus>().Select(bonus => Perk(bonus.Label, nameBonus, bonus.value, bonus.valuep));
        return stats.Concat(bonuses).Where(static perk => perk.key.Length > 0 && perk.Values.Any());
    }

    static StatSum Perk(string key, Func<string, (string Label, bool IsPercent)> name, int flat, float pct) =>
        new(key, name(key).Label, name(key).IsPercent, flat, pct);
}
