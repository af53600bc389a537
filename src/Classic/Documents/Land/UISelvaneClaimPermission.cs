/*
 * Ties a row of the permissions list to one player's right on the claim. MakeRow keeps the object
 * in the row's UserData, where the list's binding finds it and hands it the permission to show.
 */
namespace Selvane;

/// <summary>Somebody who may do something on the player's land.</summary>
public sealed class UISelvaneClaimPermission
{
    readonly Label permissionText;
    ClaimPermission permission;

    UISelvaneClaimPermission(Element row)
    {
        permissionText = row.Need<Label>("text");
        row.Need<Button>("button").Clicked += RemoveClaimPermission;
    }

    public static Element MakeRow()
    {
        var row = Layout.Need("framework/permission-row").CreateOne();
        row.UserData = new UISelvaneClaimPermission(row);
        return row;
    }

    public void SetPermissionDetails(ClaimPermission permission)
    {
        this.permission = permission;
        permissionText.Plain = $"{permission.playerName} ({ClaimRight.NameOf(permission.permissionLevel)})";
    }

    /// <summary>
    /// The right is withdrawn by the player's name, taken from whatever permission the row was
    /// bound to last.
    /// </summary>
    public void RemoveClaimPermission() => WorldBuilder.Instance!.RemovePermission(permission.playerName);
}
