/*
 * Checks how raw input becomes the state that a game reads from Input. InputTests mostly hands
 * events straight to Input.Feed, while WindowInputTests mostly pushes SDL events, so that their
 * translation into the engine's own kinds, numbers and coordinates is covered as well. Either way
 * events wait until the next frame, which is why each test feeds first, awaits game.Frames or
 * game.Seconds and only then reads keys, touches, axes or Input.Events. A press or release shows
 * for a single frame, so the number of frames awaited matters.
 */
using SDL;

namespace Tests.Inputs;

public class InputTests
{
    static void Down(Key key) => Input.Feed(new(InputKind.KeyDown) { Key = key });
    static void Up(Key key) => Input.Feed(new(InputKind.KeyUp) { Key = key });
    /// <summary>
    /// Buttons count from zero and can be read as keys too: button 1 is Key.Mouse1.
    /// </summary>
    static void Mouse(InputKind kind, float x, float y, int button = 0) => Input.Feed(new(kind) { Position = new(x, y), Button = button });
    /// <summary>
    /// The number tells one finger from another through all its events, and the device keeps
    /// touches apart from the mouse.
    /// </summary>
    static void Finger(InputKind kind, int number, float x, float y) =>
        Input.Feed(new(kind) { Pointer = number, Device = PointerDevice.Touch, Position = new(x, y) });

    [Fact]
    public void A_key_is_pressed_for_one_frame_held_until_it_comes_up_and_released_for_one_frame() => Play(async game =>
    {
        Down(Key.W);
        await game.Frames();
        Assert.Equal((true, true, false), State(Key.W));
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W, Repeated = true });
        await game.Frames();
        // The system repeats a key that is held. As W is down already, the repeat is no new press,
        // and only Held stays true.
        Assert.Equal((false, true, false), State(Key.W));
        Up(Key.W);
        await game.Frames();
        Assert.Equal((false, false, true), State(Key.W));
        await game.Frames();
        Assert.Equal((false, false, false), State(Key.W));

        // Faster than a frame, and still noticed.
        Down(Key.Space);
        Up(Key.Space);
        await game.Frames();
        // Both ends of the stroke are kept although the key is already up when the frame looks:
        // pressed and released are true together while held is false.
        Assert.Equal((true, false, true), State(Key.Space));
    });

    /// <summary>
    /// The order is pressed, held, released; the tuples in the tests rely on it.
    /// </summary>
    static (bool Pressed, bool Held, bool Released) State(Key key) => (Input.WasPressed(key), Input.IsHeld(key), Input.WasReleased(key));

    /// <summary>
    /// Keeps each call in order, so a test sees how often the focus was reported and not just how
    /// it ended.
    /// </summary>
    sealed class Watcher : Component
    {
        public List<bool> Focus = [];
        protected internal override void OnFocus(bool focused) => Focus.Add(focused);
    }

    [Fact]
    public void Nothing_stays_down_when_the_window_loses_the_keyboard() => Play(async game =>
    {
        var watcher = new SceneObject("Watcher").Add<Watcher>();
        Down(Key.W);
        Down(Key.LeftShift);
        Mouse(InputKind.PointerDown, 10, 20, button: 1);
        Finger(InputKind.PointerDown, 1, 50, 50);
        await game.Frames();
        Assert.Equal(Modifiers.Shift, Input.Modifiers);

        // No release is fed for the keys, the button or the finger. Losing the focus has to make
        // them up itself, because the window no longer hears when they are let go.
        Input.Feed(new(InputKind.FocusLost));
        await game.Frames();
        Assert.Equal((false, false, true), State(Key.W));
        Assert.False(Input.AnyHeld);
        Assert.Equal(TouchPhase.Cancelled, Assert.Single(Input.Touches).Phase);
        // Who listens to events hears the same; a press is called off, so that it does not become a click.
        Assert.Contains(Input.Events, happened => happened is { Kind: InputKind.KeyUp, Key: Key.W });
        Assert.Contains(Input.Events, happened => happened is { Kind: InputKind.PointerCancel, Device: PointerDevice.Mouse, Button: 1 });
        Assert.DoesNotContain(Input.Events, happened => happened.Kind == InputKind.PointerUp);
        // The releases made up come before the loss itself, so whoever goes through the events in
        // order has let go of everything by the time the focus is gone.
        Assert.Equal(InputKind.FocusLost, Input.Events[^1].Kind);
        Assert.Equal([false], watcher.Focus);
        Assert.False(Input.HasFocus);
    });

    [Fact]
    public void Keys_that_wrote_text_steer_nobody_and_do_not_stay_down_when_an_input_method_hides_their_release() => Play(async game =>
    {
        var field = new TextField();
        new Panel().Root.Add(field);
        await game.Frames(2);
        field.Focus();
        Down(Key.W);
        await game.Seconds(0.5);
        // The key does count as held, but while the field has the focus it does not move the axis,
        // or typing a W would make the player walk.
        Assert.Equal((true, 0f), (Input.IsHeld(Key.W), Input.Axis("Vertical")));
        field.Blur();
        await game.Frames(2);
        // No KeyUp was fed: leaving the field is enough to let go of the key.
        Assert.False(Input.IsHeld(Key.W));
        // The system takes the next press for the old one that goes on.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W, Repeated = true });
        // Since W no longer counts as held, even a press marked as repeated starts it anew. Half a
        // second gives the axis time to climb all the way to 1.
        await game.Seconds(0.5);
        Assert.Equal((true, 1f), (Input.IsHeld(Key.W), Input.Axis("Vertical")));
    });

    [Fact]
    public void Two_fingers_are_followed_apart_and_the_first_works_as_the_mouse() => Play(async game =>
    {
        Finger(InputKind.PointerDown, 1, 100, 100);
        Finger(InputKind.PointerMove, 1, 110, 100);
        await game.Frames();
        // Down and move fall into one frame, so the touch still reports Began, but already at its
        // latest position and with the ten pixels it has moved.
        Assert.Equal(new Touch(1, TouchPhase.Began, new(110, 100), new(10, 0)), Input.Touches[0]);
        Assert.True(Input.WasPressed(Key.Mouse0));
        Finger(InputKind.PointerDown, 2, 300, 300);
        Finger(InputKind.PointerMove, 2, 290, 300);
        await game.Frames();
        Assert.Equal([TouchPhase.Still, TouchPhase.Began], Input.Touches.Select(touch => touch.Phase));
        // The second finger has moved to 290, yet the pointer stays where the first one is.
        Assert.Equal(new(110, 100), Input.Pointer);
        Finger(InputKind.PointerUp, 1, 110, 100);
        await game.Frames();
        // A lifted finger stays in the list for one frame as Ended, in its old place, and is gone
        // in the next. The one that remains keeps its number 2.
        Assert.Equal([TouchPhase.Ended, TouchPhase.Still], Input.Touches.Select(touch => touch.Phase));
        Assert.True(Input.WasReleased(Key.Mouse0));
        await game.Frames();
        Assert.Equal(2, Assert.Single(Input.Touches).Pointer);
    });

    [Fact]
    public void Axes_follow_keys_mouse_and_wheel() => Play(async game =>
    {
        Mouse(InputKind.PointerMove, 100, 100);
        Down(Key.A);
        await game.Frames();
        // The first move only tells where the pointer is. Counted as a way of a hundred pixels, it
        // would give the axis a jolt at the start.
        Assert.Equal(0, Input.Axis("Mouse X"));
        // Keys move the axis gradually: after one frame it is on its way to -1 but not yet there.
        Assert.InRange(Input.Axis("Horizontal"), -0.5f, -0.05f);
        Mouse(InputKind.PointerMove, 110, 95);
        Input.Feed(new(InputKind.Wheel) { Wheel = new(0, -2) });
        await game.Frames();
        // A pixel counts a tenth, so 10 to the right and 5 down give 1 and -0.5. The wheel counts
        // a tenth a step with its sign turned round, so -2 gives 0.2.
        Assert.Equal((1f, -0.5f, 0.2f), (Input.Axis("Mouse X"), Input.Axis("Mouse Y"), Input.Axis("Mouse ScrollWheel")));
        await game.Seconds(0.5);
        // The key's axis has reached its end, while the mouse's is back at zero, as it shows only
        // the movement of the current frame.
        Assert.Equal((-1f, 0f), (Input.Axis("Horizontal"), Input.Axis("Mouse X")));
        Up(Key.A);
        Down(Key.RightArrow);
        await game.Seconds(0.5);
        Assert.Equal(1, Input.Axis("Horizontal"));
    });

    /// <summary>
    /// What a key writes comes first: the key in Q's place that writes an A gets 97, the code of a
    /// small a. Only when the written character has no number of its own does the place decide, so
    /// ц falls back to W and gets 119. A binding is stored as such a number, so changing one would
    /// make it mean another key.
    /// </summary>
    [Theory]
    [InlineData(SDL_Keycode.SDLK_RETURN, SDL_Scancode.SDL_SCANCODE_RETURN, 13)]
    [InlineData(SDL_Keycode.SDLK_KP_ENTER, SDL_Scancode.SDL_SCANCODE_KP_ENTER, 271)]
    [InlineData(SDL_Keycode.SDLK_F12, SDL_Scancode.SDL_SCANCODE_F12, 293)]
    [InlineData(SDL_Keycode.SDLK_RSHIFT, SDL_Scancode.SDL_SCANCODE_RSHIFT, 303)]
    [InlineData(SDL_Keycode.SDLK_LALT, SDL_Scancode.SDL_SCANCODE_LALT, 308)]
    [InlineData(SDL_Keycode.SDLK_3, SDL_Scancode.SDL_SCANCODE_3, 51)]
    [InlineData(SDL_Keycode.SDLK_A, SDL_Scancode.SDL_SCANCODE_Q, 97)] // a French keyboard
    [InlineData((SDL_Keycode)0x446, SDL_Scancode.SDL_SCANCODE_W, 119)] // a Russian one: ц stands where W does
    [InlineData(SDL_Keycode.SDLK_UNKNOWN, SDL_Scancode.SDL_SCANCODE_UNKNOWN, 0)]
    public void Keys_have_the_numbers_of_stored_bindings(SDL_Keycode writes, SDL_Scancode place, int number) =>
        Assert.Equal(number, (int)KeyTranslation.Find(writes, place));
}

/// <summary>What the system reports about a real window, off-screen.</summary>
public class WindowInputTests
{
    [Fact]
    public void An_axis_stays_until_its_last_stick_has_gone() => Play(game =>
    {
        // Two registrations of one name share an axis, the second being made within the next
        // assertion. It therefore takes two calls of Remove to drop it, and the value outlives the
        // first; after that Find gives null and Read gives 0.
        VirtualAxis.Register("Horizontal").Value = 0.5f;
        Assert.Same(VirtualAxis.Find("Horizontal"), VirtualAxis.Register("Horizontal"));
        VirtualAxis.Remove("Horizontal");
        Assert.Equal(0.5f, VirtualAxis.Read("Horizontal"));
        VirtualAxis.Remove("Horizontal");
        Assert.Equal((null, 0f), (VirtualAxis.Find("Horizontal"), VirtualAxis.Read("Horizontal")));
        return Task.CompletedTask;
    });

    /// <summary>
    /// SDL copies the event into its queue, so the address of a parameter is enough. SDL_Event is a
    /// union whose members all begin with the type, which is why the callers set it inside key,
    /// button, wheel or window.
    /// </summary>
    static unsafe void Report(SDL_Event happened) => SDL3.SDL_PushEvent(&happened);

    [Fact]
    public void The_window_reports_keys_pointer_wheel_and_a_lost_focus() => Play(async game =>
    {
        Report(new()
        {
            key = new()
            {
                type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_W, scancode = SDL_Scancode.SDL_SCANCODE_W, down = true,
                mod = SDL_Keymod.SDL_KMOD_LCTRL,
            },
        });
        // SDL counts buttons from 1 with the right one as 3, which becomes button 1 here, and it
        // measures y from the top, so 20 becomes 360 - 20 = 340.
        Report(new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 3, down = true, clicks = 2, x = 10, y = 20 } });
        Report(new() { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = 1, mouse_x = 10, mouse_y = 20 } });
        await game.Frames();
        Assert.Contains(Input.Events, happened => happened is { Kind: InputKind.KeyDown, Key: Key.W, Modifiers: Modifiers.Control });
        // Ours is a picture of 640 × 360, measured from the bottom.
        Assert.Contains(Input.Events, happened =>
            happened is { Kind: InputKind.PointerDown, Button: 1, Clicks: 2 } && happened.Position == new Vector2(10, 340));
        // The wheel changes its sign on the way in: SDL's 1, away from the user, arrives as -1.
        Assert.Contains(Input.Events, happened => happened is { Kind: InputKind.Wheel } && happened.Wheel.Y == -1);
        Assert.True(Input.IsHeld(Key.Mouse1));

        Report(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        await game.Frames();
        // Neither W nor the button was reported as up, so it is the lost focus that lets go of
        // both.
        Assert.False(Input.AnyHeld);
    }, new() { Screen = ScreenKind.OffScreen, Width = 640, Height = 360 });

    [Fact]
    public void What_is_typed_in_the_frame_of_the_click_into_a_field_is_not_lost() => Play(async game =>
    {
        var panel = new Panel();
        var field = new TextField { Style = { Width = 300, Height = 100 } };
        panel.Root.Add(field);
        await game.Frames(2);
        // The field has an area only once the panel has been laid out, hence the frames before.
        // ToScreen measures from the bottom, so the events below turn y round again for SDL.
        var at = panel.ToScreen(field.PanelArea.Centre);
        foreach (var down in new[] { true, false })
        {
            var type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
            Report(new() { button = new() { type = type, button = 1, down = down, clicks = 1, x = at.X, y = 360 - at.Y } });
        }
        // Both keys are queued behind the click, before any frame has given the field the focus.
        // No text event comes with them, so the field has to work out the characters from the
        // keys, with Shift making the A a capital.
        Press(SDL_Scancode.SDL_SCANCODE_5, SDL_Keycode.SDLK_5);
        Press(SDL_Scancode.SDL_SCANCODE_A, SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LSHIFT);
        await game.Frames();
        Assert.Equal("5A", field.Value);
        // From now on the system writes.
        Press(SDL_Scancode.SDL_SCANCODE_0, SDL_Keycode.SDLK_0);
        await game.Frames();
        // Press sends a key but no text. With the focus settled, the field waits for the system's
        // text and ignores the key; if it read both, each character typed would appear twice.
        Assert.Equal("5A", field.Value);

        static void Press(SDL_Scancode place, SDL_Keycode writes, SDL_Keymod with = default) =>
            Report(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = writes, scancode = place, mod = with, down = true } });
    }, new() { Screen = ScreenKind.OffScreen, Width = 640, Height = 360 });
}
