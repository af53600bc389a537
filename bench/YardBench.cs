/*
 * Times frames of the yard in three stages (no scene, the scene alone, the scene with a crowd)
 * and, before that, how long a fresh process takes to show it. Run first has MeasureStart launch
 * this same program again with ShowFirstFrame as its task, and each child prints its own line.
 * Only then does it start an engine in its own process. The stages share that engine and each
 * builds on what the last one left, so their order matters and the difference between two lines is
 * the cost of what was added.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// The yard as players see it, with a hundred armed people who walk about on the causeway. A software renderer with eight cores has to show
/// it 30 times a second.
/// </summary>
static class YardBench
{
    const int Walkers = 100, Rounds = 20, FramesInRound = 10;

    static readonly (string Slot, string Display)[][] gear =
    [
        [("Main Hand", "Sword"), ("Off Hand", "Shield"), ("Helmet", "WatchHelm"), ("Armor", "WatchCuirass"), ("Boots", "RoadBoots")],
        [("Off Hand", "Bow"), ("Armor", "FerrymanTunic"), ("Pants", "MarshTrousers"), ("Gloves", "TravellerGloves")],
        [("Main Hand", "Staff"), ("Costume", "FestivalDress"), ("Wigs", "HermitCoils")],
    ];

    /// <summary>
    /// Both starts in this class set FirstScene to null and load the yard themselves, so that the
    /// time before the scene can be told apart from it.
    /// </summary>
    internal static readonly EngineOptions options =
        Desktop.Options([]) with { Screen = ScreenKind.OffScreen, SteppedBy = 1 / 30f, FirstScene = "Yard" };

    [Measures("yard")]
    public static void Run()
    {
        MeasureStart();
        StartEmpty();
        Measure("an empty screen");
        Scenes.LoadNow("Yard");
        Measure("the yard alone");
        Fill();
        Measure($"the yard with {Walkers} people");
        Engine.Stop();
    }

    /// <summary>A silent engine with fresh data and no scene, in which a bench builds what it measures.</summary>
    internal static void StartEmpty(string? variant = null)
    {
        Log.Output = null;
        Engine.Start(options with { FirstScene = null, Variant = variant, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
    }

    static void Fill()
    {
        // The fixed seed gives the same places and turns in every run. Each body draws twice, so
        // one more draw in the loop would move all the bodies after it.
        var dice = new Random(3);
        for (var i = 0; i < Walkers; i++)
        {
            // Two bodies and three outfits pair up anew after six people: number 7 is a guard (7 %
            // 2 = 1) with the bow (7 % 3 = 1).
            var template = Resources.Load<Template>(i % 2 == 0 ? "Characters/Deva/Man/Traveller" : "Characters/Asura/Woman/Guard")!;
            var body = template.Make(new(dice.NextSingle() * 6 - 3, 0, i * 0.45f - 4), Quaternion.About(Vector3.Up, dice.Next(360)));
            var look = Looks.Give(body);
            foreach (var (slot, display) in gear[i % gear.Length]) look.UpdateEquipDisplay(slot + "DisplayID", "Displays/" + display);
            body.Get<ClipMixer>()!.Play(Resources.Load<Clip>("Clips/Walk")!);
        }
    }

    /// <summary>
    /// Needs at least one round, as the best and the middle are read from the list. What `before`
    /// does is timed as part of the frame.
    /// </summary>
    internal static void Measure(string what, Action? before = null, int rounds = Rounds)
    {
        void Frame()
        {
            before?.Invoke();
            Engine.Frame();
        }
        // These frames are not counted, so that work done only on first use does not weigh on the
        // result.
        for (var i = 0; i < 40; i++) Frame();
        var process = Process.GetCurrentProcess();
        var frames = new List<double>();
        var (busy, bytes) = (process.TotalProcessorTime, GC.GetAllocatedBytesForCurrentThread());
        for (var round = 0; round < rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < FramesInRound; i++) Frame();
            frames.Add(watch.Elapsed.TotalMilliseconds / FramesInRound);
        }
        var all = rounds * FramesInRound;
        // A Process keeps values it has read, so they are dropped before the second reading.
        // Processor time covers all threads and can exceed the time that passed; the bytes are
        // those of this thread alone.
        process.Refresh();
        (busy, bytes) = (process.TotalProcessorTime - busy, GC.GetAllocatedBytesForCurrentThread() - bytes);
        // Each entry is the mean of ten frames, which spreads one slow frame over its round. Of 20
        // sorted entries, the middle is number 10 counted from 0.
        frames.Sort();
        Console.WriteLine($"{what}: {frames[0]:0.0} ms a frame at best, {frames[rounds / 2]:0.0} ms in the middle, {busy.TotalMilliseconds / all:0.0} ms of processor time; "
            + $"{Camera.Main?.DrawnTriangles:N0} triangles in {Camera.Main?.Draws} draws, {bytes / all:N0} bytes allocated a frame");
    }

    /// <summary>
    /// From the start of a fresh process to what a player waits for; also as it is at the very first start, when the driver knows no shader
    /// yet.
    /// </summary>
    static void MeasureStart()
    {
        foreach (var isFirst in new[] { false, false, true })
        {
            // Without the shell, the child writes to this console and can be given an environment
            // of its own.
            var start = new ProcessStartInfo(Environment.ProcessPath!, FirstFrame) { UseShellExecute = false };
            // Mesa keeps compiled shaders in this folder; a new, empty one makes it compile them
            // all again.
            if (isFirst) start.Environment["MESA_SHADER_CACHE_DIR"] = Directory.CreateTempSubdirectory("qel-bench-").FullName;
            Console.Write(isFirst ? "the very first start: " : "start: ");
            using var child = Process.Start(start)!;
            // Waiting keeps the starts from slowing each other, and lets the child's line end the
            // one begun above.
            child.WaitForExit();
        }
    }

    const string FirstFrame = $"{nameof(YardBench)}.{nameof(ShowFirstFrame)}";

    public static void ShowFirstFrame()
    {
        Log.Output = null;
        var process = Process.GetCurrentProcess();
        // Counts from the start of the process, so loading the runtime is included.
        double Passed() => (Clock.Now - process.StartTime).TotalMilliseconds;
        Engine.Start(options with { SteppedBy = null, FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        var opening = Passed();
        Scenes.LoadNow("Yard");
        Engine.Frame();
        var first = Passed();
        var longest = 0.0;
        // The first frame is reported by itself: `before` begins at its end, so `longest` covers
        // only the frames after it.
        for (var before = first; Clock.Frame < 3 || !Screen.IsComplete;)
        {
            Engine.Frame();
            var now = Passed();
            (longest, before) = (Math.Max(longest, now - before), now);
        }
        Console.WriteLine($"the emblem after {opening:0} ms, the yard's first frame after {first:0} ms, all of it after {Passed():0} ms in {Clock.Frame} frames, the longest {longest:0} ms");
        Engine.Stop();
    }
}
