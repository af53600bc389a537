namespace Diya.Art;

/// <summary>A wall across X with an opening whose foils meet in cusps and end in a point. All measures are in metres.</summary>
/// <param name="Spring">The height at which the opening begins to curve.</param>
readonly record struct CuspedArch(float HalfOpening, float Spring, float HalfWall, float Top, float HalfThickness)
{
    /// <summary>The edge of the opening, from the right foot over the top to the left one.</summary>
    public Vector2[] Edge()
    {
        // The curve begins where the jamb ends, with a cusp: a ledge there would break every line along the edge. Each cusp is one of the steps.
        const float Foils = 2.75f;
        const int Arcs = (int)(8 * Foils);
        var right = new List<Vector2> { new(HalfOpening, 0) };
        for (var i = 0; i <= Arcs; i++)
        {
            var angle = i * MathF.PI / 2 / Arcs;
            var foil = MathF.Abs(MathF.Sin(angle * 2 * Foils));
            var point = MathF.Pow(Maths.Clamp01((angle - 1.05f) / 0.52f), 3);
            var reach = HalfOpening * (1 + 0.128f * foil + 0.32f * point);
            right.Add(new(MathF.Cos(angle) * reach, Spring + MathF.Sin(angle) * reach));
        }
        return [.. right, .. Enumerable.Reverse(right).Skip(1).Select(point => new Vector2(-point.X, point.Y))];
    }

    /// <param name="depth">Where the middle of the wall stands along Z.</param>
    public void Build(Shape walls, float depth)
    {
        var edge = Edge();
        float front = depth - HalfThickness, back = depth + HalfThickness;
        Face(walls, edge, front, Vector3.Back);
        Face(walls, edge, back, Vector3.Forward);
        for (var i = 0; i + 1 < edge.Length; i++)
        {
            Vector3 a = At(edge[i], front), b = At(edge[i + 1], front);
            walls.Face(a, b, At(edge[i + 1], back), At(edge[i], back), new Vector3(0, Spring, front) - (a + b) / 2);
        }
        foreach (var x in (float[])[-HalfWall, HalfWall])
            walls.Face(new(x, 0, front), new(x, Top, front), new(x, Top, back), new(x, 0, back), new(x, 0, 0));
    }

    /// <summary>A band around the opening, just before the wall's front.</summary>
    public void Line(Shape band, float depth, float width)
    {
        var edge = Edge();
        var front = depth - HalfThickness - 0.01f;
        var spring = Spring;
        Vector3 Outer(Vector2 point) => At(point + new Vector2(point.X, MathF.Max(0, point.Y - spring)).Normalised * width, front);
        for (var i = 0; i + 1 < edge.Length; i++)
            band.Face(At(edge[i], front), Outer(edge[i]), Outer(edge[i + 1]), At(edge[i + 1], front), Vector3.Back);
    }

    void Face(Shape walls, Vector2[] edge, float z, Vector3 normal)
    {
        int Corner(Vector2 point) => walls.Add(At(point, z), normal);
        for (var i = 0; i + 1 < edge.Length; i++)
        {
            Vector2 a = Out(edge[i]), b = Out(edge[i + 1]);
            walls.Face(At(edge[i], z), At(a, z), At(b, z), At(edge[i + 1], z), normal);
            // Where the outline turns from the side to the top.
            if (a.Y < Top - 0.01f != b.Y < Top - 0.01f) walls.Triangle(Corner(a), Corner(b), Corner(new(MathF.CopySign(HalfWall, a.X + b.X), Top)));
        }
    }

    /// <summary>The way from a point of the edge straight out to the wall's own edge.</summary>
    Vector2 Out(Vector2 point)
    {
        if (point.Y < Spring) return new(MathF.CopySign(HalfWall, point.X), point.Y);
        var way = point - new Vector2(0, Spring);
        var share = MathF.Min(HalfWall / MathF.Max(0.01f, MathF.Abs(way.X)), (Top - Spring) / MathF.Max(0.01f, way.Y));
        return new Vector2(0, Spring) + way * share;
    }

    static Vector3 At(Vector2 point, float z) => new(point.X, point.Y, z);
}
