/*
 * Decides whether the selected foe is worth fighting, finds another when it is not, and gives up
 * on one that cannot be reached. In the fighting modes a decision asks HasValidTarget first: a
 * refusal leads to Reacquire, which waits and then searches, and an accepted target goes on to
 * GivesUp, which watches whether the player gets nearer. GivesUp and OnStuck both blacklist the
 * foe before they call ForgetTarget, so that it is refused if a search lands on it again.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// Whom auto-play fights, and when it gives somebody up.
public sealed partial class AutoPlayHandler
{
    long lastTargetOid = -1, _watchOid = -1;
    double targetLostTime, lastRetargetTime, _watchAt;
    /// <summary>The nearest that the watched target has been.</summary>
    float _watchBest;

    /// <summary>The next decision may search at once.</summary>
    void ForgetTarget()
    {
        // -1 is also the id for no target, so with nothing selected Reacquire sees no change and
        // opens no grace period. Negative infinity makes Since infinite, which passes both of its
        // waits.
        lastTargetOid = _watchOid = -1;
        targetLostTime = lastRetargetTime = double.NegativeInfinity;
    }

    bool HasValidTarget()
    {
        // The first flaw found decides. The later checks use the node without a null test, so they
        // must stay behind those that refuse a missing target.
        var oid = ClientAPI.GetTargetOid();
        var node = QelSafeClient.Target;
        var flaw = oid == -1 ? "OID is -1 (no target)"
            : Foes.ReasonToSpare(node, byHand: false) is { } reason ? reason
            : QelPk.SkipAutoPick(node!, autoPlay: true) ? "is a player outside a duel / PvP area"
            : QelAutoTargetBlacklist.IsBlocked(oid) ? "is blacklisted (unreachable/stuck)"
            : AutoChaseHandler.DistanceTo(node!.SceneObject!) > QelTuning.ChaseMaxDistance ? "beyond the chase limit"
            : null;
        if (flaw is null) lastTargetOid = oid;
        else Note($"Target {flaw}");
        return flaw is null;
    }

    void Reacquire()
    {
        // A change of the selected id starts the grace period. If foe 5 vanishes, 5 differs from
        // -1 and the wait begins; at the next decision both are -1 and it runs on.
        if (lastTargetOid != ClientAPI.GetTargetOid()) (lastTargetOid, targetLostTime) = (ClientAPI.GetTargetOid(), Clock.Time);
        if (QelTuning.ApTargetGrace - Since(targetLostTime) is var left and > 0)
        {
            if (enableDebugLogs) Log.Info(Invariant($"Target lost - waiting {left:F1}s to re-acquire"));
        }
        else if (Since(lastRetargetTime) >= retargetInterval)
        {
            Note($"Grace period expired - searching for new target");
            Search();
            lastRetargetTime = Clock.Time;
            // If the search finds nobody, -1 still matches, so it is repeated after
            // retargetInterval without a new grace period.
            lastTargetOid = -1;
        }
    }

    void Search()
    {
        Note($"Calling TabTargetNearest()");
        Controller?.TabTargetNearest();
    }

    /// <summary>Also notices one who is never chased at all, or chased anew again and again.</summary>
    bool GivesUp(SelvanePlayer player, SelvaneObjectNode target)
    {
        var distance = AutoChaseHandler.DistanceTo(target.SceneObject!);
        var reach = AutoChaseHandler.LeaveDistance(player, AutoChaseHandler.PlayerAutoAbility(player));
        var isInReach = AutoChaseHandler.IsInReach(target.SceneObject!, reach);
        // The best distance moves only when the watch restarts, so slow progress adds up. With a
        // best of 20 m and a minimum of 1 m, 19.5 m does not count, but 18.9 m does.
        if (target.Oid != _watchOid || isInReach || player.CheckBooleanProperty("casting") || distance < _watchBest - QelTuning.ChaseProgressMin)
        {
            _watchOid = target.Oid;
            _watchBest = distance;
            _watchAt = Clock.Time;
        }
        if (Since(_watchAt) < QelTuning.ApNoProgressSecs) return false;
        var why = Invariant($"no progress {distance:F1} m for {QelTuning.ApNoProgressSecs:F0} s");
        QelAutoTargetBlacklist.Block(target.Oid, QelTuning.ApBlacklistSecs, why);
        Get<AutoChaseHandler>()?.StopChase("autoplay: no progress");
        ClientAPI.ClearTarget();
        ForgetTarget();
        return true;
    }

    void OnStuck(SelvaneEventData stuck)
    {
        if (!IsAutoPlaying) return;
        Note($"Stuck detected — dropping current target and searching for a new one.");
        // The reason is the second argument of the event; if that is missing or null, "stuck" is
        // logged.
        QelAutoTargetBlacklist.Block(ClientAPI.GetTargetOid(), QelTuning.ApBlacklistSecs, stuck.eventArgs is [_, { } why, ..] ? why : "stuck");
        ForgetTarget();
        recentlyUsedSlots.Clear();
        Search();
    }
}
