using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>
/// Walks the player to a place chosen anywhere: asks a solver for the route, and hands the mover one waypoint after another.
/// A scene has one. This file starts and ends journeys.
/// </summary>
[Order(ComponentStep.Journeys)]
public sealed partial class OndaraPathFollower : Component
{
    /// <summary>From how high the ground is looked for: where a point's height is known, and where it is a guess.</summary>
    const float CastNear = 3, CastFromSky = 600;

    /// <summary>May answer, for a start and a destination, a point to which the journey has to go first.</summary>
    public static Func<Vector3, Vector3, Vector3?>? LegPlanner { get; set; }
    public static event Action<OndaraPathFollower, Vector3>? LegArrived;
    /// <summary>A journey was declined: where to, and how far off that is.</summary>
    public static event Action<Vector3, float>? NoRoute;

    public OndaraPathfinder? pathfinder;
    public Component? moverBehaviour;
    public Component? solverOverride;
    public IRouteDisplay? minimap;

    // These five are taken from the tuning anew for each journey.
    public float waypointRadius = 0.9f, arriveRadius = 0.6f;
    public int stuckReplans = 4;
    /// <summary>So near a destination without a route is walked to in a straight line.</summary>
    public float directFallbackRange = 30;
    /// <summary>The route ends so far short of the destination, where somebody may stand.</summary>
    public float destinationStandoff = 1.3f;

    readonly List<Vector3> _path = [];
    /// <summary>An answer of the solver counts only if it was asked for under this number.</summary>
    int _pending;
    /// <summary>The journey ends with it. Null for one that nobody leads.</summary>
    Leadership? _lead;

    public bool IsTravelling { get => field && _lead is not { IsOn: false }; private set; }
    public bool AwaitsRoute { get; private set; }
    /// <summary>The end of the leg while <see cref="OnLeg"/>.</summary>
    public Vector3 FinalDestination { get; private set; }
    public bool OnLeg { get; private set; }
    public IReadOnlyList<Vector3> CurrentPath => _path;
    /// <summary>The number of the waypoint that is being walked to.</summary>
    public int Cursor { get; private set; }

    public IOndaraPathSolver? Solver => solverOverride.Live() as IOndaraPathSolver ?? pathfinder.Live();
    public IOndaraMover? M => moverBehaviour.Live() as IOndaraMover;

    Vector3 Feet => M?.Position ?? Object.Position;

    /// <summary>An earlier route is followed until the new one is there.</summary>
    /// <param name="standoff">How far before the destination the route ends: 0 for a place to stand, null for the usual.</param>
    /// <param name="lead">The journey ends with it.</param>
    public void TravelTo(Vector3 destination, float? standoff = null, Leadership? lead = null)
    {
        if (!QelTuning.PathOn)
        {
            Log.Info("[QEL-TUNE] auto-path is turned off by the server; journey not started.");
            return;
        }
        if (!destination.IsFinite)
        {
            Log.Warning("[Path] the destination is not a number — journey not started");
            return;
        }
        waypointRadius = QelTuning.PathWaypointR;
        arriveRadius = QelTuning.PathArriveR;
        stuckReplans = QelTuning.PathReplans;
        directFallbackRange = QelTuning.PathDirectRange;
        destinationStandoff = standoff ?? QelTuning.PathStandoff;
        _lead = lead;
        var legEnd = LegPlanner?.Invoke(Feet, destination);
        OnLeg = legEnd is not null;
        FinalDestination = legEnd ?? destination;
        ResetRecovery();
        Plan();
    }

    /// <summary>Ends the journey, but the body walks on to the waypoint that it was sent to.</summary>
    public void Cancel()
    {
        IsTravelling = IsUnsticking = AwaitsRoute = false;
        _pending++;
        _path.Clear();
    }

    /// <summary>Ends the journey, and the body stands still.</summary>
    public void Stop()
    {
        if (IsTravelling) M?.Halt();
        Cancel();
    }

    protected override void OnCreated() => Journeys.Follower = this;

    void GiveUp()
    {
        Stop();
        Qel.Feet.EndWalk(_lead);
    }

    void Plan()
    {
        var ticket = ++_pending;
        AwaitsRoute = Solver is { Ready: true };
        if (!AwaitsRoute) WalkStraight();
        else Solver!.RequestPath(Feet, FinalDestination, (route, found) =>
        {
            if (ticket != _pending || Destroyed || _lead is { IsOn: false }) return;
            AwaitsRoute = false;
            if (found && route is { Count: > 0 }) Follow(route);
            else DoWithoutRoute();
        });
    }

    void Take(IEnumerable<Vector3> route)
    {
        _path.Clear();
        _path.AddRange(route);
        Cursor = 0;
        IsTravelling = _path.Count > 0;
    }

    void Follow(List<Vector3> route)
    {
        Take(route);
        if (destinationStandoff > 0.01f) TrimStandoff();
        if (!StepClearIfWalled()) StepToWaypoint();
    }

    void WalkStraight()
    {
        Take([FinalDestination]);
        StepToWaypoint();
    }

    void DoWithoutRoute()
    {
        var distance = Vector3.Distance(Feet, FinalDestination);
        if (distance <= directFallbackRange)
        {
            Log.Info("[Path] no route found — destination near, walking direct");
            WalkStraight();
            return;
        }
        Log.Info(Invariant($"[Path] NO ROUTE to destination {distance:F0} m away — journey declined"));
        Listeners.Tell("[Path] no-route handler", NoRoute, FinalDestination, distance);
        GiveUp();
        minimap?.ClearPin();
    }

    void TrimStandoff()
    {
        for (var left = destinationStandoff; _path.Count > 1 && left > 0; _path.RemoveAt(_path.Count - 1))
        {
            var back = (_path[^2] - _path[^1]).Flat;
            if (back.Length > left)
            {
                _path[^1] += back.Normalised * left;
                return;
            }
            left -= back.Length;
        }
    }

    void StepToWaypoint()
    {
        var knowsHeights = solverOverride.Live() is IOndaraPathSolver || pathfinder.Live()?.grid?.HasHeights == true;
        M?.SetDestinationOnGround(_path[Cursor], _path.Count > 1 && knowsHeights ? CastNear : CastFromSky, _lead);
    }

    void Arrive()
    {
        IsTravelling = false;
        _path.Clear();
        if (ClientAPI.GetInputController() is SelvaneUniversalInput input)
        {
            if (_lead is { Leader: Leader.Journey }) input.LetGoOfWhoWasPassed();
            input.LetGoOfWhoIsFar();
        }
        if (!OnLeg)
        {
            minimap?.ClearPin();
            return;
        }
        OnLeg = false;
        Listeners.Tell("[Path] leg handler", LegArrived, this, FinalDestination);
    }
}
