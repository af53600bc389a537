using System.Globalization;
using System.Text;

namespace Diya;

/// <summary>
/// Reads the tags <c>&lt;b&gt; &lt;i&gt; &lt;u&gt; &lt;color=#RRGGBB&gt; &lt;size=30&gt; &lt;link="name"&gt;</c>. What is no tag, or has no end, shows as it stands.
/// </summary>
public static class RichText
{
    record struct Mark(int Start, int End, TextTag Tag, bool Closes, int Partner, Colour Colour, float Size, string? Link);

    /// <summary>Makes a text from outside harmless: its angle brackets become look-alikes.</summary>
    public static string Escape(string text) => text.Replace('<', '‹').Replace('>', '›');

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text) => Read(text, 1, []);

    internal static string Read(string text, float size, List<TextSpan> spans)
    {
        var open = text.IndexOf('<');
        if (open < 0) return text;
        var marks = new List<Mark>();
        for (; open >= 0; open = text.IndexOf('<', open + 1))
        {
            var end = text.IndexOf('>', open);
            if (end < 0) break;
            if (ReadMark(text, open, end + 1, size) is not { } mark) continue;
            if (!mark.Closes) marks.Add(mark);
            else if (marks.FindLastIndex(other => other.Tag == mark.Tag && !other.Closes && other.Partner < 0) is >= 0 and var first)
            {
                marks[first] = marks[first] with { Partner = marks.Count };
                marks.Add(mark with { Partner = first });
            }
            open = end;
        }
        return WithoutMarks(text, marks, spans);
    }

    static string WithoutMarks(string text, List<Mark> marks, List<TextSpan> spans)
    {
        var shown = new StringBuilder(text.Length);
        Span<int> places = marks.Count <= 256 ? stackalloc int[marks.Count] : new int[marks.Count];
        var from = 0;
        for (var i = 0; i < marks.Count; i++)
        {
            var mark = marks[i];
            if (mark.Partner < 0) continue;
            shown.Append(text, from, mark.Start - from);
            places[i] = shown.Length;
            from = mark.End;
        }
        shown.Append(text, from, text.Length - from);
        // In the order of their beginnings, so that inner tags come after outer ones.
        for (var i = 0; i < marks.Count; i++)
            if (marks[i] is { Closes: false, Partner: >= 0 } mark)
                spans.Add(new(places[i], places[mark.Partner], mark.Tag, mark.Colour, mark.Size, mark.Link));
        return shown.ToString();
    }

    static Mark? ReadMark(string text, int start, int end, float size)
    {
        var inside = text.AsSpan(start + 1, end - start - 2);
        var closes = inside.StartsWith("/");
        if (closes) inside = inside[1..];
        var equals = inside.IndexOf('=');
        var name = (equals < 0 ? inside : inside[..equals]).Trim();
        var value = equals < 0 ? default : inside[(equals + 1)..].Trim().Trim('"');
        TextTag? tag = name switch
        {
            "b" => TextTag.Bold, "i" => TextTag.Italic, "u" => TextTag.Underline,
            "color" => TextTag.Colour, "size" => TextTag.Size, "link" => TextTag.Link,
            _ => null,
        };
        if (tag is not { } kind) return null;
        var mark = new Mark(start, end, kind, closes, -1, default, 0, null);
        if (closes) return equals < 0 ? mark : null;
        if (kind <= TextTag.Underline) return equals < 0 ? mark : null;
        if (kind == TextTag.Colour) return Colour.TryParse(value, out var colour) ? mark with { Colour = colour } : null;
        if (kind == TextTag.Link) return mark with { Link = value.ToString() };
        var percent = value.EndsWith("%");
        if (percent) value = value[..^1];
        return float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number is > 0 and < 1000
            ? mark with { Size = percent ? size * number / 100 : number } : null;
    }
}
