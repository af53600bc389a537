namespace Selvane;

/// <summary>A panel with the places of one bag. Whoever builds it gives it the slots, and opens and closes it. No played scene has it.</summary>
public sealed class UISelvaneBag : ListeningComponent
{
    public int bagNum;
    public List<UISelvaneInventorySlot> slots = [];

    Label? heading;

    public bool Open => Object.Active;

    public void Toggle() => Object.Active = !Object.Active;

    public void UpdateInventory()
    {
        if (Inventory.Instance?.GetBagData(bagNum) is not { } bag) return;
        slots.Show(bagNum, bag);
        heading?.Plain = bag.itemTemplate?.ShownName ?? bag.name;
    }

    protected override void Listen(Wiring wiring)
    {
        heading = Get<Document>()?.Root?.Find<Label>("Window-title");
        if (Get<Document>()?.Root?.Find<Button>("Window-close-button") is { } close) wiring.Click(close, Toggle);
        wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateInventory);
        UpdateInventory();
    }
}
