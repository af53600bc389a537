namespace Selvane;

public sealed partial class WorldBuilder
{
    /// <summary>The claim that the player stands on; null for none.</summary>
    public Claim? activeClaim;
    public WorldBuildingState buildingState = WorldBuildingState.None;

    /// <summary>Lets the player choose a place for what an item builds. Outside a claim nothing happens.</summary>
    public void StartPlaceClaimObject(SelvaneInventoryItem item)
    {
        if (activeClaim is not null) SelvaneEventSystem.DispatchEvent(EVENTS.PLACE_CLAIM_OBJECT, item.itemId?.ToString());
    }

    /// <summary>The same for something that is built from materials.</summary>
    public void StartPlaceBuildObject(int templateID)
    {
        if (activeClaim is not null) SelvaneEventSystem.DispatchEvent(EVENTS.START_BUILD_CLAIM_OBJECT, $"{templateID}");
    }
}
