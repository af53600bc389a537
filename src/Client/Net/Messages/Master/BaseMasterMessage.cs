/*
 * Sends a datagram as its message type followed by the fields that a subclass writes.
 * MasterMessageFactory reads that type before calling ParseMasterMessage, so parsing starts at the
 * first field.
 */
namespace Selvane;

/// <summary>A message to or from the master server's datagram service.</summary>
public abstract class BaseMasterMessage(MasterMessageType type) : BaseMessage
{
    public MasterMessageType MessageType { get; } = type;

    public void ParseMasterMessage(SelvaneIncomingMessage incoming) => ParseMessage(incoming);

    public override SelvaneOutgoingMessage CreateMessage()
    {
        var outgoing = new SelvaneOutgoingMessage();
        outgoing.Write(MessageType);
        WriteMessage(outgoing);
        return outgoing;
    }
}
