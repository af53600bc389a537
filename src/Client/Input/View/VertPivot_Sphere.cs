namespace Selvane;

/// <summary>A camera's inner parent, which a finger tilts. No played scene has it: <see cref="SelvaneUniversalInput"/> turns the camera.</summary>
public sealed class VertPivot_Sphere : Component
{
    /// <summary>Up and down, the view is a little slower than sideways.</summary>
    const float TiltShare = 0.8f;

    /// <summary>In degrees a pixel.</summary>
    public float rotationSpeed = 0.35f;
    /// <summary>Each move also turns it about the vertical, as so many pixels would.</summary>
    public float horiSpeed;
    /// <summary>How far it may look down, in degrees.</summary>
    public float minimumTilt = -30, maximumTilt = 30;
    /// <summary>Set by the camera while two fingers zoom.</summary>
    public bool isOnZoom;

    readonly FingerDrag drag = new();
    Quaternion originalRotation;
    /// <summary>How far it looks up, in degrees.</summary>
    float rotationY;

    protected override void OnStarted() => originalRotation = Object.LocalRotation;

    protected override void OnFrame()
    {
        var moved = drag.Read(isOnZoom);
        if (moved == Vector2.Zero) return;
        rotationY = ClampAngle(rotationY + moved.Y * rotationSpeed * TiltShare, -maximumTilt, -minimumTilt);
        Object.LocalRotation = originalRotation * Quaternion.About(Vector3.Left, rotationY);
        Object.Rotation = Quaternion.About(Vector3.Up, rotationSpeed * horiSpeed) * Object.Rotation;
    }

    public static float ClampAngle(float angle, float min, float max)
    {
        if (angle < -360) angle += 360;
        if (angle > 360) angle -= 360;
        return MathF.Min(MathF.Max(angle, min), max);
    }
}
