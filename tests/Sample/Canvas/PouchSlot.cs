/*
 * Shows one place of bag 0 and takes drops for it. The icon in CanvasActivatable is the only
 * record of what the slot holds, and Item reads from it.
 */
using Selvane;

namespace Sample;

/// <summary>A place of the first bag. While it is empty, it takes an item from another one.</summary>
public sealed class PouchSlot : CanvasDraggableSlot
{
    public override string ItemState => ItemStates.Inventory;

    public SelvaneInventoryItem? Item => CanvasActivatable?.ActivatableObject as SelvaneInventoryItem;

    public void Show(int place, SelvaneInventoryItem? item)
    {
        slotNum = place;
        // Without an item the old icon is destroyed, which makes the place free for a drop.
        if (item is not null) ShowIcon(item, ActivatableType.Item);
        else CanvasActivatable?.Object.DestroyNow();
    }

    public override void OnDrop(CanvasPointer eventData)
    {
        // An occupied slot, or a dragged thing without an item, leaves everything as it was.
        if (Item is not null || eventData.Dragged?.Get<CanvasSelvaneActivatable>() is not { item: { } item } icon) return;
        icon.SetDropTarget(this);
        CanvasActivatable = icon;
        Inventory.Instance?.PlaceItemInBag(0, slotNum, item, item.count);
    }

    public override void ClearChildSlot() => CanvasActivatable = null;
    public override void Discarded() => Inventory.Instance?.DropItemOnGround(Item);
    public override void Activate() => Item?.Activate();
}
