/*
 * Carries one quaternion alone, without a timestamp or a position, and with the same layout in
 * both directions.
 */
namespace Selvane;

public sealed class OrientationMessage() : BaseWorldMessage(WorldMessageType.Orientation)
{
    public Quaternion Orientation { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Orientation = incoming.ReadQuaternion();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Orientation);
}
