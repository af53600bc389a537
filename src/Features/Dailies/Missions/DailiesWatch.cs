using Selvane;

namespace Qel;

/// <summary>
/// Keeps the state of the dailies fresh while no window asks for it, and with each snapshot sets the <see cref="QelServerClock"/>.
/// It goes with the character, so that the next one sees nothing of this.
/// </summary>
[StandsIn(Setups.Game)]
public sealed class DailiesWatch : ListeningComponent
{
    const float FirstAfterSeconds = 0.5f, RefreshSeconds = 900;

    /// <summary>Null while the world is not ready.</summary>
    double? nextRefresh;

    public static DailiesWatch? Instance { get => field.Live(); private set; }

    public event Action<int>? BadgeChanged;

    public IDailiesSource Source { get; } = new QelDailiesSelvaneSource();
    public DailiesSnapshot? Snapshot { get; private set; }

    /// <summary>The level at which the dailies open.</summary>
    public int MinLevel { get; private set; } = 60;

    /// <summary>How many rewards wait.</summary>
    public int Badge
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            BadgeChanged?.Invoke(value);
        }
    }

    public int PlayerLevel => Source.Level > 0 ? Source.Level : Snapshot?.level ?? 0;
    public bool Locked => PlayerLevel >= 1 && PlayerLevel < MinLevel;

    protected override void OnCreated() => Instance ??= this;

    protected override void Listen(Wiring wiring)
    {
        Source.OnSnapshot += Take;
        Source.Attach();
        wiring.AtEnd(() =>
        {
            Source.OnSnapshot -= Take;
            Source.Detach();
        });
    }

    protected override void OnFrame()
    {
        if (!Source.WorldReady)
        {
            (nextRefresh, Badge) = (null, 0);
            return;
        }
        nextRefresh ??= Clock.UnscaledTime + FirstAfterSeconds;
        if (Clock.UnscaledTime < nextRefresh) return;
        nextRefresh = Clock.UnscaledTime + RefreshSeconds;
        Source.RequestSnapshot();
    }

    void Take(DailiesSnapshot snapshot)
    {
        QelServerClock.Feed(snapshot.utc, snapshot.tzOffsetMin, snapshot.resetHour, snapshot.nextResetEpoch, snapshot.nextWeekResetEpoch);
        Snapshot = snapshot;
        if (snapshot.minLevel > 0) MinLevel = snapshot.minLevel;
        Badge = Locked ? 0 : snapshot.badgeCount;
    }
}
