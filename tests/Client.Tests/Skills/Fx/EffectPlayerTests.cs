/*
 * Checks the timeline of an effect: when its stages start, loop, wait for a parent, are muted or
 * replaced, and when the effect's object is destroyed. Most tests build records with the fixtures,
 * call Play, and move time on with Step or Run, so that stage times are exact. Destruction and
 * changes to the scene need frames of the running game, so those tests await the game as well.
 * Overrides are read from a shared table, which a test must add and reload before it plays.
 */
using Qel;
using static Qel.OndaraFxStage;
using static Tests.Fx.FxFixtures;
using Mode = Qel.StageOverride.StageMode;

namespace Tests.Fx;

/// <summary>When stages start and end, and when the effect goes.</summary>
public class EffectPlayerTests
{
    const int Flat = OndaraFxStage.Plane;

    /// <summary>
    /// Key times are fractions of the period. With a period of 2, time 0.5 is phase 0.25, halfway
    /// up from 0 to 2, which gives 1. Time 2.5 wraps to the same phase, 2 wraps to the first key,
    /// and -1 wraps forward to phase 0.5, the peak.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1f), InlineData(2.5f, 1f), InlineData(2f, 0f), InlineData(1.5f, 1f), InlineData(-1f, 2f)]
    public void A_curve_repeats_with_its_period(float time, float expected)
    {
        Assert.True(OndaraFxCurve.EvalFloat([0, 0.5f, 1], [0, 2, 0], time, period: 2, out var value));
        Assert.Equal(expected, value, 0.0001f);
    }

    /// <summary>
    /// Time 0.2 over a period of 2 is phase 0.1, which lies before the first key at 0.2. The second
    /// case takes its period from a stage that ends before it starts. The third has a single key,
    /// which is no curve even at its own time, and the colour handed out is then white.
    /// </summary>
    [Fact]
    public void A_curve_has_no_value_outside_its_keys_or_without_a_period()
    {
        Assert.False(OndaraFxCurve.EvalFloat([0.2f, 1], [1, 1], 0.2f, period: 2, out _));
        Assert.False(OndaraFxCurve.EvalFloat([0, 1], [1, 1], 0, Record(Flat, from: 0.5f, to: 0.3f).Period, out _));
        Assert.False(OndaraFxCurve.EvalColor([0], [Colour.Black], 0, period: 1, out var colour));
        Assert.Equal(Colour.White, colour);
    }

    [Fact]
    public void An_effect_ends_with_its_last_stage_and_goes_when_its_particles_have_died() => Rehearse(async game =>
    {
        var effect = Playing(Record(Flat, to: 1.2f), Record(OndaraFxStage.Particles, to: 2));
        // This makes 63 steps of 1/32 s, which a float adds without error, so the next step lands
        // on 2 exactly.
        effect.Run(2 - 1 / 32f);
        Assert.True(effect.IsPlaying);
        effect.Run(1 / 32f);
        Assert.False(effect.IsPlaying);
        await game.Frames(2);
        // The effect has stopped playing, but its object stays while particles are alive and goes
        // about a second later at most.
        Assert.False(effect.Destroyed);
        await game.Until(() => effect.Destroyed, seconds: 1.1);
    });

    [Fact]
    public void A_loop_starts_its_stages_again_at_their_place_in_time() => Rehearse(async _ =>
    {
        var effect = Effect(Record(Flat, from: 0.1f, to: 2));
        effect.Play(null, loopOverride: true);
        effect.Step(1);
        var first = Assert.Single(effect.LiveStages);
        effect.Step(1.3f);
        Assert.True(first.Ended);
        // 2.3 s have passed in a cycle of 2 s, so the new cycle is 0.3 s old. The stage starts at
        // 0.1, which makes its own time 0.2.
        Assert.Equal(0.2f, Assert.Single(effect.LiveStages).StageTime(effect.ElapsedTime), 0.001f);
    });

    [Fact]
    public void Particles_live_through_the_end_of_a_cycle_and_die_in_time() => Rehearse(async _ =>
    {
        var effect = Effect(Record(OndaraFxStage.Particles, to: 2));
        effect.Play(null, loopOverride: true);
        effect.Run(2.25f);
        // Just after the turn, the old stage still draws its last particles beside the new one. By
        // 3 s the old one has left the list.
        Assert.All([0, 1], stage => Assert.True(effect.Drawn(stage).Enabled));
        effect.Run(0.75f);
        Assert.Single(effect.LiveStages);
    });

    /// <summary>
    /// A leak in a looping effect would show as a growing count. The arguments are evaluated in
    /// order on the same effects, so the second count is taken after 61 + 540 = 601 s of steps. The
    /// body's tree is counted too, since stages may hang on its bones.
    /// </summary>
    [Fact]
    public void A_lamp_wings_and_a_status_are_no_larger_after_ten_minutes_than_after_one() => Rehearse(async game =>
    {
        var body = Rig("Din", "SFX1", "WeaponSpine");
        OndaraFxEffect[] effects = [Authored(FxScenery.Lamp), Authored("PFX_MSP2"), Authored("PFX_POISON")];
        foreach (var effect in effects) effect.Play(body, loopOverride: true);

        async Task<(int Stages, int Objects)> After(float seconds)
        {
            foreach (var effect in effects) effect.Run(seconds, step: 1 / 8f);
            Clock.Scale = 0;
            await game.Frames(2);
            return (effects.Sum(effect => effect.LiveStages.Count), effects.Sum(effect => effect.Object.Tree().Count()) + body.Tree().Count());
        }

        // With the clock's scale at zero, the awaited frames add no game time. They are there to
        // let removed objects leave the scene before the counting.
        Clock.Scale = 0;
        await game.Frames(2);
        Assert.Equal(await After(61), await After(540));
    });

    [Fact]
    public void A_stage_waits_for_its_parent_and_hangs_on_it() => Rehearse(async _ =>
    {
        // The parent is named by its descIndex, 3, and not by its place in the list, where it
        // comes second.
        var child = Record(Flat, set: stage => (stage.parentStage, stage.pos) = (3, Vector3.Right * 10));
        var effect = Playing(Record(Flat, from: 0.5f, set: stage => (stage.descIndex, stage.pos) = (3, Vector3.Up * 20)), child);
        Assert.Empty(effect.LiveStages);
        effect.Step(0.5f);
        // The child is listed first but starts after its parent, so it is the second live stage.
        // Positions in a record are tenths of a metre: 20 up and 10 to the right become (1, 2, 0).
        Near(new(1, 2, 0), effect.LiveStages[1].Root.Position);
    });

    /// <summary>
    /// Owner and rig are separate objects here. The model hangs under the rig's bone, outside both
    /// the owner and the effect, so destroying the owner would leave it behind if the effect did
    /// not remove it.
    /// </summary>
    [Fact]
    public void An_effect_goes_with_its_owner_and_takes_what_rides_on_bones() => Rehearse(async game =>
    {
        var owner = new SceneObject("Owner");
        var rig = Rig("Hat");
        var effect = Effect(Record(Model, to: 60, set: stage => stage.socket = "Hat"));
        effect.Play(owner, rig);
        Assert.Equal("S00_t4_Hat", Assert.Single(rig.Child("Hat").Children).Name);
        owner.DestroyNow();
        await game.Frames(2);
        Assert.True(effect.Destroyed);
        Assert.Empty(rig.Child("Hat").Children);
    });

    [Fact]
    public void Hidden_wings_are_out_of_sight_and_outlast_a_change_of_body() => Rehearse(async game =>
    {
        var body = Rig("WeaponSpine");
        var wings = Authored("PFX_MSP2");
        wings.Play(body, loopOverride: true);
        var feathers = wings.Drawn();
        wings.Object.Active = false;
        // The feathers hang on the body and not under the wings' object, so they do not inherit
        // its inactive state. The effect has to pass it on.
        Assert.False(feathers.IsActive);
        wings.Object.Active = true;
        Assert.True(feathers.IsActive);

        body.Child("WeaponSpine").DestroyNow();
        var spine = body.Child("WeaponSpine");
        // The stages on the old bone are lost with it. The loop finds the new bone of that name
        // when it starts its stages again, hence a wait of one cycle and a little more.
        await game.Until(() => spine.GetInChildren<MeshRenderer>() is not null, seconds: FxStatuses.Cycle + 0.5);
    });

    /// <summary>
    /// The object names show what was played: "t2" is the stage itself, "proxy" the template. A
    /// muted stage still lives under a name of its own, while a replaced one without a template is
    /// not there at all.
    /// </summary>
    [Theory]
    [InlineData(Mode.Keep, true, "S00_t2_root"), InlineData(Mode.Mute, true, "S00_t2_root_muted")]
    [InlineData(Mode.Replace, true, "S00_proxy_root"), InlineData(Mode.Replace, false, "")]
    [InlineData(Mode.Alongside, true, "S00_t2_root S00_proxy_root"), InlineData(Mode.Alongside, false, "S00_t2_root")]
    public void An_override_decides_what_a_stage_plays(Mode mode, bool hasTemplate, string expected) => Rehearse(async _ =>
    {
        var template = hasTemplate ? new Template("Other", _ => { }) : null;
        // Both entries mean the same effect, since case does not matter, and the later one holds.
        // If the earlier did, the Keep row would come out muted.
        StageOverride earlier = new() { fxName = "Trial", mode = Mode.Mute }, later = new() { fxName = "TRIAL", mode = mode, prefab = template };
        Resources.Add(OndaraFxStageOverrides.Path, new OndaraFxStageOverrides { stages = [earlier, later] });
        OndaraFxStageOverrides.Reload();
        Assert.Equal(expected, string.Join(' ', Playing(Record(Flat)).LiveStages.Select(stage => stage.Root.Name)));
    });

    [Fact]
    public void Masks_tables_and_hidden_models_leave_stages_out_or_mute_them() => Rehearse(async _ =>
    {
        var effect = Effect(Record(Flat), Record(Model), Record(Flat), Record(Control), Record(OndaraFxStage.Light), Record(Flat), Record(Flat));
        effect.definition!.name = "IFX_Defence";
        effect.hideModels = true;
        effect.stageMask = [true, true, true, true, true, false];
        effect.Play(null);
        // Stage 1 lives unseen because models are hidden. Stage 2 is a plane that the mask lets
        // through, yet it is muted by its place in an effect of this name. Control and light get
        // no live stage, 5 is masked out, and 6 lies beyond the end of the mask. Drawn counts live
        // stages, which agrees with Index only because the first three records all live.
        Assert.Equal([(0, true), (1, false), (2, false)], effect.LiveStages.Select(stage => (stage.Index, effect.Drawn(stage.Index).Enabled)));
    });

    /// <summary>
    /// Each row gives a definition and the warnings it may cost. They cover missing lists, null
    /// stages, value lists shorter than their times, zero intervals, numbers beyond a float's range
    /// such as 1e39, unknown sockets and types, and two stages that are each other's parent and so
    /// can never start.
    /// </summary>
    public static TheoryData<string, int> Malformed => new()
    {
        { """{ "stages": [] }""", 0 },
        { """{ "name": null, "stages": null }""", 0 },
        { """{ "stages": [null, { "type": 2, "lifeEnd": 1, "kf1Times": [0, 0.5, 1], "kf1Values": [1], "kf2Times": [0, 1] }] }""", 1 },
        { """{ "stages": [{ "type": 1, "lifeEnd": 1, "particleLife": 0, "emitInterval": 0, "socket": null, "kf1Times": null }] }""", 0 },
        { """{ "duration": 1e39, "stages": [{ "type": 1, "lifeEnd": 1, "particleLife": 1e39 }, { "type": 4, "lifeEnd": 1e39 }] }""", 1 },
        { """{ "stages": [{ "type": 4, "lifeEnd": 1, "socket": "Tail" }, { "type": 6, "lifeEnd": 1 }, { "type": 99, "lifeEnd": 1 }] }""", 0 },
        {
            """
            { "stages": [{ "type": 2, "lifeEnd": 1, "descIndex": 1, "parentStage": 2 },
                         { "type": 2, "lifeEnd": 1, "descIndex": 2, "parentStage": 1 }] }
            """, 0
        },
    };

    /// <summary>
    /// Two effects share one definition, so a warning that came once per effect would be counted
    /// twice. The time limit also shows that a stage with a huge lifeEnd does not keep its effect
    /// alive.
    /// </summary>
    [Theory, MemberData(nameof(Malformed))]
    public void A_malformed_effect_ends_and_costs_one_line_at_most(string text, int lines) => Rehearse(async game =>
    {
        var definition = Json.Read<OndaraFxDefinition>(text);
        OndaraFxEffect[] effects = [Effect(), Effect()];
        foreach (var effect in effects)
        {
            effect.definition = definition;
            effect.Play(Rig("Hat"));
        }
        await game.Until(() => effects.All(effect => effect.Destroyed), seconds: 1.5);
        Assert.Equal(lines, Warnings);
    });

    [Fact]
    public void Every_authored_effect_is_sound_shows_something_and_ends() => Rehearse(async game =>
    {
        var skills = from recipe in StagedEffects.Recipes from element in FxElement.All select $"{element.Word}_{recipe.Ending}";
        var body = Rig("Din", "Hat", "SFX1", "RightHand", "LeftHand", "WeaponSpine");
        // The last two names are outside the lists joined before them, and they too must load,
        // show something and end.
        foreach (var name in skills.Concat(FxStatuses.All.Keys).Concat(FxScenery.All.Keys).Concat(["PYG12_STA01", "Unheard of"]))
        {
            var effect = Authored(name);
            effect.muteSound = true;
            effect.Play(body);
            // A slash waits for the blade.
            effect.Run(0.2f, step: 0.1f);
            Assert.True(effect.LiveStages.Any(stage => stage.Root.GetInChildren<Renderer>() is { Enabled: true }), name);
            effect.Run(12, step: 0.5f);
            // The name goes along as the message, so that a failure inside the loop tells which
            // effect it was.
            Assert.True(effect is { IsPlaying: false, LiveStages: [] }, name);
        }
        foreach (var texture in OndaraFxEffect.SkillGlowTextures.Keys.Concat(OndaraFxEffect.SkillEmissiveTextures.Keys))
            Assert.Equal(texture[..^4], Resources.Load<Texture>("Fx/Textures/" + texture)!.Name);
        Assert.Equal(0, Warnings);
        Assert.DoesNotContain(Log.Recent, line => line.Text.Contains("stands in"));
    });
}
