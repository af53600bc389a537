/*
 * Checks that the screen painter repaints no more than it must and still arrives at the right
 * picture. Some tests read the counters of ScreenPainter.Picture, others capture the screen after
 * a change, force a full repaint with DisturbAll and compare the two. Frames have to run between a
 * change and its capture, since painting happens there. CountDifferent decides what counts as
 * equal and serves GrowingTests as well.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class PaintingTests
{
    static readonly EngineOptions drawn = new() { Screen = ScreenKind.OffScreen, Width = 640, Height = 360 };

    const string Look = """
        .window { position: absolute; left: 60px; top: 40px; width: 400px; height: 260px; padding: 20px; flex-direction: row; flex-wrap: wrap;
            background-image: linear-gradient(#54191F, #241113); border: 2px solid #82704C; border-radius: 8px; box-shadow: 0 8px 30px #000000C0; }
        .cell { width: 60px; height: 60px; margin: 5px; background-color: #0E0B09; border: 2px solid #B9A06B80; border-radius: 5px; }
        .cell--on { border-color: #EECE78; box-shadow: 0 0 24px #FF963B; }
        .list { width: 150px; height: 60px; overflow: hidden; border-radius: 20px; background-color: #302010; }
        .text { font-size: 24px; color: #F2EDE2; text-shadow: 0 2px 6px #000000EB; }
        .veil { position: absolute; left: 200px; top: 100px; width: 300px; height: 200px; background-color: #2040A0; opacity: 0.5; }
        """;

    [Fact]
    public void What_moves_paints_its_own_region_and_a_still_or_hidden_screen_nothing() => Show(async (game, root) =>
    {
        var window = root.Put("window");
        var glow = window.Put("cell");
        var hidden = root.Put("window").Put("cell");
        hidden.Parent!.Style.Display = Display.None;
        // The first painting must be over before anything is counted.
        await game.Frames(3);
        // Runs a change and returns how many pixels the next two frames painted, as the growth of
        // a running counter.
        async Task<long> Painted(Action change)
        {
            var before = ScreenPainter.Picture!.PaintedPixels;
            change();
            await game.Frames(2);
            return ScreenPainter.Picture.PaintedPixels - before;
        }
        Assert.Equal(0, await Painted(() => { }));
        // The cell is 60 pixels wide and high. The upper limit leaves room for a few pixels around
        // its edge, but not for the window.
        Assert.InRange(await Painted(() => glow.Style.Opacity = 0.5f), 60 * 60, 66 * 66);
        // A move has to paint both the old place and the new one: 4 pixels to the side make the
        // region at least 64 wide.
        Assert.InRange(await Painted(() => glow.Style.Translate = new Vector2(4, 0)), 64 * 60, 72 * 66);
        // The opacity is 0.5 already, so setting it again must cost nothing.
        Assert.Equal(0, await Painted(() => glow.Style.Opacity = 0.5f));
        Assert.Equal(0, await Painted(() => hidden.Style.Translate = new Vector2(4, 0)));
    }, Look, drawn);

    [Fact]
    public void A_layer_that_only_clips_lays_no_more_over_the_world_than_it_holds() => Show(async (game, root) =>
    {
        var layer = root.Put("layer");
        layer.Style.Position = Placement.Absolute;
        layer.Style.Inset = 0;
        layer.Style.Overflow = Overflow.Hidden;
        layer.Put("cell");
        await game.Frames(3);
        // The layer spans all 640 × 360 pixels, yet only the region of its one cell may count as
        // covered.
        Assert.InRange(ScreenPainter.Picture!.CoveredPixels, 60 * 60, 66 * 66);
    }, Look, drawn);

    /// <summary>
    /// Gradients and shadows that are cut into parts may round a little differently, and some pixels of an edge that is cut off are
    /// smoothed otherwise.
    /// </summary>
    public static int CountDifferent(Texture a, Texture b)
    {
        // Differences up to 8 are ignored, those from 9 to 64 are forgiven for the first 300, and
        // larger ones count at once. With 310 of the middle kind and 2 large ones the result is
        // 12. The unit is a byte, so one pixel can count several times. Both pictures must have
        // the same size.
        const int Rounding = 8, Smoothing = 64, MostSmoothed = 300;
        int smoothed = 0, wrong = 0;
        for (var i = 0; i < a.Bytes.Length; i++)
        {
            var difference = Math.Abs(a.Bytes[i] - b.Bytes[i]);
            if (difference > Smoothing) wrong++;
            else if (difference > Rounding) smoothed++;
        }
        return wrong + Math.Max(0, smoothed - MostSmoothed);
    }

    [Fact]
    public void What_is_being_scaled_shows_its_changes_and_ends_up_sharp() => Show(async (game, root) =>
    {
        var window = root.Put("window");
        var cell = window.Put("cell");
        // Scaling from the top left corner keeps that corner in place, so the pixel read by Inside
        // stays within the cell at each scale used here, 0.9 to 0.995.
        window.Style.Origin = new(0, 0);
        Colour Inside() => Screen.Capture().Texel(105, 359 - 85);
        for (var frame = 0; frame < 20; frame++)
        {
            window.Style.Scale = Vector2.One * (0.9f + frame * 0.005f);
            // By now the window has been scaled for several frames and must be drawn from a kept
            // picture. The colour changes right after this, so that picture has to be renewed
            // while the scaling goes on.
            if (frame == 8) Assert.NotNull(window.Swing?.Picture);
            if (frame == 8) cell.Style.BackgroundColour = Colour.Parse("#00FF00");
            // The check comes before the frame runs, so at frame 10 two frames have passed since
            // the change.
            if (frame > 9) Assert.Equal("#00FF00", Inside().ToString());
            await game.Frames();
        }
        window.Style.Scale = null;
        await game.Frames(6);
        // Once the scale has rested, the kept picture must be gone. The comparison below then
        // shows that the window was painted at full sharpness.
        Assert.Null(window.Swing);
        var settled = Screen.Capture();
        root.DisturbAll();
        await game.Frames(2);
        Assert.Equal(0, CountDifferent(settled, Screen.Capture()));
    }, Look, drawn);

    [Fact]
    public void Painting_only_what_changed_gives_the_same_picture_as_painting_all() => Show(async (game, root) =>
    {
        var window = root.Put("window");
        var cells = Enumerable.Range(0, 8).Select(_ => window.Put("cell")).ToArray();
        var list = window.Put("list");
        var label = new Label("Lamps on the lake") { Classes = { "text" } };
        list.Add(label);
        // The veil is half transparent and lies over part of the window, so changes beneath it
        // must be blended through it again.
        var veil = root.Put("veil");
        veil.Put("cell");
        // An arc of radius 45 around the middle of a cell of 60 reaches beyond its box, so the
        // painted region must be larger than the element.
        cells[3].AddPaintStep(brush =>
        {
            brush.Arc(new(30, 30), 45, 0, 270);
            brush.Stroke(6, Colour.Parse("#A8F0FF"));
        });
        await game.Frames(2);
        // The changes build on one another and their order matters: "glow off", "front" and "show"
        // each undo an earlier one.
        var changes = new (string Name, Action Change)[]
        {
            ("move", () => cells[0].Style.Translate = new Vector2(-30, 50)),
            ("turn", () => cells[1].Style.Rotate = 30),
            ("grow", () => cells[2].Style.Scale = new(1.6f, 0.5f)),
            ("glow", () => cells[4].Classes.Add("cell--on")),
            ("glow off", () => cells[4].Classes.Remove("cell--on")),
            ("text", () => label.Text = "Lanterns"),
            ("scroll", () => label.Style.Translate = new Vector2(20, 25)),
            ("fade", () => veil.Style.Opacity = 0.8f),
            ("order", () => veil.SendToBack()),
            ("front", () => veil.BringToFront()),
            ("hide", () => veil.Style.Display = Display.None),
            ("remove", () => cells[5].RemoveFromParent()),
            ("resize", () => window.Style.Width = 300),
            ("colour", () => window.Style.BorderColour = Colour.White),
            ("steps", () => cells[3].Repaint()),
            ("show", () => veil.Style.Display = null),
            ("panel", () => root.Panel!.Order = 5),
        };
        foreach (var (name, change) in changes)
        {
            change();
            await game.Frames(2);
            var partly = Screen.Capture();
            // The full repaint is the reference for this change and the clean start for the next,
            // so a failure names the change that caused it.
            root.DisturbAll();
            await game.Frames(2);
            var wrong = CountDifferent(partly, Screen.Capture());

            Assert.True(wrong == 0, $"{name}: {wrong} pixels differ");
        }
    }, Look, drawn);
}
