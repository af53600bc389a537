using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// The yard as players see it, with a hundred armed people who walk about on the causeway. A software renderer with eight cores has to show
/// it 30 times a second.
/// </summary>
static class YardBench
{
    const int Walkers = 100;

    static readonly (string Slot, string Display)[][] gear =
    [
        [("Main Hand", "Sword"), ("Off Hand", "Shield"), ("Helmet", "WatchHelm"), ("Armor", "WatchCuirass"), ("Boots", "RoadBoots")],
        [("Off Hand", "Bow"), ("Armor", "FerrymanTunic"), ("Pants", "MarshTrousers"), ("Gloves", "TravellerGloves")],
        [("Main Hand", "Staff"), ("Costume", "FestivalDress"), ("Wigs", "HermitCoils")],
    ];

    [Measures("yard")]
    public static void Run()
    {
        MeasureStart();
        Yard.StartEmpty();
        Pace.Measure("an empty screen");
        Scenes.LoadNow("Yard");
        Pace.Measure("the yard alone");
        Fill();
        Pace.Measure($"the yard with {Walkers} people");
        Engine.Stop();
    }

    static void Fill()
    {
        var dice = new Random(3);
        for (var i = 0; i < Walkers; i++)
        {
            var template = Resources.Load<Template>(i % 2 == 0 ? "Characters/Deva/Man/Traveller" : "Characters/Asura/Woman/Guard")!;
            var body = template.Make(new(dice.NextSingle() * 6 - 3, 0, i * 0.45f - 4), Quaternion.About(Vector3.Up, dice.Next(360)));
            var look = Looks.Give(body);
            foreach (var (slot, display) in gear[i % gear.Length]) look.UpdateEquipDisplay(slot + "DisplayID", "Displays/" + display);
            body.Get<ClipMixer>()!.Play(Resources.Load<Clip>("Clips/Walk")!);
        }
    }

    /// <summary>
    /// From the start of a fresh process to what a player waits for; also as it is at the very first start, when the driver knows no shader
    /// yet.
    /// </summary>
    static void MeasureStart()
    {
        foreach (var isFirst in new[] { false, false, true })
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, FirstFrame) { UseShellExecute = false };
            if (isFirst) start.Environment["MESA_SHADER_CACHE_DIR"] = Directory.CreateTempSubdirectory("qel-bench-").FullName;
            Console.Write(isFirst ? "the very first start: " : "start: ");
            using var child = Process.Start(start)!;
            child.WaitForExit();
        }
    }

    const string FirstFrame = $"{nameof(YardBench)}.{nameof(ShowFirstFrame)}";

    public static void ShowFirstFrame()
    {
        Log.Output = null;
        var process = Process.GetCurrentProcess();
        double Passed() => (Clock.Now - process.StartTime).TotalMilliseconds;
        Engine.Start(Yard.Options with { SteppedBy = null, FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        var opening = Passed();
        Scenes.LoadNow("Yard");
        Engine.Frame();
        var first = Passed();
        var longest = 0.0;
        for (var before = first; Clock.Frame < 3 || !Screen.IsComplete;)
        {
            Engine.Frame();
            var now = Passed();
            longest = Math.Max(longest, now - before);
            before = now;
        }
        Console.WriteLine($"the emblem after {opening:0} ms, the yard's first frame after {first:0} ms, all of it after {Passed():0} ms in {Clock.Frame} frames, the longest {longest:0} ms");
        Engine.Stop();
    }
}
