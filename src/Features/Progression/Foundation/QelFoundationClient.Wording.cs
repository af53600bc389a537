/*
 * Turns stat codes and raw numbers into the texts that the foundation page shows. Labels come from
 * a table, with defaults by slot and row for a missing code and a tidied form of the code for an
 * unknown one. Numbers pass through AsShown, which turns the sign of inverted stats, and then
 * through FormatStatNumber, which adds the percent sign. All of it is formatted without regard to
 * the player's culture, except where QelNum decides.
 */
using static System.FormattableString;

namespace Qel;

// How the stats and prices of foundations are written.
public static partial class QelFoundationClient
{
    /// <summary>
    /// Keyed by the exact code, case included; a code that is not here is worded by Nice.
    /// </summary>
    static readonly Dictionary<string, string> statLabels = new()
    {
        ["muscle"] = "Muscle", ["nerve"] = "Nerve", ["heart"] = "Heart", ["mental"] = "Mental",
        ["intelligence"] = "Intelligence (Magic Hit)", ["dexterity"] = "Dexterity (Hit)",
        ["health-max"] = "Max Health", ["mana-max"] = "Max Mana",
        ["hp_recovery"] = "HP Recovery", ["hp_recovery_rate"] = "Health Recovery",
        ["tp_recovery"] = "TP Recovery", ["tp_recovery_rate"] = "Mana Recovery", ["mana_recovery"] = "Mana Recovery",
        ["defense"] = "Defense", ["physical_defense"] = "Physical Defense", ["magical_resistance"] = "Magical Resistance",
        ["parry"] = "Parry", ["evasion"] = "Evasion", ["physical_evasion"] = "Physical Evasion", ["magical_evasion"] = "Magical Evasion",
        ["dodge_rate"] = "Avoid", ["attack_rate"] = "Attack Success", ["movement_speed"] = "Movement Speed",
        ["damage_dealt"] = "All Power Strike", ["health_dealt"] = "Healing Power",
        ["damage_rec"] = "Damage Absorb", ["absorb_damage"] = "Damage Absorb", ["absorb_elemental"] = "Elemental Absorb",
        ["reflect_damage"] = "Damage Reflect", ["reflect_damage_pct"] = "Damage Reflect %",
        ["qel_critical_bonus"] = "Critical Bonus", ["cost"] = "Skill Cost Discount",
        ["stun_resistance"] = "Stun Resistance", ["sleep_resistance"] = "Sleep Resistance",
        ["blind_resistance"] = "Blind Resistance", ["chaya_resistance"] = "Chaya Resistance",
    };

    /// <summary>The labels of rows that name no stat, by slot and row.</summary>
    static readonly string[][] defaultLabels =
    [
        ["Muscle", "Nerve", "Mental"],
        ["Physical Defense", "Parry", "Stun Resistance"],
        ["Magical Resistance", "Stun Resistance", "Sleep Resistance"],
        ["Max Health", "Physical Defense", "Health Recovery"],
        ["Physical Defense", "Evasion", "Max Health"],
        ["Ability Damage", "Healing Power", "Max Health"],
        ["Movement Speed", "Physical Evasion", "Magical Evasion"],
        ["Max Mana", "Mana Recovery", "Health Recovery"],
    ];

    /// <summary>
    /// "parry" gives "Parry" from the table, "fire-ward" gives "Fire Ward" through Nice, and an
    /// empty code gives the default of its place.
    /// </summary>
    public static string StatLabel(string? code, int rowIndex, int slotIndex) =>
        string.IsNullOrEmpty(code) ? DefaultStatLabel(slotIndex, rowIndex) : statLabels.GetValueOrDefault(code) ?? Nice(code);

    /// <summary>
    /// Both indices count from 0, and one out of range gives an empty text. Slot 1, row 2 is "Stun
    /// Resistance".
    /// </summary>
    public static string DefaultStatLabel(int slotIndex, int rowIndex) =>
        defaultLabels.ElementAtOrDefault(slotIndex)?.ElementAtOrDefault(rowIndex) ?? "";

    /// <summary>"Crit Chance" for "crit_chance".</summary>
    public static string Nice(string code) =>
        string.Join(' ', code.Split('_', '-', '.').Select(static word => word == "" ? "" : char.ToUpperInvariant(word[0]) + word[1..]));

    /// <summary>
    /// Decides only whether a percent sign follows. The value is already in percent and is not
    /// multiplied: 5 reads "5%".
    /// </summary>
    public static bool IsPercentStat(string? code) =>
        code is "damage_dealt" or "health_dealt" or "damage_rec" or "cost" or "absorb_damage" or "absorb_elemental";

    /// <summary>Stats of which less is better, and whose label says so.</summary>
    public static bool IsInvertedStat(string? code) => code is "damage_rec" or "cost";

    /// <summary>
    /// Writes the value with the sign it is given, so inverted stats must have been through
    /// AsShown. Whole numbers are grouped, as in "1,250"; others keep at most one decimal and no
    /// grouping, as in "1250.5".
    /// </summary>
    public static string FormatStatNumber(string? code, double value)
    {
        // A zero whose sign was turned would read "-0".
        var number = value == 0 ? "0" : double.IsInteger(value) ? Invariant($"{value:N0}") : Invariant($"{value:0.#}");
        return IsPercentStat(code) ? number + "%" : number;
    }

    /// <summary>
    /// A "damage_rec" of -12 reads "12%".
    /// </summary>
    public static string FormatStatTotal(string? code, double value) => FormatStatNumber(code, AsShown(code, value));

    /// <summary>
    /// The plus is chosen by the turned sign, so it agrees with the digits: a "damage_rec" gain of
    /// -2 reads "+2%", and one of 2 reads "-2%", whose minus comes from the number itself.
    /// </summary>
    public static string FormatStatGain(string? code, double gain) => (AsShown(code, gain) >= 0 ? "+" : "") + FormatStatTotal(code, gain);

    /// <summary>"999,999", "2.5M", "1.23B".</summary>
    public static string FormatNumber(long value) => value switch
    {
        >= 1_000_000_000 => Invariant($"{value / 1e9:0.##}B"),
        >= 1_000_000 => Invariant($"{value / 1e6:0.#}M"),
        _ => QelNum.N(value),
    };

    /// <summary>
    /// Turning a zero gives a negative zero, which FormatStatNumber catches.
    /// </summary>
    static double AsShown(string? code, double value) => IsInvertedStat(code) ? -value : value;
}
