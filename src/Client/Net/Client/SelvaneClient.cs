using System.Diagnostics;

namespace Selvane;

public enum GameState
{
    Login = 0,
    Character = 1,
    World = 2,
}

/// <summary>Starts to load a scene.</summary>
public delegate void LoadLevelAsync(string level);

/// <summary>The one client object: it owns the world and the network, and moves both on every frame.</summary>
public sealed partial class SelvaneClient : Component
{
    const string BuiltInVersion = "10.13.0";
    const int MessageTime = 100;
    /// <summary>
    /// In milliseconds, for a window that opens: the game's own realm mostly answers in one, and waiting for it is cheaper than another frame.
    /// </summary>
    const int OwnAnswerTime = 4;

    static string? overrideVersion;

    float lastHeartbeatSent;
    Task<NetworkHelperStatus>? heartbeat;
    long lastPackets;
    long quietAfter;
    bool isCutOff;

    public static SelvaneClient? Instance { get; internal set; }

    /// <summary>The version that the servers are told.</summary>
    public static string Version { get => overrideVersion ?? BuiltInVersion; set => overrideVersion = value; }

    /// <summary>Whether a world server has named a version that begins with 1.5.</summary>
    public static bool ServerRelease1_5 { get; private set; }

    public GameState SelvaneState { get; internal set; }
    public SelvaneWorldManager WorldManager { get; internal set; } = null!;
    public SelvaneNetworkHelper? NetworkHelper { get; internal set; }
    public IGameWorld GameWorld
    {
        get => gameWorld;
        set
        {
            gameWorld = value;
            value.WorldManager = WorldManager;
        }
    }
    IGameWorld gameWorld = null!;

    public SceneObject? ScriptObject { get; set; }
    public SceneObject? DefaultObject { get; private set; }
    public string PlayerTag { get; private set; } = "";
    public int PlayerLayer { get; private set; }
    public SelvaneResourceManager? resourceManager;

    public bool IgnoreProps { get; set; } = true;
    public bool ResyncMobs { get; set; } = true;
    public float timeBetweenHeartbeats = 20;
    public int mobLoadFrameSkip = 10;
    public float despawnDelay = 2;
    public float smoothRotation = 10;

    internal bool DisconnectPending { get; private set; }

    /// <summary>Asks for a disconnect, which the next frame carries out; for any thread.</summary>
    public void Disconnected() => DisconnectPending = true;

    /// <summary>Whether the player is back at the login without having asked for it. True once, for whoever tells him.</summary>
    public bool TakeCutOff()
    {
        var was = isCutOff;
        isCutOff = false;
        return was;
    }

    /// <summary>Starts the client. A second one takes itself away.</summary>
    public void Initalise(SceneObject? scriptObject, SceneObject? defaultObject, string characterScene, LogLevel logLevel, int playerLayer,
        string playerTag, float maxTimeWithoutMessage, string prefabServer, int prefabServerPort)
    {
        ScriptObject = scriptObject;
        DefaultObject = defaultObject;
        this.characterScene = characterScene;
        PlayerTag = playerTag;
        LoginSettings.worldId = "";
        SelvaneLogger.logLevel = logLevel;
        PlayerLayer = playerLayer;
        MessageDispatcher.Instance.MaxTimeWithoutMessage = maxTimeWithoutMessage;
        if (Instance is not null)
        {
            Object.DestroyNow();
            return;
        }
        Log.Info($"Selvane Client <color=green>{BuiltInVersion}</color>");
        Object.Keep();
        Instance = this;
        SelvaneState = GameState.Login;
        LoginScene = Scenes.Active.Name;

        gameWorld = new SelvaneGameWorld(this);
        WorldManager = new();
        GameWorld = gameWorld;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Portal, message => HandlePortal((PortalMessage)message));
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.AuthorizedLoginResponse,
            message => HandleAuthorizedLoginResponse((AuthorizedLoginResponseMessage)message));
        GameWorld.Initialize();
        GameWorld.SetupMessageHandlers();

        Scenes.SceneLoaded += OnSceneLoaded;
        NetworkHelper = SelvaneNetworkHelper.Instance ?? new(WorldManager);
        NetworkHelper.StartClientPrefab(prefabServer, prefabServerPort);
        Clock.KeepPaceWhile(AwaitsServer);
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        SelvaneEventSystem.Update();
        HandleWorldConnectionState();
        if (DisconnectPending)
        {
            DisconnectPending = false;
            DoDisconnect();
        }
        MessageDispatcher.Instance.HandleMessageQueue(0, MessageTime);
        if (MessageDispatcher.Instance.MessageCount == 0 && NetworkHelper?.TakeLoss() is true) HandleLoss();
        if (SelvaneState == GameState.Character && worldConnectionState == WorldConnectionState.ConnectedToLogin)
        {
            if (!KeepLoginAlive()) return;
        }
        else if (SelvaneState == GameState.World)
        {
            WorldManager.Update();
        }
        TakeDefinitions();
    }

    /// <summary>At the start there are a thousand, so a frame takes in what it has time for. In stepped frames each answer has its own.</summary>
    void TakeDefinitions()
    {
        const int MostMs = 8;
        var start = Stopwatch.GetTimestamp();
        while (NetworkHelper?.handlePrefabMessages() == true
            && Clock.SteppedBy is null && Stopwatch.GetElapsedTime(start).TotalMilliseconds < MostMs) { }
    }

    protected override void OnLateFrame()
    {
        if (Instance != this || SelvaneState != GameState.World) return;
        WorldManager.LateUpdate();
        // Stepped frames are alike in each run, and an answer within the frame would come now and then.
        if (Clock.SteppedBy is null && MessageDispatcher.Instance.TakeAnswer(Qel.GameServers.OwnRealm is null ? 0 : OwnAnswerTime)) ShowAnswer();
    }

    /// <summary>
    /// A server near by answers while the frame that has asked still goes on: then this very picture can show it. One that came between two
    /// frames has been handled, and only its events still wait for the next.
    /// </summary>
    static void ShowAnswer()
    {
        MessageDispatcher.Instance.HandleMessageQueue(0, MessageTime);
        SelvaneEventSystem.Update();
    }

    protected override void OnQuit()
    {
        if (Instance != this) return;
        CancelAttempt();
        NetworkHelper?.Disconnect();
        NetworkHelper?.TcpPrefabDisconnect();
    }

    protected override void OnDestroyed() => Scenes.SceneLoaded -= OnSceneLoaded;

    /// <summary>
    /// Sends the world-login server a sign of life when it is time; false when that has failed and the player is back at the login.
    /// </summary>
    bool KeepLoginAlive()
    {
        if (heartbeat is null)
        {
            // Who changes worlds speaks with the master, and with no login server until that is done.
            if (!masterExchange.IsCompleted) lastHeartbeatSent = (float)Clock.RealTime;
            if (Clock.RealTime <= lastHeartbeatSent + timeBetweenHeartbeats) return true;
            heartbeat = NetworkHelper!.BesideTheFrame(() => NetworkHelper.LoginServerHeartbeat(BuiltInVersion));
        }
        if (!heartbeat.IsCompleted) return true;
        var beat = heartbeat;
        heartbeat = null;
        lastHeartbeatSent = (float)Clock.RealTime;
        if (beat.IsCompletedSuccessfully && beat.Result == NetworkHelperStatus.Success) return true;
        if (beat.IsFaulted) SelvaneLogger.LogWarning($"The world-login server gave no sign of life: {beat.Exception.InnerException}");
        SelvaneState = GameState.Login;
        isCutOff = true;
        WorldManager.Disconnected();
        return false;
    }

    /// <summary>Whether anything waits for a server, so that stepped frames keep to real time.</summary>
    bool AwaitsServer() =>
        !masterExchange.IsCompleted || NetworkHelper!.IsWorldAwaited || NetworkHelper.IsLoginServerAsked || IsConnecting && !HasArrived()
        || NetworkHelper.GetPrefabQueueSize() > 0 || IsWorldBusy();

    /// <summary>Whether the next frame will see that an attempt has come further.</summary>
    bool HasArrived() => MessageDispatcher.Instance.MessageCount > 0 || CheckStartupMessagesReceived();

    /// <summary>A realm that does not tell answers what the player does in the world within so many milliseconds, if at all.</summary>
    bool IsWorldBusy()
    {
        if (Qel.RealmPace.IsTold) return false;
        const int longestAnswer = 20;
        var packets = NetworkHelper!.PacketsSentCounter + NetworkHelper.PacketsReceivedCounter;
        if (packets != lastPackets) quietAfter = Environment.TickCount64 + longestAnswer;
        lastPackets = packets;
        return Environment.TickCount64 < quietAfter;
    }
}
