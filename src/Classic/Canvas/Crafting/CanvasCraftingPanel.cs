namespace Selvane;

/// <summary>Making things by laying what goes in side by side, or by learnt recipes where the layout has a page for them.</summary>
public sealed partial class CanvasCraftingPanel : CanvasRecipeWindow
{
    /// <summary>On while the recipes are shown, and not the grid.</summary>
    public CanvasToggle? newCraft;

    bool ShowsRecipes => newCraft is { IsOn: true };

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => ShowsRecipes ? null : new(ItemWork.Add, PlaceCraftingItem);

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Event(EVENTS.CRAFTING_GRID_UPDATE, UpdateCraftingGrid);
    }

    protected override void OnStarted() => newCraft?.Changed += _ => ChangeMode();

    protected override void Shown()
    {
        base.Shown();
        ChangeMode();
    }

    protected override void Hidden()
    {
        ReturnItems();
        base.Hidden();
    }

    protected override void ShowStation() =>
        titleBar?.SetPanelTitle(newCraft is null ? "By hand" : Handicraft.Station.Length > 0 ? Handicraft.Station : "Crafting");

    void ChangeMode()
    {
        if (!IsOpen) return;
        if (ShowsRecipes)
        {
            ReturnItems();
            UpdateRecipeList();
        }
        else
        {
            UpdateCraftingGrid();
        }
    }
}
