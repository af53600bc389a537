namespace Selvane;

/// <summary>One login or one new account: what is asked of the master server, and the texts that the login screens show meanwhile.</summary>
public sealed class SelvaneLoginHelper
{
    readonly LoginSettings loginSettings;
    readonly SelvaneNetworkHelper networkHelper;

    public SelvaneLoginHelper(LoginSettings loginSettings, SelvaneNetworkHelper networkHelper)
    {
        this.loginSettings = loginSettings;
        this.networkHelper = networkHelper;
        SelvaneLogger.LogInfoMessage($"Login settings: {loginSettings}");
    }

    /// <summary>The step that the login is at, for the player; empty when it has failed.</summary>
    public string StatusMessage { get; set; } = "";
    /// <summary>Why it has failed; empty while it has not.</summary>
    public string ErrorMessage { get; set; } = "";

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
            case NetworkHelperStatus.LoginFailure or NetworkHelperStatus.NoAccessFailure
                or NetworkHelperStatus.BannedFailure or NetworkHelperStatus.SubscriptionExpiredFailure:
                Fail($"{status}");
                break;
            case NetworkHelperStatus.ServerMaintenance: Fail("ServerMaintanance"); break;
            default: Fail("Unable to login"); break;
        }
        return status;
    }

    public NetworkHelperStatus ResolveWorld() =>
        networkHelper.HasWorldEntry(loginSettings.worldId) ? NetworkHelperStatus.WorldResolveSuccess : networkHelper.ResolveWorld(loginSettings);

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

    /// <summary>Ends the login with a reason.</summary>
    public void Fail(string reason)
    {
        StatusMessage = "";
        ErrorMessage = reason;
    }

    static void Announce(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_RESPONSE, text);
}
