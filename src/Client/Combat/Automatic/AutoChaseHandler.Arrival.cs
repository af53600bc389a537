/*
 * Takes over when a chase comes within reach. Pursue calls Arrive, which halts the player and then
 * either casts the waiting ability after a short delay or arms the follow and begins the blows.
 * Either way the rest runs as the routine held in arrival, and Arrive stops an earlier one first.
 * While the follow is armed and no chase runs, OnFrame calls FollowTick, which measures the
 * distance at intervals and starts a new chase when the target has walked off too far. That chase
 * can end in Arrive again.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// At the target: the first blows or the ability, and going after one who walks off.
public sealed partial class AutoChaseHandler
{
    const float CastDelay = 0.05f;

    readonly RareLine reachLine = new(), followLine = new();
    Routine? arrival;

    Leadership? followLead;
    long followOid = -1;
    SceneObject? followTarget;
    float followReach;
    double followArmedAt = -10, _nextFollowCheck;

    public bool followArmed => followOid > 0;

    float FollowsBeyond => followReach + QelTuning.ChaseHysteresis;

    /// <summary>
    /// Arming again for the same foe keeps a lead that is still on, but renews the target, the
    /// reach and the time from which MustStand counts. Only a new oid is logged. An oid below 1
    /// arms nothing.
    /// </summary>
    public void ArmAutoAttackFollow(SceneObject target, long oid)
    {
        if (!QelTuning.ChaseOn || oid < 1) return;
        var isNew = oid != followOid;
        if (followLead is not { IsOn: true }) followLead = Feet.Take(Leader.Follow, OnFollowLost);
        followOid = oid;
        followTarget = target;
        followReach = PlayerEngageDistance;
        followArmedAt = Clock.Time;
        if (isNew) Log.Info(Invariant($"[ATK] follow ARMED on '{target.Name}' reach={followReach:F1} leave={FollowsBeyond:F1}"));
    }

    public void DisarmFollow(string reason)
    {
        // The lead is given up even when nothing is armed. The rest is passed over then, so
        // StopChase can call this each time without a second log line.
        Feet.Leave(followLead);
        if (!followArmed) return;
        followOid = -1;
        followTarget = null;
        Log.Info($"[ATK] follow DISARMED ({reason})");
    }

    void OnFollowLost(LeadLoss ending)
    {
        // This disarms the follow as well as ending the walk. A loss to a cast leaves the arrival
        // routine running, so its remaining tries can still come.
        StopChase($"{ending}");
        // A skill comes between two blows; all else is another matter.
        if (ending.What != Happening.Casts) arrival?.Stop();
    }

    void Arrive(SceneObject target, float distance)
    {
        var ability = abilityToUse;
        var took = Clock.Time - ChaseStartedAt;
        reachLine.Write(Invariant($"[ATK] chase REACHED: dist={distance:F1} <= reach={requiredRange:F1} after {took:F2}s")
            + $" | autoAttack={ability < 1} abilityChase={ability > 0}");
        Halt();
        arrival?.Stop();
        if (ability > 0)
        {
            StopChase("reached (skill)");
            arrival = StartRoutine(ExecuteAbilityAfterDelay(ability));
            return;
        }
        var oid = target.Get<SelvaneNode>()?.Oid ?? ClientAPI.GetTargetOid();
        // Only the walk ends here, not the follow, which StopChase would disarm. It must end
        // before the blows begin, because StrikeAfterSettle gives up as soon as it sees isChasing.
        EndChaseLeg();
        ArmAutoAttackFollow(target, oid);
        ExecuteAutoAttack(oid);
    }

    /// <summary>Begins the blows. Only the one who was chased is struck, and only while still selected.</summary>
    void ExecuteAutoAttack(long oid)
    {
        var isSelected = QelSafeClient.Target?.Oid == oid;
        Log.Info($"[ATK] ExecuteAutoAttack: targetOid={oid} objNull={!isSelected}");
        if (isSelected) arrival = StartRoutine(StrikeAfterSettle(oid));
        else Log.Warning("[ATK] ExecuteAutoAttack: target node NULL — no attack sent (target deselected during chase?).");
    }

    /// <summary>A server may refuse the first strike, for a player whom it still sees running.</summary>
    IEnumerable<Wait?> StrikeAfterSettle(long oid)
    {
        var tries = QelTuning.ChaseSettleTries;
        // With three tries, the waits are ChaseSettleFirst, then ChaseSettleRefire twice, and each
        // is followed by a fresh look at the target. A chase begun meanwhile ends the routine,
        // since Halt would stop that walk.
        for (var made = 0; made < tries; made++)
        {
            yield return Wait.Seconds(made == 0 ? QelTuning.ChaseSettleFirst : QelTuning.ChaseSettleRefire);
            var isThere = QelSafeClient.Target is { SceneObject: { } target } node && node.Oid == oid && !ClickWalk.IsDead(target);
            // A step by hand has ended the follow, and must not be taken back by the next try.
            if (isChasing || !isThere || Body is null || made > 0 && AutoAttackController.RealMoveIntent()) yield break;
            Halt();
            AutoAttackController.Instance?.ForceAutoAttack(oid);
        }
    }

    static IEnumerable<Wait?> ExecuteAbilityAfterDelay(int abilityId)
    {
        yield return Wait.Seconds(CastDelay);
        Abilities.Instance!.StartAbility(abilityId, hasWalkedUp: true);
    }

    static void Halt() => Body?.Send("NoMove", 0f);

    void FollowTick()
    {
        // The tests below keep their order: MustStand and the distance need a player, which the
        // first test has made certain, and a target that is gone must not be measured.
        if (Clock.Time < _nextFollowCheck) return;
        _nextFollowCheck = Clock.Time + QelTuning.ChaseFollowTick;
        if (Body is null) DisarmFollow("no player");
        else if (followTarget.Live() is not { } target) DisarmFollow("target gone");
        else if (ClientAPI.GetTargetOid() != followOid) DisarmFollow("target deselected");
        else if (ClickWalk.IsDead(target)) DisarmFollow("target dead");
        else if (!MustStand) Follow(target, DistanceTo(target));
    }

    /// <summary>
    /// No new chase starts during a cast, shortly after an ability, or within ChaseStandMin seconds
    /// of the last arming.
    /// </summary>
    bool MustStand => QelSafeClient.Player!.CheckBooleanProperty("casting")
        || AutoAttackController.Instance is { CastHoldsChase: true }
        || Clock.Time - followArmedAt < QelTuning.ChaseStandMin;

    /// <summary>
    /// The gap between reach and leaving distance keeps the player from setting off at each small
    /// step. With a reach of 2 and a hysteresis of 1, a foe at 2.8 is left alone, while one at 3.1
    /// is chased until he is within 2 again.
    /// </summary>
    void Follow(SceneObject target, float distance)
    {
        // The player may have another weapon in hand by now.
        followReach = PlayerEngageDistance;
        if (distance > QelTuning.ChaseMaxDistance) DisarmFollow(Invariant($"target too far {distance:F1}"));
        else if (distance > FollowsBeyond)
        {
            followLine.Write(Invariant($"[ATK] follow: target {distance:F1} m > leave {FollowsBeyond:F1}")
                + Invariant($" (reach {followReach:F1} + {QelTuning.ChaseHysteresis:F1}) → re-chase"));
            StartAutoAttackChase(target);
        }
    }
}
