/*
 * Builds mesh corners and faces on a shape, reading the form only through the clay's Distance and
 * Normal. Cast samples distances on a grid, sets one corner in each cell the surface cuts, then
 * joins four of them around each cut grid edge. Slab and Crack first bring a point onto the clay
 * by repeated steps along the normal, as one step by the blended distance may not land exactly.
 * Both draw from the random in a fixed order, so an added or moved draw changes what a seed gives.
 */
namespace Diya.Art;

/// <summary>Turns clay as a whole into a skin without seams, in squares of about one size.</summary>
public static class Casting
{
    /// <param name="cell">The size of the squares: the larger, the fewer triangles.</param>
    public static void Cast(this Shape shape, Clay clay, Bounds room, float cell)
    {
        var min = room.Min;
        // One cell more than the length needs, so the grid reaches past the far side: length 1
        // with cells of 0.3 gives 4 + 1 = 5 cells, up to 1.5.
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
                    var sum = Vector3.Zero;
                    var cuts = 0;
                    for (var edge = 0; edge < 12; edge++)
                    {
                        // Four edges along each axis.
                        var axis = edge / 4;
                        var i = edge & 1;
                        var j = edge >> 1 & 1;
                        var (a, b) = axis switch { 0 => ((0, i, j), (1, i, j)), 1 => ((i, 0, j), (i, 1, j)), _ => ((i, j, 0), (i, j, 1)) };
                        float from = far[x + a.Item1, y + a.Item2, z + a.Item3], to = far[x + b.Item1, y + b.Item2, z + b.Item3];
                        // Past here the signs differ, so from - to is never 0: with -1 and 3 the
                        // cut lies at -1 / -4 = 0.25 of the edge.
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

        // The four cells around a cut edge have all counted that cut, so no -1 gets into a square.
        // Starting at 1 keeps the cells before in range, but leaves edges on the near sides
        // without squares: clay must stay clear of the first layer of cells there.
        for (var x = 1; x < nx; x++)
            for (var y = 1; y < ny; y++)
                for (var z = 1; z < nz; z++)
                {
                    var here = far[x, y, z] < 0;
                    if (here != far[x + 1, y, z] < 0)
                        shape.Square(corners[x, y - 1, z - 1], corners[x, y, z - 1], corners[x, y, z], corners[x, y - 1, z]);
                    if (here != far[x, y + 1, z] < 0)
                        shape.Square(corners[x - 1, y, z - 1], corners[x, y, z - 1], corners[x, y, z], corners[x - 1, y, z]);
                    if (here != far[x, y, z + 1] < 0)
                        shape.Square(corners[x - 1, y - 1, z], corners[x, y - 1, z], corners[x, y, z], corners[x - 1, y, z]);
                }
    }

    /// <summary>A flat piece that has split off from clay but still lies on it, with sharp edges all around.</summary>
    public static void Slab(this Shape shape, Clay clay, Random random, Vector3 from, float size, float high)
    {
        const int Corners = 5;
        var middle = from - clay.Normal(from, 0.1f) * clay.Distance(from);
        // Taken over a wide stretch, so the piece tilts with the broad slope and not with small
        // bumps.
        var normal = clay.Normal(from, 0.2f);
        for (var i = 0; i < 3; i++) middle -= clay.Normal(middle, 0.05f) * clay.Distance(middle);
        // Crossing Up with a normal close to it would leave almost no length to take a direction
        // from.
        var side = Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.8f ? Vector3.Up : Vector3.Right).Normalised;
        var turn = (float)random.NextDouble() * 360;
        Vector3[] foot = new Vector3[Corners], top = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
        {
            // Each corner strays at most 36 degrees into its own 72, so neighbours stay 36 to 108
            // degrees apart and keep their order.
            var around = Quaternion.About(normal, turn + (i + 0.5f * (float)random.NextDouble()) * 360 / Corners);
            var way = around * side * (size * (0.75f + 0.5f * (float)random.NextDouble()));
            // Sunk into the clay, so that no gap shows where it curves away; the underside gets no
            // face.
            foot[i] = middle + way - normal * (size * 0.46f);
            top[i] = middle + way * 0.72f + normal * (high * (0.7f + 0.6f * (float)random.NextDouble()));
        }
        // Every face has corners of its own: light breaks at the edges.
        int Add(Vector3 place, Vector3 facing) => shape.Add(place, facing);
        for (var i = 0; i < Corners; i++)
        {
            var next = (i + 1) % Corners;
            var facing = Vector3.Cross(foot[next] - foot[i], top[i] - foot[i]).Normalised;
            if (Vector3.Dot(facing, foot[i] - middle) < 0) facing = -facing;
            shape.Square(Add(foot[i], facing), Add(foot[next], facing), Add(top[next], facing), Add(top[i], facing));
        }
        var above = top.Select(place => Add(place, normal)).ToArray();
        for (var i = 2; i < Corners; i++) shape.Triangle(above[0], above[i - 1], above[i]);
    }

    /// <summary>A crack that wanders over clay: a ribbon that is widest in its middle. Its line is returned.</summary>
    public static List<Vector3> Crack(this Shape shape, Clay clay, Random random, Vector3 from, float length, float width, int steps)
    {
        Vector3 Down(Vector3 place)
        {
            for (var i = 0; i < 4; i++) place -= clay.Normal(place, 0.02f) * clay.Distance(place);
            return place;
        }
        var at = Down(from);
        var normal = clay.Normal(at, 0.03f);
        var way = Vector3.Cross(normal, new Vector3((float)random.NextDouble() - 0.5f, (float)random.NextDouble() - 0.5f,
            (float)random.NextDouble() - 0.5f)).Normalised;
        int left = -1, right = -1;
        var line = new List<Vector3>();
        for (var i = 0; i <= steps; i++)
        {
            // This is half the ribbon's width. The sine is about 0.13 at both ends and 1 halfway,
            // before the random factor of 0.6 to 1.4. steps must be at least 1, or this divides by
            // 0.
            var side = Vector3.Cross(normal, way)
                .Normalised * (width * MathF.Sin(MathF.PI * (0.04f + 0.92f * i / steps)) * (0.6f + 0.8f * (float)random.NextDouble()));
            var lift = normal * 0.007f;
            var (a, b) = (shape.Add(at - side + lift, normal), shape.Add(at + side + lift, normal));
            if (i > 0) shape.Square(left, right, b, a);
            (left, right) = (a, b);
            line.Add(at);
            var turn = ((float)random.NextDouble() - 0.5f) * 100;
            way = Quaternion.About(normal, turn) * way;
            at = Down(at + way * (length / steps));
            normal = clay.Normal(at, 0.03f);
            // The normal has changed with the step; without this, way would tilt off the surface.
            way = Vector3.ProjectOnPlane(way, normal).Normalised;
        }
        return line;
    }
}
