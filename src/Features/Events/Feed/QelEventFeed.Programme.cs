using Selvane;

namespace Qel;

// What is on, and what is written about it.
public static partial class QelEventFeed
{
    const long DayMs = 86_400_000, MinuteMs = 60_000;

    static readonly (long First, long Last) calendarMs =
        (DateTimeOffset.MinValue.ToUnixTimeMilliseconds(), DateTimeOffset.MaxValue.ToUnixTimeMilliseconds());

    /// <summary>In the order of the almanac: those that have ended come last. Sorted at each call.</summary>
    public static List<Ev> Events => Current is { events: { } all } feed && ForMe(feed)
        ? [.. all.OfType<Ev>().Where(static one => one.id.Length > 0 && one.name.Length > 0)
            .OrderBy(static one => StateOf(one) == State.Ended).ThenBy(static one => one.order).ThenBy(static one => one.startMs)]
        : [];

    /// <summary>The name of the festival whose looks the windows wear; empty for none.</summary>
    public static string Theme =>
        Current is { } feed && ForMe(feed) && !(QelServerClock.Known && QelServerClock.NowMs >= feed.themeEndMs) ? Norm(feed.theme) : "";

    public static long ThemeEndMs => Current?.themeEndMs ?? long.MaxValue;

    public static Ev? ById(string id) => id.Length == 0 ? null : Events.Find(one => one.id == id);

    /// <summary>The event that is the pass of the season.</summary>
    public static Ev? PassCard() => Events.Find(static one => one.track.Count > 0 && StateOf(one) != State.Ended
        && (one.kind == "pass" || Norm(one.door).Split(':')[0] == "pass"));

    public static bool ForMe(Feed feed) => feed.testers.Count == 0 || feed.testers.Exists(static tester => IsThePlayer(tester?.Trim()));

    public static State StateOf(Ev one)
    {
        if (!QelServerClock.Known) return State.Unknown;
        if (QelServerClock.NowMs >= one.endMs) return State.Ended;
        if (QelServerClock.NowMs < one.startMs) return State.Upcoming;
        return one.server.Length == 0 || ServerLists(one.server) ? State.Live : State.Unknown;
    }

    public static bool ServerLists(string name) => SelvaneGlobalEvents.Instance?.List.Any(running => Norm(running.name) == Norm(name)) ?? false;

    /// <summary>−1 where the event or the server has no time.</summary>
    public static double SecondsToStart(Ev one) => one.HasStart ? QelServerClock.SecondsTo(one.startMs) : -1;

    /// <inheritdoc cref="SecondsToStart"/>
    public static double SecondsToEnd(Ev one) => one.HasEnd ? QelServerClock.SecondsTo(one.endMs) : -1;

    /// <summary>"3 MAR  –  9 MAR", "FROM 3 MAR" or "UNTIL 9 MAR". An end at midnight belongs to the day before.</summary>
    public static string Dates(Ev one)
    {
        var (from, until) = ("", "");
        if (one.HasStart) from = Day(one.startMs, OffsetMinutes);
        if (one.HasEnd) until = Day((one.endMs + OffsetMinutes * MinuteMs) % DayMs == 0 ? one.endMs - MinuteMs : one.endMs, OffsetMinutes);
        if (from.Length == 0) return until.Length == 0 ? "" : $"UNTIL {until}";
        return until.Length == 0 ? $"FROM {from}" : from == until ? from : $"{from}  –  {until}";
    }

    /// <summary>"5 MAR", as a clock reads that is so many minutes ahead of UTC.</summary>
    public static string Day(long ms, int offsetMinutes) =>
        DateText.Day(DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(ms + offsetMinutes * MinuteMs, calendarMs.First, calendarMs.Last)).DateTime,
            "d MMM").ToUpperInvariant();

    /// <summary>"1D 01H", "01H 02M", and never less than "1M".</summary>
    public static string Span(double seconds) => seconds switch
    {
        < 0 => "",
        < 3600 => $"{Math.Max(1, (int)seconds / 60)}M",
        _ => QelServerClock.Span(seconds).ToUpperInvariant(),
    };

    /// <summary>Names and keys are compared so.</summary>
    public static string Norm(string? text) => text?.Trim().ToLowerInvariant() ?? "";

    static bool IsThePlayer(string? tester) => tester is [_, ..] && QelSafeClient.Player is { } player
        && (tester.Equals(player.Name, StringComparison.OrdinalIgnoreCase) || tester == $"{player.Oid}");
}
