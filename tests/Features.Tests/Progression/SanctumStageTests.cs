/*
 * Tests the rig that films a seated copy of the player for the sanctum. Most tests use WithAProbe,
 * which supplies a body through the static ProbeSource and needs no world; the last two run in the
 * world to check equipment and cleanup. Open makes the clone, fits it and hides the source's
 * renderers, and closing or disabling the rig undoes this. AssertFramed measures the rendered
 * picture, so it judges what is seen and not the transforms.
 */
using Diya.Art;
using Qel;
using Selvane;

namespace Tests.Progression;

public class SanctumStageTests
{
    /// <summary>
    /// Fixes the multiplier at 1, so the expected rows and columns do not depend on its default.
    /// </summary>
    static QelSanctumStageRig NewRig() => new SceneObject("Sanctum").Add<QelSanctumStageRig>(rig => rig.figureScaleMultiplier = 1);

    /// <summary>
    /// Single demands exactly one active clone, so a replaced one must be inactive even while it
    /// still awaits its removal.
    /// </summary>
    static SceneObject CloneOf(QelSanctumStageRig rig) =>
        rig.Object.Children.Single(child => child is { Name: "QelSanctumStageClone", Active: true });

    static Clip ClipNamed(string name) => Resources.Load<Clip>("Clips/" + name)!;

    /// <summary>A person without a world, who is put on the stage in the player's place.</summary>
    static void WithAProbe(Func<Game, QelSanctumStageRig, SceneObject, Task> test) => Play(game =>
    {
        var body = Looks.MakePreview("Characters/Deva/Woman/Guard", new SceneObject("Probe")).Object;
        QelSanctumStageRig.ProbeSource = () => body;
        var rig = NewRig();
        rig.devaSit = ClipNamed("Sit");
        rig.devaSitDown = ClipNamed("SitDown");
        return test(game, rig, body);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    /// <summary>
    /// Measures soles, crown and middle in rows and columns of the view. The tolerances leave room
    /// for the small movements of a living pose.
    /// </summary>
    static void AssertFramed(QelSanctumStageRig rig)
    {
        var body = Assert.NotNull(rig.MeasureBody());
        Assert.Equal(rig.groundRowFromBottom, body.SoleRow, tolerance: 40);
        Assert.Equal(rig.BodyTopRow, body.CrownRow, tolerance: 40);
        Assert.Equal(QelSanctumStageRig.VIEW_W / 2, body.MidCol, tolerance: 20);
    }

    /// <summary>
    /// Without a hint the rows are 8/9 of the screen's height, so 1440 gives 1280, and a screen
    /// without width falls back to 1280. A hint sets the rows itself, but 5000 is held at 2040.
    /// Columns are 1.05 times the rows.
    /// </summary>
    [Theory]
    [InlineData(0, 2960, 1440, 1344, 1280)]
    [InlineData(0, 1480, 720, 672, 640)]
    [InlineData(0, 2400, 1080, 1008, 960)]
    [InlineData(0, 0, 1080, 1344, 1280)]
    [InlineData(1000, 1280, 720, 1050, 1000)]
    [InlineData(100, 1280, 720, 672, 640)]
    [InlineData(5000, 1280, 720, 2142, 2040)]
    public void The_picture_is_as_large_as_it_is_shown(int hint, int width, int height, int columns, int rows) =>
        Assert.Equal((columns, rows), QelSanctumStageRig.TextureSize(hint, width, height));

    [Fact]
    public void The_camera_looks_so_that_the_floor_falls_on_its_line()
    {
        var rig = new QelSanctumStageRig();
        Assert.Equal(0.836f, rig.SolveFocusHeight(), tolerance: 0.001f);
        Assert.Equal(612.2f, rig.PixelsPerMetre, tolerance: 0.1f);
        Assert.Equal(0.2641f, rig.FloorEllipseRatio, tolerance: 0.0002f);
    }

    /// <summary>
    /// A picture of 32 by 32 is reported in view units, 42 to a column and 40 to a row. Alpha 79 is
    /// ignored and 80 counts. The middle is 357, the centre of column 8 where nearly all pixels
    /// lie, and not 609, halfway between the edges.
    /// </summary>
    [Fact]
    public void A_silhouette_is_what_is_solid_enough_and_its_middle_is_where_its_mass_is()
    {
        const int Side = 32;
        var pixels = new byte[Side * Side * 4];
        void Draw(int x, int y, byte alpha) => pixels[(y * Side + x) * 4 + 3] = alpha;
        Draw(0, 0, 79);
        for (var y = 9; y < Side; y++) Draw(8, y, 80);
        // The 23 solid pixels in one column are not enough for a silhouette; the next one makes it
        // count.
        Assert.Null(QelSanctumStageRig.Silhouette.Of(pixels, Side, Side));
        Draw(20, 4, 255);
        Assert.Equal(new(Lo: 160, Hi: 1280, Left: 336, Right: 882, Mid: 357, TouchTop: true, TouchSide: false),
            QelSanctumStageRig.Silhouette.Of(pixels, Side, Side));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.03f)]
    [InlineData(17)]
    public void A_body_of_any_size_is_framed_from_the_first_picture_and_does_not_jump(float scale) => WithAProbe(async (game, rig, body) =>
    {
        body.LocalScale = Vector3.One * scale;
        rig.playSitDownTransition = true;
        rig.Open();
        // Checked before a frame has passed, although the figure has yet to sit down. The scale
        // must already suit the seated pose, since it may not change later.
        AssertFramed(rig);
        var first = CloneOf(rig).LocalScale;
        await game.Seconds(2);
        AssertFramed(rig);
        Assert.Equal(first, CloneOf(rig).LocalScale);
        // Y grows upwards here, so the helmet has to lie above the belt by more than 0.4.
        Assert.True(rig.TryProjectSlot("Helmet", out var helmet) & rig.TryProjectSlot("Belt", out var belt) && helmet.Y > belt.Y + 0.4f);
    });

    [Fact]
    public void A_figure_that_was_resized_behind_its_back_is_fitted_once_more() => WithAProbe(async (game, rig, _) =>
    {
        rig.Open();
        // Changes the clone directly. The rig gets no call and must notice the wrong size by
        // itself.
        CloneOf(rig).LocalScale *= 0.7f;
        await game.Seconds(2);
        AssertFramed(rig);
        CloneOf(rig).LocalScale *= 0.9f;
        // This second change is corrected on request. The fit is eased, so the picture is right
        // only after a short wait.
        Assert.True(rig.BodyFit("test", ease: true, quiet: true));
        await game.Seconds(0.4);
        AssertFramed(rig);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_figure_that_is_made_to_stand_sits_down_again(bool hasMixer) => WithAProbe(async (game, rig, body) =>
    {
        // Without a mixer on the body the rig has to animate through the Animator, which is why a
        // state table is added next.
        if (!hasMixer) body.Get<ClipMixer>()!.DestroyNow();
        body.Add<Animator>().Table = Resources.Load<StateTable>("Animation/person");
        rig.Open();
        await game.Seconds(2);
        Assert.Equal(hasMixer, rig.UsesClipMixer);
        // Plays another clip behind the rig's back; the framing is right again only if the figure
        // returns to its seat in time.
        if (hasMixer) CloneOf(rig).Get<ClipMixer>()!.Play(ClipNamed("Stand"));
        else CloneOf(rig).Get<Animator>()!.Play("Locomotion");
        await game.Seconds(1.2);
        AssertFramed(rig);
    });

    [Fact]
    public void A_seated_clip_that_does_not_loop_hovers_about_its_end() => WithAProbe(async (game, rig, _) =>
    {
        var sit = rig.devaSit = ClipNamed("Sit").Looping(false);
        rig.Open();
        await game.Frames(3);
        var state = CloneOf(rig).Get<ClipMixer>()!.Current!;
        // At the end of the clip the playback turns back and forth instead of freezing. For a clip
        // of 2 seconds the time stays between 1.76 and 2.04.
        foreach (var speed in new[] { -1, 1, -1 })
        {
            await game.Until(() => state.Speed == speed, seconds: 2);
            Assert.InRange(state.Time, 0.88f * sit.Length, 1.02f * sit.Length);
        }
    });

    [Fact]
    public void A_highlight_that_is_cut_short_gives_its_colours_back() => WithAProbe(async (game, rig, _) =>
    {
        rig.Open();
        // A piece counts as lit while it overrides its base colour, so an override left behind
        // would show up here.
        string[] Lit() =>
            [.. CloneOf(rig).GetAllInChildren<Renderer>().Where(piece => piece.Overrides.Has("_BaseColor")).Select(piece => piece.Name)];
        Assert.True(rig.HighlightSlot("Chest"));
        await game.Seconds(0.5);
        Assert.Contains("Torso_Guard", Lit());
        // Nothing can be lit for an unarmed figure's hands or for an empty name, and the call says
        // so by returning false.
        Assert.False(rig.HighlightSlot("Weapon") || rig.HighlightSlot("Shield") || rig.HighlightSlot(""));
        // Starts while the chest still glows. Only the feet may be lit afterwards, so the chest
        // must give its colour back at once.
        Assert.True(rig.HighlightSlot("Greaves"));
        Assert.StartsWith("Feet", Assert.Single(Lit()));
        await game.Seconds(1.2);
        Assert.Empty(Lit());
    });

    [Fact]
    public void Without_a_body_that_can_be_animated_the_stage_stays_closed() => WithAProbe((_, rig, _) =>
    {
        // No body, a body without anything to animate, and a source that throws must all end
        // alike: no picture, no projection and no exception.
        foreach (var source in new Func<SceneObject?>[] { () => null, () => new("Stone"), () => throw new InvalidOperationException() })
        {
            QelSanctumStageRig.ProbeSource = source;
            rig.Open();
            Assert.Equal((false, null, false), (rig.IsLive, rig.Texture, rig.TryProjectSlot("Chest", out Vector2 _)));
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void The_figure_outlasts_a_character_that_vanishes() => WithAProbe(async (game, rig, body) =>
    {
        // Gives the body materials of its own before the clone is made. The clone's materials must
        // still exist once the body is gone.
        foreach (var piece in body.GetAllInChildren<Renderer>()) piece.OwnMaterial();
        rig.Open();
        body.DestroyNow();
        await game.Seconds(1);
        Assert.All(CloneOf(rig).GetAllInChildren<SkinRenderer>(), skin => Assert.True(skin.Material.Exists()));
        rig.Close();
    });

    [Fact]
    public void Only_body_and_clothes_come_along_and_fifty_openings_leave_nothing_behind() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Arm(visit.Player, ("One Hand Sword", "Sword"), ("Shield", "Shield"));
        await visit.SetOwn(Visit.Wearing("Helmet", "Turban"), Visit.Wearing("Wings", "Wings"), Visit.Wearing("Pet", "NightCub"));
        foreach (var effect in new[] { "Mind Ward", "Lulled", "Haloed" }) await visit.Try($"effect {effect}");
        await visit.Game.Seconds(1);
        var rig = NewRig();
        var body = visit.Player.SceneObject!;
        // Remembers only what is visible now, because closing the stage has to bring back exactly
        // these renderers.
        var shown = body.GetAllInChildren<Renderer>().FindAll(renderer => renderer.Enabled);
        var cameras = Camera.All.Count;

        // Opens again and again without closing, so each opening has to clear away the one before
        // it.
        for (var i = 0; i < 50; i++) rig.Open();
        var clone = CloneOf(rig);
        Assert.DoesNotContain(shown, renderer => renderer.Enabled);
        // The turban is the one rigid piece allowed; sword, shield and the effects must not come
        // along.
        Assert.Equal("Hat", Assert.Single(clone.GetAllInChildren<Renderer>(), renderer => renderer is not SkinRenderer).Object.Parent!.Name);
        Assert.DoesNotContain(clone.GetAllInChildren<Component>(inactive: true), part => part is SelvaneNode or Collider or Mover or GroundShadow);

        rig.Enabled = false;
        Assert.All(shown, renderer => Assert.True(renderer.Enabled));
        // Removal takes effect only after a frame or so, so clones and cameras are counted after
        // this wait.
        await visit.Game.Frames(2);
        Assert.Equal((0, cameras), (rig.Object.Children.Count, Camera.All.Count));
    });

    [Fact]
    public void The_figure_puts_on_what_the_player_does() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSanctum();
        var rig = QelChakraWindow.Instance!.Get<QelSanctumStageRig>()!;
        Assert.DoesNotContain(CloneOf(rig).GetAllInChildren<Renderer>(), static renderer => renderer is not SkinRenderer);
        // Changes the clothes while the stage is open. The clone must follow without another call
        // to Open.
        await visit.SetOwn(Visit.Wearing("Helmet", "Turban"));
        await visit.Game.Seconds(0.2);
        Assert.Contains(CloneOf(rig).GetAllInChildren<Renderer>(), static renderer => renderer is not SkinRenderer);
        // The page must show the rig's present texture, also if the new clothes led to a new one.
        Assert.Equal(rig.Texture, visit.Sanctum.Need("StageView").Style.BackgroundImage);
    });
}
