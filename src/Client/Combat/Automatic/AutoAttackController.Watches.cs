using Qel;
using static System.FormattableString;

namespace Selvane;

// What ends the blows, or takes them up again, without the player's asking.
public sealed partial class AutoAttackController
{
    const float RangeCheckEvery = 0.3f, DeadCheckEvery = 0.25f;
    /// <summary>For so many seconds the last step before a cast does not break it.</summary>
    const float CastGrace = 0.1f;
    /// <summary>In metres beyond the reach of the blows.</summary>
    const float ResumesWithin = 0.5f, FarBeyond = 2;

    /// <summary>The foe that the player stands and strikes at.</summary>
    long engagedTargetOid = -1;
    Vector3 lastMaintainPos, _lastFramePos;
    double lastMaintainTime, _engageGraceUntil;

    /// <summary>The foe whose turn it is again after the ability that has interrupted the blows.</summary>
    long _resumeOid = -1;
    double _resumeAt;

    double _nextAaRangeCheck, _nextDeadCheck;
    int _aaFarPolls;
    long _deadWatchOid = -1;
    bool _deadWatchWasAlive;

    static SceneObject? Body => QelSafeClient.Player?.SceneObject;
    static OndaraSkillCaster? LocalCaster => Body.Live()?.Get<OndaraSkillCaster>();
    static bool IsCasting => QelSafeClient.Player?.CheckBooleanProperty("casting") ?? false;

    protected override void OnFrame()
    {
        if (Body is not { } body)
        {
            Disengage();
            return;
        }
        WatchCast();
        if (_resumeOid > 0 && Clock.Time >= _resumeAt && !IsCasting && LocalCaster is not { IsCasting: true }) Resume();
        if (Clock.Time >= _nextAaRangeCheck) WatchRange();
        if (Clock.Time >= _nextDeadCheck) WatchDeath();
        if (engagedTargetOid > 0) WatchEngagement(body.Position);
    }

    /// <summary>Breaks a cast when the player walks off, as long as it has not been let go.</summary>
    static void WatchCast()
    {
        if (LocalCaster is not { Phase: CastPhases.Ready or CastPhases.Cast } caster) return;
        if (Clock.Time - caster.CastStartedAt <= CastGrace || !RealMoveIntent()) return;
        Log.Info($"[ATK] cast CANCELLED by movement in phase '{caster.Phase}'");
        caster.Cancel();
    }

    void Resume()
    {
        var oid = _resumeOid;
        _resumeOid = -1;
        if (QelSafeClient.Target is not { SceneObject: { } target } node || node.Oid != oid || node.CheckBooleanProperty("deadstate")) return;
        var distance = AutoChaseHandler.DistanceTo(target);
        var engage = AutoChaseHandler.PlayerEngageDistance;
        if (distance > engage + ResumesWithin)
        {
            Log.Info(Invariant($"[ATK] auto-attack NOT resumed after skill: target {distance:F1} m > engage {engage:F1} + 0.5")
                + " — no auto walk (Parser behaviour)");
            return;
        }
        Log.Info(Invariant($"[ATK] auto-attack RESUMED after skill on oid={oid} ({distance:F1} m)"));
        RequestAutoAttack(oid);
    }

    /// <summary>The server may be striking at somebody whom no blow can reach.</summary>
    void WatchRange()
    {
        _nextAaRangeCheck = Clock.Time + RangeCheckEvery;
        if (!QelSafeClient.Player!.CheckBooleanProperty("aaActive") || QelSafeClient.Target is not { SceneObject: { } target } node) return;
        // The blows may still be meant for the last foe, while a villager has been chosen since.
        if (Foes.ReasonToSpare(node, byHand: true) is not null) return;
        var distance = AutoChaseHandler.DistanceTo(target);
        var engage = AutoChaseHandler.PlayerEngageDistance;
        _aaFarPolls = distance <= engage + FarBeyond ? 0 : _aaFarPolls + 1;
        if (_aaFarPolls < 2 || Chase is not { isChasing: false, followArmed: false } || CastHoldsChase || RealMoveIntent()) return;
        _aaFarPolls = 0;
        Log.Info(Invariant($"[ATK] server auto-attack active at {distance:F1} m > engage {engage:F1} + 2 for 0.6 s → walking in first"));
        RequestAutoAttackWithChase(node.Oid, target);
    }

    /// <summary>A corpse that was selected as one stays selected.</summary>
    void WatchDeath()
    {
        _nextDeadCheck = Clock.Time + DeadCheckEvery;
        var oid = ClientAPI.GetTargetOid();
        var isDead = QelSafeClient.Target?.CheckBooleanProperty("deadstate") ?? false;
        if (oid < 1 || oid == QelSafeClient.PlayerOid) _deadWatchOid = -1;
        else if (oid != _deadWatchOid) (_deadWatchOid, _deadWatchWasAlive) = (oid, !isDead);
        else if (isDead && _deadWatchWasAlive)
        {
            _deadWatchOid = -1;
            Log.Info($"[ATK] target {oid} died -> clearing the selection");
            ClientAPI.ClearTarget();
        }
    }

    void WatchEngagement(Vector3 place)
    {
        // Automatic play goes back to its foe after a dodge; whoever steers has ended it.
        var isLed = AutoPlayHandler.AnyActive;
        var runs = !isLed && Clock.Time >= _engageGraceUntil && Clock.Step > 0.0001f
            && (place - _lastFramePos).Flat.Length / Clock.Step > QelTuning.AtkMoveSpeed;
        var isDue = Clock.Time - lastMaintainTime >= QelTuning.AtkMaintain;
        _lastFramePos = place;
        if (runs || !isLed && isDue && (place - lastMaintainPos).Flat.Length > QelTuning.AtkMoveTick)
        {
            Disengage();
            SendStrikeForced(false);
        }
        else if (isDue)
        {
            lastMaintainTime = Clock.Time;
            lastMaintainPos = place;
            // A walk that has begun since is for the new selection, and goes on.
            if (IsStillAFoe(QelSafeClient.Target)) return;
            // A cast has ended the blows already. Ended once more, they would not go on after it.
            if (_resumeOid > 0) engagedTargetOid = currentTargetOid = lastAttackedOid = _resumeOid = -1;
            else Forget();
        }
    }

    bool IsStillAFoe(SelvaneObjectNode? target) =>
        target is { SceneObject: not null } && target.Oid == engagedTargetOid && !target.CheckBooleanProperty("deadstate")
        && (IsCasting || QelSafeClient.Stat(target, "reaction") < 1);
}
