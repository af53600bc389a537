namespace Qel;

// Where things on the stage are in its picture.
public sealed partial class QelSanctumStageRig
{
    /// <summary>
    /// Where a bone is in the picture: 0 to 1 across and up. <paramref name="along"/> goes on beyond it by that share of the way from its parent.
    /// </summary>
    public bool TryProjectBone(BodyBone bone, float along, out Vector2 viewport)
    {
        viewport = default;
        if (BoneOf(bone) is not { } place) return false;
        var point = place.Position;
        if (place.Parent is { } parent) point += (point - parent.Position) * along;
        return TryProjectPoint(point, out viewport);
    }

    /// <summary>Where the piece of a foundation is worn, as <see cref="TryProjectBone"/> tells it.</summary>
    public bool TryProjectSlot(string? slotName, out Vector2 viewport)
    {
        var slot = slotName?.ToLowerInvariant() ?? "";
        var (bone, along) = slot switch
        {
            "belt" => (BodyBone.Hips, 0),
            "pants" => (BodyBone.LeftUpperLeg, 0),
            "greaves" => (BodyBone.RightLowerLeg, 0),
            "helmet" => (BodyBone.Head, 2.4f),
            "gloves" => (BodyBone.LeftLowerArm, 0),
            "shield" => (BodyBone.LeftHand, 0),
            "weapon" => (BodyBone.RightHand, 0),
            _ => (BodyBone.Chest, 0f),
        };
        return TryProjectBone(bone, along, out viewport)
            || cloneSockets.GetValueOrDefault(slot).Live() is { } socket && TryProjectPoint(socket.Position, out viewport);
    }

    /// <summary>Null unless the figure is a person.</summary>
    SceneObject? BoneOf(BodyBone bone) => cloneSkeleton.Live() is { IsPerson: true } skeleton ? skeleton[bone].Live() : null;

    bool TryProjectPoint(Vector3 world, out Vector2 viewport)
    {
        var seen = stageCam.Live()?.WorldToViewport(world) ?? Vector3.Zero;
        var inFront = seen is { Z: > 0, IsFinite: true };
        viewport = inFront ? seen : default;
        return inFront;
    }

    /// <summary>A point's place in the logical view; null behind the camera.</summary>
    (float Row, float Col)? Project(Vector3 world) => TryProjectPoint(world, out var seen) ? (seen.Y * VIEW_H, seen.X * VIEW_W) : null;

    (float Row, float Col)? RootProjection() => cloneRoot.Live() is { } clone ? Project(clone.Position) : null;
}
