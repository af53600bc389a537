/*
 * Displays one recipe and reports clicks on it. SetDetale stores the recipe and the callback and
 * works out the count and status; Click hands that recipe to the callback, and hovering shows its
 * tooltip.
 */
namespace Selvane;

/// <summary>A recipe in the list, with what keeps the player from it.</summary>
public sealed class CanvasCraftRecipeSlot : CanvasPart, IClickable
{
    const int Unlimited = 10_000;

    public CanvasPicture Icon = null!;
    public CanvasToggle Selected = null!;
    public new CanvasLabel Name = null!;
    public CanvasLabel Status = null!, Count = null!;

    RecipeResponse? response;
    SelvaneCraftingRecipe? recipe;

    /// <summary>For a layout to bind.</summary>
    public bool MouseEntered
    {
        set
        {
            if (value && recipe is not null) recipe.ShowTooltip(Object);
            else CanvasTooltip.Instance?.HideUnlessPinned();
        }
    }

    public void SetDetale(SelvaneCraftingRecipe recipe, RecipeResponse response, SelvaneCraftingRecipe? selectedRecipe)
    {
        this.recipe = recipe;
        this.response = response;
        var craftable = recipe.Craftable(Unlimited);
        Icon.Picture = recipe.Icon ?? Picture.None;
        // Compared by id, so another object for the same recipe still counts as selected. With
        // nothing selected the toggle is off.
        Selected.SetSilently(selectedRecipe?.recipeID == recipe.recipeID);
        Name.Text = Translations.Say(recipe.recipeName);
        Count.Text = craftable > 0 ? $"× {craftable}" : "";
        // Only the first obstacle is named: skill, then materials, then station. A recipe with a
        // count of 0 at the wrong station reads "Low Resource".
        Status.Text = recipe.IsTooHard ? $"Low Skill · Level {recipe.skillLevelReq}"
            : craftable < 1 ? "Low Resource"
            : recipe.SuitsStation ? ""
            : "Wrong Station";
    }

    public void Click()
    {
        if (recipe is not null) response?.Invoke(recipe);
    }

    public void OnPointerClick(CanvasPointer pointer) => Click();
}
