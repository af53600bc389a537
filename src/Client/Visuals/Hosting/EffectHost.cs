namespace Qel;

/// <summary>Gives a static service of effects its turn, and a place for its routines. It lasts as long as the game runs.</summary>
public sealed class EffectHost : Component
{
    Action? tick;
    Action<Exception>? failed;
    float period;
    double next;

    /// <summary>For routines alone.</summary>
    public static EffectHost Start(string name) => Scenes.Kept.Add(name, static root => root.Add<EffectHost>()).Get<EffectHost>()!;

    /// <param name="period">Seconds between two ticks, also in a pause; 0 for every frame.</param>
    /// <param name="failed">Hears of a tick that failed. The next one comes all the same.</param>
    public static EffectHost Start(string name, float period, Action tick, Action<Exception> failed)
    {
        var host = Start(name);
        host.period = period;
        host.tick = tick;
        host.failed = failed;
        return host;
    }

    protected override void OnFrame()
    {
        if (tick is null || Clock.UnscaledTime < next) return;
        next = Clock.UnscaledTime + period;
        try
        {
            tick();
        }
        catch (Exception failure)
        {
            failed!(failure);
        }
    }
}
