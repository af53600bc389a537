using Qel;

namespace Selvane;

/// <summary>Looks down on the player for a minimap, and turns with the view if it is to.</summary>
public sealed class MinimapCamera : Component
{
    /// <summary>Of the world, not above the player.</summary>
    public float height = 20;
    /// <summary>How briskly it follows and turns, in shares of the way that is left, a second.</summary>
    public float smoothSpeed = 5, rotationSpeed = 8;
    public bool rotateWithCamera = true, smoothRotation = true;

    protected override void OnLateFrame()
    {
        if (QelSafeClient.Player?.SceneObject.Live() is not { } player) return;
        Object.Position = Vector3.Lerp(Object.Position, player.Position with { Y = height }, Maths.Clamp01(smoothSpeed * Clock.Step));
        if (!rotateWithCamera || Camera.Main?.Object is not { } view) return;
        var angles = Object.Angles;
        Object.Angles = angles with { Y = Maths.LerpAngle(angles.Y, view.Angles.Y, smoothRotation ? rotationSpeed * Clock.Step : 1) };
    }
}
