namespace Selvane;

/// <summary>The login at the master server: name and password first, then the place of the world.</summary>
public sealed partial class SelvaneClient
{
    const int MostLoginAttempts = 10;

    static SelvaneLoginHelper? loginHelper;

    /// <summary>Play in the world "standalone" of the known ones, without a server.</summary>
    public bool standalone;
    volatile bool loginSuccess;
    Routine? loginRoutine;
    /// <summary>The last request to the master server. They go one after the other, beside the frame.</summary>
    Task masterExchange = Task.CompletedTask;

    /// <summary>The settings with which the player has logged in.</summary>
    public LoginSettings LoginSettings { get; } = new();

    public string DefaultMasterServer { get; set; } = "";
    public string DefaultWorldId { get; set; } = "";

    public string? WorldId { get => LoginSettings.worldId; set => LoginSettings.worldId = value; }
    public OID? CharacterId { get => LoginSettings.characterId; set => LoginSettings.characterId = value; }
    public string MasterServer { private get => LoginSettings.tcpServer ?? ""; set => LoginSettings.tcpServer = LoginSettings.rdpServer = value; }
    public ushort MasterServerTcpPort { set => LoginSettings.tcpPort = value; }
    public ushort MasterServerRdpPort { set => LoginSettings.rdpPort = value; }
    public bool UseTCP { get; set; }

    /// <summary>A world on this device: with it no server is asked.</summary>
    public WorldServerEntry? LoopbackWorldServerEntry { get; set; }
    public byte[]? LoopbackIdToken { get; set; }

    public static string LoginStatus => loginHelper?.StatusMessage ?? "";
    public static string LoginError => loginHelper?.ErrorMessage ?? "";

    internal bool IsLoginSuccess => loginSuccess;

    /// <summary>The master has said where the player's world is; on any thread.</summary>
    internal void SetResolved(string worldName)
    {
        WorldId = worldName;
        loginSuccess = true;
    }

    public void Login(string username, string password) => Login(username, password, []);

    /// <summary>Logs in. What happens then is told by "LOGIN_RESPONSE" events; the last one says how it ended.</summary>
    public void Login(string username, string password, Dictionary<string, EncodedValue> props)
    {
        var network = PrepareNetwork();
        if (standalone) LoopbackWorldServerEntry = network.GetWorldEntry("standalone");
        if (LoopbackWorldServerEntry is { } loopback)
        {
            WorldId = loopback.Name;
            network.SetWorldEntry(loopback.Name, loopback);
            network.AuthToken = LoopbackIdToken ?? [];
            return;
        }
        SelvaneLogger.LogDebugMessage("About to call master login");
        LoginSettings.username = username;
        LoginSettings.password = password;
        LoginSettings.props = props;
        WorldId = DefaultWorldId;
        loginHelper = new(LoginSettings, network);
        SendLoginErrorEvent("Logging In ...");
        CancelAttempt();
        loginRoutine = StartRoutine(MasterLoginAsync(loginHelper, network));
    }

    /// <summary>Gives up a login that has not reached the characters yet: in a queue, or at the list of worlds.</summary>
    public void CancelLogin()
    {
        if (SelvaneState != GameState.Login) return;
        CancelAttempt();
        NetworkHelper?.DisconnectFromLogin();
        NetworkHelper?.DisconnectFromMaster();
    }

    public bool CreateAccount(string username, string password, string email) => CreateAccount(username, password, email, []);

    /// <summary>Opens an account. Always true: the outcome comes as a "REGISTER_RESPONSE" event.</summary>
    public bool CreateAccount(string username, string password, string email, Dictionary<string, EncodedValue> props)
    {
        var network = PrepareNetwork();
        LoginSettings.username = username;
        LoginSettings.password = password;
        LoginSettings.emailAddress = email;
        LoginSettings.createAccount = true;
        LoginSettings.props = props;
        WorldId = DefaultWorldId;
        // With settings of its own: the player may log in while this is under way.
        var helper = new SelvaneLoginHelper(LoginSettings with { }, network);
        AskMaster(helper.CreateAccountMaster);
        return true;
    }

    /// <summary>Logs in again with the same account; true when the world is known already.</summary>
    public bool MasterLogin()
    {
        loginHelper = new(LoginSettings, NetworkHelper!);
        var step = 0;
        return loginHelper.LoginMaster(DefaultWorldId, ref step) == NetworkHelperStatus.WorldResolveSuccess;
    }

    SelvaneNetworkHelper PrepareNetwork()
    {
        MasterServer = DefaultMasterServer;
        var network = NetworkHelper = SelvaneNetworkHelper.Instance ?? new(WorldManager);
        network.UseTCP = UseTCP;
        return network;
    }

    Task<T> AskMaster<T>(Func<T> question)
    {
        var answer = masterExchange.ContinueWith(_ => question(), TaskScheduler.Default);
        masterExchange = answer;
        return answer;
    }

    IEnumerator<Wait?> MasterLoginAsync(SelvaneLoginHelper helper, SelvaneNetworkHelper network)
    {
        // Of this login alone: the exchange of one that was given up may still be under way.
        var step = 0;
        for (var attempt = 1; helper.ErrorMessage.Length == 0 && helper.StatusMessage is not ("Checking" or "Success"); attempt++)
        {
            var login = AskMaster(() => helper.LoginMaster(WorldId, ref step));
            yield return Wait.Task(login);
            TakeLogin(helper, login, isLast: attempt == MostLoginAttempts);
            yield return Wait.Seconds(0.5f);
        }
        while (helper.ErrorMessage.Length == 0 && helper.StatusMessage != "Success")
        {
            TakeWorld(helper, network.RdpResolveWorldResponseCheck());
            yield return Wait.Seconds(1);
        }
        if (helper.ErrorMessage.Length > 0) yield break;
        SelvaneLogger.LogInfoMessage("Connected to master, getting world address...");
        SelvaneLogger.LogInfoMessage($"Connected to master, got world address: {network.GetWorldEntry(WorldId).Hostname} for world: {WorldId}");
        ConnectToLogin();
    }

    /// <summary>Reads the master's answer to name and password. Without an error text another attempt follows.</summary>
    static void TakeLogin(SelvaneLoginHelper helper, Task<NetworkHelperStatus> login, bool isLast)
    {
        if (login.IsFaulted)
        {
            SelvaneLogger.LogError($"The login failed: {login.Exception.InnerException}");
            Fail(helper, "Unable to login");
            return;
        }
        switch (login.Result)
        {
            case NetworkHelperStatus.WorldResolveChecking: helper.StatusMessage = "Checking"; break;
            case NetworkHelperStatus.WorldResolveSuccess: helper.StatusMessage = "Success"; break;
            default:
                SendLoginErrorEvent(helper.ErrorMessage);
                if (isLast) Fail(helper, "Could not connect to Authentication Server");
                break;
        }
    }

    /// <summary>Reads the master's answer to the question where the world is.</summary>
    static void TakeWorld(SelvaneLoginHelper helper, NetworkHelperStatus status)
    {
        switch (status)
        {
            case NetworkHelperStatus.WorldResolveSuccess:
                SelvaneLogger.LogInfoMessage($"Success: {status}");
                helper.StatusMessage = "Success";
                break;
            case NetworkHelperStatus.WorldResolveChecking: break;
            case NetworkHelperStatus.WorldResolveFailure: Fail(helper, "Cannot find World Server"); break;
            case NetworkHelperStatus.MasterConnectFailure: Fail(helper, "Unable to connect to Master Server"); break;
            default: Fail(helper, "Unable to connect to World Server"); break;
        }
    }

    static void Fail(SelvaneLoginHelper helper, string reason)
    {
        helper.Fail(reason);
        SendLoginErrorEvent(reason);
    }
}
