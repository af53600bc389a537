/*
 * Logs in to the master server and finds out where a world is. LoginMaster and CreateAccountMaster
 * both go through TcpMasterConnect, which opens a connection for each attempt and keeps the
 * AuthToken that later login-server requests send. ResolveWorld first opens the datagram
 * connection and then sends the question without waiting. The caller has to poll
 * RdpResolveWorldResponseCheck, which looks for the world in WorldServerMap under that map's lock.
 * The disconnect methods can be called again when nothing is open on the master's side.
 */
using System.Net;
using System.Net.Sockets;

namespace Selvane;

/// <summary>The master server: accounts over TCP, the places of worlds over reliable datagrams.</summary>
public sealed partial class SelvaneNetworkHelper
{
    /// <summary>
    /// Counts all attempts, the first included: five connections at most.
    /// </summary>
    const int MostLoginRepeats = 5;
    /// <summary>
    /// The check that reaches this number fails: ten checks answer WorldResolveChecking, the
    /// eleventh WorldResolveFailure.
    /// </summary>
    const int MostResolveChecks = 11;

    /// <summary>
    /// Null while there is no datagram connection to the master; RdpMasterConnect replaces it and
    /// RdpMasterDisconnect clears it.
    /// </summary>
    RdpMasterMessageHandler? rdpMaster;
    /// <summary>
    /// Checks made since the last question; RdpResolveWorld sets it back to zero.
    /// </summary>
    int checkingCount;

    /// <summary>The master has still to say where the world is.</summary>
    internal volatile bool IsWorldAwaited;

    /// <summary>The player is looking at the list of worlds, which may take as long as it likes.</summary>
    internal volatile bool IsWorldListShown;

    public NetworkHelperStatus LoginMaster(LoginSettings loginSettings)
    {
        Status = "Connecting to Authentication Server...";
        return TcpMasterConnect(loginSettings);
    }

    /// <summary>
    /// Differs from LoginMaster only in leaving Status alone. Whether an account is opened depends
    /// on createAccount in the settings, not on which of the two is called.
    /// </summary>
    public NetworkHelperStatus CreateAccountMaster(LoginSettings loginSettings) => TcpMasterConnect(loginSettings);

    /// <summary>Logs in to an account, or opens one when the settings say so: one request, one reply.</summary>
    public NetworkHelperStatus TcpMasterConnect(LoginSettings loginSettings)
    {
        // Drops the token of an earlier login first, so that an attempt without a readable reply
        // leaves none behind.
        AuthToken = [];
        var request = LoginRequest(loginSettings);
        for (var left = MostLoginRepeats; left > 0; left--)
        {
            SelvaneLogger.LogInfoMessage($"Connecting to master (TCP): {loginSettings.tcpServer}, port: {loginSettings.tcpPort}");
            // Disposed at the end of each round, also on continue, so every repeat has a fresh
            // connection. A failed connect is not repeated; only the AlreadyLoggedIn answer is.
            using var connection = Connect(loginSettings.tcpServer, loginSettings.tcpPort, prefab: false);
            if (connection is null) return NetworkHelperStatus.MasterTcpConnectFailure;
            var status = Ask(connection, request);
            // The server has only just noticed that the account's last connection is gone.
            if (status == LoginStatus.AlreadyLoggedIn) continue;
            return Result(status);
        }
        // Reached only when all five attempts were answered with AlreadyLoggedIn.
        return NetworkHelperStatus.MasterTcpConnectFailure;
    }

    /// <summary>
    /// Missing settings become empty strings before they are encrypted. The email address is filled
    /// in only when an account is opened.
    /// </summary>
    static MasterTcpLoginMessage LoginRequest(LoginSettings loginSettings) => new()
    {
        MagicCookie = uint.MaxValue,
        Version = 1,
        Username = SelvaneEncryption.EncryptString(loginSettings.username ?? ""),
        Password = SelvaneEncryption.EncryptString(loginSettings.password ?? ""),
        Props = loginSettings.props ?? [],
        CreateAccount = loginSettings.createAccount,
        EmailAddress = loginSettings.createAccount ? SelvaneEncryption.EncryptString(loginSettings.emailAddress ?? "") : "",
    };

    /// <summary>
    /// The request decides how the reply is parsed, as the two kinds have different response
    /// messages; only a login reply sets AuthToken. A stream that ends early counts as ServerError,
    /// which Result turns into MasterTcpConnectFailure. Other exceptions go to the caller, whose
    /// using closes the connection.
    /// </summary>
    LoginStatus Ask(TcpClient connection, MasterTcpLoginMessage request)
    {
        try
        {
            request.CreateMessage().SendOrThrow(connection);
            var incoming = new SelvaneIncomingMessage(connection.GetStream());
            if (request.CreateAccount)
            {
                var created = new MasterTcpCreateAccountResponseMessage();
                created.ParseMasterTcpMessage(incoming);
                SelvaneLogger.LogInfoMessage($"Create Account Result: {created.LoginStatus}");
                return created.LoginStatus;
            }
            var response = new MasterTcpLoginResponseMessage();
            response.ParseMasterTcpMessage(incoming);
            AuthToken = response.AuthToken;
            return response.LoginStatus;
        }
        catch (EndOfStreamException exception)
        {
            Log.Warning($"Login Result: Got EndOfStreamException {exception.Message}");
            return LoginStatus.ServerError;
        }
    }

    /// <summary>
    /// Translates the server's answer for callers. AlreadyLoggedIn does not get here, since
    /// TcpMasterConnect repeats on it; a value without a case of its own is logged and treated as a
    /// failed connection.
    /// </summary>
    static NetworkHelperStatus Result(LoginStatus status)
    {
        switch (status)
        {
            case LoginStatus.InvalidPassword: return NetworkHelperStatus.LoginFailure;
            case LoginStatus.Success: return NetworkHelperStatus.Success;
            case LoginStatus.ServerError: return NetworkHelperStatus.MasterTcpConnectFailure;
            case LoginStatus.NoAccess: return NetworkHelperStatus.NoAccessFailure;
            case LoginStatus.Banned: return NetworkHelperStatus.BannedFailure;
            case LoginStatus.UsernameUsed: return NetworkHelperStatus.UsernameUsed;
            case LoginStatus.EmailUsed: return NetworkHelperStatus.EmailUsed;
            case LoginStatus.DatabaseError: return NetworkHelperStatus.Unknown;
            case LoginStatus.SubscriptionExpired: return NetworkHelperStatus.SubscriptionExpiredFailure;
            case LoginStatus.ServerMaintenance: return NetworkHelperStatus.ServerMaintenance;
            default:
                SelvaneLogger.LogWarning($"Invalid status: {status}");
                return NetworkHelperStatus.MasterTcpConnectFailure;
        }
    }

    /// <summary>Asks where the settings' world is. The answer comes later: see <see cref="RdpResolveWorldResponseCheck"/>.</summary>
    public NetworkHelperStatus ResolveWorld(LoginSettings loginSettings)
    {
        Status = "Resolving World Server...";
        SelvaneLogger.LogInfoMessage($"Connecting to master (RDP): {loginSettings} {loginSettings.rdpServer}:{loginSettings.rdpPort}");
        var status = NetworkHelperStatus.MasterConnectFailure;
        // Two tries at most; the first success ends the loop.
        for (var left = 2; left > 0 && status != NetworkHelperStatus.Success; left--)
        {
            status = RdpMasterConnect(loginSettings.rdpServer, loginSettings.rdpPort);
            if (status != NetworkHelperStatus.Success) Log.Error("Failed connect RDP Master check configuration ");
        }
        SelvaneLogger.LogInfoMessage($"Connecting ResolveWorld status:{status}");
        // A connection that succeeds still does not return Success but WorldResolveChecking from
        // RdpResolveWorld, which tells the caller to start polling.
        return status == NetworkHelperStatus.Success ? ResolveWorld(loginSettings.worldId, loginSettings.username) : status;
    }

    /// <summary>
    /// Leaves the current world before asking for the next. Uses the master connection that is
    /// already open, so RdpMasterConnect has to come first.
    /// </summary>
    public NetworkHelperStatus ResolveWorld(string? worldId, string? userName)
    {
        RdpWorldDisconnect();
        SelvaneLogger.LogInfoMessage($"Sending world resolve message with username: {userName}");
        return RdpResolveWorld(worldId, userName);
    }

    public NetworkHelperStatus RdpResolveWorld(string? worldName, string? userName)
    {
        IsWorldListShown = false;
        // Set before the message goes out, so that a quick answer cannot have its effect on this
        // state overwritten.
        IsWorldAwaited = true;
        checkingCount = 0;
        // Without a master connection nothing is sent, yet the result is the same; the failure
        // then shows only when the checks run out.
        rdpMaster?.SendMessage(new ResolveMessage { WorldName = worldName ?? "", UserName = userName ?? "" }.CreateMessage());
        return NetworkHelperStatus.WorldResolveChecking;
    }

    public NetworkHelperStatus RdpMasterConnect(string? hostname, int port)
    {
        try
        {
            // A host without an address returns here, before the existing connection is touched.
            if (GetIPv4Address(hostname) is not { } address) return NetworkHelperStatus.MasterConnectFailure;
            SelvaneLogger.LogInfoMessage($"connecting to rdp master server: {address}:{port}");
            // Closes an earlier connection before making the new one. This also clears
            // IsWorldAwaited, so the question must be sent after connecting, not before.
            RdpMasterDisconnect();
            rdpMaster = new(new(address, port), this);
            rdpMaster.BeginListen();
            return NetworkHelperStatus.Success;
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"Exception connecting to rdp master server: {exception}");
            // Disposes of a handler that was created but could not begin to listen.
            RdpMasterDisconnect();
            return NetworkHelperStatus.MasterConnectFailure;
        }
    }

    /// <summary>Looks once whether the master server has said where the world is.</summary>
    public NetworkHelperStatus RdpResolveWorldResponseCheck()
    {
        var client = SelvaneClient.Instance;
        lock (WorldServerMap)
        {
            if (WorldServerMap.ContainsKey(client?.WorldId ?? ""))
            {
                // The world is known, but success is held back until the client counts as logged
                // in. This branch leaves checkingCount alone, so waiting here does not use up the
                // checks.
                if (client!.IsLoginSuccess) return NetworkHelperStatus.WorldResolveSuccess;
                SelvaneEventSystem.DispatchEvent("LOGIN_QUEUE", "10", "10 min");
                return NetworkHelperStatus.WorldResolveChecking;
            }
        }
        // While the list is shown the right side is not evaluated, so the count stands still.
        // Otherwise each call adds one: a count of 9 becomes 10 and goes on checking, 10 becomes
        // 11 and fails.
        return IsWorldListShown || ++checkingCount < MostResolveChecks
            ? NetworkHelperStatus.WorldResolveChecking
            : NetworkHelperStatus.WorldResolveFailure;
    }

    /// <summary>
    /// An address literal is returned as parsed, without a lookup; only names are looked up, and
    /// for IPv4 alone. Null means an empty name or no such address. A lookup that fails throws,
    /// which RdpMasterConnect catches.
    /// </summary>
    public static IPAddress? GetIPv4Address(string? hostname)
    {
        if (string.IsNullOrEmpty(hostname)) return null;
        if (IPAddress.TryParse(hostname, out var literal)) return literal;
        return Dns.GetHostAddresses(hostname, AddressFamily.InterNetwork).FirstOrDefault();
    }

    /// <summary>
    /// Unlike Disconnect, this does not call TcpWorldDisconnect for the world-login server.
    /// </summary>
    public void DisconnectFromMaster()
    {
        RdpMasterDisconnect();
        RdpWorldDisconnect();
    }

    public void RdpMasterDisconnect()
    {
        if (rdpMaster is null) SelvaneLogger.LogDebugMessage("rdpMaster is null");
        rdpMaster?.Dispose();
        rdpMaster = null;
        // No answer can come over a closed connection, so nothing is awaited any more.
        IsWorldAwaited = false;
    }

    /// <summary>Closes the connections to the master, the world-login server and the world.</summary>
    public void Disconnect()
    {
        SelvaneLogger.LogDebugMessage($"Got Disconnect() from {Log.CallStack()}");
        RdpWorldDisconnect();
        TcpWorldDisconnect();
        RdpMasterDisconnect();
    }

    public NetworkHelperStatus Logout(LoginSettings loginSettings) => NetworkHelperStatus.MasterTcpConnectFailure;

    /// <summary>
    /// Does not call TcpPrefabDisconnect, which is what ends the definition thread.
    /// </summary>
    public void Dispose() => Disconnect();
}
