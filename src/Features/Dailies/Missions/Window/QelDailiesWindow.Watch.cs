namespace Qel;

// What goes on also while the window is closed: the snapshots, from which the whole client learns the server's time, and the badge.
public sealed partial class QelDailiesWindow
{
    DailiesSnapshot? snap;
    /// <summary>It would tell the prize before the wheel does.</summary>
    DailiesSnapshot? pendingSnap;

    /// <summary>How many rewards wait.</summary>
    public static int Badge { get; private set; }

    /// <summary>The level at which the dailies open.</summary>
    public static int MinLevel { get; private set; } = 60;

    public int PlayerLevel => source.Level > 0 ? source.Level : (pendingSnap ?? snap)?.level ?? 0;
    public bool Locked => PlayerLevel >= 1 && PlayerLevel < MinLevel;

    int IDailiesDoor.Badge => Badge;

    /// <summary>For the <see cref="DailiesWatch"/>; null while the window is disabled.</summary>
    internal IDailiesSource? Source => Enabled ? source : null;

    internal void LoseWorld()
    {
        Badge = 0;
        SetOpen(false);
    }

    void OnSnapshot(DailiesSnapshot snapshot)
    {
        QelServerClock.Feed(snapshot.utc, snapshot.tzOffsetMin, snapshot.resetHour, snapshot.nextResetEpoch, snapshot.nextWeekResetEpoch);
        if (snapshot.minLevel > 0) MinLevel = snapshot.minLevel;
        pendingSnap = snapshot;
        Badge = Locked ? 0 : snapshot.badgeCount;
        if (!spinning) TakePendingSnap();
    }

    void TakePendingSnap()
    {
        if (pendingSnap is null) return;
        snap = pendingSnap;
        pendingSnap = null;
        awaited.DropGranted();
        FollowMonth(snap);
        QelAttendance.Raise();
        PaintSoon();
    }
}
