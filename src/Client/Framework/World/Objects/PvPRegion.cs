/*
 * Holds one flag for whether the player is inside and sends the server each change of it. Trigger
 * events switch the flag through Tell, and a check in OnFrame covers a player who is moved out
 * without a leave event.
 */
namespace Selvane;

/// <summary>Ground on which players may fight. The server is told when the player comes and goes, however that happens.</summary>
public sealed class PvPRegion : Component, IRegionVisitor
{
    Collider? pvpRegionCollider;

    public bool isInPvpRegion { get; private set; }

    public void OnEntered(Collider other)
    {
        if (!isInPvpRegion && ClientAPI.IsPlayer(other)) Tell(true, "Player entered PvP region, PvP state set to true.");
    }

    public void OnLeft(Collider other)
    {
        if (isInPvpRegion && ClientAPI.IsPlayer(other)) Tell(false, "Player exited PvP region, PvP state set to false.");
    }

    protected override void OnStarted() => pvpRegionCollider = Get<Collider>();

    protected override void OnFrame()
    {
        if (!isInPvpRegion || pvpRegionCollider.Live() is not { } region || ClientAPI.GetPlayerObject()?.SceneObject is not { } player) return;
        // Tell clears the flag, so a leave event that comes after this sends no second message.
        if (!region.Bounds.Contains(player.Position)) Tell(false, "Player left PvP region due to teleportation, PvP state set to false.");
    }

    void Tell(bool isIn, string line)
    {
        isInPvpRegion = isIn;
        NetworkAPI.SendRequest("faction.UPDATE_PVP_STATE", new() { ["pvpState"] = isIn });
        Log.Info(line);
    }
}
