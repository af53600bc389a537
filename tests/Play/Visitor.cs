namespace Tests;

/// <summary>Somebody who plays by hand: a test, or a station of the tour. Frames pass meanwhile.</summary>
public abstract class Visitor
{
    public async Task Frames(int count = 1)
    {
        for (var i = 0; i < count; i++) await Task.Yield();
    }

    /// <summary>Waits so many seconds of the game's unscaled time.</summary>
    public Task Seconds(double seconds) => Clock.After(seconds);

    /// <summary>Waits until something holds; fails with its name after so many seconds of game time.</summary>
    public async Task Until(Func<bool> condition, double seconds = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var end = Clock.UnscaledTime + seconds;
        // Game and realm tell when an answer is on its way. For whoever does not tell, such as a realm in another process, the last stretch
        // passes in real time: stepped frames fly, and a wait of 30 s could be over before a busy server has answered.
        var hurried = end - Math.Clamp(seconds / 10, Math.Min(1, seconds / 2), 3);
        var lastStretch = new TaskCompletionSource();
        try
        {
            while (!condition())
            {
                if (Clock.UnscaledTime > end) throw new TimeoutException($"Not within {seconds} s: {what}");
                if (Clock.UnscaledTime > hurried)
                {
                    hurried = double.PositiveInfinity;
                    _ = Clock.KeepPaceWith(lastStretch.Task);
                }
                await Task.Yield();
            }
        }
        finally
        {
            lastStretch.SetResult();
        }
    }

    /// <summary>Lets the pointer rest on the middle of an element, or presses or lets go there.</summary>
    public Task PointAt(Element element, InputKind what = InputKind.PointerMove) => Point(what, PlaceOf(element));

    /// <summary>Clicks the middle of an element, whatever lies above it there.</summary>
    public Task Click(Element element, int button = 0) => Click(() => element, button);

    /// <summary>For an element that its window may make anew in any frame.</summary>
    public async Task Click(Func<Element> find, int button = 0)
    {
        await Point(InputKind.PointerMove, PlaceOf(find()));
        // What was made in this very frame has no place before the next.
        if (find().Box is { Width: 0, Height: 0 }) await Frames();
        // It may have moved with what has just been shown or hidden beside it.
        if (button == 0) await Look(PlaceOf(find()));
        await PressAt(find, PlaceOf(find()), button);
    }

    /// <summary>Pulls one element onto another.</summary>
    public Task Drag(Element element, Element onto) => Drag(PlaceOf(element), PlaceOf(onto));

    public Task PointAt(Component element, InputKind what = InputKind.PointerMove, int button = 0) => Point(what, PlaceOf(element), button);

    /// <summary>Clicks the middle of a canvas element, whatever lies above it there.</summary>
    public async Task Click(Component element, int button = 0)
    {
        await PointAt(element);
        if (button == 0) await Look(PlaceOf(element));
        await PressAt(element, PlaceOf(element), button);
    }

    /// <summary>What becomes of each click, where it is not just one: it gets what was clicked, and how.</summary>
    public Func<object, Func<Task>, Task>? Presses { get; set; }

    /// <summary>Has each click be a double one from now on: many players do that out of habit, and want no more than others.</summary>
    public void ClickAllTwice() => Presses = async (_, click) =>
    {
        await click();
        await Seconds(0.15 - 2 / 30f);
        await click();
    };

    Task PressAt(object what, Vector2 at, int button)
    {
        return Presses is null || button != 0 ? Once() : Presses(what, Once);

        async Task Once()
        {
            await Point(InputKind.PointerDown, at, button);
            await Point(InputKind.PointerUp, at, button);
        }
    }

    /// <summary>As an impatient player does, three times within half a second, whatever comes or goes meanwhile.</summary>
    public async Task ClickThrice(Vector2 at)
    {
        await Point(InputKind.PointerMove, at);
        await Look(at);
        for (var i = 0; i < 3; i++)
        {
            await Point(InputKind.PointerDown, at);
            await Point(InputKind.PointerUp, at);
            await Seconds(0.22 - 2 / 30f);
        }
    }

    /// <summary>Where something has just come or gone below the pointer, a player looks before he clicks again, and the game waits for that.</summary>
    protected async Task Look(Vector2 at)
    {
        if (Router.IsTooSoon(0, at)) await Seconds(0.4);
    }

    public Task Drag(Component element, Component onto) => Drag(PlaceOf(element), PlaceOf(onto));

    /// <summary>Between two points in pixels from the bottom left.</summary>
    public async Task Drag(Vector2 from, Vector2 to)
    {
        await Point(InputKind.PointerMove, from);
        await Point(InputKind.PointerDown, from);
        await Point(InputKind.PointerMove, (from + to) / 2);
        await Point(InputKind.PointerMove, to);
        await Point(InputKind.PointerUp, to);
    }

    /// <summary>Does one thing with the mouse, at a point in pixels from the bottom left.</summary>
    public Task Point(InputKind what, Vector2 at, int button = 0)
    {
        Input.Feed(new(what) { Position = at, Button = what == InputKind.PointerMove ? -1 : button, Clicks = 1 });
        return Frames();
    }

    public static Vector2 PlaceOf(Component element) => element.Object.Box!.OnScreen.Centre;

    public static Vector2 PlaceOf(Element element) =>
        (element.Panel ?? throw new InvalidOperationException($"{element} is on no panel.")).ToScreen(element.PanelArea.Centre);

    public Task Press(Key key, Modifiers modifiers = default) => Hold(key, 0, modifiers);

    public async Task Hold(Key key, double seconds, Modifiers modifiers = default)
    {
        Input.Feed(new(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        await Frames();
        await Seconds(seconds);
        Input.Feed(new(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
        await Frames();
    }

    /// <summary>Writes where the keyboard is.</summary>
    public Task Type(string text)
    {
        Input.Feed(new(InputKind.Text) { Text = text });
        return Frames();
    }
}
