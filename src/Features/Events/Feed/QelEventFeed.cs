using System.Text;
using Selvane;

namespace Qel;

/// <summary>
/// The programme of live and coming events, from the web site. Reading it is what keeps it fresh. Until the site has answered, the last
/// programme that it sent holds, and on a new machine the one that the game brings.
/// </summary>
public static partial class QelEventFeed
{
    const int RefetchMinutes = 10, TimeoutSeconds = 12;
    const string Shipped = "QelEvents", CacheFile = "qel_events.json";

    static Feed? current;
    static bool isLoaded;
    static double? lastFetch;

    /// <summary>A new programme has come.</summary>
    public static event Action? Changed;

    /// <summary>Takes the place of the programme, which is then neither read nor fetched.</summary>
    public static Feed? ProbeFeed
    {
        get;
        set
        {
            if (value is not null) Prepare(value);
            field = value;
            TellChanged();
        }
    }

    /// <summary>The site has been asked and has not answered yet.</summary>
    public static bool IsFetching { get; private set; }

    /// <summary>Empty while no site is set.</summary>
    public static string Url => GameSite.Home is "" or GameSite.Placeholder ? "" : GameSite.Home + "/wp-json/qel/v1/events";

    public static Feed? Current
    {
        get
        {
            Ensure();
            return ProbeFeed ?? current;
        }
    }

    public static void Ensure()
    {
        if (ProbeFeed is not null) return;
        if (!isLoaded) LoadKept();
        if (IsFetching || Url.Length == 0 || Clock.RealTime - lastFetch < RefetchMinutes * 60) return;
        IsFetching = true;
        lastFetch = Clock.RealTime;
        _ = FetchFeed();
    }

    /// <summary>Forgets everything, as in a game that has just started.</summary>
    public static void ResetForProbe()
    {
        current = null;
        isLoaded = false;
        IsFetching = false;
        lastFetch = null;
        ReleaseBanners();
    }

    static void LoadKept()
    {
        isLoaded = true;
        var kept = Parse(ReadKept());
        var shipped = Parse(Resources.Load<string>(Shipped));
        var isOutdated = kept is not null && shipped is not null && string.CompareOrdinal(kept.rev, shipped.rev) < 0;
        if ((isOutdated ? shipped : kept ?? shipped) is { } feed) Adopt(feed);
    }

    static string? ReadKept()
    {
        try
        {
            return File.ReadAllText(Files.DataPath(CacheFile));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static async Task FetchFeed()
    {
        // Each minute has an address of its own, so that no cache on the way answers for the site.
        var minute = Clock.UtcNow.Ticks / TimeSpan.TicksPerMinute;
        var answer = await Web.Send(new($"{Url}?m={minute}") { Seconds = TimeoutSeconds });
        var feed = answer.Succeeded ? await Clock.KeepPaceWith(Task.Run(() => Parse(answer.Text))) : null;
        IsFetching = false;
        if (feed is null)
        {
            SelvaneLogger.LogDebugMessage($"[QEL EventFeed] {(answer.Succeeded ? "the site answered something that is not a feed" : "fetch failed: " + answer.Error)}");
            return;
        }
        Adopt(feed);
        Keep(feed);
        PruneBanners();
    }

    static void Adopt(Feed feed)
    {
        Prepare(feed);
        current = feed;
        _ = PrefetchBanners(feed);
        TellChanged();
    }

    static void Keep(Feed feed)
    {
        feed.fetchedAt = Clock.UtcNow.ToString("o");
        try
        {
            Files.Replace(Files.DataPath(CacheFile), Encoding.UTF8.GetBytes(Json.Write(feed, indented: false)));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            SelvaneLogger.LogDebugMessage($"[QEL EventFeed] the programme could not be kept: {exception.Message}");
        }
    }

    static void TellChanged() => Listeners.Tell("[QEL EventFeed] a listener threw", Changed);

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        Changed = null;
        ProbeFeed = null;
        ResetForProbe();
    }
}
