using System.Net.Sockets;

namespace Selvane;

/// <summary>The world-login server: the account's characters, and the way into the world. One request, one reply, on one connection.</summary>
public sealed partial class SelvaneNetworkHelper
{
    const string UnsupportedVersion = "Unsupported client version";

    /// <summary>Taken for each request with its reply: the heartbeat runs beside what the player does.</summary>
    readonly Lock loginExchange = new();
    byte[] worldToken = [];
    int questionsUnderWay;

    /// <summary>Whether the game goes on while the login server thinks.</summary>
    internal bool IsLoginServerAsked => questionsUnderWay > 0;

    /// <summary>Whether the world-login server is on the line.</summary>
    public bool IsConnectedToLogin => tcpWorldConnection is { Connected: true };

    public WorldServerEntry GetWorldEntry(string? worldId)
    {
        lock (WorldServerMap)
            return WorldServerMap.TryGetValue(worldId ?? "", out var entry)
                ? entry
                : throw new KeyNotFoundException($"The world \"{worldId}\" is unknown.");
    }

    public void SetWorldEntry(string worldId, WorldServerEntry entry)
    {
        lock (WorldServerMap) WorldServerMap[worldId] = entry;
    }

    public bool HasWorldEntry(string? worldId)
    {
        lock (WorldServerMap) return WorldServerMap.ContainsKey(worldId ?? "");
    }

    /// <summary>Of two worlds with one name the later holds.</summary>
    internal void ReplaceWorlds(List<WorldServerEntry> worlds)
    {
        lock (WorldServerMap)
        {
            WorldServerMap.Clear();
            foreach (var world in worlds) WorldServerMap[world.Name] = world;
        }
    }

    /// <summary>Connects to the login server of a world and gets the account's characters.</summary>
    public async Task<NetworkHelperStatus> ConnectToLoginAsync(string? worldId, string clientVersion, CancellationToken token)
    {
        var world = GetWorldEntry(worldId);
        if (world.Standalone) return NetworkHelperStatus.Standalone;
        SelvaneLogger.LogInfoMessage($"Connecting to world login manager at {world.Hostname}:{world.Port}");
        return await TcpWorldConnectAsync(world.Hostname, world.Port, clientVersion, token).ConfigureAwait(false);
    }

    /// <summary>Connects to a world-login server and waits in its queue.</summary>
    public async Task<NetworkHelperStatus> TcpWorldConnectAsync(string? hostname, int port, string clientVersion, CancellationToken token)
    {
        SelvaneLogger.LogInfoMessage($"Connecting to tcp world server at {hostname}:{port}");
        var connection = await ConnectAsync(hostname, port, prefab: false).ConfigureAwait(false);
        if (connection is null)
        {
            SelvaneLogger.LogWarning("Unable to connect to tcp world server");
            return NetworkHelperStatus.WorldTcpConnectFailure;
        }
        var status = NetworkHelperStatus.Unknown;
        if (token.IsCancellationRequested)
        {
            connection.Dispose();
            return status;
        }
        tcpWorldConnection = connection;
        SelvaneLogger.LogInfoMessage("Connected to tcp world server");
        string? reported = null;
        while (!token.IsCancellationRequested && IsConnectedToLogin)
        {
            try
            {
                status = await GetCharacterEntriesAsync(clientVersion, token).ConfigureAwait(false);
                if (status != NetworkHelperStatus.WorldEnterQueue) break;
            }
            catch (IOException exception)
            {
                SelvaneLogger.LogWarning($"The login server has left before it named the characters: {exception.Message}");
            }
            catch (Exception exception) when (exception is not ServerRefusal)
            {
                // The request is repeated for as long as the server stays, and so would be what it says.
                if (!token.IsCancellationRequested && exception.Message != reported) Log.Error("The characters could not be read", exception);
                reported = exception.Message;
            }
            await Delay(500, token).ConfigureAwait(false);
        }
        return status;
    }

    public Task<NetworkHelperStatus> GetCharacterEntriesAsync(string clientVersion, CancellationToken token) =>
        Task.Run(() => ReadCharacters(clientVersion), CancellationToken.None);

    public void GetCharacters(string clientVersion) => GetCharacterEntriesAsync(clientVersion, CancellationToken.None).GetAwaiter().GetResult();

    NetworkHelperStatus ReadCharacters(string clientVersion)
    {
        SelvaneLogger.LogInfoMessage("Creating get character entries message");
        var response = Exchange<WorldCharacterResponseMessage>(
            new WorldCharacterRequestMessage { Version = clientVersion, AuthToken = AuthToken }, "Invalid response to world login",
                "Wrote message to tcp world server");
        SelvaneLogger.LogInfoMessage("Read message from tcp world server");
        if (response.Error.Length == 0 && response.PositionInQueue != 0)
        {
            SelvaneLogger.LogInfoMessage("Waiting in CCU queue...");
            SelvaneEventSystem.DispatchEvent("LOGIN_QUEUE", $"{response.PositionInQueue}", "Waiting in CCU queue...");
            return NetworkHelperStatus.WorldEnterQueue;
        }
        var status = StatusOf(response.Error);
        worldToken = response.WorldToken;
        WorldFilesUrl = response.WorldFilesUrl;
        Account = response.Account;
        CharacterEntries = response.CharacterEntries;
        NumCharacterSlots = response.CharacterSlots;
        return status;
    }

    /// <summary>Tells the server that the player is still choosing.</summary>
    public NetworkHelperStatus LoginServerHeartbeat(string clientVersion)
    {
        if (!IsConnectedToLogin)
        {
            SelvaneLogger.LogInfoMessage($"LoginServerHeartbeat {tcpWorldConnection} {tcpWorldConnection?.Connected.ToString() ?? "1null"}");
            return NetworkHelperStatus.WorldTcpConnectFailure;
        }
        var response = Exchange<WorldServerLoginHeartbeatResponseMessage>(
            new WorldServerLoginHeartbeatMessage { Version = clientVersion, AuthToken = AuthToken }, "Invalid response to heartbeat message");
        SelvaneLogger.LogInfoMessage($"Got response: {response}");
        return NetworkHelperStatus.Success;
    }

    /// <summary>Replaces the known worlds by those of the login server.</summary>
    public NetworkHelperStatus GetServerList(string clientVersion)
    {
        if (!IsConnectedToLogin) return NetworkHelperStatus.WorldTcpConnectFailure;
        SelvaneLogger.LogInfoMessage("Creating get server list message");
        var response = Exchange<WorldServerListResponseMessage>(
            new WorldServerListRequestMessage { Version = clientVersion, AuthToken = AuthToken }, "Invalid response to server list request");
        ReplaceWorlds(response.ServerEntries);
        return StatusOf(response.Error);
    }

    /// <summary>
    /// Makes a character. A refused one comes back with its status false; null when no server is on the line. The frame stands still
    /// meanwhile.
    /// </summary>
    public CharacterEntry? CreateCharacter(Dictionary<string, EncodedValue> characterProperties) =>
        IsConnectedToLogin ? Welcome(AskForCharacter(characterProperties)) : null;

    /// <summary>Makes a character while the game goes on.</summary>
    public async Task<CharacterEntry?> CreateCharacterAsync(Dictionary<string, EncodedValue> characterProperties) =>
        IsConnectedToLogin ? Welcome(await BesideTheFrame(() => AskForCharacter(characterProperties))) : null;

    /// <summary>Deletes the character that the properties name. The frame stands still meanwhile.</summary>
    public void DeleteCharacter(Dictionary<string, EncodedValue> characterProperties) => Forget(AskForDeletion(characterProperties));

    /// <summary>Deletes a character while the game goes on.</summary>
    public async Task DeleteCharacterAsync(Dictionary<string, EncodedValue> characterProperties) =>
        Forget(await BesideTheFrame(() => AskForDeletion(characterProperties)));

    CharacterEntry AskForCharacter(Dictionary<string, EncodedValue> characterProperties)
    {
        SelvaneLogger.LogInfoMessage($"Creating character with num props: {characterProperties.Count}");
        var response = Exchange<WorldCharacterCreateResponseMessage>(
            new WorldCharacterCreateMessage { Properties = characterProperties }, "Invalid response to world tcp server character create",
                "Sent create character message");
        SelvaneLogger.LogInfoMessage($"Got response: {string.Join(", ", response.Properties.Select(entry => $"{entry.Key}={entry.Value}"))}");
        return new(response.Properties);
    }

    /// <summary>Gives the id of the character that is gone.</summary>
    OID? AskForDeletion(Dictionary<string, EncodedValue> characterProperties) => (OID?)Exchange<WorldCharacterDeleteResponseMessage>(
        new WorldCharacterDeleteMessage { Properties = characterProperties },
            "Invalid response to world tcp server character deletion").Properties.GetValueOrDefault("characterId");

    CharacterEntry Welcome(CharacterEntry character)
    {
        if (!character.Status) return character;
        Forget(character.CharacterId);
        CharacterEntries.Add(character);
        return character;
    }

    /// <summary>Asks the login server while the game goes on.</summary>
    internal async Task<T> BesideTheFrame<T>(Func<T> question)
    {
        questionsUnderWay++;
        try
        {
            return await Task.Run(question);
        }
        finally
        {
            questionsUnderWay--;
        }
    }

    /// <summary>Asks for the way into the world with a character.</summary>
    public NetworkHelperStatus GetProxyToken(OID? characterId)
    {
        if (!IsConnectedToLogin) return NetworkHelperStatus.MasterTcpConnectFailure;
        var request = new WorldCharacterSelectRequestMessage { Properties = new() { ["characterId"] = characterId } };
        if (Exchange(request) is not WorldCharacterSelectResponseMessage { Properties: var way })
            return NetworkHelperStatus.MasterTcpConnectFailure;
        if (way.TryGetValue("errorMessage", out var refusal))
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.WORLD_ERROR, $"{refusal}");
            return NetworkHelperStatus.WorldEnterFailure;
        }
        if (way.TryGetValue("positionInQueue", out var position))
        {
            SelvaneLogger.LogInfoMessage("Waiting in rate queue...");
            SelvaneEventSystem.DispatchEvent("LOGIN_QUEUE", $"{position}", "Waiting in queue...");
            return NetworkHelperStatus.WorldEnterQueue;
        }
        worldToken = (byte[]?)way["token"] ?? [];
        ProxyPluginHost = (string?)way["proxyHostname"];
        ProxyPluginPort = (int)way["proxyPort"];
        return StatusOf($"{way.GetValueOrDefault("errorMsg")}");
    }

    /// <summary>Shows the world proxy who comes.</summary>
    public NetworkHelperStatus RdpLogin(OID characterId, string clientVersion)
    {
        // Even while the last world's scene still loads: without a login there would never be another.
        SendAtOnce(new AuthorizedLoginMessage { CharacterId = characterId, ClientVersion = clientVersion, WorldToken = worldToken });
        return NetworkHelperStatus.Success;
    }

    static NetworkHelperStatus StatusOf(string error) => error switch
    {
        "" => NetworkHelperStatus.Success,
        UnsupportedVersion => NetworkHelperStatus.UnsupportedClientVersion,
        _ => throw new ServerRefusal(error),
    };

    void Forget(OID? characterId) => CharacterEntries.RemoveAll(entry => entry.CharacterId == characterId);

    T Exchange<T>(BaseWorldTcpMessage request, string invalid, string? sent = null) where T : BaseWorldTcpMessage =>
        Exchange(request, sent) as T ?? throw new InvalidDataException(invalid);

    BaseWorldTcpMessage? Exchange(BaseWorldTcpMessage request, string? sent = null)
    {
        lock (loginExchange)
        {
            var connection = tcpWorldConnection ?? throw new IOException("The world-login server is not on the line.");
            try
            {
                request.CreateMessage().SendOrThrow(connection);
                if (sent is not null) SelvaneLogger.LogInfoMessage(sent);
                return WorldTcpMessageFactory.ReadMessage(new(connection.GetStream()));
            }
            catch (Exception exception) when (exception is IOException or SocketException)
            {
                // A reply that comes later would be taken for the next one's.
                connection.Close();
                ConnectionLoss.Report(connection);
                throw;
            }
        }
    }

    /// <summary>Waits so many milliseconds, or until it is no longer worth it.</summary>
    internal static async Task Delay(int milliseconds, CancellationToken token) =>
        await Task.Delay(milliseconds, token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
}
