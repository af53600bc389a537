using Qel;

namespace Selvane;

// The piece that is being worked at, and the one that the player aims at.
public sealed partial class WorldBuilder
{
    /// <summary>
    /// A selected piece that the server took away: when it puts another one in its place, as after an upgrade, that one is selected.
    /// </summary>
    readonly record struct Comeback(int ClaimId, int Id);

    ClaimObject? selectedObject, selectedClaimObject;
    Comeback? comeback;
    /// <summary>How many notices of a cleared target are still on their way that came from choosing a piece.</summary>
    int ownClears;

    /// <summary>The piece that is being edited. Setting it asks the server what it still needs.</summary>
    public ClaimObject? SelectedObject
    {
        get => selectedObject.Live();
        set
        {
            var last = SelectedObject;
            last?.ResetHighlight();
            if (buildingState == WorldBuildingState.EditItem && value != last) buildingState = WorldBuildingState.None;
            selectedObject = value;
            comeback = null;
            if (value is null) return;
            RequestClaimObjectInfo(value.id);
            buildingState = WorldBuildingState.EditItem;
            SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_OBJECT_SELECTED, "");
        }
    }

    /// <summary>The piece that is the player's target. A character and a piece are never both.</summary>
    public ClaimObject? SelectedClaimObject
    {
        get => selectedClaimObject.Live();
        set
        {
            if (value is not null && QelSafeClient.Target is not null)
            {
                ownClears++;
                ClientAPI.SetTarget(-1);
            }
            selectedClaimObject = value;
            SelvaneEventSystem.DispatchIfHeard(EVENTS.OBJECT_TARGET_CHANGED, "", "");
        }
    }

    /// <summary>For the window that showed the selected piece: nothing selects itself again once it is hidden.</summary>
    public void ForgetRemovedSelection() => comeback = null;

    void ForgetTarget() => selectedClaimObject = null;

    void TargetWasSet()
    {
        if (ownClears > 0) ownClears--;
        else ForgetTarget();
    }

    void LetGoOfFarPiece()
    {
        if (SelectedObject is not { } piece || buildingState == WorldBuildingState.MoveItem) return;
        if (QelSafeClient.Player is { } player && Vector3.Distance(player.Position, piece.Object.Position) <= deselectDistance) return;
        SelectedObject = null;
        buildingState = WorldBuildingState.SelectItem;
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Target is too far away"));
    }
}
