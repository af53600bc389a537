namespace Selvane;

/// <summary>What a click on a claim does.</summary>
public enum WorldBuildingState
{
    PlaceItem,
    SelectItem,
    EditItem,
    MoveItem,
    SellClaim,
    PurchaseClaim,
    CreateClaim,
    CreateObject,
    Standard,
    Admin,
    None,
}
