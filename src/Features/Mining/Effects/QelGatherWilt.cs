/*
 * Shrinks and lowers its object by the square of the elapsed share, so that at half time only a
 * quarter is gone, then destroys it.
 */
namespace Qel;

/// <summary>A plucked herb shrinks into the ground.</summary>
public sealed class QelGatherWilt : Component
{
    const float Seconds = 0.5f, Sinks = 0.1f;

    Vector3 s0, p0;
    float t;

    protected override void OnStarted() => (s0, p0) = (Object.LocalScale, Object.Position);

    protected override void OnFrame()
    {
        t += Clock.Step / Seconds;
        var gone = MathF.Pow(Maths.Clamp01(t), 2);
        Object.LocalScale = s0 * (1 - gone);
        Object.Position = p0 + Vector3.Down * (Sinks * gone);
        if (t >= 1) Object.Destroy();
    }
}
