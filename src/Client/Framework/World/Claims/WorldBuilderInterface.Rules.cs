/*
 * GuidePiece asks for this verdict after it has moved the piece, and a click places or sets down
 * only when it is true. The tests go from rights and claim bounds through parent rules and
 * overlaps to the surface, and the first failure ends them. They read what GetHitLocation last
 * left in hitObject and hitNormal.
 */
namespace Selvane;

// Whether the piece in hand may stand where it is. The server has the last word.
public sealed partial class WorldBuilderInterface
{
    /// <summary>A friend who may only use what stands here can set up nothing, wherever she tries.</summary>
    bool LacksRight => !isMove && Builder?.activeClaim is { IsBuildable: false };

    public bool IsLegalClaimObjectPlacement()
    {
        if (currentClaimObject is not { } piece || Builder?.activeClaim is not { } claim) return false;
        if (LacksRight) return Refuse("not allowed to build here");
        var box = new Bounds(piece.Object.Position, Vector3.Zero);
        foreach (var mesh in meshes)
            if (mesh.Exists()) box = box.Including(mesh.Bounds);
        if (!claim.IsObjectFullyInsideClaim(box)) return Refuse("object not fully inside claim");
        var support = Support;
        if (support is null && piece.requiresParent) return Refuse("no claimobject script on hit object");
        // Two terrain pieces are neighbours, not parent and child, so the parent rules are skipped
        // and height replaces the surface test.
        var isBesideBase = support?.placementType == BuildObjectPlacementType.Terrain && piece.placementType == BuildObjectPlacementType.Terrain;
        if (support is not null && !isBesideBase)
        {
            if (!piece.canHaveParent) return Refuse("not allowed a parent");
            if (!support.allowChildren) return Refuse("parent not allowing children");
        }
        // A piece being moved is still listed in the claim and must not block itself.
        foreach (var other in claim.claimObjects.Values)
            if (other != piece && other.Exists() && other.Blocks(box)) return Refuse("intersecting another object");
        return isBesideBase ? !IsTooHigh(piece) : SuitsSurface(piece.placementType);
    }

    bool IsTooHigh(ClaimObject piece)
    {
        var place = piece.Object.Position;
        // With a threshold of 1 over ground at 10, 11 passes and 11.5 is too high. Without ground
        // there, no height is.
        return baseOverTerrainThreshold > 0 && GroundCollider.At(place)?.HeightAt(place) is { } ground && place.Y - baseOverTerrainThreshold > ground;
    }

    /// <summary>
    /// After a miss hitObject is null but hitNormal keeps its last value, so only the ground test
    /// is sure to fail.
    /// </summary>
    bool SuitsSurface(BuildObjectPlacementType type) => type switch
    {
        BuildObjectPlacementType.Terrain => IsGround,
        BuildObjectPlacementType.Floor => hitNormal == Vector3.Up,
        BuildObjectPlacementType.TerrainOrFloor => IsGround || hitNormal == Vector3.Up,
        BuildObjectPlacementType.Ceiling => hitNormal == Vector3.Down,
        BuildObjectPlacementType.Wall => YawOf(hitNormal) is not null,
        _ => false,
    };

    bool IsGround => hitObject.Live()?.Get<GroundCollider>() is not null;

    static bool Refuse(string why)
    {
        SelvaneLogger.LogDebugMessage($"Placement failed due to {why}");
        return false;
    }
}
