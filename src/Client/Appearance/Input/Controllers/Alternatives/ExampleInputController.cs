namespace Selvane;

/// <summary>The least that a controller can be, to copy from: the player stands, and the camera is left alone.</summary>
public sealed class ExampleInputController : SelvaneInputController
{
    protected override void OnStarted() => ClientAPI.InputControllerActivated(this);

    public override Vector3 GetPlayerMovement() => Vector3.Zero;
    public override void RunCameraUpdate() { }
}

/// <summary>An empty place for trying keys out.</summary>
public sealed class TempKeyTest : Component;
