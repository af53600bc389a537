namespace Selvane;

/// <summary>A place for something that the player offers, with its name beside it.</summary>
public sealed class UISelvaneTradeSlot : UISelvaneHoldingSlot
{
    readonly Label nameLabel = new() { Classes = { "t-strong", "fm-offer__name" }, IgnoresPointer = true };
    bool followsServer;

    public UISelvaneTradeSlot()
    {
        Classes.Add("fm-offer");
        Add(nameLabel);
    }

    /// <summary>
    /// The player has put something here, or taken it away. The window sends the offer, once for all that a single move has changed.
    /// </summary>
    public event Action? offerChanged;

    /// <summary>
    /// Takes the server's word on the item here. News that were on their way when the player laid something down do not know of it, and the next ones
    /// do.
    /// </summary>
    public void UpdateTradeSlotData(SelvaneInventoryItem? offered)
    {
        if (offered?.itemId == item?.itemId) return;
        followsServer = true;
        Release();
        if (offered is not null && IconOf(offered) is { } icon) SetActivatable(icon);
        followsServer = false;
    }

    /// <summary>A slip of the hand takes nothing back.</summary>
    public override void Activate() { }

    protected override string? RefusalOf(SelvaneInventoryItem item) => Bargaining.WhyNotTrade(item);
    protected override void Taken() => Offer(item);
    protected override void Released(SelvaneInventoryItem item) => Offer(null);

    static UISelvaneActivatable? IconOf(SelvaneInventoryItem item) =>
        Scenes.FindComponent<UISelvaneInventory>(inactive: true)?.Slots.FirstOrDefault(slot => slot.item?.itemId == item.itemId)?.UIActivatable;

    void Offer(SelvaneInventoryItem? item)
    {
        nameLabel.Plain = item is null ? "" : SelvaneInventoryItem.Translate(item.name);
        if (followsServer) return;
        SelvaneTrade.Instance?.ItemPlacedInTradeSlot(item, slotNum, send: false);
        offerChanged?.Invoke();
    }
}
