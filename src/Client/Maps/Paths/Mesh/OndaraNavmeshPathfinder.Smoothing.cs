namespace Qel;

// From a corridor of nodes to the few corners that a person would walk by.
public sealed partial class OndaraNavmeshPathfinder
{
    const int MostLineTests = 256;

    readonly List<(Vector3 Left, Vector3 Right)> portals = new(128);
    readonly List<Vector3> _pulled = new(64);

    /// <summary>How many corners were considered for a push away from their wall, and how many got it.</summary>
    public static int PushTried { get; private set; }
    public static int PushTaken { get; private set; }
    public float cornerClearance => QelTuning.PathCornerClearance;

    public bool SegmentClear(Vector3 a, Vector3 b) => !LineBlocked(a, b);

    /// <summary>Routes run along the very edge of the mesh, so a line that only grazes it is clear.</summary>
    public bool LineBlocked(Vector3 a, Vector3 b)
    {
        if (Navmesh is not { } mesh) return true;
        var way = (b - a).Flat;
        if (way.Length < 0.02f) return false;
        var pull = way.Normalised * MathF.Min(way.Length / 4, 0.04f);
        var side = new Vector3(way.Z, 0, -way.X).Normalised * 0.05f;
        (a, b) = (a + pull, b - pull);
        return mesh.Linecast(a, b) && mesh.Linecast(b, a) && mesh.Linecast(a + side, b + side) && mesh.Linecast(a - side, b - side);
    }

    /// <summary>Positive when, seen from above, c lies to the right of the line from a to b.</summary>
    static float Area2(Vector3 a, Vector3 b, Vector3 c) => (b.Z - a.Z) * (c.X - a.X) - (b.X - a.X) * (c.Z - a.Z);

    /// <summary>Narrows a wedge portal by portal. Where one side crosses the other, the route has a corner, and a new wedge begins.</summary>
    void Funnel(Vector3 start, Vector3 end, List<Vector3> result)
    {
        portals.Clear();
        for (var index = 1; index < _corridor.Count; index++)
        {
            var portal = Navmesh!.Nodes[_corridor[index - 1]].PortalTo(Navmesh.Nodes[_corridor[index]]);
            portals.Add((portal.Left, portal.Right));
        }
        portals.Add((end, end));

        result.Add(start);
        var apex = start;
        (Vector3 Point, int Index) left = (portals[0].Left, 0), right = (portals[0].Right, 0);
        for (var index = 1; index < portals.Count; index++)
        {
            if (Narrow(index) is not { } corner) continue;
            result.Add(corner.Point);
            apex = corner.Point;
            left = corner;
            right = corner;
            index = corner.Index;
        }
        result.Add(end);

        (Vector3 Point, int Index)? Narrow(int index)
        {
            var (nextLeft, nextRight) = portals[index];
            if (Area2(apex, right.Point, nextRight) <= 0)
            {
                if (apex != right.Point && Area2(apex, left.Point, nextRight) <= 0) return left;
                right = (nextRight, index);
            }
            if (Area2(apex, left.Point, nextLeft) >= 0)
            {
                if (apex != left.Point && Area2(apex, right.Point, nextLeft) >= 0) return right;
                left = (nextLeft, index);
            }
            return null;
        }
    }

    /// <summary>From each point that is kept, goes on to the last of the unbroken run that it sees.</summary>
    void Simplify(List<Vector3> points)
    {
        _pulled.Clear();
        _pulled.Add(points[0]);
        for (int anchor = 0, tests = 0; anchor < points.Count - 1;)
        {
            var seen = anchor + 1;
            while (seen + 1 < points.Count && tests++ < MostLineTests && SegmentClear(points[anchor], points[seen + 1])) seen++;
            _pulled.Add(points[anchor = seen]);
        }
        points.Clear();
        points.AddRange(_pulled);
        Prune(points);
    }

    /// <summary>Drops every point whose neighbours see each other.</summary>
    void Prune(List<Vector3> points)
    {
        for (int tests = 0, before = int.MaxValue; points.Count < before && tests < MostLineTests;)
        {
            before = points.Count;
            for (var index = 1; index < points.Count - 1; tests++)
                if (SegmentClear(points[index - 1], points[index + 1])) points.RemoveAt(index);
                else index++;
        }
    }

    /// <summary>Moves each corner off the wall that it bends round, as far as both of its legs stay clear.</summary>
    void PushCornersInward(List<Vector3> points)
    {
        if (cornerClearance <= 0) return;
        ReadOnlySpan<float> shares = QelTuning.PathCornerPushOut ? [-1, -0.6f, -0.3f] : [1];
        for (var index = 1; index < points.Count - 1; index++)
        {
            var before = points[index - 1];
            var corner = points[index];
            var after = points[index + 1];
            var (back, ahead) = ((before - corner).Flat, (after - corner).Flat);
            var bisector = back.Normalised + ahead.Normalised;
            if (back.Length < 0.01f || ahead.Length < 0.01f || bisector.SquaredLength < 0.0004f) continue;
            PushTried++;
            foreach (var share in shares)
            {
                var pushed = corner + bisector.Normalised * (share * cornerClearance);
                if (LineBlocked(before, pushed) || LineBlocked(pushed, after)) continue;
                points[index] = pushed;
                PushTaken++;
                break;
            }
        }
    }
}
