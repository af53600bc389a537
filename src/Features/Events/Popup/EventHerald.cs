using static Qel.QelEventFeed;

namespace Qel;

/// <summary>Announces the events once to each character that enters, as soon as the way is free.</summary>
[StandsIn(Setups.Game)]
sealed class EventHerald : Component
{
    const int SoonDays = 3;
    const double LookEvery = 0.25;
    /// <summary>Seconds after the world came into view: the least wait, and the longest for the programme and its first picture.</summary>
    const double Delay = 0.5, FeedWait = 6, BannerWait = 8.5;

    double nextLook;
    double? worldSeenAt;
    Task? firstPicture;

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextLook) return;
        nextLook = Clock.UnscaledTime + LookEvery;
        if (QelHudSystem.Instance is { IsDisplayed: true }) Watch();
        else if (!GameWindow.IsWorldReady) worldSeenAt = null;
    }

    void Watch()
    {
        worldSeenAt ??= Clock.UnscaledTime;
        var waited = Clock.UnscaledTime - worldSeenAt.Value;
        if (waited < Delay || !QelServerClock.Known || (Events.Count == 0 && waited < FeedWait)) return;
        var due = PopupsDue(SoonDays);
        // On a new machine there is only what the game brought along, which announces nothing; the site's own programme is on its way.
        if (due.Count == 0 && IsFetching && waited < FeedWait) return;
        if (due.Count > 0 && waited < BannerWait && !(firstPicture ??= Banner(due[0].banner)).IsCompleted) return;
        Enabled = false;
        QelEventPopup.Instance?.Announce(due);
    }
}
