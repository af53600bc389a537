using SkiaSharp;

namespace Diya;

/// <summary>Between the engine's values and those of the drawing library.</summary>
public static class SkiaConversions
{
    public static SKColor ToSkia(this Colour colour)
    {
        var bytes = colour.ToBytes();
        return new((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
    }

    public static SKColor ToSkia(this Colour colour, float opacity) => colour.WithAlpha(colour.A * opacity).ToSkia();
    public static SKRect ToSkia(this Rect rect) => new(rect.X, rect.Y, rect.Right, rect.Bottom);
    public static Rect FromSkia(this SKRect rect) => new(rect.Left, rect.Top, rect.Width, rect.Height);
    public static SKPoint ToSkia(this Vector2 point) => new(point.X, point.Y);

    /// <summary>The standard deviation with which a blur fades over a distance, as style sheets count it.</summary>
    public static float BlurSigma(float distance) => distance / 2;
}
