using SkiaSharp;

namespace Diya;

/// <summary>Triangles that a <see cref="Brush"/> draws, built corner by corner. Places are in the element's units; a texture's V counts from its bottom.</summary>
public sealed class BrushMesh : TriangleWriter
{
    SKPoint[] places = new SKPoint[64], inTexture = new SKPoint[64];
    SKColor[] colours = new SKColor[64];
    int corners;
    Vector2 min, max;
    float opacity;

    // The drawing library takes whole arrays only, so there is one of each kind for every power of two.
    readonly SKPoint[][] drawnPlaces = new SKPoint[17][], drawnInTexture = new SKPoint[17][];
    readonly SKColor[][] drawnColours = new SKColor[17][];
    readonly ushort[][] drawnTriangles = new ushort[32][];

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

    /// <summary>Draws what was added and returns the area it covers.</summary>
    internal Rect Draw(SKCanvas canvas)
    {
        var used = triangles.AsSpan(0, indices);
        indices = 0;
        var order = ArrayFor(drawnTriangles, used.Length);
        for (var i = 0; i < used.Length; i++)
        {
            if (used[i] < 0 || used[i] >= corners) throw new InvalidOperationException($"A triangle asks for corner {used[i]} of {corners}.");
            order[i] = (ushort)used[i];
        }
        order.AsSpan(used.Length).Clear();
        using var mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, Fit(places, corners, drawnPlaces), Texture is null ? null : Fit(inTexture, corners, drawnInTexture),
            Fit(colours, corners, drawnColours), order);
        var paint = Paints.FillWith(Colour.White);
        paint.Shader = Texture?.Shader;
        canvas.DrawVertices(mesh, SKBlendMode.Modulate, paint);
        paint.Shader = null;
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Copies the corners into an array that may be longer; its rest is in no triangle.</summary>
    static T[] Fit<T>(T[] from, int count, T[][] kept)
    {
        var to = ArrayFor(kept, count);
        from.AsSpan(0, count).CopyTo(to);
        to.AsSpan(count).Fill(from[0]);
        return to;
    }

    static T[] ArrayFor<T>(T[][] kept, int count)
    {
        var size = System.Numerics.BitOperations.Log2((uint)count) + 1;
        return kept[size] ??= new T[1 << size];
    }
}
