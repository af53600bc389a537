/*
 * Checks particles, trails, world texts, instanced drawing, stages in the user interface and the
 * allocations of a still scene. The tests set up components, let game time or frames pass, and
 * compare counts, bounds or texels with values worked out from rates and positions. Look gives
 * most drawing tests a camera of orthographic size 1: on the 96 by 64 picture one unit is 32
 * texels and the origin lies at 48, 32.
 */
namespace Tests.Graphics;

public class EffectTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 96, Height = 64 };

    /// <summary>
    /// The black ground lets IsLit tell drawn from empty texels. Without a target the camera draws
    /// to the screen, where Screen.Capture finds its picture.
    /// </summary>
    static Camera Look(RenderTarget? target = null) => new SceneObject("Eye") { Position = new(0, 0, -5) }.Add<Camera>(camera =>
    {
        camera.IsOrthographic = true;
        camera.OrthographicSize = 1;
        camera.Clear = CameraClear.Colour;
        camera.Background = Colour.Black;
        camera.Target = target;
    });

    /// <summary>
    /// Adds up the three colours and leaves alpha out, since an opaque black ground would otherwise
    /// count as lit.
    /// </summary>
    static bool IsLit(Texture picture, int x, int y) => picture.Texel(x, y) is var pixel && pixel.X + pixel.Y + pixel.Z > 0.5f;

    [Fact]
    public void An_emitter_sends_at_its_rate_in_bursts_and_comes_to_an_end() => Play(async game =>
    {
        var parent = new SceneObject("Effect").Add<ParticleEmitter>(emitter =>
        {
            emitter.Duration = 1;
            emitter.Loops = false;
            emitter.Rate = 30;
            emitter.Lifetime = 0.5f;
            emitter.Bursts = [new(0.5f, 20)];
        });
        var child = new SceneObject("Child", parent.Object).Add<ParticleEmitter>(emitter =>
        {
            emitter.PlaysAtStart = false;
            emitter.Rate = 1000;
            emitter.MostParticles = 50;
            emitter.Lifetime = 10;
        });
        await game.Seconds(0.4);
        // 0.4 s at 30 a second makes 12, and none has reached its lifetime of 0.5 s yet.
        Assert.InRange(parent.Count, 11, 13);
        Assert.False(child.IsAlive);
        await game.Seconds(0.2);
        // At 0.6 s those born in the last 0.5 s are left, 0.5 * 30 = 15, and the burst at 0.5 s
        // adds 20: 35 in all.
        Assert.InRange(parent.Count, 33, 37);
        await game.Seconds(1);
        // Sending ended at 1 s and the last particle died at about 1.5 s; the clock stands at 1.6
        // s.
        Assert.False(parent.IsAlive);

        parent.Play();
        await game.Seconds(0.2);
        // Playing the parent starts the child too, although that does not play by itself. 0.2 s at
        // 1000 a second would make 200, so MostParticles cuts it to 50.
        Assert.Equal(50, child.Count);
        parent.Stop();
        // Stop reaches the child but leaves its particles, which live for 10 s; only Clear takes
        // them away.
        Assert.True(child is { IsPlaying: false, IsAlive: true });
        parent.Clear();
        Assert.False(child.IsAlive);
        parent.Play();
        parent.Simulate(0.45f);
        // Simulate moves on 0.45 s without a frame: 0.45 * 30 = 13.5, and the burst at 0.5 s is
        // not reached.
        Assert.InRange(parent.Count, 12, 15);
    });

    [Fact]
    public void Single_particles_fly_from_where_they_are_sent_and_light_ones_rise() => Play(async game =>
    {
        var emitter = new SceneObject("Dust").Add<ParticleEmitter>(emitter =>
        {
            emitter.PlaysAtStart = false;
            emitter.MovesParticles = false;
            emitter.Weight = -0.5f;
            emitter.MostParticles = 2;
        });
        // The object stands far from the sent particle, so a start reckoned from the object would
        // show up as about 100 too much in X.
        emitter.Object.Position = new(100, 0, 0);
        emitter.Send(new(1, 0, 0), new(2, 0, 0), 1.5f, 0);
        await game.Seconds(1);
        Assert.True(emitter is { IsPlaying: false, IsAlive: true });
        var far = emitter.Bounds.Min;
        // From 1 at a speed of 2 for one second: 1 + 2 * 1 = 3.
        Assert.Equal(3, far.X, 0.1f);
        // A weight of -0.5 is half of gravity turned upwards: 0.5 * 0.5 * 9.81 * 1² is about 2.45.
        Assert.Equal(2.5f, emitter.Bounds.Max.Y, 0.2f);
        emitter.Send(5);
        // One particle is still flying, so of the five asked for only one finds room under
        // MostParticles.
        Assert.Equal(2, emitter.Count);
    });

    [Fact]
    public void A_trail_follows_its_head_and_fades() => Play(async game =>
    {
        Look();
        var trail = new SceneObject("Head").Add<Trail>(trail =>
        {
            trail.Time = 0.5f;
            trail.Width = 0.3f;
            trail.Material = new("Lines");
        });
        // About ten steps, a frame each, which is why roughly ten points are expected while none
        // is older than Time.
        for (var x = 0f; x < 1; x += 0.1f)
        {
            trail.Object.Position = new(x, 0);
            await game.Frames();
        }
        Assert.InRange(trail.Count, 8, 12);
        var seen = Screen.Capture();
        // Texel 60, 32 is on the path at x of about 0.4. Texel 60, 45 is about 0.4 above it,
        // beyond the half width of 0.15.
        Assert.True(IsLit(seen, 60, 32));
        Assert.False(IsLit(seen, 60, 45));
        trail.Emits = false;
        // Longer than Time, so even the youngest point has faded.
        await game.Seconds(0.6);
        Assert.Equal(0, trail.Count);
    }, offScreen);

    [Fact]
    public void A_text_that_changes_in_every_frame_never_drives_the_others_out() => Play(async game =>
    {
        Look();
        var title = new SceneObject("Title").Add<WorldText>(text =>
        {
            text.Text = "Lord of the Lake and all its Shores";
            text.Size = 30;
        });
        await game.Frames(2);
        var filling = TextAtlas.Filling;
        for (var shade = 100; shade < 200; shade++)
        {
            // Runs from <#FF6400> to <#FFC700>: a hundred different texts with the same letters,
            // one for each frame, and the atlas must not fill up with them.
            title.Text = $"<#FF{shade:X2}00>Lord of the Lake and all its Shores";
            await game.Frames();
        }
        Assert.Equal(filling, TextAtlas.Filling);
    }, offScreen);

    [Fact]
    public void A_name_in_the_world_stands_at_its_place_and_can_be_read() => Play(async game =>
    {
        Look();
        var text = new SceneObject("Name") { Position = new(0.5f, 0.5f) }.Add<WorldText>(text => (text.Text, text.Size) = ("<b>HHH</b>", 4));
        await game.Frames(2);
        var size = text.TextSize;
        Assert.InRange(size.Y, 0.4f, 0.6f);
        Assert.InRange(size.X, 0.6f, 1.2f);
        int Lit(Func<int, int, bool> where)
        {
            // Takes a new picture at each call, so it counts what is there now. Index 100 stands
            // for x = 4, y = 1.
            var seen = Screen.Capture();
            return Enumerable.Range(0, 96 * 64).Count(i => where(i % 96, i / 96) && IsLit(seen, i % 96, i / 96));
        }
        // Thirty-two pixels to a metre; the text's middle is at 64, 48.
        var around = (int)(size.X * 16) + 2;
        Assert.True(Lit((x, y) => Math.Abs(x - 64) <= around && Math.Abs(y - 48) <= 8) > 60);
        Assert.Equal(0, Lit((x, y) => Math.Abs(x - 64) > around || Math.Abs(y - 48) > 10));
        text.Text = "";
        await game.Frames(2);
        Assert.Equal(0, Lit((_, _) => true));
    }, offScreen);

    [Fact]
    public void Many_things_are_drawn_at_once_each_in_its_colour() => Play(async game =>
    {
        Look();
        var square = new Mesh
        {
            Positions = [new(-0.1f, -0.1f), new(-0.1f, 0.1f), new(0.1f, 0.1f), new(0.1f, -0.1f)], Triangles = [0, 1, 2, 0, 2, 3],
        };
        var colours = new PropertyBlock();
        // One colour for each matrix below, in the same order: red goes to x = -0.5, texel 32, and
        // green to x = 0.5, texel 64. The squares reach only about 3 texels to each side, so 48
        // between them stays dark.
        colours.Set("_InstColor", [new(1, 0, 0, 1), new(0, 1, 0, 1)]);
        var material = new Material("Lines");
        Camera.AboutToDraw += camera => Instances.Draw(square, material,
            [Matrix.Translation(new(-0.5f, 0)), Matrix.Translation(new(0.5f, 0))], overrides: colours, only: camera);
        await game.Frames(3);
        var seen = Screen.Capture();
        Assert.Equal(new(1, 0, 0, 1), seen.Texel(32, 32));
        Assert.Equal(new(0, 1, 0, 1), seen.Texel(64, 32));
        Assert.False(IsLit(seen, 48, 32));
    }, offScreen);

    [Fact]
    public void A_stage_stands_upright_in_the_ui_and_moves_there_by_itself() => Play(async game =>
    {
        var stage = new RenderTarget(32, 32);
        // A clear ground with no alpha, so that the element's blue shows wherever the line is not.
        Look(stage).Background = default;
        var thing = new SceneObject("Thing") { Position = new(0, 0.5f) }.Add<Line>(line =>
        {
            line.Points = [new(-0.9f, 0), new(0.9f, 0)];
            line.InWorld = false;
            line.Material = new("Lines");
        });
        thing.StartWidth = 0.6f;
        thing.EndWidth = 0.6f;
        var panel = new Panel { Scaling = PanelScaling.Constant };
        panel.Root.Add(new Element { Style = { Width = 64, Height = 64, BackgroundColour = Colour.Parse("#0000FF"), BackgroundImage = stage } });
        await game.Frames(3);
        var seen = Screen.Capture();
        // The stage is shown at twice its size with its middle at 32, 32, so y = 0.5 comes to row
        // 48. An upside-down stage would put the line at row 16.
        Assert.Equal(new(1, 1, 1, 1), seen.Texel(32, 48));
        Assert.Equal(new(0, 0, 1, 1), seen.Texel(32, 16));
        thing.Object.Position = new(0, -0.5f);
        // Nobody tells the panel about the move; it has to show the stage's new picture by itself.
        await game.Frames(2);
        Assert.Equal(new(1, 1, 1, 1), Screen.Capture().Texel(32, 16));
    }, offScreen);

    [Fact]
    public void A_still_picture_of_everything_allocates_nothing() => Play(async game =>
    {
        Sky.Material = new("Sky");
        new SceneObject("Eye") { Position = new(0, 2, -5) }.Add<Camera>();
        new SceneObject("Lake").Add<Water>();
        new SceneObject("Lamp") { Position = new(0, 1, 0) }.Add<Light>().Add<Glow>().Add<Flame>().Add<ParticleEmitter>().Add<GroundMark>();
        new SceneObject("Name") { Position = new(0, 2, 0) }.Add<WorldText>(text => text.Text = "Anjali");
        new SceneObject("Trail").Add<Trail>(trail => trail.Material = new("Lines"));
        // A flat square that serves both renderers. The skinned one needs the weights, which tie
        // all four corners to bone 0, and the one bind pose that goes with it.
        var cube = new Mesh
        {
            Positions = [new(-1, 0), new(-1, 1), new(1, 1), new(1, 0)], Triangles = [0, 1, 2, 0, 2, 3],
            Weights = [new(0, 1), new(0, 1), new(0, 1), new(0, 1)], BindPoses = [Matrix.Identity],
        };
        new SceneObject("Wall").Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (cube, new("Lit")));
        var body = new SceneObject("Body");
        body.Add<SkinRenderer>(renderer =>
        {
            renderer.Mesh = cube;
            renderer.Material = new("Lit");
            renderer.Bones = [body];
        });
        await game.Frames(3);
        Assert.Equal(Silk.NET.OpenGL.GLEnum.NoError, Gpu.Gl.GetError());
        // Time for trails, particles and whatever grows at the start to settle before anything is
        // measured.
        await game.Seconds(6);
        // The test's own waiting allocates a little, so the frames run without it.
        var least = long.MaxValue;
        for (var i = 0; i < 5; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 10; frame++) Engine.Frame();
            // The least of five rounds counts, so a single late allocation does not fail the test,
            // while one that comes back in each round does.
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }, offScreen);
}
