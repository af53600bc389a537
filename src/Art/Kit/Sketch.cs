/*
 * Wraps a canvas in a small set of drawing calls. Each stroke turns its Tone into a short-lived
 * paint through Paint or Pen, draws at once and disposes of the paint. Bars and rectangular lines
 * go through the pixel grid first, while paths, circles and filled rectangles stay exactly where
 * they are put. Within, Shifted and Turned change the canvas only while their callback runs, so
 * they can be nested.
 */
using SkiaSharp;

namespace Diya.Art.Kit;

/// <summary>The few strokes that all kit pictures are made of.</summary>
sealed class Sketch(SKCanvas canvas)
{
    readonly PixelGrid grid = PixelGrid.Of(canvas);

    public SKCanvas Canvas => canvas;

    public void Fill(SKRect area, Tone tone, float radius = 0)
    {
        using var paint = Paint(tone);
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    public void Fill(SKPath shape, Tone tone)
    {
        using var paint = Paint(tone);
        canvas.DrawPath(shape, paint);
    }

    public void Disc(float x, float y, float radius, Tone tone)
    {
        using var paint = Paint(tone);
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>A line just inside an area's edge, on whole pixels.</summary>
    public void Line(SKRect area, Tone tone, float width = 2, float radius = 0)
    {
        width = grid.Line(width);
        area = Snap(area);
        // Skia centres a stroke on its outline, so the outline moves in by half the width. With an
        // area from 0 to 100 and a width of 2 it runs from 1 to 99, and the ink ends at the area's
        // edge.
        area.Inflate(-width / 2, -width / 2);
        using var paint = Pen(tone, width);
        // The radius shrinks by the same half width, which keeps the outer corner at the radius
        // asked for; square corners stop at 0.
        canvas.DrawRoundRect(area, MathF.Max(0, radius - width / 2), MathF.Max(0, radius - width / 2), paint);
    }

    /// <summary>
    /// Unlike the line of a rectangle, this one is centred on the path, so half of its width lies
    /// outside.
    /// </summary>
    public void Line(SKPath shape, Tone tone, float width = 2)
    {
        using var paint = Pen(tone, width);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A line with round corners, to be filled over: it parts a shape from whatever lies behind it.</summary>
    public void Edge(SKPath shape, Colour colour, float width)
    {
        using var paint = Pen(colour, width);
        paint.StrokeJoin = SKStrokeJoin.Round;
        // The later fill hides the inner half of the stroke: a width of 6 shows as 3.
        canvas.DrawPath(shape, paint);
    }

    public void Ring(float x, float y, float radius, Tone tone, float width = 2)
    {
        using var paint = Pen(tone, width);
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>An upright or level bar on whole pixels: a hairline, a marker.</summary>
    public void Bar(float x, float y, float width, float height, Tone tone)
    {
        var area = Snap(SKRect.Create(x, y, width, height));
        using var paint = Paint(tone);
        canvas.DrawRect(area, paint);
    }

    /// <summary>A level line that fades out at both ends.</summary>
    public void FadingLine(float from, float to, float y, Colour colour, float width = 2) =>
        Bar(from, y, to - from, width,
            Tone.Along(new(from, 0), new(to, 0), (0, colour.WithAlpha(0)), (0.18f, colour), (0.82f, colour), (1, colour.WithAlpha(0))));

    /// <summary>
    /// The radius reaches from the centre to each corner, so the shape is twice as wide as the
    /// number given.
    /// </summary>
    public void Diamond(float x, float y, float radius, Colour colour)
    {
        using var shape = new SKPathBuilder();
        shape.AddPoly([new(x, y - radius), new(x + radius, y), new(x, y + radius), new(x - radius, y)], true);
        using var path = shape.Detach();
        Fill(path, colour);
    }

    /// <summary>A soft pool of light or darkness.</summary>
    public void Pool(float x, float y, float radiusX, float radiusY, Colour colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        // The gradient is round, so the canvas is squashed to make an ellipse of it: 440 by 46
        // scales y by about 0.105. The move comes first to keep the centre in place, and radiusX
        // must not be 0, as it divides.
        canvas.Scale(1, radiusY / radiusX);
        Disc(0, 0, radiusX, Tone.Around(new(0, 0), radiusX, (0, colour), (0.35f, colour.Times(0.62f)),
            (0.7f, colour.Times(0.16f)), (1, colour.WithAlpha(0))));
        canvas.Restore();
    }

    /// <summary>A blurred copy of a shape, moved down.</summary>
    public void Shadow(SKPath shape, float sigma, float down, Colour colour)
    {
        using var paint = Paint(colour);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, sigma);
        // Only the blur is drawn here, so the shape itself has to be painted afterwards, over it.
        Shifted(0, down, () => canvas.DrawPath(shape, paint));
    }

    /// <summary>Light around an area, none within.</summary>
    public void Glow(SKRect area, Colour colour, float sigma, float radius)
    {
        canvas.Save();
        // The area is cut out before the blurred shape is drawn, or its middle would be filled as
        // well.
        using (var inside = new SKRoundRect(area, radius)) canvas.ClipRoundRect(inside, SKClipOperation.Difference, true);
        using var paint = Paint(colour);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, sigma);
        canvas.DrawRoundRect(area, radius, radius, paint);
        canvas.Restore();
    }

    public void Within(SKPath shape, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        draw();
        canvas.Restore();
    }

    public void Within(SKRect area, Action draw)
    {
        canvas.Save();
        // This clip has hard edges; the overload for paths smooths them, which curves and slants
        // need.
        canvas.ClipRect(area);
        draw();
        canvas.Restore();
    }

    public void Shifted(float x, float y, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        draw();
        canvas.Restore();
    }

    public void Turned(float x, float y, float degrees, Action draw)
    {
        canvas.Save();
        // Moving before turning makes (x, y) the pivot and the origin for the callback. Positive
        // degrees turn clockwise, so -16 lifts the right end of a level bar.
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        draw();
        canvas.Restore();
    }

    SKRect Snap(SKRect area) => grid.Snap(area.FromSkia()).ToSkia();

    /// <summary>
    /// A gradient comes with opaque white as its colour, because Skia multiplies a shader by the
    /// paint's alpha. Dithering is kept for gradients, where it hides banding. The caller disposes
    /// of the paint.
    /// </summary>
    static SKPaint Paint(Tone tone) =>
        new() { IsAntialias = true, IsDither = tone.Shader is not null, Color = tone.Colour.ToSkia(), Shader = tone.Shader };

    static SKPaint Pen(Tone tone, float width)
    {
        var paint = Paint(tone);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        return paint;
    }
}

/// <summary>
/// Only alpha is multiplied: a colour of alpha 0.8 times 0.62 comes out at 0.496.
/// </summary>
static class ColourTimes
{
    /// <summary>The same colour, so many times as strong.</summary>
    public static Colour Times(this Colour colour, float strength) => colour.WithAlpha(colour.A * strength);
}
