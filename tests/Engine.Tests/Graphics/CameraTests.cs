namespace Tests.Graphics;

public class CameraTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 64 };

    /// <summary>A triangle in the XY plane whose right angle lies at its lower left corner; clockwise seen from behind, where cameras start.</summary>
    static Mesh Triangle() => new() { Positions = [new(0, 0), new(0, 1), new(1, 0)], Triangles = [0, 1, 2] };

    static Material Plain(Colour colour) => new("Lines") { Tint = colour };

    static void Light(Colour everywhere) => (Ambient.Sky, Ambient.Equator, Ambient.Ground) = (everywhere, everywhere, everywhere);

    [Fact]
    public void A_triangle_stands_where_it_should_and_faces_the_right_way() => Play(async game =>
    {
        Light(Colour.White);
        var camera = new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
        {
            (camera.IsOrthographic, camera.OrthographicSize) = (true, 1);
            (camera.Clear, camera.Background) = (CameraClear.Colour, new(0, 0, 1));
        });
        var thing = new SceneObject("Thing");
        thing.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (Triangle(), new Material("Lit") { Tint = new(1, 0, 0) }));
        await game.Frames(2);

        var seen = Screen.Capture();
        Assert.Equal(new Vector4(1, 0, 0, 1), seen.Texel(36, 36));   // right of and above the middle, where the triangle is
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(60, 60));
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(28, 36));
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(36, 28));
        Assert.Equal(new(48, 32, 5), camera.WorldToScreen(new(0.5f, 0, 0)));

        thing.Angles = new(0, 180, 0);
        await game.Frames(2);
        Assert.Equal(new Vector4(0, 0, 1, 1), Screen.Capture().Texel(28, 36));
    }, offScreen);
}
