using System.Globalization;

namespace Selvane;

// What the definition server says about the settings: keys, qualities and the scenes of the world. Entries are numbered from 0 within the names of their values.
public sealed partial class SelvaneSettings
{
    const int Dungeon = 1, SharedDungeon = 2, Arena = 4;

    readonly List<string> gameInstances = [], arenaInstances = [], dungeonInstances = [];

    /// <summary>What the qualities of items are called; they count from 1.</summary>
    public Dictionary<int, string> qualityNames { get; } = [];

    /// <summary>The scenes of the world, and which of them are arenas and dungeons.</summary>
    public IReadOnlyList<string> GameInstances => gameInstances;
    public IReadOnlyList<string> ArenaInstances => arenaInstances;
    public IReadOnlyList<string> DungeonInstances => dungeonInstances;

    [Notice]
    public void ClientReady()
    {
        SelvaneLogger.LogDebugMessage("GameSettings ClientReady");
        var network = SelvaneNetworkHelper.Instance!;
        network.RegisterPrefabMessageHandler("Race", HandleRacePrefabData);
        network.RegisterPrefabMessageHandler("ActionSettings", HandleActionsPrefabData);
        network.RegisterPrefabMessageHandler("GameSettings", HandleGamePrefabData);
        network.RegisterPrefabMessageHandler("Instances", HandleInstancesData);
        network.RegisterPrefabMessageHandler("Stats", HandleStatsData);
        network.RegisterPrefabMessageHandler("Faction", HandleFactionsData);
        Dictionary<string, EncodedValue> everything = [];
        network.GetPrefabs(everything, "ActionSettings");
        network.GetPrefabs(everything, "GameSettings");
        network.GetPrefabs(everything, "Instances");
    }

    public void HandleRacePrefabData(Dictionary<string, EncodedValue> properties) => Guard("race prefab", () => SelvanePrefabManager.Instance!.ReceiveRaces(properties));
    public void HandleStatsData(Dictionary<string, EncodedValue> properties) => Guard("Stats", () => SelvanePrefabManager.Instance!.ReceiveStats(properties));
    public void HandleFactionsData(Dictionary<string, EncodedValue> properties) => Guard("factions", () => SelvanePrefabManager.Instance!.ReceiveFactions(properties));

    /// <summary>Takes over the server's list of actions. Keys that the player has given to one of them stay.</summary>
    public void HandleActionsPrefabData(Dictionary<string, EncodedValue> properties) => Guard("actions prefab", () =>
    {
        var keys = settings.keySettings;
        keys.additionalActions = [.. Numbered(properties, "aNum").Select(i => (string)properties[$"a{i}"]!).Select(name => keys.AdditionalActions(name) ?? new() { name = name })];
    });

    public void HandleGamePrefabData(Dictionary<string, EncodedValue> properties) => Guard("game settings prefab", () =>
    {
        qualityNames.Clear();
        foreach (var i in Numbered(properties, "num")) qualityNames[i + 1] = (string)properties[$"c{i}"]!;
        if (Text(properties, "REPAIR_RATE") is { } rate) NpcInteraction.Instance?.repairRate = float.Parse(rate, CultureInfo.InvariantCulture);
        if (Text(properties, "GRID_SIZE") is { } size) Crafting.Instance?.gridSize = int.Parse(size, CultureInfo.InvariantCulture);
        if (Text(properties, "SKINNING_MAX_DISTANCE") is { } distance) Crafting.Instance?.SkinningDistance = float.Parse(distance, CultureInfo.InvariantCulture);
    });

    public void HandleInstancesData(Dictionary<string, EncodedValue> properties)
    {
        gameInstances.Clear();
        arenaInstances.Clear();
        dungeonInstances.Clear();
        foreach (var i in Numbered(properties, "num"))
        {
            var name = (string)properties[$"i{i}n"]!;
            gameInstances.Add(name);
            switch ((int)properties[$"i{i}t"])
            {
                case Dungeon or SharedDungeon: dungeonInstances.Add(name); break;
                case Arena: arenaInstances.Add(name); break;
            }
        }
    }

    static IEnumerable<int> Numbered(Dictionary<string, EncodedValue> properties, string count) => Enumerable.Range(0, (int)properties[count]);

    static string? Text(Dictionary<string, EncodedValue> properties, string key) => (string?)properties.GetValueOrDefault(key);

    static void Guard(string what, Action read) => DefinitionReply.Read($"Exception loading {what} data Exception:", read);
}
