namespace Selvane;

/// <summary>A place of the crafting grid.</summary>
public sealed class UISelvaneCraftingSlot : UISelvaneHoldingSlot
{
    /// <summary>Something else lies here, of which the server has not heard yet.</summary>
    public event Action<UISelvaneCraftingSlot>? Changed;

    protected override string? RefusalOf(SelvaneInventoryItem item) => null;
    protected override void Taken() => Put(item);
    protected override void Released(SelvaneInventoryItem item) => Put(null);

    void Put(SelvaneInventoryItem? thing)
    {
        Crafting.Instance?.SetGridItem(slotNum, thing, send: false);
        Changed?.Invoke(this);
    }
}
