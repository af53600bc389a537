using Qel;

namespace Selvane;

/// <summary>Making things by recipes, of one craft at a time: what the chosen one takes and makes, and how often to make it.</summary>
public abstract class CanvasRecipeWindow : CanvasCraftingWindow
{
    public CanvasDropDown skillList = null!;
    public CanvasLabel skillExp = null!, recipeName = null!;
    public CanvasSlider skillExpSlider = null!;
    public CanvasToggle availableToggle = null!, onlyBackpackToggle = null!;
    public SceneObject recipeGrid = null!, hideObjects = null!;
    /// <summary>Stands in the place of a recipe until one is chosen.</summary>
    public SceneObject? noChoice;

    /// <summary>The materials of the chosen recipe; then its four sets of results, one after the other.</summary>
    public List<CanvasItemDisplay> requiredItemSlots = [], createdItemSlots = [];

    public CanvasField inputCount = null!;
    public CanvasButton craftButton = null!;

    protected SelvaneCraftingRecipe? recipeSelected;

    /// <summary>How often the chosen recipe can be made.</summary>
    protected abstract int Craftable { get; }

    protected virtual bool IsLearnt => true;

    long Typed => Handicraft.Typed(inputCount.Text);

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
        if (recipeSelected is { } recipe && IsLearnt) Crafting.Instance!.CraftItemBook(recipe.recipeID, Handicraft.Count(Typed, Craftable));
    }

    protected abstract void UpdateRecipeList();

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Events([EVENTS.INVENTORY_UPDATE, "CRAFTING_RECIPE_UPDATE", "SKILL_UPDATE", "SKILL_ICON_UPDATE"], UpdateRecipeList);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["recipes"], UpdateRecipeList);
    }

    protected override void Hidden()
    {
        recipeSelected = null;
        base.Hidden();
    }

    protected void Select(SelvaneCraftingRecipe recipe)
    {
        recipeSelected = recipe;
        ShowCount(Craftable);
        UpdateRecipeList();
    }

    /// <summary>Offers the crafts, and shows how far the player is in the one that is chosen.</summary>
    protected Skill? Choose(List<Skill> crafts, Func<Skill, string> name)
    {
        skillList.Options = [.. crafts.Select(name)];
        var craft = crafts.ElementAtOrDefault(skillList.Value);
        var progress = SkillBook.Progress(craft);
        skillExp.Text = progress is var (now, most) ? $"{now}/{most}" : craft is null ? "" : "Not learned";
        skillExpSlider.High = Math.Max(1, progress?.Most ?? 1);
        skillExpSlider.SetSilently(progress?.Now ?? 0);
        return craft;
    }

    protected void ShowSelected()
    {
        hideObjects.Active = recipeSelected is not null;
        noChoice?.Active = recipeSelected is null;
        craftButton.Interactable = recipeSelected is { SuitsStation: true } && IsLearnt && Craftable > 0;
        if (recipeSelected is not { } recipe) return;
        recipeName.Text = Translations.Say(recipe.recipeName);
        CanvasItemDisplay.Fill(requiredItemSlots, Handicraft.Things(recipe.itemsReq, recipe.itemsReqCounts));
        CanvasItemDisplay.Fill(createdItemSlots, Handicraft.Results(recipe));
        // What is written stays, as far as the bags still allow it.
        if (!inputCount.IsFocused) ShowCount(Typed);
    }

    void ShowCount(long count) => inputCount.SetSilently($"{Handicraft.Count(count, Craftable)}");
}
