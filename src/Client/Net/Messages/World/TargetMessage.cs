namespace Selvane;

/// <summary>A request or report about a second object: a trade partner, an item, a target of attack.</summary>
public abstract class TargetMessage(WorldMessageType type) : BaseWorldMessage(type)
{
    public long ObjectId { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => ObjectId = incoming.ReadInt64();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(ObjectId);
}
