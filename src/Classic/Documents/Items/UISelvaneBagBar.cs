namespace Selvane;

/// <summary>
/// A row of bags, each with a panel of its own that goes with it. Whoever builds it gives it both, by the numbers of the bags.
/// No played scene has it.
/// </summary>
public sealed class UISelvaneBagBar : ListeningComponent
{
    public List<UISelvaneBagSlot> bagButtons = [];
    public List<UISelvaneBag> bagPanels = [];

    public void ProcessBagInventoryChange(IReadOnlyDictionary<int, Bag> bags)
    {
        foreach (var (number, button) in bagButtons.Index())
        {
            var bag = bags.GetValueOrDefault(number) is { isActive: true } active ? active : null;
            button.slotNum = number;
            button.UpdateBagData(bag);
            if (bag is null) bagPanels.ElementAtOrDefault(number).Live()?.Object.Active = false;
        }
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, Fill);
        Fill();
    }

    void Fill()
    {
        if (Inventory.Instance is { } inventory) ProcessBagInventoryChange(inventory.bags);
    }
}
