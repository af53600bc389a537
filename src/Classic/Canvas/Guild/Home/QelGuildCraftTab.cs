/*
 * Lists the guild's recipes, shows what the chosen one takes and yields at the set quantity, and
 * sends the craft request. Fill repaints it all from the guild's data and the bags, and each
 * choice or change of quantity goes through it. A request stays in work until the bags hold more
 * of its product or its time runs out, though some errors end it sooner. Fill therefore calls
 * TakeWork first, before anything reads whether work is busy.
 */
using Qel;

namespace Selvane;

/// <summary>The workshop of the ashram: it takes no station, no skill and no blueprint, and what it makes goes into the bags.</summary>
public sealed class QelGuildCraftTab : GuildPage
{
    /// <param name="Product">The first thing that it makes.</param>
    /// <param name="Before">How many of that the player had.</param>
    sealed record Work(int Product, int Before);

    /// <summary>
    /// Limits of what the page shows. Materials beyond the limit are counted in moreText; products
    /// beyond it are left out of the cells and the names.
    /// </summary>
    const int MostMaterials = 3, MostProducts = 3;

    public CanvasLabel houseText = null!, statusLabel = null!;
    public SceneObject recipeContent = null!, workspace = null!;

    /// <summary>Shown while there is no recipe to look at.</summary>
    public SceneObject noRecipe = null!;

    public CanvasGuildRecipeRow recipeTemplate = null!;
    public List<CanvasItemDisplay> products = [];
    public CanvasLabel productNames = null!, amountText = null!, moreText = null!;
    public SceneObject materialContent = null!;
    public CanvasGuildMaterialRow materialTemplate = null!;
    public CanvasButton lessButton = null!, moreButton = null!, maxButton = null!, craftButton = null!;
    public CanvasLabel maxText = null!, craftText = null!;

    public SceneObject bagContent = null!;
    public CanvasGuildBagItem bagTemplate = null!;
    public CanvasLabel bagText = null!;

    readonly List<CanvasGuildBagItem> bagItems = [];
    readonly List<CanvasGuildRecipeRow> recipes = [];
    readonly List<CanvasGuildMaterialRow> materials = [];

    /// <summary>The bags are the only answer: the server sends none of its own.</summary>
    readonly InFlight<Work> work = new(seconds: 12);

    int selectedRecipeId, quantity = 1;

    protected override string[] News => [QelGuildNet.CraftTold, EVENTS.INVENTORY_UPDATE];

    /// <summary>
    /// Looked up at each read, so it follows a new recipe list. It is null when the selected id is
    /// not in the list.
    /// </summary>
    QelRecipeInfo? Chosen => Guild.Craft.recipes.Find(recipe => recipe.id == selectedRecipeId);

    protected override void Ask() => Guild.RequestCraft();

    public override void Fill()
    {
        TakeWork();
        var craft = Guild.Craft;
        houseText.Text = craft.valid
            ? $"DIRECT CRAFTING  ·  EXAM {craft.tier}  ·  GUILD LEVEL {craft.guildLevel}"
            : "DIRECT CRAFTING PREVIEW  ·  AWAITING GUILD RECIPE DATA";
        // Only when the selection is not in the list, so that a refill keeps the player's choice.
        // The first unlocked recipe is taken, else the first of all, else id 0, and the quantity
        // starts again at 1.
        if (craft.valid && Chosen is null)
            (selectedRecipeId, quantity) = ((craft.recipes.Find(static recipe => recipe.unlocked) ?? craft.recipes.FirstOrDefault())?.id ?? 0, 1);
        var shown = craft.valid ? craft.recipes : [];
        recipes.Fit(recipeContent, recipeTemplate, shown.Count);
        foreach (var (row, recipe) in recipes.Zip(shown)) row.Show(recipe, recipe.id == selectedRecipeId);
        workspace.Active = Chosen is not null;
        noRecipe.Active = !workspace.Active;
        if (Chosen is { } chosen) ShowWork(chosen);
        ShowBags();
        statusLabel.Text = work.IsBusy ? "Authorizing craft with the server…" : "Crafted items are delivered directly to your inventory.";
    }

    public void SelectRecipe(int id)
    {
        selectedRecipeId = id;
        quantity = 1;
        Fill();
    }

    public void ChangeQuantity(int delta)
    {
        // Not bounded here: ShowWork, reached through Fill, clamps the sum.
        quantity += delta;
        Fill();
    }

    /// <summary>
    /// With 7 craftable and 3 set, the change is 4. With none craftable the sum is 0, which
    /// ShowWork raises to 1.
    /// </summary>
    public void SetMax() => ChangeQuantity(Guild.Craftable(selectedRecipeId) - quantity);

    public void DoCraft()
    {
        if (Chosen is not { unlocked: true } recipe) return;
        // Asks the bags again at the press. If they hold too little, Fill brings the quantity down
        // to what they still allow.
        if (Guild.Craftable(recipe.id) < quantity)
        {
            Home.Status("Your inventory no longer has enough materials for that quantity.");
            Fill();
            return;
        }
        // Only the first output is watched. Its count is taken before the request goes out,
        // because TakeWork compares later counts with it.
        var product = Guild.RecipeOutputs(recipe.id, recipe.result).FirstOrDefault().Item;
        // Nothing is sent if Begin refuses. The silent callback is for a wait that ran out: it
        // looks into the bags once more before it says that the confirmation is late.
        if (!work.Begin(new(product, Guild.BagCount(product)), silent: () =>
        {
            if (!TakeWork()) Home.Status("Crafting confirmation is delayed — inventory will update if the server completes it.");
            Home.Refresh();
        })) return;
        // A request that did not go out must free the slot, or the craft button would stay off
        // until the wait ran out.
        if (!PaidRequests.Went(() => Guild.CraftItem(recipe.id, quantity, $"{Guid.NewGuid()}")))
        {
            work.Land();
            return;
        }
        Home.Status("Crafting request sent — waiting for the server result.");
        Fill();
    }

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        // The window says why. What is still held up was not refused, and what the window does not take for its own may be about something else.
        wiring.Event(EVENTS.ERROR_MESSAGE, () =>
        {
            if (Home.IsRefusalAwaited && !work.IsHeldUp) work.Land();
            else work.Doubt();
            Home.Refresh();
        });
    }

    /// <summary>It is done when there is more of its product. Any other change of the bags, such as a potion, says nothing about it.</summary>
    bool TakeWork()
    {
        // With 4 held before, a count of 4 keeps the work waiting and 5 lands it.
        if (!work.LandIf(static made => Guild.BagCount(made.Product) > made.Before)) return false;
        Home.Status("Guild craft complete — the received items are now in your inventory.");
        QelGuildFX.Fire("GuildRecipeCrafted");
        return true;
    }

    void ShowWork(QelRecipeInfo recipe)
    {
        var most = Guild.Craftable(recipe.id);
        // With 2 craftable and 5 asked for, this gives 2. With none craftable it stays at 1, so
        // the page still shows what a single craft takes.
        quantity = Math.Clamp(quantity, 1, Math.Max(1, most));
        var outputs = Guild.RecipeOutputs(recipe.id, recipe.result);
        foreach (var (place, cell) in products.Index())
        {
            // The cells are a fixed list, so those without an output are hidden. The test below
            // also keeps the index within outputs.
            cell.Object.Active = place < Math.Min(outputs.Count, MostProducts);
            if (cell.Object.Active) cell.SetItemData(ItemOf(outputs[place].Item, outputs[place].Count * quantity), null);
        }
        productNames.Plain = outputs.Count == 0 ? "Crafted result"
            : string.Join("  +  ", outputs.Take(MostProducts).Select(static output => Guild.ItemName(output.Item)));

        var inputs = Guild.RecipeInputs(recipe.id);
        materials.Fit(materialContent, materialTemplate, Math.Min(inputs.Count, MostMaterials));
        // Zip stops at the shorter list, so only the first inputs get a row. The product is taken
        // as a long, which a large quantity does not overflow as it could an int.
        foreach (var (row, input) in materials.Zip(inputs)) row.Show(input.Item, input.Count * (long)quantity);
        // Five materials give "+ 2 more materials". Three or fewer give zero or less, which hides
        // the label.
        var hidden = inputs.Count - MostMaterials;
        moreText.Object.Active = hidden > 0;
        moreText.Text = $"+ {hidden} more material{(hidden == 1 ? "" : "s")}";

        amountText.Text = $"{quantity}";
        lessButton.Interactable = quantity > 1;
        moreButton.Interactable = quantity < most;
        maxButton.Interactable = most > 0;
        maxText.Text = $"MAX {most}";
        craftButton.Interactable = recipe.unlocked && most > 0 && !work.IsBusy;
        // The first case that fits is told. No inputs and nothing craftable is read as a recipe
        // whose details have not come yet, so it must be tested before the lack of materials.
        craftText.Text = !recipe.unlocked ? $"LOCKED · EXAM {recipe.reqTier}"
            : inputs.Count == 0 && most < 1 ? "LOADING RECIPE…"
            : most < 1 ? "MATERIALS REQUIRED"
            : work.IsBusy ? "CRAFTING…"
            : $"CRAFT DIRECTLY  ·  x{quantity}";
    }

    /// <summary>Lists the bags, with the recipe's materials first.</summary>
    void ShowBags()
    {
        // A set, because it is asked for each item while sorting and again for each cell.
        var required = Guild.RecipeInputs(selectedRecipeId).Select(static input => input.Item).ToHashSet();
        var inBags = Inventory.Instance?.Bags.Values.SelectMany(static bag => bag.items.Values) ?? [];
        // True sorts above false, hence the descending order; within each group the name decides,
        // whatever its case.
        SelvaneInventoryItem[] held =
        [
            .. inBags.OrderByDescending(item => required.Contains(item.templateId))
            .ThenBy(static item => item.name, StringComparer.OrdinalIgnoreCase),
        ];
        bagItems.Fit(bagContent, bagTemplate, held.Length);
        foreach (var (cell, item) in bagItems.Zip(held)) cell.Show(item, required.Contains(item.templateId));
        bagText.Text = held.Length == 0
            ? "Your inventory is empty."
            : $"{held.Length} item stack{(held.Length == 1 ? "" : "s")}  ·  recipe materials first";
    }

    /// <summary>A copy that shows so many.</summary>
    internal static SelvaneInventoryItem? ItemOf(int template, long count)
    {
        var item = Inventory.Instance?.GetItemByTemplateID(template);
        // Capped, since a plain cast of a larger count could wrap to a wrong or negative number.
        // Without an item nothing is set and null is returned.
        item?.count = (int)Math.Min(count, int.MaxValue);
        return item;
    }
}
