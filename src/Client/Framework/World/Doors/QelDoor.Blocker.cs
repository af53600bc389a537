using Selvane;

namespace Qel;

// The solid box that stands in the passage until the door is open. It is as large as the closed model.
public sealed partial class QelDoor
{
    public const string BlockerName = "QEL Door Blocker";

    /// <summary>Where the closed pose is known from: the bounds of the mesh, the first frame of the closed clip, or the template.</summary>
    enum PoseKind { None, Union, Gpu, Install }

    public float blockerMinThickness = 0.4f;
    /// <summary>A template may give the closed pose itself, in the model's space.</summary>
    public bool closedPoseValid;
    public Vector3 closedPoseMin, closedPoseMax;

    BoxCollider? blocker;
    Mover? controller;
    bool blockOn = true;
    PoseKind poseKind;
    Bounds pose;

    bool HasBlockerBox => blocker.Live() is { } box && box.Size != Vector3.Zero;

    int ClosedRow => (idleClip ?? openClip) is { } closed ? ClipNamed(closed).start : -1;

    void EnsureBlocker()
    {
        blocker = blocker.Live() ?? MakeBlocker();
        ResolvePose();
        if (poseKind != PoseKind.None && vat is not null) SizeBlocker(blocker, vat.Object);

        var blocked = !IsOpen;
        blocker.Enabled = blocked && poseKind != PoseKind.None;
        if (blocked != blockOn) controller?.Enabled = blocked;
        blockOn = blocked;
        if (blocker.Enabled && controller is { Enabled: true }) Physics.Ignore(blocker, controller);
    }

    BoxCollider MakeBlocker()
    {
        var holder = Object.Child(BlockerName);
        holder.Layer = Object.Layer;
        holder.Tag = InteractWithObject.Tag;
        var box = holder.GetOrAdd<BoxCollider>();
        box.IsTrigger = false;
        box.Enabled = false;
        return box;
    }

    void ResolvePose()
    {
        if (poseKind == PoseKind.Install) return;
        if (closedPoseValid && closedPoseMax.X > closedPoseMin.X)
            (poseKind, pose) = (PoseKind.Install, Bounds.FromCorners(closedPoseMin, closedPoseMax));
        else if (poseKind == PoseKind.None && vat?.Get<MeshRenderer>()?.Mesh is { } mesh)
            (poseKind, pose) = vat.BoundsAt(ClosedRow) is { } frame ? (PoseKind.Gpu, frame) : (PoseKind.Union, mesh.Bounds);
    }

    /// <summary>Fits the blocker to the model, but not while that sinks: the passage stays where it is.</summary>
    void SizeBlocker(BoxCollider box, SceneObject model)
    {
        if (sinkBase is not null) return;
        var inDoor = pose.Transformed(Object.ToWorld.Inverse * model.ToWorld);
        var size = Vector3.Max(inDoor.Size, Vector3.One * blockerMinThickness);
        // Each new size builds the collider anew.
        if (box.Centre != inDoor.Centre || box.Size != size) (box.Centre, box.Size) = (inDoor.Centre, size);
    }
}
