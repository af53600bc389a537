namespace Selvane;

/// <summary>Many readers or one writer; a waiting writer goes before new readers. A thread must not take it twice.</summary>
public sealed class SelvaneReadWriteLock
{
    readonly object gate = new();
    int readerCount;
    int writerCount;
    int writersWaiting;

    public void BeginRead()
    {
        lock (gate)
        {
            while (writerCount != 0 || writersWaiting != 0) Monitor.Wait(gate);
            readerCount++;
        }
    }

    public void EndRead()
    {
        lock (gate)
        {
            readerCount--;
            Monitor.PulseAll(gate);
        }
    }

    public void BeginWrite()
    {
        lock (gate)
        {
            writersWaiting++;
            while (readerCount != 0 || writerCount != 0) Monitor.Wait(gate);
            writerCount = 1;
            writersWaiting--;
        }
    }

    public void EndWrite()
    {
        lock (gate)
        {
            writerCount--;
            Monitor.PulseAll(gate);
        }
    }
}
