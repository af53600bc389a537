namespace Diya.Art;

/// <summary>
/// Takes triangles out of a mesh where they are missed least. Corners stay as they are, so a thinned mesh can share everything else with
/// the full one, baked frames included.
/// </summary>
public static class Thinning
{
    /// <summary>How far a point lies from a set of planes, squared and summed up.</summary>
    struct Planes
    {
        double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

        public void Add(Vector3 normal, Vector3 point, double weight)
        {
            double x = normal.X, y = normal.Y, z = normal.Z, w = -Vector3.Dot(normal, point);
            xx += weight * x * x; xy += weight * x * y; xz += weight * x * z; xw += weight * x * w;
            yy += weight * y * y; yz += weight * y * z; yw += weight * y * w;
            zz += weight * z * z; zw += weight * z * w; ww += weight * w * w;
        }

        public void Add(in Planes other)
        {
            xx += other.xx; xy += other.xy; xz += other.xz; xw += other.xw; yy += other.yy; yz += other.yz; yw += other.yw; zz += other.zz; zw += other.zw; ww += other.ww;
        }

        public readonly double At(Vector3 p) =>
            xx * p.X * p.X + 2 * xy * p.X * p.Y + 2 * xz * p.X * p.Z + 2 * xw * p.X + yy * p.Y * p.Y + 2 * yz * p.Y * p.Z + 2 * yw * p.Y + zz * p.Z * p.Z + 2 * zw * p.Z + ww;
    }

    /// <summary>The same mesh with about so many triangles.</summary>
    /// <param name="dear">How much more than others a corner would be missed: faces and lights are looked at first.</param>
    public static Mesh Thin(this Mesh full, int triangles, Func<int, float>? dear = null)
    {
        var places = full.Positions;
        int[] corners = [.. full.Triangles];
        var count = corners.Length / 3;
        var alive = new bool[count];
        Array.Fill(alive, true);
        var around = new List<int>[places.Length];
        var planes = new Planes[places.Length];
        for (var i = 0; i < places.Length; i++) around[i] = [];

        Vector3 Face(int triangle, int from = -1, int to = -1)
        {
            Vector3 At(int k) => places[corners[triangle * 3 + k] == from ? to : corners[triangle * 3 + k]];
            return Vector3.Cross(At(1) - At(0), At(2) - At(0));
        }
        var edges = new Dictionary<(int, int), (int Count, Vector3 Face)>();
        for (var triangle = 0; triangle < count; triangle++)
        {
            var face = Face(triangle);
            var area = face.Length;
            for (var k = 0; k < 3; k++)
            {
                var (a, b) = (corners[triangle * 3 + k], corners[triangle * 3 + (k + 1) % 3]);
                around[a].Add(triangle);
                if (area > 0) planes[a].Add(face / area, places[a], area * (dear?.Invoke(a) ?? 1));
                var edge = (Math.Min(a, b), Math.Max(a, b));
                edges[edge] = (edges.GetValueOrDefault(edge).Count + 1, face);
            }
        }
        // Open edges keep their line: a plane stands upright on each.
        foreach (var ((a, b), (uses, face)) in edges)
        {
            if (uses != 1) continue;
            var wall = Vector3.Cross(places[b] - places[a], face) * 1e4f;
            if (wall.Length is not (> 0 and var size)) continue;
            var weight = 4 * (places[b] - places[a]).SquaredLength * (dear?.Invoke(a) ?? 1);
            planes[a].Add(wall / size, places[a], weight);
            planes[b].Add(wall / size, places[a], weight);
        }

        var version = new int[places.Length];
        var open = new PriorityQueue<(int From, int To, int Version), double>();
        void Offer(int from, int to)
        {
            var both = planes[from];
            both.Add(planes[to]);
            // A little for the way itself, so that flat stretches are thinned evenly.
            open.Enqueue((from, to, version[from] + version[to]), both.At(places[to]) + 1e-6 * (places[from] - places[to]).SquaredLength);
        }
        foreach (var (a, b) in edges.Keys)
        {
            Offer(a, b);
            Offer(b, a);
        }

        var left = count;
        while (left > triangles && open.TryDequeue(out var next, out _))
        {
            var (from, to, known) = next;
            if (known != version[from] + version[to] || around[from].Count == 0) continue;
            if (!May(from, to)) continue;
            foreach (var triangle in around[from])
            {
                if (!alive[triangle]) continue;
                if (Has(triangle, to))
                {
                    alive[triangle] = false;
                    left--;
                    continue;
                }
                for (var k = 0; k < 3; k++)
                    if (corners[triangle * 3 + k] == from) corners[triangle * 3 + k] = to;
                around[to].Add(triangle);
            }
            around[from].Clear();
            around[to].RemoveAll(triangle => !alive[triangle]);
            planes[to].Add(planes[from]);
            version[to]++;
            version[from]++;
            var neighbours = new HashSet<int>();
            foreach (var triangle in around[to])
                for (var k = 0; k < 3; k++) neighbours.Add(corners[triangle * 3 + k]);
            neighbours.Remove(to);
            foreach (var neighbour in neighbours)
            {
                Offer(to, neighbour);
                Offer(neighbour, to);
            }
        }

        bool Has(int triangle, int corner) =>
            corners[triangle * 3] == corner || corners[triangle * 3 + 1] == corner || corners[triangle * 3 + 2] == corner;

        // No face may turn over or fold.
        bool May(int from, int to)
        {
            foreach (var triangle in around[from])
            {
                if (!alive[triangle] || Has(triangle, to)) continue;
                Vector3 before = Face(triangle) * 1e4f, after = Face(triangle, from, to) * 1e4f;
                if (Vector3.Dot(before, after) < 0.25f * before.Length * after.Length) return false;
            }
            return true;
        }

        var thin = full.Copy();
        thin.SetParts([.. full.Parts.Select(part => Enumerable.Range(part.Start / 3, part.Count / 3).Where(triangle => alive[triangle]).SelectMany(triangle => new[] { corners[triangle * 3], corners[triangle * 3 + 1], corners[triangle * 3 + 2] }).ToArray())]);
        thin.Bounds = full.Bounds;
        return thin;
    }
}
