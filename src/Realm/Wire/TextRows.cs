using System.Globalization;

namespace Realm;

/// <summary>Lists that travel as text: rows between ';', fields between '|', and within a field entries between ','.</summary>
public static class TextRows
{
    /// <summary>A flag is written as 1 or 0, a place as three fields.</summary>
    public static string Row(params object[] fields) => string.Join('|', fields.Select(Field));

    public static string Of<T>(IEnumerable<T> things, Func<T, string> row) => string.Join(';', things.Select(row));

    /// <summary>"12:3,40:1".</summary>
    public static string Counts(IEnumerable<(int Id, int Count)> items, char separator = ',') =>
        string.Join(separator, items.Select(static item => $"{item.Id}:{item.Count}"));

    /// <summary>A field of what a request says in its "data"; empty when there are fewer.</summary>
    public static string Word(this Properties request, int place) =>
        request.Need<string>("data").Split('|').ElementAtOrDefault(place) ?? "";

    /// <summary>The same as a number; 0 for what is none.</summary>
    public static long Number(this Properties request, int place) =>
        long.TryParse(request.Word(place), CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static long UnixMs(DateTime utc) => (utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    static string Field(object value) => value switch
    {
        bool flag => flag ? "1" : "0",
        Place place => Row(place.X, place.Y, place.Z),
        float number => number.ToString("0.##", CultureInfo.InvariantCulture),
        // A mark in somebody's wording would shift every field after it.
        string text => text.Replace('|', '/').Replace(';', ',').Replace('\n', ' '),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}
