using Qel;

namespace Selvane;

// What the player's input asks of the blows.
public sealed partial class AutoAttackController
{
    /// <summary>How long the player halts for the first blow, in seconds.</summary>
    const float Halts = 0.01f;

    /// <summary>Whether the player is moving by hand, and the stick is not merely touched.</summary>
    public static bool RealMoveIntent() =>
        !ClientAPI.UIHasFocus() && SelvaneInputSystemManager.Instance.MoveVector.SquaredLength > QelTuning.MoveIntentSqr
        || MoveStick.IsBeyond(QelTuning.MoveIntentAxis);

    public void RequestAutoAttack(long targetOid)
    {
        Log.Info($"[ATK] RequestAutoAttack oid={targetOid} targetChanged={targetOid != currentTargetOid} serverStrikeActive={serverStrikeActive}");
        currentTargetOid = targetOid;
        SendStrikeForced(true);
    }

    /// <summary>Walks into reach first, where that is needed.</summary>
    public void RequestAutoAttackWithChase(long targetOid, SceneObject? targetObject)
    {
        if (targetObject.Live() is not { } target) return;
        if (Get<AutoChaseHandler>() is { } chase && !AutoChaseHandler.IsInReachOfBlows(target))
        {
            chase.StartAutoAttackChase(target);
            return;
        }
        QelSafeClient.Player?.SceneObject?.Send("NoMove", Halts);
        RequestAutoAttack(targetOid);
    }

    /// <summary>Who really walks off stops striking; a chase is the input controller's to end.</summary>
    public void NotifyPlayerMovement()
    {
        if (Get<AutoChaseHandler>() is { isChasing: true } || !RealMoveIntent()) return;
        if (serverStrikeActive || lastAttackedOid > 0) SendStrikeForced(false);
    }
}
