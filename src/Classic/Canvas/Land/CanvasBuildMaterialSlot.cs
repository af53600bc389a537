namespace Selvane;

/// <summary>One of the materials that a piece still needs. It is grey until the player has laid it here.</summary>
public sealed class CanvasBuildMaterialSlot : CanvasBorrowingSlot
{
    public CanvasItemDisplay itemDisplay = null!;
    public CanvasPicture picture = null!;
    public CanvasLabel countText = null!;

    SelvaneInventoryItem? placed;

    /// <summary>The material that belongs here; null while the place is not needed.</summary>
    public SelvaneInventoryItem? component { get; private set; }

    static WorldBuilder Builder => WorldBuilder.Instance!;

    public void UpdateBuildingSlotData(SelvaneInventoryItem? item, int count)
    {
        if (item?.templateId != component?.templateId) Discarded();
        component = item;
        itemDisplay.SetItemData(item, null);
        countText.Text = item is null ? "" : MaterialCount.Of(item, count);
        ShowWhetherFilled();
    }

    /// <summary>The server has spoken of the piece anew: whatever was not taken into account goes home.</summary>
    public void ReturnUnlessPlaced()
    {
        if (placed is not null && !Builder.itemsPlacedToUpgrade.Contains(placed)) Discarded();
    }

    protected override string? Objection(SelvaneInventoryItem item) => MaterialCount.RefusalOf(item, component);

    protected override void Hold(SelvaneInventoryItem? item, bool isMoving)
    {
        if (placed is not null) Builder.RemoveItemPlacedForUpgrade(placed);
        placed = item;
        if (item is not null) Builder.AddItemPlacedForUpgrade(item);
        ShowWhetherFilled();
    }

    void ShowWhetherFilled() => picture.Colour = placed is null ? new Colour(0.5f, 0.5f, 0.5f) : Colour.White;
}
