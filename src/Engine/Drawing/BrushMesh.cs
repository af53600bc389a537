using SkiaSharp;

namespace Diya;

/// <summary>
/// Triangles that a <see cref="Brush"/> draws, built corner by corner. Places are in the element's units; a texture's V counts from its
/// bottom.
/// </summary>
public sealed class BrushMesh : TriangleWriter
{
    SKPoint[] places = new SKPoint[64], inTexture = new SKPoint[64];
    SKColor[] colours = new SKColor[64];
    ushort[] order = [];
    int corners;
    Vector2 min, max;
    float opacity;

    internal Texture? Texture { get; private set; }
    internal bool IsEmpty => indices == 0;

    internal void Begin(Texture? texture = null, float opacity = 1)
    {
        corners = indices = 0;
        Texture = texture;
        this.opacity = opacity;
    }

    /// <summary>Adds a corner and returns its number.</summary>
    public int Add(Vector2 place, Colour colour, Vector2 texture = default)
    {
        if (corners == ushort.MaxValue) throw new InvalidOperationException("A mesh on an element has at most 65,535 corners.");
        if (corners == places.Length)
        {
            Array.Resize(ref places, corners * 2);
            Array.Resize(ref inTexture, corners * 2);
            Array.Resize(ref colours, corners * 2);
        }
        (min, max) = corners == 0 ? (place, place) : (Vector2.Min(min, place), Vector2.Max(max, place));
        places[corners] = place.ToSkia();
        colours[corners] = colour.ToSkia(opacity);
        if (Texture is not null) inTexture[corners] = new(texture.X * Texture.Width, (1 - texture.Y) * Texture.Height);
        return corners++;
    }

    /// <summary>Hands over what was added and returns the area it covers.</summary>
    internal Rect MoveInto(KeptMeshes kept)
    {
        var used = triangles.AsSpan(0, indices);
        indices = 0;
        if (order.Length < used.Length) order = new ushort[triangles.Length];
        for (var i = 0; i < used.Length; i++)
        {
            if (used[i] < 0 || used[i] >= corners) throw new InvalidOperationException($"A triangle asks for corner {used[i]} of {corners}.");
            order[i] = (ushort)used[i];
        }
        kept.Add(corners, places, inTexture, colours, used.Length, order, Texture);
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }
}
