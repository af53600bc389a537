using System.Globalization;

namespace Selvane;

/// <summary>Counts down to the beginning and the end of an arena's match, and to the end of a duel.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasTimer : ListeningComponent
{
    const int Minute = 60;

    public CanvasSlider? progress;

    double countdown;
    float total;
    int shown;

    public CanvasLabel? countdownText { get; private set; }

    public void Show() => Get<CanvasGroup>()!.Shown = true;
    public void Hide() => Get<CanvasGroup>()!.Shown = false;

    protected override void OnCreated()
    {
        countdownText = Get<CanvasLabel>();
        Write(0);
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("arena_ready", _ => Show());
        wiring.Reply("arena_countdown", reply => CountFrom(reply.Int("setupLength") / 1000f));
        wiring.Reply("arena_started", reply => CountFrom(reply.Int("timeLeft") / 1000f));
        wiring.Reply("arena_end", _ => Hide());
        wiring.Event(EVENTS.TimerStart, news =>
        {
            if (float.TryParse(news.eventArgs?.FirstOrDefault(), CultureInfo.InvariantCulture, out var seconds)) CountFrom(seconds);
        });
        wiring.Event(EVENTS.TimerStop, () =>
        {
            countdown = 0;
            Hide();
        });
    }

    void CountFrom(float seconds)
    {
        (total, countdown) = (seconds, Clock.Time + seconds);
        Show();
    }

    protected override void OnFrame()
    {
        var left = (float)(countdown - Clock.Time);
        if (left < 0 && Get<CanvasGroup>()!.Shown) Hide();
        Write(left);
    }

    void Write(float left)
    {
        var isRunning = left > 0;
        if (isRunning) progress?.Value = left / total;
        var seconds = isRunning ? (int)left : -1;
        if (seconds == shown) return;
        shown = seconds;
        progress?.Object.Active = isRunning;
        countdownText?.Text = isRunning ? Format(left) : "";
    }

    /// <summary>"2:05", and "59" within the last minute.</summary>
    public static string Format(float left) =>
        (int)left is var seconds && left > Minute ? $"{seconds / Minute}:{seconds % Minute:00}" : $"{seconds}";
}
