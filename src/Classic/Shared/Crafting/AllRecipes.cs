namespace Selvane;

/// <summary>All recipes that there are, also those that the player has yet to learn.</summary>
public static class AllRecipes
{
    /// <summary>The crafts of which there is a recipe.</summary>
    public static List<Skill> Crafts()
    {
        if (Skills.Instance is not { } skills) return [];
        var taught = All().Select(static recipe => recipe.skillID).ToHashSet();
        return [.. skills.GetAllCraftSkillsID().Where(taught.Contains).Select(skills.GetSkillByID).OfType<Skill>()];
    }

    /// <summary>One that was not learnt is grey, and can be looked at all the same.</summary>
    public static string NameOf(Skill craft) =>
        SkillBook.Learnt(craft) is null
            ? $"<color=#888888>{Translations.Say(craft.skillname)} - Skill Unlearned</color>"
            : Translations.Say(craft.skillname);

    /// <param name="search">Part of a name. Anything written there searches all crafts.</param>
    /// <param name="onlyCraftable">Only what knowledge, skill and bags allow now.</param>
    /// <param name="onlyByHand">Only what takes no station.</param>
    public static List<SelvaneCraftingRecipe> Find(Skill? craft, string search, bool onlyCraftable, bool onlyByHand)
    {
        if (Inventory.Instance is not { } inventory) return [];
        var ids = All().Select(static recipe => recipe.recipeID).ToArray();
        int[] crafts = search.Length > 0 ? [.. All().Select(static recipe => recipe.skillID).Distinct()] : craft is null ? [] : [craft.id];
        var learnt = LearntRecipes.Ids.ToHashSet();
        return
        [
            .. crafts.SelectMany(id => inventory.GetCraftingRecipeMatch(ids, id)).Where(recipe =>
                (search.Length == 0 || Translations.Say(recipe.recipeName).Contains(search, StringComparison.OrdinalIgnoreCase))
                && (!onlyByHand || recipe.stationReq == "none")
                && (!onlyCraftable || learnt.Contains(recipe.recipeID) && !recipe.IsTooHard && Craftable(recipe) > 0)),
        ];
    }

    /// <summary>How often the bags will do for it. What takes nothing from them is none of the book's.</summary>
    public static int Craftable(SelvaneCraftingRecipe recipe) => recipe.Craftable(int.MaxValue) is < int.MaxValue and var count ? count : 0;

    /// <summary>The reason why the player cannot make it; empty when there is none.</summary>
    public static string Hindrance(SelvaneCraftingRecipe recipe, bool isLearnt, int craftable) =>
        !isLearnt ? recipe.IsTooHard ? "Skill not learned" : "Recipe not learned"
        : recipe.IsTooHard ? $"Requires level {recipe.skillLevelReq}"
        : craftable < 1 ? "Low Resources"
        : recipe.SuitsStation ? ""
        : "Wrong Station";

    /// <summary>Where the player could learn it.</summary>
    public static string Hint(CraftingUnlockHints hints, SelvaneCraftingRecipe recipe) =>
        SkillBook.Learnt(Skills.Instance?.GetSkillByID(recipe.skillID)) is null
            ? hints.GetSkillHint(recipe.skillID)
            : hints.GetRecipeHint(recipe.recipeID);

    static IEnumerable<CraftingRecipePrefabData> All() =>
        SelvanePrefabManager.Instance?.GetCraftingRecipesPrefabData() ?? Enumerable.Empty<CraftingRecipePrefabData>();
}
