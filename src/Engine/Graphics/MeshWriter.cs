namespace Diya;

/// <summary>
/// Writes a mesh anew, as often as every frame: <see cref="Begin"/>, corners and triangles, <see cref="End"/>. Once the mesh is large
/// enough, that allocates nothing.
/// </summary>
public sealed class MeshWriter(string name = "") : TriangleWriter
{
    Vector3[] positions = [];
    Vector2[] places = [];
    Colour[] colours = [];
    readonly MeshPart[] whole = new MeshPart[1];
    int corners;

    /// <summary>The mesh for a renderer to show.</summary>
    public Mesh Mesh { get; } = new(name) { IsDynamic = true, IsReadable = false };

    public void Begin() => corners = indices = 0;

    /// <summary>Adds a corner and returns its number.</summary>
    public int Add(Vector3 position, Colour colour, Vector2 texture = default)
    {
        if (corners == positions.Length)
        {
            var room = Math.Max(32, corners * 2);
            Array.Resize(ref positions, room);
            Array.Resize(ref places, room);
            Array.Resize(ref colours, room);
        }
        positions[corners] = position;
        places[corners] = texture;
        colours[corners] = colour;
        return corners++;
    }

    /// <summary>Adds a piece with four corners, clockwise from the lower left, and the part of the texture that it shows.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Rect texture, Colour first, Colour last)
    {
        var at = Add(a, first, new(texture.X, texture.Y));
        Add(b, first, new(texture.X, texture.Bottom));
        Add(c, last, new(texture.Right, texture.Bottom));
        Add(d, last, new(texture.Right, texture.Y));
        Triangle(at, at + 1, at + 2);
        Triangle(at, at + 2, at + 3);
    }

    /// <summary>Hands over what was written.</summary>
    public Mesh End()
    {
        if (Mesh.Positions != positions)
        {
            Mesh.Positions = positions;
            Mesh.Uv = places;
            Mesh.Colours = colours;
        }
        if (Mesh.Triangles != triangles) Mesh.Triangles = triangles;
        Mesh.Use(corners, indices);
        whole[0] = new(0, indices);
        Mesh.Parts = whole;
        return Mesh;
    }
}
