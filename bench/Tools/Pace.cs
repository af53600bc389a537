using System.Diagnostics;
using System.Runtime;

namespace Bench;

/// <summary>What frames cost, and what is done within them. The engine steps its clock, so nothing here waits for real time.</summary>
static class Pace
{
    const int Rounds = 20, FramesInRound = 10, Changes = 41, Calls = 200;

    /// <summary>Prints what a frame takes while the picture stays, or while something is done before each.</summary>
    public static void Measure(string what, Action? before = null, int rounds = Rounds)
    {
        void Frame()
        {
            before?.Invoke();
            Engine.Frame();
        }
        for (var i = 0; i < 40; i++) Frame();
        var process = Process.GetCurrentProcess();
        var frames = new List<double>();
        var busy = process.TotalProcessorTime;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < FramesInRound; i++) Frame();
            frames.Add(watch.Elapsed.TotalMilliseconds / FramesInRound);
        }
        var all = rounds * FramesInRound;
        process.Refresh();
        busy = process.TotalProcessorTime - busy;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        frames.Sort();
        Console.WriteLine($"{what}: {frames[0]:0.0} ms a frame at best, {frames[rounds / 2]:0.0} ms in the middle, {busy.TotalMilliseconds / all:0.0} ms of processor time; "
            + $"{Camera.Main?.DrawnTriangles:N0} triangles in {Camera.Main?.Draws} draws, {bytes / all:N0} bytes allocated a frame");
    }

    /// <summary>Prints what a change costs together with the frame that shows it.</summary>
    public static void Cost(string what, Action<int> change)
    {
        var times = Enumerable.Range(0, Changes).Select(round => Time(() => change(round))).Order().ToArray();
        Console.WriteLine($"a frame with {what}: {times[0]:0.0} ms at best, {times[Changes / 2]:0.0} ms in the middle");
    }

    /// <summary>Of a change together with the frame that shows it, in milliseconds.</summary>
    public static double Time(Action change)
    {
        var started = Stopwatch.GetTimestamp();
        change();
        Engine.Frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    /// <summary>Prints what a call costs, without any frame.</summary>
    public static void Call(string what, Action work)
    {
        for (var i = 0; i < Calls; i++) work();
        var watch = Stopwatch.StartNew();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Calls; i++) work();
        Console.WriteLine($"{what}: {watch.Elapsed.TotalMilliseconds / Calls:0.00} ms, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / Calls:N0} bytes");
    }

    /// <summary>Prints what the first and the second opening of a window cost.</summary>
    public static void MeasureOpenings(Action open, Action close)
    {
        foreach (var opening in (string[])["first", "second"])
        {
            close();
            Rest();
            var compiled = JitInfo.GetCompilationTime(currentThread: true);
            var time = Time(open);
            compiled = JitInfo.GetCompilationTime(currentThread: true) - compiled;
            // What players are given is translated beforehand.
            Console.WriteLine($"the frame of the {opening} opening: {time:0.0} ms, of which {compiled.TotalMilliseconds:0.0} translate code");
            var next = Enumerable.Range(0, 8).Select(static _ => $"{Time(static () => { }):0}");
            Console.WriteLine($"the frames after it: {string.Join(", ", next)} ms");
            Rest();
        }
    }

    /// <summary>Lets everything settle.</summary>
    public static void Rest()
    {
        for (var i = 0; i < 60; i++) Engine.Frame();
    }

    public static double Median(IEnumerable<double> times)
    {
        double[] sorted = [.. times.Order()];
        return sorted[sorted.Length / 2];
    }
}
