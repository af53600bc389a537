/*
 * Starts this same program three times, one after another, on one shared folder: the first child
 * finds it empty, the later two find what was left there. Each child is handed the name of
 * MeasureStart, which plays frames until one milestone after another is reached and then prints a
 * single line. The milestones must keep their order, since each wait begins where the last one
 * ended.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>From the start of the program to a login form that takes typing, at most 2 s; then a frame of it, and the way to the hall.</summary>
static class LoginBench
{
    const string Start = $"{nameof(LoginBench)}.{nameof(MeasureStart)}";

    [Measures("login")]
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        foreach (var which in new[] { "the very first start", "a later start", "a later start" })
        {
            Console.Write($"{which}: ");
            var start = new ProcessStartInfo(Environment.ProcessPath!, [Start, folder.FullName]) { UseShellExecute = false };
            // The driver keeps translated shaders, which a new player does not have yet.
            start.Environment["MESA_SHADER_CACHE_DIR"] = folder.FullName;
            using var child = Process.Start(start)!;
            child.WaitForExit();
        }
        folder.Delete(recursive: true);
    }

    /// <summary>In a fresh process, on the wall clock.</summary>
    public static void MeasureStart(string folder)
    {
        const int frames = 100;
        Log.Output = null;
        var started = Process.GetCurrentProcess().StartTime;
        // Gives the time since the process began, not since the call, so the length of a stage is
        // the difference of two results. A condition that holds already costs no frame.
        double Until(Func<bool> condition)
        {
            while (!condition()) Engine.Frame();
            return (Clock.Now - started).TotalMilliseconds;
        }

        Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.OffScreen, DataFolder = folder });
        var veil = RealTime.Veil;
        var typing = Until(RealTime.TakesTyping());
        // Needs no earlier reading to subtract, because the processor times in Effort count from
        // the start of the thread and of the process.
        var effort = Effort.Now;
        var open = Until(() => veil.IsInert);
        var settled = Until(() => !veil.IsShown);
        // The wait tests for the exact frame number, so it needs a counter that grows by one a
        // frame. If 1600 ms pass between settled and pressed, a frame took 16.0 ms.
        var last = Clock.Frame + frames;
        var pressed = Until(() => Clock.Frame == last);
        Input.Feed(new(InputKind.KeyDown) { Key = Key.Return });
        var hall = Until(() => Scenes.Active.Name == "CharacterSelection");
        Qel.QelSceneLoaderUI.Live!.Preview("Yard", Qel.QelSceneLoaderUI.Stage.Load, 0.5f);
        // Ten frames go by uncounted, which keeps the first showing of the loading screen out of
        // its average.
        last = Clock.Frame + 10;
        Until(() => Clock.Frame == last);
        var loading = Effort.Of(() => Until(() => Clock.Frame == last + frames));
        Console.WriteLine($"takes typing after {typing:0} ms (processor: {effort.Own:0} of the frame's thread, {effort.All:0} in all), "
            + $"the veil lifts after {open:0} ms, a frame takes {(pressed - settled) / frames:0.0} ms, "
            + $"Return leads to the hall in {hall - pressed:0} ms, a frame of the loading screen takes {loading.Clock / frames:0.0} ms "
            + $"(processor: {loading.Own / frames:0.0} of the frame's thread, {loading.All / frames:0.0} in all)");
        Engine.Stop();
    }
}
