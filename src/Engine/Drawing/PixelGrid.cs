using SkiaSharp;

namespace Diya;

/// <summary>
/// Where the pixels lie in layout units. Boxes and lines are moved onto them, because a line of 0.86 pixels between two rows is a grey smear.
/// </summary>
public readonly struct PixelGrid
{
    readonly float scaleX, scaleY, originX, originY;

    PixelGrid(in SKMatrix matrix)
    {
        scaleX = matrix.ScaleX;
        scaleY = matrix.ScaleY;
        originX = matrix.TransX;
        originY = matrix.TransY;
    }

    /// <summary>The grid under a canvas as it is turned now; none when it is tilted.</summary>
    public static PixelGrid Of(SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        return matrix is { SkewX: 0, SkewY: 0, Persp0: 0, Persp1: 0, ScaleX: > 0, ScaleY: > 0 } ? new(matrix) : default;
    }

    public Rect Snap(Rect area)
    {
        if (scaleX == 0) return area;
        float left = Across(area.X), top = Down(area.Y), right = Across(area.Right), bottom = Down(area.Bottom);
        // What was visible stays visible.
        if (right <= left) right = left + 1 / scaleX;
        if (bottom <= top) bottom = top + 1 / scaleY;
        return Rect.FromEdges(left, top, right, bottom);
    }

    /// <summary>The width of a line: whole pixels, at least one.</summary>
    public float Line(float width) => scaleX == 0 || width <= 0 ? width : MathF.Max(1, MathF.Round(width * scaleX)) / scaleX;

    float Across(float x) => (MathF.Round(x * scaleX + originX) - originX) / scaleX;
    float Down(float y) => (MathF.Round(y * scaleY + originY) - originY) / scaleY;
}
