namespace Tests.Kit;

/// <summary>A game with the client's kit and one document, whose units are the screen's pixels.</summary>
static class KitScreen
{
    public static void Show(string elements, Func<Game, Element, Task> body) => Play(async game =>
    {
        var root = Open(elements);
        await game.Frames(2);
        await body(game, root);
    }, Visit.AtTheLogin() with { FirstScene = null, Screen = ScreenKind.None });

    public static Element Open(string elements) => new SceneObject("Window").Add<Document>(made =>
    {
        made.Layout = Layout.Parse($"<Layout>{elements}</Layout>", "window.xml");
        made.Panel = new("Window") { Scaling = PanelScaling.Constant };
    }).Root!;

    public static Element Put(this Element element, float x, float y, float width, float height)
    {
        element.Style.Position = Placement.Absolute;
        element.Style.Left = x;
        element.Style.Top = y;
        (element.Style.Width, element.Style.Height) = (width, height);
        return element;
    }

    /// <summary>Does one thing with the mouse, at a point from the top left.</summary>
    public static async Task Mouse(this Game game, InputKind what, float x, float y, int button = 0)
    {
        await game.Point(what, new(x, Screen.Height - y), button);
        // Until what followed from it has been laid out.
        await game.Frames();
    }

    /// <summary>Presses at the first point and goes through the others, without letting go.</summary>
    public static async Task Pull(this Game game, params (float X, float Y)[] way)
    {
        await game.Mouse(InputKind.PointerDown, way[0].X, way[0].Y);
        foreach (var (x, y) in way[1..]) await game.Mouse(InputKind.PointerMove, x, y);
    }
}
