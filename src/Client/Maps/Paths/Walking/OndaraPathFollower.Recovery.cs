using static System.FormattableString;
using static Qel.RouteCorners;

namespace Qel;

// When the body gets nowhere: the solver learns the spot, the body steps back from the wall, and the route is planned anew.
public sealed partial class OndaraPathFollower
{
    /// <summary>Staying within so many metres for so many seconds is grinding.</summary>
    const float GrindRadius = 1.5f, GrindTime = 2.5f;
    const float ClearAfter = 0.6f, ProbeReach = 3;

    /// <summary>Coming so much closer to the destination gives all attempts back.</summary>
    public float progressRefill = 6;
    public float unstickBackoff = 1.8f, unstickTimeout = 1.5f;
    public int unsticksPerJourney = 2;
    public float bodyProbeRadius = 0.32f;

    int _replansLeft, _unsticksLeft;
    Vector3 _grindAnchor, _unstickFrom;
    /// <summary>Where the body stood when it could not walk on; null while it can.</summary>
    Vector3? _heldAt;
    float _grindTimer, _bestDistToGoal;
    double _unstickDeadline;

    /// <summary>The body is stepping back from a wall.</summary>
    public bool IsUnsticking { get; private set; }
    public Vector3 LastUnstickTarget { get; private set; }

    public bool WallAcrossLeg(Vector3 from, Vector3 to, out Vector3 normal) =>
        OndaraBodyProbe.WallBetween(from, to, bodyProbeRadius, ProbeReach, out normal, out _);

    void ResetRecovery()
    {
        IsUnsticking = false;
        _heldAt = null;
        _replansLeft = stuckReplans;
        _unsticksLeft = unsticksPerJourney;
        _bestDistToGoal = float.MaxValue;
        _grindAnchor = Feet;
        _grindTimer = 0;
    }

    bool IsGrinding(Vector3 feet)
    {
        var distance = (FinalDestination - feet).Flat.Length;
        if (distance < _bestDistToGoal - progressRefill) (_bestDistToGoal, _replansLeft) = (distance, stuckReplans);
        var isInPlace = WithinXZ(feet, _grindAnchor, GrindRadius);
        _grindTimer += Clock.Step;
        if (isInPlace && _grindTimer <= GrindTime) return false;
        RestartGrindTimer(feet);
        return isInPlace;
    }

    void RestartGrindTimer(Vector3 feet)
    {
        _grindAnchor = feet;
        _grindTimer = 0;
    }

    /// <summary>
    /// Lets the time pass while the body cannot walk. Nothing is in its way then: else its seat would be learned as a wall, and the way closed.
    /// </summary>
    void Bide(Vector3 feet)
    {
        _heldAt ??= feet;
        RestartGrindTimer(feet);
    }

    /// <summary>Whether the body was thrown elsewhere meanwhile, where it may have a wall before it.</summary>
    bool SetsOutAnew(Vector3 feet)
    {
        var isElsewhere = _heldAt is { } place && !WithinXZ(feet, place, ClearAfter);
        _heldAt = null;
        if (isElsewhere) Plan();
        return isElsewhere;
    }

    void Recover(Vector3 feet, string logLine)
    {
        if (_replansLeft-- < 1)
        {
            GiveUp();
            return;
        }
        TeachObstruction(feet);
        if (StepClearIfWalled()) return;
        Log.Info(logLine);
        Plan();
    }

    /// <summary>Marks the place where the body has just bumped into something; failing that, a wider guess a little ahead.</summary>
    void TeachObstruction(Vector3 feet)
    {
        var ahead = (_path[Cursor] - feet).Flat;
        if (M is { } mover && Clock.UnscaledTime - mover.LastObstructionTime < 1.5) Solver?.ReportObstruction(mover.LastObstructionPoint, 1.3f);
        else Solver?.ReportObstruction(ahead.Length > 0.1f ? feet + ahead.Normalised * 1.5f : feet, 1.6f);
    }

    /// <summary>Answers whether it has sent the body away from a wall, and a little along it.</summary>
    internal bool StepClearIfWalled()
    {
        if (M is not { } mover || IsUnsticking || _unsticksLeft < 1 || _path.Count == 0) return false;
        var feet = mover.Position;
        var ahead = _path.FindIndex(Cursor, waypoint => !WithinXZ(feet, waypoint, waypointRadius));
        if (ahead < 0 || WallNormal(mover, _path[ahead]) is not { } normal) return false;
        var slide = Vector3.ProjectOnPlane((_path[ahead] - feet).Flat.Normalised, normal);
        var way = slide.SquaredLength > 0.04f ? (normal + slide.Normalised).Normalised : normal;
        _unsticksLeft--;
        IsUnsticking = true;
        _unstickFrom = feet;
        _unstickDeadline = Clock.UnscaledTime + unstickTimeout;
        LastUnstickTarget = feet + way * unstickBackoff;
        mover.SetDestinationOnGround(LastUnstickTarget, CastFromSky, _lead);
        Log.Info(Invariant($"[Path] leg is walled — stepping {unstickBackoff:F1} m clear, then re-planning"));
        return true;
    }

    Vector3? WallNormal(IOndaraMover mover, Vector3 waypoint)
    {
        if (WallAcrossLeg(mover.Position, waypoint, out var normal)) return normal;
        var fromBump = (mover.Position - mover.LastObstructionPoint).Flat;
        return Clock.UnscaledTime - mover.LastObstructionTime <= 0.5 && fromBump.Length >= 0.01f ? fromBump.Normalised : null;
    }

    void WatchStepClear(Vector3 feet)
    {
        var isClear = !WithinXZ(feet, _unstickFrom, ClearAfter);
        if (!isClear && M is { HasDestination: true } && Clock.UnscaledTime <= _unstickDeadline) return;
        IsUnsticking = false;
        _grindAnchor = feet;
        _grindTimer = 0;
        Log.Info(isClear ? "[Path] stepped clear — re-planning from here" : "[Path] recovery step got nowhere — re-planning anyway");
        Plan();
    }
}
