namespace Selvane;

// An attempt to reach the characters or the world, on a thread of its own. It writes no state once it has been replaced.
public sealed partial class SelvaneClient
{
    const int PollTime = 100;
    const int MostPolls = 100;
    const int ProxyQueueTime = 250;
    const string FlatTerrain =
        "<Terrain><algorithm>HybridMultifractalWithFloor</algorithm><xOffset>0</xOffset><yOffset>0</yOffset>"
        + "<zOffset>0</zOffset><h>0.25</h><lacunarity>2</lacunarity><octaves>8</octaves>"
        + "<metersPerPerlinUnit>500</metersPerPerlinUnit><heightScale>0</heightScale><heightOffset>0</heightOffset>"
        + "<fractalOffset>0.7</fractalOffset><heightFloor>0</heightFloor></Terrain>";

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
            if (state == WorldConnectionState.ConnectingToLogin) UnlessReplaced(token, InitializeStartupWorld);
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
            UnlessReplaced(token, () => SelvaneState = GameState.Login);
        }
        if (End(WorldConnectionState.Failed, token)) SendLoginErrorEvent(worldRefusal ?? CannotConnect);
        SelvaneLogger.LogDebugMessage("ConnectToWorldAsync: Failed");
        return false;
    }

    /// <summary>Does something of an attempt's, but nothing to the one that has taken its place.</summary>
    void UnlessReplaced(CancellationToken token, Action act)
    {
        lock (attempt) if (!token.IsCancellationRequested) act();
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
    static void InitializeStartupWorld()
    {
        var dispatcher = MessageDispatcher.Instance;
        dispatcher.QueueMessage(new AuthorizedLoginResponseMessage { Success = true, Message = "standalone", Version = "standalone" });
        dispatcher.QueueMessage(new TerrainConfigMessage { ConfigString = FlatTerrain });
        dispatcher.QueueMessage(new NewObjectMessage
        {
            Name = "char", ObjectType = ObjectNodeType.User, Orientation = Quaternion.Identity, ScaleFactor = Vector3.One,
        });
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
            var way = character.Hostname is { } own ? (own, character.Port) : await FindProxy(characterId, token).ConfigureAwait(false);
            if (way is not var (hostname, port) || token.IsCancellationRequested) return false;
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

    /// <summary>Waits in the queue of the world, and gives where its door is; null when there is no way in, which the player has been told.</summary>
    async Task<(string Host, int Port)?> FindProxy(OID characterId, CancellationToken token)
    {
        var network = NetworkHelper!;
        while (!token.IsCancellationRequested)
        {
            switch (network.GetProxyToken(characterId))
            {
                case NetworkHelperStatus.Success when network.ProxyPluginHost is { } host: return (host, network.ProxyPluginPort);
                case NetworkHelperStatus.Success or NetworkHelperStatus.WorldEnterQueue:
                    await SelvaneNetworkHelper.Delay(ProxyQueueTime, token).ConfigureAwait(false);
                    break;
                case NetworkHelperStatus.WorldEnterFailure:
                    UnlessReplaced(token, () => WorldManager.PlayerId = 0);
                    return null;
                default:
                    SelvaneLogger.LogInfoMessage("Failed to get proxy Settings");
                    GiveUp(token);
                    return null;
            }
        }
        return null;
    }

    /// <summary>
    /// Leads a player who was not let in back to the characters, to choose on or make another. On the way to the world the line to the login server
    /// was closed; it opens again in silence, so that the refusal stays on the screen. Without it the player can still try to enter.
    /// </summary>
    async Task ReturnToCharacters()
    {
        var network = NetworkHelper!;
        var token = (worldConnectionCTS = new()).Token;
        isReturning = true;
        try
        {
            if (!network.IsConnectedToLogin)
                await network.BesideTheFrame(() => network.ConnectToLoginAsync(WorldId, Version, token).GetAwaiter().GetResult());
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogWarning($"The login server does not take the player back: {exception.Message}");
        }
        if (token.IsCancellationRequested) return;
        isReturning = false;
        if (network.IsConnectedToLogin) worldConnectionState = WorldConnectionState.ConnectedToLogin;
        else network.DisconnectFromLogin();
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
}
