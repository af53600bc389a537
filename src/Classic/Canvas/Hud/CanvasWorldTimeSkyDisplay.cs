namespace Selvane;

/// <summary>The date, the time and the weather, as the sky has them. No played scene has it.</summary>
public sealed class CanvasWorldTimeSkyDisplay : ListeningComponent
{
    public CanvasLabel? timeText, RichTimeText;

    protected override void OnCreated() => RichTimeText ??= Get<CanvasLabel>();

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.WORLD_TIME_UPDATE_SKY, news =>
    {
        if (news.eventArgs is [var minute, var hour, var day, var month, var year, var weather, ..])
            (timeText, RichTimeText).Write($"{year}-{month}-{day} {hour}:{minute} {weather}");
    });
}
