namespace Selvane;

/// <summary>The player's crafts, with the recipes that were learnt: how often each can be made, and whether this is the place for it.</summary>
public static class Handicraft
{
    /// <summary>Empty away from all stations.</summary>
    public static string Station => Crafting.Instance?.StationType is { Length: > 0 } type and not "None" ? type : "";

    /// <summary>The crafts that can be worked at here.</summary>
    /// <param name="withRecipes">Away from all stations, those of which the player knows a recipe; else all that were learnt.</param>
    public static List<Skill> Crafts(bool withRecipes)
    {
        if (Skills.Instance is not { } skills || Crafting.Instance is not { } crafting || Inventory.Instance is not { } inventory) return [];
        var ids = crafting.showAllSkills ? crafting.showAllKnownSkills ? skills.GetAllKnownCraftSkillsID() : skills.GetAllCraftSkillsID()
            : withRecipes || Station.Length > 0 ? inventory.GetCraftingRecipeMatch(LearntRecipes.Ids, Station)
            : skills.GetAllKnownCraftSkillsID();
        return [.. ids.Select(skills.GetSkillByID).OfType<Skill>()];
    }

    /// <param name="onlyCraftable">Only what skill and bags allow now.</param>
    /// <param name="onlyByHand">Only what takes no station.</param>
    public static List<SelvaneCraftingRecipe> RecipesOf(Skill? craft, bool onlyCraftable, bool onlyByHand) =>
        craft is null || Inventory.Instance is not { } inventory
            ? []
            : inventory.GetCraftingRecipeMatch(LearntRecipes.Ids, craft.id).FindAll(recipe =>
            (!onlyByHand || recipe.stationReq == "none") && (!onlyCraftable || !recipe.IsTooHard && recipe.Craftable(withoutNeeds: 1) > 0));

    /// <summary>The materials or the products of a recipe. Things without a definition have no place.</summary>
    public static SelvaneInventoryItem[] Things(IEnumerable<int> templates, IEnumerable<int> counts) =>
    [
        .. templates.Zip(counts).Where(static thing => thing.First > 0).Select(static thing =>
        {
            var item = Inventory.Instance?.GetItemByTemplateID(thing.First);
            item?.count = thing.Second;
            return item;
        }).OfType<SelvaneInventoryItem>(),
    ];

    /// <summary>The four sets of what a recipe may make, the best first.</summary>
    public static SelvaneInventoryItem[] Results(SelvaneCraftingRecipe recipe) =>
    [
        .. Things(recipe.createsItems, recipe.createsItemsCounts), .. Things(recipe.createsItems2, recipe.createsItemsCounts2),
        .. Things(recipe.createsItems3, recipe.createsItemsCounts3), .. Things(recipe.createsItems4, recipe.createsItemsCounts4),
    ];

    /// <summary>The typed number; anything but a whole one counts as 1.</summary>
    public static long Typed(string text) => text.AsLong() ?? 1;

    /// <summary>A count that was written, between one and what can be made.</summary>
    public static int Count(long typed, int craftable) => (int)Math.Clamp(typed, 1, Math.Max(1, craftable));

    extension(SelvaneCraftingRecipe recipe)
    {
        /// <summary>How often the bags will do for it.</summary>
        /// <param name="withoutNeeds">What to say of a recipe that takes nothing.</param>
        public int Craftable(int withoutNeeds) => recipe.itemsReq.Index().Aggregate(withoutNeeds, (least, need) =>
            recipe.itemsReqCounts.ElementAtOrDefault(need.Index) is var count and > 0
                ? Math.Min(least, (Inventory.Instance?.GetCountOfItem(need.Item) ?? 0) / count)
                : 0);

        public bool SuitsStation => recipe.stationReq == "none" || Station.Length > 0 && (recipe.stationReq == "Any" || recipe.stationReq == Station);

        public bool IsTooHard => (Skills.Instance?.GetPlayerSkillLevel(recipe.skillID) ?? 0) < recipe.skillLevelReq;
    }
}
