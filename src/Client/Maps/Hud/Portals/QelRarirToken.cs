using Selvane;

namespace Qel;

/// <summary>A thing in the world that grants something to whoever uses it. What that is, the server decides and tells.</summary>
public sealed class QelRarirToken : UsedInPlace
{
    public int tokenId;

    public QelRarirToken()
    {
        displayName = "Rarir Agua";
        radius = 6;
    }

    protected override string LogTag => "QEL Rarir";
    protected override string TooFarAway => "Stand next to the Rarir Agua.";

    protected override string? Hindrance(SelvanePlayer player) =>
        player.CheckBooleanProperty("combat.casting") ? "You cannot perform that action while casting." : null;

    protected override void BeUsed()
    {
        HandWork.Begin();
        Log.Info($"[{LogTag}] sending sv.QEL_RARIR_USE tokenId={tokenId} oid={QelSafeClient.PlayerOid}");
        NetworkAPI.SendRequest("sv.QEL_RARIR_USE", new() { ["tokenId"] = tokenId });
    }

    protected override void OnCreated() => InteractiveObject.Offer(Object, "QelRarir", tokenId, radius, displayName);
}
