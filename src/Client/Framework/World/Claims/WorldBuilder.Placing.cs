namespace Selvane;

public sealed partial class WorldBuilder
{
    /// <summary>The claim that the player stands on; null for none.</summary>
    public Claim? activeClaim;

    /// <summary>Lets the player choose a place for what an item builds. Outside a claim nothing happens.</summary>
    public void StartPlaceClaimObject(SelvaneInventoryItem item)
    {
        if (activeClaim is not null) SelvaneEventSystem.DispatchEvent(EVENTS.PLACE_CLAIM_OBJECT, item.itemId?.ToString());
    }
}
