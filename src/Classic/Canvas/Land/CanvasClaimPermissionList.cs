namespace Selvane;

/// <summary>All those who may do something on the land that the player stands on.</summary>
public sealed class CanvasClaimPermissionList : VyList<CanvasClaimPermission>
{
    public override int NumberOfCells() => ClaimDesk.Claim?.permissions.Count ?? 0;
    public override void UpdateCell(int index, CanvasClaimPermission cell) => cell.SetPermissionDetails(ClaimDesk.Claim!.permissions[index]);
}
