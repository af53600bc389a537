namespace Selvane;

/// <summary>Puts a body back to its parent, at rest, each time that it is switched on.</summary>
public sealed class ResetRigidbody : Component
{
    public Body? targetRigidbody;

    protected override void OnEnabled()
    {
        if (targetRigidbody.Live() is not { Object.Parent: { } parent } body) return;
        body.Object.SetPlace(parent.Position, parent.Rotation);
        body.Velocity = Vector3.Zero;
        body.Spin = Vector3.Zero;
    }
}
