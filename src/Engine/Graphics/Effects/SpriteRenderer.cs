/*
 * Draws one sprite as a single quad centred on the object. Area gives its size in metres, which
 * both Bounds and Collect use, and Collect adds the part of the texture to show.
 */
namespace Diya;

/// <summary>Shows a sprite in the world, a hundred pixels to a metre.</summary>
public sealed class SpriteRenderer : Renderer
{
    const float Metre = 100;

    static readonly ShaderProperty picture = "_MainTex";
    static Material? plain;

    readonly MeshWriter writer = new();

    public Sprite? Sprite { get; set; }
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>
    /// A sprite of 200 by 100 pixels gives X -1, Y -0.5, width 2 and height 1; without a sprite the
    /// area is empty.
    /// </summary>
    Rect Area => Sprite is { } sprite
        ? new(-sprite.Size.X / 2 / Metre, -sprite.Size.Y / 2 / Metre, sprite.Size.X / Metre, sprite.Size.Y / Metre)
        : default;

    public override Bounds Bounds => new Bounds(Vector3.Zero, Area.Size).Transformed(Object.ToWorld);

    protected internal override void OnCreated() => Material ??= plain.Live() ?? (plain = new("Sprites"));

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Sprite.Live() is not { } sprite || sprite.Texture.Destroyed) return;
        var area = Area;
        var part = sprite.Area;
        var texture = sprite.Texture;
        // Turns pixels into shares of the texture: a part 64 wide at X 128 in a texture 512 wide
        // starts at 0.25 and is 0.125 wide.
        var shown = new Rect(part.X / texture.Width, part.Y / texture.Height, part.Width / texture.Width, part.Height / texture.Height);
        writer.Begin();
        writer.Quad(new(area.X, area.Y), new(area.X, area.Bottom), new(area.Right, area.Bottom), new(area.Right, area.Y), shown, Colour, Colour);
        Overrides.Set(picture, texture);
        // The corners are in the object's own space, so its matrix places, turns and scales them.
        list.Add(this, writer.End(), Object.ToWorld);
    }
}
