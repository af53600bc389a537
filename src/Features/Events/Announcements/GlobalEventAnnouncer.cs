namespace Selvane;

/// <summary>Announces each global event that begins after the player has come and, where it is told how, each that ends.</summary>
[Service]
public sealed class GlobalEventAnnouncer : ListeningComponent
{
    /// <summary>"{name}" stands for the event's name. An empty text announces nothing.</summary>
    public string defaultStartTemplate = "{name} has started!", defaultEndTemplate = "";
    public List<EventAnnouncementOverride> overrides = [];

    /// <summary>Null until the first list, of which nothing is news.</summary>
    Dictionary<int, string>? previouslyActive;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GLOABL_EVENTS_UPDATE, Compare);
        wiring.StayEnded(() => previouslyActive = null);
    }

    void Compare()
    {
        if (SelvaneGlobalEvents.Instance is not { } running) return;
        var active = new Dictionary<int, string>();
        foreach (var one in running.List) active[one.id] = one.name;
        if (previouslyActive is { } before)
        {
            foreach (var (id, name) in active)
                if (!before.ContainsKey(id)) Dispatch(TextFor(id, name, static own => own.startMessage, defaultStartTemplate), name);
            foreach (var (id, name) in before)
                if (!active.ContainsKey(id)) Dispatch(TextFor(id, name, static own => own.endMessage, defaultEndTemplate), name);
        }
        previouslyActive = active;
    }

    string TextFor(int id, string name, Func<EventAnnouncementOverride, string> pick, string otherwise) =>
        overrides.Find(own => own.Matches(new(id, name, ""))) is { } own && pick(own) is { Length: > 0 } text ? text : otherwise;

    static void Dispatch(string template, string eventName)
    {
        if (template.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ADMIN_MESSAGE, template.Replace("{name}", eventName));
    }
}
