namespace Selvane;

/// <summary>A recipe: materials, products, the place and the skill that it needs. Each list of items has a list of counts beside it.</summary>
public sealed partial class SelvaneCraftingRecipe
{
    public int recipeID;
    public string recipeName = "";
    /// <summary>Below 1 for none.</summary>
    public int skillID = -1;
    public int skillLevelReq = -1;
    public string stationReq = "";
    public int creationTime;

    // Up to four sets of results.
    public List<int> createsItems = [], createsItemsCounts = [];
    public List<int> createsItems2 = [], createsItemsCounts2 = [];
    public List<int> createsItems3 = [], createsItemsCounts3 = [];
    public List<int> createsItems4 = [], createsItemsCounts4 = [];

    public List<int> itemsReq = [], itemsReqCounts = [];

    public Picture? Icon => SelvanePrefabManager.Instance?.GetCraftingRecipeIconByID(recipeID) ?? SelvaneSettings.Instance?.defaultItemIcon;
}
