namespace Realm;

/// <summary>The only time that features read.</summary>
public sealed class RealmClock
{
    [Saved("calendar")]
    sealed record Setting
    {
        public TimeSpan Shift { get; set; }
    }

    readonly World world;
    readonly TimeSource source;

    internal RealmClock(World world, TimeSource source)
    {
        this.world = world;
        this.source = source;
    }

    /// <summary>Milliseconds for timers and messages. They begin anew at each start: what is saved holds a <see cref="Calendar"/> moment.</summary>
    public long Now => source.Milliseconds;

    /// <summary>Today's UTC at real speed, plus a saved shift. Whoever sets it moves that shift, and the days turn.</summary>
    public DateTime Calendar
    {
        get => source.Utc + Shift;
        set => world.Do(_ =>
        {
            world.State<Setting>().Shift = value - source.Utc;
            world.TurnDays();
        });
    }

    public DateOnly Today => DateOnly.FromDateTime(Calendar);

    /// <summary>The midnight that begins today, or the day so many days from it.</summary>
    public DateTime StartOf(int day) => Today.AddDays(day).ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc);

    TimeSpan Shift => world.State<Setting>().Shift;

    /// <summary>
    /// A calendar moment for what a client reads by its device's clock, which knows nothing of the shift. Most it reads by the realm's, and
    /// gets the moment as it is.
    /// </summary>
    public DateTimeOffset ForClient(DateTime moment) => new(DateTime.SpecifyKind(moment - Shift, DateTimeKind.Utc));

    public static DateOnly MondayOf(DateOnly day) => day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
}
