namespace Selvane;

/// <summary>Lets a body fall by a gravity of its own.</summary>
public sealed class ApplyGravity : Component
{
    /// <summary>In metres a second squared.</summary>
    public static float globalGravity = -9.81f;

    public Body? targetRigidbody;
    public float gravityScale = 1;

    protected override void OnEnabled() => targetRigidbody.Live()?.HasGravity = false;

    protected override void OnFixedStep()
    {
        if (targetRigidbody.Live() is { } body) body.Velocity += Vector3.Up * (globalGravity * gravityScale * Clock.FixedStep);
    }
}
