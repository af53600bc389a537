namespace Selvane;

/// <summary>A place where nobody rides: the server is asked to set the player down on entering it.</summary>
public sealed class DismountRegion : Component, IRegionVisitor
{
    public void OnEntered(Collider other)
    {
        if (ClientAPI.IsPlayer(other)) NetworkAPI.SendRequest("sv.DISMOUNT", []);
    }
}
