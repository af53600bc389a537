namespace Selvane;

/// <summary>Switches objects on for some hours of each world day, such as a market that opens at night.</summary>
public sealed class TimeEventController : ListeningComponent
{
    public SceneObject[] objectsToToggle = [];
    public int activateHour, activateMinute, deactivateHour, deactivateMinute;

    bool? currentlyActive;

    /// <summary>Hours that end before they begin run over midnight.</summary>
    public bool IsOnAt(int hour, int minute)
    {
        var from = activateHour * 60 + activateMinute;
        var until = deactivateHour * 60 + deactivateMinute;
        var now = hour * 60 + minute;
        return until < from ? now >= from || now < until : now >= from && now < until;
    }

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.WORLD_TIME_UPDATE, () =>
    {
        if (TimeManager.Instance is { } time) Switch(IsOnAt(time.Hour, time.Minute));
    });

    protected override void OnStarted() => Switch(false);

    void Switch(bool on)
    {
        if (on == currentlyActive) return;
        currentlyActive = on;
        foreach (var thing in objectsToToggle) thing.Live()?.Active = on;
    }
}
