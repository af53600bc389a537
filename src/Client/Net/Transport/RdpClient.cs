using System.Net;

namespace Selvane;

/// <summary>An endpoint that opens connections.</summary>
public sealed class RdpClient(
    int localPort, int rcvMax = SelvaneRdpConnectionManager.DefaultRcvMax, int rbufMax = SelvaneRdpConnectionManager.DefaultRbufMax,
    bool sequenced = SelvaneRdpConnectionManager.DefaultSequenced, TimeProvider? time = null)
    : SelvaneRdpConnectionManager(localPort, rcvMax, rbufMax, sequenced, time)
{
    /// <summary>Connects within so many milliseconds; a negative number waits without end.</summary>
    public SelvaneRdpConnection Connect(IPEndPoint remote, int timeout = -1)
    {
        var connection = GetConnection(remote, passive: false);
        SelvaneLogger.LogInfoMessage($"Created connection to: {remote}");
        try
        {
            return connection.WaitForState(ConnectionState.Open, timeout) ? connection : throw new TimeoutException($"{remote} does not answer.");
        }
        catch
        {
            ReleaseConnection(connection);
            throw;
        }
    }
}
