namespace Selvane;

/// <summary>The framework's clock: milliseconds since the system's start, never going back.</summary>
public static class SelvaneTimeTool
{
    const long intRange = 1L << 32;

    static readonly Lock gate = new();
    static long lastTimestamp;
    static long timeOverride;

    /// <summary>Freezes the clock at this time; 0 lets it run.</summary>
    public static long TimeOverride
    {
        get => Volatile.Read(ref timeOverride);
        set => Volatile.Write(ref timeOverride, value);
    }

    public static long CurrentTime
    {
        get
        {
            if (TimeOverride is not 0 and var frozen) return frozen;
            // The tick is read under the lock: an earlier tick after a later one was stored would count as a wrap.
            lock (gate) return lastTimestamp = After(lastTimestamp, Environment.TickCount);
        }
    }

    /// <summary>Places a tick count, which wraps every 49.7 days, at or after a time.</summary>
    internal static long After(long time, int tick) =>
        time <= tick ? tick : tick + (time - tick + intRange - 1) / intRange * intRange;
}
