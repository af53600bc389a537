namespace Qel;

/// <summary>Sits on the player's body, and remembers the wall that it last bumped into.</summary>
public sealed class OndaraObstructionSensor : Component
{
    public const double Never = -999;

    public Vector3 Point { get; private set; }
    /// <summary>Unscaled.</summary>
    public double Time { get; private set; } = Never;

    protected override void OnEnabled() => Get<Mover>()?.Touched += OnTouched;

    protected override void OnDisabled() => Get<Mover>()?.Touched -= OnTouched;

    void OnTouched(Hit hit)
    {
        if (OndaraBodyProbe.IsWall(hit.Normal)) (Point, Time) = (hit.Point, Clock.UnscaledTime);
    }
}
