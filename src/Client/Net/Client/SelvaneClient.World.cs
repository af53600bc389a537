namespace Selvane;

public enum WorldConnectionState
{
    Disconnected = 0,
    Disconnecting = 1,
    ConnectingToLogin = 2,
    ConnectedToLogin = 3,
    ConnectingToProxy = 4,
    ConnectedToProxy = 5,
    Failed = 6,
}

/// <summary>
/// The ways to the characters and into the world. Each is an attempt on a thread of its own, which a new one replaces;
/// the main thread confirms it when the first messages have arrived.
/// </summary>
public sealed partial class SelvaneClient
{
    const int PollTime = 100;
    const int MostPolls = 100;
    const int ProxyQueueTime = 250;
    const string CannotConnect = "Unable to connect to server";
    const string FlatTerrain = "<Terrain><algorithm>HybridMultifractalWithFloor</algorithm><xOffset>0</xOffset><yOffset>0</yOffset><zOffset>0</zOffset><h>0.25</h><lacunarity>2</lacunarity><octaves>8</octaves><metersPerPerlinUnit>500</metersPerPerlinUnit><heightScale>0</heightScale><heightOffset>0</heightOffset><fractalOffset>0.7</fractalOffset><heightFloor>0</heightFloor></Terrain>";

    /// <summary>Held while the running attempt changes and while an attempt writes the state: one that was replaced must not.</summary>
    readonly Lock attempt = new();
    CancellationTokenSource? worldConnectionCTS;
    volatile WorldConnectionState worldConnectionState;
    volatile string? loginMessage;
    volatile string? worldRefusal;
    string? worldServerVersion;

    bool IsConnecting => worldConnectionState is WorldConnectionState.ConnectingToLogin or WorldConnectionState.ConnectingToProxy;

    public Task<bool> ConnectToLogin() => ConnectToWorld(WorldConnectionState.ConnectingToLogin);
    public Task<bool> ConnectToProxy() => ConnectToWorld(WorldConnectionState.ConnectingToProxy);

    /// <summary>Starts a new attempt in place of the running one. True when it has led to where it should.</summary>
    public Task<bool> ConnectToWorld(WorldConnectionState state)
    {
        CancelAttempt();
        var cancellation = worldConnectionCTS = new();
        InitWorldConnect();
        worldConnectionState = state;
        return Task.Run(() => ConnectToWorldAsync(state, cancellation.Token));
    }

    /// <summary>Enters the world with a character of the account.</summary>
    public void EnterGameWorld(OID? characterOid)
    {
        if (characterOid is null) return;
        MessageDispatcher.Instance.QueueMessage(new PortalMessage { WorldId = WorldId ?? "", CharacterId = characterOid });
        SelvaneLogger.LogInfoMessage($"Logging in to world: {WorldId} with characterId: {characterOid}");
    }

    public static CharacterEntry? SelectCharacter(List<CharacterEntry> entries, OID characterId) => entries.Find(entry => entry.CharacterId == characterId);
    public static CharacterEntry? SelectAnyCharacter(List<CharacterEntry> entries) => entries.FirstOrDefault();

    public static void SendLoginErrorEvent(string errorMessage) => SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_RESPONSE, errorMessage);

    void CancelAttempt()
    {
        lock (attempt)
        {
            worldConnectionCTS?.Cancel();
            worldConnectionCTS = null;
            if (IsConnecting) worldConnectionState = WorldConnectionState.Disconnected;
        }
        heartbeat = null;
    }

    /// <summary>Leaves the old world behind. On the main thread, which is the one that lives in it.</summary>
    void InitWorldConnect()
    {
        MessageDispatcher.Instance.ClearQueue();
        NetworkHelper!.DisconnectFromMaster();
        WorldManager.ClearWorld();
        loginMessage = worldRefusal = null;
        SetUpMessageFilters();
    }

    /// <summary>Keeps the new world out until it has answered the player's login.</summary>
    void SetUpMessageFilters() => MessageDispatcher.Instance.SetWorldMessageFilter(new RequireLoginFilter(WorldManager).ShouldQueue);

    async Task<bool> ConnectToWorldAsync(WorldConnectionState state, CancellationToken token)
    {
        SelvaneLogger.LogDebugMessage($"ConnectToWorldAsync: Started on thread {Thread.CurrentThread.Name}");
        try
        {
            var connected = state switch
            {
                WorldConnectionState.ConnectingToLogin => await ConnectToLoginAsync(token).ConfigureAwait(false),
                WorldConnectionState.ConnectingToProxy => await ConnectToProxyAsync(token).ConfigureAwait(false),
                _ => true,
            };
            if (!connected)
            {
                End(WorldConnectionState.Failed, token);
                return false;
            }
            if (state == WorldConnectionState.ConnectingToLogin) InitializeStartupWorld(token);
            SelvaneLogger.LogDebugMessage("ConnectToWorldAsync: Waiting for startup message sequence");
            for (var polls = 0; polls < MostPolls && worldRefusal is null; polls++)
            {
                if (token.IsCancellationRequested) return false;
                if (worldConnectionState is WorldConnectionState.ConnectedToLogin or WorldConnectionState.ConnectedToProxy)
                {
                    SelvaneLogger.LogDebugMessage("ConnectToWorldAsync: Finished successfully");
                    return true;
                }
                await SelvaneNetworkHelper.Delay(PollTime, token).ConfigureAwait(false);
            }
        }
        catch (Exception exception)
        {
            if (token.IsCancellationRequested) return false;
            SelvaneLogger.LogError($"Got an exception in world connect: {exception}");
            lock (attempt) if (!token.IsCancellationRequested) SelvaneState = GameState.Login;
        }
        if (End(WorldConnectionState.Failed, token)) SendLoginErrorEvent(worldRefusal ?? CannotConnect);
        SelvaneLogger.LogDebugMessage("ConnectToWorldAsync: Failed");
        return false;
    }

    /// <summary>Writes how an attempt ended, unless it has been replaced or the player has already left.</summary>
    bool End(WorldConnectionState state, CancellationToken token)
    {
        lock (attempt)
        {
            if (token.IsCancellationRequested || !IsConnecting) return false;
            worldConnectionState = state;
            return true;
        }
    }

    async Task<bool> ConnectToLoginAsync(CancellationToken token)
    {
        string failure;
        try
        {
            await FindWorld(token).ConfigureAwait(false);
            var status = await NetworkHelper!.ConnectToLoginAsync(WorldId, Version, token).ConfigureAwait(false);
            if (status is NetworkHelperStatus.Success or NetworkHelperStatus.Standalone)
            {
                LogCharacters();
                return true;
            }
            failure = status switch
            {
                NetworkHelperStatus.WorldTcpConnectFailure => "Unable to connect to tcp world server",
                NetworkHelperStatus.UnsupportedClientVersion => "Server does not support this client version",
                _ => CannotConnect,
            };
        }
        catch (ServerRefusal refusal)
        {
            failure = refusal.Message;
        }
        if (!token.IsCancellationRequested) SendLoginErrorEvent(failure);
        return false;
    }

    /// <summary>Asks the master where the world is, if nobody has said it yet.</summary>
    async Task FindWorld(CancellationToken token)
    {
        if (NetworkHelper!.HasWorldEntry(WorldId)) return;
        NetworkHelper.ResolveWorld(LoginSettings);
        for (var polls = 0; polls < MostPolls && NetworkHelper.IsWorldAwaited && !token.IsCancellationRequested; polls++)
            await SelvaneNetworkHelper.Delay(PollTime, token).ConfigureAwait(false);
    }

    void LogCharacters()
    {
        if (!SelvaneLogger.isLogDebug()) return;
        foreach (var entry in CharacterEntries)
        {
            SelvaneLogger.LogDebugMessage($"Character: num props: {entry.Count}");
            foreach (var (key, value) in entry) SelvaneLogger.LogDebugMessage($"  {key} => {value}");
        }
    }

    /// <summary>The world-login server knows no world, so the client makes up the little one in which the characters stand.</summary>
    static void InitializeStartupWorld(CancellationToken token)
    {
        if (token.IsCancellationRequested) return;
        var dispatcher = MessageDispatcher.Instance;
        dispatcher.QueueMessage(new AuthorizedLoginResponseMessage { Success = true, Message = "standalone", Version = "standalone" });
        dispatcher.QueueMessage(new TerrainConfigMessage { ConfigString = FlatTerrain });
        dispatcher.QueueMessage(new NewObjectMessage { Name = "char", ObjectType = ObjectNodeType.User, Orientation = Quaternion.Identity, ScaleFactor = Vector3.One });
    }

    async Task<bool> ConnectToProxyAsync(CancellationToken token)
    {
        try
        {
            var network = NetworkHelper!;
            var character = ChosenCharacter();
            if (character?.Hostname is null && !network.IsConnectedToLogin)
            {
                // Closed since the player entered a world, but only the login server knows the way to the next.
                if (!await ConnectToLoginAsync(token).ConfigureAwait(false))
                {
                    End(WorldConnectionState.Disconnecting, token);
                    return false;
                }
                character = ChosenCharacter();
            }
            var characterId = character?.CharacterId ?? throw new InvalidOperationException("There is no character to enter the world with.");
            var (hostname, port) = (character.Hostname, character.Port);
            while (hostname is null)
            {
                if (token.IsCancellationRequested) return false;
                switch (network.GetProxyToken(characterId))
                {
                    case NetworkHelperStatus.Success:
                        (hostname, port) = (network.ProxyPluginHost, network.ProxyPluginPort);
                        break;
                    case NetworkHelperStatus.WorldEnterQueue: break;
                    case NetworkHelperStatus.WorldEnterFailure:
                        WorldManager.PlayerId = 0;
                        return true;
                    default:
                        SelvaneLogger.LogInfoMessage("Failed to get proxy Settings");
                        return GiveUp(token);
                }
                if (hostname is null) await SelvaneNetworkHelper.Delay(ProxyQueueTime, token).ConfigureAwait(false);
            }
            if (token.IsCancellationRequested) return false;
            SelvaneLogger.LogInfoMessage("Got proxy Settings");
            network.DisconnectFromLogin();
            SelvaneLogger.LogInfoMessage("Disconnected from Login");
            if (hostname == ":same") hostname = network.LoginPluginHost;
            SelvaneLogger.LogInfoMessage("About to connect to world");
            var status = network.ConnectToWorld(characterId, hostname, port, $"{BuiltInVersion}, DirLocOrient", token);
            if (status == NetworkHelperStatus.Success) return true;
            if (!token.IsCancellationRequested)
            {
                SelvaneLogger.LogError($"World Connect Status: {status}");
                SendLoginErrorEvent(CannotConnect);
            }
            return false;
        }
        catch (Exception exception)
        {
            if (!token.IsCancellationRequested) SelvaneLogger.LogError($"Got an exception in world connect: {exception}");
            return GiveUp(token);
        }
    }

    CharacterEntry? ChosenCharacter()
    {
        if (CharacterId is not { } id) return SelectAnyCharacter(CharacterEntries);
        SelvaneLogger.LogInfoMessage($"Selecting character with id: {id}");
        return SelectCharacter(CharacterEntries, id);
    }

    /// <summary>Sends the player back to the login.</summary>
    bool GiveUp(CancellationToken token)
    {
        if (End(WorldConnectionState.Disconnecting, token)) SendLoginErrorEvent(CannotConnect);
        return false;
    }

    bool CheckStartupMessagesReceived() => WorldManager.PlayerStubInitialized && loginMessage is not null;

    /// <summary>Moves the game on when an attempt has succeeded or failed.</summary>
    void HandleWorldConnectionState()
    {
        switch (worldConnectionState)
        {
            case WorldConnectionState.Failed:
                SelvaneLogger.LogInfoMessage("Could not connect to world server");
                NetworkHelper?.RdpWorldDisconnect();
                worldConnectionState = WorldConnectionState.Disconnected;
                // The world that the player wanted to leave is closed behind him.
                if (SelvaneState == GameState.World) Disconnected();
                break;
            case WorldConnectionState.ConnectingToLogin when CheckStartupMessagesReceived():
                var before = SelvaneState;
                Confirm(GameState.Character, WorldConnectionState.ConnectedToLogin);
                if (before != SelvaneState) LoadCharacterScene();
                break;
            case WorldConnectionState.ConnectingToProxy when CheckStartupMessagesReceived():
                Confirm(GameState.World, WorldConnectionState.ConnectedToProxy);
                break;
            case WorldConnectionState.Disconnecting:
                SelvaneState = GameState.Login;
                worldConnectionState = WorldConnectionState.Disconnected;
                WorldManager.Disconnected();
                break;
        }
    }

    void Confirm(GameState game, WorldConnectionState connection)
    {
        lock (attempt)
        {
            if (!IsConnecting) return;
            SelvaneState = game;
            worldConnectionState = connection;
        }
        SendLoginErrorEvent("Success");
    }

    /// <summary>A server is gone. On the way to it that ends only the attempt.</summary>
    void HandleLoss()
    {
        if (IsConnecting) worldRefusal ??= CannotConnect;
        else Disconnected();
    }

    void HandleAuthorizedLoginResponse(AuthorizedLoginResponseMessage message)
    {
        SelvaneLogger.LogInfoMessage($"In HandleAuthorizedLoginResponse, testing server version {message.Version}");
        loginMessage = message.Message;
        worldRefusal = message.Success ? null : message.Message;
        worldServerVersion = message.Version;
        if (message.Version.StartsWith("1.5", StringComparison.Ordinal)) ServerRelease1_5 = true;
        SelvaneLogger.LogInfoMessage($"World Server Version: {worldServerVersion}");
    }

    void HandlePortal(PortalMessage message)
    {
        SelvaneLogger.LogInfoMessage("Transporting via portal to alternate world.");
        WorldId = message.WorldId;
        CharacterId = message.CharacterId;
        message.AbortHandling = true;
        ConnectToProxy();
    }

    void DoDisconnect()
    {
        var state = SelvaneState;
        if (state == GameState.Login)
        {
            SelvaneLogger.LogDebugMessage($"Disconnected gameState={state}");
            return;
        }
        CancelAttempt();
        SelvaneState = GameState.Login;
        WorldManager.Disconnected();
        SelvaneEventSystem.DispatchEvent(EVENTS.LOGGED_OUT);
        if (state == GameState.Character) LoadLevel(LoginScene);
    }

    /// <summary>The world has let the player go: back to the characters, or out.</summary>
    public void ProcessServerLogout(bool connectToLoginServer)
    {
        CancelAttempt();
        worldConnectionState = WorldConnectionState.Disconnected;
        if (connectToLoginServer)
        {
            NetworkHelper!.Disconnect();
            WorldManager.ClearWorld();
            ConnectToLogin();
        }
        else
        {
            // Otherwise the silence of the world that was left would end the next login.
            SelvaneState = GameState.Login;
            WorldManager.Disconnected();
            WorldManager.SceneLoaded = false;
        }
        SelvaneEventSystem.DispatchEvent(EVENTS.LOGGED_OUT);
    }
}
