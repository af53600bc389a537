namespace Selvane;

/// <summary>A place of a bag. It also takes bags that are taken off, and what is let go of a merchant's wares is bought.</summary>
public sealed class CanvasInventorySlot : CanvasItemSlot
{
    public override string ItemState => ItemStates.Inventory;

    public override void Activate()
    {
        // A copy of it lies in another window.
        if (CurrentItem is null || CanvasActivatable is not { Link: null } icon) return;
        if (SelvaneCursor.Instance?.HandleCanvasActivatableUseOverride(icon) is not true) CurrentItem.Activate();
    }

    protected override Action? RequestFor(DroppedThing thing) => thing.IntoBag(bagNum, slotNum, CurrentItem, IsEmpty);
}
