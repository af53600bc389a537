namespace Selvane;

/// <summary>A message that says when it was so. A server's time is read as a time of the local clock.</summary>
public abstract class TimestampedMessage(WorldMessageType type) : BaseWorldMessage(type)
{
    public long Timestamp { get; set; }

    /// <summary>The time as it was received.</summary>
    internal long ServerTimestamp { get; private set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        ServerTimestamp = incoming.ReadInt64();
        Timestamp = SelvaneIncomingMessage.AdjustTimestamp(ServerTimestamp);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Timestamp);
}
