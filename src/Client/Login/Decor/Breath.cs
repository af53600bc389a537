namespace Qel;

/// <summary>The time by which ornaments turn and breathe.</summary>
static class Breath
{
    /// <summary>How often they are moved.</summary>
    public const float TickMs = 33;

    /// <summary>In seconds. It stands still for those who asked for less motion.</summary>
    public static float Now => CalmMotion.IsOn ? 0 : (float)Clock.UnscaledTime;

    /// <summary>A sine between 0 and 1.</summary>
    public static float Swell(float angle) => 0.5f + 0.5f * MathF.Sin(angle);

    /// <summary>Moves an ornament for as long as it is seen; it is told the seconds since this call.</summary>
    public static void Move(Element ornament, Action<float> move)
    {
        var start = Clock.UnscaledTime;
        ornament.Schedule.Every(TickMs, () =>
        {
            if (ornament.IsShown && !CalmMotion.IsOn) move((float)(Clock.UnscaledTime - start));
        });
    }
}
