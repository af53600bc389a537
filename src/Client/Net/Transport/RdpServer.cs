using System.Net;

namespace Selvane;

/// <summary>An endpoint that takes a connection from whoever sends to it.</summary>
public sealed class RdpServer(
    int localPort, int rcvMax = SelvaneRdpConnectionManager.DefaultRcvMax, int rbufMax = SelvaneRdpConnectionManager.DefaultRbufMax,
    bool sequenced = SelvaneRdpConnectionManager.DefaultSequenced, TimeProvider? time = null)
    : SelvaneRdpConnectionManager(localPort, rcvMax, rbufMax, sequenced, time)
{
    readonly Queue<SelvaneRdpConnection> newConnections = [];

    /// <summary>Waits for a new sender. Its connection may still be opening.</summary>
    public SelvaneRdpConnection Accept()
    {
        lock (newConnections)
        {
            while (newConnections.Count == 0) Monitor.Wait(newConnections);
            return newConnections.Dequeue();
        }
    }

    protected override SelvaneRdpConnection HandleNewConnection(IPEndPoint remote)
    {
        var connection = GetConnection(remote, passive: true);
        lock (newConnections)
        {
            newConnections.Enqueue(connection);
            Monitor.PulseAll(newConnections);
        }
        return connection;
    }
}
