namespace Selvane;

/// <summary>Ground on which nobody may own land. The server is told when the player comes and goes.</summary>
public sealed class NoBuildClaimRegion : Component, IRegionVisitor
{
    /// <summary>The regions that the player is in: two may overlap.</summary>
    static readonly HashSet<NoBuildClaimRegion> around = [];

    public void OnEntered(Collider other)
    {
        if (ClientAPI.IsPlayer(other) && around.Add(this) && around.Count == 1) Tell(1);
    }

    public void OnLeft(Collider other)
    {
        if (ClientAPI.IsPlayer(other)) Leave();
    }

    protected override void OnDisabled() => Leave();

    void Leave()
    {
        if (around.Remove(this) && around.Count == 0) Tell(0);
    }

    static void Tell(int noBuild) => NetworkAPI.SendRequest("voxel.NO_BUILD_CLAIM_TRIGGER", new() { ["noBuild"] = noBuild });
}
