using System.Diagnostics;
using Qel;
using Tests;

namespace Bench;

/// <summary>The older HUD stands 100 ms after its key the first time, and 35 ms afterwards.</summary>
static class OlderHudBench
{
    const int Times = 5;

    [Measures("older-hud")]
    public static void Run()
    {
        Log.Output = null;
        Game.Play(async game =>
        {
            game.Expect("");
            await Visit.Begin(game, new() { Touch = true });
            await game.Until(() => QelHudSystem.Instance is { IsDisplayed: true });
            for (var i = 0; i < Times; i++)
            {
                await game.Seconds(1);
                var watch = Stopwatch.StartNew();
                QelHudSystem.Instance!.SetLegacyDisabled(false);
                var made = watch.Elapsed.TotalMilliseconds;
                // One frame lays it out and paints it, and the next begins when the picture is there.
                await game.Frames(2);
                Console.WriteLine($"older HUD: made in {made,4:0} ms, seen after {watch.Elapsed.TotalMilliseconds,4:0} ms");
                QelHudSystem.Instance.SetLegacyDisabled(true);
            }
        }, Visit.AtTheLogin() with { Screen = ScreenKind.OffScreen, Width = 1280, Height = 720 });
    }
}
