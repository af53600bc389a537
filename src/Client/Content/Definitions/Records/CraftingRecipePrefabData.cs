namespace Selvane;

/// <summary>A crafting recipe. Each list of items has a list of counts beside it, entry by entry.</summary>
public sealed class CraftingRecipePrefabData : IPictured
{
    public int recipeID { get; set; }
    public string? recipeName { get; set; }
    [MemoryOnly] public Sprite? icon { get; set; }
    public string iconData { get; set; } = "";
    public string? iconPath { get; set; } = "";
    [MemoryOnly] public bool iconloaded { get; set; }
    public int skillID { get; set; } = -1;
    public int skillLevelReq { get; set; } = -1;
    /// <summary>The kind of crafting station, or "none".</summary>
    public string stationReq { get; set; } = "";
    public int creationTime { get; set; }

    // Up to four sets of results.
    public List<int> createsItems { get; set; } = [];
    public List<int> createsItemsCounts { get; set; } = [];
    public List<int> createsItems2 { get; set; } = [];
    public List<int> createsItemsCounts2 { get; set; } = [];
    public List<int> createsItems3 { get; set; } = [];
    public List<int> createsItemsCounts3 { get; set; } = [];
    public List<int> createsItems4 { get; set; } = [];
    public List<int> createsItemsCounts4 { get; set; } = [];

    /// <summary>The ingredients.</summary>
    public List<int> itemsReq { get; set; } = [];
    public List<int> itemsReqCounts { get; set; } = [];
    public long date { get; set; }
}
