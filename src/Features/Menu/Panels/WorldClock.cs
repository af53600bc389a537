using Selvane;

namespace Qel;

/// <summary>The hour of the world, in the open space between the menu's boards.</summary>
sealed class WorldClock
{
    const float PaintMs = 5000, BlinkMs = 1700;

    readonly Label time, hint;

    public WorldClock(Element root)
    {
        time = root.Need<Label>("mnu_clock");
        hint = root.Need<Label>("mnu_hint");
        QelHudFx.AttachRadialGlow(root.Need("mnu_clockrow"), static () => new(0.776f, 0.439f, 0.22f, 0.3f), aspect: 3.2f, seg: 40);
    }

    public void Opened(Wiring wiring)
    {
        Paint();
        wiring.Every(time, PaintMs, Paint, PaintMs);
        wiring.Every(hint, BlinkMs, Blink, BlinkMs);
    }

    void Paint() => (time.Text, hint.Text) = TimeManager.Instance is { } world
        ? ($"{world.Hour:00}:{world.Minute:00}", "WORLD TIME  ·  " + (IsDay(world) ? "DAY" : "NIGHT"))
        : ("--:--", "WORLD TIME");

    /// <summary>The sky has several days in one of the clock's, and the player sees the sky.</summary>
    static bool IsDay(TimeManager world) => Scenes.FindComponent<OndaraDayNightCycle>()?.IsDaytime ?? world.Hour is >= 6 and <= 17;

    void Blink() => hint.Classes.Set("mnu__hint--dim", !CalmMotion.IsOn && !hint.Classes.Has("mnu__hint--dim"));
}
