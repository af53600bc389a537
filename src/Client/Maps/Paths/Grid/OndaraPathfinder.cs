using System.Diagnostics;
using static System.FormattableString;
using static Qel.RouteRequest;

namespace Qel;

/// <summary>Plans routes on a walk grid: one after the other, and only for a moment in each frame.</summary>
public sealed class OndaraPathfinder : Component, IOndaraPathSolver
{
    public OndaraWalkGrid? grid;
    public float frameBudgetMs = 0.3f;
    /// <summary>How many rings of cells are searched for ground, when a start or goal lies in a wall.</summary>
    public int snapRadius = 16;

    /// <summary>The first is the one being worked on.</summary>
    readonly Queue<(RouteRequest Request, Action<List<Vector3>?, bool> OnDone)> _queue = [];
    GridPlanner? planner;
    LearnedObstructions? learned;

    public bool Ready => planner is not null && grid is not null;

    protected override void OnCreated() => Build();

    public void Build()
    {
        if (grid?.walkBits is not { Length: > 0 }) return;
        if (!grid.IsWhole)
        {
            Log.Warning("[Path] the walk grid has too few bytes — journeys go straight", this);
            return;
        }
        grid.EnsureEroded();
        learned = new(grid);
        planner = new(grid, learned);
    }

    public void RequestPath(Vector3 from, Vector3 to, Action<List<Vector3>?, bool> onDone)
    {
        if (Ready) _queue.Enqueue((new(from, to), onDone));
        else onDone(null, false);
    }

    /// <summary>Leaves the result as it was when there is no route.</summary>
    public bool FindPathImmediate(Vector3 from, Vector3 to, List<Vector3> result)
    {
        if (!Ready) return false;
        var request = new RouteRequest(from, to);
        planner!.Advance(request, snapRadius, deadline: long.MaxValue);
        if (request.phase == Phase.Done) planner.WriteWaypoints(request, result);
        return request.phase == Phase.Done;
    }

    public void ReportObstruction(Vector3 point, float radius)
    {
        if (!Ready || !point.IsFinite) return;
        var cells = learned!.Learn(point, radius);
        Log.Info(Invariant($"[Path] learned obstruction at {point} (r={radius:F1} m, {cells} cells) — future routes avoid it"));
    }

    public bool LearnedBlocked(GridCell cell) => learned?.Blocks(cell) == true;

    protected override void OnFrame()
    {
        if (_queue.Count == 0) return;
        var deadline = Stopwatch.GetTimestamp() + (long)(frameBudgetMs * Stopwatch.Frequency / 1000);
        do WorkOnFirst(deadline);
        while (_queue.Count > 0 && Stopwatch.GetTimestamp() < deadline);
    }

    void WorkOnFirst(long deadline)
    {
        var (request, onDone) = _queue.Peek();
        planner!.Advance(request, snapRadius, deadline);
        if (request.phase == Phase.Solving) return;
        _queue.Dequeue();
        List<Vector3>? waypoints = null;
        if (request.phase == Phase.Done) planner.WriteWaypoints(request, waypoints = []);
        onDone(waypoints, waypoints is not null);
    }
}
