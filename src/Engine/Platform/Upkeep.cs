namespace Diya;

/// <summary>Lets go of memory that the game no longer uses, once a second and a little at a time.</summary>
static class Upkeep
{
    /// <summary>
    /// How long the painter keeps on the graphics processor what nothing was painted with, in milliseconds. By itself it keeps all of it,
    /// up to 256 megabytes. With little room instead of little time, a loading screen would upload the same pictures in every frame.
    /// </summary>
    const int KeepsUnused = 4_000;

    /// <summary>
    /// Dead objects are cleared away beside the game once they take so much, and at a moment when it makes few new ones. By itself the
    /// runtime waits until they take nearly as much as the living.
    /// </summary>
    const long MostDead = 24 << 20, Quiet = 6 << 20;

    /// <summary>In seconds, from the start to the first look at the memory of the C library, and from one to the next.</summary>
    const int HeapInterval = 30;

    static double next, nextHeap;
    static long least, last;
    static int collections;

    static void Work()
    {
        if (Clock.RealTime < next) return;
        next = Clock.RealTime + 1;
        if (Gpu.IsReady) Gpu.Purge(KeepsUnused);
        ScreenPainter.Picture?.LetGoOfGone();
        PictureCache.LetGoOfUnused();
        // The collections of tests stop everything.
        if (Clock.SteppedBy is not null) return;
        TidyObjects();
        if (Clock.RealTime < nextHeap || Screen.IsCovered) return;
        nextHeap = Clock.RealTime + HeapInterval;
        Task.Run(NativeHeap.GiveBackSurplus);
    }

    static void TidyObjects()
    {
        var now = GC.GetTotalMemory(false);
        if (collections != GC.CollectionCount(2)) (collections, least) = (GC.CollectionCount(2), now);
        // A collection goes on for a while after it was counted.
        least = Math.Min(least, now);
        if (now - least > MostDead && Math.Abs(now - last) < Quiet) GC.Collect(2, GCCollectionMode.Forced, blocking: false);
        last = now;
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        next = 0;
        nextHeap = Clock.RealTime + HeapInterval;
        Engine.Each(FrameStep.Upkeep, Work);
    }
}
