/*
 * Shows one place of the bag and passes drops, use and discarding on to the inventory. The icon is
 * made once with the slot; Show only changes its item and hides it when there is none.
 */
using Qel;
using Selvane;

namespace Sample;

/// <summary>A place of the first bag.</summary>
public sealed class CofferSlot : UISelvaneDraggableSlot
{
    public CofferSlot(int place)
    {
        slotNum = place;
        Classes.Add("k-well");
        Classes.Add("cf__slot");
        UIActivatable = new(this);
    }

    public override string CardState => "Inventory";

    public SelvaneInventoryItem? Item => UIActivatable!.item;

    public void Show(SelvaneInventoryItem? item)
    {
        UIActivatable!.SetActivatable(item, ActivatableType.Item, this);
        UIActivatable.m_Root.Displayed = item is not null;
    }

    public override void OnDrop()
    {
        // An icon let go over the slot it came from is ignored.
        if (DragDropManager.CurrentlyDraggedObject is not { item: { } item } icon || icon.Source == this) return;
        icon.SetDropTarget(this);
        Inventory.Instance?.PlaceItemInBag(bagNum, slotNum, item, item.count);
    }

    public override void Activate() => Item?.Activate();

    public override void Discarded()
    {
        // The question keeps this item, so a yes drops the one it named even if the slot shows
        // another by then.
        if (Item is { } item)
            Question.Put(null, $"Drop {SelvaneInventoryItem.Translate(item.name)}?", () => Inventory.Instance?.DropItemOnGround(item));
    }
}
