namespace Selvane;

/// <summary>A panel with the places of one bag. Its button on the bar opens and closes it.</summary>
public sealed class CanvasBag : ListeningComponent
{
    readonly List<CanvasInventorySlot> slots = [];

    public int bagNum;
    public CanvasInventorySlot slotPrefab = null!;
    public SceneObject inventoryGrid = null!;

    public bool Open => Object.Active;

    public void Toggle() => Object.Active = !Object.Active;

    public void UpdateInventory()
    {
        if (Inventory.Instance?.GetBagData(bagNum) is { } bag) slots.Show(inventoryGrid, slotPrefab, bagNum, bag);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateInventory);
        UpdateInventory();
    }
}
