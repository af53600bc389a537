using Qel;

namespace Selvane;

/// <summary>A stack that a node has yielded. The item is missing while its definition is unknown.</summary>
public sealed record ResourceItem(SelvaneInventoryItem? item, int count);

// Harvesting, and taking what it leaves.
public sealed partial class Crafting
{
    /// <summary>The node that is harvested or emptied; -1 for none.</summary>
    public int CurrentResourceNode { get => work.Value.currentResourceNode; set => work.Value.currentResourceNode = value; }
    public IReadOnlyList<ResourceItem> ResourceLoot { get => work.Value.resourceLoot; set => work.Value.resourceLoot = value; }

    /// <summary>The node that the player is at work on; null for none.</summary>
    public ResourceNode? Harvested => work.Value.isHarvesting ? GetResourceNode(CurrentResourceNode) : null;

    /// <summary>So many seconds after it was asked for, a harvest has begun, or was refused.</summary>
    const float BeginsWithin = 1;

    readonly ListOnShow<int> harvests = new();

    /// <summary>False for a list that comes of a thing that was taken.</summary>
    public bool YieldsWereAskedFor => harvests.IsAnswer;

    public void HarvestResource(int resourceID)
    {
        var begins = Clock.Time + BeginsWithin;
        // Not until a list comes: that may be another herb's.
        HandWork.Begin(() => Clock.Time < Math.Max(begins, work.Value.harvestEnds));
        harvests.Ask(resourceID);
        NetworkAPI.SendRequest("crafting.HARVEST_RESOURCE", new() { ["resourceID"] = resourceID });
        CurrentResourceNode = resourceID;
    }

    public void LootResource(SelvaneInventoryItem item) => NetworkAPI.SendRequest(
        "crafting.GATHER_RESOURCE", new() { ["resourceID"] = work.Value.yieldingNode, ["gatherAll"] = false, ["itemID"] = item.templateId });

    /// <summary>For the window of the yields, when it has been closed. What is left in the land follows by itself.</summary>
    public void YieldsClosed()
    {
        ResourceLoot = [];
        harvests.Leave();
    }

    void TakeYields(ReplyReader reply)
    {
        ResourceItem Yield(int row) => new(ItemEntries.Make(reply.Need<int>($"drop{row}")), reply.Need<int>($"dropCount{row}"));

        work.Value.isHarvesting = false;
        var node = reply.Need<int>("resourceNode");
        ResourceItem[] found = [.. reply.NeedRows("numDrops").Select(Yield)];
        if (!harvests.Take(node, isEmpty: found.Length == 0)) return;
        CurrentResourceNode = work.Value.yieldingNode = node;
        ResourceLoot = found;
        Announce(EVENTS.RESOURCE_LOOT_UPDATE);
    }
}
