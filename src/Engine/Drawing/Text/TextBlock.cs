namespace Diya;

/// <summary>
/// A piece of text, laid out and ready to paint. Setting what it already has costs nothing, and so does painting it again.
/// Positions in the text count 16-bit units of what is shown, tags not included.
/// </summary>
public sealed partial class TextBlock
{
    /// <summary>A width measured once must still fit after rounding.</summary>
    const float Tolerance = 0.1f;

    struct Line
    {
        public int FirstGlyph, EndGlyph;
        public int Start, End;
        public float Width, Top, Height, Baseline;
        /// <summary>Where the three dots of a cut line stand; 0 for none.</summary>
        public float Dots;
    }

    readonly List<TextSpan> spans = [];
    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];
    string text = "";
    TextStyle style = new();
    bool shaped;
    float freeWidth;
    float brokenAt = float.NaN;

    public string Text
    {
        get => text;
        set
        {
            if (ReferenceEquals(text, value) || text == value) return;
            text = value;
            shaped = false;
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            var before = style;
            style = value;
            if (!SameShape(before, value)) shaped = false;
            else if (before.LineHeight != value.LineHeight || before.Wrap != value.Wrap || before.Ellipsis != value.Ellipsis) brokenAt = float.NaN;
            if (before.FootColour != value.FootColour || before.Colour != value.Colour) ForgetFills();
        }
    }

    /// <summary>The text without its tags, in the letter case in which it is shown.</summary>
    public string Shown
    {
        get
        {
            Shape();
            return field;
        }
        private set;
    } = "";

    /// <summary>The area the text stands in; its anchor says where. Lines are broken at its width when the style wraps.</summary>
    public Rect Area { get; set; }

    public int LineCount
    {
        get
        {
            Break(Area.Width);
            return lines.Count;
        }
    }

    /// <summary>The room the text takes when it may be so wide. An empty text is one line high.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Break(width);
        var widest = 0f;
        foreach (var line in lines) widest = MathF.Max(widest, line.Width);
        return new(widest, lines[^1].Top + lines[^1].Height);
    }

    /// <summary>The least width at which no word is cut.</summary>
    public float NarrowestWidth
    {
        get
        {
            Shape();
            if (!style.Wrap) return style.Ellipsis ? 0 : freeWidth;
            float widest = 0, word = 0;
            foreach (var glyph in glyphs)
            {
                if (LineBreaks.MayBreakBefore(Shown, glyph.Start)) word = 0;
                if (!LineBreaks.IsSpace(Shown[glyph.Start])) word += glyph.Advance;
                widest = MathF.Max(widest, word);
            }
            return MathF.Min(widest, freeWidth);
        }
    }

    static bool SameShape(in TextStyle a, in TextStyle b) =>
        a.Size == b.Size && a.Weight == b.Weight && a.Italic == b.Italic && a.LetterSpacing == b.LetterSpacing && a.Family == b.Family
        && a.RichText == b.RichText && a.Case == b.Case && a.EqualFigures == b.EqualFigures;

    void Shape()
    {
        if (shaped) return;
        shaped = true;
        spans.Clear();
        glyphs.Clear();
        Shown = style.Case.Write(style.RichText ? RichText.Read(text, style.Size, spans) : text);
        TextShaper.Shape(Shown, style, spans, glyphs);
        brokenAt = float.NaN;
        BreakLines(float.PositiveInfinity);
        freeWidth = 0;
        foreach (var line in lines) freeWidth = MathF.Max(freeWidth, line.Width);
    }

    /// <summary>Lays the lines out for a width, unless they already are.</summary>
    void Break(float width)
    {
        Shape();
        if (!(style.Wrap || style.Ellipsis) || float.IsNaN(width) || width >= freeWidth - Tolerance) width = float.PositiveInfinity;
        if (brokenAt != width) BreakLines(width);
    }

    void BreakLines(float width)
    {
        brokenAt = width;
        lines.Clear();
        ForgetPieces();
        for (int start = 0, first = 0; start <= Shown.Length;)
        {
            var end = Shown.IndexOf('\n', start);
            if (end < 0) end = Shown.Length;
            var next = first;
            while (next < glyphs.Count && glyphs[next].Start < end) next++;
            AddParagraph(first, next, start, end, width);
            start = end + 1;
            first = next;
        }
    }

    void AddParagraph(int first, int end, int start, int textEnd, float width)
    {
        while (LineEnd(first, end, width) is var next && next < end)
        {
            AddLine(first, next, start, glyphs[next].Start);
            first = next;
            start = glyphs[next].Start;
        }
        AddLine(first, end, start, textEnd);
    }

    /// <summary>The glyph that begins the next line, or the end.</summary>
    int LineEnd(int first, int end, float width)
    {
        if (!style.Wrap) return end;
        float x = 0, spaces = 0;
        var best = first;
        for (var i = first; i < end; i++)
        {
            if (LineBreaks.MayBreakBefore(Shown, glyphs[i].Start)) best = i;
            if (LineBreaks.IsSpace(Shown[glyphs[i].Start]))
            {
                // Spaces at the end of a line hang over its edge.
                spaces += glyphs[i].Advance;
                continue;
            }
            x += spaces + glyphs[i].Advance;
            spaces = 0;
            if (x - style.LetterSpacing <= width + Tolerance) continue;
            // A word that is longer than the line is cut where it must be, but never within a character.
            if (best <= first)
                for (best = i; best > first && glyphs[best].Start == glyphs[best - 1].Start;) best--;
            if (best > first) return best;
        }
        return end;
    }

    void AddLine(int first, int end, int start, int textEnd)
    {
        var face = Fonts.Face(style.Family, style.Weight, style.Italic);
        float ascent = face.Ascent * style.Size, descent = face.Descent * style.Size;
        float width = 0, x = 0;
        for (var i = first; i < end; i++)
        {
            x += glyphs[i].Advance;
            if (!LineBreaks.IsSpace(Shown[glyphs[i].Start])) width = x - style.LetterSpacing;
            // Other typefaces keep to the height of the first, so that a line does not jump when a rare character comes in.
            ascent = MathF.Max(ascent, face.Ascent * glyphs[i].Size);
            descent = MathF.Max(descent, face.Descent * glyphs[i].Size);
        }
        var dots = 0f;
        if (!style.Wrap && width > brokenAt + Tolerance)
        {
            dots = RoomForDots(first, ref end, x);
            width = brokenAt;
        }
        var height = style.LineHeight > 0 ? style.LineHeight : ascent + descent;
        var top = lines.Count == 0 ? 0 : lines[^1].Top + lines[^1].Height;
        lines.Add(new()
        {
            FirstGlyph = first, EndGlyph = end, Start = start, End = textEnd, Width = MathF.Max(0, width),
            Dots = dots, Top = top, Height = height, Baseline = top + (height - ascent - descent) / 2 + ascent,
        });
    }

    /// <summary>Takes glyphs off a line until three dots fit behind it; says where they stand.</summary>
    float RoomForDots(int first, ref int end, float x)
    {
        var room = brokenAt - Fonts.Face(style.Family, style.Weight, style.Italic).At(style.Size).MeasureText("…");
        for (; end > first && (x > room || LineBreaks.IsSpace(Shown[glyphs[end - 1].Start])); end--) x -= glyphs[end - 1].Advance;
        return MathF.Max(x, 0.01f);
    }

    /// <summary>Where a line begins, from the panel's or canvas' origin.</summary>
    Vector2 Origin(in Line line)
    {
        var height = lines[^1].Top + lines[^1].Height;
        int column = (int)style.Anchor % 3, row = (int)style.Anchor / 3;
        return new(Area.X + (Area.Width - line.Width) * column / 2, Area.Y + (Area.Height - height) * row / 2 + line.Top);
    }
}
