namespace Selvane;

/// <summary>A place for something that is to be mended.</summary>
public sealed class UISelvaneRepairSlot : UISelvaneHoldingSlot
{
    protected override string? RefusalOf(SelvaneInventoryItem item) => Mending.MayLie(item) ? null : "That Item cannot be repaired";
}
