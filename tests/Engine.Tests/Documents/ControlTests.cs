/*
 * Plays toggles, repeat buttons, sliders, progress bars and drop-downs in a running game and
 * checks what a player would see and what listeners hear. Each test gives PlayWith an async body;
 * the body places controls through the Hand, waits some frames so that they are laid out, then
 * presses, moves or types and compares values, counts and places. Time matters in several of them,
 * since holding, repeating and quick clicking depend on the seconds that the body lets pass
 * between inputs.
 */
namespace Tests.Documents;

public class ControlTests
{
    /// <summary>
    /// The Hand is made inside the callback because it needs the game, which exists only once Play
    /// calls back.
    /// </summary>
    static void PlayWith(Func<Hand, Game, Task> body) => Play(game => body(new Hand(game), game), Hand.Options);

    [Fact]
    public void A_toggle_flips_by_pointer_key_and_code_and_tells_only_of_changes() => PlayWith(async (hand, game) =>
    {
        var toggle = hand.Place(new Toggle { Text = "Show titles" }, 100, 100, 500, 96);
        await game.Frames(2);
        var heard = new List<bool>();
        toggle.OnChange(heard.Add);
        await hand.Click(toggle);
        Assert.True(toggle.Classes.Has("toggle--on"));
        // After a click the space bar is still for jumping.
        await hand.Press(Key.Space);
        Assert.Single(heard);
        toggle.Focus();
        await hand.Press(Key.Space);
        // The focused space bar has already switched the toggle off, so this assignment is no
        // change and tells nobody. SetSilently then turns it on unheard, and Submit flips it off
        // aloud, which is why the list ends with false twice.
        toggle.Value = false;
        toggle.SetSilently(true);
        Assert.True(toggle.Value);
        toggle.Send(UiEvent.Take<Submit>());
        Assert.Equal([true, false, false], heard);
    });

    [Fact]
    public void A_repeat_button_acts_on_the_press_and_while_held_but_not_when_released_or_hidden() => PlayWith(async (hand, game) =>
    {
        var button = hand.Place(new RepeatButton(), 100, 100, 96, 96);
        var acts = 0;
        button.Clicked += () => acts++;
        await game.Frames(2);
        await hand.Down(Hand.On(button));
        await game.Seconds(0.3);
        // The press alone gives this one act, as repeating has not begun after 0.3 s. By 0.9 s
        // there must be 8 to 12 acts; the range leaves room for frame timing.
        Assert.Equal(1, acts);
        await game.Seconds(0.6);
        await hand.Up(Hand.On(button));
        Assert.InRange(acts, 8, 12);

        acts = 0;
        // Nothing is held during this half second, so it must add nothing. The three acts counted
        // below are the click, the Submit and the last press; hiding the button ends that hold
        // before it can repeat.
        await game.Seconds(0.5);
        await hand.Click(button);
        button.Send(UiEvent.Take<Submit>());
        await hand.Down(Hand.On(button));
        button.Displayed = false;
        await game.Seconds(1);
        Assert.Equal(3, acts);
    });

    [Fact]
    public void A_click_listener_sees_the_toggle_flipped_already() => PlayWith(async (hand, game) =>
    {
        var toggle = hand.Place(new Toggle(), 100, 100, 500, 96);
        await game.Frames(2);
        var seen = false;
        // The value is noted inside the listener, because reading it after the click would not
        // show which came first.
        toggle.On<MouseUp>(_ => seen = toggle.Value);
        await hand.Click(toggle);
        Assert.True(seen);
    });

    [Theory, InlineData(0), InlineData(1)]
    public void Quick_clicks_on_a_toggle_count_as_one_and_one_on_the_next_toggle_counts_too(int pointer) => PlayWith(async (hand, game) =>
    {
        Toggle[] ticks = [hand.Place(new Toggle(), 100, 100, 500, 40), hand.Place(new Toggle(), 100, 145, 500, 40)];
        await game.Frames(2);
        for (var click = 0; click < 3; click++) await hand.Click(ticks[0], pointer);
        // To the window this is one click more on the same spot.
        await hand.Do(InputKind.PointerDown, Hand.On(ticks[1]), pointer, clicks: 4);
        // The window counts clicks by time and place, so the press on the second toggle arrives as
        // number 4, following the three on its neighbour 5 units above. It must still flip this
        // toggle.
        await hand.Up(Hand.On(ticks[1]), pointer);
        Assert.Equal([true, true], ticks.Select(static tick => tick.Value));
        // The pause ends the quick series, so the next click counts again and turns the first
        // toggle from on to off.
        await game.Seconds(0.5);
        await hand.Click(ticks[0], pointer);
        Assert.False(ticks[0].Value);
    });

    [Fact]
    public void A_slider_follows_the_pointer_also_beside_it_and_stays_in_its_bounds() => PlayWith(async (hand, game) =>
    {
        var slider = hand.Place(new IntegerSlider { Low = 1, High = 11 }, 100, 100, 1044, 96);
        await game.Frames(2);
        var track = slider.Track.PanelArea;
        // The range from 1 to 11 spans 10, so the middle gives 1 + 5 = 6. At 0.74 of the track it
        // is 1 + 7.4 = 8.4, rounded to 8, though the pointer is far below; past the right end it
        // stays at 11.
        await hand.Down(new(track.X + track.Width / 2, track.Y));
        Assert.Equal(6, slider.Value);
        await hand.Move(new(track.X + track.Width * 0.74f, 900));
        Assert.Equal(8, slider.Value);
        await hand.Move(new(2900, 900));
        await hand.Up(new(2900, 900));
        Assert.Equal(11, slider.Value);
        await hand.Press(Key.LeftArrow);
        Assert.Equal(10, slider.Value);
        // Taken at its edge, the knob does not jump.
        var fine = hand.Place(new Slider { Value = 0.5f }, 100, 300, 1044, 96);
        await game.Frames(2);
        await hand.Down(Hand.On(fine.Knob) + new Vector2(20, 0));
        await hand.Up(Hand.On(fine.Knob) + new Vector2(20, 0));
        Assert.Equal(0.5f, fine.Value, 3);
        // The value stands at 10, so lowering High pulls it down to 5 at once. Setting -3 ends at
        // Low, which is 1.
        slider.High = 5;
        Assert.Equal(5, slider.Value);
        slider.Value = -3;
        Assert.Equal(1, slider.Value);
    });

    [Fact]
    public void A_progress_bar_keeps_its_value_and_fills_the_share_between_its_bounds() => PlayWith(async (hand, game) =>
    {
        var bar = hand.Place(new ProgressBar { Low = 50, High = 150, Value = 75 }, 0, 0, 400, 20);
        await game.Frames(2);
        // Windows reach the parts by their place in the tree.
        var fill = bar.Children[0].Children[0].Children[0];
        Assert.IsType<Label>(bar.Children[0].Children[0].Children[1].Children[0]);
        // The share is (75 - 50) / (150 - 50) = 0.25, and a quarter of the 400 wide bar is 100.
        Assert.Equal(100, fill.Place.Width, 1);
        // A value above High is kept as it is; only the fill stops, at the full width of 400.
        bar.Value = 200;
        await game.Frames(2);
        Assert.Equal((200, 400), (bar.Value, fill.Place.Width));
    });

    [Fact]
    public void A_drop_down_opens_takes_a_choice_and_closes_by_a_press_beside_it() => PlayWith(async (hand, game) =>
    {
        var down = hand.Place(new DropDown { Choices = ["English", "Deutsch", "日本語"], Placeholder = "Choose" }, 100, 100, 400, 96);
        var behind = 0;
        hand.Place(new Button("", () => behind++), 1000, 100, 400, 96);
        await game.Frames(2);
        Assert.Equal("Choose", down.Caption.Text);
        var heard = new List<int>();
        down.OnChange(heard.Add);

        await hand.Click(down);
        await game.Frames(3);
        // The items are looked up from the panel's root and not below the drop-down. Index 2 is
        // the third choice.
        var item = hand.Panel.Root.FindAllByClass("drop-down__item")[2];
        Assert.True(item.PanelArea.Y > down.PanelArea.Bottom);
        await hand.Click(item);
        Assert.Equal(("日本語", false), (down.Choice, down.IsOpen));

        await hand.Click(down);
        // This point is the middle of the button placed behind. The press is used up by closing
        // the list, so the button's count stays 0.
        await hand.Down(new(1200, 148));
        await hand.Up(new(1200, 148));
        Assert.Equal((0, false), (behind, down.IsOpen));

        down.Focus();
        await hand.Press(Key.Return);
        Assert.True(down.IsOpen);
        // The open list starts from the current choice, index 2, so one step up reaches index 1.
        // Return takes it, while Escape further down closes without a choice and adds nothing to
        // the heard list.
        await hand.Press(Key.UpArrow);
        await hand.Press(Key.Return);
        Assert.Equal("Deutsch", down.Choice);
        await hand.Press(Key.Return);
        await hand.Press(Key.Escape);
        Assert.False(down.IsOpen);
        // New choices drop the selection to -1 without telling the listener, so only the two
        // picks, 2 and 1, are heard.
        down.Choices = ["One"];
        Assert.Equal(-1, down.Value);
        Assert.Equal([2, 1], heard);
    });

    [Fact]
    public void An_open_list_goes_with_its_window() => PlayWith(async (hand, game) =>
    {
        var window = hand.Place(new Element(), 0, 0, 2960, 1440);
        // The control ends at 1300 + 96 = 1396 in a window 1440 high, which leaves 44 units below
        // it, too few for the list.
        var down = hand.Place(new DropDown { Choices = ["a", "b"] }, 100, 1300, 400, 96, window);
        await game.Frames(2);
        down.Open();
        await game.Frames(3);
        var list = window.FindByClass("drop-down__list")!;
        Assert.True(list.PanelArea.Bottom <= down.PanelArea.Y, "no room below: it opens upwards");
        // Closing is checked with no frame in between: both the open state and the list element
        // must be gone as soon as the window leaves the tree.
        window.RemoveFromParent();
        Assert.False(down.IsOpen);
        Assert.Null(window.FindByClass("drop-down__list"));
    });
}
