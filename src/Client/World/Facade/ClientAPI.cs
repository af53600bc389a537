using System.Globalization;

namespace Selvane;

/// <summary>
/// Starts the client with the values that the login scene gives it; the first one stays for the whole run.
/// Its static operations are the way to the player, the target and every object of the world.
/// </summary>
public sealed partial class ClientAPI : Component
{
    public SceneObject? defaultObject;
    /// <summary>A mask of layers, of which the player's body gets the lowest.</summary>
    public int playerLayer;
    public string playerTag = "";
    /// <summary>Carries the framework's services; found by its tag "ScriptUpdater" when not set.</summary>
    public SceneObject? scriptObject;
    public SelvaneResourceManager? resourceManager;

    /// <summary>Leaves out objects of the server that stand in the scene already: those with "_ign_" in their names.</summary>
    public bool ignoreServerPropObjects = true;
    public bool resyncMobs = true;

    // How often a mover tells the server where it is, in seconds, and how far off it may be until then, in metres.
    public float movingTimeBetweenUpdates = 2.5f;
    public float staticTimeBetweenUpdates = 5;
    public float movingMaxSyncDistance = 4;
    public float staticMaxSyncDistance = 1;

    // How fast a creature is blended to where the server has it.
    public float movingSyncFrameMultiply = 0.1f;
    public float staticSyncFrameMultiply = 5;
    /// <summary>In metres; a standing creature that is less far off stays.</summary>
    public float staticSyncPositionDiffTolerance = 0.1f;

    /// <summary>Seconds of silence after which the world counts as lost.</summary>
    public float maxTimeBetweenMessages = 120;
    public float smoothRotation = 10;

    public string masterServer = "";
    public ushort masterServerRdpPort = 9010;
    public ushort masterServerTcpPort = 9005;
    public string characterSceneName = "CharacterSelection";
    /// <summary>The definition server; the master's host when empty.</summary>
    public string prefabServer = "";
    public ushort prefabServerPort = 5566;

    /// <summary>When above 0, the creature whose paths are written to the log.</summary>
    public long mobOidDebug;
    public LogLevel logLevel = LogLevel.Info;
    /// <summary>Metres above the ground at which a creature is set down.</summary>
    public float spawnMobAdditionalY = 0.1f;
    /// <summary>Frames between two models that are made.</summary>
    public int mobLoadFrameSkip = 10;
    /// <summary>Seconds that an object has to fade after the server has removed it.</summary>
    public float despawnDelay = 2;
    public int numberSamplesForCalculateLag = 3;

    // Bytes since the start, for someone who looks at the component.
    public long totalSent, totalReceived, totalPropertyReceived;

    /// <summary>Set while the pointer turns the view instead of pointing.</summary>
    public static bool mouseLook;

    /// <summary>Set by the overlay, and by nobody else, while it holds the keyboard. Text fields need not: the router knows of them.</summary>
    public bool UiElementFocused { get; set; }

    public static ClientAPI? Instance { get; private set; }

    protected override void OnCreated()
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        if (Instance is not null)
        {
            Object.DestroyNow();
            return;
        }
        Instance = this;
        if (!scriptObject.Exists())
        {
            Log.Warning("The script object is not assigned in the login scene", this);
            scriptObject = Scenes.FindTagged("ScriptUpdater");
        }
        Configure(Add<SelvaneClient>());
        scriptObject?.Broadcast("ClientReady");
        if (Resources.Load<string>("selvanekey") is { } key) SelvaneEncryption.ImportPublicKey(key);
        else Log.Warning("There is no key file: nobody can log in.");
    }

    void Configure(SelvaneClient client)
    {
        if (prefabServer.Length == 0) prefabServer = masterServer;
        client.Initalise(scriptObject, defaultObject, characterSceneName.Trim(), logLevel, playerLayer, playerTag, maxTimeBetweenMessages,
            prefabServer.Trim(), prefabServerPort);
        client.DefaultMasterServer = client.MasterServer = masterServer.Trim();
        client.MasterServerRdpPort = masterServerRdpPort;
        client.MasterServerTcpPort = masterServerTcpPort;
        client.mobLoadFrameSkip = mobLoadFrameSkip;
        client.despawnDelay = despawnDelay;
        client.smoothRotation = smoothRotation;
        client.DefaultWorldId = "";
        if (resourceManager is not null) client.resourceManager = resourceManager;
        client.IgnoreProps = ignoreServerPropObjects;
        client.ResyncMobs = resyncMobs;
        var world = client.WorldManager;
        world.movingTimeBetweenUpdates = movingTimeBetweenUpdates;
        world.staticTimeBetweenUpdates = staticTimeBetweenUpdates;
        world.movingMaxSyncDistance = movingMaxSyncDistance;
        world.staticMaxSyncDistance = staticMaxSyncDistance;
    }

    protected override void OnFrame()
    {
        totalSent = SelvaneRdpConnection.TotalBytesSentCounter;
        totalReceived = SelvaneRdpConnection.TotalBytesReceivedCounter;
        totalPropertyReceived = SelvaneRdpConnection.TotalBytesPropertyReceivedCounter;
    }
}
