/*
 * Finds the cost of the guards by subtraction: the same hundred bodies are measured with the
 * guards and the detail components on, then with both off, and the difference is printed. There is
 * no screen and no first scene, which keeps other work out of such small figures. Afterwards the
 * bodies are destroyed and MeasureMerging times the combiner on a single body.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// What it costs to keep the game within its means: with a hundred characters the guards may take 0.1 ms of a frame and allocate nothing,
/// and the pieces of a body may take 5 ms to become one.
/// </summary>
static class GuardBench
{
    const int Characters = 100, Frames = 3000, Rounds = 7;

    [Measures("guards")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { Screen = ScreenKind.None,
            FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        new SceneObject("Eye").Add<Camera>();
        SceneObject[] bodies = [.. Enumerable.Range(0, Characters).Select(static i => new SceneObject("Body") { Position = new(i % 10, 0, i) })];
        foreach (var body in bodies) new SceneObject("Skin", body).Add<SkinRenderer>();
        var guards = Scenes.FindComponent<QelPerfGuards>()!;
        QelCharacterLOD[] details = [.. bodies.Select(static body => body.Add<QelCharacterLOD>())];
        QelCharacterLOD.MaxFullyRendered = 40;
        // Guards and details go on and off together, so the printed figure is their joint cost.
        void Switch(bool on)
        {
            guards.Enabled = on;
            foreach (var detail in details) detail.Enabled = on;
        }

        // Once for the compiler.
        _ = Measure();
        var (with, bytes) = Measure();
        Switch(false);
        var (without, own) = Measure();
        Console.WriteLine($"guards and detail of {Characters} characters: {with - without:0.000} ms and {bytes - own} bytes a frame");
        foreach (var body in bodies) body.DestroyNow();
        MeasureMerging();
        Engine.Stop();
    }

    /// <summary>
    /// Gives the best of seven rounds of 3000 frames, since a disturbance from outside can only
    /// make a round slower. Time and bytes are kept apart, so the two may come from different
    /// rounds.
    /// </summary>
    static (double Milliseconds, long Bytes) Measure()
    {
        for (var i = 0; i < 100; i++) Engine.Frame();
        var (best, least) = (double.MaxValue, long.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < Frames; i++) Engine.Frame();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames);
            least = Math.Min(least, (GC.GetAllocatedBytesForCurrentThread() - before) / Frames);
        }
        return (best, least);
    }

    static void MeasureMerging()
    {
        RuntimeSkinnedMeshCombiner.GloballyEnabled = true;
        var combiner = Resources.Load<Template>("Bodies/Man/Guard")!.Make().Add<RuntimeSkinnedMeshCombiner>();
        // The same body is merged sixty times. The clock is read before the frame that follows a
        // merge, so that frame is not counted.
        double[] times = [.. Enumerable.Range(0, 60).Select(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            combiner.CombineNow();
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Engine.Frame();
            return time;
        })];
        // The first merge also stays among the sorted times; index 30 of 60 is just above the
        // middle.
        Console.WriteLine(
            $"merging a body: the first time {times[0]:0.0} ms, then {times.Order().ElementAt(times.Length / 2):0.00} ms in the middle");
    }
}
