using Selvane;

namespace Qel;

/// <summary>The delay of the line and the hour of the world, which the older HUD gives in figures.</summary>
sealed class QelHudStatusModule(Element root) : QelHudModule
{
    const float Every = 0.5f;

    readonly Label ping = root.Need<Label>("older_ping"), clock = root.Need<Label>("older_clock");
    double slowAt;

    protected override void Attach(Wiring wiring) { }

    protected override void Tick(double now)
    {
        if (now < slowAt) return;
        slowAt = now + Every;
        ping.Text = $"{MathF.Round(NetworkAPI.GetLag() * 1000)} ms";
        if (TimeManager.Instance is { } time) clock.Text = $"{time.Hour:00}:{time.Minute:00}";
    }
}
