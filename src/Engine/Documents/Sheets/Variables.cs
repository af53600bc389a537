namespace Diya;

/// <summary>The custom properties that hold for an element: its own and, behind them, those of the elements above.</summary>
sealed class Variables(Dictionary<string, string> own, Variables? above)
{
    public static readonly Variables None = new([], null);

    public string? Find(string name) => own.TryGetValue(name, out var text) ? text : above?.Find(name);

    /// <summary>A text with every <c>var(--name)</c> and <c>var(--name, otherwise)</c> replaced.</summary>
    public string Fill(string text, int depth = 0)
    {
        if (depth > 16) throw new FormatException("its variables refer to one another in a circle");
        for (var start = text.IndexOf("var(", StringComparison.Ordinal); start >= 0; start = text.IndexOf("var(", start, StringComparison.Ordinal))
        {
            var end = Closing(text, start + 3);
            var inside = text[(start + 4)..end];
            var comma = inside.IndexOf(',');
            var name = (comma < 0 ? inside : inside[..comma]).Trim();
            var value = Find(name) ?? (comma < 0 ? throw new FormatException($"there is no variable \"{name}\"") : inside[(comma + 1)..].Trim());
            text = text[..start] + Fill(value, depth + 1) + text[(end + 1)..];
        }
        return text;
    }

    /// <summary>The same for code that asks on its own: null when it refers to nothing.</summary>
    public string? TryFill(string text)
    {
        if (!text.Contains("var(", StringComparison.Ordinal)) return text;
        try
        {
            return Fill(text);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    static int Closing(string text, int open)
    {
        var depth = 0;
        for (var i = open; i < text.Length; i++)
        {
            if (text[i] == '(') depth++;
            if (text[i] == ')' && --depth == 0) return i;
        }
        throw new FormatException("a bracket is not closed");
    }
}
