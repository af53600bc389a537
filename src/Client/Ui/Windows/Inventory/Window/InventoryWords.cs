using System.Globalization;

namespace Qel;

/// <summary>How the inventory window spells names and numbers.</summary>
static class InventoryWords
{
    static readonly string[] numerals = ["I", "II", "III", "IV", "V", "VI"];

    /// <summary>"I" for 0.</summary>
    public static string Roman(int index) => numerals[Math.Clamp(index, 0, numerals.Length - 1)];

    /// <summary>"Main Hand" for "MAIN HAND".</summary>
    public static string Title(string? text) => CultureInfo.InvariantCulture.TextInfo.ToTitleCase(text?.Trim().ToLowerInvariant() ?? "");

    /// <summary>The server's text, safe to be shown; or our own words when it has written nothing.</summary>
    public static string Or(string theirs, string ours) => theirs.Length > 0 ? RichText.Escape(theirs) : ours;

    /// <summary>Of the first two words.</summary>
    public static string Initials(string name)
    {
        var letters = name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Take(2).Select(word => word.EnumerateRunes().First());
        return string.Concat(letters) is { Length: > 0 } initials ? initials.ToUpperInvariant() : "?";
    }

    public static string ShortCount(int count) => count < 10_000 ? $"{count:N0}" : $"{count / 1e3:0.#}K";

    public static string ShortPrice(long price) => price switch
    {
        >= 1_000_000_000 => $"{price / 1e9:0.#}B",
        >= 1_000_000 => $"{price / 1e6:0.#}M",
        >= 10_000 => $"{price / 1e3:0.#}K",
        _ => $"{price:N0}",
    };
}
