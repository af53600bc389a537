namespace Selvane;

/// <summary>Carries world messages to and from the world proxy. Disposing it closes the connection.</summary>
public interface IMessageHandler : IDisposable
{
    void SendMessage(SelvaneOutgoingMessage message);
    void BeginListen();
    long PacketsSentCounter { get; }
    long PacketsReceivedCounter { get; }
    long BytesSentCounter { get; }
    long BytesReceivedCounter { get; }
}
