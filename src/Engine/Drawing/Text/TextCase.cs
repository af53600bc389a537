namespace Diya;

/// <summary>In which letters a text is shown, whatever it was written in.</summary>
public enum TextCase : byte
{
    None,
    Uppercase,
    /// <summary>As any other title, also where all was written in capitals: "ROAD TO THE LAKE II" becomes "Road to the Lake II".</summary>
    Title,
}

public static class TextCases
{
    /// <summary>The game's own abbreviations, which stay in capitals within a title.</summary>
    public static readonly HashSet<string> Abbreviations = [];

    /// <summary>Words that are small within a title.</summary>
    static readonly HashSet<string> small = new(StringComparer.OrdinalIgnoreCase)
        { "a", "an", "and", "at", "by", "for", "from", "in", "of", "on", "or", "the", "to", "with" };

    /// <summary>A name is no title: it stands as its owner wrote it.</summary>
    internal static TextCase For(this TextCase letters, bool isName) => isName && letters == TextCase.Title ? TextCase.None : letters;

    /// <summary>The text in these letters. Each stays at its place, so that what is known of places in the text still holds.</summary>
    internal static string Write(this TextCase letters, string text) => letters switch
    {
        TextCase.Uppercase => text.ToUpperInvariant(),
        TextCase.Title when IsInCapitals(text) => WriteTitle(text),
        _ => text,
    };

    /// <summary>The sign of a number of things does not count: "MAKE 6 x SMALL AMRITA".</summary>
    static bool IsInCapitals(string text)
    {
        for (var i = 0; i < text.Length; i++)
            if (char.IsLower(text[i]) && !(text[i] == 'x' && !IsLetterAt(text, i - 1) && !IsLetterAt(text, i + 1))) return false;
        return true;
    }

    static bool IsLetterAt(string text, int place) => place >= 0 && place < text.Length && char.IsLetter(text[place]);

    static string WriteTitle(string text) => string.Create(text.Length, text, static (shown, text) =>
    {
        text.CopyTo(shown);
        var isFirst = true;
        int to;
        for (var from = 0; from < text.Length; from = to)
        {
            for (to = from; to < text.Length && (char.IsLetter(text[to]) || text[to] is '\'' or '’');) to++;
            if (to == from)
            {
                // "UPGRADE? THE ITEM CAN BREAK" has two beginnings.
                isFirst |= Ends(text[to++]);
                continue;
            }
            var word = text[from..to];
            var capitals = isFirst || !small.Contains(word) || IsLast(text, to) ? 1 : 0;
            if (!StaysInCapitals(word)) word.AsSpan(capitals).ToLowerInvariant(shown[(from + capitals)..to]);
            isFirst = false;
        }
    });

    static bool Ends(char sign) => sign is '.' or '!' or '?' or ':' or '·';

    /// <summary>Whether a title, or one of its sentences, says nothing more from there on: "How Many Go In?".</summary>
    static bool IsLast(string text, int from)
    {
        while (from < text.Length && !char.IsLetterOrDigit(text[from]))
            if (Ends(text[from++])) return true;
        return from == text.Length;
    }

    /// <summary>Numbers such as "II", and what cannot be spoken as a word.</summary>
    static bool StaysInCapitals(string word) =>
        Abbreviations.Contains(word) || !word.AsSpan().ContainsAnyExcept("IVX") || word.Length > 1 && !word.AsSpan().ContainsAny("AEIOUYÁÉÍÓÚ");
}
