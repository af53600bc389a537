namespace Selvane;

/// <summary>Counts down to the beginning and the end of an arena's match, and to the end of a duel.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasTimer : ListeningComponent
{
    public CanvasSlider? progress;

    FightClock clock = null!;
    int shown = -1;

    public CanvasLabel? countdownText { get; private set; }

    protected override void OnCreated() => countdownText = Get<CanvasLabel>();

    protected override void Listen(Wiring wiring)
    {
        clock = new(wiring);
        Get<CanvasGroup>()!.Shown = false;
    }

    protected override void OnFrame()
    {
        var isRunning = clock.Left > 0;
        Get<CanvasGroup>()!.Shown = isRunning;
        if (isRunning) progress?.Value = clock.Left / clock.Total;
        if ((int)clock.Left == shown) return;
        shown = (int)clock.Left;
        countdownText?.Text = clock.Text;
    }
}
