namespace Selvane;

/// <summary>A stack that a node has yielded. The item is missing while its definition is unknown.</summary>
public sealed record ResourceItem(SelvaneInventoryItem? item, int count);

// Harvesting, and taking what it leaves.
public sealed partial class Crafting
{
    /// <summary>The node that is harvested or emptied; -1 for none.</summary>
    public int CurrentResourceNode { get => work.Value.currentResourceNode; set => work.Value.currentResourceNode = value; }
    public IReadOnlyList<ResourceItem> ResourceLoot { get => work.Value.resourceLoot; set => work.Value.resourceLoot = value; }

    /// <summary>What the player is at work on; null for nothing.</summary>
    public ResourceNode? Harvested => work.Value.isHarvesting ? GetResourceNode(CurrentResourceNode) : null;

    public void HarvestResource(int resourceID)
    {
        NetworkAPI.SendRequest("crafting.HARVEST_RESOURCE", new() { ["resourceID"] = resourceID });
        CurrentResourceNode = resourceID;
    }

    public void LootResource(SelvaneInventoryItem item) => NetworkAPI.SendRequest(
        "crafting.GATHER_RESOURCE", new() { ["resourceID"] = work.Value.yieldingNode, ["gatherAll"] = false, ["itemID"] = item.templateId });

    void TakeYields(ReplyReader reply)
    {
        ResourceItem Yield(int row) => new(ItemEntries.Make(reply.Need<int>($"drop{row}")), reply.Need<int>($"dropCount{row}"));

        work.Value.isHarvesting = false;
        CurrentResourceNode = work.Value.yieldingNode = reply.Need<int>("resourceNode");
        ResourceLoot = [.. reply.NeedRows("numDrops").Select(Yield)];
        Announce(EVENTS.RESOURCE_LOOT_UPDATE);
    }
}
