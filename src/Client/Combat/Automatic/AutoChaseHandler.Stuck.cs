/*
 * Pursue asks these checks on each frame in which the target is out of reach and the feet need not
 * wait. EndsStuck looks at how far the player has moved, EndsWithoutProgress at how much closer he
 * has come. Whichever returns true has already stopped the chase, so the later steps are left out;
 * the heartbeat is written only when both return false. ResetStuckTracking has to set their
 * starting values first, which Start does.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// How a chase that leads nowhere is noticed.
public sealed partial class AutoChaseHandler
{
    public const string StuckEvent = "AUTOPLAY_STUCK";
    const double HeartbeatEvery = 2;

    Vector3 lastStuckCheckPos;
    float _progressBest;
    double stuckCheckAt, _progressAt, _lastDiag = -10;

    // The player's choice holds, unless the server has named a value.
    public bool enableStuckDetection => QelTuning.IsTurned("CHASE_STUCK_ON") ? QelTuning.ChaseStuckOn : AutoSettings.StuckDetection;
    public float stuckTimeout => QelTuning.IsTurned("CHASE_STUCK_TIME") ? QelTuning.ChaseStuckTime : AutoSettings.StuckTimeout;

    /// <summary>
    /// Pursue also calls this on each frame in which the feet must wait, so that time spent waiting
    /// does not count as being stuck.
    /// </summary>
    void ResetStuckTracking(SceneObject target)
    {
        lastStuckCheckPos = Body?.Position ?? Vector3.Zero;
        stuckCheckAt = Clock.Time + stuckTimeout;
        _progressBest = DistanceTo(target);
        _progressAt = Clock.Time;
    }

    bool EndsStuck(SceneObject target)
    {
        if (Clock.Time < stuckCheckAt) return false;
        // The straight line between the two ends of the period counts, so walking out and back
        // gives about 0. The starting point is renewed before the verdict, and also while
        // detection is off, so each period is judged by itself.
        var moved = Vector3.Distance(lastStuckCheckPos, Body!.Position);
        lastStuckCheckPos = Body.Position;
        stuckCheckAt = Clock.Time + stuckTimeout;
        if (!enableStuckDetection || moved >= QelTuning.ChaseStuckDist) return false;
        SelvaneEventSystem.DispatchIfHeard(StuckEvent, target.Name);
        StopChase(Invariant($"stuck: moved {moved:F2}m in {stuckTimeout}s"));
        return true;
    }

    /// <summary>Sliding along a wall is movement too. A player sees that for themselves; auto-play has to be told.</summary>
    bool EndsWithoutProgress(SceneObject target, float distance)
    {
        if (!AutoPlayHandler.AnyActive) return false;
        if (OndaraChaseRouter.Instance is { TargetUnreachable: true } && Clock.Time - ChaseStartedAt >= QelTuning.ChaseUnreachAbort)
            return GiveUp(target, Invariant($"unreachable: no route to target (dy {target.Position.Y - Body!.Position.Y:F1} m)"));
        // Only a gain of more than ChaseProgressMin restarts the clock, but small gains add up
        // against the old best. With a best of 10 and a minimum of 0.5, 9.7 changes nothing, and
        // 9.4 becomes the new best.
        if (distance < _progressBest - QelTuning.ChaseProgressMin) (_progressBest, _progressAt) = (distance, Clock.Time);
        if (Clock.Time - _progressAt <= QelTuning.ChaseProgressTime) return false;
        return GiveUp(target, Invariant($"no progress: {distance:F1} m after {QelTuning.ChaseProgressTime:F1} s"));
    }

    /// <summary>
    /// Returns true so that the caller can pass it straight on as "the chase has ended".
    /// </summary>
    bool GiveUp(SceneObject target, string why)
    {
        SelvaneEventSystem.DispatchIfHeard(StuckEvent, target.Name, why);
        StopChase(why);
        return true;
    }

    void WriteHeartbeat(float distance)
    {
        if (!QelTuning.DiagLog || Clock.Time - _lastDiag <= HeartbeatEvery) return;
        _lastDiag = Clock.Time;
        var player = QelSafeClient.Player!;
        var way = GetChaseDirection();
        var at = Body!.Position;
        Log.Info(Invariant($"[ATK] chasing t={Clock.Time - ChaseStartedAt:F1}s dist={distance:F1} dir=({way.X:F2}, {way.Y:F2}, {way.Z:F2})")
            + $" noMove={Flag((player.MobController as MobController3D)?.IsNoMove())} blockMove={Flag(ClientAPI.GetInputController()?.BlockMovement)}"
            + $" canMove={player.CanMove()} casting={player.CheckBooleanProperty("casting")}"
            + Invariant($" pos=({at.X:F1}, {at.Y:F1}, {at.Z:F1})"));

        static string Flag(bool? value) => value?.ToString() ?? "n/a";
    }
}
