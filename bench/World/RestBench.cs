using Qel;

namespace Bench;

/// <summary>The player stands in the village and does nothing.</summary>
static class RestBench
{
    const int Rounds = 6, Frames = 300;

    [Measures("rest")]
    public static void Run() => RealTime.Visit(Rest);

    /// <summary>The quietest of several rounds counts: for half a minute people still arrive, who take memory once.</summary>
    public static void Rest()
    {
        // The card with the news stays until it is read.
        QelEventPopup.Skip();
        var rounds = Enumerable.Range(0, Rounds).Select(static _ => Play()).ToArray();
        var (own, all, effort) = rounds.MinBy(static round => round.Own);
        RealTime.Tell("allocated in a frame at rest in the village", own, 2, "KB");
        Console.WriteLine($"  {all:0.0} KB by all threads, the realm's among them; each frame took {effort.Own / Frames:0.0} ms of its thread, {effort.All / Frames:0} in all");
    }

    static (double Own, double All, Effort Took) Play()
    {
        var own = GC.GetAllocatedBytesForCurrentThread();
        var all = GC.GetTotalAllocatedBytes(precise: true);
        var took = Effort.Of(static () =>
        {
            for (var i = 0; i < Frames; i++) Engine.Frame();
        });
        const double KilobytesAFrame = 1024.0 * Frames;
        return ((GC.GetAllocatedBytesForCurrentThread() - own) / KilobytesAFrame, (GC.GetTotalAllocatedBytes(precise: true) - all) / KilobytesAFrame, took);
    }
}
