/*
 * Moves the sheens by one shared start time, which keeps them in step; Live only sets a class,
 * which the next Tick reads.
 */
namespace Qel;

/// <summary>A light that sweeps over the buttons which are worth pressing, all in the same beat.</summary>
sealed class Glimmer(Element[] sheens)
{
    public const float TickMs = 33;
    const double PeriodSeconds = 3.6, SweepSeconds = 0.95;
    const float UsualWidth = 380, Strength = 0.7f;
    const string LiveClass = "sheen--live";

    readonly double start = Clock.UnscaledTime;

    public static void Live(Element sheen, bool on) => sheen.Classes.Set(LiveClass, on);

    public void Tick()
    {
        // Grows from 0 to about 3.79 in each period. The light shows from 0.12 to 0.88, about 0.11
        // to 0.84 seconds in, and travels from -0.276 to 0.826 of the width.
        var share = (float)((Clock.UnscaledTime - start) % PeriodSeconds / SweepSeconds);
        var isSweeping = share is >= 0.12f and <= 0.88f && !CalmMotion.IsOn;
        foreach (var sheen in sheens)
        {
            var shows = isSweeping && sheen.Classes.Has(LiveClass);
            sheen.Style.Opacity = shows ? Strength : 0;
            if (!shows) continue;
            var width = sheen.Parent?.Resolved.Width is > 0 and var laidOut ? laidOut : UsualWidth;
            sheen.Style.Translate = new((share * 1.45f - 0.45f) * width, 0);
        }
    }
}
