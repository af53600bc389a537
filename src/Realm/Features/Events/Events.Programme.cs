namespace Realm;

// The web site's list of what runs and what is coming, from the same table by which the realm gives.
public sealed partial class Events
{
    const string Ok = "Ok", FeedPath = "/wp-json/qel/v1/events";

    readonly Happening[] programme;

    /// <summary>Nothing goes on in the bare realm.</summary>
    IEnumerable<Happening> Programme => IsInhabited ? programme : [];

    bool IsLive(Happening one) =>
        one is { From: <= 0, Until: > 0 } && (one.Server.Length == 0 || Running.Any(running => running.Name == one.Server));

    [Route("GET", FeedPath)]
    SiteAnswer Publish(SiteRequest request) => SiteAnswer.Json(new { rev = "1", events = Programme.Select(Describe) });

    object Describe(Happening one)
    {
        var (entry, gift) = (one.Entry, one.Gift);
        return new
        {
            id = one.Code, name = one.Name, tagline = entry.Text("tagline"), server = one.Server,
            starts = StartOf(one.From), ends = StartOf(one.Until),
            gift = gift is null ? "" : one.Code, rewards = (gift?.Usual ?? one.Rewards).Select(static good => good.ForSite),
            calendar = gift?.ForSite(entry.Text("calendar")),
        };
    }

    /// <summary>Of a day counted from today.</summary>
    DateTime StartOf(int day) => Clock.Today.AddDays(day).ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc);

    static long UnixMs(DateTime utc) => (utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
    static int Flag(bool yes) => yes ? 1 : 0;
}
