/*
 * Fetches the feed of releases, keeps the last good one in memory and in a cache file, and tells
 * listeners through Changed. OnCreated loads the cache; Refresh then starts Fetch, which ends in
 * Accept for a usable feed or in Settle for a failure. Current, Now, FetchedAt and LastError are
 * shared by these steps, so they are set before Raise lets listeners read them.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Qel;

/// <summary>The notes of the game's releases: fetched from the web site, and kept on the device for when that cannot be reached.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelPatchNotes : Component
{
    const string PrefSeen = "Qel.Notes.SeenVersion";

    public string feedUrl = GameSite.Home + "/wp-json/qel/v1/patch-notes";
    public float staleAfterHours = 24;
    public int timeoutSeconds = 8;

    public static QelPatchNotes? Instance { get => field.Live(); private set; }

    /// <summary>The state, the notes or what was read of them.</summary>
    public event Action? Changed;

    public Feed? Current { get; private set; }
    public State Now { get; private set; } = State.Empty;
    /// <summary>In local time.</summary>
    public DateTime? FetchedAt { get; private set; }
    public string? LastError { get; private set; }

    public static string CachePath => Files.DataPath("qel_patchnotes.json");

    public IReadOnlyList<Release> Releases => Current?.releases ?? [];
    /// <summary>
    /// Compares for difference, not for order: whichever version stands first counts as unread
    /// until MarkSeen has stored that same text.
    /// </summary>
    public bool HasUnread => Releases is [var newest, ..] && newest.version != Preferences.GetText(PrefSeen);
    /// <summary>
    /// Without a known time of fetching the notes count as stale. Exactly 24 hours is still fresh
    /// under the default limit.
    /// </summary>
    public bool IsStale => FetchedAt is not { } then || (Clock.Now - then).TotalHours > staleAfterHours;

    /// <summary>Takes the place of a fetch that is still under way.</summary>
    public void Refresh()
    {
        if (!IsActive) return;
        StopRoutines();
        StartRoutine(Fetch());
    }

    public void MarkSeen()
    {
        if (Releases is not [var newest, ..]) return;
        Preferences.Set(PrefSeen, newest.version);
        Preferences.Save();
        Raise();
    }

    /// <summary>
    /// The arms are tried from the top, each relying on those before it. 45 minutes gives "45
    /// minutes ago", 47 hours has Days 1 and gives "yesterday", 48 hours gives "2 days ago". A time
    /// ahead of the clock falls under "just now".
    /// </summary>
    public string Age() => (Clock.Now - FetchedAt) switch
    {
        null => "never",
        { TotalMinutes: < 2 } => "just now",
        { TotalHours: < 1 } age => $"{age.Minutes} minutes ago",
        { Days: 0 } age => $"{InWords.Counted(age.Hours, "hour")} ago",
        { Days: 1 } => "yesterday",
        { } age => $"{age.Days} days ago",
    };

    public void Raise() => Changed?.Invoke();

    protected override void OnCreated()
    {
        // A second instance leaves before it can take over Instance or read the cache.
        if (Instance is not null)
        {
            Destroy();
            return;
        }
        Instance = this;
        LoadCache();
    }

    IEnumerable<Wait?> Fetch()
    {
        LastError = null;
        if (feedUrl.Length == 0)
        {
            Settle("No patch-notes feed is configured on this build.");
            yield break;
        }
        // Loading is for a device with nothing to show. With a copy held, the earlier state stays
        // until the answer is in.
        if (Current is null) Now = State.Loading;
        Raise();

        var asking = Web.Send(new(feedUrl) { Seconds = Math.Max(1, timeoutSeconds) });
        yield return Wait.Task(asking);
        var answer = asking.Result;
        // A status and its code tell a player nothing.
        if (answer.Error.Length > 0) Settle("");
        else if (!GameSite.TryRead(answer, out Feed? feed, out var fault)) Settle(fault);
        else if (feed.releases is null) Settle("The server answered, but not with notes.");
        else Accept(feed);
    }

    /// <summary>A failure never costs the copy that is held.</summary>
    void Settle(string error)
    {
        LastError = error;
        Now = Current is null ? State.Empty : State.Stale;
        Raise();
    }

    void Accept(Feed feed)
    {
        // Current and feed are the same object, so the file written below has neither the null
        // releases nor an old time stamp.
        Current = WithoutGaps(feed);
        FetchedAt = Clock.Now;
        Now = State.Live;
        feed.fetchedAt = FetchedAt.Value.ToString("o", CultureInfo.InvariantCulture);
        WithCache(() => Files.Replace(CachePath, Encoding.UTF8.GetBytes(Json.Write(feed))));
        Raise();
    }

    void LoadCache() => WithCache(() =>
    {
        // A missing file or one without releases leaves the state at Empty.
        if (!File.Exists(CachePath) || WithoutGaps(Json.Read<Feed>(File.ReadAllText(CachePath))) is not { releases.Count: > 0 } feed) return;
        Current = feed;
        FetchedAt = DateTime.TryParse(feed.fetchedAt, CultureInfo.InvariantCulture, out var then) ? then : null;
        Now = IsStale ? State.Stale : State.Live;
    });

    void WithCache(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            // A failed write leaves the fetched notes in use and just records the message.
            // Exceptions of other kinds pass through.
            LastError = failure.Message;
        }
    }

    static Feed WithoutGaps(Feed feed)
    {
        feed.releases?.RemoveAll(static release => release is null);
        return feed;
    }
}
