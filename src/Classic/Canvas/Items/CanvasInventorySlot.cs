namespace Selvane;

/// <summary>A place of a bag. It also takes bags that are taken off, and what is let go of a merchant's wares is bought.</summary>
public sealed class CanvasInventorySlot : CanvasItemSlot
{
    public override string ItemState => ItemStates.Inventory;

    public override void Activate()
    {
        if (CurrentItem is null || CanvasActivatable is not { } icon) return;
        if (SelvaneCursor.Instance?.HandleCanvasActivatableUseOverride(icon) is not true) CurrentItem.Activate();
    }

    protected override bool Takes(CanvasSelvaneActivatable icon) => IsTheThingItself(icon) && icon.ActivatableType switch
    {
        ActivatableType.Bag => IsEmpty && icon.Source!.slotNum != bagNum,
        ActivatableType.Item => icon.state == ItemStates.Merchant || !icon.Source!.ammo && (IsEmpty || CurrentItem is not null),
        _ => false,
    };

    protected override void Land(CanvasSelvaneActivatable icon)
    {
        if (icon.state == ItemStates.Merchant)
        {
            icon.Source!.Activate();
        }
        else if (icon.ActivatableType == ActivatableType.Bag)
        {
            Inventory.Instance?.PlaceBagAsItem(icon.Source!.slotNum, bagNum, slotNum);
        }
        else if (icon.item is { } item)
        {
            if (IsEmpty) TakeOver(icon);
            Inventory.Instance?.PlaceItemInBag(bagNum, slotNum, item, item.count, SwapsWith(item));
        }
    }
}
