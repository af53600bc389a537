using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The frame rate, the delay of the line and the hour of the world, which the older HUD always gives.</summary>
sealed class QelHudStatusModule(QelHudContext hud) : QelHudModule
{
    const float Every = 0.5f, ShortestFrame = 0.0001f;

    readonly Label fps = hud.L("OfficialWindow/Status_LagAndFPS/FPS"), ping = hud.L("OfficialWindow/Status_LagAndFPS/LTE/Text (IGL)");
    readonly Label clock = hud.L("MainMenu/WorldTime/Text");
    double slowAt;

    protected override void Attach(Wiring wiring) { }

    protected override void Tick(double now)
    {
        if (now < slowAt) return;
        slowAt = now + Every;
        fps.Text = string.Create(CultureInfo.InvariantCulture, $"{1 / MathF.Max(Clock.UnscaledStep, ShortestFrame):F1} FPS");
        ping.Text = $"{MathF.Round(NetworkAPI.GetLag() * 1000)} ms";
        if (TimeManager.Instance is { } time) clock.Text = $"{time.Hour:00}:{time.Minute:00}";
    }
}
