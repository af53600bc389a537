/*
 * Takes the definition server's replies and spreads them over the settings, the prefab manager,
 * crafting and the scene lists. ClientReady registers a handler for each kind of data and then
 * requests three kinds. The handlers for qualities, actions and scenes replace what an earlier
 * reply left. SceneLoaded furnishes a scene of the world only if gameInstances holds its name, so
 * that list has to be filled before.
 */
using System.Globalization;

namespace Selvane;

// What the definition server says about the settings: keys, qualities and the scenes of the world.
public sealed partial class SelvaneSettings
{
    /// <summary>
    /// Compared as whole values, not as bits: a type of 3 or 5 makes a scene neither a dungeon nor
    /// an arena.
    /// </summary>
    const int Dungeon = 1, SharedDungeon = 2, Arena = 4;

    /// <summary>
    /// The properties below hand out these very lists, so a reference kept by a caller shows the
    /// next reply too.
    /// </summary>
    readonly List<string> gameInstances = [], arenaInstances = [], dungeonInstances = [];

    /// <summary>The names of the items' qualities, which count from 1.</summary>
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
        // The handlers are in place before anything is requested, so a reply finds its own. Race,
        // Stats and Faction are registered without being requested here.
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

    public void HandleRacePrefabData(Dictionary<string, EncodedValue> properties) =>
        Guard("race prefab", () => SelvanePrefabManager.Instance!.ReceiveRaces(properties));
    public void HandleFactionsData(Dictionary<string, EncodedValue> properties) =>
        Guard("factions", () => SelvanePrefabManager.Instance!.ReceiveFactions(properties));

    /// <summary>On a first run the player may be in the world before them.</summary>
    public void HandleStatsData(Dictionary<string, EncodedValue> properties) => Guard("Stats", () =>
    {
        // Received first, so that a client and a player already there are brought up to date
        // afterwards; whichever is absent is skipped.
        SelvanePrefabManager.Instance!.ReceiveStats(properties);
        SelvaneClient.Instance?.WorldManager.NameStats();
        Qel.QelSafeClient.Player?.TakeRunSpeed();
    });

    /// <summary>Takes over the server's list of actions. Keys that the player has given to one of them stay.</summary>
    public void HandleActionsPrefabData(Dictionary<string, EncodedValue> properties) => Guard("actions prefab", () =>
    {
        var keys = settings.keySettings;
        // ConvertAll finishes before the assignment, so the lookups run while the old list is in
        // place. An action that the reply does not name drops out.
        keys.additionalActions = new DefinitionRow(properties)
            .Texts("aNum", "a").ConvertAll(name => keys.AdditionalActions(name) ?? new() { name = name });
    });

    public void HandleGamePrefabData(Dictionary<string, EncodedValue> properties) => Guard("game settings prefab", () =>
    {
        var reply = new DefinitionRow(properties);
        qualityNames.Clear();
        // The count before the insertion gives the number: the first name gets 1, the second 2.
        foreach (var name in reply.Texts("num", "c")) qualityNames[qualityNames.Count + 1] = name;
        // A value that the reply lacks stays as it is. Parsing is invariant, so 0.5 reads alike
        // where the decimal sign is a comma.
        if (reply.Has("REPAIR_RATE")) NpcInteraction.Instance?.repairRate = float.Parse(reply.Text("REPAIR_RATE"), CultureInfo.InvariantCulture);
        if (reply.Has("GRID_SIZE")) Crafting.Instance?.gridSize = int.Parse(reply.Text("GRID_SIZE"), CultureInfo.InvariantCulture);
        if (reply.Has("SKINNING_MAX_DISTANCE"))
            Crafting.Instance?.SkinningDistance = float.Parse(reply.Text("SKINNING_MAX_DISTANCE"), CultureInfo.InvariantCulture);
    });

    public void HandleInstancesData(Dictionary<string, EncodedValue> properties)
    {
        gameInstances.Clear();
        arenaInstances.Clear();
        dungeonInstances.Clear();
        foreach (var (name, type) in new DefinitionRow(properties).Rows("num", "i", static scene => (scene.Text("n"), scene.Int("t"))))
        {
            gameInstances.Add(name);
            switch (type)
            {
                case Dungeon or SharedDungeon: dungeonInstances.Add(name); break;
                case Arena: arenaInstances.Add(name); break;
            }
        }
    }

    static void Guard(string what, Action read) => DefinitionReply.Read($"Exception loading {what} data Exception:", read);
}
