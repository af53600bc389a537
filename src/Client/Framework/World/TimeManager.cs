/*
 * Messages from the server go through Set, which takes over the date, time and speed and schedules
 * a hand-over to the named object. OnFrame then adds the unscaled time since the last frame, times
 * the speed, to the seconds, and Carry moves full minutes up into hours, days and the calendar.
 * Both Set and Carry dispatch WORLD_TIME_UPDATE, so listeners can read the new values from
 * Instance.
 */
namespace Selvane;

/// <summary>The world's date and clock. The server sets them, and between its messages they run on by themselves.</summary>
[Service]
public sealed class TimeManager : ListeningComponent
{
    /// <summary>The object that is told the time a little after each message; empty for none.</summary>
    public string timeObjectName = "";
    public float delay = 3;

    /// <summary>Negative until the server has spoken.</summary>
    double second = -1;
    float worldTimeSpeed = 1;
    double lastFrameTime;
    /// <summary>
    /// Null while nothing is pending; each message sets it anew, which postpones a hand-over still
    /// waiting.
    /// </summary>
    double? handOverAt;

    public static TimeManager? Instance { get => field.Live(); private set; }

    public int Year { get; private set; } = 1;
    public int Month { get; private set; } = 1;
    public int Day { get; private set; }
    public int Hour { get; private set; }
    public int Minute { get; private set; }

    /// <summary>A day of the world's calendar lasts a real day.</summary>
    public bool RunsInRealTime => worldTimeSpeed == 1;

    /// <summary>The smallest date until the time is known, and for one that no calendar has.</summary>
    public DateTime CurrentServerTime
    {
        get
        {
            if (second < 0 || FirstOfMonth is not { } first) return DateTime.MinValue;
            var day = Math.Clamp(Day, 1, DateTime.DaysInMonth(first.Year, first.Month));
            return new(first.Year, first.Month, day, Math.Clamp(Hour, 0, 23), Math.Clamp(Minute, 0, 59), (int)Math.Min(second, 59));
        }
    }

    /// <summary>
    /// Null past year 9999, which DateOnly cannot hold; a year or month below 1 counts as 1.
    /// </summary>
    DateOnly? FirstOfMonth => Year > DateOnly.MaxValue.Year ? null : new(Math.Max(Year, 1), Math.Clamp(Month, 1, 12), 1);

    protected override void Listen(Wiring wiring)
    {
        // A further instance wires no replies, so its second stays negative and its OnFrame
        // returns at once.
        if ((Instance ??= this) != this) return;
        wiring.Reply("server_time", Set);
        wiring.Reply("sv.weather_sync", Set);
    }

    protected override void OnFrame()
    {
        if (second < 0) return;
        // Kept at 0 or above, since a negative second means that the time is unknown.
        second = Math.Max(0, second + (Clock.UnscaledTime - lastFrameTime) * worldTimeSpeed);
        lastFrameTime = Clock.UnscaledTime;
        if (second >= 60) Carry();
        if (Clock.Time > handOverAt) HandOver();
    }

    void Set(ReplyReader reply)
    {
        Year = reply.Int("year", Year);
        Month = reply.Int("month", Month);
        Day = reply.Int("day", Day);
        Hour = reply.Int("hour", Hour);
        Minute = reply.Int("minute", Minute);
        if (reply.Has("second")) second = reply.Int("second");
        // NaN or infinity would spoil the running second for good, so the former speed stays.
        if (reply.Float("worldTimeSpeed", worldTimeSpeed) is var speed && float.IsFinite(speed)) worldTimeSpeed = speed;
        SelvaneLogger.LogDebugMessage($"Got Server Time Message {Year}-{Month}-{Day} {Hour}:{Minute}");
        lastFrameTime = Clock.UnscaledTime;
        handOverAt = Clock.Time + delay;
        SelvaneEventSystem.DispatchEvent("WORLD_TIME_UPDATE", "");
    }

    /// <summary>
    /// With 23:59 and 135 seconds, the minute becomes 61 and 15 seconds remain; that gives 00:01 on
    /// the next day.
    /// </summary>
    void Carry()
    {
        Minute += (int)(second / 60);
        second %= 60;
        Hour += Minute / 60;
        Minute %= 60;
        if (Hour >= 24)
        {
            Day += Hour / 24;
            Hour %= 24;
            // Counts days from the first of the month, so 32 January becomes 1 February. The long
            // keeps a huge Day from overflowing; outside the calendar, year and month stay as they
            // are.
            if (FirstOfMonth?.DayNumber + (long)Day - 1 is >= 0 and var number && number <= DateOnly.MaxValue.DayNumber)
                (Year, Month, Day) = DateOnly.FromDayNumber((int)number);
        }
        SelvaneEventSystem.DispatchEvent("WORLD_TIME_UPDATE", "");
    }

    void HandOver()
    {
        handOverAt = null;
        if (timeObjectName.Length == 0 || Scenes.Find(timeObjectName) is not { } taker) return;
        taker.Send("SetSecond", (float)second);
        taker.Send("SetMinute", Minute);
        taker.Send("SetHour", Hour);
        taker.Send("SetDay", Day);
    }
}
