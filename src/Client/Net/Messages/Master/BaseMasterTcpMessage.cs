namespace Selvane;

/// <summary>A message of the account login, which has neither length nor type on the wire.</summary>
public abstract class BaseMasterTcpMessage(MasterTcpMessageType type) : BaseMessage
{
    public MasterTcpMessageType MessageType { get; } = type;

    public void ParseMasterTcpMessage(SelvaneIncomingMessage incoming) => ParseMessage(incoming);

    public override SelvaneOutgoingMessage CreateMessage()
    {
        var outgoing = new SelvaneOutgoingMessage();
        WriteMessage(outgoing);
        return outgoing;
    }
}
