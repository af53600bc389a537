namespace Selvane;

public delegate void InventoryAuctionResponse(SelvaneInventoryItem item);

/// <summary>Shows a thing of the player's and hands it to whoever placed the slot. Nothing can be put there. No played scene has it.</summary>
public sealed class CanvasInventoryAuctionSlot : CanvasItemSlot
{
    public InventoryAuctionResponse? response;

    public override void Activate()
    {
        if (CurrentItem is { } item) response?.Invoke(item);
    }

    protected override Action? RequestFor(DroppedThing thing) => null;
    protected override bool Suits(DroppedThing thing) => true;
}
