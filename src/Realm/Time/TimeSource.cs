using System.Diagnostics;

namespace Realm;

/// <summary>Where a realm's time comes from. Features read <see cref="RealmClock"/>.</summary>
public abstract class TimeSource
{
    internal abstract long Milliseconds { get; }
    internal abstract DateTime Utc { get; }
}

/// <summary>The time of the machine: for play.</summary>
public sealed class SystemTime : TimeSource
{
    readonly Stopwatch watch = Stopwatch.StartNew();

    internal override long Milliseconds => watch.ElapsedMilliseconds;

#pragma warning disable RS0030 // The one place in the realm that reads the wall clock.
    internal override DateTime Utc => DateTime.UtcNow;
#pragma warning restore RS0030
}

/// <summary>Stands still but for <see cref="World.Pass"/>: for tests and the tour.</summary>
public sealed class SteppedTime(DateTime start) : TimeSource
{
    internal TimeSpan Passed { get; set; }

    internal override long Milliseconds => Passed.Ticks / TimeSpan.TicksPerMillisecond;
    internal override DateTime Utc => start + Passed;
}
