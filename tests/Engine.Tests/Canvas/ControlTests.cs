/*
 * Drives the controls of a canvas as a player would, with clicks, drags, the wheel and keys, and
 * also sets them from code. The tests collect what the change events report in a list and compare
 * it at the end, so an event too many fails as well as a missing one. Places on the screen follow
 * from a canvas of 1280 × 720 with boxes in its middle unless anchored elsewhere.
 */
namespace Tests.Canvases;

public class ControlTests
{
    [Fact]
    public void A_button_is_locked_by_itself_or_by_a_group_but_code_can_still_invoke_it() => Play(async game =>
    {
        var board = new Board("""<Box name="group"><CanvasGroup/><Box name="it"><CanvasPicture/><CanvasButton/></Box></Box>""");
        var button = board.Get<CanvasButton>("it");
        var clicks = 0;
        button.Clicked += () => clicks++;
        await game.Click(button);
        // The other mouse button must not count as a click.
        await game.Click(button, button: 1);
        board.Get<CanvasGroup>("group").Interactable = false;
        await game.Click(button);
        // Of the three clicks the first alone came through: the second used the wrong button, the
        // third met a locked group.
        Assert.Equal((1, ControlStates.Disabled), (clicks, button.States));
        // Invoke goes past the lock, so code that calls it must check for itself whether the
        // button may be used.
        button.Invoke();
        Assert.Equal(2, clicks);
    });

    [Fact]
    public void Of_exclusive_toggles_one_is_on_and_shows_its_page() => Play(async game =>
    {
        var board = new Board("""
            <Box name="a" at="-200 0"><CanvasPicture/><CanvasToggle is-exclusive="true" is-on="true" page="first"/></Box>
            <Box name="b"><CanvasPicture/><CanvasToggle is-exclusive="true" page="second"/></Box>
            <Box name="first"/><Box name="second"/>
            """);
        var told = new List<bool>();
        board.Get<CanvasToggle>("b").Changed += told.Add;
        await game.Click(board["b"]);
        // A click on the exclusive toggle that is already on leaves it on and reports nothing.
        await game.Click(board["b"]);
        Assert.Equal((false, true), (board["first"].Object.Active, board["second"].Object.Active));
        // Switches "b" off too, and its page with it, but without telling the listener of "b".
        board.Get<CanvasToggle>("a").SetSilently(true);
        Assert.Equal((true, false), (board["first"].Object.Active, board["second"].Object.Active));
        Assert.Equal([true], told);
    });

    [Fact]
    public void A_slider_follows_the_pointer_in_its_steps_and_stops_at_its_ends() => Play(async game =>
    {
        var board = new Board("""
            <Box name="it" size="200 20"><CanvasPicture/><CanvasSlider high="4" in-whole-steps="true" fill="fill"/><Box name="fill" inset="0"/></Box>
            """);
        var slider = board.Get<CanvasSlider>("it");
        var told = new List<float>();
        slider.Changed += told.Add;
        // The slider spans X 540 to 740 with values from 0 to 4. 595 is 55 / 200 × 4 = 1.1, which
        // rounds to 1; 1000 lies beyond the end and stops at 4.
        await game.Drag(new Vector2(595, 360), new Vector2(1000, 0));
        slider.SetSilently(3);
        // NaN is refused without an event, so the 3 set silently stays and fills 3/4 of 200 = 150.
        slider.Value = float.NaN;
        Assert.Equal([1, 4], told);
        Assert.Equal(150, board["fill"].Width);
    });

    [Fact]
    public void A_scroll_view_keeps_to_its_ends_also_when_its_content_shrinks() => Play(async game =>
    {
        var board = new Board("""
            <Box name="it" size="100 200">
              <CanvasPicture/><CanvasScrollView viewport="." content="rows" bar="bar"/>
              <Box name="rows" anchor="along-top" fit="height"><CanvasStack/><Box height="150"/><Box name="long" height="350"/></Box>
              <Box name="bar" anchor="along-right" at="20 0" width="10"><CanvasPicture/><CanvasScrollBar/></Box>
            </Box>
            """);
        var view = board.Get<CanvasScrollView>("it");
        await game.PointAt(view);
        Input.Feed(new(InputKind.Wheel) { Position = Visitor.PlaceOf(view), Wheel = new(0, 1) });
        await game.Frames();
        // The rows are 500 high in a view of 200, so the offset can go up to 300 and this turn of
        // the wheel is not cut short.
        Assert.Equal(72, view.Offset);

        await game.Drag(Visitor.PlaceOf(board["bar"]), Vector2.Zero);
        // Dragging to the bottom of the screen goes past the end of the bar. The offset stops at
        // 300, while VerticalPosition runs the other way, from 1 at the top to 0 at the end.
        Assert.Equal((300, 0), (view.Offset, view.VerticalPosition));
        board["long"].Object.Active = false;
        // The 150 that are left fit in the view, so the offset falls back to 0 and the bar hides,
        // without a frame in between.
        Assert.Equal((0, 1, false), (view.Offset, view.VerticalPosition, board["bar"].Object.Active));
    });

    [Fact]
    public void A_scroll_view_can_be_as_high_as_its_content_up_to_a_limit() => Play(game =>
    {
        var board = new Board("""
            <Box name="it" width="100" fit="height" most-size="0 200">
              <CanvasPicture/><CanvasScrollView viewport="view" content="rows"/>
              <Box name="view" inset="0"><Box name="rows" anchor="along-top" fit="height"><CanvasStack/><Box height="150"/><Box name="long" height="350"/></Box></Box>
            </Box>
            """);
        // The rows want 500 and the limit cuts that to 200; below the limit the height follows the
        // rows.
        Assert.Equal(200, board["it"].Height);
        board["long"].Object.Active = false;
        Assert.Equal(150, board["it"].Height);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_drop_down_closes_by_a_choice_a_click_beside_it_escape_and_with_its_window() => Play(async game =>
    {
        var board = new Board("""
            <Box name="it" size="200 40">
              <CanvasGroup/><CanvasPicture/><CanvasDropDown options="Low, Medium, High" list="list" row="row"/>
              <Template>
                <Box name="list" height="120"><CanvasStack/></Box>
                <Box name="row" height="40"><CanvasPicture/><CanvasToggle/></Box>
              </Template>
            </Box>
            """);
        var choice = board.Get<CanvasDropDown>("it");
        var told = new List<int>();
        choice.Changed += told.Add;
        // Hiding the group must stay last, because nothing shows it again and the loop opens the
        // list with a click at each turn.
        Func<Task>[] ways =
        [
            () => game.Click(board["Option 2"]),
            () => game.Click(choice),
            () => game.Press(Key.Escape),
            () => Task.FromResult(board.Get<CanvasGroup>("it").Shown = false),
        ];
        foreach (var close in ways)
        {
            await game.Click(choice);
            Assert.True(choice.IsOpen);
            await close();
            await game.Frames();
            // Only the control itself may be left under the root, so the list that was opened has
            // to be gone.
            Assert.Single(board.Root.Children);
        }
        choice.Options = ["Only"];
        // The value was 2, which a single option does not have, so it falls back to 0 without an
        // event. Nothing may be left waiting in the router after four closings.
        Assert.Equal((0, 0), (choice.Value, Router.WaitingCount));
        Assert.Equal([2], told);
    });

    [Fact]
    public void A_field_keeps_its_rules_and_gives_the_keys_back_with_its_window() => Play(async game =>
    {
        var board = new Board("""
            <Box name="window">
              <CanvasGroup/>
              <Box name="count"><CanvasField is-whole-number="true" limit="3"/></Box>
              <Box name="name"><CanvasField text="Ann"/></Box>
            </Box>
            """);
        var count = board.Get<CanvasField>("count");
        var name = board.Get<CanvasField>("name");
        var told = new List<string>();
        count.Changed += told.Add;
        count.EditingEnded += text => told.Add($"ended {text}");
        name.Submitted += text => told.Add($"submitted {text}");
        count.Select();
        // What is typed is taken or refused as a whole: "x" and "1-" would leave no whole number
        // and change nothing. "123" after "-" is cut at three characters to "-12".
        foreach (var typed in new[] { "-", "x", "1-", "123" }) await game.Type(typed);
        await game.Press(Key.Backspace);
        // Tab ends the editing of "count" and goes to "name" with its text selected, so "Ben"
        // replaces "Ann".
        await game.Press(Key.Tab);
        await game.Type("Ben");
        await game.Press(Key.Return);
        Assert.Equal(["-", "-12", "-1", "ended -1", "submitted Ben"], told);

        name.Select();
        board.Get<CanvasGroup>("window").Shown = false;
        await game.Frames(2);
        // The hidden field must let go of the keyboard, or the game would get no keys.
        Assert.False(Router.IsTyping);
    });
}
