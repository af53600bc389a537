namespace Realm;

/// <summary>The state of a character's dailies, from which its client also learns the time. Missions, calendar and wheel are closed.</summary>
[Feature]
public sealed class Dailies(World world) : Feature(world)
{
    const int MinLevel = 5;

    [Request("sv.QEL_DAILY", "verb", "snapshot")]
    void Show(Player player)
    {
        var (today, monday) = (Clock.Today, RealmClock.MondayOf(Clock.Today));
        player.Tell("qelDaily.snapshot", new()
        {
            ["utc"] = UnixMs(Clock.Calendar), ["tzOffsetMin"] = 0, ["resetHour"] = 0,
            ["nextResetEpoch"] = StartOf(today.AddDays(1)), ["nextWeekResetEpoch"] = StartOf(monday.AddDays(7)),
            ["dayKey"] = today.DayNumber, ["weekKey"] = monday.DayNumber, ["monthKey"] = today.Year * 100 + today.Month,
            ["missionsEnabled"] = 0, ["calendarEnabled"] = 0, ["spinEnabled"] = 0,
            ["badgeCount"] = 0, ["minLevel"] = MinLevel, ["level"] = player.Level,
        });
    }

    /// <summary>Or its countdowns would stand at zero until it asks again.</summary>
    [On] void Renew(DayTurned day) => Show(day.Player);

    static long StartOf(DateOnly day) => UnixMs(day.ToDateTime(TimeOnly.MinValue));
    static long UnixMs(DateTime utc) => (utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}
