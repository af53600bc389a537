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

    static bool SameShape(in TextStyle a, in TextStyle b) =>
        a.Size == b.Size && a.Weight == b.Weight && a.Italic == b.Italic && a.LetterSpacing == b.LetterSpacing && a.Family == b.Family
        && a.RichText == b.RichText && a.Capitals == b.Capitals && a.EqualFigures == b.EqualFigures;

    void Shape()
    {
        if (shaped) return;
        shaped = true;
        spans.Clear();
        glyphs.Clear();
        var shown = style.RichText ? RichText.Read(text, style.Size, spans) : text;
        if (style.Capitals) shown = shown.ToUpperInvariant();
        Shown = shown;
        TextShaper.Shape(shown, style, spans, glyphs);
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
        var shown = Shown;
        int first = 0, start = 0, possible = -1;
        float x = 0, spaces = 0;
        for (var i = 0; i < glyphs.Count; i++)
        {
            var glyph = glyphs[i];
            if (FeedBetween(start, glyph.Start) is >= 0 and var feed)
            {
                do
                {
                    EndLine(first, i, start, feed);
                    start = feed + 1;
                    first = i;
                }
                while ((feed = FeedBetween(start, glyph.Start)) >= 0);
                (x, spaces, possible) = (0, 0, -1);
            }
            if (i > first && LineBreaks.MayBreakBefore(shown, glyph.Start)) possible = i;
            if (LineBreaks.IsSpace(shown[glyph.Start]))
            {
                // Spaces at the end of a line hang over its edge.
                spaces += glyph.Advance;
                continue;
            }
            if (x + spaces + glyph.Advance - style.LetterSpacing > width + Tolerance && i > first && style.Wrap)
            {
                // A word that is longer than the line is cut where it must be, but never within a character.
                if (possible <= first)
                {
                    possible = i;
                    while (possible > first && glyphs[possible].Start == glyphs[possible - 1].Start) possible--;
                    if (possible == first) possible = -1;
                }
                if (possible > first)
                {
                    EndLine(first, possible, start, glyphs[possible].Start);
                    first = possible;
                    start = glyphs[possible].Start;
                    (x, spaces, possible) = (0, 0, -1);
                    i = first - 1;
                    continue;
                }
            }
            x += spaces + glyph.Advance;
            spaces = 0;
        }
        for (var feed = FeedBetween(start, shown.Length); feed >= 0; feed = FeedBetween(start, shown.Length))
        {
            EndLine(first, glyphs.Count, start, feed);
            first = glyphs.Count;
            start = feed + 1;
        }
        EndLine(first, glyphs.Count, start, shown.Length);

        int FeedBetween(int from, int to) => from >= to ? -1 : shown.IndexOf('\n', from, to - from);
    }

    void EndLine(int first, int end, int start, int textEnd)
    {
        var face = Fonts.Face(style.Family, style.Weight, style.Italic);
        float ascent = face.Ascent * style.Size, descent = face.Descent * style.Size;
        float width = 0, x = 0;
        for (var i = first; i < end; i++)
        {
            var glyph = glyphs[i];
            x += glyph.Advance;
            if (!LineBreaks.IsSpace(Shown[glyph.Start])) width = x - style.LetterSpacing;
            // Other typefaces keep to the height of the first, so that a line does not jump when a rare character comes in.
            if (glyph.Size <= style.Size) continue;
            ascent = MathF.Max(ascent, face.Ascent * glyph.Size);
            descent = MathF.Max(descent, face.Descent * glyph.Size);
        }
        var dots = 0f;
        if (width > brokenAt + Tolerance && !style.Wrap)
        {
            var room = brokenAt - face.At(style.Size).MeasureText("…");
            for (; end > first && (x > room || LineBreaks.IsSpace(Shown[glyphs[end - 1].Start])); end--) x -= glyphs[end - 1].Advance;
            dots = MathF.Max(x, 0.01f);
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

    /// <summary>Where a line begins, from the panel's or canvas' origin.</summary>
    Vector2 Origin(in Line line)
    {
        var height = lines[^1].Top + lines[^1].Height;
        int column = (int)style.Anchor % 3, row = (int)style.Anchor / 3;
        return new(Area.X + (Area.Width - line.Width) * column / 2, Area.Y + (Area.Height - height) * row / 2 + line.Top);
    }
}
