namespace Qel;

/// <summary>
/// The server's time, for every window that shows a day or a countdown. It is stamped by each snapshot of the dailies, runs on the device's
/// clock in between, and outlives the character.
/// </summary>
public static class QelServerClock
{
    const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    static ToldTime time;
    static long nextReset, nextWeekReset;

    /// <summary>A stamp has been accepted.</summary>
    public static event Action? Changed;

    public static bool Known { get; set; }

    /// <summary>How far the server's wall clock is ahead of UTC.</summary>
    public static int TzOffsetMin { get; set; }

    /// <summary>When its day ends, by its wall clock. The countdowns go by the instants that it sends, not by this.</summary>
    public static int ResetHour { get; set; }

    /// <summary>In Unix milliseconds; 0 until it is known.</summary>
    public static long NowMs => Known ? time.Now : 0;

    /// <summary>For a countdown that must run before the first stamp too: until then it goes by the device.</summary>
    public static long NowOrDeviceMs => Known ? NowMs : (long)(Diya.Clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The server's wall clock; the earliest date until it is known, and for a stamp beyond all calendars.</summary>
    public static DateTime ServerNow => Known && WallClock(NowMs, TzOffsetMin) is { } now ? now : DateTime.MinValue;

    public static DateTime ServerToday => ServerNow.Date;

    /// <summary>−1 until it is known.</summary>
    public static double SecondsToReset => SecondsTo(nextReset);

    /// <inheritdoc cref="SecondsToReset"/>
    public static double SecondsToWeekReset => SecondsTo(nextWeekReset);

    /// <summary>To an instant in Unix milliseconds: never below 0, but −1 until the time is known.</summary>
    public static double SecondsTo(long instant) => Known ? Math.Max(0, ((double)instant - NowMs) / 1000) : -1;

    public static void Feed(long utcMs, int tzOffsetMin, int resetHour, long nextResetEpoch, long nextWeekResetEpoch)
    {
        if (utcMs < 1) return;
        time.Hear(utcMs);
        TzOffsetMin = tzOffsetMin;
        ResetHour = resetHour;
        nextReset = nextResetEpoch;
        nextWeekReset = nextWeekResetEpoch;
        Known = true;
        Changed?.Invoke();
    }

    /// <summary>Sets it without a server: the day then ends in an hour, and the week in four days.</summary>
    public static void FeedForProbe(DateTime serverLocalNow, int tzOffsetMin, int resetHour)
    {
        var utcMs = (long)(serverLocalNow.AddMinutes(-tzOffsetMin) - DateTime.UnixEpoch).TotalMilliseconds;
        Feed(utcMs, tzOffsetMin, resetHour, utcMs + Hour * 1000, utcMs + 4 * Day * 1000);
    }

    /// <summary>"25:01:01".</summary>
    public static string Clock(double seconds)
    {
        var whole = (long)seconds;
        return seconds < 0 ? "--:--:--" : $"{whole / Hour:00}:{whole % Hour / Minute:00}:{whole % Minute:00}";
    }

    /// <summary>"1d 01h", or below a day "23h 59m".</summary>
    public static string Span(double seconds)
    {
        if (seconds < 0) return "—";
        var whole = (long)seconds;
        return whole >= Day ? $"{whole / Day}d {whole % Day / Hour:00}h" : $"{whole / Hour:00}h {whole % Hour / Minute:00}m";
    }

    static DateTime? WallClock(long utcMs, int offsetMinutes)
    {
        var ticks = DateTime.UnixEpoch.Ticks + (Int128)utcMs * TimeSpan.TicksPerMillisecond + offsetMinutes * TimeSpan.TicksPerMinute;
        return ticks >= 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime((long)ticks, DateTimeKind.Utc) : null;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        Known = false;
        TzOffsetMin = 0;
        ResetHour = 0;
        Changed = null;
    }
}
