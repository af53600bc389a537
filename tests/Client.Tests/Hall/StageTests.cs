/*
 * Runs the character stage, its cameras and its preview helpers in a bare game without a server.
 * Tests enter through Alone, and those about the stage itself build one with BuildStage, hand
 * entries or a preview body to its manager, let frames pass and then read anchors, models and
 * clips. Time matters throughout: many checks hold only inside a window of game seconds, so the
 * waits between steps are part of what is tested.
 */
using Qel;
using Selvane;

namespace Tests.Halls;

/// <summary>The stage and its cameras, without any server.</summary>
public class StageTests
{
    /// <summary>
    /// The view is 1600 by 800, twice as wide as it is high. The fitted distances expected below
    /// depend on that ratio, so changing the size changes them too.
    /// </summary>
    static void Alone(Func<Game, Task> body) =>
        Play(body, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null, Width = 1600, Height = 800 });

    /// <summary>
    /// Builds the pedestals, the camera and the manager before the stage itself, so that all of
    /// them exist when the stage is added. The place of a pedestal in the list becomes its
    /// slotIndex. The set callback runs after stageCamera is assigned and may therefore override
    /// it. Tests read stage.manager without ever assigning it: the stage finds the manager on its
    /// own.
    /// </summary>
    static QelCharacterStage BuildStage(Action<QelCharacterStage> set, params (float X, float Turn, QelStageSlotKind Kind)[] pedestals) =>
        SceneObject.Build("Stage", root =>
        {
            foreach (var (index, (x, turn, kind)) in pedestals.Index())
            {
                var place = root.Child($"Pedestal {index}");
                place.SetLocalPlace(new(x, 0, 0), Quaternion.About(Vector3.Up, turn));
                place.Add<QelCharacterStageAnchor>(anchor => (anchor.kind, anchor.slotIndex) = (kind, index));
            }
            var camera = root.Child("Camera").Add<Camera>(eye => eye.FieldOfView = 90);
            root.Add<CharacterSelectionCreationManager>(manager => manager.spawnPosition = root.Child("Spawn"));
            root.Add<QelCharacterStage>(stage =>
            {
                stage.stageCamera = camera;
                set(stage);
            });
        }).Get<QelCharacterStage>()!;

    static CharacterEntry Entry(string model) => new(new Dictionary<string, EncodedValue> { ["model"] = model });

    /// <summary>
    /// A row without width still keeps the camera 24 away. With pedestals at -50 and 50 the fit
    /// needs 34.81, which a farthest of 30 cuts down to 30, while a farthest of 0 sets no limit.
    /// The last case turns the second pedestal the opposite way: the two directions cancel out, yet
    /// the camera must stay on the same side at the same distance.
    /// </summary>
    [Theory]
    [InlineData(0, 180, 0, 24)]
    [InlineData(50, 180, 0, 34.81f)]
    [InlineData(50, 180, 30, 30)]
    [InlineData(50, 0, 0, 34.81f)]
    public void The_fitted_view_backs_off_until_the_row_fits(float half, float secondTurn, float farthest, float distance) => Alone(_ =>
    {
        var stage = BuildStage(
            stage =>
            {
                stage.overviewMode = OverviewMode.SolveToFitAll;
                stage.maxOverviewDistance = farthest;
            },
            (-half, 180, QelStageSlotKind.Character), (half, secondTurn, QelStageSlotKind.Create));
        Assert.Equal(0, Vector3.Distance(new(0, 5.5f, -distance), stage.OverviewPosition), 0.01f);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_roster_that_is_too_long_is_shown_as_far_as_there_is_room() => Alone(async game =>
    {
        game.Expect("3 characters on the account but only 2 character pedestal(s) — 1 will not be shown.");
        game.Expect("a character could not be built on pedestal 0");
        Resources.Add("Broken", new Template("Broken", _ => throw new InvalidDataException()));
        var stage = BuildStage(_ => { }, (0, 0, QelStageSlotKind.Character), (9, 0, QelStageSlotKind.Character));
        // Three entries meet two pedestals, and the first entry throws while it is built. The
        // broken one still counts as occupying its pedestal, hence OccupiedCount 2, but it must
        // leave no half-built children there and must not keep the second model from appearing.
        stage.manager!.characterEntries = [Entry("Broken"), Entry("ExampleCharacter"), Entry("ExampleCharacter")];
        await game.Frames(5);
        Assert.Equal((2, true), (stage.OccupiedCount, stage.IsRosterFull));
        Assert.Empty(stage.Anchors[0].Object.Children);
        Assert.NotNull(stage.ModelOn(stage.Anchors[1]));
    });

    [Fact]
    public void A_picked_person_sits_down_and_stands_up_again_and_a_creature_strikes_once() => Alone(async game =>
    {
        static Clip Named(string name) => Resources.Load<Clip>("Clips/" + name)!;
        Resources.Add("Beast", new Template("Beast", root =>
        {
            root.Add<MeshRenderer>();
            // The creature's clips are checked by index: 0 is Run, 1 is Std and 2 is Atk01. The
            // strike lasts 0.3 s, so after 0.5 s the player must have gone from 2 without loop to
            // 1 with loop.
            root.Add<VATPlayer>(beast => beast.clips = [new("Run", 0, 9, 0.3f), new("Std", 9, 9, 0.3f), new("Atk01", 18, 9, 0.3f)]);
        }));
        var stage = BuildStage(
            stage =>
            {
                stage.devaSitDown = Named("SitDown");
                stage.devaSit = Named("Sit");
                stage.devaStandup = Named("StandUp");
            },
            (0, 0, QelStageSlotKind.Character), (9, 0, QelStageSlotKind.Character));
        stage.manager!.characterEntries = [Entry("ExampleCharacter"), Entry("Beast")];
        await game.Frames(5);

        var mixer = stage.ModelOn(stage.Anchors[0])!.GetInChildren<ClipMixer>()!;
        stage.Focus(stage.Anchors[0], instant: true);
        // Read without a frame in between, so Focus has to change the clip before it returns. Sit
        // follows by itself once SitDown has run out, and the way back goes through StandUp to
        // Stand in the same manner.
        Assert.Equal(Named("SitDown"), mixer.Current!.Clip);
        await game.Until(() => mixer.Current.Clip == Named("Sit"), seconds: 4);
        stage.GoToOverview();
        Assert.Equal(Named("StandUp"), mixer.Current.Clip);
        await game.Until(() => mixer.Current.Clip == Named("Stand"), seconds: 4);

        stage.Focus(stage.Anchors[1], instant: true);
        var creature = stage.ModelOn(stage.Anchors[1])!.Get<VATPlayer>()!;
        Assert.Equal((2, false), (creature.currentClip, creature.loop));
        await game.Seconds(0.5);
        Assert.Equal((1, true), (creature.currentClip, creature.loop));
    });

    [Fact]
    public void The_lens_follows_the_head_and_lets_go_unless_it_is_held() => Alone(async game =>
    {
        var stage = BuildStage(_ => { }, (0, 0, QelStageSlotKind.Create));
        var anchor = stage.CreatePedestal!;
        // The trim is written as deva and the tribe as Deva, so the two differ in case. The Nudge
        // below comes before there is a body, which makes 8.5 and 11.3 the values for a head of
        // unknown height.
        var lens = stage.Add<QelVisageLensUI>(lens => lens.trims = [new("deva", 2)]);
        lens.tribeName = "Deva";
        lens.Nudge();
        Assert.Equal((8.5f, 11.3f), (anchor.focusDistance, anchor.focusLookHeight));

        var body = Looks.MakePreview("ExampleCharacter", anchor.Object).Object;
        await game.Frames(2);
        // Claiming a reference twice as high as the real head halves the distance, from 8.5 to
        // 4.25. No new Nudge is needed for this: the lens picks up the preview body while it is
        // still in effect.
        lens.referenceHeadHeight = 2 * body.GetInChildren<Skeleton>()![BodyBone.Head]!.Position.Y;
        stage.manager!.SetPreviewCharacter(body);
        await game.Seconds(0.3);
        Assert.Equal(4.25f, anchor.focusDistance, 0.05f);
        await game.Seconds(3.3);
        Assert.Equal(25, anchor.focusDistance);

        // Unheld, the lens had let go within about 3.6 s and given the anchor back its distance of
        // 25. Held, it must still be in place after 4 s, and releasing it restores the 25 at once,
        // without a frame.
        lens.SetHeld(true);
        lens.Nudge();
        await game.Seconds(4);
        Assert.Equal(-2, anchor.focusLateralOffset, 0.05f);
        lens.SetHeld(false);
        Assert.Equal(25, anchor.focusDistance);
    });

    [Fact]
    public void A_drag_turns_the_preview_and_pauses_its_spin() => Alone(async game =>
    {
        var preview = new SceneObject("Preview");
        var rotator = preview.Add<CharacterPreviewRotator>(rotator => rotator.smoothness = 0);
        await game.Point(InputKind.PointerDown, new(300, 300));
        // The speed is set once the press is down, so it adds nothing to the angle before the
        // drag. Moving 100 to the right turns the preview by -40 degrees, which reads as 320, and
        // with smoothness 0 no easing blurs that number.
        rotator.autoRotateSpeed = 20;
        await game.Point(InputKind.PointerMove, new(400, 300));
        await game.Point(InputKind.PointerUp, new(400, 300));
        await game.Seconds(1.2);
        Assert.Equal(320, preview.Angles.Y, 0.1f);
        await game.Seconds(1.3);
        // By now 2.5 s have passed since the release. At 20 degrees a second the step from 320 to
        // 340 takes 1 s, so the spin must have rested for about 1.5 s.
        Assert.Equal(340, preview.Angles.Y, 3f);
    });

    [Fact]
    public void The_herald_has_one_set_that_no_other_camera_sees() => Alone(_ =>
    {
        var other = new SceneObject("Camera").Add<Camera>();
        var portrait = new SceneObject("Portrait").Add<QelHeraldPortraitUI>();
        // Without a prefab there is nothing to show and Show gives null. After that, hiding and
        // showing again must reuse the same picture and the same set instead of building a second
        // one.
        Assert.Null(portrait.Show());

        portrait.heraldPrefab = new("Herald", root => root.Add<SphereCollider>());
        var picture = portrait.Show();
        portrait.Hide();
        Assert.Same(picture, portrait.Show());
        var set = Assert.Single(Scenes.Everything, thing => thing.Name == "Qel_HeraldStage");
        Assert.Same(picture, set.GetInChildren<Camera>()!.Target);
        Assert.False(Layers.Contains(other.Mask, portrait.stageLayer) || set.GetInChildren<SphereCollider>(inactive: true)!.Enabled);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_path_finds_its_emblem_in_any_spelling() => Alone(_ =>
    {
        var lotus = Resources.Load<Picture>("kit/lotus");
        Assert.All(["Banar", " SAMABAT ", "vuded", "Abikara"], job => Assert.NotSame(lotus, QelJobIcons.Background(job, lotus)));
        // A job that looks like a path must give the fallback, not the picture which that path
        // would reach.
        Assert.Same(lotus, QelJobIcons.Background("../kit/seal", lotus));
        return Task.CompletedTask;
    });
}
