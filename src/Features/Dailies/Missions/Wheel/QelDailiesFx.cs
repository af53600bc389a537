namespace Qel;

/// <summary>Plays a sheet of frames by moving an element's background, which its style sheet has set.</summary>
public sealed class QelDailiesFx(int cols, int rows, int count, float fps, bool loop)
{
    const float FastestTickMs = 16;

    public static readonly QelDailiesFx ChestAura = new(8, 4, 32, fps: 8, loop: true);
    public static readonly QelDailiesFx SpinGlint = new(8, 8, 64, fps: 16, loop: true);
    public static readonly QelDailiesFx RewardReveal = new(6, 4, 24, fps: 24, loop: false);

    /// <summary>The frame follows the clock, so a slow machine skips frames. Null when nothing moves.</summary>
    /// <param name="onDone">For an effect that plays once.</param>
    public ScheduledJob? Play(Element? element, Action? onDone = null)
    {
        if (element is null) return null;
        if (CalmMotion.IsOn && !loop)
        {
            End();
            return null;
        }
        Still(element);
        if (CalmMotion.IsOn) return null;

        var start = Clock.UnscaledTime;
        ScheduledJob? ticking = null;
        return ticking = element.Schedule.Every(loop ? MathF.Max(FastestTickMs, MathF.Floor(1000 / fps)) : FastestTickMs, () =>
        {
            var frame = (int)((Clock.UnscaledTime - start) * fps);
            if (loop || frame < count)
            {
                Place(element, frame % count);
                return;
            }
            ticking!.Pause();
            End();
        });

        void End()
        {
            element.Displayed = false;
            onDone?.Invoke();
        }
    }

    public void Still(Element? element)
    {
        if (element is null) return;
        // In shares of the element, so that the sheet fits whatever size the element has or gets.
        element.Style.BackgroundSize = BackgroundSize.Of(Length.Percent(cols * 100), Length.Percent(rows * 100));
        Place(element, 0);
        element.Displayed = true;
    }

    void Place(Element element, int frame) => element.Style.BackgroundPosition = new(Share(frame % cols, cols), Share(frame / cols, rows));

    static Length Share(int place, int places) => Length.Percent(places > 1 ? 100f * place / (places - 1) : 0);
}
