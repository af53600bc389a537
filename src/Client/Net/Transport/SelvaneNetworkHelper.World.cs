namespace Selvane;

public sealed partial class SelvaneNetworkHelper
{
    /// <summary>Closes the connection to the world proxy.</summary>
    public void RdpWorldDisconnect()
    {
        if (messageHandlerWorld is null) SelvaneLogger.LogDebugMessage("messageHandlerWorld is null");
        messageHandlerWorld?.Dispose();
        messageHandlerWorld = null;
    }

    /// <summary>Closes the connection to the world-login server.</summary>
    public void TcpWorldDisconnect()
    {
        if (tcpWorldConnection is null) SelvaneLogger.LogDebugMessage("tcpWorldConnection is null");
        tcpWorldConnection?.Close();
        tcpWorldConnection = null;
    }
}
