namespace Selvane;

/// <summary>A message to or from one of the servers. A family of messages shares a frame; each message reads and writes its own body.</summary>
public abstract class BaseMessage
{
    public virtual void ParseMessage(SelvaneIncomingMessage incoming) => throw new NotImplementedException($"{GetType().Name} is only sent.");

    public virtual void WriteMessage(SelvaneOutgoingMessage outgoing) => throw new NotImplementedException($"{GetType().Name} is only received.");

    /// <summary>The whole message in its family's frame, ready to be sent.</summary>
    public abstract SelvaneOutgoingMessage CreateMessage();
}

/// <summary>A message to or from the world proxy, about one object of the world.</summary>
public abstract class BaseWorldMessage(WorldMessageType type) : BaseMessage
{
    /// <summary>Set by a handler that runs before the others: the message, and all behind it, wait for a later frame.</summary>
    public bool DelayHandling { get; set; }

    /// <summary>Set by a handler to keep the message from those that follow, and at the head of the queue.</summary>
    public bool AbortHandling { get; set; }

    /// <summary>Read from a server; the client makes some messages for itself.</summary>
    public bool IsReceived { get; private set; }

    /// <summary>When the message was read, on the framework's clock.</summary>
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
