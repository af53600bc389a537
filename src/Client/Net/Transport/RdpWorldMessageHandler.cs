using System.Net;

namespace Selvane;

/// <summary>Carries the messages of the world over reliable datagrams.</summary>
public sealed class RdpWorldMessageHandler(IPEndPoint remote, DefragmentingMessageDispatcher dispatcher)
    : RdpMessageHandler(remote, ConnectTimeoutMillis)
{
    public const int ConnectTimeoutMillis = 30000;

    protected override void HandleMessage(byte[] message, IPEndPoint sender) => dispatcher.QueueMessage(message);
}
