namespace Realm;

public sealed partial class World
{
    /// <summary>The last day that the world, or a character, was told of.</summary>
    [Saved("day")]
    sealed record LastDay
    {
        public DateOnly? Date { get; set; }
    }

    /// <summary>A timer that belongs to nobody. Players, things and instances have their own, which end with them.</summary>
    public Alarm After(double seconds, Action action) => Alarms.Set(seconds, repeats: false, action, static () => true);

    public Alarm Every(double seconds, Action action) => Alarms.Set(seconds, repeats: true, action, static () => true);

    /// <summary>
    /// Lets <see cref="SteppedTime"/> pass: every tick and timer comes at its moment. To skip days, set <see cref="RealmClock.Calendar"/>.
    /// </summary>
    public void Pass(TimeSpan span) => Do(_ =>
    {
        var time = Options.Time as SteppedTime ?? throw new InvalidOperationException("This realm's time passes by itself.");
        var end = time.Passed + span;
        while (Alarms.NextDue <= end.Ticks / TimeSpan.TicksPerMillisecond)
        {
            time.Passed = TimeSpan.FromMilliseconds(Alarms.NextDue);
            Alarms.RingDue();
        }
        time.Passed = end;
    });

    internal void TurnDays()
    {
        if (Turn(State<LastDay>()) is (var week, var month)) Raise(new DayBegan(week, month));
        // By number: a listener may send somebody away.
        for (var i = 0; i < players.Count; i++)
            if (players[i].IsPresent) TurnDay(players[i]);
    }

    void BeginTicking()
    {
        var tick = new Tick();
        TurnDays();
        Every(Tick.Seconds, () =>
        {
            if (State<LastDay>().Date != Clock.Today) TurnDays();
            Raise(tick);
        });
    }

    void TurnDay(Player player)
    {
        if (Turn(player.State<LastDay>()) is (var week, var month)) Raise(new DayTurned(player, week, month));
    }

    /// <summary>Null on the same day, and on the very first.</summary>
    (bool Week, bool Month)? Turn(LastDay last)
    {
        var today = Clock.Today;
        var before = last.Date ?? today;
        last.Date = today;
        if (before == today) return null;
        return (RealmClock.MondayOf(before) != RealmClock.MondayOf(today), (before.Year, before.Month) != (today.Year, today.Month));
    }
}
