namespace Selvane;

/// <summary>A place for a ware, or for a sample of what is wanted.</summary>
public sealed class CanvasShopItemSlot : CanvasBorrowingSlot
{
    CanvasCreateShop? acs;
    bool isWanted;
    int pos = -1;

    public void AssignShop(CanvasCreateShop window, bool isWanted, int pos)
    {
        acs = window;
        this.isWanted = isWanted;
        this.pos = pos;
    }

    protected override string? Objection(SelvaneInventoryItem item) => StallDraft.Objection(item);

    protected override void Hold(SelvaneInventoryItem? item, bool isMoving)
    {
        if (item is not null) acs?.DropItem(item, isWanted, pos);
        else acs?.ClearSlot(isWanted, pos);
    }
}
