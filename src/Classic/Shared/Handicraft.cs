namespace Selvane;

/// <summary>What the player can make, of the recipes that were learnt: how often, and whether this is the place for it.</summary>
public static class Handicraft
{
    /// <summary>Empty away from all stations.</summary>
    public static string Station => Crafting.Instance?.StationType is { Length: > 0 } type and not "None" ? type : "";

    /// <summary>The crafts that can be worked at here; away from all stations, those that the player has learnt.</summary>
    public static List<Skill> Crafts
    {
        get
        {
            if (Skills.Instance is not { } skills || Crafting.Instance is not { } crafting || Inventory.Instance is not { } inventory) return [];
            var ids = crafting.showAllSkills ? crafting.showAllKnownSkills ? skills.GetAllKnownCraftSkillsID() : skills.GetAllCraftSkillsID()
                : Station.Length > 0 ? inventory.GetCraftingRecipeMatch(LearntRecipes.Ids, Station)
                : skills.GetAllKnownCraftSkillsID();
            return [.. ids.Select(skills.GetSkillByID).OfType<Skill>()];
        }
    }

    public static List<SelvaneCraftingRecipe> RecipesOf(Skill craft) => Inventory.Instance?.GetCraftingRecipeMatch(LearntRecipes.Ids, craft.id) ?? [];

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
