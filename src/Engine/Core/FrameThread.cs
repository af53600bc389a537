using System.Collections.Concurrent;

namespace Diya;

/// <summary>Brings awaited tasks, and work from other threads, back into the frame.</summary>
sealed class FrameThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> queue = new();
    readonly Thread thread = Thread.CurrentThread;

    public override void Post(SendOrPostCallback work, object? state) => queue.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (Thread.CurrentThread == thread)
        {
            work(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try { work(state); }
            finally { done.Set(); }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what has come so far; what that brings waits for the next frame.</summary>
    public void Run()
    {
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception exception)
            {
                Log.Error("Work that was brought into the frame failed", exception);
            }
        }
    }
}
