using static Qel.RouteCorners;

namespace Qel;

/// <summary>Finds the way round what stands between the player and a target. Without one in the scene, chases go straight.</summary>
public sealed class OndaraChaseRouter : Component
{
    /// <summary>Answers of <see cref="RouteLength"/> in place of a length.</summary>
    public const float NoOpinion = -2, NoRoute = -1;
    const double Never = -999;
    /// <summary>The cosine of the angle from which on a route leads away from the straight line.</summary>
    const float DetourBelow = 0.87f;
    const float TightestCorner = 0.5f, Progress = 0.75f, EscapeProbeReach = 2;

    static OndaraChaseRouter? instance;
    static bool hasWarned;

    public Component? solverBehaviour;
    /// <summary>So near a target in the open is charged straight.</summary>
    public float directRange = 6;
    /// <summary>A route is planned anew when its target has moved so far or it is so old, but never sooner than the interval.</summary>
    public float replanTargetMove = 2.5f, replanAfter = 1.5f, replanInterval = 0.4f;
    public float waypointRadius = 1.1f, bodyProbeRadius = 0.32f;
    /// <summary>After so long without progress the player backs off from the wall for so long.</summary>
    public float grindTimeout = 1.2f, escapeTime = 0.6f;
    /// <summary>In place of the unscaled time.</summary>
    public Func<double>? Clock;

    readonly List<Vector3> _route = new(32), _scratch = new(32);
    int _cursor;
    bool _haveRoute;
    Vector3 _plannedFor, _progressAnchor, _escapeDir;
    double _lastPlan = Never, _progressTime = Never, _escapeUntil = Never;

    public static OndaraChaseRouter? Instance => instance = instance.Live() ?? Find();

    /// <summary>The way leads round something, in the direction of <see cref="LastSteer"/>.</summary>
    public bool Detouring { get; private set; }
    public Vector3 LastSteer { get; private set; }
    public int PlanCount { get; private set; }
    /// <summary>How far from its target the chase will stop.</summary>
    public float Standoff { get; set; }
    public bool TargetUnreachable { get; private set; }

    double Now => Clock?.Invoke() ?? Diya.Clock.UnscaledTime;
    IOndaraPathSolver? Solver =>
        (solverBehaviour = solverBehaviour.Live() ?? Scenes.FindComponent<OndaraNavmeshPathfinder>(inactive: true)) as IOndaraPathSolver;

    protected override void OnCreated() => instance = this;

    /// <summary>A level direction of length 1, or zero when the chase may as well run straight at the target.</summary>
    public Vector3 SteerToward(Vector3 from, Vector3 target)
    {
        Detouring = false;
        if (WithinXZ(from, target, 0.01f)) return Vector3.Zero;
        if (Now < _escapeUntil) return _escapeDir;
        var straight = (target - from).Flat.Normalised;
        if (IsStuck(from) && StartsEscape(from, straight)) return LastSteer = _escapeDir;
        if (CanCharge(from, target))
        {
            _haveRoute = false;
            return Vector3.Zero;
        }
        var isFresh = _haveRoute && Vector3.Distance(target, _plannedFor) <= replanTargetMove && Now - _lastPlan <= replanAfter;
        if (!isFresh && Now - _lastPlan >= replanInterval) Plan(from, target);
        return _haveRoute ? Follow(from, straight) : Vector3.Zero;
    }

    public void Clear()
    {
        _haveRoute = Detouring = TargetUnreachable = false;
        _cursor = 0;
        Standoff = 0;
        _route.Clear();
        _lastPlan = _progressTime = _escapeUntil = Never;
    }

    /// <summary>In metres over the ground.</summary>
    public float RouteLength(Vector3 from, Vector3 to)
    {
        if (Solver is not { Ready: true } solver) return NoOpinion;
        PlanCount++;
        if (!FindRoute(solver, from, to, _scratch, standoff: 0, out var unreachable))
            return unreachable || FloorAware(solver) is null ? NoRoute : NoOpinion;
        return _scratch.Zip(_scratch.Skip(1), (one, next) => (next - one).Flat.Length).Sum();
    }

    static OndaraChaseRouter? Find()
    {
        // One that is active has made itself known, so the scene is searched once only, and not in every frame of a chase.
        if (hasWarned) return null;
        if (Scenes.FindComponent<OndaraChaseRouter>(inactive: true) is { } found) return found;
        hasWarned = true;
        Log.Warning("[Chase] no OndaraChaseRouter in the scene — chases fall back to straight-line steering "
            + "(run Ondara Tools/Map UI/Refresh solver tuning to wire one)");
        return null;
    }

    void Plan(Vector3 from, Vector3 target)
    {
        _lastPlan = Now;
        _haveRoute = false;
        if (Solver is not { Ready: true } solver) return;
        PlanCount++;
        _haveRoute = FindRoute(solver, from, target, _route, Standoff, out var unreachable);
        TargetUnreachable = unreachable;
        // The first point is where the player stands.
        _plannedFor = target;
        _cursor = _haveRoute ? 1 : 0;
    }

    static OndaraNavmeshPathfinder? FloorAware(IOndaraPathSolver solver) => QelTuning.PathFloorAware ? solver as OndaraNavmeshPathfinder : null;

    static bool FindRoute(IOndaraPathSolver solver, Vector3 from, Vector3 to, List<Vector3> route, float standoff, out bool unreachable)
    {
        unreachable = false;
        var found = FloorAware(solver)?.FindPathLive(from, to, route, standoff, out unreachable) ?? solver.FindPathImmediate(from, to, route);
        return found && route.Count > 1;
    }

    bool IsStuck(Vector3 from)
    {
        var hasMoved = _progressTime == Never || Vector3.Distance(from, _progressAnchor) > Progress;
        if (!hasMoved && Now - _progressTime <= grindTimeout) return false;
        _progressAnchor = from;
        _progressTime = Now;
        return !hasMoved;
    }

    bool StartsEscape(Vector3 from, Vector3 straight)
    {
        var ahead = from + (_haveRoute ? (_route[_cursor] - from).Flat.Normalised : straight) * EscapeProbeReach;
        if (!OndaraBodyProbe.WallBetween(from, ahead, bodyProbeRadius, EscapeProbeReach, out var normal, out _)) return false;
        _escapeDir = normal;
        _escapeUntil = Now + escapeTime;
        _haveRoute = false;
        _lastPlan = Never;
        return true;
    }

    bool CanCharge(Vector3 from, Vector3 target) =>
        WithinXZ(from, target, directRange) && MathF.Abs(target.Y - from.Y) <= QelTuning.ChaseDirectMaxDy
        && !OndaraBodyProbe.WallBetween(from, target, bodyProbeRadius, directRange, out _, out _);

    Vector3 Follow(Vector3 from, Vector3 straight)
    {
        while (_cursor < _route.Count - 1 && CornerReached(from)) _cursor++;
        if (WithinXZ(from, _route[_cursor], 0.01f)) return Vector3.Zero;
        LastSteer = (_route[_cursor] - from).Flat.Normalised;
        Detouring = _cursor < _route.Count - 1 && Vector3.Dot(straight, LastSteer) < DetourBelow;
        return LastSteer;
    }

    bool CornerReached(Vector3 from) => IsRounded(from, _route[_cursor - 1], _route[_cursor], _route[_cursor + 1], waypointRadius, TightestCorner);
}
