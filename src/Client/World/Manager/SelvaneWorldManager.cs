namespace Selvane;

/// <summary>The client's model of the shared world: all objects that the player can perceive, as the servers tell of them.</summary>
public sealed partial class SelvaneWorldManager : IWorldManager
{
    long playerId;

    public SelvaneWorldManager()
    {
        Handle<ModelInfoMessage>(WorldMessageType.ModelInfo, HandleModelInfo);
        Handle<NewObjectMessage>(WorldMessageType.NewObject, HandleNewObject);
        Handle<FreeObjectMessage>(WorldMessageType.FreeObject, HandleFreeObject);
        Handle<DirectionMessage>(WorldMessageType.Direction, HandleDirection);
        Handle<OrientationMessage>(WorldMessageType.Orientation, HandleOrientation);
        Handle<DirLocOrientMessage>(WorldMessageType.DirLocOrient, HandleDirLocOrient);
        Handle<TerrainConfigMessage>(WorldMessageType.TerrainConfig, static _ => SelvaneLogger.LogDebugMessage("In handleterrainconfig"));
        Handle<InvokeEffectMessage>(WorldMessageType.InvokeEffect, HandleInvokeEffect);
        Handle<MobPathMessage>(WorldMessageType.MobPath, HandleMobPath);
        Handle<WorldFileMessage>(WorldMessageType.WorldFile, HandleWorldFileName);
        Handle<LogoutMessage>(WorldMessageType.Logout, HandleLogout);
        RegisterControllerProperties();
    }

    public SelvaneNetworkHelper? NetworkHelper { get; set; }

    /// <summary>The world has let the player in.</summary>
    public bool PlayerInitialized { get; private set; }

    /// <summary>The player's own object has been announced.</summary>
    public bool PlayerStubInitialized { get; private set; }

    public bool LoadCompleted { get; private set; }

    public long PlayerId
    {
        get => playerId;
        set
        {
            playerId = value;
            PlayerInitialized = true;
        }
    }

    /// <summary>False from the server's word that the player goes to another scene until that is there.</summary>
    public bool SceneLoaded { get; set; } = true;

    /// <summary>True from the request for a scene until it is there.</summary>
    public bool SceneInLoading { get; set; }

    public static long CurrentTime => SelvaneTimeTool.CurrentTime;
    public long CurrentTimeValue => CurrentTime;

    public long AdjustTimestamp(long serverTimestamp) => NetworkHelper?.AdjustTimestamp(serverTimestamp) ?? serverTimestamp;

    public void RequestShutdown(string message) { }

    /// <summary>Forgets everything, the player included. What was said of announced objects stays.</summary>
    public void ClearWorld()
    {
        Stay.End();
        lock (nodeDictionary)
        {
            RemoveNodes(nodeDictionary.Values);
            nodeDictionary.Clear();
        }
        modelsToLoad.Clear();
        dirMessageDelay = null;
        SelvaneGameWorld.Instance?.ForgetHeldProperties();
        SetPlayer(null);
        playerId = 0;
        PlayerInitialized = PlayerStubInitialized = LoadCompleted = false;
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

    /// <summary>
    /// The server moves the player into another scene. All others lose their bodies, and get new ones when they are announced there.
    /// </summary>
    void HandleWorldFileName(WorldFileMessage message)
    {
        Stay.Begin();
        SceneLoaded = false;
        SelvaneClient.Instance?.LoadLevel(message.WorldFileName);
        lock (nodeDictionary) RemoveNodes(nodeDictionary.Values.Where(node => node != Player));
        modelsToLoad.Clear();
    }

    void HandleLogout(LogoutMessage message)
    {
        SelvaneLogger.LogDebugMessage("Handling world logout");
        if (message.AuthToken is { } token && NetworkHelper is { } network) network.AuthToken = token;
        SelvaneClient.Instance?.ProcessServerLogout(message.LogoutToCharacterSelection);
    }
}
