namespace Selvane;

/// <summary>Sits on the camera, and asks the server to start and stop the player's blows. -1 stands for no target.</summary>
public sealed partial class AutoAttackController : Component
{
    const string Strike = "strike";

    long currentTargetOid = -1;
    long lastAttackedOid = -1;
    bool serverStrikeActive;

    public static AutoAttackController? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>An input controller has sent the start of an attack itself.</summary>
    public void NotifyAttackStarted(long targetOid)
    {
        if (targetOid < 1) return;
        currentTargetOid = lastAttackedOid = targetOid;
        serverStrikeActive = true;
    }

    /// <summary>The selection is gone: stop and forget everything.</summary>
    public void NotifyTargetLost()
    {
        SendStrikeForced(false);
        currentTargetOid = lastAttackedOid = -1;
    }

    public void SendStrikeForced(bool strike)
    {
        serverStrikeActive = strike;
        var oid = strike || currentTargetOid > 0 ? currentTargetOid : lastAttackedOid > 0 ? lastAttackedOid : ClientAPI.GetTargetOid();
        if (oid <= 0) Log.Info($"[ATK] SendStrikeForced({strike}) skipped — oid<=0.");
        else NetworkAPI.SendAttackMessage(oid, Strike, strike);
    }
}
