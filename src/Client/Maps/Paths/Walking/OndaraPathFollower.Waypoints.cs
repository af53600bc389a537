using static Qel.RouteCorners;

namespace Qel;

// From waypoint to waypoint, frame by frame.
public sealed partial class OndaraPathFollower
{
    const float FastestSpeed = 40, SpeedSmoothing = 0.15f, TightestCorner = 0.75f;
    /// <summary>Above this speed a waypoint counts from further off, or a rider would overshoot it.</summary>
    const float EasySpeed = 4;

    Vector3 _speedPos;
    float _speed;

    bool IsOnLastWaypoint => Cursor == _path.Count - 1;

    protected override void OnFrame()
    {
        if (_lead is { IsOn: false }) Cancel();
        if (!IsTravelling) return;
        var feet = Feet;
        MeasureSpeed(feet);
        if (M is { HasDestination: true, LastOrderManual: true }) LetGo();
        else if (M is { IsHeld: true, HasDestination: true }) Bide(feet);
        else if (SetsOutAnew(feet)) return;
        else if (IsUnsticking) WatchStepClear(feet);
        else if (IsGrinding(feet)) Recover(feet, "[Path] grinding in place — taught the spot, replanning");
        else if (!HasReachedWaypoint(feet)) WatchMover(feet);
        else if (IsOnLastWaypoint) Arrive();
        else
        {
            Cursor++;
            StepToWaypoint();
        }
    }

    void MeasureSpeed(Vector3 feet)
    {
        if (Clock.Step <= 0) return;
        _speed += (MathF.Min(Vector3.Distance(feet, _speedPos) / Clock.Step, FastestSpeed) - _speed) * SpeedSmoothing;
        _speedPos = feet;
    }

    bool HasReachedWaypoint(Vector3 feet)
    {
        var haste = MathF.Max(1, _speed / EasySpeed);
        if (IsOnLastWaypoint) return WithinXZ(feet, _path[Cursor], arriveRadius * haste);
        var previous = Cursor > 0 ? _path[Cursor - 1] : _grindAnchor;
        return IsRounded(feet, previous, _path[Cursor], _path[Cursor + 1], waypointRadius * haste, TightestCorner);
    }

    /// <summary>Forgets the way: somebody else walks the body now.</summary>
    void LetGo()
    {
        Cancel();
        Qel.Feet.EndWalk(_lead);
    }

    void WatchMover(Vector3 feet)
    {
        if (M is not { HasDestination: false } mover) return;
        if (mover.LastStop == OndaraMoverStop.Arrived) StepToWaypoint();
        else if (mover.LastStop != OndaraMoverStop.Stuck) LetGo();
        // The mover goes on saying so until the new route is there, which must cost one attempt only.
        else if (!AwaitsRoute) Recover(feet, "[Path] stuck mid-journey — taught the spot, replanning");
    }
}
