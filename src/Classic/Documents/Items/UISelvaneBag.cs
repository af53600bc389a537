namespace Selvane;

/// <summary>A panel with the places of one bag. Whoever builds it gives it the slots, and opens and closes it.</summary>
public sealed class UISelvaneBag : ListeningComponent
{
    public int bagNum;
    public List<UISelvaneInventorySlot> slots = [];

    public bool Open => Object.Active;

    public void Toggle() => Object.Active = !Object.Active;

    public void UpdateInventory()
    {
        if (Inventory.Instance?.GetBagData(bagNum) is { } bag) slots.Show(bagNum, bag);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateInventory);
        UpdateInventory();
    }
}
