/*
 * Draws small canvases off screen and reads single pixels back to see what was painted. The tests
 * change elements, wait for frames and compare the colour in the middle of the picture, or the
 * painter's count of painted pixels. Waiting matters, since a change shows up in the capture once
 * a frame has been drawn.
 */
namespace Tests.Canvases;

public class PaintingTests
{
    static readonly EngineOptions drawn = new() { Screen = ScreenKind.OffScreen, Width = 200, Height = 100 };

    /// <summary>
    /// On a screen 200 wide, a covers x from 50 to 110, b from 90 to 150 and mark from 95 to 105.
    /// All three meet at x = 100, so that pixel tells which one is on top.
    /// </summary>
    const string Squares = """
        <Box name="a" at="-20 0" size="60"><CanvasGroup/><CanvasPicture colour="#FF0000"/>
          <Box name="mark" at="20 0" size="10"><CanvasPicture colour="#00FF00"/></Box>
        </Box>
        <Box name="b" at="20 0" size="60"><CanvasPicture colour="#0000FF"/></Box>
        """;

    static string Seen(int x) => ((Colour)Screen.Capture().Texel(x, 50)).ToHex();

    [Fact]
    public void Whatever_happens_to_an_element_shows_in_the_next_frame() => Play(async game =>
    {
        // A body goes on in the middle of a frame, so nothing is drawn between its start and its first wait.
        await game.Frames();
        var board = new Board(Squares);
        (Action Change, string Middle)[] steps =
        [
            (() => { }, "0000FF"),
            (() => board["a"].Object.Index = 1, "00FF00"),
            (() => board["mark"].Object.Active = false, "FF0000"),
            (() => board.Get<CanvasPicture>("a").Colour = Colour.White, "FFFFFF"),
            (() => board.Get<CanvasGroup>("a").Shown = false, "0000FF"),
            (() => board["b"].Object.Position += new Vector3(30, 0), "000000"),
            (() => board.Get<CanvasGroup>("a").Shown = true, "FFFFFF"),
            (() =>
            {
                // Half of a from the left is 50 to 80, which misses x = 100; half from the right
                // is 80 to 110, which covers it.
                board.Get<CanvasPicture>("a").Fill = PictureFill.FromLeft;
                board.Get<CanvasPicture>("a").FillAmount = 0.5f;
            }, "000000"),
            (() => board.Get<CanvasPicture>("a").Fill = PictureFill.FromRight, "FFFFFF"),
            (board.Root.DestroyNow, "000000"),
        ];
        foreach (var (place, step) in steps.Index())
        {
            step.Change();
            await game.Frames();
            // The place is in both tuples so that a failure tells which step it was.
            Assert.Equal((place, step.Middle), (place, Seen(100)));
        }
    }, drawn);

    [Fact]
    public void A_canvas_is_painted_below_or_above_a_panel_as_its_order_says() => Play(async game =>
    {
        new Panel().Root.Add(new Element { Style = { Position = Placement.Absolute, Inset = 0, BackgroundColour = Colour.White } });
        var canvas = new Board(Squares).Root.Get<Canvas>()!;
        await game.Frames(2);
        Assert.Equal("FFFFFF", Seen(100));
        canvas.Order = 1;
        await game.Frames();
        Assert.Equal(("0000FF", "FFFFFF"), (Seen(100), Seen(5)));
    }, drawn);

    [Fact]
    public void Only_what_changed_is_painted_again() => Play(async game =>
    {
        var board = new Board(Squares);
        await game.Frames(3);
        var painted = ScreenPainter.Picture!.PaintedPixels;
        // Both lines set what is already so, and must cause no painting.
        board.Get<CanvasPicture>("b").Colour = new(0, 0, 1);
        board["b"].Object.Active = true;
        await game.Frames(3);
        Assert.Equal(painted, ScreenPainter.Picture.PaintedPixels);

        board.Get<CanvasPicture>("mark").Colour = Colour.White;
        await game.Frames(3);
        // The mark is 10 by 10, so 100 pixels are the least; painting the whole of a again would
        // take 3600.
        Assert.InRange(ScreenPainter.Picture.PaintedPixels - painted, 100, 200);
    }, drawn);
}
