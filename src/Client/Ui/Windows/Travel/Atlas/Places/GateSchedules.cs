/*
 * Words the opening times of a gate. ScheduleText collects the event names, DaysOf searches that
 * text for weekdays, and ShortSchedule and OpensText phrase what was found. Whether a gate is open
 * comes from the entry's IsOpenNow and not from these words.
 */
namespace Qel;

/// <summary>When a gate is open, in words. The client knows only the names of the events, so it reads the days out of those.</summary>
static class GateSchedules
{
    const string AllDay = "OPEN 24/7", OpenNow = "OPEN NOW";

    /// <summary>
    /// This order is also the order of the days in the text: an event named "Sunday and Friday"
    /// reads "Fridays &amp; Sundays".
    /// </summary>
    static readonly string[] weekDays = ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"];

    public static string ClockText(PortalEntry e) => e.IsAlwaysOpen ? AllDay : e.IsOpenNow() ? OpenNow : "CLOSED NOW";

    public static string ScheduleText(PortalEntry e)
    {
        // Several gates may share one event, which is then named once.
        var names = string.Join(" / ", (from gate in e.Gates where !string.IsNullOrEmpty(gate.eventName) select gate.eventName).Distinct());
        return names.Length > 0 ? names : string.IsNullOrEmpty(e.globalEventName) ? "day and night" : e.globalEventName;
    }

    /// <summary>"Mondays, Fridays &amp; Sundays" where the schedule names days.</summary>
    public static string ShortSchedule(PortalEntry e) => DaysOf(e) switch
    {
        [] => ScheduleText(e),
        [var day] => day,
        [.. var others, var last] => $"{string.Join(", ", others)} & {last}",
    };

    public static string OpensText(PortalEntry e)
    {
        var when = ShortSchedule(e);
        if (DaysOf(e).Length > 0) return $"opens {when}";
        // "Harvest Festival" gives "opens at the Harvest Festival", while "Moon Rite" gets the
        // word "event" after it.
        var namesItself = when.EndsWith("Festival", StringComparison.OrdinalIgnoreCase)
            || when.EndsWith("Event", StringComparison.OrdinalIgnoreCase);
        return namesItself ? $"opens at the {when}" : $"opens at the {when} event";
    }

    static string[] DaysOf(PortalEntry e)
    {
        // Matches anywhere in the text and in any case, so "FRIDAY Raid" yields "Fridays". No
        // match gives an empty array, and the callers then use the full schedule text.
        var schedule = ScheduleText(e);
        return [.. from day in weekDays where schedule.Contains(day, StringComparison.OrdinalIgnoreCase) select day + "s"];
    }

    public static void PaintClockPip(Label pip, PortalEntry e)
    {
        pip.Text = ClockText(e);
        pip.Classes.Set("k-pip--on", e.IsOpenNow());
        pip.Classes.Set("k-pip--warn", !e.IsOpenNow());
        pip.Classes.Set("k-pip--gold", e.IsAlwaysOpen);
    }
}
