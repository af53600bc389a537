/*
 * Turns the server's harvest replies into casting events for the player and into the loot that a
 * node has left. A drops reply replaces resourceLoot and sets CurrentResourceNode, which
 * LootResource sends along to say where the item is taken from.
 */
using System.Globalization;

namespace Selvane;

/// <summary>A stack that a node has yielded. The item is missing while its definition is unknown.</summary>
public sealed record ResourceItem(SelvaneInventoryItem? item, int count);

// A harvest's course, and what it leaves to be taken.
public sealed partial class Crafting
{
    public IReadOnlyList<ResourceItem> resourceLoot { get; private set; } = [];

    public void LootResource(SelvaneInventoryItem item) => NetworkAPI.SendRequest(
        "crafting.GATHER_RESOURCE", new() { ["resourceID"] = CurrentResourceNode, ["gatherAll"] = false, ["itemID"] = item.templateId });

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("start_harvest_task", reply =>
            SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, reply.Float("length").ToString(CultureInfo.InvariantCulture), Harvester()));
        wiring.Reply("harvest_task_interrupted", _ => SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_CANCELLED, "", Harvester()));
        wiring.Reply("resource_drops", reply =>
        {
            // Kept in a local until the drops are read too: if either reading throws, the former
            // loot and node still belong together.
            var node = reply.Need<int>("resourceNode");
            // Rows without a drop key are skipped, so the list can be shorter than "numDrops".
            resourceLoot = [.. reply.NeedRows("numDrops").Where(i => reply.Has($"drop{i}")).Select(i =>
                new ResourceItem(Inventory.Instance?.GetItemByTemplateID(reply.Int($"drop{i}")), reply.Int($"dropCount{i}")))];
            CurrentResourceNode = node;
            SelvaneEventSystem.DispatchEvent(EVENTS.RESOURCE_LOOT_UPDATE, "");
        });
        wiring.StayEnded(() => (resourceLoot, CurrentResourceNode) = ([], -1));

        static string Harvester() => new OID(Qel.QelSafeClient.PlayerOid).ToString();
    }
}
