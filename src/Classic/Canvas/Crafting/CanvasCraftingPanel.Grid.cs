namespace Selvane;

// What lies in the grid goes to the server, which tells what it would make.
public sealed partial class CanvasCraftingPanel
{
    /// <summary>The slots by their places in the grid.</summary>
    public List<CanvasCraftingSlot> craftingSlots = [];

    public List<CanvasItemDisplay> resultSlots = [];
    public CanvasButton gridButton = null!;

    /// <summary>Makes what the grid would make.</summary>
    public void CraftGrid() => Crafting.Instance!.CraftItem();

    /// <summary>Using an item of the bags lays it into the first free place.</summary>
    public void PlaceCraftingItem(CanvasSelvaneActivatable icon) => craftingSlots.Lay(icon);

    void UpdateCraftingGrid()
    {
        if (!IsOpen || ShowsRecipes) return;
        var results = Crafting.Instance?.ResultItems ?? [];
        foreach (var (place, slot) in resultSlots.Index())
        {
            slot.Object.Active = place < results.Count;
            if (place < results.Count) slot.SetItemData(results[place], null);
        }
        gridButton.Interactable = results.Count > 0;
    }

    void ReturnItems()
    {
        if (!craftingSlots.Exists(static slot => slot.Item is not null)) return;
        foreach (var slot in craftingSlots) slot.Discarded();
        Crafting.Instance?.ClearGrid();
    }
}
