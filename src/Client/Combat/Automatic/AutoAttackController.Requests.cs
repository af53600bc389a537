using Qel;

namespace Selvane;

// What the player's input asks of the blows.
public sealed partial class AutoAttackController
{
    /// <summary>How long the player halts for the first blow, in seconds.</summary>
    const float Halts = 0.01f;
    const float ResumesAfter = 0.05f;

    /// <summary>Whether the player is moving by hand, and the stick is not merely touched.</summary>
    public static bool RealMoveIntent() =>
        !ClientAPI.UIHasFocus() && SelvaneInputSystemManager.Instance.MoveVector.SquaredLength > QelTuning.MoveIntentSqr
        || MoveStick.IsBeyond(QelTuning.MoveIntentAxis)
        || QelDesktopMode.WasdHeld;

    public void RequestAutoAttack(long targetOid)
    {
        Log.Info($"[ATK] RequestAutoAttack oid={targetOid} targetChanged={targetOid != currentTargetOid} serverStrikeActive={serverStrikeActive}");
        Engage(targetOid);
    }

    /// <summary>As <see cref="RequestAutoAttack"/>, for the strikes that a chase repeats on its arrival.</summary>
    public void ForceAutoAttack(long targetOid)
    {
        LogStrike($"[ATK] ForceAutoAttack → SendStrikeForced(true) oid={targetOid}");
        Engage(targetOid);
    }

    /// <summary>Stops the blows for an ability. They go on after it, if the target is still in reach then.</summary>
    public void SendStopOnce()
    {
        Chase?.DisarmFollow("skill pressed");
        // Whoever has just chosen another foe is done with the last one. Said a moment later, it would end the fight that the skill begins.
        if (engagedTargetOid > 0 && !IsStillAFoe(QelSafeClient.Target)) Forget();
        if (LastStruck is not (var oid and > 0)) return;
        NetworkAPI.SendAttackMessage(oid, Strike, false);
        if (oid == engagedTargetOid) (_resumeOid, _resumeAt) = (oid, Clock.Time + ResumesAfter);
    }

    /// <summary>Walks into reach first, where that is needed.</summary>
    public void RequestAutoAttackWithChase(long targetOid, SceneObject? targetObject)
    {
        if (targetObject.Live() is not { } target) return;
        if (Chase is { } chase && !AutoChaseHandler.IsInReachOfBlows(target))
        {
            Disengage();
            chase.StartAutoAttackChase(target);
            return;
        }
        Body?.Send("NoMove", Halts);
        RequestAutoAttack(targetOid);
    }

    /// <summary>Ends the blows when the player really walks off; a chase is the input controller's to end.</summary>
    public void NotifyPlayerMovement()
    {
        if (Chase is { isChasing: true }) return;
        if (!RealMoveIntent())
        {
            LogStrike("[ATK] movement notice ignored: stick below the intent deadzone");
            return;
        }
        engagedTargetOid = _resumeOid = -1;
        Chase?.DisarmFollow("player moved");
        if (serverStrikeActive || lastAttackedOid > 0) SendStrikeForced(false);
    }

    /// <summary>The player is about to be walked, which must not count as walking away.</summary>
    internal void Disengage() => engagedTargetOid = -1;

    void Engage(long oid)
    {
        currentTargetOid = engagedTargetOid = oid;
        lastMaintainPos = _lastFramePos = Body?.Position ?? Vector3.Zero;
        _engageGraceUntil = Clock.Time + QelTuning.AtkEngageGrace;
        if (ClientAPI.GetObjectNode(oid)?.SceneObject is { } target) Chase?.ArmAutoAttackFollow(target, oid);
        SendStrikeForced(true);
    }
}
