using Qel;

namespace Selvane;

// The camera keeps its direction, and is set back along it from the player's head.
public sealed partial class Selvane3rdPersonInput
{
    public bool mouseLookLocked, cameraFollowMouse;
    public bool blockFollowMouseWhenWindowOpened = true;

    /// <summary>Set at the start, it keeps the camera in the head; afterwards it tells whether it is there.</summary>
    public bool cameraFirstPerson;
    /// <summary>While set, the camera stays at <see cref="cameraPosition"/>.</summary>
    public bool cameraFree;
    public Vector3 cameraPosition;

    // In metres.
    public float cameraDist = 5, cameraMaxDist = 20, cameraMinDist, zoomCameraDist = 5;
    public float minThirdPersonDistance = 1, headHeightAbovePlayerOrigin = 1.8f;
    /// <summary>Moves the camera aside after it has aimed, in its own frame.</summary>
    public Vector3 cameraTargetCenterOffset;

    /// <summary>In degrees from 0 to 360: by default, 85 down and 85 up.</summary>
    public float maxPitch = 85, minPitch = 275;
    public int obstacleLayers, groundLayers = 1 << Layers.CameraObstacles;

    Vector3 cameraTargetOffset;

    /// <summary>The pitch that the mouse last asked for.</summary>
    public float idealPitch { get; private set; } = 20;

    public float CameraYaw
    {
        get => Maths.Repeat(Object.Angles.Y, 360);
        set => Object.Angles = Object.Angles with { Y = value };
    }

    public float CameraPitch
    {
        get => Maths.Repeat(Object.Angles.X, 360);
        set
        {
            if (value < minPitch && (value > 180 && minPitch > 180 || minPitch < 90)) value = minPitch;
            if (value < 180 && value > maxPitch) value = maxPitch;
            Object.Angles = Object.Angles with { X = value };
        }
    }

    public override bool IsMouseLook() => mouseLookLocked;

    public override void ApplyMouseToCamera(float x, float y)
    {
        if (CameraGrabbed) return;
        CameraYaw += MouseVelocity * x * Maths.Degrees;
        CameraPitch = idealPitch = PitchAfter(CameraPitch, y) % 360;
    }

    public override void RunCameraUpdate()
    {
        if (Target is not { } body) return;
        UpdateCamera();
        SelvaneLogger.LogTraceMessage($"Camera rotation1 :{Object.Rotation}");
        if (CameraGrabbed) bodyOutOfView.Show();
        else if (cameraFree) (Object.Position, cameraDist) = (cameraPosition, Vector3.Distance(body.Position, cameraPosition));
        else Place(body);
        SelvaneLogger.LogTraceMessage($"Camera rotation2 :{Object.Rotation}");
    }

    void UpdateCamera()
    {
        FollowMouse();
        if (MouseSteers(mouseLookLocked || cameraFollowMouse, blockFollowMouseWhenWindowOpened))
            SelvaneLogger.LogTraceMessage($"Setting playerYaw to: {PlayerYaw} with cameraYaw: {CameraYaw}");
        pinch.HandleTouch();
        Object.Parent?.Get<VertPivot_Sphere>()?.isOnZoom = pinch.isOnZoom;
        Object.Parent?.Parent?.Get<HoriPivot>()?.isOnZoom = pinch.isOnZoom;
        if (!mouseOverUI && !MouseWheelDisabled) cameraDist += MathF.Max(cameraDist, 0.1f) * MouseWheelVelocity * GetZoomValue();
        cameraDist = MathF.Max(MathF.Min(MathF.Max(cameraDist, 0), cameraMaxDist), cameraMinDist);
    }

    void Place(SceneObject body)
    {
        var head = body.Position + body.Rotation * cameraTargetOffset;
        var back = -Object.Forward;
        var room = CameraRoom.FindAcceptableCameraPosition(head, back, ZoomActive ? zoomCameraDist : cameraDist, obstacleLayers | groundLayers);
        cameraFirstPerson = room < minThirdPersonDistance;
        Object.Position = cameraFirstPerson ? head : head + back * room + Object.Rotation * cameraTargetCenterOffset;
        Object.LocalPosition += shake.Step();
        bodyOutOfView.Follow(QelSafeClient.Player?.SceneObject, cameraFirstPerson ? 0 : room);
    }
}
