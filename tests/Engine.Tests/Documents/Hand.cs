namespace Tests.Documents;

/// <summary>A panel of 2960 × 1440 units on a screen of half as many pixels, and a player's hands before it.</summary>
sealed class Hand(Game game)
{
    public static readonly EngineOptions Options = new() { Screen = ScreenKind.None, Width = 1480, Height = 720 };

    public Panel Panel { get; } = new("test");

    /// <summary>Puts an element at a place of the panel.</summary>
    public T Place<T>(T element, float x, float y, float width, float height, Element? parent = null) where T : Element
    {
        element.Style.Position = Placement.Absolute;
        element.Style.Left = x;
        element.Style.Top = y;
        element.Style.Width = width;
        element.Style.Height = height;
        (parent ?? Panel.Root).Add(element);
        return element;
    }

    /// <summary>The middle of an element, in the panel's units.</summary>
    public static Vector2 On(Element element) => element.PanelArea.Centre;

    public async Task Do(InputKind kind, Vector2 at, int pointer = 0, int button = 0, Vector2 wheel = default,
        Modifiers modifiers = default, int clicks = 0)
    {
        Feed(kind, at, pointer, button, wheel, modifiers, clicks);
        await game.Frames();
    }

    /// <summary>Does it together with what comes next, in one frame.</summary>
    public void Feed(InputKind kind, Vector2 at, int pointer = 0, int button = 0, Vector2 wheel = default,
        Modifiers modifiers = default, int clicks = 0) => Input.Feed(new(kind)
    {
        Pointer = pointer, Device = pointer > 0 ? PointerDevice.Touch : PointerDevice.Mouse, Position = Panel.ToScreen(at),
        Button = kind == InputKind.PointerMove ? -1 : button, Wheel = wheel, Modifiers = modifiers, Clicks = clicks,
    });

    public Task Down(Vector2 at, int pointer = 0, int button = 0) => Do(InputKind.PointerDown, at, pointer, button);
    public Task Move(Vector2 at, int pointer = 0) => Do(InputKind.PointerMove, at, pointer);
    public Task Up(Vector2 at, int pointer = 0, int button = 0) => Do(InputKind.PointerUp, at, pointer, button);

    public async Task Click(Element element, int pointer = 0, int button = 0)
    {
        await Down(On(element), pointer, button);
        await Up(On(element), pointer, button);
    }

    public Task Press(Key key, Modifiers modifiers = default) => game.Press(key, modifiers);
    public Task Type(string text) => game.Type(text);
}
