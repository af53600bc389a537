/*
 * Lists recipes found by craft, search text and two toggles, and marks those not yet learnt.
 * Opening at a station or typing in the search field leads to UpdateRecipeList, which fits the
 * rows to the results, binds them, and then refreshes the selected recipe and its hint.
 */
using Qel;

namespace Selvane;

/// <summary>All recipes, of one craft or by a part of their names, and where one learns what one does not know.</summary>
public sealed class CanvasCraftingBookPanel : CanvasRecipeWindow, ICraftingDoor
{
    readonly List<CanvasCraftingBookRow> recipeRows = [];

    public CanvasField searchField = null!;
    public CanvasLabel unlockHintLabel = null!;
    public CanvasCraftingBookRow craftPrefab = null!;
    public CraftingUnlockHints unlockHints = Resources.Load<CraftingUnlockHints>("Settings/CraftingUnlockHints") ?? new();

    public IEnumerable<CanvasCraftingBookRow> Recipes => recipeRows.Where(static row => row.Object.Active);

    protected override int Craftable => recipeSelected is null ? 0 : AllRecipes.Craftable(recipeSelected);
    /// <summary>
    /// False also when nothing is selected.
    /// </summary>
    protected override bool IsLearnt => recipeSelected is { } recipe && LearntRecipes.Ids.Contains(recipe.recipeID);

    protected override void OnStarted() => searchField.Changed += _ => UpdateRecipeList();

    protected override void ShowStation()
    {
        titleBar?.SetPanelTitle(Handicraft.Station.Length > 0 ? Handicraft.Station : "Recipes");
        UpdateRecipeList();
    }

    protected override void UpdateRecipeList()
    {
        // A closed window skips the search; ShowStation builds the list through this same method.
        if (!IsOpen) return;
        var craft = Choose(AllRecipes.Crafts(), AllRecipes.NameOf);
        var recipes = AllRecipes.Find(craft, searchField.Text.Trim(), availableToggle.IsOn, onlyBackpackToggle.IsOn);
        // Taken once as a set, so that each row's test does not search the learnt ids again.
        var learnt = LearntRecipes.Ids.ToHashSet();
        // Must come before the Zip, which stops at the shorter side and would leave recipes
        // without a row.
        recipeRows.Fit(recipeGrid, craftPrefab, recipes.Count);
        foreach (var (row, recipe) in recipeRows.Zip(recipes))
        {
            row.Bind(recipe, !learnt.Contains(recipe.recipeID), recipe.recipeID == recipeSelected?.recipeID, AllRecipes.Craftable(recipe), Select);
        }
        ShowSelected();
        unlockHintLabel.Object.Active = !IsLearnt;
        // With no recipe selected the label is active but its text is empty.
        unlockHintLabel.Text = recipeSelected is { } selected && !IsLearnt ? AllRecipes.Hint(unlockHints, selected) : "";
    }
}
