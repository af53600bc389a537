namespace Selvane;

/// <summary>A place of the bank. Using what lies there takes it out.</summary>
public sealed class CanvasBankSlot : CanvasItemSlot
{
    public override string ItemState => ItemStates.Bank;

    public override void Activate()
    {
        if (CurrentItem is { } item) Inventory.Instance?.RetrieveItemFromBank(item);
    }

    protected override bool Takes(CanvasSelvaneActivatable icon) => IsOwnItem(icon) && (IsEmpty || CurrentItem is not null);

    protected override void Land(CanvasSelvaneActivatable icon)
    {
        var item = icon.item!;
        if (IsEmpty) TakeOver(icon);
        Inventory.Instance?.PlaceItemInBank(bagNum, slotNum, item, item.count, SwapsWith(item));
    }
}
