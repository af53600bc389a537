namespace Qel;

/// <summary>Lets something float: up and down, and slowly around.</summary>
public sealed class QelMineBob : Component
{
    /// <summary>In degrees a second, metres, and radians a second.</summary>
    public float spin = 40, amp = 0.12f, speed = 1.2f;

    Vector3 basePos;
    float phase;

    protected override void OnStarted()
    {
        basePos = Object.Position;
        phase = Chance.Range(0, MathF.Tau);
    }

    protected override void OnFrame()
    {
        Object.Position = basePos + Vector3.Up * (amp * (float)Math.Sin(Clock.Time * speed + phase));
        Object.Turn(Vector3.Up, spin * Clock.Step);
    }
}
