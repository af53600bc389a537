/*
 * Times the first opening of the admin console and a series of searches in it, over 10,000 made-up
 * items. Run builds the definitions and the window, sets the player's admin level and fills the
 * item table before the window is opened. Measure times each step with the frame that follows it.
 */
using System.Diagnostics;
using System.Reflection;
using Qel;
using Selvane;

namespace Bench;

/// <summary>A letter typed into a catalogue of 10,000 items is to filter it within 30 ms.</summary>
static class ConsoleBench
{
    const int Items = 10_000;

    static readonly string[] words = ["Ember", "Lotus", "River", "Moon", "Temple", "Serpent", "Lamp"];

    [Measures("console")]
    public static void Run()
    {
        Yard.Start();
        SetupKeeper.Make([typeof(QelHudSystem).GetMethod("Furnish", BindingFlags.Static | BindingFlags.NonPublic)!], Scenes.Active);
        SceneObject.Build("Definitions", static owner => owner.Add<SelvanePrefabManager>());
        SceneObject.Build("Console", static owner => owner.Add<QelAdminWindow>());
        Rest(300);
        // Beside the world the list would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        QelSafeClient.Player!.SetProperty("adminLevel", QelAdminWindow.Gate);
        for (var id = 0; id < Items; id++)
        {
            // The first word changes with each id, the second every 7 ids: id 10 is "Moon of the
            // Lotus 10". Pairs repeat after 49 ids, and the number keeps the names distinct.
            var name = $"{words[id % words.Length]} of the {words[id / words.Length % words.Length]} {id}";
            SelvanePrefabManager.Instance!.prefabsdatadata.items[id] = new() { templateId = id, name = name, itemType = "Weapon", quality = id % 6 };
        }

        Measure("the first opening", QelAdminWindow.Open);
        var search = QelAdminWindow.Instance!.Need<TextField>("adm_search");
        foreach (var typed in (string[])["e", "em", "emb", "", "4", "42"]) Measure($"a search for \"{typed}\"", () => search.Value = typed);
        Engine.Stop();
    }

    static void Measure(string what, Action act)
    {
        // The first figure is the action alone, the second includes the next frame. The rest comes
        // after both are read, so that work left over does not fall into the next measurement.
        var watch = Stopwatch.StartNew();
        act();
        var done = watch.Elapsed.TotalMilliseconds;
        Engine.Frame();
        Console.WriteLine($"{what}: {done:0.0} ms, {watch.Elapsed.TotalMilliseconds:0.0} ms with the frame that shows it");
        Rest(30);
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }
}
