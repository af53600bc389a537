namespace Selvane;

/// <summary>The meaning of a click on a claim.</summary>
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
