using SkiaSharp;

namespace Diya;

/// <summary>A part of a texture, with the widths of edges that do not stretch: left, bottom, right, top.</summary>
public sealed class Sprite(Texture texture, Rect? area = null, Vector4 border = default) : Picture
{
    public Texture Texture { get; } = texture;
    public Rect Area { get; } = area ?? new(0, 0, texture.Width, texture.Height);
    public Vector4 Border { get; } = border;
    public override Vector2 Size => Area.Size;

    internal override void Paint(SKCanvas canvas, Rect area, Colour tint) => Texture.Paint(canvas, area, tint);
}
