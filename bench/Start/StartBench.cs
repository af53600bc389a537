using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>
/// The way from the start of the program to a login form that takes typing, again and again: one start alone says little on a busy machine.
/// </summary>
static class StartBench
{
    const string OneStart = $"{nameof(StartBench)}.{nameof(Play)}";
    const int Times = 9;

    [Measures("starts")]
    public static void Run()
    {
        List<double[]> first = [], later = [];
        for (var i = 0; i < Times; i++)
        {
            var folder = Directory.CreateTempSubdirectory("qel-bench-");
            first.Add(Start(folder.FullName));
            later.Add(Start(folder.FullName));
            folder.Delete(recursive: true);
        }
        Tell("first", first);
        Tell("later", later);
    }

    static double[] Start(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [OneStart, folder]) { UseShellExecute = false, RedirectStandardOutput = true };
        // The driver keeps translated shaders, which a new player does not have yet.
        start.Environment["MESA_SHADER_CACHE_DIR"] = folder;
        using var child = Process.Start(start)!;
        var said = child.StandardOutput.ReadToEnd();
        child.WaitForExit();
        return Array.ConvertAll(said.Split(' '), static number => double.Parse(number, CultureInfo.InvariantCulture));
    }

    static void Tell(string which, List<double[]> starts)
    {
        double Quarter(int kind) => starts.Select(start => start[kind]).Order().ElementAt(starts.Count / 4);
        Console.WriteLine($"{which}: {starts.Min(static start => start[0]):0} ms at best, the quickest quarter within {Quarter(0):0} ms "
            + $"(processor: {Quarter(1):0} of the frame's thread, {Quarter(2):0} in all)");
    }

    public static void Play(string folder)
    {
        var started = Process.GetCurrentProcess().StartTime;
        Log.Output = null;
        Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.OffScreen, DataFolder = folder });
        RealTime.Until(RealTime.TakesTyping());
        var effort = Effort.Now;
        Console.WriteLine($"{(Clock.Now - started).TotalMilliseconds:0} {effort.Own:0} {effort.All:0}");
        Engine.Stop();
    }
}
