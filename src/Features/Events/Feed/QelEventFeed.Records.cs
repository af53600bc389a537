using System.Globalization;

namespace Qel;

// The programme as the web site writes it. What a text leaves out is empty, 0 or false.
public static partial class QelEventFeed
{
    /// <summary>The zone of the game's home, for as long as the server has not told its own.</summary>
    const int UsualOffsetMinutes = 480;
    const int DateLength = 10;
    /// <summary>No almanac is so thick. What comes after it is dropped, so that no list holds up a frame.</summary>
    const int MostEvents = 200;

    public enum State { Unknown, Upcoming, Live, Ended }

    public sealed class Feed
    {
        /// <summary>Of two feeds the one whose revision sorts later, letter by letter, is the newer.</summary>
        public string rev = "";
        public string theme = "", themeName = "", themeLine = "", themeEnds = "";
        /// <summary>When there are any, only these characters see the feed: by name or by id.</summary>
        public List<string?> testers = [];
        public List<Ev?>? events;
        /// <summary>When the site sent it.</summary>
        public string fetchedAt = "";

        internal long themeEndMs = long.MaxValue;
    }

    public sealed class Ev
    {
        public string id = "";
        /// <summary>The player has seen an event only in a revision no older than this.</summary>
        public int rev;
        /// <summary>"pass", "item", "shop", "login", "map", "loot" or "rerun"; any other is a plain event.</summary>
        public string kind = "";
        public string name = "", kicker = "", tagline = "", body = "", starts = "", ends = "";
        /// <summary>The address of its picture.</summary>
        public string banner = "";
        /// <summary>Names a picture that the game brings.</summary>
        public string art = "";
        /// <summary>The global event that must be running for it to be live.</summary>
        public string server = "";
        public bool popup;
        /// <summary>Where its button leads: a kind, and after ':' which one.</summary>
        public string door = "";
        public string doorLabel = "";
        /// <summary>The track of <see cref="QelEvGift"/> that belongs to it.</summary>
        public string gift = "";
        public List<string> steps = [], stepIcons = [];
        public List<Reward> rewards = [];
        public string note = "", boost = "", boostLabel = "";
        public List<Mission> missions = [];
        public List<Milestone> track = [];
        public int order;
        public string group = "";
        /// <summary>The item that is collected and traded in; 0 for none.</summary>
        public int token;
        public List<Tier> tiers = [];
        public List<string> hours = [];
        public string taskTitle = "";
        public Calendar calendar = new();

        internal long startMs = long.MinValue, endMs = long.MaxValue;

        public bool HasStart => startMs != long.MinValue;
        public bool HasEnd => endMs != long.MaxValue;
    }

    /// <summary>An item, else a currency, else nothing.</summary>
    public sealed class Reward
    {
        public int item, cur;
        public long count;
        public string label = "";

        public bool Pays => item > 0 || cur > 0;
    }

    public sealed class Mission
    {
        public string label = "", from = "", kind = "";
        public int points, target;
    }

    public sealed class Tier
    {
        public int count;
        public List<Reward> rewards = [];
        public string label = "";
    }

    public sealed class Milestone
    {
        public int level;
        public Reward free = new(), paid = new();
    }

    /// <summary>The additional rewards of one day.</summary>
    public sealed class GiftDay
    {
        public int day;
        public List<Reward> rewards = [];
    }

    public sealed class Calendar
    {
        public int days;
        public string label = "", prizeNote = "";
        public List<Reward> every = [], inside = [];
        public List<GiftDay> extra = [];
        public Reward prize = new();
    }

    /// <summary>A date in Unix milliseconds. One without a zone is read by the server's wall clock.</summary>
    public static long Ms(string iso, long none)
    {
        var text = iso.Trim();
        if (text.Length == 0) return none;
        if (!text.EndsWith('Z') && !text.Skip(DateLength).Any(static letter => letter is '+' or '-'))
        {
            var offset = TimeSpan.FromMinutes(OffsetMinutes);
            text += $@"{(offset < TimeSpan.Zero ? '-' : '+')}{offset:hh\:mm}";
        }
        return DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, out var moment) ? moment.ToUnixTimeMilliseconds() : none;
    }

    static int OffsetMinutes => QelServerClock.Known ? QelServerClock.TzOffsetMin : UsualOffsetMinutes;

    /// <summary>Null for what is no feed, such as the page of a proxy. For any thread.</summary>
    public static Feed? Parse(string? text)
    {
        if (text is null || !text.AsSpan().TrimStart().StartsWith('{')) return null;
        return GameSite.TryRead(text, out Feed? feed, out _) && feed.events is not null ? feed : null;
    }

    static void Prepare(Feed feed)
    {
        var events = feed.events!;
        if (events.Count > MostEvents) events.RemoveRange(MostEvents, events.Count - MostEvents);
        feed.themeEndMs = Ms(feed.themeEnds, long.MaxValue);
        foreach (var one in events.OfType<Ev>())
        {
            one.startMs = Ms(one.starts, long.MinValue);
            one.endMs = Ms(one.ends, long.MaxValue);
            DropGaps(one);
        }
    }

    /// <summary>The mapping leaves the nulls of a list in it.</summary>
    static void DropGaps(Ev one)
    {
        Drop(one.steps);
        Drop(one.stepIcons);
        Drop(one.hours);
        Drop(one.rewards);
        Drop(one.missions);
        Drop(one.track);
        Drop(one.tiers);
        Drop(one.calendar.every);
        Drop(one.calendar.inside);
        Drop(one.calendar.extra);
        foreach (var tier in one.tiers) Drop(tier.rewards);
        foreach (var day in one.calendar.extra) Drop(day.rewards);

        static void Drop<T>(List<T> list) where T : class => list.RemoveAll(static entry => entry is null);
    }
}
