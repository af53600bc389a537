using System.Globalization;

namespace Diya;

/// <summary>Where a line of text may end: after spaces and hyphens, and between Chinese or Japanese characters unless custom forbids it.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；！？）］｝〕〉》」』】〗〙’”ー々ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ…‥,.!?)]}:;%°»›";
    const string NeverLast = "（［｛〔〈《「『【〖〘‘“([{$£¥«‹";

    public static bool MayBreakBefore(ReadOnlySpan<char> text, int index)
    {
        if (index <= 0 || index >= text.Length) return false;
        char before = text[index - 1], after = text[index];
        if (IsSpace(after) || char.IsLowSurrogate(after)) return false;
        if (IsSpace(before)) return index < 2 || !BelongTogether(text[index - 2], text[index..]);
        if (before == '\u200B') return true;
        if (before is '-' or '–' or '—' or '\u2010') return index > 1 && char.IsLetterOrDigit(text[index - 2]) && char.IsLetter(after);
        if (!IsIdeograph(before) && !IsIdeograph(after)) return false;
        return !NeverFirst.Contains(after) && !NeverLast.Contains(before)
            && CharUnicodeInfo.GetUnicodeCategory(after) is not (UnicodeCategory.NonSpacingMark
                or UnicodeCategory.Format or UnicodeCategory.EnclosingMark);
    }

    /// <summary>« A name » keeps its marks, and 21 d 11 h its units.</summary>
    static bool BelongTogether(char before, ReadOnlySpan<char> after)
    {
        if (before is '«' or '‹' || after[0] is '»' or '›') return true;
        if (!char.IsAsciiDigit(before)) return false;
        int end = 0;
        while (end < after.Length && char.IsLetter(after[end])) end++;
        return end == 1 && char.ToLowerInvariant(after[0]) is 'd' or 'h' or 'm' or 's'
            || after[..end].Equals("min", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>A space at which a line may end; it then hangs over the edge unseen.</summary>
    public static bool IsSpace(char character) => character is ' ' or '\t' or '\u3000';

    /// <summary>
    /// Characters that are written without spaces between words. The rarer ones lie beyond 16 bits, in high surrogates D840 and up.
    /// </summary>
    static bool IsIdeograph(char character) =>
        character is >= '\u2E80' and <= '\u9FFF'
        or >= '\uF900' and <= '\uFAFF' or >= '\uFF01' and <= '\uFF9F' or >= '\uD840' and <= '\uD88F' or >= '\uDC00' and <= '\uDFFF';
}
