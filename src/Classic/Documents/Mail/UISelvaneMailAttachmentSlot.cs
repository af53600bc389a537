namespace Selvane;

/// <summary>A place for something that goes with the letter.</summary>
public sealed class UISelvaneMailAttachmentSlot : UISelvaneHoldingSlot
{
    /// <summary>A slip of the hand takes nothing back.</summary>
    public override void Activate() { }

    /// <summary>Whether it may be sent at all, the server says.</summary>
    protected override string? RefusalOf(SelvaneInventoryItem item) => null;

    /// <summary>It would lie over the letter.</summary>
    protected override void ShowTooltip() { }

    protected override void Taken() => Mailing.Instance?.SetMailItem(slotNum, item);
    protected override void Released(SelvaneInventoryItem item) => Mailing.Instance?.SetMailItem(slotNum, null);
}
