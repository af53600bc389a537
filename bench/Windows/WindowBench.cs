/*
 * Builds one scene up in layers and times it after each, so a figure is to be read against the one
 * before it and the order of the steps matters. Show makes a document from an embedded layout and
 * style sheet, Fill puts cells into the window's bag, and Breathe is handed to Pace as the work
 * that keeps one element changing. At the end the camera and the stage are taken away, which
 * leaves the window by itself.
 */
using Diya.Art;

namespace Bench;

/// <summary>
/// What it costs the world's frame rate that something flat lies above it: the HUD, a full window with an item card, something that
/// breathes, a person on a stage.
/// </summary>
static class WindowBench
{
    [Measures("windows")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        // Twice, so that one sees how much the machine itself swings.
        foreach (var _ in new[] { 1, 2 }) Pace.Measure("the yard alone");
        var hud = Show("hud", 10);
        Pace.Measure("with the HUD");
        var seal = hud.Root!.Find("q")!;
        Pace.Measure("with a skill that breathes", () => Breathe(seal));
        var window = Show("satchel", 20);
        Fill(window.Root!);
        Pace.Measure("with a window and an item card, which rest", () => Breathe(seal));
        var chosen = window.Root!.Find("bag")!.Children[3];
        Pace.Measure("with an item in it that breathes", () => Breathe(chosen));
        var view = window.Root!.Find<StageView>("hero")!;
        var stage = new SceneObject("Stage").Add<Stage>().LightPerson();
        var body = Resources.Load<Template>("Bodies/Woman/Guard")!.Make();
        stage.Add(body);
        body.Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/Vigil")!);
        view.Stage = stage;
        Pace.Measure("with a person on a stage in it", () => Breathe(chosen));
        Scenes.Find("MainCamera")!.Active = false;
        view.Stage = null;
        Pace.Measure("the window without the world, at rest");
        Engine.Stop();
    }

    /// <summary>
    /// Swings between 0.6 and 1, one breath taking 2π/3, about 2.1 seconds. It follows the clock
    /// and not the number of frames, so a slow machine breathes at the same pace.
    /// </summary>
    static void Breathe(Element element) => element.Style.Opacity = 0.8f + 0.2f * MathF.Sin((float)Clock.UnscaledTime * 3);

    static Document Show(string layout, float order)
    {
        // The sheet is registered before the document is made, under the same name that the panel
        // is given.
        Resources.Add(layout, StyleSheet.Parse(Text(layout + ".css"), layout + ".css"));
        return new SceneObject(layout).Add<Document>(made =>
        {
            made.Panel = new(layout) { Order = order };
            made.Layout = Layout.Parse(Text(layout + ".xml"), layout + ".xml");
        });
    }

    static void Fill(Element root)
    {
        var grid = root.Find("bag")!;
        for (var i = 0; i < 36; i++)
        {
            var cell = Layout.Need("kit/cell").CreateOne();
            cell.Classes.Add($"k-cell--{i % 8}");
            cell.Find<Icon>("icon")!.Source = "relief/steel/AxeBattle";
            cell.Find<Label>("count")!.Text = $"{i * 7}";
            grid.Add(cell);
        }
    }

    static string Text(string file)
    {
        // The file must be embedded under exactly this name; otherwise the stream is null and the
        // reader throws.
        using var reader = new StreamReader(typeof(WindowBench).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
