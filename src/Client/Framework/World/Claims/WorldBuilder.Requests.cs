using Qel;

namespace Selvane;

// What the player asks of the server. It decides, and its answers come as changes to the claims and their pieces.
public sealed partial class WorldBuilder
{
    const string EditPiece = "voxel.EDIT_CLAIM_OBJECT", UpgradePiece = "voxel.UPGRADE_BUILDING_OBJECT";

    /// <summary>Only for administrators: makes a claim where the player stands.</summary>
    public void CreateClaim(string name, int size, bool playerOwned, bool forSale, int currencyID, long cost, int claimType, string claimTypeName,
        int taxCurrency, long taxAmount, long taxInterval, long taxTimePay, long taxTimeSell)
    {
        if (QelSafeClient.Player is not { } player) return;
        NetworkAPI.SendRequest("voxel.CREATE_CLAIM", new()
        {
            ["loc"] = player.Position, ["name"] = name, ["size"] = size, ["owned"] = playerOwned, ["forSale"] = forSale, ["cost"] = cost,
            ["claimType"] = claimType, ["currency"] = currencyID, ["claimTypeName"] = claimTypeName, ["taxCurrency"] = taxCurrency,
            ["taxAmount"] = taxAmount, ["taxInterval"] = taxInterval, ["taxTimePay"] = taxTimePay, ["taxTimeSell"] = taxTimeSell, ["c"] = true,
        });
    }

    public void SendGetUpgradeClaim() => Ask("voxel.UPGRADE_CLAIM", new() { ["action"] = "get" });
    public void SendUpgradeClaim() => Ask("voxel.UPGRADE_CLAIM", new() { ["action"] = "upgrade" });

    public void AddPermission(string playerName, int permissionLevel)
    {
        // The field with the name is empty after it.
        Router.CountOnce();
        Ask("voxel.CLAIM_PERMISSION", new() { ["playerName"] = playerName, ["action"] = "Add", ["permissionLevel"] = permissionLevel });
    }

    public void RemovePermission(string playerName)
    {
        // The next person moves up into the row.
        Router.CountOnce();
        Ask("voxel.CLAIM_PERMISSION", new() { ["playerName"] = playerName, ["action"] = "Remove" });
    }

    /// <summary>Sends the name and the price that the active claim has here.</summary>
    public void SendEditClaim()
    {
        if (activeClaim is not { } claim) return;
        Ask("voxel.EDIT_CLAIM", new() { ["name"] = claim.name, ["forSale"] = claim.forSale, ["cost"] = claim.cost, ["currency"] = claim.currency });
    }

    public void PurchaseClaim() => Ask("voxel.PURCHASE_CLAIM", []);
    public void DeleteClaim() => Ask("voxel.DELETE_CLAIM", []);

    public void SendPayTaxForClaim(int claimID, bool confirmed) =>
        NetworkAPI.SendRequest("voxel.PAY_TAX_CLAIM", new() { ["action"] = confirmed ? "pay" : "get", ["claimID"] = claimID });

    /// <param name="item">What is used up by it; null for a piece that is built from materials.</param>
    /// <param name="parentID">The piece that it stands on; -1 for none.</param>
    /// <returns>False when nothing was sent.</returns>
    public bool SendPlaceClaimObject(int templateID, SelvaneInventoryItem? item, SceneObject place, int parentID, string parents = "") =>
        activeClaim is { } claim && NetworkAPI.SendRequest("voxel.PLACE_CLAIM_OBJECT", new()
        {
            ["claim"] = claim.id, ["loc"] = place.Position, ["orient"] = place.Rotation, ["parent"] = parentID, ["parents"] = parents,
            ["buildObjectTemplateID"] = templateID, ["itemID"] = item?.templateId ?? -1, ["itemOID"] = item?.itemId,
        });

    public void RequestClaimObjectInfo(int objectID) => Ask("voxel.GET_CLAIM_OBJECT_INFO", new() { ["objectID"] = objectID });

    /// <summary>Saves a piece where it is now. The server asks back if others stand on it.</summary>
    public void SendEditObjectPosition(ClaimObject piece, int parentID) => SendEditObjectPosition(piece, piece.Object, parentID);

    /// <inheritdoc cref="SendEditObjectPosition(ClaimObject, int)"/>
    public void SendEditObjectPosition(ClaimObject piece, SceneObject place, int parentID) =>
        SavePlace(piece.id, place.Position, place.Rotation, parentID, confirmed: false);

    /// <summary>Moves a piece even if that costs those that stand on it.</summary>
    public void SendEditObjectPosition(int objectID, Vector3 position, Quaternion rotation, int parentID) =>
        SavePlace(objectID, position, rotation, parentID, confirmed: true);

    void SavePlace(int objectID, Vector3 position, Quaternion rotation, int parentID, bool confirmed) => Ask(EditPiece, new()
    {
        ["action"] = "save", ["objectID"] = objectID, ["loc"] = position, ["orient"] = rotation, ["parent"] = parentID, ["confirmed"] = confirmed,
    });

    /// <summary>Takes the selected piece apart. A house does not fall with one click: the server asks back if others stand on it.</summary>
    public void PickupClaimObject()
    {
        if (SelectedObject is { } piece) PickupClaimObject(piece.id);
    }

    /// <summary>Takes a piece apart; once it is confirmed, with all that stand on it.</summary>
    public void PickupClaimObject(int objectID, bool confirm = false)
    {
        Ask(EditPiece, new() { ["action"] = "convert", ["objectID"] = objectID, ["confirmed"] = confirm });
        buildingState = WorldBuildingState.Standard;
        WorldBuilderInterface.Instance?.ClearCurrentReticle();
    }

    /// <summary>Puts so many of one item into a piece that is being built.</summary>
    public void ImproveBuildObject(SceneObject piece, SelvaneInventoryItem item, int count)
    {
        if (piece.GetInParents<ClaimObject>() is { } built)
            Ask(UpgradePiece, new() { ["objectID"] = built.id, ["itemID"] = item.templateId, ["itemOID"] = item.itemId, ["count"] = count });
    }

    /// <summary>Puts what lies in the upgrade slots into the selected piece, once all that it needs is there.</summary>
    public void ImproveBuildObject()
    {
        if (SelectedObject is not { } piece) return;
        if (itemsForUpgradeMustBeInserted && (itemsPlacedToUpgrade.Count == 0 || itemsPlacedToUpgrade.Count < piece.itemReqs.Count)) return;
        Dictionary<string, EncodedValue> values = new() { ["objectID"] = piece.id, ["itemsCount"] = itemsPlacedToUpgrade.Count };
        foreach (var (i, item) in itemsPlacedToUpgrade.Index())
        {
            values[$"itemID{i}"] = item.templateId;
            values[$"itemOID{i}"] = item.itemId;
            values[$"count{i}"] = item.count;
        }
        Ask(UpgradePiece, values);
        SelvaneLogger.LogDebugMessage($"Sending {itemsPlacedToUpgrade.Count} items");
    }

    /// <summary>Lets the player choose a place for what an item builds. Where none can be, he is told.</summary>
    public void StartPlaceClaimObject(SelvaneInventoryItem item)
    {
        if (activeClaim is { IsBuildable: true }) SelvaneEventSystem.DispatchEvent(EVENTS.PLACE_CLAIM_OBJECT, item.itemId?.ToString());
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You may not do that on this land."));
    }

    /// <summary>The same for something that is built from materials.</summary>
    public void StartPlaceBuildObject(int templateID)
    {
        if (activeClaim is not null) SelvaneEventSystem.DispatchEvent(EVENTS.START_BUILD_CLAIM_OBJECT, $"{templateID}");
    }

    /// <summary>Asks something about the active claim. Without one there is nothing to ask.</summary>
    void Ask(string subtype, Dictionary<string, EncodedValue> values)
    {
        if (activeClaim is not { } claim) return;
        values["claimID"] = claim.id;
        NetworkAPI.SendRequest(subtype, values);
    }
}
