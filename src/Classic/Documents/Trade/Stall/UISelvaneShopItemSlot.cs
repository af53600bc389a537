namespace Selvane;

/// <summary>A place for a ware, or for a sample of what is wanted.</summary>
public sealed class UISelvaneShopItemSlot : UISelvaneHoldingSlot
{
    UISelvaneCreateShop? acs;
    bool isWanted;
    int pos = -1;

    public void AssignShop(UISelvaneCreateShop window, bool isWanted, int pos)
    {
        acs = window;
        this.isWanted = isWanted;
        this.pos = pos;
    }

    protected override string? RefusalOf(SelvaneInventoryItem item) => StallDraft.Objection(item);

    protected override void Taken() => acs?.DropItem(item!, isWanted, pos);
    protected override void PutBack() => Taken();
    protected override void Released(SelvaneInventoryItem item) => acs?.ClearSlot(isWanted, pos);

    /// <summary>The card would lie over the question for the price.</summary>
    protected override void ShowTooltip()
    {
        if (acs is { IsPricing: false }) base.ShowTooltip();
    }
}
