/*
 * Lets a player work on a node for its set time and then take the yields one by one. Begin starts
 * the timer, Finish makes the yields when it runs out, and Gather hands them over through the
 * ledger. All three share one Work per player, which is not saved.
 */
using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Working on a node for a while, and taking what it yields.</summary>
[Feature]
public sealed class Harvest(World world) : Feature(world)
{
    sealed class Work
    {
        /// <summary>
        /// The node last finished, not the one being worked on.
        /// </summary>
        public int Node;
        public bool IsUnderWay;
        public List<Item> Yields = [];
    }

    /// <summary>
    /// Holds its players weakly, so a Work goes when its player object does.
    /// </summary>
    readonly ConditionalWeakTable<Player, Work> works = [];

    [Request("crafting.HARVEST_RESOURCE")]
    void Begin(Player player, Properties request)
    {
        var id = request.Need<int>("resourceID");
        var node = World.Book["nodes"].FirstOrDefault(node => node.Id == id) ?? throw new Refusal("There is nothing to harvest here.");
        var work = works.GetOrCreateValue(player);
        // Further requests are ignored until Finish, so only one timer runs for a player.
        if (work.IsUnderWay) return;
        work.IsUnderWay = true;
        player.Tell("start_harvest_task", new() { ["length"] = node.Float("seconds") });
        player.After(node.Float("seconds"), () => Finish(player, node));
    }

    /// <summary>Skips the work: no node needs to be near.</summary>
    [Practice("harvest")]
    void HarvestAtOnce(Player player) => Finish(player, World.Book["nodes"].First());

    [Request("crafting.GATHER_RESOURCE")]
    void Gather(Player player, Properties request)
    {
        var (work, wanted) = (works.GetOrCreateValue(player), request.Need<int>("itemID"));
        // Only yields still lying at the node last finished can be taken, so asking again for one
        // already taken does nothing.
        if (request.Need<int>("resourceID") != work.Node || work.Yields.Find(item => item.Template == wanted) is not { } item) return;
        // The yield is struck off only once the deal has closed; if it fails, the item stays for
        // another try.
        if (Ledger.Deal().Give(player, item).CloseOrTell(player))
        {
            work.Yields.Remove(item);
            player.Tell("inventory_event", new() { ["event"] = "ItemHarvested", ["itemID"] = wanted, ["count"] = item.Count, ["data"] = "" });
        }
        ShowYields(player, work);
    }

    void Finish(Player player, Definition node)
    {
        var work = works.GetOrCreateValue(player);
        (work.Node, work.IsUnderWay) = (node.Id, false);
        // Replaces the list, so whatever was not gathered from the node before is lost.
        work.Yields = [.. node.Parts("yields").Select(entry => Ledger.Make(entry.Name, entry.Int("count", 1)) with { Id = World.NextId() })];
        ShowYields(player, work);
    }

    static void ShowYields(Player player, Work work)
    {
        var list = new Properties { ["resourceNode"] = work.Node, ["numDrops"] = work.Yields.Count };
        foreach (var (n, item) in work.Yields.Index()) (list[$"drop{n}"], list[$"dropCount{n}"]) = (item.Template, item.Count);
        player.Tell("resource_drops", list);
    }
}
