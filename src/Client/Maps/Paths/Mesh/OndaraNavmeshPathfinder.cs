/*
 * Both ends are first snapped to spots on the mesh, on the start's own floor if that can be told
 * and else on the largest area. Connect then searches from node to node, and Funnel, Simplify,
 * PushCornersInward and Prune turn the corridor into corners. Searches share the frontier and the
 * corridor list, so one has to finish before the next begins. Until Navmesh is set, no route is
 * found and obstructions are ignored.
 */
using static System.FormattableString;
using static Qel.RouteCorners;

namespace Qel;

/// <summary>Plans routes on a walk mesh, at once, and tells a chase when its target stands where no way leads.</summary>
public sealed partial class OndaraNavmeshPathfinder : Component, IOndaraPathSolver
{
    /// <summary>
    /// A search that takes this many nodes without meeting the goal fails just as if there were no
    /// way.
    /// </summary>
    const int MostExpansions = 200_000;

    /// <summary>How far over the ground a route may start from where it was asked to.</summary>
    public float snapRadius = 20;

    readonly Frontier frontier = new();
    readonly List<int> _corridor = new(128);
    int? _dominantArea;

    public WalkMesh? Navmesh { get; set; }
    public bool Ready => Navmesh is not null;
    public int LastCorridorNodes { get; set; }

    /// <summary>Answers before it returns.</summary>
    public void RequestPath(Vector3 from, Vector3 to, Action<List<Vector3>?, bool> onDone)
    {
        List<Vector3> route = [];
        var found = FindPathImmediate(from, to, route);
        onDone(found ? route : null, found);
    }

    /// <summary>
    /// True can also mean a route that ends far from the goal: when the ends fall back to any area,
    /// only the start is still held to snapRadius.
    /// </summary>
    public bool FindPathImmediate(Vector3 from, Vector3 to, List<Vector3> result)
    {
        result.Clear();
        if (!Ready) return false;
        EnsureDominantArea();
        return (EndsOnOwnFloor(from, to) ?? EndsOnMainland(from, to)) is var (start, goal)
            && WithinXZ(start.Point, from, snapRadius) && Connect(start, goal, result);
    }

    /// <summary>For a chase, which wants no route that ends far from its target.</summary>
    /// <param name="standoff">From how far the target can be struck.</param>
    public bool FindPathLive(Vector3 from, Vector3 to, List<Vector3> result, float standoff, out bool unreachable)
    {
        unreachable = false;
        // Without a floor to start from, this is an ordinary search, and unreachable stays false
        // even if that finds nothing.
        if (!Ready || LiveNode(from) is not { } start) return FindPathImmediate(from, to, result);
        result.Clear();
        unreachable = Navmesh!.Nearest(to, start.Node.Area, flat: false) is not { } goal
            || !IsBeside(goal.Point) || !Connect(start, goal, result);
        return !unreachable;

        // With a standoff of 3, a point up to 2.5 from the target in a straight line will do,
        // height included.
        bool IsBeside(Vector3 point) =>
            IsWithin(point, to, QelTuning.PathTargetSnapXZ, QelTuning.PathTargetSnapY)
            || standoff > 0.5f && Vector3.Distance(point, to) <= standoff - 0.5f;
    }

    public void ReportObstruction(Vector3 point, float radius)
    {
        if (!Ready || !point.IsFinite) return;
        // A radius of 0.5 closes a box 1 wide and 3 high, so floors more than 1.5 above or below
        // the point stay open.
        Navmesh!.Close(point, new(2 * radius, 3, 2 * radius));
        Log.Info(Invariant($"[Path] learned obstruction on navmesh at {point} (r={radius:F1} m)"));
    }

    /// <summary>
    /// Counted once, by nodes and not by surface. The number outlasts a closing, since the largest
    /// piece of a split area keeps it.
    /// </summary>
    void EnsureDominantArea()
    {
        if (_dominantArea is not null) return;
        var areas = Navmesh!.Nodes.Where(node => node.Walkable).CountBy(node => node.Area).ToList();
        if (areas.Count == 0) return;
        var (largest, count) = areas.MaxBy(area => area.Value);
        _dominantArea = largest;
        Log.Info($"[Path] navmesh dominant area {_dominantArea}: {count} of the graph's nodes "
            + $"({areas.Count} islands total — the rest are roofs and decor)");
    }

    /// <summary>Where on the mesh somebody stands, if floors are told apart and he is near enough to one.</summary>
    WalkSpot? LiveNode(Vector3 feet) =>
        QelTuning.PathFloorAware && Navmesh!.Nearest(feet, null, flat: false) is { } spot
        && IsWithin(spot.Point, feet, QelTuning.PathLiveSnapXZ, QelTuning.PathLiveSnapY) ? spot : null;

    (WalkSpot Start, WalkSpot Goal)? EndsOnOwnFloor(Vector3 from, Vector3 to) =>
        LiveNode(from) is { } start && Navmesh!.Nearest(to, start.Node.Area, flat: true) is { } goal && WithinXZ(goal.Point, to, snapRadius)
            ? (start, goal)
            : null;

    /// <summary>Ends that lie far from the largest area are taken on whatever is nearest.</summary>
    (WalkSpot Start, WalkSpot Goal)? EndsOnMainland(Vector3 from, Vector3 to)
    {
        var ends = EndsOn(_dominantArea);
        return ends is var (start, goal) && WithinXZ(start.Point, from, snapRadius) && WithinXZ(goal.Point, to, snapRadius) ? ends : EndsOn(null);

        (WalkSpot, WalkSpot)? EndsOn(int? area) =>
            Navmesh!.Nearest(from, area, flat: true) is { } first && Navmesh.Nearest(to, area, flat: true) is { } last ? (first, last) : null;
    }

    static bool IsWithin(Vector3 a, Vector3 b, float across, float height) => WithinXZ(a, b, across) && MathF.Abs(a.Y - b.Y) <= height;

    bool Connect(WalkSpot start, WalkSpot goal, List<Vector3> result)
    {
        // A node is a rectangle without tall steps inside, so a straight line joins the two.
        if (start.Node == goal.Node)
        {
            result.AddRange(start.Point, goal.Point);
            return true;
        }
        // Areas are numbered by what portals join, so between two of them a search would be in
        // vain.
        if (start.Node.Area != goal.Node.Area || !AStarOverNodes(start.Node, goal.Node)) return false;
        frontier.Trace(goal.Node.Number, _corridor);
        LastCorridorNodes = _corridor.Count;
        Funnel(start.Point, goal.Point, result);
        Simplify(result);
        PushCornersInward(result);
        // A pushed corner may have opened a line between its neighbours, so points are dropped
        // once more.
        Prune(result);
        return true;
    }

    bool AStarOverNodes(WalkNode start, WalkNode goal)
    {
        frontier.Begin(Navmesh!.Nodes.Count, start.Number);
        for (var expanded = 0; expanded < MostExpansions && frontier.TryTakeBest(out var number); expanded++)
        {
            if (number == goal.Number) return true;
            var here = Navmesh.Nodes[number];
            // Costs run between the middles of nodes, so the corridor is only roughly the
            // shortest.
            foreach (var (next, _, _) in here.Portals)
                frontier.Offer(number, next.Number, Vector3.Distance(here.Position, next.Position), Vector3.Distance(next.Position, goal.Position));
        }
        return false;
    }
}
