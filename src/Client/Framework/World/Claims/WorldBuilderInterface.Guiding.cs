using Qel;

namespace Selvane;

// How the piece in hand follows the pointer, and what a click does with it.
public sealed partial class WorldBuilderInterface
{
    Vector3 hitPoint, hitNormal;
    SceneObject? hitObject;

    /// <summary>The piece that the one in hand would stand on.</summary>
    ClaimObject? Support => hitObject.Live()?.GetInParents<ClaimObject>();

    /// <summary>Looks where the pointer points. Outside the claim the last place holds.</summary>
    public bool GetHitLocation()
    {
        hitObject = null;
        if (Camera.Main is not { } camera) return false;
        if (!Physics.Ray(camera.ScreenRay(Controls.ScreenPoint), out var hit, Reach, collisionPlacementLayer, triggers: false)) return false;
        hitObject = hit.Object;
        if (Builder?.activeClaim is not { } claim || claim.sizeX != 0 && !WorldBuilder.InsideClaimArea(claim, hit.Point)) return false;
        hitPoint = hit.Point;
        hitNormal = hit.Normal;
        return true;
    }

    void GuidePiece(WorldBuilder builder)
    {
        if (Controls.RightClickWasPressed)
        {
            ClearCurrentReticle();
            builder.buildingState = WorldBuildingState.None;
            return;
        }
        var piece = currentClaimObject!;
        if (Controls.Shift && !wasShift) SwitchWheel();
        wasShift = Controls.Shift;
        Turn(piece, MathF.Sign(Controls.Scroll));
        if (GetHitLocation()) Follow(piece);
        var isLegal = IsLegalClaimObjectPlacement();
        piece.ShowAsPlan(isLegal);
        if (!Input.WorldWasClicked || SelvaneUiSystem.IsMouseOverFrame()) return;
        usedClickIn = Clock.Frame;
        if (!isLegal) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE,
            Translations.Say(LacksRight ? "You may not do that on this land." : "That object cannot be placed there"));
        else if (isMove) SetDown(builder, piece);
        else Order(builder, piece);
    }

    void SwitchWheel()
    {
        var turns = mouseWheelBuildMode == MouseWheelBuildMode.MoveVertical;
        mouseWheelBuildMode = turns ? MouseWheelBuildMode.Rotate : MouseWheelBuildMode.MoveVertical;
        ClientAPI.Write(Translations.Say(turns ? "Changed to Rotate Mode" : "Changed to Move Vertical Mode"));
    }

    void Turn(ClaimObject piece, int notch)
    {
        if (notch == 0) return;
        if (mouseWheelBuildMode == MouseWheelBuildMode.MoveVertical)
            currentVerticalOffset += notch * (piece.verticalSnapDistance > 0 ? piece.verticalSnapDistance : verticalMovementAmount);
        else
            Face(piece, piece.Object.Angles.Y - notch * rotationAmount);
    }

    static void Face(ClaimObject piece, float yaw)
    {
        var angles = piece.Object.Angles;
        piece.Object.Angles = new(angles.X, yaw, angles.Z);
    }

    void Follow(ClaimObject piece)
    {
        var place = snap ? OnGrid(piece, hitPoint) : hitPoint;
        if (piece.placementType == BuildObjectPlacementType.Terrain && Support is { } neighbour) place = Beside(neighbour, piece) ?? place;
        piece.Object.Position = place;
        if (piece.autoRotateToHitNormal && YawOf(hitNormal) is { } yaw) Face(piece, yaw);
    }

    Vector3 OnGrid(ClaimObject piece, Vector3 place)
    {
        var gap = piece.horizontalSnapDistance > 0 ? piece.horizontalSnapDistance : snapGap;
        var height = place.Y + currentVerticalOffset;
        return new(Snap(place.X, gap), piece.verticalSnapDistance > 0 ? Snap(height, piece.verticalSnapDistance) : height, Snap(place.Z, gap));
    }

    /// <summary>Halves go to the even neighbour.</summary>
    static float Snap(float value, float gap) => gap > 0 ? MathF.Round(value / gap) * gap : value;

    /// <summary>Flush against the side that the pointer is on; null when that is none.</summary>
    Vector3? Beside(ClaimObject neighbour, ClaimObject piece)
    {
        if (YawOf(hitNormal) is null) return null;
        var size = GetSizeOfBase(piece.Object).Size;
        return neighbour.Object.Position + Vector3.Scale(hitNormal, size);
    }

    /// <summary>Which way something looks that has such a wall at its back; null for one that is aslant, a floor or a ceiling.</summary>
    static float? YawOf(Vector3 normal) =>
        normal == Vector3.Back ? 180
        : normal == Vector3.Forward ? 0
        : normal == Vector3.Right ? 90
        : normal == Vector3.Left ? -90
        : null;

    /// <summary>The upright box around its own collider, also while that is switched off.</summary>
    public static Bounds GetSizeOfBase(SceneObject piece) =>
        piece.Get<BoxCollider>() is { } box
            ? new Bounds(box.Centre, box.Size).Transformed(piece.ToWorld)
            : piece.Get<Collider>()?.Bounds ?? new(piece.Position, Vector3.Zero);

    void Order(WorldBuilder builder, ClaimObject piece)
    {
        var parent = piece.canHaveParent && Support is { } support ? support.id : -1;
        if (!builder.SendPlaceClaimObject(buildTemplate!.id, itemBeingPlaced, piece.Object, parent)) return;
        // Nothing hangs on the pointer any more, and the second click would send the builder there.
        Router.CountOnce();
        if (placementCoordEffect is { } effect && QelSafeClient.Player?.SceneObject is { } body)
            CoordinatedEffectSystem.ExecuteCoordinatedEffect(effect.Name, new() { ["gameObject"] = EncodedValue.Of(body), ["ceId"] = -1L });
        ClientAPI.Write(Translations.Say("Send place claim object message"));
        ClearCurrentReticle();
        builder.buildingState = WorldBuildingState.Standard;
    }

    void SetDown(WorldBuilder builder, ClaimObject piece)
    {
        var parent = Support?.id ?? -1;
        // The second click would pick it again.
        Router.CountOnce();
        builder.SendEditObjectPosition(piece, parent);
        // It stays where it was set down: the server says if it may not.
        LetGo();
        builder.buildingState = WorldBuildingState.Standard;
        builder.SelectedObject = null;
        if (Door<ILandDoor>.Window is { IsOpen: true } window) window.SaveObjectChanges();
    }
}
