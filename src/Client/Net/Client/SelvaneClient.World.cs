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
/// Where the player is on the way to the characters and into the world. Each way is an attempt on a thread of its own, which a new one replaces;
/// the main thread confirms it when the first messages have arrived.
/// </summary>
public sealed partial class SelvaneClient
{
    const string CannotConnect = "Unable to connect to server";

    /// <summary>Held while the running attempt changes and while an attempt writes the state: one that was replaced must not.</summary>
    readonly Lock attempt = new();
    CancellationTokenSource? worldConnectionCTS;
    volatile WorldConnectionState worldConnectionState;
    volatile string? loginMessage;
    volatile string? worldRefusal;
    string? worldServerVersion;
    /// <summary>A world has refused the player, and the line to the characters opens again.</summary>
    bool isReturning;

    internal bool IsConnecting => worldConnectionState is WorldConnectionState.ConnectingToLogin or WorldConnectionState.ConnectingToProxy;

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

    public static CharacterEntry? SelectCharacter(List<CharacterEntry> entries, OID characterId) =>
        entries.Find(entry => entry.CharacterId == characterId);
    public static CharacterEntry? SelectAnyCharacter(List<CharacterEntry> entries) => entries.FirstOrDefault();

    public static void SendLoginErrorEvent(string errorMessage) => SelvaneEventSystem.DispatchEvent(EVENTS.LOGIN_RESPONSE, errorMessage);

    /// <summary>Ends whatever is on its way to the characters or into the world, a login included.</summary>
    void CancelAttempt()
    {
        loginRoutine?.Stop();
        lock (attempt)
        {
            worldConnectionCTS?.Cancel();
            worldConnectionCTS = null;
            if (IsConnecting) worldConnectionState = WorldConnectionState.Disconnected;
        }
        heartbeat = null;
        isReturning = false;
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
                else if (SelvaneState == GameState.Character) _ = ReturnToCharacters();
                break;
            case WorldConnectionState.ConnectingToLogin when CheckStartupMessagesReceived():
                var before = SelvaneState;
                Confirm(GameState.Character, WorldConnectionState.ConnectedToLogin);
                // One who was sent away in the moment of his entry has never been in the world, but its scene is on its way.
                if (SelvaneState == GameState.Character && (before != SelvaneState || LoadLevelName != characterScene)) LoadCharacterScene();
                break;
            case WorldConnectionState.ConnectingToProxy when CheckStartupMessagesReceived():
                Confirm(GameState.World, WorldConnectionState.ConnectedToProxy);
                break;
            case WorldConnectionState.Disconnecting:
                SelvaneState = GameState.Login;
                isCutOff = true;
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
        if (game == GameState.World) Stay.Begin();
        SendLoginErrorEvent("Success");
    }

    /// <summary>A server is gone. On the way to it, or back from one, that ends only the attempt.</summary>
    void HandleLoss()
    {
        if (IsConnecting) worldRefusal ??= CannotConnect;
        else if (!isReturning) Disconnected();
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
        isCutOff = true;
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
