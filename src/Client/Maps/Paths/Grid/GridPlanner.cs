using System.Diagnostics;
using static System.FormattableString;

namespace Qel;

/// <summary>One route on the walk grid, as far as it is planned.</summary>
sealed class RouteRequest(Vector3 from, Vector3 to)
{
    public enum Phase { New, Solving, Done, Failed }

    public readonly Vector3 from = from, to = to;
    public readonly List<int> coarsePath = [];
    public readonly List<GridCell> finePath = [];
    public readonly HashSet<int> bannedCoarse = [];
    public Phase phase;
    /// <summary>How far along the coarse path the fine one has come.</summary>
    public int segmentCursor;
    public int repairsLeft = 48;
    public GridCell startCell, goalCell;
}

/// <summary>Plans on two levels: first the blocks that a route passes, then its cells, a few blocks at a time.</summary>
sealed class GridPlanner(OndaraWalkGrid grid, LearnedObstructions learned)
{
    const int SegmentStride = 6, FineMargin = 24, WideMargin = 72, EscapeRings = 12;

    readonly CoarseGraph graph = new(grid);
    readonly FineSearch fine = new(grid, learned);
    readonly List<GridCell> _pulled = new(64);

    /// <summary>Works until the request is settled, or until a segment ends after the deadline, a timestamp of the stopwatch.</summary>
    public void Advance(RouteRequest request, int snapRadius, long deadline)
    {
        if (request.phase == RouteRequest.Phase.New)
            request.phase = Begin(request, snapRadius) ? RouteRequest.Phase.Solving : RouteRequest.Phase.Failed;
        while (request.phase == RouteRequest.Phase.Solving)
        {
            var last = request.coarsePath.Count - 1;
            var target = Math.Min(request.segmentCursor + SegmentStride, last);
            if (SolveSegment(request.finePath, target < last ? graph.RepCell(request.coarsePath[target]) : request.goalCell))
            {
                request.segmentCursor = target;
                if (target == last) request.phase = RouteRequest.Phase.Done;
                if (Stopwatch.GetTimestamp() >= deadline) return;
            }
            else if (!Repair(request, target)) request.phase = RouteRequest.Phase.Failed;
        }
    }

    public void WriteWaypoints(RouteRequest request, List<Vector3> waypoints)
    {
        waypoints.Clear();
        StringPull(request.finePath);
        foreach (var cell in _pulled) waypoints.Add(grid.CellToWorld(cell));
        if ((waypoints[^1] - request.to).Flat.Length < 2 * grid.CellSize) waypoints[^1] = request.to with { Y = waypoints[^1].Y };
    }

    bool Begin(RouteRequest request, int snapRadius)
    {
        if (!request.from.IsFinite || !request.to.IsFinite) return false;
        var goal = grid.WorldToCell(request.to);
        var isPlaced = grid.TryNearestWalkable(grid.WorldToCell(request.from), snapRadius, out request.startCell, eroded: false)
            && (grid.TryNearestWalkable(goal, snapRadius, out request.goalCell, eroded: true)
                || grid.TryNearestWalkable(goal, snapRadius, out request.goalCell, eroded: false));
        if (!isPlaced) return false;
        var isJoined = CoarseSolve(request, request.startCell)
            || TryEscape(ref request.startCell, request.goalCell, "start") && CoarseSolve(request, request.startCell)
            || TryEscape(ref request.goalCell, request.startCell, "goal") && CoarseSolve(request, request.startCell);
        request.finePath.Add(request.startCell);
        return isJoined;
    }

    bool CoarseSolve(RouteRequest request, GridCell from) => graph.CoarseSolve(from, request.goalCell, request.bannedCoarse, request.coarsePath);

    /// <summary>Moves an end that is sealed in to a cell nearby from which the other end can be reached.</summary>
    bool TryEscape(ref GridCell pocketed, GridCell other, string side)
    {
        if (graph.NodeOf(other) is not (var sink and not CoarseGraph.NoNode)) return false;
        graph.FloodReach(sink);
        for (var ring = 2; ring <= EscapeRings; ring++)
        {
            var stride = ring < 5 ? 1 : 2;
            for (var z = -ring; z <= ring; z += stride)
                for (var x = -ring; x <= ring; x += stride)
                {
                    var cell = pocketed + new GridCell(x, z);
                    if (cell.RingsTo(pocketed) != ring || !graph.WasReached(cell)) continue;
                    pocketed = cell;
                    var away = ring * grid.CellSize;
                    Log.Info(Invariant($"[Path] {side} was sealed in a pocket — escaping via cell ({cell.X},{cell.Z}), {away:F0} m away"));
                    return true;
                }
        }
        return false;
    }

    /// <summary>A way that keeps a cell's distance from the walls is preferred to one that brushes them.</summary>
    bool SolveSegment(List<GridCell> path, GridCell goal) =>
        grid.IsWalkableEroded(path[^1]) && grid.IsWalkableEroded(goal) && fine.FineSolve(path, goal, FineMargin, eroded: true)
        || fine.FineSolve(path, goal, FineMargin, eroded: false)
        || fine.FineSolve(path, goal, WideMargin, eroded: false);

    /// <summary>Bans the nodes of a segment that could not be walked, and looks for other blocks from where the path ends.</summary>
    bool Repair(RouteRequest request, int target)
    {
        if (request.repairsLeft-- < 1) return false;
        var goal = graph.NodeOf(request.goalCell);
        var isAnyNew = false;
        for (var index = request.segmentCursor + 1; index <= target; index++)
            isAnyNew |= request.coarsePath[index] != goal && request.bannedCoarse.Add(request.coarsePath[index]);
        request.segmentCursor = 0;
        return isAnyNew && CoarseSolve(request, request.finePath[^1]);
    }

    /// <summary>Drops the cells that a straight line can skip. The ends that lie close to walls stay cell by cell.</summary>
    void StringPull(List<GridCell> path)
    {
        _pulled.Clear();
        var (first, last) = (path.FindIndex(grid.IsWalkableEroded), path.FindLastIndex(grid.IsWalkableEroded));
        for (var at = 0; at < path.Count; at = at >= first && at < last ? FarthestSeen(path, at, last) : at + 1) _pulled.Add(path[at]);
    }

    int FarthestSeen(List<GridCell> path, int from, int last)
    {
        for (var index = last; index > from + 1; index--)
            if (LosClear(path[from], path[index])) return index;
        return from + 1;
    }

    // Whatever the wide line of sight passes, the eroded one passes too.
    bool LosClear(GridCell a, GridCell b) =>
        grid.LineOfSight(a, b, eroded: grid.IsWalkableEroded(a) && grid.IsWalkableEroded(b)) && !learned.LieBetween(a, b);
}
