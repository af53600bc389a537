using static Qel.QelEventFeed;

namespace Qel;

// When the card comes. The window is made anew for each character that enters, and so decides once for each.
public sealed partial class QelEventPopup
{
    const int SoonDays = 3;
    const double LookEvery = 0.25;
    /// <summary>Seconds after the world has come into view: the least wait, and the longest for the programme and for its first picture.</summary>
    const double Delay = 0.5, FeedWait = 6, BannerWait = 8.5;

    bool isDecided;
    Task? firstPicture;
    double nextLook;
    double? worldSeenAt;

    protected override void OnFrame()
    {
        if (isDecided || Clock.UnscaledTime < nextLook) return;
        nextLook = Clock.UnscaledTime + LookEvery;
        if (QelHudSystem.Instance is { IsDisplayed: true }) Watch();
        else if (!IsWorldReady) worldSeenAt = null;
    }

    void Watch()
    {
        if (worldSeenAt is null) Ensure();
        worldSeenAt ??= Clock.UnscaledTime;
        var waited = Clock.UnscaledTime - worldSeenAt.Value;
        if (waited < Delay || !QelServerClock.Known || (waited < FeedWait && Events.Count == 0)) return;
        var due = PopupsDue(SoonDays);
        if (due.Count > 0 && waited < BannerWait && !(firstPicture ??= Banner(due[0].banner)).IsCompleted) return;
        isDecided = true;
        Announce(due);
    }
}
