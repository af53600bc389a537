using Qel;

namespace Selvane;

/// <summary>The items on the ground around the player. The server always reports the whole list; those near enough are shown.</summary>
[Service(ServiceStep.Items)]
public sealed partial class GroundLootManager : ListeningComponent
{
    /// <summary>How often a line that can come without end is written.</summary>
    const int MostRepeats = 5;
    /// <summary>How far away a player picks things up, in metres.</summary>
    public const float HandReach = 9;
    /// <summary>The distance within which the drops of one creature lie, in metres.</summary>
    public const float Heap = 2;

    readonly Dictionary<long, GroundItem> items = [];
    readonly LootErrand errand = new();
    GroundLootManagerSettings settings = new();
    int _rangeErrors, _updateLogs;

    /// <summary>Those that are shown, by their loot id.</summary>
    public readonly Dictionary<long, GroundItemDisplay> itemsSpawned = [];

    public static GroundLootManager? Instance { get => field.Live(); private set; }

    protected override void OnCreated()
    {
        if (Instance is null) Instance = this;
        else Destroy();
    }

    protected override void OnStarted()
    {
        LoadSettings();
        Every(settings.secondsToCheckSpawn, TryRangeTick);
        if (settings.useCoroutineToCheckLabels) Every(settings.secondsToCheckLabels, CheckPositionsOfLabels);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("LootGroundUpdate", reply => HandleLootGroundUpdate(reply.Values));
        wiring.StayEnded(() => KeepOnly([]));
        // A drop that was shown before its definition came has no name yet.
        wiring.Events([EVENTS.ITEM_RELOAD, EVENTS.UPDATE_LANGUAGE], () =>
        {
            foreach (var display in itemsSpawned.Values) display.Live()?.ShowName();
        });
    }

    public void LoadSettings()
    {
        var loaded = Resources.Load<GroundLootManagerSettings>("Settings/GroundLootManagerSettings");
        Log.Info($"GroundLootManager get GroundLootManagerSettings {loaded}");
        settings = loaded ?? settings;
    }

    /// <summary>Picks up all that lies within reach of somebody who stands there. False when the bags have room for none of it.</summary>
    public bool LootAround(Vector3 here, float reach = HandReach)
    {
        var near = itemsSpawned.Values.Where(drop => drop.Exists() && Vector3.Distance(here, drop.Object.Position) <= reach).ToList();
        var fits = near.Exists(static drop => Inventory.Instance!.HasRoomFor(drop.templateId, drop.stack));
        near.ForEach(static drop => drop.Loot());
        return fits;
    }

    /// <summary>Picks something up, after walking there if it lies too far off.</summary>
    public void Fetch(GroundItemDisplay drop)
    {
        WorldUse.MakesWay();
        if (QelSafeClient.Player is { Position: var me }) errand.PickUp(me, drop, drop.Loot);
    }

    /// <summary>The same with all that lies around it.</summary>
    public void FetchHeap(GroundItemDisplay drop)
    {
        if (QelSafeClient.Player is { Position: var me }) errand.PickUp(me, drop, () => LootAround(drop.Object.Position, Heap));
    }

    /// <summary>Searches a corpse, after walking there if it lies too far off.</summary>
    public void Search(SelvaneNode corpse)
    {
        if (QelSafeClient.Player is { Position: var me }) errand.Search(me, corpse);
    }

    /// <summary>Uses something that the server knows nothing of, after walking there if it stands too far off.</summary>
    public void Reach(SceneObject thing, float reach, Action deed)
    {
        if (QelSafeClient.Player is { Position: var me }) errand.Begin(me, thing, reach, deed);
    }

    protected override void OnFrame()
    {
        if (QelSafeClient.Player is { Position: var me }) errand.Step(me);
    }

    /// <summary>An item that is known keeps its first place and count.</summary>
    public void HandleLootGroundUpdate(Dictionary<string, EncodedValue> props)
    {
        Snapshot.LogKeys(props);
        var count = new DefinitionRow(props).Int("num");
        if (_updateLogs++ < MostRepeats) Log.Info($"[GroundLoot] LootGroundUpdate: {count} item(s) near you");
        var listed = new HashSet<long>();
        using var snapshot = new Snapshot(props, "HandleLootGroundUpdate Exception:");
        snapshot.Each("num", "i", (_, entry) =>
        {
            var id = entry.Need<OID>("id").data;
            listed.Add(id);
            if (!items.ContainsKey(id)) items[id] = new(id, entry.Need<Vector3>("loc"), entry.Int("tid"), entry.Int("s"));
        });
        KeepOnly(listed);
    }

    void KeepOnly(HashSet<long> listed)
    {
        foreach (var id in items.Keys.Where(id => !listed.Contains(id)).ToArray())
        {
            if (Withdraw(id) is { } display && !QelGroundLoot.TakeRemoved(display)) display.Object.Destroy();
            items.Remove(id);
            _nullSince.Remove(id);
        }
    }

    void TryRangeTick()
    {
        try
        {
            RangeTick();
        }
        catch (Exception failure)
        {
            if (_rangeErrors++ < MostRepeats) Log.Warning("[GroundLoot] range tick", failure);
        }
    }
}
