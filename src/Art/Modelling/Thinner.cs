namespace Diya.Art;

/// <summary>One mesh while it is thinned: corners move onto their neighbours, and the triangles between them go.</summary>
sealed class Thinner
{
    readonly Vector3[] places;
    readonly int[] corners;
    readonly bool[] alive;
    /// <summary>For each corner, the triangles that have it, and what its place is measured by.</summary>
    readonly List<int>[] around;
    readonly PlaneSum[] planes;

    /// <summary>The moves to choose from, the least missed first. One is out of date when either corner has changed since.</summary>
    readonly PriorityQueue<(int From, int To, int Version), double> moves = new();
    readonly int[] version;
    readonly HashSet<int> neighbours = [];
    int left;

    /// <inheritdoc cref="Thinning.Thin" path="/param"/>
    public Thinner(Mesh full, Func<int, float> dear)
    {
        places = full.Positions;
        corners = [.. full.Triangles];
        around = new List<int>[places.Length];
        planes = new PlaneSum[places.Length];
        version = new int[places.Length];
        for (var i = 0; i < places.Length; i++) around[i] = [];
        left = corners.Length / 3;
        alive = new bool[left];
        Array.Fill(alive, true);

        var edges = MeasureFaces(dear);
        HoldOpenEdges(edges, dear);
        foreach (var (a, b) in edges.Keys) OfferBothWays(a, b);
    }

    public void ThinTo(int triangles)
    {
        while (left > triangles && moves.TryDequeue(out var next, out _))
        {
            var (from, to, known) = next;
            if (known == version[from] + version[to] && around[from].Count > 0 && KeepsItsShape(from, to)) Move(from, to);
        }
    }

    /// <summary>The corners of the triangles that are left of a part.</summary>
    public int[] LeftOf(MeshPart part) =>
        [.. Enumerable.Range(part.Start / 3, part.Count / 3)
            .Where(triangle => alive[triangle]).SelectMany(triangle => corners[(triangle * 3)..(triangle * 3 + 3)])];

    /// <summary>Gives every edge, with how many triangles have it and the face of the last.</summary>
    Dictionary<(int, int), (int Count, Vector3 Face)> MeasureFaces(Func<int, float> dear)
    {
        var edges = new Dictionary<(int, int), (int Count, Vector3 Face)>();
        for (var triangle = 0; triangle < alive.Length; triangle++)
        {
            var face = Face(triangle);
            var area = face.Length;
            for (var k = 0; k < 3; k++)
            {
                var (a, b) = (corners[triangle * 3 + k], corners[triangle * 3 + (k + 1) % 3]);
                around[a].Add(triangle);
                if (area > 0) planes[a].Add(face / area, places[a], area * dear(a));
                var edge = (Math.Min(a, b), Math.Max(a, b));
                edges[edge] = (edges.GetValueOrDefault(edge).Count + 1, face);
            }
        }
        return edges;
    }

    /// <summary>Open edges keep their line: a plane stands upright on each.</summary>
    void HoldOpenEdges(Dictionary<(int, int), (int Count, Vector3 Face)> edges, Func<int, float> dear)
    {
        foreach (var ((a, b), (uses, face)) in edges)
        {
            if (uses != 1) continue;
            var wall = Vector3.Cross(places[b] - places[a], face) * 1e4f;
            if (wall.Length is not (> 0 and var size)) continue;
            var weight = 4 * (places[b] - places[a]).SquaredLength * dear(a);
            planes[a].Add(wall / size, places[a], weight);
            planes[b].Add(wall / size, places[a], weight);
        }
    }

    void OfferBothWays(int a, int b)
    {
        Offer(a, b);
        Offer(b, a);
    }

    void Offer(int from, int to)
    {
        var both = planes[from];
        both.Add(planes[to]);
        // A little for the way itself, so that flat stretches are thinned evenly.
        moves.Enqueue((from, to, version[from] + version[to]), both.At(places[to]) + 1e-6 * (places[from] - places[to]).SquaredLength);
    }

    void Move(int from, int to)
    {
        foreach (var triangle in around[from])
        {
            if (!alive[triangle]) continue;
            if (Has(triangle, to))
            {
                alive[triangle] = false;
                left--;
                continue;
            }
            foreach (ref var corner in corners.AsSpan(triangle * 3, 3))
                if (corner == from) corner = to;
            around[to].Add(triangle);
        }
        around[from].Clear();
        around[to].RemoveAll(triangle => !alive[triangle]);
        planes[to].Add(planes[from]);
        version[to]++;
        version[from]++;

        neighbours.Clear();
        foreach (var triangle in around[to])
            foreach (var corner in corners.AsSpan(triangle * 3, 3)) neighbours.Add(corner);
        neighbours.Remove(to);
        foreach (var neighbour in neighbours) OfferBothWays(to, neighbour);
    }

    /// <summary>No face may turn over or fold.</summary>
    bool KeepsItsShape(int from, int to)
    {
        foreach (var triangle in around[from])
        {
            if (!alive[triangle] || Has(triangle, to)) continue;
            Vector3 before = Face(triangle) * 1e4f, after = Face(triangle, from, to) * 1e4f;
            if (Vector3.Dot(before, after) < 0.25f * before.Length * after.Length) return false;
        }
        return true;
    }

    bool Has(int triangle, int corner) =>
        corners[triangle * 3] == corner || corners[triangle * 3 + 1] == corner || corners[triangle * 3 + 2] == corner;

    /// <summary>Twice as long as the triangle is large, as it stands or once a corner has moved.</summary>
    Vector3 Face(int triangle, int from = -1, int to = -1)
    {
        var first = At(0);
        return Vector3.Cross(At(1) - first, At(2) - first);

        Vector3 At(int k) => places[corners[triangle * 3 + k] == from ? to : corners[triangle * 3 + k]];
    }
}
