namespace Qel;

/// <summary>Keeps an effect on the ground below it, wherever it is taken.</summary>
public sealed class GroundFollowingVFX : Component
{
    /// <summary>In metres: it climbs what is no higher.</summary>
    const float ProbeAbove = 1;

    /// <summary>The layers that can be walked on; it does not climb over bodies.</summary>
    const int Ground = ~(1 << Layers.IgnoreRays | 1 << Layers.Targetable);

    public bool followGround = true;

    /// <summary>In metres: the length of the probe, the height above the ground, and the height in the world where there is none.</summary>
    public float groundDetectionDistance = 10, groundOffset = 0.1f, fallbackYPosition;

    protected override void OnFixedStep()
    {
        if (!followGround) return;
        var above = Object.Position + Vector3.Up * ProbeAbove;
        var isOver = Physics.Ray(above, Vector3.Down, out var hit, groundDetectionDistance, Ground, triggers: false);
        Object.Position = above with { Y = isOver ? hit.Point.Y + groundOffset : fallbackYPosition };
    }
}
