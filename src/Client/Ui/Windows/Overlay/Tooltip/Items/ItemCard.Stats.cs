using Selvane;
using static Selvane.WornRivals;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// Damage, gear score and stats, each against the worn item.
sealed partial class ItemCard
{
    static readonly string[] chakras = ["muscle", "nerve", "heart", "mental"];

    /// <summary>The power that is told on the row of each chance.</summary>
    static readonly Dictionary<string, (string Power, bool IsSigned)> StrikePairs = new()
    {
        ["crit_strike_chance"] = ("crit_strike_power", true),
        ["pierce_strike_chance"] = ("pierce_strike_power", false),
    };

    static List<(string Key, long Value)> TemplateStats(SelvaneInventoryItem of) => of.EffectsOf("Stat") is { Count: > 0 } stats
        ? stats.ConvertAll(stat => (stat.Name, Amount(stat.Value)))
        : [.. of.stats.Select(stat => (stat.Key, (long)stat.Value))];

    static long Amount(string text) => text.AsLong() ?? 0;
    static string Gain(long amount, string stat = "") => amount == 0 ? "" : $"({SignedStat(stat, amount)})";
    static long GearScoreOf(SelvaneInventoryItem gear) => gear.enchantStats.GetValueOrDefault(GearScoreKey, gear.gear_score);
    static Colour? BadIf(bool isBad) => isBad ? Bad : null;

    long EnchantOf(string stat) => item.enchantStats.GetValueOrDefault(stat);

    void Core(Element core)
    {
        if (item.itemType == "Weapon" && (item.damageValue > 0 || item.damageMaxValue > 0)) Damage(core);
        if (IsGear && item.gear_score > 0)
        {
            var score = GearScoreOf(item);
            Delta? delta = Worn is { gear_score: > 0 } ? Delta.Between(score, GearScoreOf(Worn)) : null;
            core.Row("GEAR SCORE", $"{item.gear_score:N0}", enchant: Gain(score - item.gear_score), delta: delta);
        }
        core.DropIfBare();
    }

    void Damage(Element core)
    {
        var (least, most) = (item.damageValue, item.damageMaxValue);
        var line = core.Piece("coreline");
        line.Words("coremain", least == most ? $"{least:N0}" : $"{least:N0} – {most:N0}");
        var gain = (EnchantOf(LeastDamageKey) + EnchantOf(MostDamageKey)) / 2 - PlainAverageDamage(item);
        if (gain != 0 && item.enchantStats.Keys.Any(key => key is LeastDamageKey or MostDamageKey)) line.Words("coreench", Gain(gain));
        core.Words("coresub", $"{Tr(item.damageType)} DAMAGE{Dot}{item.weaponSpeed / 1000.0:0.##} S / HIT".TrimStart().ToUpperInvariant());
    }

    void Stats(Element section)
    {
        var stats = TemplateStats(item);
        var own = new Dictionary<string, long>();
        foreach (var (key, value) in stats) own[key] = value;
        var chakrasAlike = chakras.Select(key => (own.GetValueOrDefault(key), EnchantOf(key))).Distinct().ToList() is [(not 0, _)];
        var powersTold = StrikePairs.Where(pair => own.ContainsKey(pair.Key) && Total(pair.Key) != 0).Select(pair => pair.Value.Power).ToList();

        foreach (var (key, value) in stats)
        {
            var enchant = EnchantOf(key);
            if ((value == 0 && enchant == 0) || powersTold.Contains(key)) continue;
            var delta = AgainstWorn(key, value + enchant);
            if (StrikePairs.TryGetValue(key, out var pair)) Chance(key, value + enchant, Total(pair.Power), pair.IsSigned, delta);
            else if (!chakrasAlike || !chakras.Contains(key)) Stat(StatName(key), key, value, delta);
            else if (key == chakras[0]) Stat("All Chakra", key, value, delta);
        }
        foreach (var (key, enchant) in item.enchantStats)
        {
            var isTold = own.ContainsKey(key) || powersTold.Contains(key) || key is LeastDamageKey or MostDamageKey or GearScoreKey;
            if (!isTold && enchant != 0) Stat(StatName(key), key, 0, null);
        }

        long Total(string key) => own.GetValueOrDefault(key) + EnchantOf(key);

        void Stat(string name, string key, long value, Delta? delta) =>
            section.Row(name, value == 0 ? "" : SignedStat(key, value), BadIf(value < 0), Gain(EnchantOf(key), key), delta);

        void Chance(string key, long chance, long power, bool isSigned, Delta? delta)
        {
            var powerText = power == 0 ? "" : $"({(isSigned ? Signed(power) : $"{power:N0}")}%)";
            section.Row(StatName(key), $"{chance:N0}%", BadIf(chance < 0), powerText, delta);
        }
    }

    Delta? AgainstWorn(string key, long mine)
    {
        if (Worn is null) return null;
        var theirs = TemplateStats(Worn).Where(stat => stat.Key == key).Select(stat => (long?)stat.Value).FirstOrDefault();
        return Delta.Between(mine, theirs + Worn.enchantStats.GetValueOrDefault(key));
    }
}
