using Qel;

namespace Selvane;

/// <summary>
/// A way to play for scenes that want no walking by clicks: keys and stick move the player, and the camera stands behind the head,
/// or in it where there is no room. Under a <see cref="HoriPivot"/> and a <see cref="VertPivot_Sphere"/>, a finger turns it.
/// No played scene has it: <see cref="SelvaneUniversalInput"/> is what players steer with.
/// </summary>
public sealed partial class Selvane3rdPersonInput : SteeringInputController
{
    /// <summary>How briskly the player turns to where the stick points.</summary>
    public float rotationSpeed = 15;
    public bool _canRun = true, _canRoate = true, rootMotion = true;

    /// <summary>For whoever wants to add walking by clicks; the controller itself reads none.</summary>
    public readonly PointAndClick clicks = new();

    protected override void OnStarted()
    {
        base.OnStarted();
        if (cameraFirstPerson) cameraMaxDist = cameraMinDist = cameraDist = 0;
        cameraTargetOffset = Vector3.Up * headHeightAbovePlayerOrigin;
        Object.LocalRotation = Quaternion.Identity;
        var targeting = Object.GetOrAdd<VySoftTargeting>();
        targeting.S3PI = this;
        targeting.Initiate();
    }

    public override Vector3 GetPlayerMovement()
    {
        if (QelSafeClient.Player is not { } player || Target is not { } body) return Vector3.Zero;
        TrackButtons();
        JumpOnKey(player);
        HandleImmediateKeys(player, new(_canRun, _canRoate, rootMotion, rotationSpeed * 3));
        movingBack = playerAccel.Z < -0.2f;
        TellBody(player, "MovingBack", movingBack);
        return WayOfKeys(body);
    }
}
