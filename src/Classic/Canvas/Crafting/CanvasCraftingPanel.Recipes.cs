using System.Globalization;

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
    long Typed => long.TryParse(inputCount.Text, CultureInfo.InvariantCulture, out var count) ? count : 1;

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
        if (!IsOpen || !newCraft.IsOn) return;
        var crafts = Handicraft.Crafts;
        skillList.Options = [.. crafts.Select(static craft => Translations.Say(craft.skillname))];
        var craft = crafts.ElementAtOrDefault(skillList.Value);
        ShowProgress(craft);
        var recipes = craft is null ? [] : Handicraft.RecipesOf(craft).FindAll(IsWanted);
        recipeSlots.Fit(recipeGrid, craftPrefab, recipes.Count);
        foreach (var (row, recipe) in recipeSlots.Zip(recipes)) row.SetDetale(recipe, selectRecipe, recipeSelected);
        ShowSelected();
    }

    bool IsWanted(SelvaneCraftingRecipe recipe) =>
        (!onlyBackpackToggle.IsOn || recipe.stationReq == "none") && (!availableToggle.IsOn || !recipe.IsTooHard && recipe.Craftable(Unlimited) > 0);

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
        Fill(requiredItemSlots, recipe.itemsReq.Zip(recipe.itemsReqCounts));
        Fill(createdItemSlots, recipe.createsItems.Zip(recipe.createsItemsCounts).Concat(recipe.createsItems2.Zip(recipe.createsItemsCounts2))
            .Concat(recipe.createsItems3.Zip(recipe.createsItemsCounts3)).Concat(recipe.createsItems4.Zip(recipe.createsItemsCounts4)));
        // What is written stays, as far as the bags still allow it.
        if (!inputCount.IsFocused) ShowCount(Typed);
    }

    void ShowCount(long count) => inputCount.SetSilently($"{Handicraft.Count(count, Craftable)}");

    /// <summary>Things without a definition have no place.</summary>
    static void Fill(List<CanvasItemDisplay> slots, IEnumerable<(int Template, int Count)> things)
    {
        var known = things.Where(static thing => thing.Template > 0)
            .Select(static thing => (Item: Inventory.Instance?.GetItemByTemplateID(thing.Template), thing.Count))
            .Where(static thing => thing.Item is not null).ToArray();
        foreach (var (place, slot) in slots.Index())
        {
            slot.Object.Active = place < known.Length;
            if (place >= known.Length) continue;
            var (item, count) = known[place];
            item!.count = count;
            slot.SetItemData(item, null);
        }
    }
}
