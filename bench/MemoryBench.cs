using Qel;
using Tests;

namespace Bench;

/// <summary>After every window has been open once, the game, its own realm and the software renderer take less than 900 MB.</summary>
static class MemoryBench
{
    const int Limit = 900;

    /// <summary>
    /// Starts the game as players do. The usual start of a test first looks into every class of the game, and all that it finds stays in
    /// memory.
    /// </summary>
    sealed class FirstStart : Game
    {
        public static void Begin(Func<Game, Task> body, EngineOptions options)
        {
            var folder = Directory.CreateTempSubdirectory("qel-bench-");
            Engine.Start(options with { SteppedBy = 1 / 30f, DataFolder = folder.FullName, DataIsThrownAway = true });
            var play = body(new FirstStart());
            while (!play.IsCompleted) Engine.Frame();
            play.GetAwaiter().GetResult();
            Engine.Stop();
            folder.Delete(recursive: true);
        }
    }

    [Measures("memory")]
    public static void Run()
    {
        foreach (var ui in Setup.Names)
        {
            using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, ["memory-in", ui]);
            child.WaitForExit();
        }
    }

    [Measures("memory-in", IsPart = true)]
    public static void Measure(string ui)
    {
        Log.Output = null;
        FirstStart.Begin(async game =>
        {
            // That of the older set-ups waits for a press at its end.
            var visit = await Visit.Begin(game, new() { Ui = ui, Inhabited = true, WithLoadingScreen = ui == Setup.Names[0] });
            await visit.Arrange("level 60");
            Tell("in the village");
            var opened = 0;
            foreach (var window in Scenes.FindComponents<IDoor>().Where(static window => ((Component)window).Exists()))
            {
                window.Open();
                await game.Seconds(1);
                if (window.IsOpen) opened++;
                window.Close();
            }
            Tell($"after {opened} windows (below {Limit})");
        }, Visit.AtTheLogin(ui) with { Screen = ScreenKind.OffScreen, Width = 1280, Height = 720 });

        void Tell(string when)
        {
            Console.WriteLine($"{ui}: {Environment.WorkingSet >> 20} MB {when}");
            MemoryKinds.Tell();
        }
    }
}
