using System.Text.RegularExpressions;

namespace Qel;

/// <summary>A sentence of the server with open places, "{0} has slain {1}", and how another language says it.</summary>
sealed partial class AnnouncementPattern
{
    /// <summary>With fewer fixed letters in one piece, a pattern would fit sentences that it was not meant for.</summary>
    const int ShortestAnchor = 4;

    const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    /// <summary>The fixed words before, between and behind the slots.</summary>
    readonly string[] pieces;
    readonly int[] slots;

    AnnouncementPattern(string english, string say)
    {
        pieces = Placeholder.Split(english);
        slots = [.. Placeholder.Matches(english).Select(slot => slot.ValueSpan[1] - '0')];
        Say = say;
    }

    /// <summary>The translation, with its placeholders.</summary>
    public string Say { get; }

    [GeneratedRegex(@"\{[0-9]\}")]
    public static partial Regex Placeholder { get; }

    public static AnnouncementPattern? Of(string english, string say) =>
        new AnnouncementPattern(english, say) is { slots.Length: > 0 } pattern && pattern.pieces.Any(piece => piece.Trim().Length >= ShortestAnchor)
            ? pattern
            : null;

    /// <summary>
    /// Finds the words in the slots, by their numbers; null when the text is another sentence. Each slot takes as little as it can, but at least one
    /// letter. That leaves the most for those behind it, so one walk from the left decides, however the text was made.
    /// </summary>
    public string?[]? Match(string text)
    {
        if (!text.StartsWith(pieces[0], AnyCase) || !text.EndsWith(pieces[^1], AnyCase)) return null;
        var values = new string?[10];
        int at = pieces[0].Length, end = text.Length - pieces[^1].Length;
        for (var i = 0; i < slots.Length; i++)
        {
            if (at >= end) return null;
            var next = i == slots.Length - 1 ? end : text.IndexOf(pieces[i + 1], at + 1, end - at - 1, AnyCase);
            if (next < 0) return null;
            values[slots[i]] = text[at..next];
            at = next + pieces[i + 1].Length;
        }
        return values;
    }
}
