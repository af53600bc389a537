/*
 * Checks the finished pixels: blending, filtering, smoothing, row order, camera order, overrides,
 * lamps, shaders, and drawing that goes on past broken input. Most tests place a camera with Look
 * and the shared square with Show, wait for frames, and read either the screen or a stage's bytes.
 * With an orthographic size of 1 the square fills a square stage completely; on the 96 by 64
 * screen it covers columns 16 to 79 at full height. Near compares colours with room for rounding
 * to bytes.
 */
using SkiaSharp;

namespace Tests.Graphics;

public class PictureTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 96, Height = 64 };

    /// <summary>
    /// Shared by the tests, so one that needs other normals or triangles gives its renderer a new
    /// mesh and leaves this one alone. Uv (0, 0) is at the lower left corner.
    /// </summary>
    static readonly Mesh square = new()
    {
        Positions = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)], Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>
    /// The default background has no alpha either, which the tests that read a stage's alpha depend
    /// on.
    /// </summary>
    static Camera Look(RenderTarget? target = null, Colour background = default) =>
        new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
    {
        camera.IsOrthographic = true;
        camera.OrthographicSize = 1;
        camera.Clear = CameraClear.Colour;
        camera.Background = background;
        camera.Target = target;
    });

    static MeshRenderer Show(Material material, Vector3 at = default, int layer = 0) =>
        new SceneObject("Thing") { Position = at, Layer = layer }.Add<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Material) = (square, material));

    /// <summary>
    /// The squared distance must stay under 0.0001, a distance of 0.01 or about two and a half
    /// steps of 255. A half stored as 128 / 255 = 0.502 passes.
    /// </summary>
    static void Near(Vector4 expected, Vector4 actual) =>
        Assert.True(Vector4.Dot(expected - actual, expected - actual) < 1e-4f, $"expected {expected}, got {actual}");

    static Material Effect(Colour tint, int source, int target)
    {
        var material = new Material("OFX/FX") { Tint = tint };
        material.Set("_SrcBlend", source);
        material.Set("_DstBlend", target);
        return material;
    }

    /// <summary>One 5: covers by its alpha; 1 10: the same, multiplied already; 1 1: adds light and covers nothing.</summary>
    [Theory]
    [InlineData(5, 10, 1f, 0.5f, 0f, 0.5f, 0.5f, 0.25f, 0f, 0.5f)]
    [InlineData(1, 10, 0.5f, 0.25f, 0f, 0.5f, 0.5f, 0.25f, 0f, 0.5f)]
    [InlineData(1, 1, 0.5f, 0.25f, 0f, 0.5f, 0.5f, 0.25f, 0f, 0f)]
    public void A_stage_without_a_ground_has_premultiplied_alpha(int source, int target, float r, float g,
        float b, float a, float seenR, float seenG, float seenB, float seenA) => Play(async game =>
    {
        var stage = new RenderTarget(32, 32);
        Look(stage);
        Show(Effect(new(r, g, b, a), source, target));
        await game.Frames(2);
        // The square fills the stage, so the first four bytes, one corner pixel, speak for the
        // whole. In the first case alpha has to stay 0.5: multiplied by itself like the colours it
        // would be 0.25.
        var bytes = stage.Buffer!.Read();
        Near(new(seenR, seenG, seenB, seenA), new Vector4(bytes[0], bytes[1], bytes[2], bytes[3]) / 255);
    }, offScreen);

    [Theory]
    [InlineData(256, 256)]
    [InlineData(256, 64)]
    [InlineData(200, 300)]
    public void A_fine_pattern_is_one_tone_where_it_is_seen_small(int width, int height) => Play(async game =>
    {
        var stage = new RenderTarget(16, 16);
        Look(stage);
        var pattern = Effect(Colour.White, 1, 10);
        // A chequerboard of single texels. At 256 wide, 16 of them fall on one pixel of the stage,
        // at 200 it is 12.5, so sizes that are no power of two and unequal sides are tried as
        // well.
        pattern.MainTexture = Texture.FromPixels(width, height,
            [.. Enumerable.Range(0, width * height).Select(i => (i % width + i / width) % 2 == 0 ? new Colour(1, 0, 0.5f) : new Colour(0, 1, 0.5f))]);
        Show(pattern);
        await game.Frames(2);
        var bytes = stage.Buffer!.Read();
        // The mean of (1, 0, 0.5) and (0, 1, 0.5) is 127.5 in each colour, hence 120 to 136.
        // Picking single texels instead of averaging would give 0 or 255. Each fourth byte is
        // alpha and must be full.
        for (var i = 0; i < bytes.Length; i++) Assert.InRange(bytes[i], i % 4 == 3 ? 255 : 120, i % 4 == 3 ? 255 : 136);
    }, offScreen);

    /// <summary>A black body before or behind a red light.</summary>
    [Theory]
    [InlineData(0.1f, 1, 0.9f)]
    [InlineData(0.6f, 1, 0.4f)]
    [InlineData(0.6f, -1, 1f)]
    public void Light_shines_through_a_body_as_far_as_that_has_faded(float opacity, float lightAt, float seen) => Play(async game =>
    {
        var stage = new RenderTarget(32, 32);
        Look(stage);
        // The camera looks along +Z, so 1 is behind the body and -1 before it.
        Show(Effect(new(1, 0, 0), 1, 1), new(0, 0, lightAt));
        Show(new("Lit") { Tint = Colour.Black }).Opacity = opacity;
        await game.Frames(2);
        // Behind the body the light keeps 1 - opacity, as in 1 - 0.6 = 0.4; before it the light is
        // added whole. A faded body that hid things by depth would leave 0 in the first two cases.
        Assert.Equal(seen, stage.Buffer!.Read()[0] / 255f, 0.02f);
    }, offScreen);

    [Theory]
    [InlineData(1, false)]
    [InlineData(4, true)]
    public void Samples_smooth_the_edges_of_a_stage(int samples, bool smooth) => Play(async game =>
    {
        var stage = new RenderTarget(32, 32) { Samples = samples };
        Look(stage);
        // Turned by 20 degrees, the edges cut across pixels instead of running along their
        // borders.
        Show(new("Lines")).Object.Angles = new(0, 0, 20);
        await game.Frames(2);
        var bytes = stage.Buffer!.Read();
        // Looks at alpha only. With one sample a pixel is covered or not, 0 or 255; with four, an
        // edge pixel can be covered by a quarter, a half or three quarters.
        Assert.Equal(smooth, Enumerable.Range(0, 32 * 32).Any(i => bytes[i * 4 + 3] is > 20 and < 235));
    }, offScreen);

    [Fact]
    public void The_bottom_row_comes_first_in_textures_and_in_pictures() => Play(async game =>
    {
        // The first four bytes are red and make the bottom row. Point filtering keeps the two rows
        // from blending.
        var texture = Texture.FromPixels(1, 2, [255, 0, 0, 255, 0, 0, 255, 255]);
        texture.Filter = TextureFilter.Point;
        Look();
        Show(new("Lit") { MainTexture = texture });
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        await game.Frames(2);
        var seen = Screen.Capture();
        Near(new(1, 0, 0, 1), seen.Texel(48, 10));
        Near(new(0, 0, 1, 1), seen.Texel(48, 50));
        using var file = SKBitmap.Decode(seen.ToPng());
        // A PNG starts at the top, so its row 10 is row 53 of the capture, in the blue half.
        Assert.Equal(SKColors.Blue, file.GetPixel(48, 10));
    }, offScreen);

    [Fact]
    public void Flat_and_solid_things_do_not_disturb_each_other() => Play(async game =>
    {
        var painting = false;
        Engine.Each(FrameStep.WindowLayer, () =>
        {
            // Registered from the start but idle until painting is set, so the first picture holds
            // the solid things alone.
            if (!painting) return;
            // What changes most of the state: a soft clip, a gradient, a blur, a picture.
            var canvas = Screen.Surface!.Canvas;
            canvas.Save();
            // The painting stays between 4 and 44 in both directions, counted from the top left.
            canvas.ClipRoundRect(new(SKRect.Create(4, 4, 40, 40), 8), antialias: true);
            using var paint = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(new(4, 4), new(44, 44), [SKColors.Gold, SKColors.Maroon], SKShaderTileMode.Clamp),
                IsAntialias = true,
            };
            canvas.DrawPaint(paint);
            using var blur = new SKPaint { MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2), Color = SKColors.White };
            canvas.DrawCircle(20, 20, 6, blur);
            canvas.Restore();
        });
        Look(background: new(0.1f, 0.2f, 0.3f));
        var texture = Texture.FromPixels(2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255]);
        // Its left edge is at column 38, so it reaches under the painting, while the faint square
        // starts at 48 and lies clear of it.
        var thing = Show(new("Lit") { MainTexture = texture }, new(0.7f, 0));
        Show(Effect(new(1, 1, 1, 0.3f), 5, 10), new(1, 0.3f, -1));
        await game.Frames(2);
        var solid = Screen.Capture();

        painting = true;
        await game.Frames(3);
        var both = Screen.Capture();
        // Right of the painting the solid things must look just as they did without it; state left
        // over from the canvas would show here.
        for (var y = 0; y < 64; y++)
            for (var x = 46; x < 96; x++) Assert.Equal(solid.Texel(x, y), both.Texel(x, y));

        thing.Enabled = false;
        await game.Frames(2);
        var flat = Screen.Capture();
        // Rows count from the bottom here, so 24 to 55 are the canvas's 8 to 39: inside the clip
        // and away from its soft edge. The gradient is opaque, so the thing beneath must make no
        // difference.
        for (var y = 24; y < 56; y++)
            for (var x = 8; x < 40; x++) Assert.Equal(flat.Texel(x, y), both.Texel(x, y));
    }, offScreen);

    [Fact]
    public void Cameras_draw_in_their_order_and_see_their_layers() => Play(async game =>
    {
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        // Made first but with the higher order, so the order of making cannot pass for the right
        // one.
        var second = Look();
        second.Order = 5;
        // Keeps the first camera's colours but forgets its depth. Otherwise the green square at z
        // = 0 would hide the red one at z = 3 in the right half.
        second.Clear = CameraClear.Depth;
        second.Mask = 1 << 20;
        second.Viewport = new(0.5f, 0, 0.5f, 1);
        var first = Look(background: new(0, 0, 1));
        first.Mask = ~(1 << 20);
        Show(new("Lit") { Tint = new(1, 0, 0) }, new(0, 0, 3), layer: 20);
        Show(new("Lit") { Tint = new(0, 1, 0) });
        await game.Frames(2);
        var seen = Screen.Capture();
        // Column 30 belongs to the first camera alone, 72 is the middle of the second one's half,
        // and 4 lies left of the square, where the first background remains.
        Near(new(0, 1, 0, 1), seen.Texel(30, 32));
        Near(new(1, 0, 0, 1), seen.Texel(72, 32));
        Near(new(0, 0, 1, 1), seen.Texel(4, 32));
        Assert.Equal([first, second], Camera.All);
    }, offScreen);

    [Fact]
    public void An_override_wins_over_the_material_and_a_part_over_both() => Play(async game =>
    {
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        Look();
        var renderer = Show(new("Lit") { Tint = new(1, 0, 0) });
        async Task<Vector4> Seen()
        {
            await game.Frames(2);
            return Screen.Capture().Texel(48, 32);
        }
        Near(new(1, 0, 0, 1), await Seen());
        renderer.Overrides.Set("_Color", new Colour(0, 1, 0));
        Near(new(0, 1, 0, 1), await Seen());
        renderer.OverridesOf(0).Set("_Color", new Colour(0, 0, 1));
        Near(new(0, 0, 1, 1), await Seen());
        // With both sets empty the material's own red must return, so the overrides have not been
        // written into the material.
        renderer.OverridesOf(0).Clear();
        renderer.Overrides.Clear();
        Near(new(1, 0, 0, 1), await Seen());
    }, offScreen);

    [Theory]
    [InlineData(1, 1f)]
    [InlineData(4, 1f)]
    [InlineData(4, 0.5f)]
    public void A_finished_picture_can_pass_through_a_material(int samples, float scale) => Play(async game =>
    {
        Quality.ImagePasses = true;
        Quality.Samples = samples;
        Quality.RenderScale = scale;
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        var camera = Look(background: new(0, 0, 0.5f));
        Show(new("Lit") { Tint = new(0.5f, 0, 0) });
        await game.Frames(2);
        // Read before the pass is added, so that samples and scale are known to leave the plain
        // picture right. Texels are counted on the full picture even at half scale.
        Near(new(0.5f, 0, 0, 1), Screen.Capture().Texel(48, 32));
        var post = new Material("Internal/SimplePostFX");
        post.Set("_Brightness", 0.25f);
        post.Set("_BloomIntensity", 0f);
        camera.ImagePass += (from, to) => to.Fill(from, post, 3);
        await game.Frames(2);
        // The brightness of 0.25 is added to each colour: (0.5, 0, 0) becomes (0.75, 0.25, 0.25).
        // Column 3 shows that the background passes through as well.
        Near(new(0.75f, 0.25f, 0.25f, 1), Screen.Capture().Texel(48, 32));
        Near(new(0.25f, 0.25f, 0.75f, 1), Screen.Capture().Texel(3, 32));
    }, offScreen);

    [Fact]
    public void An_emblem_gets_its_symbol_in_the_guilds_colour() => Play(game =>
    {
        var bake = new Material("Qel/GuildEmblemRecolor") { MainTexture = Texture.FromPixels(1, 1, [0, 0, 255, 255]) };
        bake.Set("_SymTex", Texture.FromPixels(1, 1, [255, 255, 255, 255]));
        // Left, bottom, width and height as fractions: the lower right quarter, columns 8 to 15
        // and rows 0 to 7 of the emblem. Only 12, 3 lies inside it; the other two texels keep the
        // blue ground.
        bake.Set("_SymRect", new Vector4(0.5f, 0, 0.5f, 0.5f));
        bake.Set("_HasSym", 1);
        bake.Set("_Tint", new Colour(1, 0.5f, 0));
        var emblem = new RenderTarget(16, 16);
        // Fill draws at once, so the result can be read without waiting for a frame.
        emblem.Fill(bake.MainTexture!, bake);
        var baked = emblem.Read();
        Near(new(1, 0.5f, 0, 1), baked.Texel(12, 3));
        Near(new(0, 0, 1, 1), baked.Texel(3, 3));
        Near(new(0, 0, 1, 1), baked.Texel(12, 12));
        return Task.CompletedTask;
    }, offScreen);

    [Fact]
    public void A_lamp_lights_what_it_reaches_on_its_own_layers() => Play(async game =>
    {
        // Without ambient light, whatever is seen comes from the lamp.
        Ambient.Sky = Colour.Black;
        Ambient.Equator = Colour.Black;
        Ambient.Ground = Colour.Black;
        var camera = Look(background: Colour.Black);
        // One unit is now 16 texels. The squares cover columns 8 to 39 and 56 to 87, and the
        // texels read below, 32 and 64, are at x of about -1 and 1.
        camera.OrthographicSize = 2;
        Show(new("Lit"), new(-1.5f, 0));
        Show(new("Lit"), new(1.5f, 0), layer: Layers.Targetable);
        // The shared square has no normals; these point back at the lamp, which stands before the
        // squares.
        foreach (var mesh in Scenes.FindComponents<MeshRenderer>())
            mesh.Mesh = new()
            {
                Positions = square.Positions, Normals = [Vector3.Back, Vector3.Back, Vector3.Back, Vector3.Back],
                Triangles = square.Triangles,
            };
        var lamp = new SceneObject("Lamp") { Position = new(0, 0, -2) }.Add<Light>(light => (light.Range, light.Intensity) = (6, 3));
        async Task<(bool, bool)> Lit()
        {
            await game.Frames(2);
            var seen = Screen.Capture();
            return (seen.Texel(32, 32).X > 0.1f, seen.Texel(64, 32).X > 0.1f);
        }
        Assert.Equal((true, true), await Lit());
        lamp.Mask = Layers.Mask(Layers.Targetable);
        Assert.Equal((false, true), await Lit());
        // The squares are 2 away from the lamp at the nearest, so a range of 1 reaches neither.
        lamp.Range = 1;
        Assert.Equal((false, false), await Lit());
        lamp.Range = 6;
        lamp.Mask = Layers.All;
        lamp.Shape = LightShape.Spot;
        // From the lamp, x = -1 and x = 1 are each atan(1 / 2), about 27 degrees, off the middle
        // and so 53 degrees apart. A cone of 40 degrees aimed at one misses the other.
        lamp.Angle = 40;
        lamp.Object.LookAt(new(-1, 0, 0));
        Assert.Equal((true, false), await Lit());
    }, offScreen);

    [Fact]
    public void A_broken_mesh_is_named_and_the_rest_goes_on() => Play(async game =>
    {
        // Has to be said beforehand, since a logged error would otherwise fail the test.
        game.Expect("asks for vertex 9");
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        Look(background: Colour.Black);
        Show(new("Lit")).Mesh = new("torn") { Positions = [new(-1, -1), new(-1, 1), new(1, 1)], Triangles = [0, 1, 9] };
        // Stands behind the torn mesh, so green in the middle shows both that the torn one is left
        // out and that drawing goes on after it.
        Show(new("Lit") { Tint = new(0, 1, 0) }, new(0, 0, 1));
        await game.Frames(2);
        Near(new(0, 1, 0, 1), Screen.Capture().Texel(48, 32));
    }, offScreen);

    [Fact]
    public void A_missing_shader_is_told_once_and_leaves_its_things_out() => Play(async game =>
    {
        Look(background: new(0, 0, 1));
        Assert.Null(Shader.Find("No/Such"));
        Show(new("No/Such"));
        await game.Frames(3);
        Near(new(0, 0, 1, 1), Screen.Capture().Texel(48, 32));
        // The shader is asked for by Find, by the material and over three frames, yet only one
        // line may name it.
        Assert.Single(Log.Recent, line => line.Text.Contains("No/Such"));
    }, offScreen);

    /// <summary>A shader that does not compile is logged as an error, which fails the test.</summary>
    [Theory]
    [InlineData("Lit")]
    [InlineData("Lit", "_Shine", "_EmissionColor", "_DissolveAmount")]
    [InlineData("Ondara/Map", "_ALPHATEST_ON", "_WIND_ON")]
    [InlineData("Qel/Mineral", "_GlowStrength")]
    [InlineData("Qel/Crystal")]
    [InlineData("OFX/FX", "_Distort")]
    [InlineData("Qel/WeaponGlow")]
    [InlineData("Qel/WeaponGlowOndara")]
    [InlineData("Qel/SlashTrail")]
    [InlineData("Sprites")]
    [InlineData("Lines")]
    [InlineData("Glow")]
    [InlineData("Flame")]
    public void Every_shader_draws_something(string name, params string[] features) => Play(async game =>
    {
        // Once without and once with a lamp, as a shader may take another path when it is lit.
        foreach (var lamps in (bool[])[false, true])
        {
            if (lamps) new SceneObject("Lamp") { Position = new(0, 0, -1) }.Add<Light>();
            Look();
            var material = new Material(name);
            foreach (var feature in features)
            {
                // Names ending in _ON are keywords to switch; the others are properties, and 0.2
                // is enough to turn them on.
                if (feature.EndsWith("_ON")) material.SetKeyword(feature, true);
                else material.Set(feature, 0.2f);
            }
            // Some shaders draw only what looks away.
            Show(material).Mesh = new() { Positions = square.Positions, Uv = square.Uv, Triangles = [0, 1, 2, 0, 2, 3, 0, 2, 1, 0, 3, 2] };
            await game.Frames(2);
            var seen = Screen.Capture().Bytes.ToArray();
            // One colour byte above 20 will do. Alpha, each fourth byte, is passed over because it
            // could be full on an empty picture.
            Assert.Contains(Enumerable.Range(0, seen.Length), i => i % 4 < 3 && seen[i] > 20);
        }
    }, offScreen);
}
