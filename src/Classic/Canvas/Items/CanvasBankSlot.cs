namespace Selvane;

/// <summary>A place of the bank. Using what lies there takes it out.</summary>
public sealed class CanvasBankSlot : CanvasItemSlot
{
    public override string ItemState => ItemStates.Bank;

    public override void Activate()
    {
        if (CurrentItem is { } item) Inventory.Instance!.RetrieveItemFromBank(item);
    }

    protected override Action? RequestFor(DroppedThing thing) => thing.IntoBank(bagNum, slotNum, CurrentItem, IsEmpty);
}
