namespace Selvane;

// The camera looks down on the player: from a fixed side, or from where the right button has turned it.
public sealed partial class ClickToMoveInputController
{
    // In metres.
    public float minDistance = 5, maxDistance = 20, distance = 10, height = 8;
    public float MouseWheelVelocity = -1;
    /// <summary>In radians for each unit of the mouse's axis.</summary>
    public float MouseVelocity = 0.035f;
    public bool allowRotate;
    /// <summary>Where a camera looks that cannot be turned.</summary>
    public Vector3 cameraRotation = Vector3.Forward;
    /// <summary>In degrees.</summary>
    public float idealPitch = 35;
    public int obstacleLayers = 1 << Layers.Default, groundLayers = 1 << Layers.Default;

    public readonly CameraShake shake = new();

    bool orbits;

    public float CameraYaw
    {
        get => Maths.Repeat(Object.Angles.Y, 360);
        set => Object.Angles = Object.Angles with { Y = value };
    }

    public float CameraPitch
    {
        get => Maths.Repeat(Object.Angles.X, 360);
        set => Object.Angles = Object.Angles with { X = value };
    }

    /// <summary>A turn of the wheel that would leave the limits is refused whole.</summary>
    void Zoom()
    {
        var change = MathF.Max(distance, 0.1f) * MouseWheelVelocity * Controls.Scroll;
        if (IsAllowed(distance) && IsAllowed(distance + change)) (distance, height) = (distance + change, height + change);

        bool IsAllowed(float away) => away >= minDistance && away <= maxDistance;
    }

    public void ApplyMouseToCamera(float x, float y) => CameraYaw += MouseVelocity * x * Maths.Degrees;

    public override void RunCameraUpdate()
    {
        if (Target is not { } body) return;
        orbits = Controls.RightClicked && (orbits || Controls.RightClickWasPressed && !SelvaneCursor.PointsAtUI);
        if (allowRotate) Orbit(body);
        else Object.Position = (body.Position - cameraRotation * distance) with { Y = body.Position.Y + height };
        Object.LookAt(body.Position);
    }

    void Orbit(SceneObject body)
    {
        if (orbits) ApplyMouseToCamera(Controls.PointerDelta.X, Controls.PointerDelta.Y);
        CameraPitch = idealPitch;
        var centre = body.Position + body.Up * (height / 2);
        var back = -Object.Forward;
        Object.Position = centre + back * CameraRoom.FindAcceptableCameraPosition(centre, back, distance, obstacleLayers | groundLayers);
        Object.LocalPosition += shake.Step();
    }
}
