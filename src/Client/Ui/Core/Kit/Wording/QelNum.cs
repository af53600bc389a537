using System.Globalization;
using System.Text;

namespace Qel;

/// <summary>Writes amounts as 1,234,567, whatever the language of the player or the machine.</summary>
public static class QelNum
{
    const string Pattern = "#,0";
    static readonly NumberFormatInfo Fmt = NumberFormatInfo.InvariantInfo;

    public static string N(long value) => value.ToString(Pattern, Fmt);

    /// <summary>Rounded to a whole number, a half to the even one.</summary>
    public static string N(double value) => N((long)Math.Round(value));

    /// <summary>
    /// Puts separators into the long numbers of a sentence, but not into ids, fractions and words. Without any, the same text comes back.
    /// </summary>
    public static string Group(string text)
    {
        if (string.IsNullOrEmpty(text)) return text;
        StringBuilder? grouped = null;
        var copied = 0;
        for (var start = 0; start < text.Length; start++)
        {
            var end = start;
            while (end < text.Length && char.IsAsciiDigit(text[end])) end++;
            if (IsAmount(text, start, end))
            {
                grouped ??= new();
                for (var cut = start + (end - start - 1) % 3 + 1; cut < end; cut += 3)
                {
                    grouped.Append(text, copied, cut - copied).Append(',');
                    copied = cut;
                }
            }
            start = end;
        }
        return grouped?.Append(text, copied, text.Length - copied).ToString() ?? text;
    }

    static bool IsAmount(string text, int start, int end)
    {
        if (end - start < 4) return false;
        char before = start > 0 ? text[start - 1] : ' ', after = end < text.Length ? text[end] : ' ';
        return before is not ('#' or ',' or '.') && !char.IsLetter(before) && after != ',' && !char.IsLetter(after);
    }
}
