using Qel;

namespace Selvane;

/// <summary>All recipes, of one craft or by a part of their names: what they take and make, and where one learns what one does not know.</summary>
public sealed class CanvasCraftingBookPanel : CanvasCraftingWindow, ICraftingDoor
{
    readonly List<CanvasCraftingBookRow> recipeRows = [];

    public CanvasDropDown skillList = null!;
    public CanvasField searchField = null!, inputCount = null!;
    public CanvasToggle availableToggle = null!, onlyBackpackToggle = null!;
    public CanvasLabel skillExp = null!, recipeName = null!, unlockHintLabel = null!;
    public CanvasSlider skillExpSlider = null!;
    public SceneObject recipeGrid = null!, hideObjects = null!;
    public CanvasCraftingBookRow craftPrefab = null!;
    /// <summary>What the chosen recipe takes; then its four sets of results, one after the other.</summary>
    public List<CanvasItemDisplay> requiredItemSlots = [], createdItemSlots = [];
    public CanvasButton craftButton = null!;
    public CraftingUnlockHints unlockHints = Resources.Load<CraftingUnlockHints>("Settings/CraftingUnlockHints") ?? new();

    SelvaneCraftingRecipe? recipeSelected;

    public IEnumerable<CanvasCraftingBookRow> Recipes => recipeRows.Where(static row => row.Object.Active);

    int Craftable => recipeSelected is null ? 0 : RecipeBook.Craftable(recipeSelected);
    long Typed => Handicraft.Typed(inputCount.Text);
    bool IsLearnt => recipeSelected is { } recipe && LearntRecipes.Ids.Contains(recipe.recipeID);

    // For the controls.
    public void ShowAvailable() => UpdateRecipeList();
    public void CountDecrease() => ShowCount(Typed - 1);
    public void CountDecreaseMax() => ShowCount(1);
    public void CountIncrease() => ShowCount(Typed + 1);
    public void CountIncreaseMax() => ShowCount(Craftable);
    public void ChangeCount() => ShowCount(Typed);

    public void ChangeSkill()
    {
        recipeSelected = null;
        UpdateRecipeList();
    }

    public void DoCraft()
    {
        if (recipeSelected is { } recipe && IsLearnt) Crafting.Instance?.CraftItemBook(recipe.recipeID, Handicraft.Count(Typed, Craftable));
    }

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Events([EVENTS.INVENTORY_UPDATE, "CRAFTING_RECIPE_UPDATE", "SKILL_UPDATE", "SKILL_ICON_UPDATE"], UpdateRecipeList);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["recipes"], UpdateRecipeList);
    }

    protected override void OnStarted() => searchField.Changed += _ => UpdateRecipeList();

    protected override void Hidden()
    {
        recipeSelected = null;
        base.Hidden();
    }

    protected override void ShowStation()
    {
        titleBar?.SetPanelTitle(Handicraft.Station.Length > 0 ? Handicraft.Station : "Recipes");
        UpdateRecipeList();
    }

    void OnRowClicked(SelvaneCraftingRecipe recipe)
    {
        recipeSelected = recipe;
        ShowCount(Craftable);
        UpdateRecipeList();
    }

    void UpdateRecipeList()
    {
        if (!IsOpen) return;
        var crafts = RecipeBook.Crafts();
        skillList.Options = [.. crafts.Select(RecipeBook.NameOf)];
        var craft = crafts.ElementAtOrDefault(skillList.Value);
        ShowProgress(craft);

        var recipes = RecipeBook.Find(craft, searchField.Text.Trim(), availableToggle.IsOn, onlyBackpackToggle.IsOn);
        var learnt = LearntRecipes.Ids.ToHashSet();
        recipeRows.Fit(recipeGrid, craftPrefab, recipes.Count);
        foreach (var (row, recipe) in recipeRows.Zip(recipes))
        {
            row.Bind(recipe, !learnt.Contains(recipe.recipeID), recipe.recipeID == recipeSelected?.recipeID, RecipeBook.Craftable(recipe), OnRowClicked);
        }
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
        craftButton.Interactable = recipeSelected is { SuitsStation: true } && IsLearnt && Craftable > 0;
        if (recipeSelected is not { } recipe) return;
        recipeName.Text = Translations.Say(recipe.recipeName);
        unlockHintLabel.Object.Active = !IsLearnt;
        unlockHintLabel.Text = IsLearnt ? "" : RecipeBook.Hint(unlockHints, recipe);
        CanvasCraftingPanel.Fill(requiredItemSlots, Handicraft.Things(recipe.itemsReq, recipe.itemsReqCounts));
        CanvasCraftingPanel.Fill(createdItemSlots, Handicraft.Results(recipe));
        // What is written stays, as far as the bags still allow it.
        if (!inputCount.IsFocused) ShowCount(Typed);
    }

    void ShowCount(long count) => inputCount.SetSilently($"{Handicraft.Count(count, Craftable)}");
}
