/*
 * Checks the effects that work on the finished picture, and soft particles, by comparing texels
 * with and without them. Look sets a perspective camera at the origin facing +Z, Show puts up flat
 * squares before it, and Add hangs an effect into the scene through a volume of its own. A test
 * that compares must take its plain picture before it calls Add or turns on the setting in
 * question.
 */
namespace Tests.Graphics;

public class FinishTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 160, Height = 120 };

    static Camera Look(Colour background) => new SceneObject("Eye") { Tag = "MainCamera" }
        .Add<Camera>(camera =>
        {
            camera.Clear = CameraClear.Colour;
            camera.Background = background;
        });

    /// <summary>
    /// The effect works from the next frames on; the caller keeps the result only if it wants to
    /// switch it later.
    /// </summary>
    static PostEffect Add(string name)
    {
        var effect = new PostEffect(name);
        new SceneObject("Finish").Add<PostVolume>().Effects.Add(effect);
        return effect;
    }

    [Fact]
    public void An_effect_shows_only_while_player_camera_and_machine_want_it() => Play(async game =>
    {
        Quality.ImagePasses = true;
        // Mid grey lies above the limit of 0.4 used below, so a corner under it must have been
        // darkened.
        var eye = Look(new(0.5f, 0.5f, 0.5f));
        var effect = Add("Vignette");
        await Expect(dark: true);
        effect.Enabled = false;
        await Expect(dark: false);
        effect.Enabled = true;
        eye.TakesVolumes = false;
        await Expect(dark: false);
        // Given back before the next switch is turned off, so that each of the three is tried
        // while the other two are on.
        eye.TakesVolumes = true;
        Quality.ImagePasses = false;
        await Expect(dark: false);

        async Task Expect(bool dark)
        {
            await game.Frames(2);
            var corner = Screen.Capture().Texel(1, 1).X;
            // The comparison binds before the equality, so this reads dark == (corner < 0.4f).
            Assert.True(dark == corner < 0.4f, $"the corner is {corner}");
        }
    }, offScreen);

    /// <summary>A white square stands in the dark before a far wall.</summary>
    [Theory]
    [InlineData("Bloom")]
    [InlineData("ColorGrading")]
    [InlineData("AmbientOcclusion")]
    [InlineData("DepthOfField")]
    [InlineData("ChromaticAberration")]
    [InlineData("AutoExposure")]
    public void Every_effect_changes_the_picture(string name) => Play(async game =>
    {
        Quality.ImagePasses = true;
        Look(new(0.05f, 0.05f, 0.08f));
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        // The second square stands 0.2 behind the first and partly overlaps it, and the wall is
        // far off: edges, a small step in depth and a great one, for effects that need them.
        Show(new(0, 0, 5), 1, Colour.White);
        Show(new(1.2f, 0.4f, 5.2f), 1, new(0.6f, 0.3f, 0.2f));
        Show(new(40, 20, 200), 50, new(0.7f, 0.7f, 0.2f));
        await game.Frames(2);
        var plain = Screen.Capture();
        Add(name);
        await game.Frames(3);
        var finished = Screen.Capture();
        // A squared difference of 0.0002 is about 0.014 in one channel, four steps of 255, so
        // smaller rounding does not count. Sixty pixels are about 0.3 percent of the picture.
        var changed = Enumerable.Range(0, 160 * 120).Count(i => Vector4.Dot(Change(i), Change(i)) > 0.0002f);
        Assert.True(changed > 60, $"{name} changes {changed} pixels");

        Vector4 Change(int i) => finished.Texel(i % 160, i / 160) - plain.Texel(i % 160, i / 160);
    }, offScreen);

    /// <summary>A bright wall stands behind a dark floor that shines, with the camera just above it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void Only_wet_stones_mirror(float wet, bool mirrors) => Play(async game =>
    {
        Quality.ImagePasses = true;
        Look(Colour.Black).Object.Position = Vector3.Up;
        Ambient.Sky = Colour.White;
        Ambient.Equator = Colour.White;
        Ambient.Ground = Colour.White;
        // Reaches from the floor's height up to 8 and stands at the floor's far edge, so a
        // mirroring floor has something bright to show.
        Show(new(0, 4, 12), 4, Colour.White);
        new SceneObject("Floor").Add<MeshRenderer>(floor =>
        {
            floor.Mesh = new()
            {
                Positions = [new(-9, 0, 1), new(-9, 0, 12), new(9, 0, 12), new(9, 0, 1)], Normals = [Vector3.Up, Vector3.Up, Vector3.Up, Vector3.Up],
                Triangles = [0, 1, 2, 0, 2, 3],
            };
            floor.Material = new("Lit") { Tint = new(0.05f, 0.05f, 0.05f) };
            floor.Material.Set("_Shine", 0.01f);
            floor.Material.Set("_Wet", wet);
        });
        await game.Frames(2);
        // Row 45 is below the middle row 60, so it looks down onto the floor. Taken with the same
        // wetness but without the effect, so that only the reflection can make the difference.
        var plain = Screen.Capture().Texel(80, 45).X;
        Add("ScreenSpaceReflections");
        await game.Frames(2);
        Assert.Equal(mirrors, Screen.Capture().Texel(80, 45).X > plain + 0.05f);
    }, offScreen);

    /// <summary>A cloud of one particle is cut through by a wall.</summary>
    [Fact]
    public void Soft_particles_melt_into_what_they_meet() => Play(async game =>
    {
        Look(Colour.Black);
        Show(new(0, 0, 5), 9, new(0.2f, 0.2f, 0.2f));
        new SceneObject("Smoke") { Position = new(0, 0, 4.9f) }.Add<ParticleEmitter>(smoke =>
        {
            smoke.Material = new("OFX/FX");
            // No rate, no speed and a point as shape leave exactly the one particle sent below,
            // standing 0.1 before the wall.
            smoke.Rate = 0;
            smoke.Speed = 0;
            smoke.StartSize = 2;
            smoke.Shape = EmitterShape.Point;
            smoke.Send(1);
        });
        await game.Frames(2);
        // Relies on SoftParticles being off so far; otherwise both readings would be alike.
        var hard = Screen.Capture().Texel(80, 60).X;
        Quality.SoftParticles = true;
        await game.Frames(1);
        // The particle must have lost at least 0.2 but not have gone dark, which also asks for a
        // hard reading of 0.4 or more.
        Assert.InRange(Screen.Capture().Texel(80, 60).X, 0.2f, hard - 0.2f);
    }, offScreen);

    /// <summary>
    /// side is half an edge: 1 gives a square of 2 by 2. The corners run clockwise as the camera
    /// sees them, which makes this the front.
    /// </summary>
    static void Show(Vector3 at, float side, Colour colour) => new SceneObject("Square") { Position = at }.Add<MeshRenderer>(renderer =>
    {
        renderer.Mesh =
            new() { Positions = [new(-side, -side), new(-side, side), new(side, side), new(side, -side)], Triangles = [0, 1, 2, 0, 2, 3] };
        renderer.Material = new("Lit") { Tint = colour };
    });
}
