namespace Selvane;

/// <summary>A place for something that the player offers, with its name beside it.</summary>
public sealed class UISelvaneTradeSlot : UISelvaneHoldingSlot
{
    readonly Label nameLabel = new() { Classes = { "t-strong", "k-clip", "fm-offer__name" }, IgnoresPointer = true };
    bool followsServer;

    public UISelvaneTradeSlot()
    {
        Classes.Add("fm-offer");
        Add(nameLabel);
    }

    /// <summary>The player has put something here, or taken it away. The window sends the offer, once for all that a single move has changed.</summary>
    public event Action? offerChanged;

    /// <summary>Nothing stays here that the server has taken off the table.</summary>
    public void UpdateTradeSlotData(SelvaneInventoryItem? offered)
    {
        if (offered is not null) return;
        followsServer = true;
        Release();
        followsServer = false;
    }

    /// <summary>A slip of the hand takes nothing back.</summary>
    public override void Activate() { }

    protected override string? RefusalOf(SelvaneInventoryItem item) => Bargaining.WhyNotTrade(item);
    protected override void Taken() => Offer(item);
    protected override void Released(SelvaneInventoryItem item) => Offer(null);

    void Offer(SelvaneInventoryItem? item)
    {
        nameLabel.Plain = item is null ? "" : SelvaneInventoryItem.Translate(item.name);
        if (followsServer) return;
        SelvaneTrade.Instance?.ItemPlacedInTradeSlot(item, slotNum, send: false);
        offerChanged?.Invoke();
    }
}
