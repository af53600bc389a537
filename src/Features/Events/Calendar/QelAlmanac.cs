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
    public static List<Entry> Events => Of(Kind.Event);

    public static List<Entry> Of(Kind kind) => [.. All.Where(entry => entry.kind == kind)];
}
