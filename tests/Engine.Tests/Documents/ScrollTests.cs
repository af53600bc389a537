/*
 * Drives scroll views, lists and trees by wheel, finger, mouse and keys, and checks offsets,
 * visible rows and selection. Hand feeds the input; frames are awaited for layout and longer spans
 * for movement that glides on. Expected offsets follow from content size less view size. Lists are
 * examined through their labels, whose parents are the row holders; holders not in use are hidden
 * and have to be filtered out.
 */
namespace Tests.Documents;

public class ScrollTests
{
    static void PlayWith(Func<Hand, Game, Task> body) => Play(game => body(new Hand(game), game), Hand.Options);

    /// <summary>
    /// Rows are 100 high in a view of 500, so the largest offset is 100 times the rows less 500:
    /// 1500 for twenty rows. The view begins at (100, 100), which shifts the positions used by the
    /// tests.
    /// </summary>
    static ScrollView Full(Hand hand, int rows = 20, Element? parent = null)
    {
        var view = hand.Place(new ScrollView(), 100, 100, 600, 500, parent);
        for (var i = 0; i < rows; i++)
        {
            var row = new Button($"Row {i}");
            row.Style.Height = 100;
            view.Add(row);
        }
        return view;
    }

    [Fact]
    public void The_wheel_scrolls_to_the_ends_and_the_thumb_shows_where() => PlayWith(async (hand, game) =>
    {
        var view = Full(hand);
        await game.Frames(3);
        Assert.Equal(1500, view.LargestOffset.Y, 1);
        await hand.Do(InputKind.Wheel, Hand.On(view), wheel: new(0, 1));
        // The offset glides to its goal, so it is read only after a second.
        await game.Seconds(1);
        var notch = view.Offset.Y;
        Assert.InRange(notch, 60, 200);
        // A touchpad turns it in small shares.
        for (var i = 0; i < 10; i++) await hand.Do(InputKind.Wheel, Hand.On(view), wheel: new(0, 0.1f));
        await game.Seconds(1);
        // Ten shares of 0.1 must add up to one whole notch, giving twice the offset of the first.
        Assert.Equal(notch * 2, view.Offset.Y, 1);
        await hand.Do(InputKind.Wheel, Hand.On(view), wheel: new(0, 100));
        await game.Seconds(1);
        Assert.Equal(1500, view.Offset.Y, 1);
        Assert.Equal(view.VerticalScroller.PanelArea.Bottom, view.VerticalScroller.Thumb.PanelArea.Bottom, 1);
        await hand.Do(InputKind.Wheel, Hand.On(view), wheel: new(0, -100));
        await game.Seconds(1);
        Assert.Equal(0, view.Offset.Y, 1);
    });

    [Fact]
    public void The_thumb_of_a_very_long_list_is_large_enough_to_pull_and_stays_on_its_track() => PlayWith(async (hand, game) =>
    {
        // A thumb in true proportion would be about 500 * 500 / 60000, or 4 units high, too small
        // to pull.
        var view = Full(hand, 600);
        await game.Frames(3);
        var track = view.VerticalScroller;
        var thumb = view.VerticalScroller.Thumb;
        Assert.True(thumb.PanelArea.Height >= 40);
        var from = Hand.On(thumb);
        await hand.Down(from);
        await hand.Move(from + new Vector2(0, 1));
        // With a thumb of 40 on a track of 500, one unit of pull stands for 59500 / 460, or about
        // 129 units of content.
        Assert.InRange(view.Offset.Y, 50, 200);
        // Pulls far past the track, so both offset and thumb must stop at the end.
        await hand.Move(from + new Vector2(0, 2000));
        await game.Frames(2);
        Assert.Equal((view.LargestOffset.Y, track.PanelArea.Bottom), (view.Offset.Y, thumb.PanelArea.Bottom));
    });

    [Fact]
    public void A_finger_scrolls_without_pressing_the_row_below_it_and_throws_the_list() => PlayWith(async (hand, game) =>
    {
        var view = Full(hand);
        var pressed = 0;
        foreach (var row in view.Children) ((Button)row).Clicked += () => pressed++;
        await game.Frames(3);
        await hand.Down(new(300, 500), 1);
        // Eight moves up to y = 200 make 300 units of way. The range below leaves room for way
        // lost before the drag counts as scrolling.
        for (var y = 480; y >= 200; y -= 40) await hand.Move(new(300, y), 1);
        var held = view.Offset.Y;
        Assert.InRange(held, 200, 300);
        await hand.Up(new(300, 200), 1);
        await game.Seconds(2);
        Assert.True(view.Offset.Y > held + 50, "it runs on");
        // The finger came down on a row, but once it scrolls the press must not become a click.
        Assert.Equal(0, pressed);

        // A tap is a press, not a scroll.
        await hand.Down(new(300, 300), 1);
        // Under six units of way, too little to turn the tap into a scroll.
        await hand.Move(new(303, 305), 1);
        await hand.Up(new(303, 305), 1);
        Assert.Equal(1, pressed);
    });

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void A_throw_is_as_strong_however_often_a_finger_tells_of_its_way(int stepsPerFrame) => PlayWith(async (hand, game) =>
    {
        var view = Full(hand, 100);
        await game.Frames(3);
        await hand.Down(new(300, 500), 1);
        for (var y = 480f; y >= 200; y -= 40)
        {
            // Feeds the places between without awaiting a frame. With 4 steps and y = 480 these
            // are 510, 500 and 490 before the move to 480, so the finger covers the same 40 units
            // as with one step.
            for (var step = stepsPerFrame - 1; step > 0; step--) hand.Feed(InputKind.PointerMove, new(300, y + 40f * step / stepsPerFrame), 1);
            await hand.Move(new(300, y), 1);
        }
        var held = view.Offset.Y;
        await hand.Up(new(300, 200), 1);
        await game.Seconds(2);
        // Both step counts must land in the same narrow range. A hundred rows leave enough way
        // that the end does not cut the throw short.
        Assert.InRange(view.Offset.Y - held, 380, 430);
    });

    [Fact]
    public void A_list_that_is_thrown_back_within_a_frame_forgets_the_first_throw() => PlayWith(async (hand, game) =>
    {
        var view = Full(hand, 100);
        await game.Frames(3);
        await hand.Down(new(300, 500), 1);
        for (var y = 440f; y >= 140; y -= 60) await hand.Move(new(300, y), 1);
        await hand.Up(new(300, 140), 1);
        // Short enough that the first throw is still running when the finger comes down again.
        await game.Seconds(0.1);
        // The press and the first move are fed without a frame between them, so the old throw must
        // be stopped by the press itself and not by a frame passing.
        hand.Feed(InputKind.PointerDown, new(300, 300), 1);
        hand.Feed(InputKind.PointerMove, new(300, 320), 1);
        await hand.Move(new(300, 340), 1);
        var held = view.Offset.Y;
        await hand.Up(new(300, 340), 1);
        await game.Seconds(1);
        // The finger last went down the screen, so the offset has to fall. Speed left over from
        // the first throw would carry it the other way.
        Assert.True(view.Offset.Y < held - 50, $"from {held} to {view.Offset.Y}");
    });

    [Fact]
    public void Beyond_its_end_an_elastic_view_gives_way_and_springs_back() => PlayWith(async (hand, game) =>
    {
        var view = Full(hand);
        await game.Frames(3);
        await hand.Down(new(300, 200), 1);
        await hand.Move(new(300, 240), 1);
        await hand.Move(new(400, 440), 1);
        await game.Frames();
        // The finger went 240 down but the content follows by only 50 to 150, from its resting
        // place at 100.
        Assert.InRange(view.Content.PanelArea.Y, 150, 250);
        // The finger also went 100 sideways, which a view that scrolls only up and down ignores.
        Assert.Equal(100, view.Content.PanelArea.X);
        // The give shows in where the content lies; Offset stays within its range.
        Assert.Equal(0, view.Offset.Y);
        await hand.Up(new(300, 440), 1);
        await game.Seconds(1);
        Assert.Equal(100, view.Content.PanelArea.Y, 1);
    });

    [Theory]
    [InlineData(ScrollAxes.Horizontal, 2000, 0)]
    [InlineData(ScrollAxes.Both, 2000, 100)]
    public void A_strip_scrolls_sideways_with_any_wheel(ScrollAxes axes, float across, float down) => PlayWith(async (hand, game) =>
    {
        var view = hand.Place(new ScrollView { Axes = axes }, 0, 0, 1000, 200);
        for (var i = 0; i < 10; i++)
        {
            var card = new Element();
            (card.Style.Width, card.Style.Height) = (300, axes == ScrollAxes.Both ? 30 : null);
            view.Add(card);
        }
        // Sets the content's size outright, which leaves 3000 - 1000 = 2000 across and 300 - 200 =
        // 100 down.
        if (axes == ScrollAxes.Both) (view.Content.Style.Width, view.Content.Style.Height) = (3000, 300);
        await game.Frames(3);
        Assert.Equal((across, down), (view.LargestOffset.X, view.LargestOffset.Y));
        // Cards without a height of their own are stretched to that of the strip.
        if (axes == ScrollAxes.Horizontal) Assert.Equal(200, view.Children[0].Place.Height);
        // A strip that scrolls only sideways takes the plain wheel; one that scrolls both ways
        // needs Shift to go sideways.
        await hand.Do(InputKind.Wheel, new(500, 100), wheel: new(0, 1), modifiers: axes == ScrollAxes.Both ? Modifiers.Shift : Modifiers.None);
        await game.Seconds(1);
        Assert.True(view.Offset.X > 50);
    });

    [Fact]
    public void Scrolling_to_an_element_that_just_came_shows_it() => PlayWith(async (hand, game) =>
    {
        var view = Full(hand);
        await game.Frames(3);
        var last = new Label("New");
        last.Style.Height = 100;
        view.Add(last);
        // The label has no layout yet, so the request must be kept until it has one. Twenty-one
        // rows then give 2100 - 500 = 1600.
        view.ScrollTo(last);
        await game.Frames(3);
        Assert.Equal(1600, view.Offset.Y, 1);
        view.ScrollTo(view.Children[3]);
        // Read without a frame between, since row 3 is already laid out at 300.
        Assert.Equal(300, view.Offset.Y, 1);
        view.Remove(last);
        view.Offset = new(0, 9999);
        // Leaves five rows, exactly the 500 of the view, so the offset must fall back to 0 and the
        // scroller hide.
        for (var i = 0; i < 15; i++) view.Remove(view.Children[^1]);
        await game.Frames(3);
        Assert.Equal(0, view.Offset.Y);
        Assert.Equal(Display.None, view.VerticalScroller.Resolved.Display);
    });

    [Fact]
    public void At_its_end_a_view_leaves_the_wheel_to_the_one_around_it() => PlayWith(async (hand, game) =>
    {
        var outer = hand.Place(new ScrollView(), 0, 0, 800, 700);
        var place = new Element();
        place.Style.Height = 2000;
        outer.Add(place);
        var inner = Full(hand, 6, place);
        await game.Frames(3);
        await hand.Do(InputKind.Wheel, new(300, 300), wheel: new(0, 50));
        await game.Seconds(1);
        // The inner view has 600 - 500 = 100 to give and uses up the whole turn; the rest of the
        // 50 notches is not passed on. Only a turn that begins at its end reaches the outer view.
        Assert.Equal((100, 0), (inner.Offset.Y, outer.Offset.Y));
        await hand.Do(InputKind.Wheel, new(300, 300), wheel: new(0, 1));
        await game.Seconds(1);
        Assert.True(outer.Offset.Y > 50);
    });

    [Fact]
    public void A_long_list_makes_only_the_rows_in_sight_and_fills_them_as_it_scrolls() => PlayWith(async (hand, game) =>
    {
        var made = 0;
        var list = hand.Place(new ListView { RowHeight = 64, Items = Enumerable.Range(0, 5000).ToList() }, 0, 0, 600, 640);
        list.MakeRow = () =>
        {
            made++;
            return new Label();
        };
        // Rows may already exist from before MakeRow was set, so they are made anew.
        list.Rebuild();
        await game.Frames(3);
        list.ScrollTo(4000);
        await game.Frames(3);
        var shown = list.FindAll<Label>().Where(label => label.Parent!.Resolved.Display == Display.Flex)
            .Select(label => int.Parse(label.Text)).Order().ToArray();
        Assert.Contains(4000, shown);
        // Ten rows of 64 fill the height of 640. The small upper bound shows that rows are reused
        // after the jump to 4000.
        Assert.InRange(made, 10, 24);
        // The numbers must run on without gap or repeat, which a wrongly refilled row would break.
        Assert.Equal(Enumerable.Range(shown[0], shown.Length), shown);
        var row = list.FindAll<Label>().First(label => label.Text == "4000");
        Assert.InRange(row.PanelArea.Y, 0, 640 - 64);
    });

    [Fact]
    public void A_list_is_selected_and_chosen_from_by_pointer_and_keys() => PlayWith(async (hand, game) =>
    {
        var list = hand.Place(new ListView { RowHeight = 64, Items = new List<string> { "sword", "axe", "bow" } }, 0, 0, 600, 640);
        await game.Frames(3);
        List<string> picked = [], chosen = [];
        list.SelectionChanged += items => picked.Add(string.Join(",", items));
        list.ItemsChosen += items => chosen.Add(string.Join(",", items));
        // At y = 96 the press falls in the second row, from 64 to 128, which is "axe".
        await hand.Down(new(300, 96));
        await hand.Up(new(300, 96));
        await hand.Press(Key.DownArrow);
        await hand.Press(Key.Return);
        list.SelectSilently(0);
        list.SelectedIndex = -1;
        // The silent selection of "sword" leaves no entry, while clearing the selection is told
        // with no items, hence the empty text.
        Assert.Equal(["axe", "bow", ""], picked);
        Assert.Equal(["bow"], chosen);
        // Two quick taps choose the row, as Return does.
        await hand.Click(list.FindAll<Label>().First(label => label.Text == "sword"), pointer: 1);
        await hand.Click(list.FindAll<Label>().First(label => label.Text == "sword"), pointer: 1);
        Assert.Equal(["bow", "sword"], chosen);
    });

    [Fact]
    public void Rows_of_different_height_lie_below_one_another_and_the_last_can_be_shown() => PlayWith(async (hand, game) =>
    {
        // Rows have one, two or three lines in turn: item 4 reads "4" twice.
        var lines = Enumerable.Range(0, 60).Select(i => string.Join("\n", Enumerable.Repeat($"{i}", 1 + i % 3))).ToList();
        var list = hand.Place(new ListView { RowHeight = 40, RowHeightsVary = true, Items = lines }, 0, 0, 600, 640);
        await game.Frames(3);
        // -1 stands for the last row.
        list.ScrollTo(-1);
        await game.Frames(6);
        var rows = list.FindAll<Label>().Where(label => label.Parent!.Resolved.Display == Display.Flex)
            .Select(label => label.Parent!.PanelArea).OrderBy(area => area.Y).ToArray();
        for (var i = 1; i < rows.Length; i++) Assert.Equal(rows[i - 1].Bottom, rows[i].Y, 1);
        Assert.Equal(640, rows[^1].Bottom, 1);
        lines.Add("new");
        // The list reads the same List that was just added to, but has to be told that it changed.
        list.Refresh();
        list.ScrollTo(-1);
        await game.Frames(6);
        Assert.Contains(list.FindAll<Label>(), label => label.Text == "new" && label.PanelArea.Bottom is > 600 and < 641);
    });

    [Fact]
    public void Rows_keep_their_distance_when_a_list_turns_from_page_to_page() => PlayWith(async (hand, game) =>
    {
        var list = hand.Place(new ListView { RowHeight = 80, RowHeightsVary = true }, 0, 0, 600, 640);
        const string Head = "head", Entry = "name\nplace\nprice";
        string[][] pages =
            [[Head, Entry, Entry, Entry, Head, Entry], [Entry], [Head, Entry, Head, Entry, Entry, Entry], [Head, Head], [Entry, Entry, Entry]];
        // Going there and back fills rows again with texts of another height, and the last page
        // comes twice in a row. A height kept from the page before would show as a gap or an
        // overlap.
        foreach (var page in pages.Concat(pages.Reverse()))
        {
            list.Items = page;
            await game.Frames(3);
            var rows = list.FindAll<Label>().Where(static label => label.Parent!.Resolved.Display == Display.Flex)
                .Select(static label => label.Parent!.PanelArea).OrderBy(static area => area.Y).ToArray();
            Assert.Equal(page.Length, rows.Length);
            for (var i = 1; i < rows.Length; i++) Assert.Equal(rows[i - 1].Bottom, rows[i].Y, 1);
        }
    });

    [Fact]
    public void A_tree_opens_closes_and_keeps_what_is_selected() => PlayWith(async (hand, game) =>
    {
        var tree = hand.Place(new TreeView(), 0, 0, 600, 640);
        // The numbers are the ids by which Open and Close find an item.
        tree.Roots = [new(1, "Weapon", [new(2, "Sword"), new(3, "Axe", [new(4, "Two-hand")])]), new(5, "Armour")];
        await game.Frames(3);
        // Items holds only the rows that are open to view, from top to bottom.
        string Shown() => string.Join(" ", tree.Items.Cast<TreeItem>());
        Assert.Equal("Weapon Armour", Shown());
        tree.SelectedIndex = 1;
        tree.Open(1);
        tree.Open(3);
        Assert.Equal("Weapon Sword Axe Two-hand Armour", Shown());
        // Armour was selected at index 1 and now lies at 4; the selection follows the item and not
        // the index.
        Assert.Equal("Armour", tree.SelectedItem!.ToString());
        // Closes Axe below Weapon as well, so opening Weapon again does not bring Two-hand back.
        tree.Close(1, all: true);
        tree.Open(1);
        Assert.Equal("Weapon Sword Axe Armour", Shown());
    });
}
