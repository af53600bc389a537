using Selvane;

namespace Qel;

/// <summary>
/// Lists that travel as text. What is empty or too short is left out, and no list is longer than <see cref="ReplyReader.MostRows"/>.
/// </summary>
public static class TextList
{
    public static int Int(string text) => text.AsInt() ?? 0;
    public static long Long(string text) => text.AsLong() ?? 0;

    public static IEnumerable<string> Split(string text, char separator) =>
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries).Take(ReplyReader.MostRows);

    /// <summary>The rows between ';' that have at least so many fields.</summary>
    public static IEnumerable<TextRow> Rows(string text, int fields) =>
        Split(text, ';').Select(static row => new TextRow(row)).Where(row => row.Count >= fields);

    /// <summary>The rows of a catalogue's lines that begin with a letter and ':'.</summary>
    public static IEnumerable<TextRow> Rows(string catalogue, char kind, int fields) =>
        Split(catalogue, '\n').Where(line => line is [var letter, ':', ..] && letter == kind).SelectMany(line => Rows(line[2..], fields));

    /// <summary>Entries of a number, ':' and the rest.</summary>
    public static IEnumerable<(int Number, string Text)> Pairs(string text, char separator) =>
        from entry in Split(text, separator)
        let colon = entry.IndexOf(':')
        where colon > 0
        select (Int(entry[..colon]), entry[(colon + 1)..]);

    /// <summary>Entries of an item, ':' and how many, whatever the numbers are.</summary>
    public static IEnumerable<(int tid, int count)> Items(string text, char separator = ',') =>
        Pairs(text, separator).Select(static pair => (pair.Number, Int(pair.Text)));
}
