using Selvane;

namespace Tests.Canvases;

/// <summary>The canvas set-up in a living world, and elements that a test puts on it.</summary>
static class Stand
{
    public static void OnTheCanvas(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => CanvasTooltip.Instance is not null && visit.Inventory.BagsAreKnown);
        await body(visit);
    }, new() { Ui = "canvas" });

    /// <summary>The same canvas without any world, in pixels.</summary>
    public static void OnABareCanvas(Func<Game, Task> body) => Play(game =>
    {
        Resources.Load<Template>("canvas/interface")!.Make().Get<Canvas>()!.DesignSize = default;
        return body(game);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null, Width = 1920, Height = 1080 });

    public static SceneObject Put(string element) =>
        CanvasLayouts.Parse($"""<CanvasLayout sheets="kit">{element}</CanvasLayout>""").Make(Scenes.Find("CanvasWindows"));

    public static CanvasBox Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;

    /// <summary>What can be read at and below an element.</summary>
    public static string[] TextsOn(Component element) =>
        [.. element.Object.GetAllInChildren<CanvasLabel>().Where(label => label is { Enabled: true, Text: not "" }).Select(label => label.Text)];
}
