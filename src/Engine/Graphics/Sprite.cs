using SkiaSharp;

namespace Diya;

/// <summary>A part of a texture, counted from its bottom left, with the widths of edges that do not stretch: left, bottom, right, top.</summary>
public sealed class Sprite(Texture texture, Rect? area = null, Vector4 border = default) : Picture
{
    public Texture Texture { get; } = texture;
    public Rect Area { get; } = area ?? new(0, 0, texture.Width, texture.Height);
    public Vector4 Border { get; } = border;
    public override Vector2 Size => Area.Size;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint)
    {
        var part = new Rect(Area.X, Texture.Height - Area.Bottom, Area.Width, Area.Height);
        if (Border == default)
        {
            Paints.Image(canvas, Texture.Image, part, area, tint);
            return;
        }
        // The edges shrink together where the area has no room for them.
        var fit = MathF.Min(1, MathF.Min(area.Width / MathF.Max(1, Border.X + Border.Z), area.Height / MathF.Max(1, Border.Y + Border.W)));
        ReadOnlySpan<float> fromX = [part.X, part.X + Border.X, part.Right - Border.Z, part.Right];
        ReadOnlySpan<float> fromY = [part.Y, part.Y + Border.W, part.Bottom - Border.Y, part.Bottom];
        ReadOnlySpan<float> toX = [area.X, area.X + Border.X * fit, area.Right - Border.Z * fit, area.Right];
        ReadOnlySpan<float> toY = [area.Y, area.Y + Border.W * fit, area.Bottom - Border.Y * fit, area.Bottom];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                Paints.Image(canvas, Texture.Image, Rect.FromEdges(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]),
                    Rect.FromEdges(toX[column], toY[row], toX[column + 1], toY[row + 1]), tint);
    }
}
