/*
 * Each tick reads the remaining share and has the layer repainted, which brings up the veil unless
 * the timer takes its place.
 */
namespace Qel;

/// <summary>Follows one cooldown, and does nothing while there is none.</summary>
sealed class CooldownSweep(Element layer, Func<float>? remaining01)
{
    bool live;

    public required CooldownVeil Veil { get; init; }
    public TimerSeal? Timer { get; init; }
    public CooldownNumerals? Numerals { get; init; }

    bool ShowsTimer => Timer is not null && QelHudFx.OndaraTimer;
    float Remaining => Maths.Clamp01(remaining01?.Invoke() ?? 0);

    public void Tick()
    {
        var remaining = Remaining;
        var running = remaining > Cooldowns.Rested;
        // The first tick after the end still gets through, because live is true: it wipes the veil
        // and passes false to timer and numerals.
        if (!running && !live) return;
        live = running;
        layer.Repaint();
        Timer?.Show(running && ShowsTimer, remaining);
        Numerals?.Show(running && (!ShowsTimer || QelHudFx.OndaraTimerNumerals));
    }

    public void Paint(Brush brush, Rect area)
    {
        if (!ShowsTimer) Veil.Paint(brush, area, Remaining);
    }
}
