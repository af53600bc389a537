namespace Selvane;

/// <summary>One of the materials that a piece still needs, and the place into which the player lays it.</summary>
public sealed class UISelvaneBuildMaterialSlot : UISelvaneHoldingSlot
{
    readonly Element m_Root;
    readonly UISelvaneItemDisplay itemDisplay;
    readonly Label countText;

    SelvaneInventoryItem? placed;

    /// <param name="root">The place in the layout, which shows what is needed beside the slot.</param>
    public UISelvaneBuildMaterialSlot(Element root)
    {
        m_Root = root;
        itemDisplay = root.Need<UISelvaneItemDisplay>("item");
        countText = root.Need<Label>("material-count");
        root.Need("slot").Add(this);
    }

    /// <summary>The material that belongs here; null while the place is not needed.</summary>
    public SelvaneInventoryItem? component { get; private set; }

    static WorldBuilder Builder => WorldBuilder.Instance!;

    public void UpdateBuildingSlotData(SelvaneInventoryItem? item, int count)
    {
        if (item?.templateId != component?.templateId) Release();
        component = item;
        m_Root.Displayed = item is not null;
        if (item is null) return;
        itemDisplay.SetItemData(item);
        countText.Text = MaterialCount.Of(item, count);
    }

    /// <summary>The server has spoken of the piece anew: whatever was not taken into account goes home.</summary>
    public void ReturnUnlessPlaced()
    {
        if (placed is not null && !Builder.itemsPlacedToUpgrade.Contains(placed)) Release();
    }

    protected override string? RefusalOf(SelvaneInventoryItem item) => MaterialCount.RefusalOf(item, component);

    protected override void Taken() => Builder.AddItemPlacedForUpgrade(placed = item!);

    protected override void Released(SelvaneInventoryItem item)
    {
        if (placed is not null) WorldBuilder.Instance?.RemoveItemPlacedForUpgrade(placed);
        placed = null;
    }
}
