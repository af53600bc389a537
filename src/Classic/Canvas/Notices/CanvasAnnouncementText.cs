/*
 * Turns announcements and harvests into lines that vanish after displayTime. Listen passes both to
 * Show, which adds a line or reuses the oldest, and OnFrame removes lines as they expire. Both
 * rely on activeAnnouncements running from oldest to newest.
 */
using Qel;

namespace Selvane;

/// <summary>The last few announcements, the newest below. What is harvested is announced as well.</summary>
public sealed class CanvasAnnouncementText : ListeningComponent
{
    const int MostLines = 5;
    const float SecondsBetweenLikes = 0.5f;

    sealed record AnnouncementTextInfo(CanvasLabel Label)
    {
        public double EndTime { get; set; }
    }

    readonly List<AnnouncementTextInfo> activeAnnouncements = [];

    /// <summary>Each line is a copy of it.</summary>
    public CanvasLabel linePrefab = null!;

    /// <summary>In seconds.</summary>
    public float displayTime = 3;

    string lastmessage = "";
    double lasttime = double.NegativeInfinity;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ANNOUNCEMENT, news => Show(news.eventArgs?.FirstOrDefault()));
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT, reply => Show(reply.Text("AnnouncementText")));
        wiring.Event(EVENTS.INVENTORY_EVENT, news =>
        {
            // An id that is no number, or that the inventory does not know, announces nothing.
            if (news.eventArgs is ["ItemHarvested", var template, var count, ..] && int.TryParse(template, out var id)
                && Inventory.Instance?.GetItemByTemplateID(id) is { } item)
                Show($"{Translations.Say("Received")} {SelvaneInventoryItem.Translate(item.name)} x{count}");
        });
    }

    protected override void OnFrame()
    {
        // Looks at the first line alone, so at most one goes per frame.
        if (activeAnnouncements is not [var oldest, ..] || oldest.EndTime >= Clock.Time) return;
        oldest.Label.Object.Destroy();
        activeAnnouncements.RemoveAt(0);
    }

    /// <summary>A sixth takes the line of the oldest.</summary>
    void Show(string? message)
    {
        // A dropped repeat leaves lasttime alone: of the same message at 0, 0.3 and 0.6 seconds,
        // the first and the last are shown.
        if (string.IsNullOrEmpty(message) || message == lastmessage && Clock.Time < lasttime + SecondsBetweenLikes) return;
        lastmessage = message;
        lasttime = Clock.Time;
        var line = activeAnnouncements.Count < MostLines ? new(linePrefab.Object.Copy(Object).Get<CanvasLabel>()!) : activeAnnouncements[0];
        // Moves a reused line to the end; for a new one it finds nothing to remove.
        activeAnnouncements.Remove(line);
        activeAnnouncements.Add(line);
        line.EndTime = Clock.Time + displayTime;
        line.Label.Plain = QelLocalize.T(message);
        // Keeps the order of the labels like that of the list, since a reused one stood first.
        line.Label.Object.Index = int.MaxValue;
    }
}
