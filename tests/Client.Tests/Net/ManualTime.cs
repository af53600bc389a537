/*
 * Replaces the system clock with one that starts at the Unix epoch and moves when Pass is called.
 * The time and the timers share one lock. Pass moves the time, picks the timers that are due and
 * runs their callbacks on the caller's thread before it returns.
 */
namespace Tests.Net;

/// <summary>Time that passes only when the test says so; timers ring within the call.</summary>
sealed class ManualTime : TimeProvider
{
    readonly Lock gate = new();
    readonly List<Timer> timers = [];
    TimeSpan now;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch + Now;
    public override long GetTimestamp() => Now.Ticks;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    TimeSpan Now { get { lock (gate) return now; } }

    public void Pass(double seconds)
    {
        Timer[] due;
        lock (gate)
        {
            now += TimeSpan.FromSeconds(seconds);
            due = [.. timers.Where(timer => timer.Due <= now)];
            // Put out of reach under the lock, so a timer rings once until Change sets it anew.
            foreach (var timer in due) timer.Due = TimeSpan.MaxValue;
        }
        // Runs outside the lock, so a callback may wait for another thread that asks the time.
        // After Pass(10), a timer due at 3 seconds sees 10.
        foreach (var timer in due) timer.Ring();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        lock (gate) timers.Add(timer);
        timer.Change(dueTime, period);
        return timer;
    }

    sealed class Timer(ManualTime time, Action ring) : ITimer
    {
        public TimeSpan Due { get; set; }
        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            // Timers here ring once; a repeating one fails the test.
            Assert.Equal(Timeout.InfiniteTimeSpan, period);
            lock (time.gate) Due = time.now + dueTime;
            return true;
        }

        public void Dispose()
        {
            lock (time.gate) time.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
