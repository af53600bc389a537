/*
 * Plays pointer input against panels in a running game and checks which elements hear of it, in
 * what order, and whether the world may have it. Tests place elements through a Hand, let frames
 * pass so that these are laid out, then press, move and release at panel positions. Note gathers
 * the events in one list, so the order across several elements can be compared. Later tests ask
 * Router directly what lies below a point and whether a panel holds a pointer.
 */
namespace Tests.Documents;

public class PointerTests
{
    static void PlayWith(Func<Hand, Game, Task> body) => Play(async game =>
    {
        var hand = new Hand(game);
        await body(hand, game);
    }, Hand.Options);

    /// <summary>
    /// Notes an event only at the element it was aimed at, so one that passes through a parent on
    /// its way is not counted twice. Moves are left out, as their number would depend on how the
    /// hand travels.
    /// </summary>
    static List<string> Note(params Element[] elements)
    {
        var heard = new List<string>();
        foreach (var element in elements)
            element.On<UiEvent>(happened =>
            {
                if (happened is PointerEvent and not PointerMove && happened.Target == element)
                    heard.Add($"{element.Name} {happened.GetType().Name}");
            });
        return heard;
    }

    [Fact]
    public void A_click_is_told_in_order_with_the_buttons_own_deed_in_between() => PlayWith(async (hand, game) =>
    {
        var button = hand.Place(new Button("Go") { Name = "go" }, 100, 100, 200, 96);
        await game.Frames(2);
        var heard = Note(button);
        button.Clicked += () => heard.Add("deed");
        await hand.Click(button);
        // The button's own action runs after PointerUp but before listeners hear Click, and
        // MouseUp comes last. Code listening for Click therefore finds the deed already done.
        Assert.Equal(["go PointerEnter", "go MouseEnter", "go PointerDown", "go MouseDown", "go PointerUp", "deed", "go Click", "go MouseUp"], heard);
    });

    [Fact]
    public void No_click_when_the_pointer_is_let_go_elsewhere_or_the_button_is_disabled_or_the_press_was_taken() => PlayWith(async (hand, game) =>
    {
        var count = 0;
        var button = hand.Place(new Button("Go", () => count++), 100, 100, 200, 96);
        await game.Frames(2);
        await hand.Down(Hand.On(button));
        // The button ends at (300, 196), so this release lies outside it. The second release, on
        // the button, has no press left to belong to and must not count either.
        await hand.Up(new(1000, 1000));
        await hand.Up(Hand.On(button));
        Assert.Equal(0, count);

        button.Enabled = false;
        await hand.Click(button);
        Assert.Equal(0, count);
        button.Enabled = true;

        // A named function, because Off below has to be given the same handler and the same
        // direction as On.
        void Take(PointerDown press) => press.Stop();
        // Way.Down lets the root hear the press before the button does, so stopping it here keeps
        // it from the button.
        hand.Panel.Root.On<PointerDown>(Take, Way.Down);
        await hand.Click(button);
        Assert.Equal(0, count);
        hand.Panel.Root.Off<PointerDown>(Take, Way.Down);
        await hand.Click(button);
        Assert.Equal(1, count);
    });

    [Fact]
    public void A_press_on_a_buttons_icon_let_go_on_its_text_is_a_click() => PlayWith(async (hand, game) =>
    {
        var count = 0;
        var button = hand.Place(new Button("", () => count++), 100, 100, 400, 96);
        // Icon and text are separate children that do not overlap, so press and release hit
        // different elements. The click must go to the button that holds both, which also carries
        // the Pressed state meanwhile.
        var icon = hand.Place(new Element(), 0, 0, 96, 96, button);
        var text = hand.Place(new Label("Sell"), 100, 0, 200, 96, button);
        await game.Frames(2);
        await hand.Down(Hand.On(icon));
        Assert.True(button.States.HasFlag(ElementStates.Pressed));
        await hand.Up(Hand.On(text));
        Assert.Equal(1, count);
        Assert.False(button.States.HasFlag(ElementStates.Pressed));
    });

    [Fact]
    public void A_press_in_a_dialog_let_go_on_the_veil_behind_it_is_no_click_on_the_veil() => PlayWith(async (hand, game) =>
    {
        var veil = hand.Place(new Element { Name = "veil" }, 0, 0, 2960, 1440);
        var dialog = hand.Place(new Element(), 1000, 400, 900, 600, veil);
        await game.Frames(2);
        var closed = false;
        // Clicks inside the dialog pass through the veil as its parent, so the target is compared
        // to count only those on the veil itself.
        veil.On<Click>(click => closed |= click.Target == veil);
        await hand.Down(Hand.On(dialog));
        // The veil holds the dialog, so it is an ancestor of both places, yet it must not become
        // the target of a click that began in the dialog.
        await hand.Up(new(50, 50));
        Assert.False(closed);
        await hand.Down(new(50, 50));
        // Press and release are ten units apart but both on the veil, which is enough for a click.
        await hand.Up(new(60, 50));
        Assert.True(closed);
    });

    [Fact]
    public void Whoever_captures_a_pointer_gets_all_it_does_and_hears_when_that_ends() => PlayWith(async (hand, game) =>
    {
        var map = hand.Place(new Element { Name = "map" }, 100, 100, 200, 200);
        var other = hand.Place(new Element { Name = "other" }, 1000, 100, 200, 200);
        await game.Frames(2);
        var heard = Note(map, other);
        var moved = Vector2.Zero;
        map.On<PointerDown>(press => map.Capture(press.Pointer));
        map.On<PointerMove>(move => moved += move.Step);

        await hand.Down(Hand.On(map));
        await hand.Move(Hand.On(other));
        Assert.True(map.HasCapture(0));
        // The centres are (200, 200) and (1100, 200), so the steps heard by map add up to 900
        // across although the pointer has left it.
        Assert.Equal(new(900, 0), moved);
        await hand.Up(Hand.On(other));
        Assert.False(map.HasCapture(0));
        // The other element hears nothing while map holds the pointer, not even an enter. Capture
        // ends between PointerUp and MouseUp.
        Assert.Equal(["map PointerEnter", "map MouseEnter", "map PointerDown", "map MouseDown", "map PointerUp",
            "map CaptureLost", "map MouseUp"], heard);
        await hand.Move(Hand.On(other));
        // Only the first move after the capture brings the leave and enter events that were held
        // back.
        Assert.Equal(["map PointerLeave", "map MouseLeave", "other PointerEnter", "other MouseEnter"], heard[^4..]);

        // Code, another element, disabling, removal and a lost window end it too.
        foreach (var end in new Action[]
        {
            () => map.ReleaseCapture(0), () => other.Capture(0), () => map.Enabled = false, () => map.RemoveFromParent(), () =>
                Input.Feed(new(InputKind.FocusLost)),
        })
        {
            heard.Clear();
            // Puts map back and enables it again, since earlier rounds may have removed or
            // disabled it. The frames that follow lay it out before the next press.
            hand.Panel.Root.Add(map);
            map.Enabled = true;
            await game.Frames(2);
            await hand.Down(Hand.On(map));
            Assert.True(map.HasCapture(0));
            end();
            await game.Frames(2);
            Assert.False(map.HasCapture(0));
            // Whatever ended the capture, map is told exactly once.
            Assert.Single(heard, "map CaptureLost");
            // In the round where the other element took the pointer it still holds it, which would
            // spoil the next press.
            other.ReleaseCapture(0);
            await hand.Up(Hand.On(map));
        }
    });

    [Fact]
    public void A_turn_of_the_camera_that_ends_over_a_window_does_nothing_there() => PlayWith(async (hand, game) =>
    {
        var slot = hand.Place(new Element { Name = "slot" }, 100, 100, 200, 200);
        await game.Frames(2);
        var heard = Note(slot);
        await hand.Down(new(1000, 1000), button: 1);
        await hand.Move(Hand.On(slot));
        await hand.Up(Hand.On(slot), button: 1);
        // The press began over the world, so the slot hears neither an enter nor the release while
        // that button is down.
        Assert.Empty(heard);
        // Starts at a value other than zero, so that the zero expected below proves the handler
        // ran.
        var step = new Vector2(1, 1);
        slot.On<PointerMove>(move => step = move.Step);
        await hand.Move(Hand.On(slot));
        // The two notes are PointerEnter and MouseEnter. The step is zero because the pointer
        // already rested at this place when the button was let go.
        Assert.Equal((2, Vector2.Zero), (heard.Count, step));
        // A press on the slot that ends over the world leaves nothing behind.
        await hand.Down(Hand.On(slot));
        await hand.Up(new(1000, 1000));
        // Added only now, so the press before it went uncaptured. The click then captures and must
        // release again by itself.
        slot.On<PointerDown>(press => slot.Capture(press.Pointer));
        await hand.Click(slot);
        Assert.False(slot.HasCapture(0));
    });

    [Fact]
    public void A_panel_may_go_while_it_has_pointer_and_keyboard() => PlayWith(async (hand, game) =>
    {
        var field = hand.Place(new TextField(), 100, 100, 400, 96);
        await game.Frames(2);
        await hand.Down(Hand.On(field));
        Assert.True(field.Input.HasCapture(0) && field.HasFocus);
        hand.Panel.Destroy();
        // Checked before another frame runs: destroying the panel ends capture, focus and text
        // entry at once. The frames at the end run with the pointer still down.
        Assert.False(field.Input.HasCapture(0) || field.HasFocus || TextEntry.IsOn);
        Assert.Null(Router.Pick(new(150, 600)));
        await game.Frames(5);
    });

    [Fact]
    public void Two_fingers_are_told_apart() => PlayWith(async (hand, game) =>
    {
        // Lies at the panel's corner, so local positions equal the positions given to the hand.
        var map = hand.Place(new Element(), 0, 0, 1000, 1000);
        await game.Frames(2);
        var places = new Dictionary<int, Vector2>();
        map.On<PointerDown>(press => map.Capture(press.Pointer));
        map.On<PointerMove>(move => places[move.Pointer] = move.LocalPosition);
        await hand.Down(new(100, 100), 1);
        await hand.Down(new(500, 100), 2);
        await hand.Move(new(50, 100), 1);
        await hand.Move(new(600, 200), 2);
        Assert.Equal((new Vector2(50, 100), new Vector2(600, 200)), (places[1], places[2]));
        await hand.Up(new(50, 100), 1);
        // Lifting finger 1 ends only its own capture.
        Assert.True(map.HasCapture(2));
    });

    [Fact]
    public void What_opens_or_goes_below_a_resting_mouse_is_noticed() => PlayWith(async (hand, game) =>
    {
        var row = hand.Place(new Element { Name = "row" }, 100, 100, 500, 500);
        await game.Frames(2);
        await hand.Move(new(300, 300));
        var window = hand.Place(new Element { Name = "window" }, 0, 0, 800, 800);
        // Listens only after the mouse has entered the row, so the list begins with the leave.
        var heard = Note(row, window);
        // The mouse does not move here, so passing frames alone must bring the change about.
        await game.Frames(6);
        Assert.Equal(["row PointerLeave", "row MouseLeave", "window PointerEnter", "window MouseEnter"], heard);
        Input.Feed(new(InputKind.PointerGone));
        await game.Frames(6);
        // A mouse that is gone leaves the window and enters nothing, so the row below hears no
        // event.
        Assert.Equal(["window PointerLeave", "window MouseLeave"], heard[4..]);
        await hand.Move(new(300, 300));
        window.RemoveFromParent();
        await game.Frames(6);
        Assert.True(row.States.HasFlag(ElementStates.Hover));
        Assert.False(window.States.HasFlag(ElementStates.Hover));
    });

    [Fact]
    public void The_second_press_of_a_double_click_says_so() => PlayWith(async (hand, game) =>
    {
        var slot = hand.Place(new Element(), 0, 0, 200, 200);
        await game.Frames(2);
        var clicks = new List<int>();
        slot.On<Click>(click => clicks.Add(click.Clicks));
        await hand.Click(slot, pointer: 1);
        await hand.Click(slot, pointer: 1);
        await hand.Click(slot, pointer: 1);
        await game.Seconds(0.5);
        await hand.Click(slot, pointer: 1);
        // Done while the frame that answered the first still lasted.
        Clock.SteppedBy = 0.5f;
        // The half second before the fourth click was long enough to start a new count, yet a
        // clock step of the same length here must not part the clicks.
        await hand.Click(slot, pointer: 1);
        // The third quick click begins at 1 again instead of counting to 3.
        Assert.Equal([1, 2, 1, 1, 2], clicks);
    });

    [Fact]
    public void Only_what_no_panel_takes_reaches_the_world() => PlayWith(async (hand, game) =>
    {
        var above = new Panel("above") { Order = 5 };
        // Covers the button from a higher panel but ignores the pointer, so the pick goes through
        // it.
        hand.Place(new Element { IgnoresPointer = true }, 0, 0, 2960, 1440, above.Root);
        var button = hand.Place(new Button("Go"), 100, 100, 200, 96);
        await game.Frames(2);
        // Pick takes screen positions, so places in the panel are converted first.
        Assert.Same(button, Router.Pick(hand.Panel.ToScreen(Hand.On(button))));
        Assert.Null(Router.Pick(hand.Panel.ToScreen(new(1000, 1000))));
        hand.Place(new Element(), 0, 0, 500, 500, above.Root);
        await game.Frames(2);
        Assert.NotSame(button, Router.Pick(hand.Panel.ToScreen(Hand.On(button))));
        // With equal orders the second panel still comes before the first; only a lower order puts
        // it behind. Neither change needs a frame to take effect.
        above.Order = hand.Panel.Order;
        Assert.NotSame(button, Router.Pick(hand.Panel.ToScreen(Hand.On(button))));
        above.Order = -5;
        Assert.Same(button, Router.Pick(hand.Panel.ToScreen(Hand.On(button))));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_click_within_one_frame_that_closes_its_panel_is_none_in_the_world(int pointer) => PlayWith(async (hand, game) =>
    {
        var menu = new Panel("menu") { Order = 5 };
        var entry = hand.Place(new Button("Close", menu.Destroy), 100, 100, 200, 96, menu.Root);
        await game.Frames(2);
        // Press and release are both fed before a frame passes, and the click they make destroys
        // the menu.
        hand.Feed(InputKind.PointerDown, Hand.On(entry), pointer);
        hand.Feed(InputKind.PointerUp, Hand.On(entry), pointer);
        await game.Frames();
        // This is the middle of the entry, 100 + 200 / 2 and 100 + 96 / 2, where nothing is left
        // to pick.
        Assert.Null(Router.Pick(hand.Panel.ToScreen(new(200, 148))));
        // The pointer still counts as taken for the rest of this frame, or the world would answer
        // a click that the menu has used up. A frame later it is free.
        Assert.True(Router.HasPointer(pointer));
        await game.Frames();
        Assert.False(Router.HasPointer(pointer));
    });
}
