namespace Selvane;

/// <summary>Sits on the camera: the player walks where the keys point, seen from there, and the camera follows.</summary>
public sealed class SelvaneUniversalInput : SelvaneInputController
{
    readonly FollowingView view = new();

    protected override void OnStarted() => ClientAPI.InputControllerActivated(this);
    protected override void OnDisabled() => view.End();

    public override Vector3 GetPlayerMovement()
    {
        // Who writes does not walk.
        return !ClientAPI.UIHasFocus() && Target.Live() is { } body ? Steering.Steer(body, view.Way(body)) : Vector3.Zero;
    }

    public override void RunCameraUpdate()
    {
        if (Target.Live() is not { } body) return;
        view.Follow(body, Object);
        ClientAPI.mouseLook = view.Turns;
    }
}
