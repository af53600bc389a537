using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>What the kit costs at the moments when a player waits for it: another language, and the ground of a window that opens.</summary>
static class KitBench
{
    const int Labels = 4000;

    [Measures("kit")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        var root = Fill();
        Scenes.Find("MainCamera")!.Active = false;
        for (var i = 0; i < 20; i++) Engine.Frame();

        // Twice: the first round also reads the files and meets the letters for the first time.
        foreach (var index in (int[])[1, 2, 3, 4, 5, 0, 1, 4, 0])
            Time($"{Labels:N0} labels into {QelLocalize.Languages[index].Name}", () => QelLocalize.SetLanguage(index));
        // A player meets only the second round, for in a real run the grounds are painted ahead.
        foreach (var key in (string[])["zurorud", "ruzize", "forge", "zurorud", "ruzize"])
            Time($"the ground \"{key}\"", () => QelWindowGround.Paint(root, key));
        Engine.Stop();
    }

    /// <summary>As in a long evening's play: a window that is open, and nineteen that have been.</summary>
    static Element Fill()
    {
        string[] texts =
            ["Buy", "Level {0}", "{0} of 40", "Durability:", "<b>Gold</b> · Silver", "Traveller {0}", "Ana has slain Naga {0}", "SETTINGS"];
        var root = new SceneObject("Windows").Add<Document>(made => made.Panel = new("Windows")).Root!;
        for (var window = 0; window < 20; window++)
        {
            var page = new Element { Classes = { "k-dark" }, Style = { Direction = FlexDirection.Row, Wrap = FlexWrap.Wrap } };
            for (var i = 0; i < Labels / 20; i++) page.Add(new Label(texts[i % texts.Length].Replace("{0}", $"{window * 200 + i}")));
            if (window > 0) page.Style.Display = Display.None;
            root.Add(page);
        }
        return root;
    }

    static void Time(string what, Action change)
    {
        var watch = Stopwatch.StartNew();
        change();
        var changed = watch.Elapsed.TotalMilliseconds;
        Engine.Frame();
        Console.WriteLine($"{what}: {changed:0.0} ms, {watch.Elapsed.TotalMilliseconds:0.0} ms with the frame that shows it");
    }
}
