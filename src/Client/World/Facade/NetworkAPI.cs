namespace Selvane;

/// <summary>
/// How every feature talks to the servers. A request is an extension message: a map of values whose "ext_msg_subtype" names the feature.
/// Answers and news come the same way, to whoever registered for their subtype.
/// </summary>
[Service(ServiceStep.Line)]
public sealed partial class NetworkAPI : Component
{
    internal const string SubType = "ext_msg_subtype";
    const string OldSubType = "ext_msg_type";

    /// <summary>Registering makes a new array, so that handlers may come and go while a message is handed round.</summary>
    static readonly Dictionary<string, ExtensionMessageHandler[]> extensionHandlers = [];
    static NetworkAPI? instance;

    protected override void OnStarted()
    {
        if (instance is not null) return;
        instance = this;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Extension, HandleExtensionMessage);
        Scenes.SceneLoaded += SceneLoaded;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) Scenes.SceneLoaded -= SceneLoaded;
    }

    /// <summary>
    /// Sends a feature's request in the player's name. The server looks for the target among the properties: an id given here does not
    /// travel.
    /// </summary>
    /// <inheritdoc cref="SendMessage" path="/returns"/>
    public static bool SendExtensionMessage(long targetOid, bool clientTargeted, string extensionType, Dictionary<string, EncodedValue> properties)
    {
        var message = new ExtensionMessage(targetOid, clientTargeted);
        foreach (var (key, value) in properties) message.Properties[key] = value;
        message.Properties[SubType] = extensionType;
        return SendMessage(message);
    }

    /// <summary>Sends a feature's request in the player's name. Without a player there is nobody to ask for, and nothing is sent.</summary>
    /// <inheritdoc cref="SendMessage" path="/returns"/>
    public static bool SendRequest(string extensionType, Dictionary<string, EncodedValue>? properties = null) =>
        SelvaneClient.Instance?.WorldManager.PlayerId is { } player and not 0
        && SendExtensionMessage(player, false, extensionType, properties ?? []);

    /// <summary>For the many features whose requests differ by a verb.</summary>
    public static bool SendRequest(string extensionType, string verb, string data = "") =>
        SendRequest(extensionType, new() { ["verb"] = verb, ["data"] = data });

    internal static IReadOnlyDictionary<string, ExtensionMessageHandler[]> ExtensionHandlers => extensionHandlers;

    /// <summary>Calls the handler with every message of the subtype; twice when it is registered twice.</summary>
    public static void RegisterExtensionMessageHandler(string extensionType, ExtensionMessageHandler handler) =>
        Handlers.Add(extensionHandlers, extensionType, handler);

    public static void RemoveExtensionMessageHandler(string extensionType, ExtensionMessageHandler handler) =>
        Handlers.Remove(extensionHandlers, extensionType, handler);

    /// <summary>Sends a message in the player's name. Without a world, or while its scene loads, it is lost.</summary>
    /// <returns>False for one that costs something and was held back: it counts as never sent.</returns>
    public static bool SendMessage(BaseWorldMessage message)
    {
        if (!PaidRequests.Admit(message)) return false;
        MessageDispatcher.Instance.AwaitAnswer();
        if (SelvaneNetworkHelper.Instance is { } network) network.SendMessage(message);
        else SelvaneLogger.LogWarning("There is no client to send a message");
        return true;
    }

    public static void HandleExtensionMessage(BaseWorldMessage received)
    {
        if (received is not ExtensionMessage message) return;
        if (!message.Properties.TryGetValue(SubType, out var named))
        {
            if (!message.Properties.TryGetValue(OldSubType, out named))
            {
                SelvaneLogger.LogWarning("Received extension message without a subtype");
                return;
            }
            SelvaneLogger.LogWarning("Extension message with 'ext_msg_type' is deprecated. Please use 'ext_msg_subtype'");
        }
        var extensionType = named.ToString();
        SelvaneLogger.LogDebugMessage($"Got extension message with type: {extensionType}");
        switch (extensionType)
        {
            case "sv.heartbeat":
                NoteHeartbeat(message);
                return;
            case "a.SCENE_BEGIN":
                ClientAPI.WorldManager.sendPlayerUpdateLocation = false;
                break;
            case "a.SCENE_END":
                ClientAPI.WorldManager.sendPlayerUpdateLocation = true;
                break;
            default:
                if (extensionHandlers.ContainsKey(extensionType)) break;
                if (SelvaneLogger.isLogWarning()) Log.Warning($"ExtensionMessage extensionType={extensionType} does not have handler");
                return;
        }
        Dispatch(message, extensionType);
    }

    /// <summary>Hands a message round. A handler that fails ends that; the dispatcher logs it.</summary>
    static void Dispatch(ExtensionMessage message, string extensionType)
    {
        var properties = message.Properties;
        properties["ext_msg_subject_oid"] = message.Oid;
        properties["ext_msg_target_oid"] = message.TargetOid;
        properties["ext_msg_client_targeted"] = message.ClientTargeted;
        if (!extensionHandlers.TryGetValue(extensionType, out var handlers)) return;
        SelvaneLogger.LogDebugMessage($"Got {handlers.Length} handlers for extension message");
        string? complaint = null;
        foreach (var handler in handlers) complaint = Deliver(extensionType, properties, handler, complaint);
    }

    /// <summary>
    /// A handler that finds the message broken says so by an <see cref="InvalidDataException"/>, which costs one line and no other handler.
    /// </summary>
    /// <param name="complaint">What an earlier handler has found, which is not told again.</param>
    internal static string? Deliver(string extensionType, Dictionary<string, EncodedValue> properties, ExtensionMessageHandler handler,
        string? complaint = null)
    {
        try
        {
            handler(properties);
            return complaint;
        }
        catch (InvalidDataException broken)
        {
            if (broken.Message != complaint) Log.Error($"The reply \"{extensionType}\" is broken. {broken.Message}");
            return broken.Message;
        }
    }
}
