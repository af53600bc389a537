namespace Selvane;

/// <summary>A message that says when it was so. A server's time is read as a time of the local clock.</summary>
public abstract class TimestampedMessage(WorldMessageType type) : BaseWorldMessage(type)
{
    public long Timestamp { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Timestamp = incoming.ReadTimestamp();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Timestamp);
}
