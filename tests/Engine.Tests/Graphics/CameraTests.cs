/*
 * Checks where cameras put things on the picture and what they leave out: a test builds a small
 * scene, lets frames pass, then reads texels, a renderer's IsVisible or the camera's own
 * conversions. Play runs each test's body, and the three tests that draw hand it offScreen, a
 * picture of 64 by 64. An orthographic size of 1 is half the picture's height, so one unit is 32
 * texels there and the world's origin lies at 32, 32.
 */
namespace Tests.Graphics;

public class CameraTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 64 };

    /// <summary>
    /// A triangle in the XY plane whose right angle lies at its lower left corner; clockwise seen from behind, where cameras start.
    /// </summary>
    static Mesh Triangle() => new() { Positions = [new(0, 0), new(0, 1), new(1, 0)], Triangles = [0, 1, 2] };

    static Material Plain(Colour colour) => new("Lines") { Tint = colour };

    /// <summary>
    /// One colour from all three directions lets a Lit surface come out in its bare tint: under
    /// white, a tint of (1, 0, 0) reads back as exactly (1, 0, 0, 1).
    /// </summary>
    static void Light(Colour everywhere)
    {
        Ambient.Sky = everywhere;
        Ambient.Equator = everywhere;
        Ambient.Ground = everywhere;
    }

    [Fact]
    public void A_triangle_stands_where_it_should_and_faces_the_right_way() => Play(async game =>
    {
        Light(Colour.White);
        var camera = new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
        {
            camera.IsOrthographic = true;
            camera.OrthographicSize = 1;
            camera.Clear = CameraClear.Colour;
            camera.Background = new(0, 0, 1);
        });
        var thing = new SceneObject("Thing");
        thing.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Triangle();
            renderer.Material = new Material("Lit") { Tint = new(1, 0, 0) };
        });
        await game.Frames(2);

        var seen = Screen.Capture();
        Assert.Equal(new Vector4(1, 0, 0, 1), seen.Texel(36, 36));   // right of and above the middle, where the triangle is
        // The three blue texels lie just beyond one side each: 60, 60 is about (0.9, 0.9), past
        // the slanted edge where x + y = 1; 28, 36 is left of x = 0; 36, 28 is below y = 0.
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(60, 60));
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(28, 36));
        Assert.Equal(new Vector4(0, 0, 1, 1), seen.Texel(36, 28));
        // 0.5 * 32 + 32 gives 48 across, and Z is the distance along the view, from -5 to 0.
        Assert.Equal(new(48, 32, 5), camera.WorldToScreen(new(0.5f, 0, 0)));

        // Half a turn swings the triangle left over texel 28, 36, but with its back to the camera,
        // so blue there means that backs are not drawn.
        thing.Angles = new(0, 180, 0);
        await game.Frames(2);
        Assert.Equal(new Vector4(0, 0, 1, 1), Screen.Capture().Texel(28, 36));
    }, offScreen);

    [Fact]
    public void Nothing_below_a_hidden_object_is_drawn() => Play(async game =>
    {
        new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>();
        SceneObject early = new("Early"), cupboard = new("Cupboard"), late;
        // early hangs below the cupboard before that is hidden, late comes two levels below it
        // afterwards, and both get their renderers last; hiding has to hold in either order.
        early.Parent = cupboard;
        cupboard.Hidden = true;
        late = new("Late", new("Shelf", cupboard));
        foreach (var thing in (SceneObject[])[early, late])
            thing.Add<MeshRenderer>(renderer =>
            {
                renderer.Mesh = Triangle();
                renderer.Material = Plain(Colour.White);
            });
        async Task<(bool, bool)> Seen()
        {
            await game.Frames(3);
            return (early.Get<Renderer>()!.IsVisible, late.Get<Renderer>()!.IsVisible);
        }

        Assert.Equal((false, false), await Seen());
        early.Parent = null;
        Assert.Equal((true, false), await Seen());
        // late is still below the hidden cupboard, so early vanishes again, now through three
        // ancestors.
        early.Parent = late;
        Assert.Equal((false, false), await Seen());
        cupboard.Hidden = false;
        Assert.Equal((true, true), await Seen());
    }, offScreen);

    [Fact]
    public void A_material_can_show_through_what_is_nearer() => Play(async game =>
    {
        new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
        {
            camera.IsOrthographic = true;
            camera.OrthographicSize = 1;
        });
        var mark = new Material("OFX/FX") { Tint = new(0, 1, 0) };
        new SceneObject("Slope").Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Triangle();
            // Black gives no green under any light, so green at the texel can come only from the
            // mark, which stands one unit farther from the camera.
            renderer.Material = new("Lit") { Tint = Colour.Black };
        });
        new SceneObject("Mark") { Position = Vector3.Forward }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (Triangle(), mark));
        async Task<float> Green()
        {
            await game.Frames(2);
            await game.Until(() => Screen.IsComplete);
            return Screen.Capture().Texel(36, 36).Y;
        }

        Assert.Equal(0, await Green());
        mark.Set("_ZTest", Material.AlwaysDrawn);
        Assert.Equal(1, await Green());
    }, offScreen);

    /// <summary>
    /// The third case confines the view to a part of the picture that starts at half its width and
    /// a quarter of its height, so the conversions must count the viewport's corner as well as its
    /// size.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, 1, 1)]
    [InlineData(true, 0, 0, 1, 1)]
    [InlineData(false, 0.5f, 0.25f, 0.5f, 0.5f)]
    public void A_point_of_the_picture_leads_back_to_its_place_in_the_world(bool orthographic, float x,
        float y, float width, float height) => Play(game =>
    {
        var camera = new SceneObject("Eye") { Position = new(3, 2, -5), Angles = new(10, 30, 0) }.Add<Camera>(camera =>
        {
            camera.IsOrthographic = orthographic;
            camera.Viewport = new(x, y, width, height);
        });
        // Built along the camera's own axes, so its depth is known to be 6 however the camera is
        // turned.
        var point = camera.Object.Position + camera.Object.Rotation * new Vector3(0.4f, -0.7f, 6);
        var seen = camera.WorldToScreen(point);
        Assert.Equal(6, seen.Z, 3);
        Assert.True(Vector3.Distance(point, camera.ScreenToWorld(seen)) < 1e-3f);
        var ray = camera.ScreenRay(seen);
        // The cross product is near zero when the point lies on the ray's line, wherever along it.
        Assert.True(Vector3.Cross(point - ray.Origin, ray.Direction).Length < 1e-3f);
        Assert.True(camera.Sees(new(point, Vector3.One * 0.1f)));
        Assert.False(camera.Sees(new(camera.Object.Position - camera.Object.Forward * 3, Vector3.One)));
        Assert.True(camera.WorldToScreen(camera.Object.Position - camera.Object.Forward).Z < 0);
        return Task.CompletedTask;
    });
}
