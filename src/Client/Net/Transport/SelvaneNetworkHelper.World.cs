using System.Net;

namespace Selvane;

/// <summary>The connection to the world proxy.</summary>
public sealed partial class SelvaneNetworkHelper
{
    volatile object? lostConnection;

    /// <summary>The way to the world, while there is one.</summary>
    internal IMessageHandler? WorldLine => messageHandlerWorld;

    /// <summary>Connects a character to the world. Whether the world lets it in comes as a message.</summary>
    public NetworkHelperStatus ConnectToWorld(OID characterId, string? hostname, int port, string clientVersion, CancellationToken token = default)
    {
        TcpWorldDisconnect();
        SelvaneLogger.LogInfoMessage($"Connecting to world proxy (RDP) at {hostname}:{port}");
        var status = RdpWorldConnect(hostname, port, token);
        if (status != NetworkHelperStatus.Success && !token.IsCancellationRequested) status = RdpWorldConnect(hostname, port, token);
        if (status != NetworkHelperStatus.Success) return status;
        SelvaneLogger.LogInfoMessage($"Logging into world server as {characterId}");
        RdpLogin(characterId, clientVersion);
        return NetworkHelperStatus.Success;
    }

    /// <summary>Opens the way for world messages, over TCP or reliable datagrams.</summary>
    public NetworkHelperStatus RdpWorldConnect(string? hostname, int port, CancellationToken token = default)
    {
        SelvaneLogger.LogInfoMessage($"Connecting to rdp world server at {hostname}:{port}");
        try
        {
            if (GetIPv4Address(hostname) is not { } address)
            {
                SelvaneLogger.LogWarning($"No valid IPv4 address for {hostname}");
                return NetworkHelperStatus.WorldConnectFailure;
            }
            var proxy = new IPEndPoint(address, port);
            var fragments = new DefragmentingMessageDispatcher();
            IMessageHandler world = UseTCP ? new TcpWorldMessageHandler(proxy, fragments) : new RdpWorldMessageHandler(proxy, fragments);
            if (token.IsCancellationRequested)
            {
                // Connecting takes a while; by now the player may be on the way to another world.
                world.Dispose();
                return NetworkHelperStatus.WorldConnectFailure;
            }
            messageHandlerWorld = world;
            world.BeginListen();
            return NetworkHelperStatus.Success;
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogWarning($"Exception connecting to rdp world server {hostname}:{port}:{exception}");
            RdpWorldDisconnect();
            SelvaneLogger.LogError($"Failed to connect to rdp world server at {hostname}:{port}");
            return NetworkHelperStatus.WorldConnectFailure;
        }
    }

    public void RdpWorldDisconnect()
    {
        var world = messageHandlerWorld;
        if (world is null) SelvaneLogger.LogDebugMessage("messageHandlerWorld is null");
        // First forgotten, then closed: its end is no loss.
        messageHandlerWorld = null;
        world?.Dispose();
    }

    /// <summary>Closes the connection to the world-login server.</summary>
    public void TcpWorldDisconnect()
    {
        var login = tcpWorldConnection;
        if (login is null) SelvaneLogger.LogDebugMessage("tcpWorldConnection is null");
        tcpWorldConnection = null;
        login?.Close();
    }

    public void DisconnectFromLogin() => TcpWorldDisconnect();

    /// <summary>
    /// Whether a connection that the client still plays on has failed. To be asked when all messages are handled: the last of them may have
    /// said why, and led the player elsewhere.
    /// </summary>
    internal bool TakeLoss()
    {
        var lost = lostConnection;
        lostConnection = null;
        return lost is not null && IsInUse(lost);
    }

    void OnConnectionLost(object connection)
    {
        if (IsInUse(connection)) lostConnection = connection;
    }

    bool IsInUse(object connection) => connection == tcpWorldConnection || connection == messageHandlerWorld?.Connection;
}
