/*
 * Checks pictures that change while they are shown: camera views, stages, panels drawn into a
 * target, pictures decoded beside the frame, and partial repaints. Each test draws off screen at
 * 200 × 100, lets some frames pass and reads single pixels through Seen. Most then change only the
 * source of the picture and look again, so what shows it has to notice by itself.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class LivePictureTests
{
    static readonly EngineOptions drawn = new() { Screen = ScreenKind.OffScreen, Width = 200, Height = 100 };

    /// <summary>
    /// Takes y from the top, while the captured picture counts its rows from the bottom: y = 12
    /// reads row 87 of 100.
    /// </summary>
    static Colour Seen(int x, int y) => Screen.Capture().Texel(x, 99 - y);

    /// <summary>
    /// A view of 50 fits the frame pixel for pixel, and one of 200 has to be scaled down.
    /// </summary>
    [Theory]
    [InlineData(50)]
    [InlineData(200)]
    public void A_cameras_view_stands_inside_an_element_and_follows_the_camera(int pixels) => Show(async (game, root) =>
    {
        var view = new RenderTarget(pixels, pixels);
        var camera = new SceneObject("Stage")
            .Add<Camera>(camera =>
            {
                camera.Target = view;
                camera.Clear = CameraClear.Colour;
                camera.Background = new(1, 0, 0);
            });
        var frame = root.Put("frame");
        frame.Style.BackgroundImage = view;
        frame.Put("line");
        var drawing = root.Put("frame");
        drawing.Style.Left = 100;
        // The second frame draws the same view through a paint step, so both ways of showing it
        // are tested side by side.
        drawing.AddPaintStep(brush => brush.Draw(view, brush.Area));
        await game.Frames(2);
        // The line covers y from 10 to 16, so the pixel at 12 tells that children are painted over
        // the view.
        Assert.Equal(("#FF0000", "#FF0000", "#FFFFFF"), (Seen(20, 40).ToString(), Seen(120, 40).ToString(), Seen(20, 12).ToString()));
        // Only the camera changes here; no element is touched, yet both must show the new colour.
        camera.Background = new(0, 0, 1);
        await game.Frames(2);
        Assert.Equal(("#0000FF", "#0000FF", "#FFFFFF"), (Seen(20, 40).ToString(), Seen(120, 40).ToString(), Seen(20, 12).ToString()));
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; } .line { height: 6px; background-color: #FFFFFF; }", drawn);

    [Fact]
    public void A_view_that_is_drawn_anew_in_every_frame_is_seen_while_frames_take_their_own_time() => Show(async (game, root) =>
    {
        var view = new RenderTarget(50, 50);
        var camera = new SceneObject("Stage")
            .Add<Camera>(camera =>
            {
                // The camera is off, so the view changes only through the DrawNow calls below.
                camera.Enabled = false;
                camera.Target = view;
                camera.Clear = CameraClear.Colour;
            });
        root.Put("frame").Style.BackgroundImage = view;
        // Without a fixed step the frames follow the real clock, which is the condition this test
        // is about.
        Clock.SteppedBy = null;
        foreach (var colour in (Colour[])[new(1, 0, 0), new(0, 0, 1)])
        {
            camera.Background = colour;
            for (var frame = 0; frame < 6; frame++)
            {
                camera.DrawNow();
                await game.Frames();
            }
            Assert.Equal(colour.ToString(), Seen(20, 40).ToString());
        }
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; }", drawn);

    [Fact]
    public void A_stage_lives_while_its_view_is_shown_and_is_drawn_thirty_times_a_second_at_most() => Show(async (game, root) =>
    {
        var stage = new SceneObject("Stage").Add<Diya.Stage>();
        stage.Look(new(0, 0, 4), Vector3.Zero, 30);
        // The world's light does not reach it, and clear air shines on it alone.
        new SceneObject("Sun").Add<Light>(sun => (sun.Shape, sun.Intensity) = (LightShape.Sun, 5));
        stage.Camera.Air = new(new(1, 0, 0), new(1, 0, 0), new(1, 0, 0));
        var thing = new SceneObject("Thing");
        // A tall, narrow triangle: it fills the middle of the view and leaves the sides empty.
        var mesh = new Mesh
        {
            Positions = [new(-0.5f, -9), new(0, 9), new(0.5f, -9)], Normals = [Vector3.Forward, Vector3.Forward, Vector3.Forward],
            Triangles = [0, 1, 2],
        };
        thing.Add<MeshRenderer>(made => (made.Mesh, made.Material) = (mesh, new("Lit")));
        thing.Get<MeshRenderer>()!.Material!.Set("_Cull", 0);
        stage.Add(thing);
        var view = new StageView { Stage = stage };
        view.Classes.Add("frame");
        root.Add(view);
        var drawn = 0;
        // Counts the drawings of the stage's camera alone, as the event reports other cameras too.
        Camera.AboutToDraw += camera => drawn += camera == stage.Camera ? 1 : 0;
        await game.Seconds(0.2);
        // The frame spans 10 to 60, so 35 is its middle, on the triangle, and 12 is beside it.
        // Pure red means that only the red air lit the thing, since white sunlight would have
        // added green and blue.
        Assert.Equal(("#FF0000", "#000000"), (Seen(35, 35).ToString(), Seen(12, 35).ToString()));
        drawn = 0;
        await game.Frames(60);
        // Sixty steps of 1/60 second make one second, so thirty drawings are the most, with one
        // more allowed for where the count begins.
        Assert.InRange(drawn, 15, 31);

        // Behind a window of another panel it rests, with its last picture, and goes on as soon as that has gone.
        new SceneObject("Eye").Add<Camera>();
        // The lid covers all 200 × 100 pixels from a panel of higher order, so nothing of the view
        // can be seen.
        var lid = new Panel { Order = 1, Scaling = PanelScaling.Constant }.Root.Put();
        (lid.Style.Width, lid.Style.Height, lid.Style.BackgroundColour) = (200, 100, new(0, 0, 1));
        await game.Seconds(0.1);
        // The count starts again only after a short wait, so that drawings from before the stage
        // came to rest are left out.
        drawn = 0;
        await game.Seconds(0.5);
        Assert.Equal((0, false), (drawn, thing.ActiveInTree));
        lid.Displayed = false;
        await game.Frames(2);
        Assert.Equal("#FF0000", Seen(35, 35).ToString());
        await game.Seconds(0.1);
        Assert.True(drawn > 0 && thing.ActiveInTree);

        // Hiding the root must bring the stage to rest just as the lid did.
        root.Style.Display = Display.None;
        await game.Seconds(0.1);
        drawn = 0;
        await game.Seconds(0.5);
        Assert.Equal((0, false), (drawn, thing.ActiveInTree));
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; }", drawn with { SteppedBy = 1 / 60f });

    [Fact]
    public void A_panel_can_be_drawn_into_a_picture_that_another_shows() => Show(async (game, root) =>
    {
        var page = new RenderTarget(40, 20);
        // The reference makes the panel 400 × 200 units on 40 × 20 pixels, a tenth in scale. The
        // square of 200 units thus takes the left 20 pixels, which the sign shows twice as large,
        // up to x = 40.
        var panel = new Panel { Target = page, Reference = new(400, 200) };
        var square = panel.Root.Put();
        square.Style.Width = 200;
        square.Style.Height = 200;
        square.Style.BackgroundColour = new(0, 1, 0);
        var sign = root.Put("sign");
        sign.Style.BackgroundImage = page;
        await game.Frames(3);
        Assert.Equal((400, 200), (panel.Root.Resolved.Width, panel.Root.Resolved.Height));
        Assert.Equal(("#00FF00", "#000000"), (Seen(10, 10).ToString(), Seen(60, 10).ToString()));
        square.Style.BackgroundColour = new(1, 1, 0);
        await game.Frames(3);
        Assert.Equal("#FFFF00", Seen(10, 10).ToString());

        // The picture may go before its panel does, and then nobody paints into what has its number next.
        page.Destroy();
        // Takes away an error left from earlier calls, so the check at the end speaks of the
        // frames after the picture went.
        Gpu.Gl.GetError();
        square.Style.BackgroundColour = new(1, 0, 0);
        await game.Frames(3);
        Assert.Equal(Silk.NET.OpenGL.GLEnum.NoError, Gpu.Gl.GetError());
    }, ".sign { width: 80px; height: 40px; }", drawn);

    [Fact]
    public void A_picture_that_is_read_beside_the_frame_has_its_size_at_once_and_appears_by_itself() => Show(async (game, root) =>
    {
        var file = Texture.FromPixels(16, 16, [.. Enumerable.Repeat(new Colour(0, 1, 0), 256)]).ToPng();
        // A limit of 15 is below the 16 pixels of a side, so the picture is refused with null.
        Assert.Null(PictureLoader.DecodeSoon(file, limit: 15));
        var frame = root.Put("frame");
        await game.Frames(2);
        var picture = PictureLoader.DecodeSoon(file)!;
        frame.Style.BackgroundImage = new Sprite(picture);
        Assert.Equal(new(16, 16), picture.Size);
        await game.Frames();
        // One frame later the size is known but the pixels are not shown yet.
        Assert.Equal("#000000", Seen(20, 20).ToString());
        // Decoding takes no fixed number of frames, so the test waits up to five seconds and
        // touches nothing meanwhile.
        await game.Until(() => Seen(20, 20).ToString() == "#00FF00", seconds: 5);
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; }", drawn);

    [Fact]
    public void Repainting_areas_of_an_element_leaves_the_rest_of_it_alone() => Show(async (game, root) =>
    {
        var colour = new Colour(1, 0, 0);
        var frame = root.Put("frame");
        // The step reads the variable each time it runs, so a new value shows only where the
        // element is painted again.
        frame.AddPaintStep(brush => brush.Draw(Texture.FromPixels(1, 1, [colour]), brush.Area));
        await game.Frames(2);
        colour = new(0, 0, 1);
        frame.Repaint(new Rect(0, 0, 50, 10));
        await game.Frames(2);
        // The repainted strip covers y from 10 to 20 on the screen. The pixel at 15 is new, and
        // the one at 45 keeps the old red.
        Assert.Equal(("#0000FF", "#FF0000"), (Seen(30, 15).ToString(), Seen(30, 45).ToString()));
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; }", drawn);
}
