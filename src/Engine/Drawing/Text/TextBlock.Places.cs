namespace Diya;

public sealed partial class TextBlock
{
    /// <summary>The position between two characters that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        Break(Area.Width);
        var line = lines[LineAt(point.Y)];
        var x = point.X - Origin(line).X;
        for (var i = line.FirstGlyph; i < line.EndGlyph;)
        {
            var (next, advance, end) = Character(i, line);
            if (x < advance)
            {
                // Characters that share a glyph share its width.
                var units = end - glyphs[i].Start;
                var index = glyphs[i].Start + Math.Clamp((int)MathF.Round(x / advance * units), 0, units);
                return index < Shown.Length && char.IsLowSurrogate(Shown[index]) ? (x * 2 < advance ? glyphs[i].Start : end) : index;
            }
            x -= advance;
            i = next;
        }
        // The space at which a line was broken belongs to it, but the caret behind it would stand in the next.
        return line.End < Shown.Length && line.End > line.Start && Shown[line.End] != '\n' ? line.End - 1 : line.End;
    }

    /// <summary>The caret before a position: a line without width, as high as the letters.</summary>
    public Rect CaretAt(int index)
    {
        Break(Area.Width);
        index = Math.Clamp(index, 0, Shown.Length);
        var line = lines[LineOf(index)];
        var origin = Origin(line);
        var height = MathF.Min(line.Height, style.Size * 1.3f);
        return new(origin.X + Across(line, index), origin.Y + (line.Height - height) / 2, 0, height);
    }

    /// <summary>Adds the areas, one for each line, that the text between two positions covers.</summary>
    public void AddSelection(int from, int to, List<Rect> areas)
    {
        if (from > to) (from, to) = (to, from);
        Break(Area.Width);
        foreach (var line in lines)
        {
            if (line.End < from || line.Start >= to) continue;
            var origin = Origin(line);
            float left = Across(line, Math.Max(from, line.Start)), right = Across(line, Math.Min(to, line.End));
            // A selected line feed shows as a small step.
            if (to > line.End && line.End < Shown.Length && Shown[line.End] == '\n') right += style.Size / 4;
            if (right > left) areas.Add(new(origin.X + left, origin.Y, right - left, line.Height));
        }
    }

    /// <summary>The name of the link under a point, if any.</summary>
    public string? LinkAt(Vector2 point)
    {
        Break(Area.Width);
        if (spans.Count == 0) return null;
        foreach (var line in lines)
        {
            var origin = Origin(line);
            if (point.Y < origin.Y || point.Y >= origin.Y + line.Height) continue;
            var x = point.X - origin.X;
            for (var i = line.FirstGlyph; i < line.EndGlyph && x >= 0; i++)
            {
                if (x < glyphs[i].Advance) return LinkOf(glyphs[i].Start);
                x -= glyphs[i].Advance;
            }
        }
        return null;
    }

    string? LinkOf(int index)
    {
        string? link = null;
        foreach (var span in spans)
            if (span.Tag == TextTag.Link && span.Start <= index && index < span.End) link = span.Name;
        return link;
    }

    int LineAt(float y)
    {
        for (var i = 0; i < lines.Count - 1; i++)
            if (y < Origin(lines[i]).Y + lines[i].Height) return i;
        return lines.Count - 1;
    }

    /// <summary>The line in which the caret before a position stands: at a soft break the later one.</summary>
    int LineOf(int index)
    {
        var at = 0;
        while (at + 1 < lines.Count && lines[at + 1].Start <= index) at++;
        return at;
    }

    /// <summary>How far from its line's beginning a position lies.</summary>
    float Across(in Line line, int index)
    {
        var x = 0f;
        for (var i = line.FirstGlyph; i < line.EndGlyph;)
        {
            var (next, advance, end) = Character(i, line);
            if (index < end) return x + advance * Math.Max(0, index - glyphs[i].Start) / Math.Max(1, end - glyphs[i].Start);
            x += advance;
            i = next;
        }
        return x;
    }

    /// <summary>
    /// The glyphs that stand for one character, or for several that cannot be parted: the next glyph, their width, and where their text
    /// ends.
    /// </summary>
    (int Next, float Advance, int End) Character(int glyph, in Line line)
    {
        var next = glyph;
        var advance = 0f;
        while (next < line.EndGlyph && glyphs[next].Start == glyphs[glyph].Start) advance += glyphs[next++].Advance;
        return (next, advance, next < line.EndGlyph ? glyphs[next].Start : Math.Max(line.End, glyphs[glyph].Start + 1));
    }
}
