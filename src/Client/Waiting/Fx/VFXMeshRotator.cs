namespace Selvane;

/// <summary>Turns its object about its own upright.</summary>
public sealed class VFXMeshRotator : Component
{
    /// <summary>In degrees a second.</summary>
    public float rotationSpeedY = 180;

    protected override void OnFrame() => Object.LocalRotation *= Quaternion.About(Vector3.Up, rotationSpeedY * Clock.Step);
}
