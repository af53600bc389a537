namespace Qel;

/// <summary>The calendar that the game brings along: its seasons, its observances and the daily events of its maps.</summary>
public static partial class QelAlmanac
{
    public enum Kind { Season, Dated, Event }

    /// <summary>One thing to do, with the key of a small picture.</summary>
    public sealed record Step(string icon, string text);

    /// <summary>An item, or an amount of a currency, by its id.</summary>
    public sealed record Reward(string kind, int id, long amount, string label)
    {
        public bool IsItem => kind == "item";
    }

    static List<Entry>? all;

    /// <summary>In the order of the text.</summary>
    public static IReadOnlyList<Entry> All => all ??= Read();

    public static List<Entry> Seasonal => Of(Kind.Season);
    public static List<Entry> Dated => Of(Kind.Dated);
    public static List<Entry> Events => Of(Kind.Event);

    public static List<Entry> Of(Kind kind) => [.. All.Where(entry => entry.kind == kind)];
    public static Entry? ByKey(string key) => All.FirstOrDefault(entry => entry.key == key);

    /// <summary>The next seasons to open, from tomorrow on.</summary>
    public static List<(Entry Entry, DateTime Opens)> Upcoming(DateTime serverNow, int count) =>
        [.. Dates(entry => serverNow.Date < DateTime.MaxValue.Date ? entry.Next(serverNow.Date.AddDays(1)) : null).Take(count)];

    /// <summary>The seasons without a day in a year.</summary>
    public static List<Entry> Unplaced(int year) => [.. Seasonal.Where(entry => entry.Opens(year) is null)];

    static IEnumerable<(Entry Entry, DateTime Opens)> Dates(Func<Entry, DateTime?> find) =>
        from entry in Seasonal
        let opens = find(entry)
        where opens is not null
        orderby opens
        select (entry, opens.Value);
}
