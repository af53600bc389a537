namespace Selvane;

/// <summary>A place of a bag. It also takes bags that are taken off, and what is let go of a merchant's wares is bought.</summary>
public sealed class UISelvaneInventorySlot : UISelvaneStoringSlot
{
    public override string CardState => ItemStates.Inventory;

    public override void Activate()
    {
        if (item is null || UIActivatable is not { Link: null } icon) return;
        if (SelvaneCursor.Instance?.HandleUIActivatableUseOverride(icon) is not true) icon.item?.Activate();
    }

    protected override Action? RequestFor(DroppedThing thing, bool isFree) => thing.IntoBag(bagNum, slotNum, item, isFree);
}
