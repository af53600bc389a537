namespace Selvane;

// The recipes that the player has learnt, of one craft at a time.
public sealed partial class CanvasCraftingPanel
{
    const int Unlimited = 100_000;

    readonly List<CanvasCraftRecipeSlot> recipeSlots = [];

    public CanvasDropDown skillList = null!;
    public CanvasLabel skillExp = null!;
    public CanvasSlider skillExpSlider = null!;
    public CanvasToggle availableToggle = null!, onlyBackpackToggle = null!;
    public SceneObject recipeGrid = null!, hideObjects = null!;
    public CanvasCraftRecipeSlot craftPrefab = null!;
    public CanvasLabel recipeName = null!;

    /// <summary>What the chosen recipe takes; then its four sets of results, one after the other.</summary>
    public List<CanvasItemDisplay> requiredItemSlots = [], createdItemSlots = [];

    public CanvasField inputCount = null!;
    public CanvasButton craftButton = null!;

    SelvaneCraftingRecipe? recipeSelected;

    public IEnumerable<CanvasCraftRecipeSlot> Recipes => recipeSlots.Where(static row => row.Object.Active);

    int Craftable => recipeSelected?.Craftable(Unlimited) ?? 0;
    long Typed => Handicraft.Typed(inputCount.Text);

    public void ChangeSkill()
    {
        recipeSelected = null;
        updateRecipeList();
    }

    public void ShowAvailable() => updateRecipeList();

    public void selectRecipe(SelvaneCraftingRecipe recipe)
    {
        recipeSelected = recipe;
        ShowCount(Craftable);
        updateRecipeList();
    }

    public void CountDecrease() => ShowCount(Typed - 1);
    public void CountDecreaseMax() => ShowCount(1);
    public void CountIncrease() => ShowCount(Typed + 1);
    public void CountIncreaseMax() => ShowCount(Craftable);

    /// <summary>When the player has written a count.</summary>
    public void ChangeCount() => ShowCount(Typed);

    public void DoCraft()
    {
        if (recipeSelected is { } recipe) Crafting.Instance?.CraftItemBook(recipe.recipeID, Handicraft.Count(Typed, Craftable));
    }

    void updateRecipeList()
    {
        if (!IsOpen || !ShowsRecipes) return;
        var crafts = Handicraft.Crafts(withRecipes: false);
        skillList.Options = [.. crafts.Select(static craft => Translations.Say(craft.skillname))];
        var craft = crafts.ElementAtOrDefault(skillList.Value);
        ShowProgress(craft);
        var recipes = Handicraft.RecipesOf(craft, availableToggle.IsOn, onlyBackpackToggle.IsOn);
        recipeSlots.Fit(recipeGrid, craftPrefab, recipes.Count);
        foreach (var (row, recipe) in recipeSlots.Zip(recipes)) row.SetDetale(recipe, selectRecipe, recipeSelected);
        ShowSelected();
    }

    void ShowProgress(Skill? craft)
    {
        var progress = SkillBook.Progress(craft);
        skillExp.Text = progress is var (now, most) ? $"{now}/{most}" : craft is null ? "" : "Not learned";
        skillExpSlider.High = Math.Max(1, progress?.Most ?? 1);
        skillExpSlider.SetSilently(progress?.Now ?? 0);
    }

    void ShowSelected()
    {
        hideObjects.Active = recipeSelected is not null;
        craftButton.Interactable = recipeSelected is { SuitsStation: true } && Craftable > 0;
        if (recipeSelected is not { } recipe) return;
        recipeName.Text = Translations.Say(recipe.recipeName);
        Fill(requiredItemSlots, Handicraft.Things(recipe.itemsReq, recipe.itemsReqCounts));
        Fill(createdItemSlots, Handicraft.Results(recipe));
        // What is written stays, as far as the bags still allow it.
        if (!inputCount.IsFocused) ShowCount(Typed);
    }

    void ShowCount(long count) => inputCount.SetSilently($"{Handicraft.Count(count, Craftable)}");

    internal static void Fill(List<CanvasItemDisplay> slots, SelvaneInventoryItem[] things)
    {
        foreach (var (place, slot) in slots.Index())
        {
            slot.Object.Active = place < things.Length;
            if (place < things.Length) slot.SetItemData(things[place], null);
        }
    }
}
