using SkiaSharp;

namespace Diya;

/// <summary>
/// Paints the soft shadows and glows of boxes from small stretched masks, which costs a hundredth of blurring them anew.
/// </summary>
static class ShadowPainter
{
    /// <summary>How many pixels of a mask the standard deviation of its blur spans: enough for the eye, and small.</summary>
    const float Fineness = 5;

    /// <summary>In square layout units: from here on it pays to leave out the middle.</summary>
    const float LargeBox = 30_000;

    sealed record Mask(SKImage Image, SKLattice Slices, float PixelsPerUnit);

    static readonly Dictionary<(float Blur, float Radius), Mask> masks = [];

    /// <summary>The box itself stays free of it, unless an opaque ground will cover it anyway.</summary>
    public static void Paint(SKCanvas canvas, Rect box, Corners radius, in BoxShadow shadow, bool covered, float opacity)
    {
        if (shadow.Colour.A <= 0) return;
        var place = new Rect(box.X + shadow.X, box.Y + shadow.Y, box.Width, box.Height).Grown(shadow.Spread);
        if (place.IsEmpty) return;
        var round = radius.TopLeft <= 0 ? 0 : MathF.Max(0, radius.TopLeft + shadow.Spread);
        var fade = shadow.Blur * 1.5f;
        var paint = Paints.FillWith(shadow.Colour, opacity);
        var canStretch = shadow.Blur > 0 && radius.AreEqual
            && MathF.Min(place.Width, place.Height) > 2 * (fade + round) && MathF.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y)) < fade;
        var middle = box.Grown(-radius.TopLeft);
        var leavesMiddle = canStretch && middle.Width * middle.Height > LargeBox;
        canvas.Save();
        if (!covered && !(leavesMiddle && radius.AreSharp))
        {
            if (radius.AreSharp) canvas.ClipRect(box.ToSkia(), SKClipOperation.Difference);
            else Paints.Clip(canvas, box, radius, SKClipOperation.Difference);
        }
        if (leavesMiddle)
        {
            var mask = MaskFor(shadow.Blur, round);
            var reach = place.Grown(fade);
            PaintMask(canvas, mask, reach, Rect.FromEdges(reach.X, reach.Y, reach.Right, middle.Y), paint);
            PaintMask(canvas, mask, reach, Rect.FromEdges(reach.X, middle.Bottom, reach.Right, reach.Bottom), paint);
            PaintMask(canvas, mask, reach, Rect.FromEdges(reach.X, middle.Y, middle.X, middle.Bottom), paint);
            PaintMask(canvas, mask, reach, Rect.FromEdges(middle.Right, middle.Y, reach.Right, middle.Bottom), paint);
        }
        else if (canStretch)
        {
            PaintMask(canvas, MaskFor(shadow.Blur, round), place.Grown(fade), place.Grown(fade), paint);
        }
        else
        {
            if (shadow.Blur > 0) paint.MaskFilter = Paints.Blur(shadow.Blur);
            Paints.RoundRect(canvas, place, new(round), paint);
            paint.MaskFilter = null;
        }
        canvas.Restore();
    }

    static void PaintMask(SKCanvas canvas, Mask mask, Rect area, Rect part, SKPaint paint)
    {
        canvas.Save();
        canvas.ClipRect(part.ToSkia());
        canvas.Translate(area.X, area.Y);
        canvas.Scale(1 / mask.PixelsPerUnit);
        canvas.DrawImageLattice(mask.Image, mask.Slices, new(0, 0, area.Width * mask.PixelsPerUnit, area.Height * mask.PixelsPerUnit),
            SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    static Mask MaskFor(float blur, float radius)
    {
        if (masks.TryGetValue((blur, radius), out var mask)) return mask;
        if (masks.Count >= 128) masks.Clear();
        var perUnit = MathF.Min(2, Fineness / SkiaConversions.BlurSigma(blur));
        var fade = blur * 1.5f;
        // From the outer end of the fading to where the middle is evenly dark.
        var corner = (int)MathF.Ceiling((2 * fade + radius) * perUnit);
        var size = 2 * corner + 1;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Alpha8, SKAlphaType.Premul));
        surface.Canvas.Clear();
        surface.Canvas.Scale(perUnit);
        using var paint =
            new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, SkiaConversions.BlurSigma(blur)) };
        surface.Canvas.DrawRoundRect(new(fade, fade, size / perUnit - fade, size / perUnit - fade), radius, radius, paint);
        var slices = new SKLattice
        {
            XDivs = [corner, corner + 1],
            YDivs = [corner, corner + 1],
            // The middle lies under the box.
            RectTypes = [default, default, default, default, SKLatticeRectType.Transparent, default, default, default, default],
            Colors = new SKColor[9],
        };
        return masks[(blur, radius)] = new(surface.Snapshot(), slices, perUnit);
    }
}
