/*
 * Adds the rows for talent and skill points, bonuses and VIP time to the tooltip text. Extras runs
 * the three groups in the order they are shown, but for a tooltip beside another it adds a
 * separator and stops. Amounts that are zero or unreadable get no row, because ItemLine.Number is
 * 0 for both.
 */
using System.Globalization;
using Qel;
using static Selvane.Wording;

namespace Selvane;

// What an item gives beside stats: points, bonuses and time as a VIP.
public sealed partial class ItemText
{
    const int MinutesAnHour = 60, MinutesADay = 24 * MinutesAnHour;

    void Extras()
    {
        if (IsBeside)
        {
            text.Separator();
            return;
        }
        Points();
        Bonuses();
        Vip();
    }

    void Points()
    {
        Amounts("TalentPoints", "Talent Points");
        Amounts("SkillPoints", "Skill Points");
    }

    void Amounts(string kind, string term)
    {
        foreach (var effect in item.EffectsOf(kind).Where(effect => effect.Number != 0)) text.Half(Capital(term), effect.Value);
    }

    void Bonuses()
    {
        text.Separator();
        if (item.EffectsOf("Bonus") is not { Count: > 0 } bonuses) return;
        text.Heading(Say("Bonuses"));
        bonuses.ForEach(Bonus);
        text.Separator();
    }

    /// <summary>Its value is "amount|percentage" or "amount|percentage|label".</summary>
    void Bonus(ItemLine bonus)
    {
        // "10|5|Speed" gives two rows labelled Speed, 10 and 5%; "0|5" gives only 5%, under the
        // effect's own name.
        var parts = bonus.Value.Split('|');
        var label = Capital(parts.ElementAtOrDefault(2) ?? bonus.Name);
        if (parts[0].AsInt() is not (null or 0)) text.Half(label, parts[0]);
        if (float.TryParse(parts.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var percentage) && percentage != 0)
            text.Half(label, parts[1] + "%");
    }

    void Vip()
    {
        // Looks only at the kinds, so the heading appears even if the amounts turn out to be 0.
        if (!item.itemEffectTypes.Exists(kind => kind is "VipPoints" or "VipTime")) return;
        text.Heading(Say("Vip"));
        Amounts("VipPoints", "VipPoints");
        foreach (var time in item.EffectsOf("VipTime").Where(time => time.Number != 0)) text.Half(Capital("VipTime"), Span(time.Number));
        text.Separator();
    }

    /// <summary>
    /// The bounds are exclusive and remainders are dropped: 60 is still told in minutes, 1441 is
    /// one day and 2900 is two. A negative time counts as 0 minutes.
    /// </summary>
    static string Span(int minutes) => minutes switch
    {
        > MinutesADay => InWords.Counted(minutes / MinutesADay, "day"),
        > MinutesAnHour => $"{minutes / MinutesAnHour} hour",
        _ => InWords.Counted(Math.Max(minutes, 0), "minute"),
    };
}
