using System.Diagnostics;
using Qel;
using Tests;

namespace Bench;

/// <summary>Every window of the game is on the screen 100 ms after its key the first time, and 35 ms afterwards.</summary>
static class OpeningBench
{
    const int Times = 5;

    [Measures("openings")]
    public static void Run()
    {
        Log.Output = null;
        List<(string Name, double First, double Later)> all = [];
        Game.Play(async game =>
        {
            game.Expect("");
            var visit = await Visit.Begin(game, new() { Inhabited = true });
            await visit.Arrange("level 60");
            foreach (var window in GameWindow.All.ToArray())
            {
                List<double> times = [];
                for (var i = 0; i < Times; i++)
                {
                    await game.Frames(10);
                    var watch = Stopwatch.StartNew();
                    window.Open();
                    // One frame lays it out and paints it, and the next begins when the picture is there.
                    await game.Frames(2);
                    if (!window.IsOpen) break;
                    times.Add(watch.Elapsed.TotalMilliseconds);
                    window.Close();
                }
                if (times.Count == Times) all.Add((window.GetType().Name, times[0], times.Skip(1).Order().ElementAt(Times / 2)));
            }
        }, Visit.AtTheLogin() with { Screen = ScreenKind.OffScreen, Width = 1280, Height = 720 });
        foreach (var (name, first, later) in all.OrderByDescending(static window => window.First))
            Console.WriteLine($"{name,-32} first {first,5:0} ms (100), later {later,4:0} ms (35)");
    }
}
