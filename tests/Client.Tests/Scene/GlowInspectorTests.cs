/*
 * Builds a small lawn, lets the inspector make a run on F12 and checks what the run leaves on disk
 * and in the scene. OnTheLawn sets the stage and hands the test the game, the inspector and the
 * grass material; Looks turns whatever a run might alter into one string, taken before and after.
 * The last test needs no game and feeds hand-painted pixels straight to GlowScore.
 */
using Qel;

namespace Tests.Scene;

/// <summary>The diagnostic that hunts a white glow.</summary>
public class GlowInspectorTests
{
    /// <summary>A lawn of map material, some of it cut out and blown by the wind, under a sky.</summary>
    static void OnTheLawn(Func<Game, OndaraGlowInspector, Material, Task> body) => Play(async game =>
    {
        new SceneObject("Eye") { Position = new(0, 0, -3) }.Add<Camera>();
        var grass = new Material("Ondara/Plant") { Name = "Grass Cutout", Tint = new(0.2f, 0.6f, 0.1f) };
        grass.Set("_WindStrength", 0.07f);
        var calm = new Material("Ondara/Plant") { Name = "Moss cutout" };
        // Only the grass has its wind on. The moss keeps it off, so a run that ended by switching
        // the keyword on everywhere would show in Looks.
        grass.SetKeyword("_WIND_ON", true);
        Sky.Material = new("Sky");
        Shader.Globals.Set("_OndaraDirLight", 0.4f);
        var blade = new Mesh { Positions = [new(0, 0), new(0, 1), new(1, 0)], Triangles = [0, 1, 2] };
        foreach (var material in (Material[])[grass, calm, new("Lit")])
            new SceneObject(material.Name).Add<MeshRenderer>(lawn => (lawn.Mesh, lawn.Material) = (blade, material));
        await game.Frames(3);
        await game.Until(static () => Screen.IsComplete);
        await body(game, new SceneObject("~OndaraGlowInspector").Add<OndaraGlowInspector>(), grass);
    }, new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 64, DataFolder = Directory.CreateTempSubdirectory("qel-test-").FullName });

    /// <summary>
    /// Two equal strings mean the scene was put back. The two Has calls ask for values that the
    /// lawn never sets, so one that was added and left behind shows up as well as one that was
    /// changed.
    /// </summary>
    static string Looks(Material grass) =>
        string.Join(' ', Scenes.FindComponents<MeshRenderer>().Select(static lawn => (lawn.Enabled, lawn.ForcedOff)))
        + (grass.Tint, grass.Float("_WindStrength"), grass.Properties.Has("_WindSpeed"), grass.HasKeyword("_WIND_ON"), Sky.Material?.Name)
        + Scenes.FindComponents<MeshRenderer>()[1].Material!.HasKeyword("_WIND_ON")
        + Shader.Globals.Float("_OndaraDirLight") + Shader.Globals.Has("_OndaraDayNight");

    [Fact]
    public void It_leaves_nine_pictures_and_a_report_and_the_scene_as_it_was() => OnTheLawn(async (game, inspector, grass) =>
    {
        var before = Looks(grass);
        await game.Press(Key.F12);
        // The second press comes while the first run may still be going and must not start
        // another, or the single report expected below would be two.
        await game.Press(Key.F12);
        await game.Until(() => !inspector.busy);
        Assert.Equal(before, Looks(grass));
        // The first six characters of a name are cut off, so only the part from the underscore on
        // is compared.
        string[] files = [.. Directory.GetFiles(OndaraGlowInspector.Dir).Select(static file => Path.GetFileName(file)[6..]).Order()];
        Assert.Equal("_1_all.png _2_no_map_cutout.png _3_no_particles.png _4_map_only.png _5_no_highlight.png _6_no_instanced.png _7_props_only.png "
            + "_8_wind_keyword_off.png _9_wind_strength_zero.png _glow.txt", string.Join(' ', files));
        var report = File.ReadAllText(Directory.GetFiles(OndaraGlowInspector.Dir, "*.txt").Single());
        // The two names spell "Cutout" and "cutout", and both count; the third material, named
        // neither way, does not.
        Assert.Contains("map cutout renderers hidden: 2", report);
        Assert.Contains("cutout materials found: 2", report);
    });

    [Fact]
    public void A_run_that_breaks_off_leaves_the_scene_as_it_was_and_the_key_alive() => OnTheLawn(async (game, inspector, grass) =>
    {
        var before = Looks(grass);
        // With a file at the folder's path the run cannot write its pictures there.
        File.WriteAllText(OndaraGlowInspector.Dir, "a file where the folder should be");
        await game.Press(Key.F12);
        await game.Frames(2);
        Assert.True(inspector.busy);
        // Switching the object off has to restore the scene by itself, with no frame in between.
        // After that a new press must come to an end again, though the file is still in the way.
        inspector.Object.Active = false;
        Assert.Equal(before, Looks(grass));
        inspector.Object.Active = true;
        await game.Press(Key.F12);
        await game.Until(() => !inspector.busy);
        Assert.Equal(before, Looks(grass));
    });

    /// <summary>
    /// The first row counts. Each other row spoils one thing: the dark pixel is only one step away,
    /// or 12 is not dark enough, or 249 is not light enough.
    /// </summary>
    [Theory]
    [InlineData(255, 2, 11, true)]
    [InlineData(255, 1, 11, false)]
    [InlineData(255, 2, 12, false)]
    [InlineData(249, 2, 0, false)]
    public void White_counts_where_it_touches_black_two_pixels_away(byte light, int away, byte dark, bool counts)
    {
        // One sample in the middle of nine by nine pixels.
        var pixels = Enumerable.Repeat((byte)128, 9 * 9 * 4).ToArray();
        void Paint(int x, int y, byte grey) => pixels.AsSpan((y * 9 + x) * 4, 3).Fill(grey);
        Paint(4, 4, light);
        // The dark pixel lies on the diagonal: with away at 2 it is (6, 2), which starts at byte
        // (2 * 9 + 6) * 4 = 96. Alpha stays at 128.
        Paint(4 + away, 4 - away, dark);
        Assert.Equal(counts ? 100 : 0, GlowScore.Of(Texture.FromPixels(9, 9, pixels)));
    }
}
