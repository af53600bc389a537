namespace Selvane;

/// <summary>A place for something that goes with the letter.</summary>
public sealed class CanvasMailAttachmentSlot : CanvasBorrowingSlot
{
    protected override string? Objection(SelvaneInventoryItem item) => item.isBound ? "A bound item cannot be sent." : null;

    /// <summary>A slip of the hand takes nothing back.</summary>
    public override void Activate() { }

    protected override void Hold(SelvaneInventoryItem? item, bool isMoving) => Mailing.Instance?.SetMailItem(slotNum, item);
}
