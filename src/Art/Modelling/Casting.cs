namespace Diya.Art;

/// <summary>Turns clay as a whole into a skin without seams, in squares of about one size.</summary>
public static class Casting
{
    /// <param name="cell">The size of the squares: the larger, the fewer triangles.</param>
    public static void Cast(this Shape shape, Clay clay, Bounds room, float cell)
    {
        var min = room.Min;
        int Count(float length) => (int)MathF.Ceiling(length / cell) + 1;
        var (nx, ny, nz) = (Count(room.Size.X), Count(room.Size.Y), Count(room.Size.Z));
        var far = new float[nx + 1, ny + 1, nz + 1];
        for (var x = 0; x <= nx; x++)
            for (var y = 0; y <= ny; y++)
                for (var z = 0; z <= nz; z++)
                    far[x, y, z] = clay.Distance(min + new Vector3(x, y, z) * cell);

        // One corner in each cell that the surface passes through, in the middle of where it cuts the cell's edges.
        var corners = new int[nx, ny, nz];
        for (var x = 0; x < nx; x++)
            for (var y = 0; y < ny; y++)
                for (var z = 0; z < nz; z++)
                {
                    corners[x, y, z] = -1;
                    var (sum, cuts) = (Vector3.Zero, 0);
                    for (var edge = 0; edge < 12; edge++)
                    {
                        // Four edges along each axis.
                        var (axis, i, j) = (edge / 4, edge & 1, edge >> 1 & 1);
                        var (a, b) = axis switch { 0 => ((0, i, j), (1, i, j)), 1 => ((i, 0, j), (i, 1, j)), _ => ((i, j, 0), (i, j, 1)) };
                        float from = far[x + a.Item1, y + a.Item2, z + a.Item3], to = far[x + b.Item1, y + b.Item2, z + b.Item3];
                        if (from < 0 == to < 0) continue;
                        sum += Vector3.Lerp(new(a.Item1, a.Item2, a.Item3), new(b.Item1, b.Item2, b.Item3), from / (from - to));
                        cuts++;
                    }
                    if (cuts == 0) continue;
                    var place = min + (new Vector3(x, y, z) + sum / cuts) * cell;
                    // The middle lies a little inside of round forms: back onto the surface.
                    var normal = clay.Normal(place, cell * 0.5f);
                    place -= normal * clay.Distance(place);
                    corners[x, y, z] = shape.Add(place, clay.Normal(place, cell * 0.4f));
                }

        for (var x = 1; x < nx; x++)
            for (var y = 1; y < ny; y++)
                for (var z = 1; z < nz; z++)
                {
                    var here = far[x, y, z] < 0;
                    if (here != far[x + 1, y, z] < 0) shape.Square(corners[x, y - 1, z - 1], corners[x, y, z - 1], corners[x, y, z], corners[x, y - 1, z]);
                    if (here != far[x, y + 1, z] < 0) shape.Square(corners[x - 1, y, z - 1], corners[x, y, z - 1], corners[x, y, z], corners[x - 1, y, z]);
                    if (here != far[x, y, z + 1] < 0) shape.Square(corners[x - 1, y - 1, z], corners[x, y - 1, z], corners[x, y, z], corners[x - 1, y, z]);
                }
    }

    /// <summary>A crack that wanders over clay: a ribbon that is widest in its middle.</summary>
    public static void Crack(this Shape shape, Clay clay, Random random, Vector3 from, float length, float width, int steps)
    {
        Vector3 Down(Vector3 place)
        {
            for (var i = 0; i < 4; i++) place -= clay.Normal(place, 0.02f) * clay.Distance(place);
            return place;
        }
        var at = Down(from);
        var normal = clay.Normal(at, 0.03f);
        var way = Vector3.Cross(normal, new Vector3((float)random.NextDouble() - 0.5f, (float)random.NextDouble() - 0.5f, (float)random.NextDouble() - 0.5f)).Normalised;
        int left = -1, right = -1;
        for (var i = 0; i <= steps; i++)
        {
            var side = Vector3.Cross(normal, way).Normalised * (width * MathF.Sin(MathF.PI * (0.04f + 0.92f * i / steps)) * (0.6f + 0.8f * (float)random.NextDouble()));
            var lift = normal * 0.007f;
            var (a, b) = (shape.Add(at - side + lift, normal), shape.Add(at + side + lift, normal));
            if (i > 0) shape.Square(left, right, b, a);
            (left, right) = (a, b);
            var turn = ((float)random.NextDouble() - 0.5f) * 100;
            way = Quaternion.About(normal, turn) * way;
            at = Down(at + way * (length / steps));
            normal = clay.Normal(at, 0.03f);
            way = Vector3.ProjectOnPlane(way, normal).Normalised;
        }
    }
}
