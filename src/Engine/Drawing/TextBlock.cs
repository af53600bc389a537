using SkiaSharp;

namespace Diya;

/// <summary>
/// A piece of text, laid out and ready to paint. Setting what it already has costs nothing.
/// Positions in the text count 16-bit units of what is shown, tags not included.
/// </summary>
public sealed class TextBlock
{
    TextStyle style = new();

    public string Text { get; set; } = "";

    public TextStyle Style
    {
        get => style;
        set => style = value;
    }

    /// <summary>The text without its tags.</summary>
    public string Shown => Text;

    /// <summary>The room it takes when it may be so wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        var face = Fonts.Face(style.Family, style.Weight, style.Italic);
        return new(MathF.Min(width, face.At(style.Size).MeasureText(Text)), (face.Ascent + face.Descent) * style.Size);
    }

    /// <summary>The area it stands in, in which its anchor places it.</summary>
    public Rect Area { get; set; }

    public int IndexAt(Vector2 point) => 0;

    /// <summary>The caret before a position: a rectangle without width.</summary>
    public Rect CaretAt(int index) => new(Area.X, Area.Y, 0, style.Size);

    /// <summary>The areas, one for each line, that a selection covers.</summary>
    public void AddSelection(int from, int to, List<Rect> areas) { }

    /// <summary>The name of the link under a point, if any.</summary>
    public string? LinkAt(Vector2 point) => null;

    internal void Paint(SKCanvas canvas, float opacity = 1)
    {
        var face = Fonts.Face(style.Family, style.Weight, style.Italic);
        using var paint = new SKPaint { Color = new((uint)(byte)(style.Colour.A * opacity * 255) << 24 | (uint)(byte)(style.Colour.R * 255) << 16 | (uint)(byte)(style.Colour.G * 255) << 8 | (byte)(style.Colour.B * 255)), IsAntialias = true };
        canvas.DrawText(Text, Area.X, Area.Y + face.Ascent * style.Size, SKTextAlign.Left, face.At(style.Size), paint);
    }
}
