/*
 * Checks what live stages produce: particle counts and speeds, mesh colours, sizes, places,
 * skinned vertices and sounds. A test shapes a record, plays it, steps the effect by hand and
 * reads the result from the particles or the drawn mesh. Settings on the effect, such as textures,
 * models and sounds, have to be made before Play, which is why those tests use Effect and not
 * Playing. Records and particles measure in tenths of a metre, scene objects in metres.
 */
using Qel;
using static Tests.Fx.FxFixtures;

namespace Tests.Fx;

/// <summary>Particles, planes, models, sounds and proxies.</summary>
public class LiveStageTests
{
    /// <summary>
    /// An interval of 100 s in a stage of 10 leaves only the burst at the start, and a life of 5 s
    /// keeps it alive through the short runs here. The caller's action comes last, so it can
    /// override both.
    /// </summary>
    static OndaraFxStage Sparks(Action<OndaraFxStage> set, float to = 10) => Record(OndaraFxStage.Particles, to: to, set: stage =>
    {
        stage.emitInterval = 100;
        stage.particleLife = 5;
        set(stage);
    });

    [Fact]
    public void No_definition_gets_more_than_four_thousand_particles_of_a_stage() => Rehearse(async _ =>
    {
        var effect = Playing(Sparks(stage => (stage.emitCount, stage.emitInterval) = (int.MaxValue, 0)));
        effect.Run(0.25f);
        // The limit must hold over eight steps, each of which is due another burst, and not only
        // for the first one.
        Assert.Equal(4000, effect.Particles().Count);
    });

    /// <summary>
    /// One burst comes with Play and the rest with steps. Eight steps of 0.125 s give 1 + 8 = 9,
    /// and half the density gives 1 + 4 = 5. Density zero leaves only the first. Steps of 0.5 s
    /// give 1 + 2 = 3, because bursts missed within a long step are not made up.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.125f, 9), InlineData(0.5f, 0.125f, 5), InlineData(0f, 0.125f, 1), InlineData(1f, 0.5f, 3)]
    public void Bursts_come_by_the_density_and_once_in_a_frame_at_most(float density, float step, int bursts) => Rehearse(async _ =>
    {
        OndaraFxEffect.ParticleDensity = density;
        var effect = Playing(Sparks(stage => (stage.emitCount, stage.emitInterval) = (5, 0.1f)));
        effect.Run(1, step);
        Assert.Equal(5 * bursts, effect.Particles().Count);
    });

    /// <summary>
    /// A speed of 100 is 10 m/s. One step of 1/60 s with damp 0.9 leaves 9. With a pull of -60, or
    /// 6 m/s² downwards, the step takes off 0.1 and the damping is left out, which gives 9.9.
    /// </summary>
    [Theory]
    [InlineData(0, 9f), InlineData(-60, 9.9f)]
    public void Particles_are_slowed_only_while_nothing_pulls_them(float pull, float speed) => Rehearse(async _ =>
    {
        var effect = Playing(Sparks(stage =>
        {
            stage.shape = 1;
            stage.speed = 100;
            stage.damp = 0.9f;
            stage.accel = Vector3.Up * pull;
        }));
        effect.Step(1 / 60f);
        Near(Vector3.Up * speed, effect.Particles()[0].Velocity);
    });

    [Fact]
    public void A_trail_is_spread_over_the_way_that_its_owner_has_come() => Rehearse(async _ =>
    {
        var owner = Rig();
        var effect = Effect(Sparks(stage =>
        {
            stage.worldSpace = true;
            stage.emitCount = 3;
            stage.emitInterval = 0;
        }));
        effect.Play(owner);
        // The owner has to move between Play and Step, since the new burst is spread between its
        // last place and its present one.
        owner.Position = Vector3.Right * 2;
        effect.Step(0.1f);
        // Play drops three particles at the start. The step adds three along the 2 m since then,
        // at 0, 10 and 20 tenths of a metre.
        Assert.Equal([0, 0, 0, 0, 10, 20], effect.Particles().Select(particle => MathF.Round(particle.Position.X)));
        // The bounds must span the whole trail, from 0 to 2 m, and not just the owner's place.
        Assert.Equal(1, effect.Drawn().Bounds.Centre.X, 0.01f);
    });

    /// <summary>
    /// The particles would live 5 s but their stage ends at 2. The values fit an even fade over its
    /// last 0.6 s: at 1.4 it has not begun, and at 1.7 there is 0.3 / 0.6 = 0.5 left.
    /// </summary>
    [Theory]
    [InlineData(1.4f, 1f), InlineData(1.7f, 0.5f)]
    public void Particles_that_play_once_fade_at_the_end_of_their_stage(float time, float alpha) => Rehearse(async _ =>
    {
        var effect = Playing(Sparks(stage => stage.additive = true, to: 2));
        effect.Step(time);
        var mesh = effect.Drawn().Mesh!;
        // Near compares vectors, so alpha and red are packed into one. Red is 1.3 times alpha in
        // this additive stage.
        Near(new(alpha, 1.3f * alpha, 0), new(mesh.Colours[0].A, mesh.Colours[0].R, 0));
        Near(new(12.8f, 12.8f, 0), mesh.Positions[2] - mesh.Positions[0]);
    });

    [Fact]
    public void Particles_behind_the_camera_are_not_built_until_it_turns() => Rehearse(async _ =>
    {
        var camera = OndaraFxEffect.RenderCamera = new SceneObject("Camera") { Position = Vector3.Forward * 20 }.Add<Camera>();
        var effect = Playing(Sparks(_ => { }));
        // The camera stands at 20 and looks on along the same axis, away from the particles at the
        // origin. The mesh is built again in Step, so turning the camera is not enough by itself.
        Assert.Equal(0, effect.Drawn().Mesh!.VertexCount);
        camera.Object.LookAt(Vector3.Zero);
        effect.Step(0.1f);
        Assert.Equal(4, effect.Drawn().Mesh!.VertexCount);
    });

    [Fact]
    public void Stages_that_are_under_way_allocate_nothing() => Rehearse(async _ =>
    {
        var body = Rig("Din", "WeaponSpine");
        var effects = new[] { Authored("FIRE_CST"), Authored("PFX_MSP2") };
        foreach (var effect in effects) effect.Play(body, loopOverride: true);
        // This run comes first so that one-time costs, such as starting the stages, fall outside
        // the measurement. Only stages already under way are held to zero.
        foreach (var effect in effects) effect.Run(2.125f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        foreach (var effect in effects) effect.Run(0.5f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });

    [Fact]
    public void A_plane_is_as_large_as_its_texture_says_and_fades_by_its_alpha() => Rehearse(async _ =>
    {
        var faint = new Colour(1, 0, 0, 0.5f);
        var record = Record(OndaraFxStage.Plane);
        record.kf1Values = [0.5f, 0.5f];
        record.kf2Times = [0, 1];
        record.kf2Colors = [faint, faint];
        var effect = Effect(record);
        effect.unitScale = 1;
        effect.definition!.sourceFile = "fxPC";
        effect.stageTextures = [Texture.FromPixels(128, 32, new Colour[128 * 32])];
        effect.Play(null);
        var plane = effect.Drawn();
        // The 128 by 32 pixels come out as 12.8 by 3.2, a tenth for each pixel at a unit scale of
        // 1.
        Near(new(12.8f, 3.2f, 1), plane.Object.LocalScale);
        Assert.Equal(new Colour(0.75f, 0, 0), plane.Overrides.Colour("_Color"));
        effect.Step(1);
        Assert.False(plane.IsActive);
    });

    /// <summary>
    /// The box is one metre high around -2.5, so its top is at -2 and the decal floats 0.1 above
    /// it. The owner's shield and the bystander are in the way and must both be passed over.
    /// </summary>
    [Fact]
    public void A_decal_lies_on_the_ground_and_on_nobody() => Rehearse(async _ =>
    {
        var ground = new SceneObject("Ground") { Position = Vector3.Down * 2.5f }.Add<BoxCollider>();
        var owner = Rig("Shield");
        owner.Child("Shield").Add<BoxCollider>();
        new SceneObject("Bystander").Add<Mover>();
        var effect = Effect(Record(OndaraFxStage.Plane, set: stage => stage.planeMode = OndaraFxStage.Decal));
        effect.Play(owner);
        Near(Vector3.Down * 1.9f, effect.Drawn().Object.Position);
        ground.DestroyNow();
        effect.Step(0.2f);
        // The ground is not looked up at every step. After 0.2 s the decal still lies where the
        // ground was, and by 0.3 s it has found none and falls back to 0.1 above its anchor.
        Near(Vector3.Down * 1.9f, effect.Drawn().Object.Position);
        effect.Step(0.1f);
        Near(Vector3.Up * 0.1f, effect.Drawn().Object.Position);
    });

    /// <summary>
    /// A model is turned half round to face as its anchor does. The record's angle is in radians,
    /// so 0.5 is 28.65 degrees. It normally tilts the model, but for the named effect it adds to
    /// the yaw: 180 + 28.65 = 208.65.
    /// </summary>
    [Theory]
    [InlineData("Trial", 0f, 0f, 180f), InlineData("Trial", 0.5f, 28.65f, 180f), InlineData("KALA_ALW", 0.5f, 0f, 208.65f)]
    public void A_model_faces_its_anchor_unless_its_record_turns_it(string name, float x, float pitch, float yaw) => Rehearse(async _ =>
    {
        var effect = Effect(Record(OndaraFxStage.Model, set: stage => stage.rot.X = x));
        effect.definition!.name = name;
        effect.Play(null);
        Near(Quaternion.FromAngles(pitch, yaw, 0) * Vector3.Forward, effect.Drawn().Object.Forward);
    });

    [Theory]
    [InlineData(1, 0), InlineData(7, 1)]
    public void A_vertex_follows_its_bone_and_the_first_one_when_that_is_missing(int bone, int lines) => Rehearse(async _ =>
    {
        var effect = Effect(Record(OndaraFxStage.Model, to: 5));
        effect.stageModels =
        [
            new()
            {
                valid = true, verts = [Vector3.Forward], uvs = [default], bi0 = [bone], bi1 = [0], bi2 = [0], bi3 = [0],
                w0 = [1], w1 = [0], w2 = [0], w3 = [0], boneNames = ["Arm", "Hand"], boneParent = [-1, 0],
                boneBind = [Matrix.Identity, Matrix.Translation(Vector3.Forward)], tabTimes = [0, 0.5f, 1], chanBone = [0],
                chanPos = [Vector3.Zero, Vector3.Up * 2, Vector3.Zero], chanRot = [Quaternion.Identity, Quaternion.Identity, Quaternion.Identity],
            },
        ];
        effect.Play(null);
        effect.Step(0);
        effect.Step(1.25f);
        // The table lasts 1 s, so 1.25 wraps to 0.25, halfway to the key at 2 up: the arm is
        // raised by 1 and the vertex goes from (0, 0, 1) to (0, 1, 1). The hand has no channel and
        // moves with its parent. Bone 7 does not exist, so the arm is used, which gives the same
        // place and costs one warning.
        Near(new(0, 1, 1), effect.Drawn().Mesh!.Positions[0]);
        Assert.Equal(lines, Warnings);
    });

    [Theory]
    [InlineData(false, false, true), InlineData(true, false, false), InlineData(true, true, true)]
    public void The_sounds_of_a_players_skill_are_heard_while_the_others_are_muted(bool muted, bool owned, bool heard) => Rehearse(async _ =>
    {
        var effect = Effect(Record(OndaraFxStage.Sound));
        OndaraFxEffect.AmbientMuted = muted;
        effect.playerOwned = owned;
        effect.stageSounds = [new("own", new short[48000])];
        effect.soundOverride = new("other", new short[48000]);
        effect.Play(null);
        // The override replaces the stage's own sound. When muted, no source is found at all,
        // rather than a silent one.
        Assert.Equal(heard ? "other" : null, effect.GetInChildren<SoundSource>()?.Clip?.Name);
    });

    [Theory]
    [InlineData(false, 1), InlineData(true, 0)]
    public void A_sound_plays_on_after_its_stage_unless_it_loops(bool loops, int left) => Rehearse(async _ =>
    {
        // The control stage keeps the effect going past 0.1 s and is not itself among the live
        // stages, so the count is the sound alone. Its 9 s also keep the loop from starting the
        // sound again before the check.
        var effect = Effect(Record(OndaraFxStage.Sound, to: 0.1f), Record(OndaraFxStage.Control, to: 9));
        effect.stageSounds = [new("long", new short[48000 * 60])];
        effect.Play(null, loopOverride: loops);
        effect.Step(0.2f);
        Assert.Equal(left, effect.LiveStages.Count);
    });

    [Fact]
    public void A_proxy_sits_on_its_bone_and_lets_its_particles_run_down() => Rehearse(async game =>
    {
        var smoke = new Template("Smoke", root => root.Add<ParticleEmitter>(emitter => (emitter.Rate, emitter.Lifetime) = (60, 1)));
        var change = new StageOverride { fxName = "Trial", mode = StageOverride.StageMode.Replace, prefab = smoke, offset = Vector3.Right };
        Resources.Add(OndaraFxStageOverrides.Path, new OndaraFxStageOverrides { stages = [change] });
        OndaraFxStageOverrides.Reload();
        var rig = Rig("Hat");
        var effect = Effect(Record(OndaraFxStage.Plane, to: 0.3f, set: stage => (stage.socket, stage.pos) = ("Hat", Vector3.One)));
        effect.Play(rig);
        await game.Seconds(0.8);
        // The stage ended at 0.3 s, but the smoke is still there while its particles live. It sits
        // at the bone's height of 1 plus the override's offset, and the record's own position is
        // not added.
        Near(new(1, 1, 0), rig.FindFirst("Smoke")!.Position);
        await game.Until(() => effect.Destroyed, seconds: 1);
    });
}
