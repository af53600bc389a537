/*
 * Writes the numbers of an item: Core puts damage and gear score at the top, and Stats fills the
 * section below. What the item has by itself and what it gains on top are kept apart, the gain in
 * brackets, while comparisons with Worn use the sum. Stats first works out which rows can be
 * merged, then writes the item's own stats, and last those that come from gains alone.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// Damage, gear score and stats, each against the worn item.
sealed partial class ItemCard
{
    /// <summary>
    /// The first key matters: the joint row for all four is written in its place.
    /// </summary>
    static readonly string[] chakras = ["muscle", "nerve", "heart", "mental"];

    /// <summary>The power that is told on the row of each chance.</summary>
    static readonly Dictionary<string, (string Power, bool IsSigned)> StrikePairs = new()
    {
        ["crit_strike_chance"] = ("crit_strike_power", true),
        ["pierce_strike_chance"] = ("pierce_strike_power", false),
    };

    static long Amount(string text) => text.AsLong() ?? 0;
    /// <summary>
    /// A gain of 0 gives empty text, so the row shows no brackets.
    /// </summary>
    static string Gain(long amount, string stat = "") => amount == 0 ? "" : $"({SignedStat(stat, amount)})";
    static Colour? BadIf(bool isBad) => isBad ? Bad : null;

    void Core(Element core)
    {
        if (item.itemType == "Weapon" && (item.damageValue > 0 || item.damageMaxValue > 0)) Damage(core);
        if (IsGear && item.gear_score > 0)
        {
            // Against a worn item without a score there is no comparison, not even NEW.
            Delta? delta = Worn is { gear_score: > 0 } ? Delta.Between(item.GearScore, Worn.GearScore) : null;
            // A gear_score of 120 and a GearScore of 135 read "120" with "(+15)".
            core.Row("GEAR SCORE", $"{item.gear_score:N0}", enchant: Gain(item.GearScore - item.gear_score), delta: delta);
        }
        core.DropIfBare();
    }

    void Damage(Element core)
    {
        var (least, most) = item.OwnDamage;
        var line = core.Piece("coreline");
        line.Words("coremain", least == most ? $"{least:N0}" : $"{least:N0} – {most:N0}");
        if (item.DamageGain != 0) line.Words("coreench", Gain(item.DamageGain));
        // The speed is in milliseconds: 1250 becomes 1.25 S. TrimStart removes the gap that an
        // empty damage type leaves.
        core.Words("coresub", $"{Tr(item.damageType)} DAMAGE{Dot}{item.weaponSpeed / 1000.0:0.##} S / HIT".TrimStart().ToUpperInvariant());
    }

    void Stats(Element section)
    {
        var stats = item.OwnStats;
        var own = new Dictionary<string, long>();
        foreach (var (key, value) in stats) own[key] = value;
        // True only if all four have the same own value, not 0, and the same gain. Four times 10
        // with +2 become one row; if one of them gains 3, four rows stay.
        var chakrasAlike = chakras.Select(key => (own.GetValueOrDefault(key), item.GainOf(key))).Distinct().ToList() is [(not 0, _)];
        // A power is left out of the rows only if its chance is sure to be written in the loop
        // below. Without that chance it keeps a row of its own.
        var powersTold = StrikePairs.Where(pair => own.ContainsKey(pair.Key) && Total(pair.Key) != 0).Select(pair => pair.Value.Power).ToList();

        foreach (var (key, value) in stats)
        {
            var enchant = item.GainOf(key);
            // An own value of 0 still gets a row if there is a gain.
            if ((value == 0 && enchant == 0) || powersTold.Contains(key)) continue;
            var delta = AgainstWorn(key, value + enchant);
            if (StrikePairs.TryGetValue(key, out var pair)) Chance(key, value + enchant, Total(pair.Power), pair.IsSigned, delta);
            else if (!chakrasAlike || !chakras.Contains(key)) Stat(StatName(key), key, value, delta);
            else if (key == chakras[0]) Stat("All Chakra", key, value, delta);
        }
        // Stats that the item lacks and only gains. Their value is passed as 0, so only the
        // bracketed gain is shown.
        foreach (var (key, gain) in item.StatGains)
            if (gain != 0 && !own.ContainsKey(key) && !powersTold.Contains(key)) Stat(StatName(key), key, 0, null);

        long Total(string key) => own.GetValueOrDefault(key) + item.GainOf(key);

        void Stat(string name, string key, long value, Delta? delta) =>
            section.Row(name, value == 0 ? "" : SignedStat(key, value), BadIf(value < 0), Gain(item.GainOf(key), key), delta);

        void Chance(string key, long chance, long power, bool isSigned, Delta? delta)
        {
            // A power of 50 reads "(+50%)" if signed, otherwise "(50%)".
            var powerText = power == 0 ? "" : $"({(isSigned ? Signed(power) : $"{power:N0}")}%)";
            // SizeOf drops the sign, so the minus is put back by hand. A chance above 0 goes
            // without a plus.
            section.Row(StatName(key), (chance < 0 ? "−" : "") + SizeOf(key, chance) + "%", BadIf(chance < 0), powerText, delta);
        }
    }

    Delta? AgainstWorn(string key, long mine) => Worn is null ? null : Delta.Between(key, mine, Worn.StatOf(key));
}
