using SkiaSharp;

namespace Diya;

/// <summary>
/// Paints that are used again and again, so that drawing a frame allocates none. Whoever sets a shader or filter takes it out again.
/// </summary>
static class Paints
{
    public static readonly SKPaint Fill = new() { IsAntialias = true };
    public static readonly SKPaint Stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };

    /// <summary>Smooth at every size, down to thumbnails.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static readonly SKSamplingOptions Quick = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>For live pictures. Their smaller copies would be made once, and show the first view for ever.</summary>
    public static readonly SKSamplingOptions Direct = new(SKFilterMode.Linear);

    /// <summary>For pixels that are the screen's own.</summary>
    public static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    static readonly SKRoundRect roundRect = new();
    static readonly Dictionary<uint, SKColorFilter> multiply = [];
    static readonly Dictionary<float, SKMaskFilter> blurs = [];

    public static SKPaint FillWith(Colour colour, float opacity = 1)
    {
        Fill.Color = colour.ToSkia(opacity);
        return Fill;
    }

    public static SKPaint StrokeWith(Colour colour, float width, float opacity = 1)
    {
        Stroke.Color = colour.ToSkia(opacity);
        Stroke.StrokeWidth = width;
        return Stroke;
    }

    /// <summary>Multiplies red, green and blue; the paint's own alpha does the rest.</summary>
    public static SKColorFilter Multiply(Colour colour)
    {
        var key = colour.WithAlpha(1).ToBytes();
        if (multiply.TryGetValue(key, out var filter)) return filter;
        if (multiply.Count > 256) multiply.Clear();
        return multiply[key] = SKColorFilter.CreateBlendMode(colour.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
    }

    /// <summary>Softens what is painted so that it fades over a distance.</summary>
    public static SKMaskFilter Blur(float distance)
    {
        if (blurs.TryGetValue(distance, out var blur)) return blur;
        if (blurs.Count > 256) blurs.Clear();
        return blurs[distance] = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, SkiaConversions.BlurSigma(distance));
    }

    /// <summary>Draws a part of an image over an area, its colours multiplied.</summary>
    public static void Image(SKCanvas canvas, SKImage image, Rect part, Rect area, Colour tint, SKSamplingOptions sampling)
    {
        if (part.IsEmpty || area.IsEmpty || tint.A <= 0) return;
        if (Gpu.IsSoftware && sampling.Mipmap != SKMipmapMode.None) sampling = ForMemory(canvas, part, area);
        Fill.Color = SKColors.White.WithAlpha((byte)(Maths.Clamp01(tint.A) * 255));
        if (tint.R != 1 || tint.G != 1 || tint.B != 1) Fill.ColorFilter = Multiply(tint);
        canvas.DrawImage(image, part.ToSkia(), area.ToSkia(), sampling, Fill);
        Fill.ColorFilter = null;
    }

    /// <summary>Between two smaller copies a pixel takes ten times as long, and where the picture is hardly shrunk it needs none at all.</summary>
    static SKSamplingOptions ForMemory(SKCanvas canvas, Rect part, Rect area)
    {
        const float HardlySmaller = 0.7f;
        var matrix = canvas.TotalMatrix;
        var across = new Vector2(matrix.ScaleX, matrix.SkewY).Length * area.Width / part.Width;
        var down = new Vector2(matrix.SkewX, matrix.ScaleY).Length * area.Height / part.Height;
        return MathF.Min(across, down) >= HardlySmaller ? Direct : Quick;
    }

    public static void RoundRect(SKCanvas canvas, Rect area, Corners radius, SKPaint paint)
    {
        if (radius.AreSharp) canvas.DrawRect(area.ToSkia(), paint);
        else if (radius.AreEqual) canvas.DrawRoundRect(area.ToSkia(), radius.TopLeft, radius.TopLeft, paint);
        else canvas.DrawRoundRect(Shape(area, radius), paint);
    }

    /// <summary>
    /// Cuts off what lies outside of a box with round corners, or inside of it. Scaled by Skia, equal corners come to differ by a rounding error,
    /// and for corners that differ it has shaders of their own, each of which takes the driver long at its first use. So equal ones are
    /// given in pixels.
    /// </summary>
    public static void Clip(SKCanvas canvas, Rect area, Corners radius, SKClipOperation how = SKClipOperation.Intersect)
    {
        var matrix = canvas.TotalMatrix;
        var isEven = matrix is { SkewX: 0, SkewY: 0, Persp0: 0, Persp1: 0, ScaleX: > 0 }
            && MathF.Abs(matrix.ScaleX - matrix.ScaleY) < 1e-3f * matrix.ScaleX;
        if (!isEven || !radius.AreEqual)
        {
            canvas.ClipRoundRect(Shape(area, radius), how, true);
            return;
        }
        canvas.ResetMatrix();
        roundRect.SetRect(matrix.MapRect(area.ToSkia()), radius.TopLeft * matrix.ScaleX, radius.TopLeft * matrix.ScaleX);
        canvas.ClipRoundRect(roundRect, how, true);
        canvas.SetMatrix(matrix);
    }

    /// <summary>Valid until the next call.</summary>
    static SKRoundRect Shape(Rect area, Corners radius)
    {
        ReadOnlySpan<SKPoint> radii =
        [
            new(radius.TopLeft, radius.TopLeft), new(radius.TopRight, radius.TopRight),
            new(radius.BottomRight, radius.BottomRight), new(radius.BottomLeft, radius.BottomLeft),
        ];
        roundRect.SetRectRadii(area.ToSkia(), radii);
        return roundRect;
    }
}
