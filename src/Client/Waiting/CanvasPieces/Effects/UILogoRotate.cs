namespace Selvane;

/// <summary>Turns its object clockwise on the screen.</summary>
public sealed class UILogoRotate : Component
{
    /// <summary>In degrees a second.</summary>
    public float rotationSpeed = 15;

    protected override void OnFrame() => Object.LocalRotation *= Quaternion.About(Vector3.Forward, -rotationSpeed * Clock.Step);
}
