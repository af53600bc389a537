using SkiaSharp;

namespace Diya;

/// <summary>A part of a texture, counted from its bottom left, with the widths of edges that do not stretch: left, bottom, right, top.</summary>
public sealed class Sprite(Texture texture, Rect? area = null, Vector4 border = default) : Picture
{
    public Texture Texture { get; } = texture;
    public Rect Area { get; } = area ?? new(0, 0, texture.Width, texture.Height);
    public Vector4 Border { get; } = border;
    public override Vector2 Size => Area.Size;
    public override bool IsLive => Texture.IsLive;
    internal override bool IsPending => Texture.IsPending;
    internal override int Version => Texture.Version;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint)
    {
        var part = new Rect(Area.X, Texture.Height - Area.Bottom, Area.Width, Area.Height);
        if (Border == default)
        {
            Paints.Image(canvas, Texture.Image, part, area, tint, Texture.Sampling);
            return;
        }
        // The edges shrink together where the area has no room for them.
        var fit = MathF.Min(1, MathF.Min(area.Width / MathF.Max(1, Border.X + Border.Z), area.Height / MathF.Max(1, Border.Y + Border.W)));
        ReadOnlySpan<float> fromX = [part.X, part.X + Border.X, part.Right - Border.Z, part.Right];
        ReadOnlySpan<float> fromY = [part.Y, part.Y + Border.W, part.Bottom - Border.Y, part.Bottom];
        ReadOnlySpan<float> toX = [area.X, area.X + Border.X * fit, area.Right - Border.Z * fit, area.Right];
        ReadOnlySpan<float> toY = [area.Y, area.Y + Border.W * fit, area.Bottom - Border.Y * fit, area.Bottom];
        for (var row = 0; row < 3; row++)
        {
            var (top, bottom) = Inside(fromY, row);
            for (var column = 0; column < 3; column++)
            {
                var (left, right) = Inside(fromX, column);
                var place = Rect.FromEdges(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                Paints.Image(canvas, Texture.Image, Rect.FromEdges(left, top, right, bottom), place, tint, Texture.Sampling);
            }
        }
    }

    /// <summary>The middle is stretched from between the centres of its outer pixels, or the edges beside it would bleed into it.</summary>
    static (float From, float To) Inside(ReadOnlySpan<float> edges, int part)
    {
        if (part != 1) return (edges[part], edges[part + 1]);
        var middle = (edges[1] + edges[2]) / 2;
        return (MathF.Min(edges[1] + 0.5f, middle - 0.01f), MathF.Max(edges[2] - 0.5f, middle + 0.01f));
    }
}
