/*
 * Turns tagged text into the shown text and a list of spans that say which stretch has which look,
 * link or picture. Read looks at each pair of angle brackets, ReadMark decides whether it is a
 * tag, and Read ties closing tags to opening ones within one list of marks. WithoutMarks then
 * copies the text without the marks that count and turns their places into positions in the shown
 * text. TextBlock works with these spans, and where two colours overlap the later span wins, so
 * their order matters.
 */
using System.Globalization;
using System.Text;

namespace Diya;

/// <summary>
/// Reads the tags <c>&lt;b&gt; &lt;i&gt; &lt;u&gt; &lt;color=#RRGGBB&gt; &lt;size=30&gt; &lt;link="name"&gt;</c>. What is no tag, or has no
/// end, shows as it stands. These need no end: <c>&lt;#RRGGBB&gt;</c> for a colour, <c>&lt;alpha=#80&gt;</c>, and
/// <c>&lt;sprite="Set" name="picture"&gt;</c> or <c>&lt;sprite=2&gt;</c> for a picture among the letters.
/// </summary>
public static class RichText
{
    /// <summary>The place of the pictures in the resources.</summary>
    const string Pictures = "Sprite Assets/";
    /// <summary>Stands in the shown text where a picture is.</summary>
    const char PictureMark = '\uFFFC';

    /// <summary>
    /// Start is the place of the opening bracket, End the one behind the closing bracket. Partner
    /// is an index into the same list of marks, so marks may be added at its end but not moved or
    /// removed.
    /// </summary>
    record struct Mark(int Start, int End, TextTag Tag, Colour Colour = default, float Size = 0, string? Name = null,
        bool Closes = false, bool Alone = false, int Partner = -1)
    {
        /// <summary>
        /// An opening tag that never found its end does not count, so WithoutMarks leaves it in the
        /// text.
        /// </summary>
        public readonly bool Counts => Alone || Partner >= 0;
    }

    /// <summary>Makes a text from outside harmless: its angle brackets become look-alikes.</summary>
    public static string Escape(string text) => text.Replace('<', '‹').Replace('>', '›');

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text) => Read(text, 1, []).Replace($"{PictureMark}", "");

    /// <summary>
    /// Adds to the spans without clearing them; size is what a percentage in a size tag refers to.
    /// </summary>
    internal static string Read(string text, float size, List<TextSpan> spans)
    {
        var open = text.IndexOf('<');
        if (open < 0) return text;
        var marks = new List<Mark>();
        for (; open >= 0; open = text.IndexOf('<', open + 1))
        {
            var end = text.IndexOf('>', open);
            // With no closing bracket from here on, no later tag can have one either.
            if (end < 0) break;
            // After a failed try the search goes on one character later, not behind the closing
            // bracket, so a stray opening bracket does not swallow the tag after it.
            if (ReadMark(text, open, end + 1, size) is not { } mark) continue;
            // A closing tag takes the latest opening one of its kind that is still free, so tags
            // of different kinds may cross. Even a colour that needs no end can be closed this
            // way. Without a match the closing tag is not kept and shows as text.
            if (!mark.Closes) marks.Add(mark);
            else if (marks.FindLastIndex(other => other.Tag == mark.Tag && !other.Closes && other.Partner < 0) is >= 0 and var first)
            {
                // The count is the index that the closing mark gets on the next line, so this must
                // come before the adding.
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
            if (!mark.Counts) continue;
            shown.Append(text, from, mark.Start - from);
            // With an a and then a bold c, the tags lie at 1 to 4 and 5 to 9 in the text, but
            // their places are 1 and 2 in the shown « ac ».
            places[i] = shown.Length;
            if (mark.Tag == TextTag.Picture) shown.Append(PictureMark);
            from = mark.End;
        }
        shown.Append(text, from, text.Length - from);
        // In the order of their beginnings, so that inner tags come after outer ones.
        for (var i = 0; i < marks.Count; i++)
        {
            if (marks[i] is not { Closes: false, Counts: true } mark) continue;
            // A picture covers just its one mark character; a colour or opacity left open runs to
            // the end of the text.
            var end = mark.Partner >= 0 ? places[mark.Partner] : mark.Tag == TextTag.Picture ? places[i] + 1 : shown.Length;
            spans.Add(new(places[i], end, mark.Tag, mark.Colour, mark.Size, mark.Name));
        }
        return shown.ToString();
    }

    static Mark? ReadMark(string text, int start, int end, float size)
    {
        var inside = text.AsSpan(start + 1, end - start - 2);
        if (inside.StartsWith("#")) return Colour.TryParse(inside, out var plain) ? new Mark(start, end, TextTag.Colour, plain, Alone: true) : null;
        var closes = inside.StartsWith("/");
        if (closes) inside = inside[1..];
        var equals = inside.IndexOf('=');
        var name = (equals < 0 ? inside : inside[..equals]).Trim();
        var value = equals < 0 ? default : inside[(equals + 1)..].Trim().Trim('"');
        TextTag? tag = name switch
        {
            "b" => TextTag.Bold, "i" => TextTag.Italic, "u" => TextTag.Underline,
            "color" => TextTag.Colour, "alpha" => TextTag.Opacity, "size" => TextTag.Size, "link" => TextTag.Link, "sprite" => TextTag.Picture,
            _ => null,
        };
        if (tag is not { } kind) return null;
        var mark = new Mark(start, end, kind, Closes: closes);
        // Relies on the order of the enum: tags without a value stand no later than Underline,
        // those with one behind it. A value on the former or on a closing tag makes it no tag, and
        // a picture cannot be closed.
        if (closes || kind <= TextTag.Underline) return equals < 0 && kind != TextTag.Picture ? mark : null;
        switch (kind)
        {
            case TextTag.Colour: return Colour.TryParse(value, out var colour) ? mark with { Colour = colour } : null;
            case TextTag.Link: return mark with { Name = value.ToString() };
            case TextTag.Picture: return ReadPicture(inside, mark);
            case TextTag.Opacity:
                // The hex number is a share of 255, so #80 is 128 and about half; one above FF
                // does not fit a byte and is no tag.
                return value.StartsWith("#") && byte.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var share)
                    ? mark with { Colour = Colour.Clear.WithAlpha(share / 255f), Alone = true } : null;
        }
        var percent = value.EndsWith("%");
        if (percent) value = value[..^1];
        // A percentage refers to the size given to Read, not to an enclosing size tag: 150% of 20
        // is 30. The limits hold for the number as written.
        return float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number is > 0 and < 1000
            ? mark with { Size = percent ? size * number / 100 : number } : null;
    }

    static Mark? ReadPicture(ReadOnlySpan<char> inside, Mark mark)
    {
        var set = Part(inside, "sprite=");
        var name = Part(inside, "name=");
        if (set.IsEmpty) return null;
        if (!Colour.TryParse(Part(inside, "color="), out var tint)) tint = Colour.White;
        // A set alone gives « Sprite Assets/2 », with a name « Sprite Assets/Set/picture »;
        // TextBlock loads the picture by it.
        return mark with { Name = name.IsEmpty ? $"{Pictures}{set}" : $"{Pictures}{set}/{name}", Colour = tint, Alone = true };
    }

    /// <summary>The value behind a word, up to the next blank or between quotation marks.</summary>
    static ReadOnlySpan<char> Part(ReadOnlySpan<char> inside, string word)
    {
        var at = inside.IndexOf(word);
        if (at < 0) return default;
        var value = inside[(at + word.Length)..];
        var ending = value.StartsWith("\"") ? '"' : ' ';
        if (ending == '"') value = value[1..];
        // A value without its ending takes the rest of the tag.
        return value.IndexOf(ending) is >= 0 and var end ? value[..end] : value;
    }
}
