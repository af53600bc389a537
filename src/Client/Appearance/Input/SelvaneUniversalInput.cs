namespace Selvane;

/// <summary>Sits on the camera: the player walks where the keys point, seen from there, and the camera follows.</summary>
public sealed class SelvaneUniversalInput : SelvaneInputController
{
    const float TurnSpeed = 540, Nearest = 1.5f, Farthest = 14, LowestPitch = -10, HighestPitch = 70;
    static readonly Vector3 eyes = new(0, 1.75f, 0);

    float heading, pitch = 12, distance = 5.2f;

    protected override void OnStarted() => ClientAPI.InputControllerActivated(this);

    public override Vector3 GetPlayerMovement()
    {
        // Who writes does not walk.
        if (ClientAPI.UIHasFocus()) return Vector3.Zero;
        var way = Quaternion.About(Vector3.Up, heading) * Vector3.ClampLength(new(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")), 1);
        if (way != Vector3.Zero && Target.Live() is { } body) body.Rotation = Quaternion.RotateTowards(body.Rotation, Quaternion.Look(way), TurnSpeed * Clock.Step);
        return way;
    }

    public override void RunCameraUpdate()
    {
        if (Target.Live() is not { } body) return;
        if (Input.IsHeld(Key.Mouse1))
        {
            heading += Input.PointerStep.X * 0.25f;
            pitch = Math.Clamp(pitch - Input.PointerStep.Y * 0.2f, LowestPitch, HighestPitch);
        }
        distance = Math.Clamp(distance * (1 + Input.Wheel.Y * 0.1f), Nearest, Farthest);
        var turn = Quaternion.FromAngles(pitch, heading, 0);
        var from = body.Position + eyes;
        var back = turn * Vector3.Back;
        var room = Physics.Sphere(from, 0.25f, back, out var wall, distance, ~Layers.Mask(body.Layer), triggers: false) ? wall.Distance : distance;
        Object.SetPlace(from + back * room, turn);
    }
}
