/*
 * Turns the marks a field sets into a caret and selection drawn under the text. Each paint works
 * out how far the text must shift to keep the caret in view and stores that shift. Pointer lookups
 * add it back, so they match what was painted last.
 */
using SkiaSharp;

namespace Diya;

/// <summary>The label of a field: it shows caret and selection, and moves a long text until the caret is in sight.</summary>
public sealed class CanvasFieldText : CanvasLabel
{
    const float CaretWidth = 2;

    /// <summary>
    /// Shared by all instances and refilled in each paint, so nothing may hold on to it.
    /// </summary>
    static readonly List<Rect> lines = [];

    (int Anchor, int Caret)? marks;
    Vector2 scrolled;

    public Colour CaretColour { get; set; } = Colour.White;
    public Colour SelectionColour { get; set; } = Colour.White.WithAlpha(0.3f);

    /// <summary>Null while the field does not have the keyboard.</summary>
    internal void Mark((int Anchor, int Caret)? where) => Change(ref marks, where);

    internal int IndexAt(Vector2 pixels) => Box.TryLocalPoint(pixels, out var local) ? Block.IndexAt(FromTop(local) + scrolled) : Text.Length;

    /// <summary>The position so many lines below another.</summary>
    internal int IndexBeside(int index, int lines)
    {
        var caret = Block.CaretAt(index);
        // Aims at the middle of a line, so with a caret 20 high, one line down is 34 below its
        // top.
        return Block.IndexAt(new(caret.X, caret.Y + caret.Height * (0.5f + lines * 1.2f)));
    }

    /// <summary>
    /// Not the label's own reach, which is empty without text and would hide the caret.
    /// </summary>
    internal override Rect Reach(Rect area, float pictureScale) => area.Grown(CaretWidth);

    internal override void Paint(SKCanvas canvas, Rect area, float opacity, float pictureScale)
    {
        var block = Block;
        var caret = block.CaretAt(marks?.Caret ?? 0);
        var whole = block.Measure(block.Area.Width);
        // The caret's width counts as text, leaving it room after the last letter.
        scrolled = new(
            TextInput.Follow(scrolled.X, caret.X, caret.X + CaretWidth, whole.X + CaretWidth, area.Width),
            Wrap ? TextInput.Follow(scrolled.Y, caret.Y, caret.Bottom, whole.Y, area.Height) : 0);
        canvas.Translate(-scrolled.X, -scrolled.Y);
        if (marks is var (from, to))
        {
            lines.Clear();
            if (from != to) block.AddSelection(Math.Min(from, to), Math.Max(from, to), lines);
            foreach (var line in lines) canvas.DrawRect(line.ToSkia(), Paints.FillWith(SelectionColour, opacity));
            canvas.DrawRect(PixelGrid.Of(canvas).Snap(caret with { Width = CaretWidth }).ToSkia(), Paints.FillWith(CaretColour, opacity));
        }
        base.Paint(canvas, area, opacity, pictureScale);
    }
}
