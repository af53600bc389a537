namespace Selvane;

/// <summary>An event's own announcements. An empty one leaves it the usual text.</summary>
public sealed class EventAnnouncementOverride
{
    /// <summary>By id, by name or by both.</summary>
    public int eventId;
    public string eventName = "";
    public string startMessage = "", endMessage = "";

    internal bool Matches(GlobalEvent running) => new GlobalEventGate { eventId = eventId, eventName = eventName }.Matches(running);
}
