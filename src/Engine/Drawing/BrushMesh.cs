using SkiaSharp;

namespace Diya;

/// <summary>Triangles that a <see cref="Brush"/> draws, built corner by corner. Places are in the element's units; a texture's V counts from its bottom.</summary>
public sealed class BrushMesh
{
    SKPoint[] places = new SKPoint[64], inTexture = new SKPoint[64];
    SKColor[] colours = new SKColor[64];
    ushort[] triangles = new ushort[128];
    int corners, indices, highest;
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
        corners = indices = highest = 0;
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

    /// <summary>Fills the space between three corners, in any winding.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (indices + 3 > triangles.Length) Array.Resize(ref triangles, triangles.Length * 2);
        highest = Math.Max(highest, Math.Max(a, Math.Max(b, c)));
        triangles[indices++] = (ushort)a;
        triangles[indices++] = (ushort)b;
        triangles[indices++] = (ushort)c;
    }

    /// <summary>Fills the space between rows of corners that follow one another: a ribbon has two in each row, a ring with soft edges four.</summary>
    public void Grid(int first, int rows, int columns)
    {
        for (var row = 0; row + 1 < rows; row++)
        {
            for (var column = 0; column + 1 < columns; column++)
            {
                var at = first + row * columns + column;
                Triangle(at, at + 1, at + columns + 1);
                Triangle(at + columns + 1, at + columns, at);
            }
        }
    }

    /// <summary>Draws what was added and returns the area it covers.</summary>
    internal Rect Draw(SKCanvas canvas)
    {
        var count = indices;
        indices = 0;
        if (highest >= corners) throw new InvalidOperationException($"A triangle asks for corner {highest} of {corners}.");
        using var mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, Fit(places, corners, drawnPlaces), Texture is null ? null : Fit(inTexture, corners, drawnInTexture),
            Fit(colours, corners, drawnColours), Fit(triangles, count, drawnTriangles));
        var paint = Paints.FillWith(Colour.White);
        paint.Shader = Texture?.Shader;
        canvas.DrawVertices(mesh, SKBlendMode.Modulate, paint);
        paint.Shader = null;
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Copies the used part into an array with little more room; the rest repeats its first item, which draws nothing.</summary>
    static T[] Fit<T>(T[] from, int count, T[][] kept)
    {
        var size = System.Numerics.BitOperations.Log2((uint)count) + 1;
        var to = kept[size] ??= new T[1 << size];
        from.AsSpan(0, count).CopyTo(to);
        to.AsSpan(count).Fill(from[0]);
        return to;
    }
}
