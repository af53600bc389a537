namespace Selvane;

/// <summary>A place where nobody rides: the server is asked to set the player down on entering it.</summary>
public sealed class DismountRegion : Component, IRegionVisitor
{
    public void OnEntered(Collider other)
    {
        if (SelvaneClient.Instance?.WorldManager.Player is { } player && other.Object == player.SceneObject)
            NetworkAPI.SendExtensionMessage(player.Oid, false, "sv.DISMOUNT", []);
    }
}
