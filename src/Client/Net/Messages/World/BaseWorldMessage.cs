namespace Selvane;

/// <summary>A message to or from the world proxy, about one object of the world.</summary>
public abstract class BaseWorldMessage(WorldMessageType type) : BaseMessage
{
    /// <summary>Set by a handler that runs before the others: the message, and all behind it, wait for a later frame.</summary>
    public bool DelayHandling { get; set; }

    /// <summary>Set by a handler to keep the message from those that follow, and at the head of the queue.</summary>
    public bool AbortHandling { get; set; }

    /// <summary>Read from a server; the client makes some messages for itself.</summary>
    public bool IsReceived { get; private set; }

    /// <summary>The time at which the message was read, on the framework's clock.</summary>
    public long ReceivedTickCount { get; private set; }

    /// <summary>The object that a server's message is about; the player on the client's own.</summary>
    public long Oid { get; set; }

    public WorldMessageType MessageType { get; } = type;

    public void ParseWorldMessage(long oid, SelvaneIncomingMessage incoming)
    {
        Oid = oid;
        IsReceived = true;
        ReceivedTickCount = SelvaneTimeTool.CurrentTime;
        ParseMessage(incoming);
    }

    public override SelvaneOutgoingMessage CreateMessage()
    {
        var outgoing = new SelvaneOutgoingMessage();
        outgoing.Write(Oid);
        outgoing.Write(MessageType);
        WriteMessage(outgoing);
        return outgoing;
    }
}
