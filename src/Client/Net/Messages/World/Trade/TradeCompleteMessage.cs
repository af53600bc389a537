/*
 * Adds a 32-bit status to the object id of TargetMessage. The base goes first in both directions,
 * so the id precedes the status.
 */
namespace Selvane;

public sealed class TradeCompleteMessage() : TargetMessage(WorldMessageType.TradeComplete)
{
    public int Status { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Status = incoming.ReadInt32();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Status);
    }
}
