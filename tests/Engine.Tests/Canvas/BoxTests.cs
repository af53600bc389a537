/*
 * Checks where boxes of a canvas end up on a screen of 1280 × 720, with Y counted upwards from the
 * bottom. Board builds the canvas from markup, and the tests then read places and sizes straight
 * after a change, mostly without waiting for a frame. A box can be read and moved in three ways
 * (anchored, local and world position), and these must agree.
 */
namespace Tests.Canvases;

public class BoxTests
{
    /// <summary>
    /// Compares with a small tolerance, since places pass through several sums of floats.
    /// </summary>
    static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");

    // The parent is 400 × 200, with its middle at (300, 200) on the screen.
    [Theory]
    [InlineData("""size="40 20" """, 280, 190, 40, 20)]
    [InlineData("""anchor="top-left" at="10 -10" size="40 20" """, 110, 270, 40, 20)]
    [InlineData("""anchor="bottom-right" pivot="0.5" size="40 20" """, 480, 90, 40, 20)]
    [InlineData("""inset="0" """, 100, 100, 400, 200)]
    [InlineData("""pivot="0 1" inset="10 20 30 40" """, 110, 140, 360, 140)]
    [InlineData("""anchor="along-top" height="30" """, 100, 270, 400, 30)]
    [InlineData("""lower-anchor="0.25 0" upper-anchor="0.75 0.5" size="-20 0" at="5 5" """, 215, 105, 180, 100)]
    [InlineData("""size="-40 20" """, 300, 190, 0, 20)]
    public void A_box_is_where_its_anchors_say_in_all_three_views(string place, float x, float y, float width, float height) => Play(game =>
    {
        // The parent spans X 100 to 500 and Y 100 to 300. At its top left, "10 -10" with a size of
        // 40 × 20 gives X 110 and a top of 290, so Y 270. Insets go left, top, right, bottom.
        // Anchors from 0.25 to 0.75 span 200, and a size of -20 leaves 180. A size of -40 without
        // a span ends at a width of 0, not below.
        var board =
            new Board($"""<Box name="parent" anchor="bottom-left" pivot="0.5" at="300 200" size="400 200"><Box name="it" {place}/></Box>""");
        var box = board["it"];
        var anchored = box.AnchoredPosition;
        var local = box.Object.LocalPosition;
        var world = box.Object.Position;
        Assert.Equal(new Rect(x, y, width, height), box.OnScreen);
        // The world position is the pivot of the box, not its corner.
        Near(new Vector2(x, y) + Vector2.Scale(box.Pivot, new(width, height)), world);
        // The local position counts from the pivot of the parent, here its middle.
        Near((Vector2)world - new Vector2(300, 200), local);

        var step = new Vector2(7, -3);
        // Each move writes through another of the three views, and the loop then reads them all.
        Action[] moves =
            [() => box.AnchoredPosition += step, () => box.Object.LocalPosition += (Vector3)step, () => box.Object.Position += (Vector3)step];
        foreach (var (done, move) in moves.Index())
        {
            move();
            // The moves add up, so after the second one the box is two steps from its start.
            var moved = step * (done + 1);
            Near(anchored + moved, box.AnchoredPosition);
            Near((Vector2)local + moved, box.Object.LocalPosition);
            Near((Vector2)world + moved, box.Object.Position);
        }

        // What was written through the object holds as an anchored position when the parent changes.
        board["parent"].Size = new(600, 300);
        Near(anchored + step * 3, box.AnchoredPosition);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_box_changes_parents_keeping_its_place_on_the_screen_or_its_anchored_position() => Play(game =>
    {
        var board =
            new Board("""<Box name="a" at="-200 0"><Box name="it" anchor="top-left" at="5 -5" size="10"/></Box><Box name="b" size="300"/>""");
        var box = board["it"];
        var before = board["it"].OnScreen;
        // By default the place on the screen is kept, and the anchored position changes to suit
        // the new parent.
        box.Object.SetParent(board["b"].Object);
        Assert.Equal(before, box.OnScreen);

        var anchored = box.AnchoredPosition;
        box.Object.SetParent(board["a"].Object, keepWorldPlace: false);
        Near(anchored, box.AnchoredPosition);
        // The box hangs by its top left corner, so the kept offset of (5, -5) now counts from that
        // corner of "a".
        Near(board["a"].Corners.TopLeft + (Vector3)anchored, box.Corners.TopLeft);
        return Task.CompletedTask;
    });

    [Fact]
    public void What_is_no_number_leaves_a_box_as_it_was() => Play(async game =>
    {
        var box = new Board("""<Box name="it" size="40 20"><CanvasStack/><Box/></Box>""")["it"];
        // Each number is judged by itself: NaN leaves the width at 40, while the height becomes
        // 30. Around the middle (640, 360) that gives the corner (620, 345).
        box.SizeOffset = new(float.NaN, 30);
        box.AnchoredPosition = box.Pivot = new(float.PositiveInfinity, float.NaN);
        box.Get<CanvasStack>()!.Spacing = float.NaN;
        await game.Frames(2);
        Assert.Equal(new Rect(620, 345, 40, 30), box.OnScreen);
    });

    [Fact]
    public void Stacks_and_grids_are_current_as_soon_as_they_are_read() => Play(game =>
    {
        var board = new Board("""
            <Box name="column" anchor="top-left" width="220" fit="height">
              <CanvasStack spacing="10" padding="10"/>
              <Box name="text" fit="height"><CanvasLabel wrap="true" line-height="20" text="One"/></Box>
              <Box name="row" height="30">
                <CanvasStack is-row="true" spacing="10"/>
                <Box width="40"/><Box name="grown" grow="1"/><Box grow="2"/>
              </Box>
              <Box name="grid" fit="height"><CanvasGrid cell="60" spacing="10"/><Box/><Box name="second"/><Box/><Box name="last"/></Box>
              <Box is-loose="true" height="900"/>
            </Box>
            """);
        // Padding, text, gap, row, gap, grid, padding. The column has 200 inside, which fits three
        // cells of 60 with gaps of 10, so four cells take two rows: 130. The loose box of 900 does
        // not count.
        Assert.Equal(10 + 20 + 10 + 30 + 10 + 130 + 10, board["column"].Height);
        // The row has 200 - 40 - 2 × 10 = 140 to share, and a third of it goes to the box with
        // grow 1.
        Near(new(140f / 3, 30), board["grown"].Size);
        // The fourth cell opens the second row, at 10 + 20 + 10 + 30 + 10 + 60 + 10 = 150 from the
        // top.
        Near(new(10, 720 - 150), board["last"].Corners.TopLeft);

        board.Get<CanvasLabel>("text").Text = "One\nTwo";
        // Without this cell three are left, which fit in one row of 60.
        board["second"].Object.Active = false;
        Assert.Equal(10 + 40 + 10 + 30 + 10 + 60 + 10, board["column"].Height);
        board["row"].Object.Index = 0;
        Near(new(10, 710), board["row"].Corners.TopLeft);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_design_size_scales_the_canvas_and_its_world_stays_the_screen() => Play(async game =>
    {
        var board = new Board("""<Box name="it" anchor="top-right" size="300 150"/>""");
        board.Root.Get<Canvas>()!.DesignSize = new(1920, 1080);
        // The scale is 1280 / 1920 = 2/3, so 300 × 150 covers 200 × 100 pixels in the corner.
        Near(new(1080, 620), board["it"].OnScreen.Position);
        // This is the middle of the box on the screen. Local points count from its pivot at the
        // top right in design units: -100 / (2/3) = -150.
        Assert.True(board["it"].TryLocalPoint(new(1180, 670), out var local));
        Near(new(-150, -75), local);

        Screen.Resize(960, 720);
        await game.Frames();
        // Now the width asks for a scale of 1/2 and the height for 2/3. The smaller one holds, so
        // the box covers 150 × 75 pixels.
        Near(new(810, 645), board["it"].OnScreen.Position);
    });
}
