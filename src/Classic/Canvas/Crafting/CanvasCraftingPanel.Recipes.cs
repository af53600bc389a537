/*
 * Lists the recipes of the chosen craft, one row each, but only while the window is open on its
 * recipe page.
 */
namespace Selvane;

// The recipes that the player has learnt.
public sealed partial class CanvasCraftingPanel
{
    const int Unlimited = 100_000;

    readonly List<CanvasCraftRecipeSlot> recipeSlots = [];

    public CanvasCraftRecipeSlot craftPrefab = null!;

    public IEnumerable<CanvasCraftRecipeSlot> Recipes => recipeSlots.Where(static row => row.Object.Active);

    /// <summary>
    /// Zero while no recipe is chosen, which also keeps the count at hand from resting on an old
    /// choice.
    /// </summary>
    protected override int Craftable => recipeSelected?.Craftable(Unlimited) ?? 0;

    protected override void UpdateRecipeList()
    {
        if (!IsOpen || !ShowsRecipes) return;
        var craft = Choose(Handicraft.Crafts(withRecipes: false), static craft => Translations.Say(craft.skillname));
        var recipes = Handicraft.RecipesOf(craft, availableToggle.IsOn, onlyBackpackToggle.IsOn);
        // The rows are fitted to the number of recipes first, because Zip stops at the shorter of
        // the two.
        recipeSlots.Fit(recipeGrid, craftPrefab, recipes.Count);
        foreach (var (row, recipe) in recipeSlots.Zip(recipes)) row.SetDetale(recipe, Select, recipeSelected);
        ShowSelected();
    }
}
