using static Qel.QelEventFeed;

namespace Qel;

/// <summary>How the almanac speaks of times and amounts.</summary>
static class AlmanacTexts
{
    /// <summary>Between the days of an event and its state.</summary>
    public const string Between = "   ·   ";
    public const string LiveNow = "LIVE NOW";
    const string NoTimeYet = "WAITING FOR THE CLOCK";

    /// <summary>"999", "1.5K", "2M", "2.5B".</summary>
    public static string Short(long n) => n switch
    {
        <= 999 => $"{n}",
        <= 999_999 => FormattableString.Invariant($"{n / 1e3f:0.#}K"),
        <= 999_999_999 => FormattableString.Invariant($"{n / 1e6f:0.#}M"),
        _ => FormattableString.Invariant($"{n / 1e9f:0.#}B"),
    };

    /// <summary>"59M", "2H 05M".</summary>
    public static string SpanMin(int minutes) => minutes < 60 ? $"{Math.Max(0, minutes)}M" : $"{minutes / 60}H {minutes % 60:00}M";

    /// <summary>When an event begins, for what cannot be done before.</summary>
    public static string SoonWord(Ev one) => StateOf(one) == State.Upcoming ? "IN " + Span(SecondsToStart(one)) : "SOON";

    /// <summary>The state of an event, and for a live one what is left of it.</summary>
    public static (string Chip, string Count) FeedStatus(Ev one) => StateOf(one) switch
    {
        State.Upcoming => ("OPENS IN " + Span(SecondsToStart(one)), ""),
        State.Live => (LiveNow, one.HasEnd ? "ENDS IN " + Span(SecondsToEnd(one)) : "OPEN NOW"),
        State.Ended => ("ENDED", ""),
        _ => (QelServerClock.Known ? "WAITING ON THE SERVER" : NoTimeYet, ""),
    };

    /// <summary>"3 MAR  –  9 MAR   ·   ENDS IN 2D 05H".</summary>
    public static string FeedLine(Ev one)
    {
        var (state, count) = FeedStatus(one);
        if (StateOf(one) == State.Live)
        {
            if (one.HasEnd) state = count;
            if (HourLine(one) is { Length: > 0 } hours) state = hours;
        }
        return Dates(one) is { Length: > 0 } dates ? dates + Between + state : state;
    }

    /// <summary>For an event that is open only at some hours of each day: whether it is now, or when it is next.</summary>
    public static string HourLine(Ev one)
    {
        if (!QelServerClock.Known) return "";
        var now = DailyHours.MinuteOf(QelServerClock.ServerNow);
        DailyHours[] all = [.. one.hours.Select(DailyHours.Read).OfType<DailyHours>()];
        if (all.Length == 0) return "";
        // Of several that overlap the first counts; outside of all there is none.
        var left = all.Select(hours => hours.UntilClose(now)).FirstOrDefault(static left => left > 0);
        return left > 0 ? $"NOW  ·  {SpanMin(left)} LEFT" : "NEXT IN " + SpanMin(all.Min(hours => hours.UntilOpen(now)));
    }

    /// <summary>The same two texts for an entry of the calendar, which the server opens when it wants to.</summary>
    public static (string Chip, string Count) Status(QelAlmanac.Entry entry)
    {
        var now = QelServerClock.ServerNow;
        return QelServerClock.Known
            ? entry.IsEvent ? DailyStatus(entry, now) : SeasonStatus(entry, now)
            : entry.Live ? (LiveNow, "OPEN BY THE SERVER")
            : (NoTimeYet, entry.IsEvent ? "EVERY DAY " + entry.Hours : "");
    }

    static (string Chip, string Count) DailyStatus(QelAlmanac.Entry entry, DateTime now)
    {
        if (entry.Live) return (LiveNow, entry.InWindow(now) ? "ENDS IN " + Capitals(entry.MinutesToClose(now)) : "OPEN BY THE SERVER");
        if (entry.InWindow(now)) return ("WAITING ON THE SERVER", "ITS HOUR IS " + entry.Hours);
        var wait = entry.MinutesToOpen(now);
        var day = wait < DailyHours.Day - DailyHours.MinuteOf(now) ? "TODAY" : "TOMORROW";
        return ("OPENS IN " + Capitals(wait), $"{day} {QelAlmanac.Clock(entry.startMin)}");

        static string Capitals(int minutes) => QelAlmanac.Span(minutes).ToUpperInvariant();
    }

    static (string Chip, string Count) SeasonStatus(QelAlmanac.Entry entry, DateTime now)
    {
        if (entry.Live) return (LiveNow, "OPEN BY THE SERVER");
        if (entry.Dateless) return ("NO DATE", "THE SERVER OPENS IT WHEN IT OPENS IT");
        if (entry.Expected(now)) return ("ITS DAYS ARE HERE", $"{Days(now.Year, 0)}  ·  NOT OPENED BY THE SERVER");
        if (entry.Next(now.Date) is not { } next) return ("NOT PLACED", "NO DATE THIS YEAR");
        var away = (next - now.Date).Days;
        return (away == 1 ? "TOMORROW" : $"IN {away} DAYS", Days(next.Year, now.Year));

        string Days(int year, int readingYear) => QelAlmanac.Window(entry, year, readingYear).ToUpperInvariant();
    }
}
