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

    public static CraftingRecipePrefabData Read(DefinitionRow row) => new()
    {
        recipeID = row.Int("id"),
        recipeName = row.Text("name"),
        iconPath = row.TextOrNone("icon"),
        skillID = row.Int("skillid"),
        skillLevelReq = row.Int("skillreqlev"),
        stationReq = row.Has("statreq") ? row.Text("statreq") : "none",
        creationTime = row.Int("ctime"),
        createsItems = row.Ids("items1"),
        createsItemsCounts = row.Ids("items1c"),
        createsItems2 = row.Ids("items2"),
        createsItemsCounts2 = row.Ids("items2c"),
        createsItems3 = row.Ids("items3"),
        createsItemsCounts3 = row.Ids("items3c"),
        createsItems4 = row.Ids("items4"),
        createsItemsCounts4 = row.Ids("items4c"),
        itemsReq = row.Ids("itemsreq"),
        itemsReqCounts = row.Ids("itemsreqc"),
        date = row.Long("date"),
    };

    public SelvaneCraftingRecipe Make() => new()
    {
        recipeID = recipeID,
        recipeName = recipeName ?? "",
        skillID = skillID,
        skillLevelReq = skillLevelReq,
        stationReq = stationReq,
        creationTime = creationTime,
        createsItems = createsItems,
        createsItemsCounts = createsItemsCounts,
        createsItems2 = createsItems2,
        createsItemsCounts2 = createsItemsCounts2,
        createsItems3 = createsItems3,
        createsItemsCounts3 = createsItemsCounts3,
        createsItems4 = createsItems4,
        createsItemsCounts4 = createsItemsCounts4,
        itemsReq = itemsReq,
        itemsReqCounts = itemsReqCounts,
    };
}
