/*
 * Narrows a canvas's clip, so that later painting shows only in part of an area. Straight fills
 * keep a strip along one edge, turning fills a wedge around the centre, and ClipToDisc rounds the
 * area off. The clip holds until the canvas is restored.
 */
using SkiaSharp;

namespace Diya;

/// <summary>Cuts what is painted next to the filled part of an area.</summary>
static class FillShapes
{
    static readonly SKPathBuilder wedge = new();

    public static void Clip(SKCanvas canvas, Rect area, PictureFill fill, float amount)
    {
        float width = area.Width * amount, height = area.Height * amount;
        switch (fill)
        {
            case PictureFill.FromLeft: canvas.ClipRect(SKRect.Create(area.X, area.Y, width, area.Height)); break;
            case PictureFill.FromRight: canvas.ClipRect(SKRect.Create(area.Right - width, area.Y, width, area.Height)); break;
            case PictureFill.FromTop: canvas.ClipRect(SKRect.Create(area.X, area.Y, area.Width, height)); break;
            case PictureFill.FromBottom: canvas.ClipRect(SKRect.Create(area.X, area.Bottom - height, area.Width, height)); break;
            default: ClipToWedge(canvas, area, fill == PictureFill.Clockwise ? 360 * amount : -360 * amount); break;
        }
    }

    public static void ClipToDisc(SKCanvas canvas, Rect area) =>
        Paints.Clip(canvas, area, new(MathF.Min(area.Width, area.Height) / 2));

    static void ClipToWedge(SKCanvas canvas, Rect area, float degrees)
    {
        const float Top = -90;
        wedge.MoveTo(area.Centre.X, area.Centre.Y);
        // The radius is the area's diagonal, so the arc lies beyond every corner. Clockwise at
        // 0.25 sweeps 90 degrees from the top and leaves the upper right quarter.
        wedge.ArcTo(new Rect(area.Centre.X, area.Centre.Y, 0, 0).Grown(area.Size.Length).ToSkia(), Top, degrees, false);
        wedge.Close();
        // Detaching empties the shared builder for the next call.
        using var shape = wedge.Detach();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
    }
}
