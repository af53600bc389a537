namespace Selvane;

/// <summary>A place for something that is to be mended.</summary>
public sealed class CanvasRepairSlot : CanvasBorrowingSlot
{
    protected override string? Objection(SelvaneInventoryItem item) => Mending.MayLie(item) ? null : "That Item cannot be repaired";
    protected override void Hold(SelvaneInventoryItem? item, bool isMoving) { }
}
