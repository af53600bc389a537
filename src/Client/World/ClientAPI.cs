/*
 * Builds the SelvaneClient from the settings of the login scene and then tells the services that
 * it is ready. All of it happens in OnCreated, in a fixed order: claim Instance, find the script
 * object, fill the client, broadcast "ClientReady", import the login key. Services such as
 * SelvaneParticles and SelvaneGlobalEvents register their handlers when that broadcast reaches
 * them.
 */
namespace Selvane;

/// <summary>Starts the client with the values that the login scene gives it. The first one stays for the whole run.</summary>
public sealed partial class ClientAPI : Component
{
    /// <summary>
    /// OnCreated hands these settings over once, so a number or name changed here afterwards does
    /// not reach the client through it.
    /// </summary>
    public SceneObject? defaultObject;
    public int playerLayer;
    public string playerTag = "";
    /// <summary>Carries the framework's services; found by its tag "ScriptUpdater" when not set.</summary>
    public SceneObject? scriptObject;
    public SelvaneResourceManager? resourceManager;
    public bool ignoreServerPropObjects = true;
    public bool resyncMobs = true;
    public float staticTimeBetweenUpdates = 5;
    public float maxTimeBetweenMessages = 120;
    public float smoothRotation = 10;
    public string masterServer = "";
    public ushort masterServerRdpPort = 9010;
    public ushort masterServerTcpPort = 9005;
    /// <summary>
    /// SelvaneSpawn also reads this later, to keep its effect out of that scene.
    /// </summary>
    public string characterSceneName = "CharacterSelection";
    /// <summary>The definition server; the master's host when empty.</summary>
    public string prefabServer = "";
    public ushort prefabServerPort = 5566;
    public bool webPlayer;
    public LogLevel logLevel = LogLevel.Info;
    public int mobLoadFrameSkip = 10;
    public float despawnDelay = 2;

    public static ClientAPI? Instance { get; private set; }

    protected override void OnCreated()
    {
        // The return matters as much as the removal: without it a second copy would add another
        // client and broadcast again.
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
        var client = Add<SelvaneClient>();
        // Must precede Initalise, which takes the value. Trimming happens at the hand-over, so a
        // master " host " with no definition server gives "host" for both.
        if (prefabServer.Length == 0) prefabServer = masterServer;
        client.Initalise(scriptObject, defaultObject, characterSceneName.Trim(), "", webPlayer, logLevel, playerLayer, playerTag, maxTimeBetweenMessages, prefabServer.Trim(), prefabServerPort);
        client.DefaultMasterServer = client.MasterServer = masterServer.Trim();
        client.MasterServerRdpPort = masterServerRdpPort;
        client.MasterServerTcpPort = masterServerTcpPort;
        client.mobLoadFrameSkip = mobLoadFrameSkip;
        client.despawnDelay = despawnDelay;
        client.smoothRotation = smoothRotation;
        client.DefaultWorldId = "";
        client.resourceManager = resourceManager;
        client.IgnoreProps = ignoreServerPropObjects;
        client.ResyncMobs = resyncMobs;
        client.WorldManager.staticTimeBetweenUpdates = staticTimeBetweenUpdates;
        // Comes after the assignments, because receivers start to use the client at once. When
        // neither the field nor the tag gave an object, no ClientReady is sent from here.
        scriptObject?.Broadcast("ClientReady");
        if (Resources.Load<string>("selvanekey") is { } key) SelvaneEncryption.ImportPublicKey(key);
        else Log.Warning("There is no key file: nobody can log in.");
    }
}
