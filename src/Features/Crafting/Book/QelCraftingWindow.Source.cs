using Selvane;

namespace Qel;

public sealed partial class QelCraftingWindow
{
    /// <summary>Where recipes come from, and where a craft goes. Unknown things have empty texts.</summary>
    public interface ISource
    {
        bool WorldReady { get; }

        IEnumerable<(int recipeId, int skillId)> AllRecipes();
        SelvaneCraftingRecipe? Recipe(int id);
        string SkillName(int skillId);

        SelvaneInventoryItem? Item(int templateId);
        /// <summary>Never empty: an unknown item goes by its number.</summary>
        string ItemName(int templateId);
        string ItemType(int templateId);
        string ItemSlot(int templateId);
        string GroundPrefab(int templateId);
        Picture? ItemIcon(int templateId);
        Picture? RecipeIcon(SelvaneCraftingRecipe recipe);

        /// <summary>How many are in the bags.</summary>
        int Count(int templateId);
        /// <summary>False when an earlier request holds it back.</summary>
        bool Craft(int recipeId, int count);
    }

    /// <summary>The recipes among the game's definitions, which take their time at a station.</summary>
    public sealed class SelvaneSource : ISource
    {
        /// <summary>The station of what an ashram unlocks for its members, who make it in their hall.</summary>
        const string GuildWorkshop = "Guild Workshop";

        public bool WorldReady => IsWorldReady;

        public IEnumerable<(int recipeId, int skillId)> AllRecipes() =>
            SelvanePrefabManager.Instance?.GetCraftingRecipesPrefabData().Where(static recipe => recipe.stationReq != GuildWorkshop)
                .Select(static recipe => (recipe.recipeID, recipe.skillID)) ?? [];

        public SelvaneCraftingRecipe? Recipe(int id) => Inventory.Instance?.GetCraftingRecipe(id);
        public string SkillName(int skillId) => (skillId > 0 ? Skills.Instance?.GetSkillByID(skillId)?.skillname : null) ?? "";

        public SelvaneInventoryItem? Item(int templateId) => templateId > 0 ? Inventory.Instance?.GetItemByTemplateID(templateId) : null;
        public string ItemName(int templateId) => (Definition(templateId)?.name).Or($"Item #{templateId}");
        public string ItemType(int templateId) => Definition(templateId)?.itemType ?? "";
        public string ItemSlot(int templateId) => Definition(templateId)?.slot ?? "";
        public string GroundPrefab(int templateId) => Definition(templateId)?.groundPrefab ?? "";
        public Picture? ItemIcon(int templateId) => Item(templateId)?.Icon;
        public Picture? RecipeIcon(SelvaneCraftingRecipe recipe) => recipe.Icon;

        public int Count(int templateId) => templateId > 0 ? Inventory.Instance?.GetCountOfItem(templateId) ?? 0 : 0;
        public bool Craft(int recipeId, int count) => Crafting.Instance?.CraftItemBook(recipeId, count) is not false;

        static ItemPrefabData? Definition(int templateId) => SelvanePrefabManager.Instance?.GetItemTemplateByID(templateId);
    }
}
