namespace Selvane;

/// <summary>
/// A camera's outer parent, which a finger turns about the vertical.
/// No played scene has it: <see cref="SelvaneUniversalInput"/> turns the camera.
/// </summary>
public sealed class HoriPivot : Component
{
    /// <summary>In degrees a pixel.</summary>
    public float rotationSpeed = 0.35f;
    /// <summary>Set by the camera while two fingers zoom.</summary>
    public bool isOnZoom;

    readonly FingerDrag drag = new();

    protected override void OnFrame()
    {
        if (drag.Read(isOnZoom).X is var moved and not 0) Object.Rotation = Quaternion.About(Vector3.Up, moved * rotationSpeed) * Object.Rotation;
    }
}
