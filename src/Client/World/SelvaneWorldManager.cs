namespace Selvane;

/// <summary>The client's model of the shared world.</summary>
public sealed partial class SelvaneWorldManager : IWorldManager
{
    long playerId;

    public SelvaneWorldManager()
    {
        Handle<NewObjectMessage>(WorldMessageType.NewObject, HandleNewObject);
        Handle<DirLocOrientMessage>(WorldMessageType.DirLocOrient, HandleDirLocOrient);
        Handle<TerrainConfigMessage>(WorldMessageType.TerrainConfig, _ => SelvaneLogger.LogDebugMessage("In handleterrainconfig"));
        Handle<WorldFileMessage>(WorldMessageType.WorldFile, HandleWorldFileName);
        Handle<LogoutMessage>(WorldMessageType.Logout, HandleLogout);
    }

    public SelvaneNetworkHelper? NetworkHelper { get; set; }

    /// <summary>The world has let the player in.</summary>
    public bool PlayerInitialized { get; private set; }

    /// <summary>The player's own object has been announced.</summary>
    public bool PlayerStubInitialized { get; private set; }

    public long PlayerId
    {
        get => playerId;
        set
        {
            playerId = value;
            PlayerInitialized = true;
        }
    }

    /// <summary>-1 for none.</summary>
    public long TargetId { get; set; } = -1;

    public bool SceneLoaded { get; set; } = true;

    /// <summary>True from the request for a scene until it is there.</summary>
    public bool SceneInLoading { get; set; }

    public static long CurrentTime => SelvaneTimeTool.CurrentTime;
    public long CurrentTimeValue => CurrentTime;

    public long AdjustTimestamp(long serverTimestamp) => NetworkHelper?.AdjustTimestamp(serverTimestamp) ?? serverTimestamp;

    public void RequestShutdown(string message) { }

    /// <summary>Forgets everything, the player included. Names and places of announced objects stay.</summary>
    public void ClearWorld()
    {
        playerId = 0;
        PlayerInitialized = false;
        PlayerStubInitialized = false;
    }

    /// <summary>Leaves the servers and the world, and goes back to the login.</summary>
    public void Disconnected()
    {
        NetworkHelper?.Disconnect();
        ClearWorld();
        if (SelvaneClient.Instance is { } client) client.LoadLevel(client.LoginScene);
        Log.Info("Loading Login Scene");
        SelvaneEventSystem.DispatchEvent("DISCONNECTED");
    }

    static void Handle<T>(WorldMessageType type, Action<T> handler) where T : BaseWorldMessage =>
        MessageDispatcher.Instance.RegisterHandler(type, message => handler((T)message));
}
