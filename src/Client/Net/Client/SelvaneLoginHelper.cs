namespace Selvane;

/// <summary>One login or one new account: what is asked of the master server, and the texts that the login screens show meanwhile.</summary>
public sealed class SelvaneLoginHelper
{
    readonly LoginSettings loginSettings;
    readonly SelvaneNetworkHelper networkHelper;
    readonly List<WorldEntry> worldEntries = [];
    string? preferredWorldId;

    public SelvaneLoginHelper(LoginSettings loginSettings, SelvaneNetworkHelper networkHelper, bool patchMedia)
    {
        this.loginSettings = loginSettings;
        this.networkHelper = networkHelper;
        PatchMedia = patchMedia;
        if (!string.IsNullOrEmpty(loginSettings.worldId)) preferredWorldId = loginSettings.worldId;
        SelvaneLogger.LogInfoMessage($"Login settings: {loginSettings}");
    }

    /// <summary>What the login is doing; empty when it has failed.</summary>
    public string StatusMessage { get; set; } = "";
    /// <summary>Why it has failed; empty while it has not.</summary>
    public string ErrorMessage { get; set; } = "";

    // For tools; the login does not read them.
    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public bool FullScan { get; set; }
    public bool RememberUsername { get; set; }
    public bool PatchMedia { get; set; }
    public bool NeedUpdate => PatchMedia;
    public bool LoginReady => !PatchMedia;

    public string? GetPreferredWorld() => preferredWorldId;
    public int GetWorldCount() => worldEntries.Count;
    public WorldEntry GetWorldEntry(int index) => worldEntries[index];
    public void ReloadSettings() { }

    /// <summary>Logs in, unless an earlier call has done so, and asks where the world is. The step is 0 until the login has succeeded.</summary>
    public NetworkHelperStatus LoginMaster(string? worldId, ref int step)
    {
        if (step == 0)
        {
            Announce(StatusMessage = "Logging In ...");
            var login = LoginMaster();
            if (login != NetworkHelperStatus.Success)
            {
                SelvaneLogger.LogInfoMessage($"Got error: {login}");
                if (login != NetworkHelperStatus.MasterTcpConnectFailure) Announce(ErrorMessage);
                return NetworkHelperStatus.LoginFailure;
            }
        }
        SelvaneLogger.LogInfoMessage("Moving to step 2");
        step = 2;
        Announce(StatusMessage = "Resolving World ...");
        var resolve = ResolveWorld();
        SelvaneLogger.LogInfoMessage($"Completed Resolve World with status: {resolve}");
        return resolve;
    }

    public NetworkHelperStatus LoginMaster()
    {
        loginSettings.createAccount = false;
        var status = networkHelper.LoginMaster(loginSettings);
        SelvaneLogger.LogInfoMessage($"Login return: {status}");
        switch (status)
        {
            case NetworkHelperStatus.Success: break;
            // The server could not be reached: worth another try.
            case NetworkHelperStatus.MasterTcpConnectFailure: ErrorMessage = ""; break;
            case NetworkHelperStatus.LoginFailure or NetworkHelperStatus.NoAccessFailure or NetworkHelperStatus.BannedFailure or NetworkHelperStatus.SubscriptionExpiredFailure:
                Fail($"{status}");
                break;
            case NetworkHelperStatus.ServerMaintenance: Fail("ServerMaintanance"); break;
            default: Fail("Unable to login"); break;
        }
        return status;
    }

    public NetworkHelperStatus ResolveWorld() =>
        networkHelper.HasWorldEntry(loginSettings.worldId) ? NetworkHelperStatus.WorldResolveSuccess : networkHelper.ResolveWorld(loginSettings);

    public NetworkHelperStatus ResolveWorldChecking() => networkHelper.RdpResolveWorldResponseCheck();

    /// <summary>Opens an account. Always true: the outcome goes out as an event.</summary>
    public bool CreateAccountMaster()
    {
        SelvaneLogger.LogDebugMessage("RegisterButton_Click");
        StatusMessage = "Creating account ...";
        try
        {
            CreateAccountRequest();
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"The account could not be created: {exception}");
            Fail("Unable to Create Account");
        }
        SelvaneEventSystem.DispatchEvent(EVENTS.REGISTER_RESPONSE, ErrorMessage);
        return true;
    }

    public NetworkHelperStatus CreateAccountRequest()
    {
        var status = networkHelper.CreateAccountMaster(loginSettings);
        SelvaneLogger.LogInfoMessage($"Register return: {status}");
        switch (status)
        {
            case NetworkHelperStatus.Success: ErrorMessage = "Success"; break;
            case NetworkHelperStatus.NoAccessFailure or NetworkHelperStatus.MasterTcpConnectFailure or NetworkHelperStatus.UsernameUsed
                or NetworkHelperStatus.EmailUsed or NetworkHelperStatus.Unknown:
                Fail($"{status}");
                break;
            default: Fail("Unable to Create Account"); break;
        }
        return status;
    }

    /// <summary>Makes sure that the chosen world is known; false when the master server has yet to say where it is.</summary>
    public bool SetWorld(string? worldId)
    {
        if (networkHelper.HasWorldEntry(loginSettings.worldId)) return true;
        var status = networkHelper.ResolveWorld(loginSettings);
        SelvaneLogger.LogDebugMessage($"SetWorld status: {status}");
        return status == NetworkHelperStatus.WorldResolveSuccess;
    }

    public string WorldName
    {
        set
        {
            if (value == preferredWorldId) return;
            preferredWorldId = loginSettings.worldId = value;
            SetWorld(value);
        }
    }

    /// <summary>Goes back to the world that this login began with.</summary>
    public bool Reconnect
    {
        set
        {
            loginSettings.worldId = preferredWorldId;
            SetWorld(preferredWorldId);
        }
    }

    /// <summary>Ends the login with a reason.</summary>
    public void Fail(string reason)
    {
        StatusMessage = "";
        ErrorMessage = reason;
    }

    static void Announce(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_RESPONSE, text);
}
