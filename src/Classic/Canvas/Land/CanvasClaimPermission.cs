/*
 * Shows a player's name and level, and keeps the permission so that RemoveClaimPermission can name
 * the player to WorldBuilder; SetPermissionDetails has to come first.
 */
namespace Selvane;

/// <summary>Somebody who may do something on the player's land.</summary>
public sealed class CanvasClaimPermission : CanvasPart
{
    public CanvasLabel permissionText = null!;

    ClaimPermission permission;

    public void SetPermissionDetails(ClaimPermission permission)
    {
        this.permission = permission;
        permissionText.Plain = $"{permission.playerName} ({ClaimRight.NameOf(permission.permissionLevel)})";
    }

    public void RemoveClaimPermission() => WorldBuilder.Instance!.RemovePermission(permission.playerName);
}
