/*
 * Lists the learnt recipes of the chosen craft, shows the details of the selected one and starts
 * the crafting. Nearly every input and event leads to updateRecipeList, which reads the dropdown
 * and toggles afresh, rebuilds the list and ends in ShowSelected for the details. Clicking a row
 * comes back through selectRecipe. The count lives only in the text field, and ShowCount writes it
 * there after checking it against what can be made.
 */
using Qel;

namespace Selvane;

/// <summary>The recipes that the player has learnt, of one craft at a time.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneCraftingBookPanel() : UISelvaneCraftingWindow("framework/crafting-book")
{
    const int Unlimited = 100_000;
    const float RowHeight = 110;

    readonly UISelvaneCraftSkillSlot skill = new();
    List<SelvaneCraftingRecipe> selectedRecipies = [];
    SelvaneCraftingRecipe? recipeSelected;
    UIDropdown skillList = null!;
    UITextField inputCount = null!;
    ListView recipeGrid = null!;

    public override string MenuBarButton => "toolbar-crafting-book";
    public IReadOnlyList<SelvaneCraftingRecipe> Recipes => selectedRecipies;

    /// <summary>
    /// Worked out anew on each read, so it follows the bags; 0 without a selection.
    /// </summary>
    int Craftable => recipeSelected?.Craftable(Unlimited) ?? 0;

    public override void UpdateData() => updateRecipeList();

    public void selectRecipe(SelvaneCraftingRecipe recipe)
    {
        // Set first, because Craftable reads it. The count then starts at the most that can be
        // made, and the update marks the row and shows the details.
        recipeSelected = recipe;
        ShowCount(Craftable);
        updateRecipeList();
    }

    public void DoCraft()
    {
        // The text is read and held to Craftable again here, since it may have been typed and not
        // yet put right by the FocusOut handler.
        if (recipeSelected is { } recipe)
            Crafting.Instance!.CraftItemBook(recipe.recipeID, Handicraft.Count(Handicraft.Typed(inputCount.Value), Craftable));
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is null) return false;
        skill.SetElement(Need("skill-level-bar"));
        skillList = Need<UIDropdown>("skills-dropdown");
        inputCount = Need<UITextField>("crafting-count-textfield");
        Wiring.On<ValueChange<int>>(skillList, _ => updateRecipeList());
        foreach (var toggle in (string[])["toggle-only-available", "toggle-only-backpack"])
            Wiring.On<ValueChange<bool>>(Need<Toggle>(toggle), _ => updateRecipeList());

        recipeGrid = Need<ListView>("recipe-list");
        recipeGrid.RowHeight = RowHeight;
        recipeGrid.MakeRow = MakeRow;
        // Reads the fields when a row is bound, so this one binder serves every later list and
        // selection.
        recipeGrid.BindRow = (row, index) =>
            ((UISelvaneCraftRecipeSlot)row.UserData!).SetDetale(selectedRecipies[index], selectRecipe, recipeSelected);

        Wiring.Click(Need("min-button"), () => ShowCount(1));
        // Steps start from what is typed now. ShowCount deals with a result out of range, so the
        // buttons need no check of their own.
        Wiring.Click(Need("decrease-button"), () => ShowCount(Handicraft.Typed(inputCount.Value) - 1));
        Wiring.Click(Need("increase-button"), () => ShowCount(Handicraft.Typed(inputCount.Value) + 1));
        Wiring.Click(Need("max-button"), () => ShowCount(Craftable));
        Wiring.On<FocusOut>(inputCount, _ => ShowCount(Handicraft.Typed(inputCount.Value)));
        Wiring.Click(Need("craft-button"), DoCraft);
        Wiring.Events([EVENTS.INVENTORY_UPDATE, "CRAFTING_RECIPE_UPDATE", "SKILL_UPDATE", "SKILL_ICON_UPDATE"], updateRecipeList);
        if (QelSafeClient.Player is { } player) Wiring.Properties(player, ["recipes"], updateRecipeList);
        return true;
    }

    /// <summary>
    /// Without a selection the next update hides the details and disables the craft button.
    /// </summary>
    protected override void Closed() => recipeSelected = null;

    static Element MakeRow()
    {
        var row = Layout.Need("framework/recipe-row").CreateOne();
        var shown = new UISelvaneCraftRecipeSlot();
        shown.SetElement(row);
        row.UserData = shown;
        return row;
    }

    void updateRecipeList()
    {
        // Events also arrive while the book is hidden; they are passed over here.
        if (!IsVisible || uiWindow is null) return;
        Need<Label>("station-name").Text = Handicraft.Station.Length > 0 ? Translations.Say(Handicraft.Station) : "";
        var crafts = Handicraft.Crafts(withRecipes: true);
        string[] names = [.. crafts.Select(static craft => Translations.Say(craft.skillname))];
        // Filled again only when the names or their order differ, so an update of the bags leaves
        // the dropdown alone.
        if (!names.SequenceEqual(skillList.Choices)) skillList.Options(names);
        // The dropdown's index counts in crafts, so names must keep the same order. An index
        // outside the list gives null, which hides the skill bar.
        var craft = crafts.ElementAtOrDefault(skillList.Value);
        Need("skill-level-bar").Displayed = craft is not null;
        if (craft is not null) skill.UpdateDisplay(SkillBook.Learnt(craft) ?? craft);
        // The field is replaced before Items is set, because the binder looks recipes up in it by
        // index.
        selectedRecipies = Handicraft.RecipesOf(craft, Need<Toggle>("toggle-only-available").Value, Need<Toggle>("toggle-only-backpack").Value);
        recipeGrid.Items = selectedRecipies;
        Need("no-recipes").Displayed = selectedRecipies.Count == 0;
        ShowSelected();
    }

    void ShowSelected()
    {
        Need("no-choice").Displayed = recipeSelected is null;
        Need("element-to-hide").Style.Visibility = recipeSelected is null ? Visibility.Hidden : Visibility.Visible;
        // Needs a selection, the right station and resources for at least one piece.
        Need<Button>("craft-button").Enabled = recipeSelected is { SuitsStation: true } && Craftable > 0;
        // The old details may stay as they are, since their container has just been hidden.
        if (recipeSelected is not { } recipe) return;
        Need<Label>("recipe-name").Text = Translations.Say(recipe.recipeName);
        Fill(Need("require-items-grid"), Handicraft.Things(recipe.itemsReq, recipe.itemsReqCounts));
        Fill(Need("highest-grid"), Handicraft.Things(recipe.createsItems, recipe.createsItemsCounts));
        ShowOtherGrade("high", recipe.createsItems2, recipe.createsItemsCounts2);
        ShowOtherGrade("low", recipe.createsItems3, recipe.createsItemsCounts3);
        ShowOtherGrade("lowest", recipe.createsItems4, recipe.createsItemsCounts4);
        // What is written stays, as far as the bags still allow it.
        if (!inputCount.IsFocused) ShowCount(Handicraft.Typed(inputCount.Value));
    }

    /// <summary>Shows another possible result of the work.</summary>
    void ShowOtherGrade(string grade, List<int> templates, List<int> counts)
    {
        // A grade without things hides both its grid and the "or" before it.
        var things = Handicraft.Things(templates, counts);
        Need(grade + "-or").Displayed = things.Length > 0;
        Fill(Need(grade + "-grid"), things);
    }

    /// <summary>
    /// Written silently, so that putting the count right raises no change event.
    /// </summary>
    void ShowCount(long count) => inputCount.SetSilently($"{Handicraft.Count(count, Craftable)}");

    /// <summary>
    /// Slots are added when too few and never removed. After a recipe with 5 things, one with 2
    /// shows slots 0 and 1, while 2 to 4 are hidden and emptied with null. The grid may hold
    /// nothing but UISelvaneItemDisplay, or the cast throws.
    /// </summary>
    static void Fill(Element grid, SelvaneInventoryItem[] things)
    {
        while (grid.Children.Count < things.Length) grid.Add(new UISelvaneItemDisplay { ShowTitle = false });
        grid.Displayed = things.Length > 0;
        foreach (var (place, slot) in grid.Children.Cast<UISelvaneItemDisplay>().Index())
        {
            slot.Displayed = place < things.Length;
            slot.SetItemData(things.ElementAtOrDefault(place));
        }
    }
}
