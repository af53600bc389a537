namespace Selvane;

/// <summary>A place for something that the player offers.</summary>
public sealed class CanvasTradeSlot : CanvasBorrowingSlot
{
    public CanvasLabel? nameLabel, RichNameLabel;

    /// <summary>Shows the server's word on the offer.</summary>
    public void UpdateTradeSlotData(SelvaneInventoryItem? item)
    {
        Follow(item);
        WriteName(item);
    }

    /// <summary>A slip of the hand takes nothing back.</summary>
    public override void Activate() { }

    protected override string? Objection(SelvaneInventoryItem item) => Bargaining.WhyNotTrade(item);

    protected override void Hold(SelvaneInventoryItem? item, bool isMoving)
    {
        WriteName(item);
        SelvaneTrade.Instance?.ItemPlacedInTradeSlot(item, slotNum, send: !isMoving);
    }

    void WriteName(SelvaneInventoryItem? item) =>
        (nameLabel, RichNameLabel).WritePlain(item is null ? "" : SelvaneInventoryItem.Translate(item.name));
}
