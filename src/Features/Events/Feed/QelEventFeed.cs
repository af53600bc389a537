using Selvane;

namespace Qel;

/// <summary>The programme of live and coming events, from the web site. Reading it is what keeps it fresh.</summary>
public static partial class QelEventFeed
{
    const int RefetchMinutes = 10, TimeoutSeconds = 12;

    static Feed? current;
    static double? lastFetch;

    /// <summary>A new programme has come.</summary>
    public static event Action? Changed;

    public static string Url => GameSite.Home + "/wp-json/qel/v1/events";

    public static Feed? Current
    {
        get
        {
            Ensure();
            return current;
        }
    }

    public static void Ensure()
    {
        if (Clock.RealTime - lastFetch < RefetchMinutes * 60) return;
        lastFetch = Clock.RealTime;
        _ = FetchFeed();
    }

    public static bool ForMe(Feed feed) => feed.testers.Count == 0 || feed.testers.Exists(static tester => IsThePlayer(tester?.Trim()));

    public static State StateOf(Ev one)
    {
        if (!QelServerClock.Known) return State.Unknown;
        if (QelServerClock.NowMs >= one.endMs) return State.Ended;
        if (QelServerClock.NowMs < one.startMs) return State.Upcoming;
        return one.server.Length == 0 || ServerLists(one.server) ? State.Live : State.Unknown;
    }

    public static bool ServerLists(string name) =>
        SelvaneGlobalEvents.Instance?.List.Any(running => running.name.Trim().Equals(name.Trim(), StringComparison.OrdinalIgnoreCase)) ?? false;

    /// <summary>−1 where the event or the server has no time.</summary>
    public static double SecondsToStart(Ev one) => one.HasStart ? QelServerClock.SecondsTo(one.startMs) : -1;

    /// <inheritdoc cref="SecondsToStart"/>
    public static double SecondsToEnd(Ev one) => one.HasEnd ? QelServerClock.SecondsTo(one.endMs) : -1;

    /// <summary>"1D 01H", "01H 02M", and never less than "1M".</summary>
    public static string Span(double seconds) => seconds switch
    {
        < 0 => "",
        < 3600 => $"{Math.Max(1, (int)seconds / 60)}M",
        _ => QelServerClock.Span(seconds).ToUpperInvariant(),
    };

    static bool IsThePlayer(string? tester) => tester is [_, ..] && QelSafeClient.Player is { } player
        && (tester.Equals(player.Name, StringComparison.OrdinalIgnoreCase) || tester == $"{player.Oid}");

    static async Task FetchFeed()
    {
        // Each minute has an address of its own, so that no cache on the way answers for the site.
        var minute = Clock.UtcNow.Ticks / TimeSpan.TicksPerMinute;
        var answer = await Web.Send(new($"{Url}?m={minute}") { Seconds = TimeoutSeconds });
        if (!answer.Succeeded || !GameSite.TryRead(answer, out Feed? feed, out _) || feed.events is null) return;
        Prepare(feed);
        current = feed;
        Changed?.Invoke();
    }

    [OnLoad(LoadPhase.Reset, -100)]
    static void Reset()
    {
        (current, lastFetch, Changed) = (null, null, null);
        banners.Clear();
    }
}
