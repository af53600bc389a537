using System.Runtime.ExceptionServices;

namespace Diya;

/// <summary>
/// Has all processors do the parts of a work, as <see cref="Parallel"/> does, but leaves no objects behind: for what is done in frame after frame.
/// One thread at a time may ask for it.
/// </summary>
/// <param name="part">Does the part of that number, on any thread.</param>
sealed class SharedWork(Action<int> part) : IThreadPoolWorkItem
{
    readonly object turn = new();
    int next, count, left;
    ExceptionDispatchInfo? failure;

    /// <summary>Comes back when every part is done. Where no other thread has time, this one does them all.</summary>
    public void Do(int parts)
    {
        lock (turn)
        {
            next = 0;
            count = parts;
            left = parts;
            failure = null;
        }
        // Who comes too late finds nothing to do, or helps with the next work.
        for (var helpers = Math.Min(parts, Environment.ProcessorCount) - 1; helpers > 0; helpers--)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        Help();
        lock (turn)
            while (left > 0) Monitor.Wait(turn);
        failure?.Throw();
    }

    void IThreadPoolWorkItem.Execute() => Help();

    void Help()
    {
        while (Take() is { } number)
        {
            ExceptionDispatchInfo? failed = null;
            try
            {
                part(number);
            }
            catch (Exception exception)
            {
                failed = ExceptionDispatchInfo.Capture(exception);
            }
            lock (turn)
            {
                failure ??= failed;
                if (--left == 0) Monitor.PulseAll(turn);
            }
        }
    }

    int? Take()
    {
        lock (turn) return next < count ? next++ : null;
    }
}
