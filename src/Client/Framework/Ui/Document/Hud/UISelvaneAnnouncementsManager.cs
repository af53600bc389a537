/*
 * Puts short-lived lines of text into one holder on the screen. Listen finds the holder and ties
 * events, server replies and error sources to the public methods, each of which gives Show a style
 * class and a lifetime in seconds. Show adds the label, keeps the holder small and schedules the
 * label's removal. The holder is set in Listen, so no message with text can be shown before that
 * has run.
 */
using Qel;

namespace Selvane;

/// <summary>Lines that tell the player something and leave by themselves, each after the time of its kind.</summary>
public sealed class UISelvaneAnnouncementsManager : ListeningComponent
{
    /// <summary>A key that is pressed again and again brings as many refusals.</summary>
    const int MostAtOnce = 6;
    const int MostLetters = 240;

    Element uiMessageHolder = null!;

    public void ShowAdminMessage(string message) => Show("admin-message", 5, message);
    public void ShowErrorMessage(string message) => Show("error-message", 2, message);
    public void ShowAnnouncementMessage(string message) => Show("announcement-message", 3.5f, QelLocalize.T(message));
    public void ShowPvpMessage(string message) => Show("pvp-message", 5, message);

    /// <summary>Leaves at once when the world's own banner names the place, which is larger.</summary>
    public void ShowRegionMessage(string message)
    {
        if (Show("region-message", 1.5f, message) is not { } label) return;
        // Asked repeatedly, not once, so that a banner which begins after the label was added
        // still removes it.
        label.Schedule.Every(0, () =>
        {
            if (QelZoneDirector.Live is { IsAnnouncing: true }) label.RemoveFromParent();
        });
    }

    protected override void Listen(Wiring wiring)
    {
        uiMessageHolder = Get<Document>()!.Root!.Need("message-holder");
        Lanes.Open(uiMessageHolder, LaneRank.Refusal);
        ErrorSources.Listen(wiring, (_, text) => ShowErrorMessage(text ?? ""));
        Hear(EVENTS.ADMIN_MESSAGE, ShowAdminMessage);
        Hear(EVENTS.REGION_MESSAGE, ShowRegionMessage);
        Hear(EVENTS.ANNOUNCEMENT, ShowAnnouncementMessage);
        Hear(EVENTS.ANNOUNCEMENT_SPECIAL, ShowAnnouncementMessage);
        Hear(EVENTS.PVP_MESSAGE, ShowPvpMessage);
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT, Announce);
        wiring.Reply(EXT_MSGS.ANNOUNCEMENT_SPECIAL, Announce);

        // An event without arguments gives an empty text, which Show drops.
        void Hear(string name, Action<string> show) => wiring.Event(name, happened => show(happened.eventArgs?.FirstOrDefault() ?? ""));
        void Announce(ReplyReader reply) => ShowAnnouncementMessage(reply.Text("AnnouncementText"));
    }

    /// <summary>Null when there is nothing to say.</summary>
    Label? Show(string kind, float seconds, string message)
    {
        if (message.Length == 0) return null;
        var text = Translations.Say(message);
        // The limit applies to the translated text: 300 letters become the first 240 and an
        // ellipsis.
        var label = new Label { Plain = text.Length > MostLetters ? text[..MostLetters] + "…" : text, Classes = { kind, Lanes.Mark }, IgnoresPointer = true };
        uiMessageHolder.Add(label);
        // Each call adds one label, so taking one away is enough: a seventh child pushes out the
        // first.
        if (uiMessageHolder.Children.Count > MostAtOnce) uiMessageHolder.Children[0].RemoveFromParent();
        label.PlayIn("k-toast-in");
        // The schedule counts in milliseconds, so 3.5 seconds become 3500.
        label.Schedule.Once(label.RemoveFromParent, seconds * 1000);
        return label;
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/notices", DocumentUi.Notices);
        owner.Add<UISelvaneAnnouncementsManager>();
    }
}
