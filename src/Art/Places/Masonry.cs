namespace Diya.Art;

/// <summary>What masons do: blocks, walls of many corners, steps. All edges are sharp.</summary>
public static class Masonry
{
    /// <summary>A flat face with four corners, looking to where its normal points.</summary>
    public static void Face(this Shape shape, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.SquaredLength < 1e-12f) normal = Vector3.Cross(c - a, d - a);
        normal = (normal * 1000).Normalised;
        if (Vector3.Dot(normal, outward) < 0) normal = -normal;
        shape.Square(shape.Add(a, normal), shape.Add(b, normal), shape.Add(c, normal), shape.Add(d, normal));
    }

    /// <summary>An upright block between two corners; faces that nobody sees can be left out.</summary>
    public static void Block(this Shape shape, Vector3 min, Vector3 max, bool top = true, bool bottom = false)
    {
        Vector3 At(int x, int y, int z) => new(x == 0 ? min.X : max.X, y == 0 ? min.Y : max.Y, z == 0 ? min.Z : max.Z);
        shape.Face(At(0, 0, 0), At(0, 1, 0), At(1, 1, 0), At(1, 0, 0), Vector3.Back);
        shape.Face(At(0, 0, 1), At(0, 1, 1), At(1, 1, 1), At(1, 0, 1), Vector3.Forward);
        shape.Face(At(0, 0, 0), At(0, 1, 0), At(0, 1, 1), At(0, 0, 1), Vector3.Left);
        shape.Face(At(1, 0, 0), At(1, 1, 0), At(1, 1, 1), At(1, 0, 1), Vector3.Right);
        if (top) shape.Face(At(0, 1, 0), At(0, 1, 1), At(1, 1, 1), At(1, 1, 0), Vector3.Up);
        if (bottom) shape.Face(At(0, 0, 0), At(0, 0, 1), At(1, 0, 1), At(1, 0, 0), Vector3.Down);
    }

    /// <summary>Walls that follow one outline upwards while its size changes with the height, closed on top.</summary>
    public static void Walls(this Shape shape, Vector3 at, IReadOnlyList<Vector2> outline, params IReadOnlyList<(float Height, float Size)> levels)
    {
        Vector3 Corner(int i, (float Height, float Size) level) => at + new Vector3(outline[i].X * level.Size, level.Height, outline[i].Y * level.Size);
        for (var level = 0; level + 1 < levels.Count; level++)
            for (var i = 0; i < outline.Count; i++)
            {
                var next = (i + 1) % outline.Count;
                Vector3 a = Corner(i, levels[level]), b = Corner(next, levels[level]), c = Corner(next, levels[level + 1]), d = Corner(i, levels[level + 1]);
                var edge = outline[next] - outline[i];
                // Outlines run against the clock, seen from above; a ledge looks up or down.
                var outward = new Vector3(edge.Y, 0, -edge.X).Normalised;
                var lean = levels[level].Size - levels[level + 1].Size;
                if (levels[level].Height == levels[level + 1].Height) outward = lean > 0 ? Vector3.Up : Vector3.Down;
                shape.Face(a, b, c, d, outward);
            }
        var top = levels[^1];
        if (top.Size <= 0.001f) return;
        var middle = shape.Add(at + new Vector3(0, top.Height, 0), Vector3.Up);
        var rim = outline.Select((_, i) => shape.Add(Corner(i, top), Vector3.Up)).ToArray();
        for (var i = 0; i < rim.Length; i++) shape.Triangle(middle, rim[i], rim[(i + 1) % rim.Length]);
    }

    /// <summary>Steps that rise along +Z from one height to another; the first riser stands at the start.</summary>
    public static void Steps(this Shape shape, Vector3 start, float width, float rise, float depth, int count)
    {
        for (var i = 0; i < count; i++)
        {
            float low = start.Y + i * rise, front = start.Z + i * depth, left = start.X - width / 2, right = start.X + width / 2;
            shape.Face(new(left, low, front), new(left, low + rise, front), new(right, low + rise, front), new(right, low, front), Vector3.Back);
            shape.Face(new(left, low + rise, front), new(left, low + rise, front + depth), new(right, low + rise, front + depth), new(right, low + rise, front), Vector3.Up);
        }
    }

    /// <summary>Lays a texture over stones so that it covers so many metres, from the side that each face looks to.</summary>
    public static Mesh Textured(this Mesh mesh, float metres)
    {
        mesh.Uv = [.. mesh.Positions.Select((place, i) =>
        {
            var normal = mesh.Normals[i];
            var (x, y, z) = (MathF.Abs(normal.X), MathF.Abs(normal.Y), MathF.Abs(normal.Z));
            return y > x && y > z ? new Vector2(place.X + 0.9f, place.Z) / metres : x > z ? new Vector2(place.Z, place.Y) / metres : new Vector2(place.X, place.Y) / metres;
        })];
        return mesh;
    }
}
