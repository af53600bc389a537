namespace Selvane;

/// <summary>A message to or from the world-login server or the definition server.</summary>
public abstract class BaseWorldTcpMessage(WorldTcpMessageType type) : BaseMessage
{
    public WorldTcpMessageType MessageType { get; } = type;

    public void ParseWorldTcpMessage(SelvaneIncomingMessage incoming) => ParseMessage(incoming);

    public override SelvaneOutgoingMessage CreateMessage()
    {
        var content = new SelvaneOutgoingMessage();
        content.Write(MessageType);
        WriteMessage(content);
        var framed = new SelvaneOutgoingMessage();
        framed.Write(content.GetBytes());
        return framed;
    }
}
