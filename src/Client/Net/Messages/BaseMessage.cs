namespace Selvane;

/// <summary>A message to or from one of the servers. A family of messages shares a frame; each message reads and writes its own body.</summary>
public abstract class BaseMessage
{
    public virtual void ParseMessage(SelvaneIncomingMessage incoming) => throw new NotSupportedException($"{GetType().Name} is only sent.");

    public virtual void WriteMessage(SelvaneOutgoingMessage outgoing) => throw new NotSupportedException($"{GetType().Name} is only received.");

    /// <summary>The whole message in its family's frame, ready to be sent.</summary>
    public abstract SelvaneOutgoingMessage CreateMessage();
}
