namespace Qel;

public static partial class QelAlmanac
{
    /// <summary>How many years ahead a season is looked for: one with a leap day has to be found too.</summary>
    const int YearsAhead = 6;

    /// <summary>A season, an observance, or an event that opens on its map at the same hours every day.</summary>
    public sealed class Entry
    {
        public Kind kind;
        public string key = "", name = "", badge = "", feast = "", line = "";

        /// <summary>The day on which it opens every year; 0 when it has none.</summary>
        public int month, day;
        public int days;
        /// <summary>Its openings in a calendar that is not ours, the first one first. They take the place of month and day.</summary>
        public List<DateTime> anchors = [];

        public string region = "", place = "", hook = "", art = "";
        public int instance;
        /// <summary>Its hours, in minutes after midnight.</summary>
        public int startMin, endMin;
        public List<Step> steps = [];
        public List<Reward> rewards = [];

        /// <summary>The server says that it runs.</summary>
        public bool Live { get; internal set; }

        public bool IsEvent => kind == Kind.Event;
        public bool Dateless => !IsEvent && month == 0 && anchors.Count == 0;

        public DateTime? Opens(int year)
        {
            if (anchors.Count > 0) return anchors.Cast<DateTime?>().FirstOrDefault(anchor => anchor!.Value.Year == year);
            if (month == 0 || year < DateTime.MinValue.Year || year > DateTime.MaxValue.Year) return null;
            return new(year, month, Math.Min(day, DateTime.DaysInMonth(year, month)));
        }

        /// <summary>The last second of its last day.</summary>
        public DateTime? Closes(int year) =>
            Opens(year) is { } opens ? opens.AddDays(Math.Min(Math.Max(1, days), (DateTime.MaxValue - opens).Days)).AddSeconds(-1) : null;

        /// <summary>Whether its days are here. One that opened in December may still run in January.</summary>
        public bool Expected(DateTime serverNow) => IsOn(serverNow, serverNow.Year - 1) || IsOn(serverNow, serverNow.Year);

        /// <summary>Its first opening from a day on.</summary>
        public DateTime? Next(DateTime from)
        {
            for (var year = from.Year; year <= from.Year + YearsAhead; year++)
                if (Opens(year) is { } opens && opens >= from.Date) return opens;
            return null;
        }

        public bool InWindow(DateTime worldNow) => IsEvent && Daily.Holds(DailyHours.MinuteOf(worldNow));

        /// <summary>0 while it is open, and −1 for what has no hours.</summary>
        public int MinutesToOpen(DateTime worldNow) => IsEvent ? Daily.UntilOpen(DailyHours.MinuteOf(worldNow)) : -1;

        /// <summary>0 while it is closed.</summary>
        public int MinutesToClose(DateTime worldNow) => IsEvent ? Daily.UntilClose(DailyHours.MinuteOf(worldNow)) : 0;

        /// <summary>"22:00 – 00:00"</summary>
        public string Hours => IsEvent ? $"{Clock(startMin)} – {Clock(endMin)}" : "";

        DailyHours Daily => new(startMin, endMin);

        bool IsOn(DateTime now, int year) => Opens(year) <= now && now <= Closes(year);
    }
}
