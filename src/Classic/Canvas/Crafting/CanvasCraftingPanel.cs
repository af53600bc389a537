using Qel;

namespace Selvane;

/// <summary>
/// Making things, by learnt recipes or by laying what goes in side by side. A station opens it, and closing it ends the work there.
/// </summary>
public sealed partial class CanvasCraftingPanel : CanvasWindowBase, ICraftingDoor
{
    /// <summary>On while the recipes are shown, and not the grid.</summary>
    public CanvasToggle newCraft = null!;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CRAFTING_START, () =>
        {
            if (!IsOpen) Show();
            else ShowTitle();
        });
        wiring.Event(EVENTS.CLOSE_CRAFTING_STATION, Hide);
        wiring.Event(EVENTS.CRAFTING_GRID_UPDATE, UpdateCraftingGrid);
        wiring.Events([EVENTS.INVENTORY_UPDATE, "CRAFTING_RECIPE_UPDATE", "SKILL_UPDATE", "SKILL_ICON_UPDATE"], updateRecipeList);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["recipes"], updateRecipeList);
    }

    protected override void OnStarted() => newCraft.Changed += _ => ChangeMode();

    protected override void Shown()
    {
        ShowTitle();
        ChangeMode();
    }

    protected override void Hidden()
    {
        ReturnItems();
        recipeSelected = null;
        SelvaneCursor.Instance?.ClearCanvasActivatableClickedOverride(PlaceCraftingItem);
        if (Crafting.Instance is { } crafting) (crafting.StationType, crafting.Station) = ("", null);
    }

    protected override void OnDestroyed()
    {
        SelvaneCursor.Instance?.ClearCanvasActivatableClickedOverride(PlaceCraftingItem);
        base.OnDestroyed();
    }

    void ShowTitle() => titleBar?.SetPanelTitle(Handicraft.Station.Length > 0 ? Handicraft.Station : "Crafting");

    void ChangeMode()
    {
        if (!IsOpen) return;
        if (newCraft.IsOn)
        {
            ReturnItems();
            SelvaneCursor.Instance?.ClearCanvasActivatableClickedOverride(PlaceCraftingItem);
            updateRecipeList();
        }
        else
        {
            SelvaneCursor.Instance?.SetCanvasActivatableClickedOverride(PlaceCraftingItem);
            UpdateCraftingGrid();
        }
    }
}
