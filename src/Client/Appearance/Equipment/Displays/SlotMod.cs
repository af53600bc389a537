namespace Selvane;

/// <summary>How a model sits in the two sockets of a slot: held, and put away. Rotations are angles in degrees.</summary>
public sealed class SlotMod
{
    public Vector3 position, rotation, scale = Vector3.One;
    public Vector3 restPosition, restRotation, restScale = Vector3.One;

    public void Seat(SceneObject model, bool atRest)
    {
        model.LocalPosition = atRest ? restPosition : position;
        model.LocalScale = atRest ? restScale : scale;
        model.LocalAngles = atRest ? restRotation : rotation;
    }
}
