using static Tests.Documents.Stage;

namespace Tests.Documents;

public class LivePictureTests
{
    static readonly EngineOptions drawn = new() { Screen = ScreenKind.OffScreen, Width = 200, Height = 100 };

    static Colour Seen(int x, int y) => Screen.Capture().Texel(x, 99 - y);

    [Fact]
    public void A_cameras_view_stands_inside_an_element_and_follows_the_camera() => Show(async (game, root) =>
    {
        var view = new RenderTarget(50, 50);
        var camera = new SceneObject("Stage").Add<Camera>(camera => (camera.Target, camera.Clear, camera.Background) = (view, CameraClear.Colour, new(1, 0, 0)));
        var frame = root.Put("frame");
        frame.Style.BackgroundImage = view;
        frame.Put("line");
        var drawing = root.Put("frame");
        drawing.Style.Left = 100;
        drawing.AddPaintStep(brush => brush.Draw(view, brush.Area));
        await game.Frames(2);
        Assert.Equal(("#FF0000", "#FF0000", "#FFFFFF"), (Seen(20, 40).ToString(), Seen(120, 40).ToString(), Seen(20, 12).ToString()));
        camera.Background = new(0, 0, 1);
        await game.Frames(2);
        Assert.Equal(("#0000FF", "#0000FF", "#FFFFFF"), (Seen(20, 40).ToString(), Seen(120, 40).ToString(), Seen(20, 12).ToString()));
    }, ".frame { position: absolute; left: 10px; top: 10px; width: 50px; height: 50px; } .line { height: 6px; background-color: #FFFFFF; }", drawn);

    [Fact]
    public void A_panel_can_be_drawn_into_a_picture_that_another_shows() => Show(async (game, root) =>
    {
        var page = new RenderTarget(40, 20);
        var panel = new Panel { Target = page, Reference = new(400, 200) };
        var square = panel.Root.Put();
        (square.Style.Width, square.Style.Height, square.Style.BackgroundColour) = (200, 200, new(0, 1, 0));
        var sign = root.Put("sign");
        sign.Style.BackgroundImage = page;
        await game.Frames(3);
        Assert.Equal((400, 200), (panel.Root.Resolved.Width, panel.Root.Resolved.Height));
        Assert.Equal(("#00FF00", "#000000"), (Seen(10, 10).ToString(), Seen(60, 10).ToString()));
        square.Style.BackgroundColour = new(1, 1, 0);
        await game.Frames(3);
        Assert.Equal("#FFFF00", Seen(10, 10).ToString());
    }, ".sign { width: 80px; height: 40px; }", drawn);
}
