/*
 * Shows one recipe and reports clicks on it. Bind stores the recipe together with its response and
 * repaints the row, so the same row can be bound again to another recipe. A click hands the stored
 * recipe to the stored response, and does nothing before the first Bind.
 */
namespace Selvane;

/// <summary>A recipe in the book. One that the player has not learnt is faint and locked.</summary>
public sealed class CanvasCraftingBookRow : CanvasPart, IClickable
{
    public CanvasPicture Icon = null!, LockIcon = null!;
    public CanvasToggle Selected = null!;
    public new CanvasLabel Name = null!;
    public CanvasLabel Level = null!, Status = null!, Count = null!;
    public float lockedAlpha = 0.45f;
    public Colour lowLevelColor = new(0.85f, 0.35f, 0.35f, 1), levelColor = Colour.White;

    RecipeResponse? response;
    SelvaneCraftingRecipe? recipe;

    public SelvaneCraftingRecipe? Recipe => recipe;
    public bool IsLocked { get; private set; }

    public void Bind(SelvaneCraftingRecipe recipe, bool isLocked, bool isSelected, int craftable, RecipeResponse response)
    {
        this.recipe = recipe;
        IsLocked = isLocked;
        this.response = response;
        // Only the alpha is replaced further down, so a lockedAlpha of 0.45 fades icon and name
        // without losing their tint.
        var opacity = isLocked ? lockedAlpha : 1;
        Icon.Picture = recipe.Icon ?? Picture.None;
        Icon.Colour = Icon.Colour.WithAlpha(opacity);
        LockIcon.Object.Active = isLocked;
        Selected.SetSilently(isSelected);
        Name.Text = Translations.Say(recipe.recipeName);
        Name.Colour = Name.Colour.WithAlpha(opacity);
        Level.Text = $"{recipe.skillLevelReq}";
        Level.Colour = (recipe.IsTooHard ? lowLevelColor : levelColor).WithAlpha(opacity);
        Status.Text = AllRecipes.Hindrance(recipe, !isLocked, craftable);
        Count.Text = craftable > 0 ? $"× {craftable}" : "";
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        // IsLocked is not asked here, so a click on a locked recipe reaches the response as well.
        if (recipe is not null) response?.Invoke(recipe);
    }
}
