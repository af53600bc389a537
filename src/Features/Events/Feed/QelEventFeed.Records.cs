using System.Globalization;

namespace Qel;

// The programme as the web site writes it.
public static partial class QelEventFeed
{
    /// <summary>The zone of the game's home, for as long as the server has not told its own.</summary>
    const int UsualOffsetMinutes = 480;
    const int DateLength = 10;

    public enum State { Unknown, Upcoming, Live, Ended }

    public sealed class Feed
    {
        /// <summary>When there are any, only these characters see the feed: by name or by id.</summary>
        public List<string?> testers = [];
        public List<Ev?>? events;
    }

    public sealed class Ev
    {
        public string id = "", name = "", tagline = "", starts = "", ends = "";
        /// <summary>The address of its picture.</summary>
        public string banner = "";
        /// <summary>The global event that must be running for it to be live.</summary>
        public string server = "";

        internal long startMs = long.MinValue, endMs = long.MaxValue;

        public bool HasStart => startMs != long.MinValue;
        public bool HasEnd => endMs != long.MaxValue;
    }

    /// <summary>A date in Unix milliseconds. One without a zone is read by the server's wall clock.</summary>
    public static long Ms(string iso, long none)
    {
        var text = iso.Trim();
        if (text.Length == 0) return none;
        if (!text.EndsWith('Z') && !text.Skip(DateLength).Any(static letter => letter is '+' or '-'))
        {
            var offset = TimeSpan.FromMinutes(QelServerClock.Known ? QelServerClock.TzOffsetMin : UsualOffsetMinutes);
            text += $@"{(offset < TimeSpan.Zero ? '-' : '+')}{offset:hh\:mm}";
        }
        return DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, out var moment) ? moment.ToUnixTimeMilliseconds() : none;
    }

    static void Prepare(Feed feed)
    {
        foreach (var one in feed.events!.OfType<Ev>()) (one.startMs, one.endMs) = (Ms(one.starts, long.MinValue), Ms(one.ends, long.MaxValue));
    }
}
