namespace Qel;

/// <summary>
/// The pages' common ground: the server's last snapshot, the claims under way, and the line that tells what came of them. It goes on while the
/// window is closed, and the whole client learns the server's time from it.
/// </summary>
sealed class DailiesDesk(GameWindow window)
{
    const float NoteMs = 6000;

    /// <summary>The server's news during a turn, which would tell the prize before the wheel does.</summary>
    DailiesSnapshot? pendingSnap;
    ScheduledJob? noteEnd;

    public static int Badge { get; set; }
    public static int MinLevel { get; private set; } = 60;

    public IDailiesSource Source { get; set; } = null!;
    public DailiesSnapshot? Snap { get; private set; }
    public AwaitedClaims Awaited { get; } = new();

    public bool IsOpen => window.IsOpen;
    public int PlayerLevel => Source.Level > 0 ? Source.Level : (pendingSnap ?? Snap)?.level ?? 0;
    public bool Locked => PlayerLevel >= 1 && PlayerLevel < MinLevel;

    /// <summary>Another snapshot counts from now on.</summary>
    public event Action<DailiesSnapshot>? Renewed;

    public void PaintSoon() => window.PaintSoon();

    /// <param name="wait">Keeps it until <see cref="TakePendingSnap"/>.</param>
    public void OnSnapshot(DailiesSnapshot snapshot, bool wait)
    {
        QelServerClock.Feed(snapshot.utc, snapshot.tzOffsetMin, snapshot.resetHour, snapshot.nextResetEpoch, snapshot.nextWeekResetEpoch);
        if (snapshot.minLevel > 0) MinLevel = snapshot.minLevel;
        pendingSnap = snapshot;
        Badge = Locked ? 0 : snapshot.badgeCount;
        if (!wait) TakePendingSnap();
    }

    public void TakePendingSnap()
    {
        if (pendingSnap is not { } snapshot) return;
        Snap = snapshot;
        pendingSnap = null;
        Awaited.DropGranted();
        Renewed?.Invoke(snapshot);
        QelAttendance.Raise();
        PaintSoon();
    }

    public void Note(string text, bool good = false)
    {
        if (!window.IsBuilt || (!IsOpen && text.Length > 0)) return;
        var note = window.Need<Label>("dl_note");
        note.Text = text;
        note.Classes.Set("dl__note--good", good);
        note.Classes.Set("dl__note--bad", !good);
        noteEnd?.Pause();
        if (text.Length > 0) noteEnd = note.Schedule.Once(EndNote, NoteMs);
    }

    void EndNote()
    {
        if (window.IsInSight) Note("");
        else noteEnd?.Restart();
    }
}
