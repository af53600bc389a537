namespace Selvane;

/// <summary>Announcements to everybody, one at a time.</summary>
public sealed class CanvasAnnouncementSpecialText : CanvasNotice
{
    string lastmessage = "";

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ANNOUNCEMENT_SPECIAL, news => Announce(news.eventArgs?.FirstOrDefault()));
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT_SPECIAL, reply => Announce(reply.Text("AnnouncementText")));
    }

    /// <summary>Said again while it is still shown, it does not stay longer.</summary>
    void Announce(string? message)
    {
        if (string.IsNullOrEmpty(message) || message == lastmessage && Get<CanvasGroup>()!.Shown) return;
        Show(lastmessage = message);
    }
}
