/*
 * Keeps the list of running global events as the server last sent it, and tells windows when the
 * list or its icons change. The list comes as the extension message "GlobalEventList", handled
 * from OnStarted on. Icons come separately as "GlobalEventIcons", whose handler waits for
 * ClientReady. HandleGlobalEvents links the two by passing each event's id to the prefab manager.
 */
namespace Selvane;

/// <summary>An event that reaches all players, such as a festival.</summary>
public sealed record GlobalEvent(int id, string name, string description);

/// <summary>The events that are under way everywhere now.</summary>
[Service(ServiceStep.World)]
public sealed class SelvaneGlobalEvents : Component
{
    public static SelvaneGlobalEvents? Instance { get; private set; }

    public List<GlobalEvent> List { get; } = [];

    [Notice]
    public void ClientReady()
    {
        SelvaneLogger.LogDebugMessage("Global Events ClientReady");
        SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("GlobalEventIcons", HandleGlobalEventsData);
    }

    protected override void OnStarted()
    {
        // Later components leave the list to the first one and register no list handler.
        if (Instance is not null) return;
        Instance = this;
        NetworkAPI.RegisterExtensionMessageHandler("GlobalEventList", HandleGlobalEvents);
    }

    protected override void OnDestroyed()
    {
        NetworkAPI.RemoveExtensionMessageHandler("GlobalEventList", HandleGlobalEvents);
        SelvaneNetworkHelper.Instance?.RemovePrefabMessageHandler("GlobalEventIcons", HandleGlobalEventsData);
    }

    public void HandleGlobalEvents(Dictionary<string, EncodedValue> properties)
    {
        var news = new DefinitionRow(properties);
        // Each message replaces the whole list, so events that it no longer names are gone, and a
        // count of 0 leaves it empty. The same List object is refilled; whoever keeps a reference
        // sees the change.
        List.Clear();
        if (SelvaneLogger.isLogDebug()) Log.Info($"[GlobalEvents] HandleGlobalEvents num={news.Int("num")}");
        foreach (var worldEvent in news.List("num", number =>
            new GlobalEvent(news.Int($"id{number}"), news.Text($"name{number}"), news.Text($"desc{number}"))))
        {
            if (SelvaneLogger.isLogDebug()) Log.Info($"[GlobalEvents] active id={worldEvent.id} name={worldEvent.name}");
            // Its icon is asked for when it is not known yet.
            SelvanePrefabManager.Instance?.LoadGlobalEventsData(worldEvent.id);
            List.Add(worldEvent);
        }
        // Sent once, after the loop, so that windows read the complete list.
        SelvaneEventSystem.DispatchEvent(EVENTS.GLOABL_EVENTS_UPDATE, "");
    }

    /// <summary>
    /// The prefab manager takes in the reply before the event goes out, so listeners can use the
    /// new icons.
    /// </summary>
    public void HandleGlobalEventsData(Dictionary<string, EncodedValue> properties) =>
        DefinitionReply.Read("Exception loading ability prefab data ", () =>
    {
        SelvanePrefabManager.Instance!.ReceiveGlobalEvents(properties);
        SelvaneEventSystem.DispatchEvent(EVENTS.GLOABL_EVENTS_ICON, "");
    });
}
