/*
 * Checks who has the keyboard: how presses, Tab and Return move the focus, and which keys are left
 * for hotkeys and Escape layers. Bodies place fields and buttons through the Hand, let frames pass
 * for layout, then send input and compare the focused element with what was heard. KeyboardFocus
 * and Router are static, so their state is asked for directly and not through an element. Windows
 * and dialogs here are plain elements that cover an area, and those placed later lie in front.
 */
namespace Tests.Documents;

public class FocusTests
{
    static void PlayWith(Func<Hand, Game, Task> body) => Play(game => body(new Hand(game), game), Hand.Options);

    [Fact]
    public void A_press_moves_the_keyboard_and_the_world_takes_it_away() => PlayWith(async (hand, game) =>
    {
        var field = hand.Place(new TextField { Name = "field" }, 100, 100, 400, 96);
        var button = hand.Place(new Button("Go") { Name = "go" }, 600, 100, 400, 96);
        await game.Frames(2);
        var heard = new List<string>();
        // Focus events rise to the root, so one pair of listeners hears them for the whole panel.
        // The focus of a text field sits on its inner TextInput, which is why that type appears as
        // the target. A missing To or From leaves the end of the note empty.
        hand.Panel.Root.On<FocusOut>(left => heard.Add($"out of {left.Target!.GetType().Name} to {left.To?.Name}"));
        hand.Panel.Root.On<FocusIn>(come => heard.Add($"into {come.Target!.GetType().Name} from {come.From?.GetType().Name}"));
        await hand.Click(field);
        Assert.True(field.HasFocus && Router.IsTyping && TextEntry.IsOn);
        Assert.Same(field.Input, hand.Panel.Focused);
        Assert.True(field.States.HasFlag(ElementStates.Focus));
        // Focus by pointer shows no ring; only moving by keys does.
        Assert.False(field.States.HasFlag(ElementStates.FocusRing));
        await hand.Click(button);
        Assert.True(button.HasFocus && !TextEntry.IsOn);
        // Nothing is placed at this point, so the press goes to the world and the focus ends with
        // no element at all.
        await hand.Down(new(2000, 1000));
        Assert.Null(KeyboardFocus.Element);
        Assert.Equal(["into TextInput from ", "out of TextInput to go", "into Button from TextInput", "out of Button to "], heard);
    });

    [Fact]
    public void Tab_goes_in_reading_order_past_what_is_hidden_or_disabled_and_shows_the_ring() => PlayWith(async (hand, game) =>
    {
        var document = hand.Place(new Element(), 0, 0, 2960, 1440);
        var name = hand.Place(new TextField(), 0, 0, 400, 96, document);
        hand.Place(new Button("off") { Enabled = false }, 0, 100, 400, 96, document);
        var page = hand.Place(new Element(), 0, 200, 400, 96, document);
        hand.Place(new Button("hidden"), 0, 0, 400, 96, page);
        page.Style.Display = Display.None;
        var enter = hand.Place(new Button("Enter"), 0, 300, 400, 96, document);
        // This stands beside the document and not in it, so Tab must never get there.
        var other = hand.Place(new Element(), 1000, 0, 400, 96);
        hand.Place(new Button("other window"), 0, 0, 400, 96, other);
        await game.Frames(2);
        name.Focus();
        // The disabled button and the one on the undisplayed page are passed over, so Enter is
        // next after the field. From there Tab wraps round to the field, and with Shift it wraps
        // back to Enter.
        await hand.Press(Key.Tab);
        Assert.True(enter.HasFocus && enter.States.HasFlag(ElementStates.FocusRing));
        await hand.Press(Key.Tab);
        Assert.True(name.HasFocus);
        await hand.Press(Key.Tab, Modifiers.Shift);
        Assert.True(enter.HasFocus);
    });

    [Fact]
    public void Who_comes_by_Tab_or_into_a_password_writes_anew() => PlayWith(async (hand, game) =>
    {
        var document = hand.Place(new Element(), 0, 0, 2960, 1440);
        var name = hand.Place(new TextField { Value = "first" }, 0, 0, 400, 96, document);
        var secret = hand.Place(new TextField { Value = "unknown", Password = true }, 0, 200, 400, 96, document);
        await game.Frames(2);
        // Entering a password selects its whole text even by click, so typing replaces it;
        // otherwise the old word would remain in the value. Tab then wraps round to the name field
        // and selects that text too.
        await hand.Click(secret);
        await hand.Type("known");
        await hand.Press(Key.Tab);
        await hand.Type("second");
        Assert.Equal(("second", "known"), (name.Value, secret.Value));
    });

    [Fact]
    public void Tab_enters_the_window_before_the_player_and_leaves_the_HUD_alone() => PlayWith(async (hand, game) =>
    {
        // A layer that ignores the pointer counts as HUD: though it fills the screen and holds a
        // button, Tab finds nothing to enter.
        var hud = hand.Place(new Element { IgnoresPointer = true }, 0, 0, 2960, 1440);
        hand.Place(new Button("Map"), 0, 0, 400, 96, hud);
        await game.Frames(2);
        await hand.Press(Key.Tab);
        Assert.Null(KeyboardFocus.Element);
        var window = hand.Place(new Element(), 400, 200, 2000, 1000);
        var (first, last) = (hand.Place(new Button("Buy"), 0, 0, 400, 96, window), hand.Place(new Button("Leave"), 0, 200, 400, 96, window));
        await game.Frames(2);
        await hand.Press(Key.Tab);
        Assert.True(first.HasFocus && first.States.HasFlag(ElementStates.FocusRing));
        // With the focus given up, Shift and Tab enter the window from its end, so the last button
        // gets it.
        first.Blur();
        await hand.Press(Key.Tab, Modifiers.Shift);
        Assert.True(last.HasFocus);
    });

    [Theory]
    [InlineData(Key.Tab)]
    [InlineData(Key.Return)]
    public void Keys_press_nothing_behind_a_dialog_but_lead_into_it(Key key) => PlayWith(async (hand, game) =>
    {
        var presses = 0;
        var window = hand.Place(new Element(), 0, 0, 2960, 1440);
        var remove = hand.Place(new Button("Remove", () => presses++), 100, 100, 400, 96, window);
        await game.Frames(2);
        remove.Focus();
        // Nothing lies in front yet, so this Return does press the button and makes the count 1.
        await hand.Press(Key.Return);
        var dialog = hand.Place(new Element(), 0, 0, 2960, 1440);
        var stay = hand.Place(new Button("Keep it"), 1000, 800, 400, 96, dialog);
        await game.Frames(2);
        // The focus is still on the button behind the dialog. The key must not reach it, so the
        // count stays 1, but moves the focus to the dialog's button without pressing that either.
        await hand.Press(key);
        Assert.Equal((1, true), (presses, stay.HasFocus));
    });

    [Fact]
    public void Return_presses_what_the_front_offers_first_and_Tab_stays_there() => PlayWith(async (hand, game) =>
    {
        var heard = "";
        var window = hand.Place(new Element(), 0, 0, 2960, 1440);
        var sell = hand.Place(new Button("Sell", () => heard += "sell "), 100, 100, 400, 96, window);
        // The wiring is disposed when the body ends, also when an assertion fails.
        using var wiring = new Wiring();
        wiring.Return(0, sell.TakeReturn);
        await game.Frames(2);
        sell.Focus();
        var question = hand.Place(new Element(), 0, 0, 2960, 1440, window);
        var no = hand.Place(new Button("No", () => heard += "no "), 1000, 800, 400, 96, question);
        var yes = hand.Place(new Button("Yes", () => heard += "yes "), 1500, 800, 400, 96, question);
        wiring.Return(0, yes.TakeReturn);
        await game.Frames(2);
        // Sell still has the focus but now lies behind the question, so Return goes to Yes, which
        // is wired in front.
        await hand.Press(Key.Return);
        yes.Enabled = false;
        await hand.Press(Key.Return);
        yes.Enabled = true;
        await hand.Press(Key.Tab);
        await hand.Press(Key.Return);
        // Three Returns leave two words, and none of them is sell, although Sell had the focus
        // when the question came up.
        Assert.Equal("yes no ", heard);
        for (var i = 0; i < 3; i++)
        {
            await hand.Press(Key.Tab);
            // Exactly one of the two has the focus after each Tab, so it circles within the
            // question and does not slip out to Sell.
            Assert.True(no.HasFocus != yes.HasFocus);
        }
        KeyboardFocus.Element!.Blur();
        // With the question hidden and no focus left, Return falls to the wired button of the
        // window behind.
        question.Displayed = false;
        await game.Frames(2);
        await hand.Press(Key.Return);
        Assert.Equal("yes no sell ", heard);
    });

    [Fact]
    public void Keys_that_write_reach_no_hotkey_not_even_the_one_that_ends_the_writing() => PlayWith(async (hand, game) =>
    {
        var field = hand.Place(new TextField(), 0, 0, 400, 96);
        await game.Frames(2);
        field.On<KeyDown>(key =>
        {
            if (key.Key == Key.Return) field.Blur();
        });
        field.Focus();
        // The key is fed directly and the frames are counted by hand, because the checks depend on
        // the very frame in which it arrives.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.Return });
        await game.Frames();
        // The field has already given up the focus in its own listener, yet the Return that ended
        // the writing must not be taken as a hotkey. IsTyping therefore stays true for this frame
        // and falls only in the next.
        Assert.False(field.HasFocus || Router.Take(Key.Return));
        Assert.True(Router.IsTyping);
        await game.Frames();
        Assert.False(Router.IsTyping);
    });

    [Fact]
    public void Escape_closes_the_topmost_layer_unless_a_listener_takes_it() => PlayWith(async (hand, game) =>
    {
        var closed = new List<string>();
        bool open = true;
        Router.OnEscape(200, () =>
        {
            // Returning false passes Escape on to the next lower layer. The first press closes the
            // list at 200; on the second the list declines and the window at 100 gets it.
            if (!open) return false;
            open = false;
            closed.Add("list");
            return true;
        });
        Router.OnEscape(100, () =>
        {
            closed.Add("window");
            return true;
        });
        await hand.Press(Key.Escape);
        await hand.Press(Key.Escape);
        Assert.Equal(["list", "window"], closed);
        var button = hand.Place(new Button("Go"), 0, 0, 400, 96);
        button.Focus();
        void Stop(KeyDown key) => key.Stop();
        // Stopped at the button on the way down, or at the root on the way up, Escape reaches no
        // layer, so the count stays 2. Off must name the same way as On to find the listener.
        button.On<KeyDown>(Stop, Way.Down);
        await hand.Press(Key.Escape);
        button.Off<KeyDown>(Stop, Way.Down);
        hand.Panel.Root.On<KeyDown>(Stop);
        await hand.Press(Key.Escape);
        Assert.Equal(2, closed.Count);
    });

    [Fact]
    public void A_press_acts_once_whether_the_UI_or_a_hotkey_has_it() => PlayWith(async (hand, game) =>
    {
        var button = hand.Place(new Button("Go"), 0, 0, 400, 96);
        await game.Frames(2);
        button.Focus();
        Router.OnEscape(0, () => true);
        // All three keys arrive in one frame: the focused button uses Space and the layer uses
        // Escape, so neither can be taken again. M is left over, and the first Take uses it up for
        // the second.
        foreach (var key in (Key[])[Key.Space, Key.Escape, Key.M]) Input.Feed(new(InputKind.KeyDown) { Key = key });
        await game.Frames();
        Assert.False(Input.WasPressed(Key.Space) || Router.Take(Key.Space) || Router.Take(Key.Escape));
        Assert.Equal((true, false), (Router.Take(Key.M), Router.Take(Key.M)));
    });

    [Fact]
    public void A_field_that_is_hidden_with_its_window_takes_no_more_keys() => PlayWith(async (hand, game) =>
    {
        var window = hand.Place(new Element(), 0, 0, 2960, 1440);
        var field = hand.Place(new TextField(), 0, 0, 400, 96, window);
        await game.Frames(2);
        field.Focus();
        // Only the window is hidden, not the field itself. The focus is given up within the frames
        // that follow, not necessarily at once.
        window.Style.Display = Display.None;
        await game.Frames(3);
        Assert.False(field.HasFocus || Router.IsTyping);
    });

    [Fact]
    public void A_focused_element_that_goes_gives_the_keyboard_back() => PlayWith(async (hand, game) =>
    {
        var field = hand.Place(new TextField(), 0, 0, 400, 96);
        await game.Frames(2);
        var outs = 0;
        field.On<FocusOut>(_ => outs++);
        field.Focus();
        field.RemoveFromParent();
        // No frame passes after the removal: the field has already heard FocusOut, once, and text
        // entry is off.
        Assert.Equal((1, false, false), (outs, TextEntry.IsOn, field.HasFocus));
        Assert.Null(hand.Panel.Focused);
    });
}
