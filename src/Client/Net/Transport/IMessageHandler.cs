namespace Selvane;

/// <summary>Carries world messages to and from the world proxy. Disposing it closes the connection.</summary>
public interface IMessageHandler : IDisposable
{
    void SendMessage(SelvaneOutgoingMessage message);
    void BeginListen();
    /// <summary>The connection as <see cref="ConnectionLoss"/> names it when this way is lost; null once it is closed.</summary>
    object? Connection { get; }

    int LocalPort { get; }
    /// <summary>How many messages were given to this way, and how many that came over it have been taken in.</summary>
    long MessagesSent { get; }
    long MessagesTaken { get; }

    long PacketsSentCounter { get; }
    long PacketsReceivedCounter { get; }
    long BytesSentCounter { get; }
    long BytesReceivedCounter { get; }
}
