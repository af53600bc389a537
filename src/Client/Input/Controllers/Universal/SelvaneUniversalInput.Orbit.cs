using Qel;

namespace Selvane;

// How the player turns and zooms the view.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>In metres, whatever the settings allow.</summary>
    const float ClosestZoom = 0.4f;
    /// <summary>A finger that moves by ten pixels turns the view as far as one unit of the mouse's axes does.</summary>
    const float AxisPerPixel = 0.1f;

    readonly FingerDrag drag = new();

    /// <summary>How far away the player wants the camera, in metres.</summary>
    public float cameraDist { get; set; } = 5;

    /// <summary>In degrees from 0 to 360. Limits below 0 are none.</summary>
    public float CameraYaw
    {
        get => Maths.Repeat(HorizontalPivot.LocalAngles.Y, 360);
        set
        {
            var (least, most) = (View.minYaw, View.maxYaw);
            if (least > -1 && value < least && (least > 180 && value > 180 || least < 90)) value = least;
            if (most > -1 && value > most && value < 180) value = most;
            HorizontalPivot.LocalAngles = HorizontalPivot.LocalAngles with { Y = value };
        }
    }

    /// <summary>How far the view looks down, in degrees from 0 to 360.</summary>
    public float CameraPitch
    {
        get => Maths.Repeat(VerticalPivot.LocalAngles.X, 360);
        set
        {
            var pitch = MathF.Min(MathF.Max(Maths.DeltaAngle(0, value), View.minPitch), View.maxPitch);
            VerticalPivot.LocalAngles = VerticalPivot.LocalAngles with { X = pitch };
        }
    }

    public override bool IsMouseLook()
    {
        if (CameraSettings is null) LoadSettings();
        return View.mouseLookLocked;
    }

    public override void ApplyMouseToCamera(float x, float y)
    {
        if (CameraGrabbed || SelvaneUiSystem.IsOverUiWindow()) return;
        if (View.allowRotateYaw) CameraYaw += x * MouseVelocity * 100;
        if (View.allowChangePitch) CameraPitch = PitchAfter(CameraPitch, y);
    }

    void UpdateCamera()
    {
        FollowMouse();
        // In a window it would keep the player from the title bar and from other programs.
        if (!CameraGrabbed && !IsMouseLook() && !QelDesktopMode.On) Cursor.Confined = Window.IsFullScreen;
        if (MouseSteers(View.mouseLookLocked || View.cameraFollowMouse, View.blockFollowMouseWhenWindowOpened)) KeepIdealAngles();
        pinch.HandleTouch();
        FollowFinger();
        FollowJourney();
        Zoom();
    }

    void KeepIdealAngles()
    {
        if (!View.allowRotateYaw) CameraYaw = View.idealYaw;
        if (!View.allowChangePitch) CameraPitch = View.idealPitch;
        SelvaneLogger.LogTraceMessage($"Setting playerYaw to: {PlayerYaw} with cameraYaw: {CameraYaw}");
    }

    void FollowFinger()
    {
        if (SelvaneUiSystem.IsOverUiWindow())
        {
            drag.LetGo();
            return;
        }
        var moved = drag.Read(pinch.isOnZoom) * (AxisPerPixel * MouseVelocity * 100);
        if (moved == Vector2.Zero || CameraGrabbed) return;
        if (View.allowRotateYaw) CameraYaw += moved.X;
        if (View.allowChangePitch) CameraPitch -= moved.Y;
    }

    void Zoom()
    {
        if (View.allowZoom && !MouseWheelDisabled && !mouseOverUI && !SelvaneUiSystem.IsOverUiWindow())
            cameraDist += GetZoomValue() * View.zoomChange.At(cameraDist / View.cameraMaxDist) * MouseWheelVelocity * 10;
        cameraDist = MathF.Max(MathF.Min(cameraDist, View.cameraMaxDist), MathF.Max(View.cameraMinDist, ClosestZoom));
    }
}
