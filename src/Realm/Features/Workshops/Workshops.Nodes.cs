/*
 * Runs harvesting from the request to the items in the bags. Harvest checks the player and begins
 * timed work, and Reap then uses up the node, sets the time of its return and makes the yields.
 * These wait per player until Gather takes them one by one, or SendOn delivers the rest to bags or
 * mail. Used-up nodes are shared by all players, whereas yields belong to one, and Skin feeds its
 * hides into the same Yield.
 */
using System.Runtime.CompilerServices;

namespace Realm;

// The nodes beside the town. One that has been harvested is gone for a while; its yields wait for whoever did the work.
public sealed partial class Workshops
{
    /// <summary>In metres. Clients keep to the first; the realm hears of a step a moment after it was taken.</summary>
    const float NodeReach = 4, Leeway = 3;

    const double SecondsToTake = 60;

    /// <summary>
    /// Items shrinks as the player gathers. Records compare a list by reference, so two harvests of
    /// the same node are never equal.
    /// </summary>
    sealed record Yields(int Node, List<Item> Items);

    /// <summary>
    /// Holds one yield per player at most, and does not keep a player in memory.
    /// </summary>
    readonly ConditionalWeakTable<Player, Yields> yields = [];
    readonly HashSet<int> usedUp = [];

    /// <summary>The nodes' bodies in the world, by id. In the bare realm they have none.</summary>
    readonly Dictionary<int, Thing> bodies = [];

    protected override void Inhabit()
    {
        // Without this place no bodies are made, yet harvesting still works, since SetUsedUp
        // passes over a missing body.
        if (!World.Home.Map.Places.ContainsKey("Shore")) return;
        foreach (var node in World.Book["nodes"])
            World.Home.Add(bodies[node.Id] = new(World.NextId(), node.Name, ThingKind.Prop, node.Text("model"))
            {
                Place = World.Home.Map.PlaceOf(node),
                Properties = new()
                {
                    ["displayName"] = node.Name, ["resourceNodeId"] = node.Id, ["profileId"] = node.Link("kind", "resource-nodes"), ["active"] = true,
                },
            });
    }

    [On]
    void ShowNodes(Entered entry)
    {
        if (entry.Player.Instance != World.Home) return;
        foreach (var node in World.Book["nodes"]) ShowNode(entry.Player, node);
    }

    /// <summary>
    /// The client is told the bare reach, 4 metres as 4000, without the leeway that Harvest grants.
    /// </summary>
    void ShowNode(Player player, Definition node) => player.Tell("resource_state", new()
    {
        ["nodeID"] = node.Id, ["active"] = !usedUp.Contains(node.Id), ["set"] = node.Int("variety"),
        ["dist"] = (int)(NodeReach * 1000), ["cool"] = 1000, ["del"] = 500, ["ac"] = "GrownAgain", ["dc"] = node.Text("spent"),
    });

    void SetUsedUp(Definition node, bool isUsedUp)
    {
        _ = isUsedUp ? usedUp.Add(node.Id) : usedUp.Remove(node.Id);
        bodies.GetValueOrDefault(node.Id)?.Set("active", !isUsedUp);
        // Players elsewhere are left out; ShowNodes gives them the current state when they enter.
        foreach (var player in World.Home.Players.Where(player => player.IsPresent)) ShowNode(player, node);
    }

    [Request("crafting.HARVEST_RESOURCE")]
    void Harvest(Player player, Properties request)
    {
        var id = request.Need<int>("resourceID");
        // A corpse is named by its negated id, so -5000 means the creature whose id is 5000 and
        // goes to Skin.
        if (id < 0)
        {
            Skin(player, id);
            return;
        }
        var node = World.Book.Find("nodes", id) ?? throw new Refusal("There is nothing to harvest here.");
        if (IsAtWork(player)) return;
        // Up to 4 + 3 = 7 metres count as near. The instance is compared first because places
        // elsewhere have nothing to do with the home map.
        var isNear = player.Instance == World.Home && Combat.Apart(World.Home.Map.PlaceOf(node), player.Place) <= NodeReach + Leeway;
        if ((Combat.IsDead(player) ? "ErrorDead" : !isNear ? "TooFarAway" : usedUp.Contains(node.Id) ? "ResourceHarvestFailed" : null) is { } code)
        {
            player.Report("error_event", code);
            return;
        }
        var seconds = node.Float("seconds");
        player.Tell("start_harvest_task", new() { ["length"] = seconds });
        var endShow = Show(player, node.Text("shows"), seconds, new() { ["resourceNodeID"] = node.Id });
        // The node is not reserved during the work, so several players can work on it at once and
        // Reap has to look again.
        Begin(player, seconds, () => Reap(player, node), () =>
        {
            endShow();
            player.Tell("harvest_task_interrupted", []);
        });
    }

    void Reap(Player player, Definition node)
    {
        if (usedUp.Contains(node.Id))
        {
            // Somebody else was quicker.
            player.Tell("harvest_task_interrupted", []);
            player.Report("error_event", "ResourceNodeBusy");
            return;
        }
        // Marked before anything is yielded, so whoever finishes next is turned away above.
        SetUsedUp(node, true);
        if (World.Book.Find("skills", node.Text("skill")) is { } skill) World.Get<Skills>().Practise(player, skill);
        World.After(Data.Float("seconds to grow again"), () => SetUsedUp(node, false));
        Yield(player, node);
    }

    /// <summary>Skips the work: no node needs to be near.</summary>
    [Practice("harvest")]
    void HarvestAtOnce(Player player) => Yield(player, World.Book["nodes"][0]);

    void Yield(Player player, Definition node) =>
        Yield(player, node.Id, node.Parts("yields").Select(entry => Ledger.Make(entry.Name, entry.Int("count", 1))));

    /// <summary>
    /// The number is a node's id or a corpse's negative one; Gather must repeat it.
    /// </summary>
    void Yield(Player player, int node, IEnumerable<Item> items)
    {
        // The earlier yield has to leave the table first, because Add throws when the player
        // already has an entry.
        SendOn(player, isReplaced: true);
        var found = new Yields(node, [.. items]);
        yields.Add(player, found);
        ShowYields(player, found);
        player.After(SecondsToTake, () =>
        {
            // A later harvest has put another yield here, which this older timer must leave alone.
            if (yields.TryGetValue(player, out var last) && last == found) SendOn(player);
        });
    }

    /// <summary>Sends a yield after its player, when full bags had no room for it or nobody has taken it.</summary>
    /// <param name="isReplaced">New yields are shown in its place at once.</param>
    void SendOn(Player player, bool isReplaced = false)
    {
        // Removing the entry first means that neither the timer nor Gather can hand out the same
        // items again.
        if (!yields.Remove(player, out var left) || left.Items.Count == 0) return;
        if (!left.Items.Aggregate(Ledger.Deal(), (deal, item) => deal.Give(player, item)).OrByMail(Mining.KeptYield).Close()) return;
        foreach (var item in left.Items) World.Raise(new Gathered(player, Ledger.DefinitionOf(item).Name, item.Count));
        // Emptied so that the client is shown zero drops.
        left.Items.Clear();
        if (!isReplaced) ShowYields(player, left);
    }

    [On] void Leave(Left left) => SendOn(left.Player);

    [Request("crafting.GATHER_RESOURCE")]
    void Gather(Player player, Properties request)
    {
        var wanted = request.Need<int>("itemID");
        // A request for a yield that is gone or replaced is dropped without a word.
        if (!yields.TryGetValue(player, out var found) || found.Node != request.Need<int>("resourceID")) return;
        if (found.Items.Find(item => item.Template == wanted) is not { } item) return;
        // When the deal does not close, the item stays in the yield and can be asked for again
        // until the time runs out.
        if (Ledger.Deal().Give(player, item).CloseOrTell(player))
        {
            found.Items.Remove(item);
            player.Tell("inventory_event", new() { ["event"] = "ItemHarvested", ["itemID"] = wanted, ["count"] = item.Count, ["data"] = "" });
            World.Raise(new Gathered(player, Ledger.DefinitionOf(item).Name, item.Count));
        }
        ShowYields(player, found);
    }

    /// <summary>
    /// Drops are numbered from zero: two items give numDrops 2, then drop0, dropCount0, drop1 and
    /// dropCount1.
    /// </summary>
    static void ShowYields(Player player, Yields found)
    {
        var list = new Properties { ["resourceNode"] = found.Node, ["numDrops"] = found.Items.Count };
        foreach (var (n, item) in found.Items.Index()) (list[$"drop{n}"], list[$"dropCount{n}"]) = (item.Template, item.Count);
        player.Tell("resource_drops", list);
    }
}
