using System.Globalization;

namespace Qel;

// How the almanac writes times and days.
public static partial class QelAlmanac
{
    /// <summary>The minutes since midnight: 0 for a text that is no time, and no more than those of 24:59.</summary>
    public static int Minutes(string hhmm)
    {
        var parts = hhmm.Split(':', StringSplitOptions.TrimEntries);
        return Math.Clamp(parts[0].AsInt() ?? 0, 0, 24) * 60 + Math.Clamp(parts.ElementAtOrDefault(1).AsInt() ?? 0, 0, 59);
    }

    /// <summary>"07:05"; a day has 1440 minutes, and what lies beyond counts on.</summary>
    public static string Clock(int minutes)
    {
        var minute = (minutes % DailyHours.Day + DailyHours.Day) % DailyHours.Day;
        return $"{minute / 60:00}:{minute % 60:00}";
    }

    /// <summary>"45m", "2h 05m".</summary>
    public static string Span(int minutes) => minutes switch
    {
        < 1 => "under a minute",
        < 60 => $"{minutes}m",
        _ => $"{minutes / 60}h {minutes % 60:00}m",
    };

    /// <summary>The days of an entry: "3–9 Mar", or "28 Dec – 3 Jan 2027" for whoever reads it in another year.</summary>
    public static string Window(Entry entry, int year, int readingYear)
    {
        if (entry.Opens(year) is not { } opens || entry.Closes(year) is not { } closes) return "—";
        var days = (opens.Year, opens.Month) == (closes.Year, closes.Month)
            ? $"{opens.Day}–{closes.Day} {Month(opens)}"
            : $"{opens.Day} {Month(opens)} – {closes.Day} {Month(closes)}";
        return readingYear != 0 && readingYear != year ? $"{days} {year}" : days;
    }

    static string Month(DateTime date) => date.ToString("MMM", CultureInfo.InvariantCulture);
}
