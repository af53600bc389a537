namespace Selvane;

public enum BagOverflowExpandDirection { Left, Right }

/// <summary>A button for each bag. The bags that are open stand above it, one on the other, and beside it where the screen ends.</summary>
public sealed class CanvasBagBar : ListeningComponent
{
    const float Apart = 8;

    // By the numbers of the bags.
    public List<CanvasBagSlot> bagButtons = [];
    public List<CanvasBag> bagPanels = [];

    /// <summary>The panels stay where the layout has put them.</summary>
    public bool fixedPositionbags = true;

    public BagOverflowExpandDirection overflowDirection;

    /// <summary>The gap between the bar and its panels.</summary>
    public float between;

    public void ProcessBagInventoryChange(Dictionary<int, Bag> bags)
    {
        foreach (var (number, button) in bagButtons.Index())
        {
            var bag = bags.GetValueOrDefault(number) is { isActive: true } active ? active : null;
            var panel = bagPanels.ElementAtOrDefault(number);
            button.slotNum = number;
            button.UpdateBagData(bag, panel);
            if (bag is null) panel?.Object.Active = false;
        }
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.INVENTORY_UPDATE, Fill);
        Fill();
    }

    protected override void OnLateFrame()
    {
        if (!fixedPositionbags) StackPanels();
    }

    void Fill()
    {
        if (Inventory.Instance is { } inventory) ProcessBagInventoryChange(inventory.bags);
    }

    void StackPanels()
    {
        var bar = Object.Box!;
        var foot = bar.Size.Y + between + Apart;
        var room = Screen.Height / (bar.Canvas?.Scale ?? 1);
        var at = new Vector2(0, foot);
        foreach (var panel in bagPanels)
        {
            if (!panel.Open || panel.Object.Box is not { } box) continue;
            var aside = overflowDirection == BagOverflowExpandDirection.Left ? -box.Size.X - Apart : box.Size.X + Apart;
            if (at.Y > foot && at.Y + box.Size.Y > room) at = new(at.X + aside, foot);
            box.Pivot = bar.Pivot;
            box.AnchoredPosition = at;
            at.Y += box.Size.Y + Apart;
        }
    }
}
