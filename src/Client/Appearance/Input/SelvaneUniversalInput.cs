namespace Selvane;

/// <summary>Sits on the camera: the player walks where the keys point, seen from there, and the camera follows.</summary>
public sealed class SelvaneUniversalInput : SelvaneInputController
{
    const float TurnSpeed = 540;

    readonly FollowingView view = new();

    protected override void OnStarted() => ClientAPI.InputControllerActivated(this);
    protected override void OnDisabled() => view.End();

    public override Vector3 GetPlayerMovement()
    {
        // Who writes does not walk.
        if (ClientAPI.UIHasFocus()) return Vector3.Zero;
        var way = Quaternion.About(Vector3.Up, view.Heading) * Vector3.ClampLength(new(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")), 1);
        if (way != Vector3.Zero && Target.Live() is { } body) body.Rotation = Quaternion.RotateTowards(body.Rotation, Quaternion.Look(way), TurnSpeed * Clock.Step);
        return way;
    }

    public override void RunCameraUpdate()
    {
        if (Target.Live() is not { } body) return;
        view.Follow(body, Object);
        ClientAPI.mouseLook = view.Turns;
    }
}
