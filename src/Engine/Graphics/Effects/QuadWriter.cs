/*
 * Gathers quads in arrays kept from one round to the next and hands them out as one mesh. Begin
 * resets the count and makes room, Add fills four vertices for each quad, and End tells the mesh
 * how much of the arrays is in use. They are called in that order, and End returns the same mesh
 * every time.
 */
namespace Diya;

/// <summary>Writes four-cornered pieces into a mesh that changes every frame, without allocating once it is large enough.</summary>
sealed class QuadWriter
{
    Vector3[] positions = [];
    Vector2[] places = [];
    Colour[] colours = [];
    int[] triangles = [];
    readonly MeshPart[] whole = new MeshPart[1];
    int quads;

    public Mesh Mesh { get; } = new() { IsDynamic = true, IsReadable = false };

    /// <summary>
    /// Add does not check for room, so expected must cover all quads of the round.
    /// </summary>
    public void Begin(int expected)
    {
        quads = 0;
        if (expected * 4 <= positions.Length) return;
        // At least doubles the room, so that growing stays rare: with 14 quads there are 56
        // positions, and asking for 15 gives max(15, 28) + 4 = 32.
        var room = Math.Max(expected, positions.Length / 2) + 4;
        Array.Resize(ref positions, room * 4);
        Array.Resize(ref places, room * 4);
        Array.Resize(ref colours, room * 4);
        // Indices depend only on a quad's number, so they are written here and not in Add; quad 2
        // gets 8, 9, 10, 8, 10, 11.
        triangles = new int[room * 6];
        for (var i = 0; i < room; i++)
        {
            ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
            for (var k = 0; k < 6; k++) triangles[i * 6 + k] = i * 4 + order[k];
        }
        (Mesh.Positions, Mesh.Uv, Mesh.Colours, Mesh.Triangles) = (positions, places, colours, triangles);
    }

    /// <summary>Corners clockwise from the lower left, with the part of the texture they show.</summary>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Rect texture, Colour first, Colour last)
    {
        var at = quads++ * 4;
        (positions[at], positions[at + 1], positions[at + 2], positions[at + 3]) = (a, b, c, d);
        (places[at], places[at + 1], places[at + 2], places[at + 3]) =
            (new(texture.X, texture.Y), new(texture.X, texture.Bottom), new(texture.Right, texture.Bottom), new(texture.Right, texture.Y));
        (colours[at], colours[at + 1], colours[at + 2], colours[at + 3]) = (first, first, last, last);
    }

    public Mesh End()
    {
        Mesh.Use(quads * 4, quads * 6);
        whole[0] = new(0, quads * 6);
        Mesh.Parts = whole;
        return Mesh;
    }
}
