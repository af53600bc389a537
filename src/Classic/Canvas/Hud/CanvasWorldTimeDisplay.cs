/*
 * Writes the hour and minute of TimeManager with two digits each, as in 07:05, at every
 * WORLD_TIME_UPDATE and once when listening starts, so the labels need not wait for an event.
 */
namespace Selvane;

/// <summary>The hour and the minute of the world.</summary>
public sealed class CanvasWorldTimeDisplay : ListeningComponent
{
    public CanvasLabel? timeText, RichTimeText;

    protected override void OnCreated() => RichTimeText ??= Get<CanvasLabel>();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.WORLD_TIME_UPDATE, UpdateTimeDisplay);
        UpdateTimeDisplay();
    }

    void UpdateTimeDisplay()
    {
        if (TimeManager.Instance is { } time) (timeText, RichTimeText).Write($"{time.Hour:00}:{time.Minute:00}");
    }
}
