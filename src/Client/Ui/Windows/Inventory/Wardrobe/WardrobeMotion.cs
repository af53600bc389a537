namespace Qel;

/// <summary>The wardrobe's motion: the light behind the body, and cards that rise into their places. With calm motion nothing moves.</summary>
sealed class WardrobeMotion(Element root)
{
    const float TickMs = 33, RiseStepMs = 16;

    readonly Element rays = root.Need("iv_wd_rays"), bloom = root.Need("iv_wd_bloom"), ring = root.Need("iv_wd_ringspin");
    readonly Dictionary<Element, ScheduledJob> rising = [];
    ScheduledJob? ticking;

    public void Arrive()
    {
        Rest();
        root.Schedule.Once(() => root.Classes.Set("wd--live", root.Classes.Has("wd--on")), 30);
        QelUIFx.Motes(root.Need("iv_wd_fx"), 18, new(1, 0.84f, 0.56f, 0.24f), slowest: 30, fastest: 16);
        if (!CalmMotion.IsOn) ticking = root.Schedule.Every(TickMs, TickFx);
    }

    public void Rest()
    {
        ticking?.Pause();
        root.Classes.Remove("wd--live");
    }

    /// <summary>Lets an element come up from a little below, and then gives it back to the style sheet.</summary>
    public void Rise(Element element, float delayMs, float drop, float ms)
    {
        if (CalmMotion.IsOn) return;
        rising.GetValueOrDefault(element)?.Pause();
        var start = Clock.UnscaledTime * 1000 + delayMs;
        rising[element] = root.Schedule.Every(RiseStepMs, Step);
        Step();

        void Step()
        {
            var left = MathF.Pow(1 - Maths.Clamp01((float)(Clock.UnscaledTime * 1000 - start) / ms), 3);
            element.Style.Opacity = left > 0 ? 1 - left : null;
            element.Style.Translate = left > 0 ? new(0, left * drop) : null;
            if (left <= 0) rising[element].Pause();
        }
    }

    void TickFx()
    {
        var time = Clock.UnscaledTime;
        var breath = (float)Math.Sin(1.25 * time);
        rays.Style.Rotate = (float)(time * 0.85 % 360);
        ring.Style.Rotate = (float)(time * -9 % 360);
        bloom.Style.Scale = Vector2.One * (1 + 0.045f * breath);
        bloom.Style.Opacity = 0.85f + 0.15f * breath;
    }
}
