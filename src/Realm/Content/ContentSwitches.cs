using System.Collections.Concurrent;
using System.Diagnostics;

namespace Realm;

/// <summary>How the content server can be made to behave badly, at any time, by a test or by hand.</summary>
public sealed class ContentSwitches
{
    readonly Lock gate = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    double free;

    /// <summary>For all who fetch together; 0 is as fast as it goes.</summary>
    public int BytesPerSecond { get; set; }

    /// <summary>It breaks off in the middle of what it sends, and answers nobody.</summary>
    public bool Stopped { get; set; }

    /// <summary>Files whose names begin like this are refused.</summary>
    public ConcurrentBag<string> Refused { get; } = [];

    /// <summary>Waits for as long as so many bytes take.</summary>
    internal void Throttle(int bytes)
    {
        if (BytesPerSecond <= 0) return;
        double wait;
        lock (gate)
        {
            var now = watch.Elapsed.TotalSeconds;
            free = Math.Max(free, now) + (double)bytes / BytesPerSecond;
            wait = free - now;
        }
        Thread.Sleep(TimeSpan.FromSeconds(wait));
    }
}
