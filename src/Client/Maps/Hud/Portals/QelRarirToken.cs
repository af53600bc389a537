using Selvane;

namespace Qel;

/// <summary>A thing in the world that grants something to whoever uses it. What that is, the server decides and tells.</summary>
public sealed class QelRarirToken : Component, IUsedInPlace
{
    /// <summary>Seconds between two requests, whichever tokens they are for.</summary>
    const float UseGap = 0.6f;
    /// <summary>In metres beyond the radius.</summary>
    const float Leeway = 1.5f;

    static double lastUse = double.NegativeInfinity;

    public int tokenId;
    public string displayName = "Rarir Agua";

    public float radius { get; set; } = 6;

    public void Use()
    {
        if (Clock.UnscaledTime - lastUse < UseGap) return;
        if (QelSafeClient.Player is not { } player) Log.Warning("[QEL Rarir] Use: no player");
        else if (Vector3.Distance(player.Position, Object.Position) > radius + Leeway) Refuse("Stand next to the Rarir Agua.");
        else if (player.CheckBooleanProperty("combat.casting")) Refuse("You cannot perform that action while casting.");
        else Send();
    }

    protected override void OnCreated() => InteractiveObject.Offer(Object, "QelRarir", tokenId, radius, displayName);

    void Send()
    {
        lastUse = Clock.UnscaledTime;
        Log.Info($"[QEL Rarir] sending sv.QEL_RARIR_USE tokenId={tokenId} oid={QelSafeClient.PlayerOid}");
        NetworkAPI.SendRequest("sv.QEL_RARIR_USE", new() { ["tokenId"] = tokenId });
    }

    static void Refuse(string reason) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reason);
}
