/*
 * Carries one bool with the same layout in both directions; NewObjectMessage brings the same
 * setting when an object first appears.
 */
namespace Selvane;

/// <summary>Whether an object keeps to the ground.</summary>
public sealed class FollowTerrainMessage() : BaseWorldMessage(WorldMessageType.FollowTerrain)
{
    public bool FollowTerrain { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => FollowTerrain = incoming.ReadBool();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(FollowTerrain);
}
