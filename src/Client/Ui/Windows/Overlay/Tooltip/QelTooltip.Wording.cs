/*
 * Turns an item's quality number into a colour and a raw stat key into a label, and tells whether
 * the stat counts as a percentage. A quality colour comes from the settings or a fallback, and
 * either way passes through Legible. Names and percentages sit in two separate tables, so a new
 * percent stat with a fixed name belongs in both.
 */
using Selvane;

namespace Qel;

// The colours and the names of stats, which other windows share with the cards.
public sealed partial class QelTooltip
{
    const float DarkestLegible = 0.42f;

    public static readonly Colour Gold = Colour.FromBytes(238, 206, 120);
    public static readonly Colour Bad = Colour.FromBytes(226, 104, 92);
    public static readonly Colour Dim = Colour.FromBytes(128, 128, 128);

    /// <summary>
    /// Looked up first and by exact, case-sensitive key, so an entry here wins over a translation.
    /// Keys may share a label: range and attack_range both show "Range".
    /// </summary>
    static readonly Dictionary<string, string> OndaraStatNames = new()
    {
        ["damage_dealt"] = "All Power Strike",
        ["damage_rec"] = "Damage Taken",
        ["attack_rate"] = "Attack Success",
        ["dodge_rate"] = "Avoid",
        ["defense"] = "Defense",
        ["physical_defense"] = "Armor (AC)",
        ["muscle"] = "Muscle",
        ["nerve"] = "Nerve",
        ["heart"] = "Heart",
        ["mental"] = "Mental",
        ["fire_resistance"] = "Fire Resistance",
        ["ice_resistance"] = "Ice Resistance",
        ["lightning_resistance"] = "Lightning Resistance",
        ["poison_resistance"] = "Poison Resistance",
        ["flame_rate"] = "Flame Attack",
        ["ice_rate"] = "Ice Attack",
        ["thunder_rate"] = "Lightning Attack",
        ["poison_rate"] = "Poison Attack",
        ["stun_resistance"] = "Stun Resistance",
        ["sleep_resistance"] = "Sleep Resistance",
        ["chaya_resistance"] = "Chaya Resistance",
        ["blind_resistance"] = "Blind Resistance",
        ["absorb_damage"] = "Damage Absorb",
        ["absorb_elemental"] = "Elemental Absorb",
        ["reflect_damage"] = "Damage Reflect",
        ["reflect_damage_pct"] = "Damage Reflect %",
        ["hp_recovery"] = "HP Recovery",
        ["tp_recovery"] = "TP Recovery",
        ["hp_recovery_rate"] = "HP Recovery %",
        ["tp_recovery_rate"] = "TP Recovery %",
        ["qel_critical_bonus"] = "Critical Bonus",
        ["attack_speed"] = "Attack Speed",
        ["movement_speed"] = "Move Speed",
        ["cast_time"] = "Casting Speed",
        ["health-max"] = "HP",
        ["mana-max"] = "TP",
        ["cost"] = "Skill Consume",
        ["cooldown"] = "Cooldown",
        ["range"] = "Range",
        ["crit_strike_chance"] = "Critical Strike",
        ["crit_strike_power"] = "Critical Strike Damage",
        ["pierce_strike_chance"] = "Pierce Strike",
        ["pierce_strike_power"] = "Pierce Strike Damage",
        ["attack_range"] = "Range",
    };

    /// <summary>
    /// A stat missing here counts as a plain number: reflect_damage does, reflect_damage_pct does
    /// not.
    /// </summary>
    static readonly HashSet<string> PercentStats =
    [
        "damage_dealt", "damage_rec", "absorb_damage", "absorb_elemental", "reflect_damage_pct", "hp_recovery_rate", "tp_recovery_rate",
        "qel_critical_bonus", "chaya_resistance", "stun_resistance", "sleep_resistance", "blind_resistance",
        "fire_resistance", "ice_resistance", "lightning_resistance", "poison_resistance",
        "crit_strike_chance", "crit_strike_power", "pierce_strike_chance", "pierce_strike_power",
    ];

    /// <summary>
    /// Without settings, or with an empty palette in them, ItemQuality supplies the colour.
    /// </summary>
    public static Colour QualityColour(int q) =>
        Legible(SelvaneSettings.Instance is { itemQualityColor.Count: > 0 } settings ? settings.ItemQualityColor(q) : ItemQuality.Of(q).CardColour);

    public static bool IsPercentStat(string? key) => key is not null && PercentStats.Contains(key);

    public static string StatName(string? key)
    {
        if (string.IsNullOrEmpty(key)) return "";
        if (OndaraStatNames.TryGetValue(key, out var name)) return name;
        // A result equal to the key means that no translation was found, so the key itself is
        // taken apart below.
        if (CardWords.Tr(key) is var translated && translated != key) return SelvaneInventoryItem.FirstCharToUpper(translated);
        // Empty parts are dropped, so doubled separators leave no double spaces.
        return string.Join(' ', key.Split(['-', '_'], StringSplitOptions.RemoveEmptyEntries).Select(SelvaneInventoryItem.FirstCharToUpper));
    }

    /// <summary>A colour too dark for the dark card is lifted towards white.</summary>
    static Colour Legible(Colour colour)
    {
        // The missing share of brightness, with green weighing most: 0.21 gives 1 - 0.21 / 0.42 =
        // 0.5, while 0.42 or more gives zero or less and leaves the hue alone.
        var lack = 1 - (0.2126f * colour.R + 0.7152f * colour.G + 0.0722f * colour.B) / DarkestLegible;
        // Black lacks 1 and goes 0.85 of the way to white; a colour just under the threshold
        // already goes 0.15. The result is opaque whatever alpha came in.
        return Colour.Lerp(colour, Colour.White, lack > 0 ? 0.15f + 0.7f * lack : 0).WithAlpha(1);
    }
}
