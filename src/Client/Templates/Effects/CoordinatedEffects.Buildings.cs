using Selvane;

namespace Qel;

// What players do to their houses.
static partial class CoordinatedEffects
{
    /// <summary>In degrees: a little less than flat against the wall.</summary>
    const float WideOpen = -100;

    [Template(Folder + "DoorOpen")]
    static void DoorOpen(SceneObject root) => Hinge(root, WideOpen, "woodLift");

    [Template(Folder + "DoorClosed")]
    static void DoorClosed(SceneObject root) => Hinge(root, 0, "woodLay");

    /// <summary>A builder points out where the piece goes.</summary>
    [Template(Folder + "PlacePiece")]
    static void PlacePiece(SceneObject root) => Emote(root, "Point");

    static void Hinge(SceneObject root, float angle, string sound) => root.Add<CoordHingeEffect>(hinge =>
    {
        hinge.angle = angle;
        hinge.duration = 0.7f;
        hinge.soundClips = Sounds(sound);
    });
}
