/*
 * Checks that the world behind the interface is not drawn where the interface covers it, and that
 * this can't be seen in the picture. Each test sets up a camera and a box in a style sheet, runs
 * frames and looks at Screen.Hidden, at the number of camera draws or at captured pixels. The
 * three ways to save work are leaving out a covered area, resting a camera under a full cover, and
 * keeping the last picture for one hurried frame.
 */
namespace Tests.Documents;

public class WorldCoverTests
{
    /// <summary>
    /// The window of 200 by 200 at (100, 50) leaves world on all sides of this screen, so (10, 10)
    /// shows the world and (200, 150) the window.
    /// </summary>
    static readonly EngineOptions options = new() { Screen = ScreenKind.OffScreen, Width = 400, Height = 300 };

    /// <summary>A red thing all over the view, behind a blue window.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("opacity: 0.9;", false)]
    [InlineData("rotate: 10deg;", false)]
    [InlineData("visibility: hidden;", false)]
    [InlineData("background-color: #0000FF80;", false)]
    public void The_world_is_left_out_only_where_nothing_of_it_can_be_seen(string look, bool hides) => Stage.Show(async (game, root) =>
    {
        new SceneObject("Eye").Add<Camera>(eye =>
        {
            eye.Clear = CameraClear.Colour;
            // Black is neither the red of the wall nor the blue of the window, so a spot wrongly
            // left out would stand out.
            eye.Background = Colour.Black;
        });
        var wall = new SceneObject("Wall") { LocalPosition = new(0, 0, 5) };
        var red = new Material("Lines") { Tint = new(1, 0, 0) };
        var shown = wall.Add<MeshRenderer>();
        shown.Materials = [red];
        shown.Mesh = new()
        {
            Positions = [new(-20, -20, 0), new(-20, 20, 0), new(20, 20, 0), new(20, -20, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        var window = root.Put("window");
        await game.Frames(12);
        // The plain opaque window hides an area. One that is see-through, turned or invisible must
        // not, as the world could show through or beside it.
        Assert.Equal(hides ? 1 : 0, Screen.Hidden.Count);
        var seen = Screen.Capture();
        Assert.Equal(new Vector4(1, 0, 0, 1), seen.Texel(10, 10));
        // Nothing of what was left out shows at the window's edges.
        if (hides)
            for (var x = 0; x < 400; x++) Assert.True(seen.Texel(x, 150) is { X: 1 } or { Z: 1 }, $"at {x}");

        // With the window gone the area has to be drawn again by the very next frame.
        window.Style.Display = Display.None;
        await game.Frames();
        Assert.Equal(new Vector4(1, 0, 0, 1), Screen.Capture().Texel(200, 150));
    }, ".window { position: absolute; left: 100px; top: 50px; width: 200px; height: 200px; border-radius: 8px; background-color: #0000FF; "
        + look + " }", options);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_camera_that_may_rest_does_so_only_while_the_whole_screen_is_hidden(bool inFull) => Stage.Show(async (game, root) =>
    {
        var draws = 0;
        new SceneObject("Eye").Add<Camera>(eye => eye.RestsWhenHidden = true);
        Camera.AboutToDraw += _ => draws++;
        var page = root.Put("page");
        await game.Frames(3);
        // The first frames are for settling and are not counted.
        draws = 0;
        await game.Frames(3);
        Assert.Equal(0, draws);

        // Uncovers a strip of 200 at the right, after which the camera draws in each of the three
        // frames.
        page.Style.Right = 200;
        await game.Frames(3);
        Assert.Equal(3, draws);
    }, ".page { position: absolute; inset: 0; background-color: #0000FF; }", options with { DrawsInFull = inFull });

    [Fact]
    public void What_opens_in_haste_is_laid_over_the_last_picture_of_the_world() => Stage.Show(async (game, root) =>
    {
        var draws = 0;
        new SceneObject("Eye").Add<Camera>(eye =>
        {
            eye.Clear = CameraClear.Colour;
            eye.Background = new(0, 1, 0);
        });
        Camera.AboutToDraw += _ => draws++;
        var window = root.Put("window");
        window.Displayed = false;
        Clock.SteppedBy = null;
        await game.Frames(3);

        foreach (var kept in new[] { true, false })
        {
            // Never in two frames that follow one another.
            draws = 0;
            window.Displayed = true;
            Screen.Hasten();
            await game.Frames();
            // A hastened frame skips the camera just with a software Gpu. The second round follows
            // straight on the first, so it draws even though haste was asked for.
            Assert.Equal(kept && Gpu.IsSoftware ? 0 : 1, draws);
            var seen = Screen.Capture();
            // The picture is the same whether the world was drawn or kept: blue window, green
            // world.
            Assert.Equal((new Vector4(0, 0, 1, 1), new Vector4(0, 1, 0, 1)), (seen.Texel(200, 150), seen.Texel(10, 10)));
        }
    }, ".window { position: absolute; left: 100px; top: 50px; width: 200px; height: 200px; background-color: #0000FF; }", options);
}
