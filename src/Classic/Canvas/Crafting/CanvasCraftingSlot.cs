/*
 * Writes the item it holds, or null, into the crafting grid at slotNum, with send off while an
 * item is moving.
 */
namespace Selvane;

/// <summary>A place of the crafting grid.</summary>
public sealed class CanvasCraftingSlot : CanvasBorrowingSlot
{
    public override string ItemState => ItemStates.Upgrade;

    protected override string? Objection(SelvaneInventoryItem item) => null;
    protected override void Hold(SelvaneInventoryItem? item, bool isMoving) => Crafting.Instance?.SetGridItem(slotNum, item, send: !isMoving);
}
