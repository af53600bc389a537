using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>A catalogued window must open within 100 ms the first time, and within one frame afterwards.</summary>
static class CatalogueBench
{
    static readonly string[] windows =
        [QelWindowCatalog.Merchant, QelWindowCatalog.Cargo, QelWindowCatalog.Vessel, QelWindowCatalog.AshramHall, QelWindowCatalog.Atlas];

    [Measures("catalogue")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        // A player has seen the login before, and with it the kit and its fonts.
        Engine.Start(Yard.Options with { FirstScene = "Login", DataFolder = folder.FullName });
        Rest();
        Scenes.Load("Yard");
        Rest();
        Scenes.Find("MainCamera")!.Active = false;
        var host = Scenes.Active.Add("Windows", QelWindowSystem.Build).Get<QelWindowSystem>()!;
        host.Object.Add<Shown>();
        Rest();

        foreach (var time in (string[])["first", "second"])
        {
            foreach (var id in windows)
            {
                var watch = Stopwatch.StartNew();
                host.Open(id);
                var made = watch.Elapsed.TotalMilliseconds;
                Engine.Frame();
                Console.WriteLine($"{id}, the {time} time: {made:0.0} ms, {watch.Elapsed.TotalMilliseconds:0.0} ms with the frame that shows it");
                host.Close(id);
                Rest();
            }
        }
        Engine.Stop();
        folder.Delete(recursive: true);
    }

    static void Rest()
    {
        for (var i = 0; i < 20; i++) Engine.Frame();
    }

    /// <summary>There is no HUD here that would let the windows be seen.</summary>
    [Order(ComponentStep.Last)]
    sealed class Shown : Component
    {
        protected override void OnFrame() => Get<Document>()!.Root!.Displayed = true;
    }
}
