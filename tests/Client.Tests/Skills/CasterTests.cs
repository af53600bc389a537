/*
 * Drives OndaraSkillCaster without a realm, mostly on the body that the skill viewer provides. A
 * cast is started with BeginCast, TryCast or TryNormalAttack and then moves through its phases as
 * the game's time passes, so the cases wait for a phase and compare its start with the start of
 * the cast. What happened inside is read from the caster's trace, its spawned objects and the
 * animator of the practice dummy. Where the server would have a say, a case plays its part by
 * calling Apply or by withholding it.
 */
using Qel;
using Selvane;

namespace Tests.Casting;

/// <summary>The caster by itself, on the viewer's body.</summary>
public class CasterTests
{
    /// <summary>
    /// These are ids in the skill database, which the caster uses directly; they are not the
    /// ability ids by which a realm orders a cast.
    /// </summary>
    const int Slash = 3001, FireBolt = 3325, ThunderWord = 3112, OlderBolt = 3327;

    static void InTheViewer(Func<Game, OndaraSkillCaster, Task> body) => Game.Play(async game =>
    {
        // The viewer creates its caster some time after the scene has opened, and two more frames
        // let it settle before a case touches it.
        await game.Until(() => Scenes.FindComponent<SkillViewer>()?.Caster is not null);
        await game.Frames(2);
        await body(game, Scenes.FindComponent<SkillViewer>()!.Caster);
    }, Visit.AtTheLogin() with { FirstScene = SkillViewerScene.Name, Screen = ScreenKind.None });

    [Fact]
    public void A_cast_is_fitted_so_that_its_blow_lands_at_the_servers_time() => InTheViewer(async (game, caster) =>
    {
        // The cast is given 3.4 s, and the blow may come from 0.05 s before that to 0.1 s after
        // it.
        caster.BeginCast(caster.database!.Get(ThunderWord), 1, out _, castSeconds: 3.4f);
        await game.Until(() => caster.Phase == CastPhases.Hit);
        Assert.InRange(caster.PhaseStart - caster.CastStartedAt, 3.35, 3.5);
        // The trace must name an attack event, so the blow was set off by the animation and not
        // merely by the passing of time.
        Assert.Contains(caster.Trace, step => step.detail.StartsWith("attack event at", StringComparison.Ordinal));
        Assert.EndsWith("_HIT", caster.CurrentTargetRoot!.GetInChildren<Animator>()!.Current.Name);
    });

    [Fact]
    public void A_held_cast_waits_for_the_server_but_not_for_ever() => InTheViewer(async (game, caster) =>
    {
        foreach (var isApplied in (bool[])[true, false])
        {
            // The cast itself takes 0.5 s, so after 2 s only the hold keeps it from going on. In
            // the first round Apply releases it there, at 2 s; in the second nobody does and the
            // caster gives up waiting at 4 s. The second round starts while the first is still in
            // its Apply phase.
            caster.BeginCast(caster.database!.Get(ThunderWord), 1, out _, castSeconds: 0.5f, holdForServer: true);
            await game.Seconds(2);
            Assert.True(caster.HoldingForApply);
            if (isApplied) caster.Apply();
            await game.Until(() => caster.Phase == CastPhases.Apply);
            Assert.Equal(isApplied ? 2 : 4, caster.PhaseStart - caster.CastStartedAt, tolerance: 0.2);
        }
    });

    [Fact]
    public void A_cast_is_refused_while_busy_cooling_down_or_passive() => InTheViewer(async (game, caster) =>
    {
        var stamp = new OndaraSkillDef { pcSkillId = 1, name = "Stamp", active = true, levels = [new() { level = 1, cooldownMs = 9000 }] };
        // Cooldowns have to be switched on here, or the third attempt would not be refused for
        // that reason.
        caster.ignoreCooldown = false;
        Assert.True(caster.TryCast(stamp, 1, out _));
        // While a cast runs, being busy is the reason given, and it names the skill that is in the
        // way.
        Assert.False(caster.TryNormalAttack(out var reason));
        Assert.Equal("busy: Stamp", reason);
        await game.Until(() => !caster.IsCasting);
        Assert.False(caster.TryCast(stamp, 1, out reason));
        // The whole 9.0 s of the 9000 ms are still shown when the cast is over.
        Assert.Equal("Stamp cooling down 9.0s", reason);
        Assert.False(caster.TryCast(new() { name = "Grit", typeCode = "P" }, 1, out _));
        Assert.Equal("Grit is passive (P) — nothing to cast", caster.LastMessage);
    });

    /// <summary>
    /// The hundreds of the code choose the body: 4 hangs on the caster, 104 on the target and 204
    /// on nothing. The rest chooses the place, so 100 is the target's root itself. A socket named
    /// in the override goes before the code, as the second row shows.
    /// </summary>
    [Theory]
    [InlineData(4, "", "Din", false)]
    [InlineData(4, "RightHand", "RightHand", false)]
    [InlineData(104, "", "Front_Din", true)]
    [InlineData(100, "", "__PracticeDummy", true)]
    [InlineData(204, "", null, false)]
    public void A_stage_hangs_where_its_code_says(int where, string socket, string? parent, bool isOnTarget) => InTheViewer((_, caster) =>
    {
        caster.externalOverride = new() { pcSkillId = Slash, activate = { socket = socket } };
        // The cast must come first, because it sets the target and the skill that Spawn looks at
        // to find the place.
        caster.TryCast(caster.database!.Get(Slash), 1, out var _);
        var stage = new SkillFxStage { stage = SkillStages.Activate, where = where, prefabAsset = new("Mote", _ => { }) };
        var shown = caster.Spawn(stage, 1, Vector3.Zero, loop: false, lifetime: 1)!;
        Assert.Equal(parent, shown.Parent?.Name);
        Assert.Equal(isOnTarget, caster.CurrentTargetRoot!.Holds(shown));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_bolt_that_is_cancelled_before_it_leaves_is_not_waited_for() => InTheViewer(async (game, caster) =>
    {
        caster.TryCast(caster.database!.Get(FireBolt), 1, out _);
        // The bolt is awaited from the start of the cast, before anything flies. A cancel
        // therefore has to clear this flag too, or the caster would wait for an impact that cannot
        // come.
        Assert.True(caster.AwaitingBullet);
        await game.Until(() => caster.Phase == CastPhases.Apply);
        caster.Cancel();
        await game.Seconds(0.2);
        Assert.False(caster.AwaitingBullet);
        Assert.Null(Scenes.FindComponent<OndaraFxProjectile>());
    });

    /// <summary>
    /// The three kinds differ in where the flying thing comes from: stages of the database, a
    /// prefab on the Follow stage, or an older effect that is loaded by path and carries its own
    /// projectile and hit objects.
    /// </summary>
    [Theory]
    [InlineData(FireBolt, "staged")]
    [InlineData(1, "plain")]
    [InlineData(OlderBolt, "older")]
    public void Whatever_flies_its_target_flinches_only_when_it_has_landed(int id, string kind) => InTheViewer(async (game, caster) =>
    {
        var mote = new Template("Mote", _ => { });
        var older = new Template("Older", root => root.Add<CoordProjectileEffect>(shot => (shot.projectileObject, shot.hitObject) = (mote, mote)));
        // Any path below this folder yields the older template. The skill of that kind has no
        // prefab on its Follow stage, so the caster has to turn to the folder.
        Resources.AddMaker("Content/NewCoord/", _ => older);
        var skill = kind == "staged" ? caster.database!.Get(id) : new()
        {
            pcSkillId = id, active = true, skillType = SkillTypes.Bolt, levels = [new() { level = 1, range = 20 }],
            fx = [new() { stage = SkillStages.Follow, prefabAsset = kind == "plain" ? mote : null }, new() { stage = SkillStages.Impact }],
        };
        caster.TryCast(skill, 1, out _);
        var dummy = caster.CurrentTargetRoot!.GetInChildren<Animator>()!;
        // The flight must have been seen before the flinch is waited for, which fixes the order of
        // the two. By the time of the flinch the bolt must no longer be awaited.
        await game.Until(() => Scenes.Everything.Any(thing => thing.Name.StartsWith("FX_follow", StringComparison.Ordinal)));
        await game.Until(() => dummy.Current.Name.EndsWith("_HIT", StringComparison.Ordinal));
        Assert.False(caster.AwaitingBullet);
        // The older effect alone brings a hit object; the Impact stage has no prefab in the two
        // skills built here.
        Assert.Equal(kind == "older", caster.Spawned.Any(thing => thing.Name == "FX_impact_Mote"));
    });

    [Fact]
    public void A_skill_without_clips_borrows_them_and_takes_the_voice_that_there_is() => InTheViewer(async (game, caster) =>
    {
        var slash = caster.database!.Get(Slash)!;
        // The database is cut down to Slash and one rule, that skill 1 takes its clips from Slash,
        // so the borrowed set can come from nowhere else.
        caster.database = new() { skills = [slash], animFallbacks = [new() { pcSkillId = 1, fromPcSkillId = Slash }] };
        caster.sfxVoice = true;
        // Just the woman's sounds are handed on. The voice has to fall back to them, and the trace
        // marks that choice.
        caster.TryCast(new() { pcSkillId = 1, active = true, sounds = slash.sounds.FindAll(sound => sound.who == "woman") }, 1, out _);
        await game.Until(() => !caster.IsCasting);
        Assert.Equal("MAN_1H", caster.LastAnimSet);
        Assert.Contains(caster.Trace, step => step.kind == "voice" && step.detail.EndsWith(" (other sex)", StringComparison.Ordinal));
    });

    [Fact]
    public void The_aura_of_wings_stays_and_has_no_feathers() => InTheViewer(async (game, caster) =>
    {
        // Zero seconds stand for no end, so the aura must still play after seven. Its model
        // stages, the feathers, are silenced while the other stages stay.
        var aura = caster.PlayWingAura("PFX_MSP3", seconds: 0)!.Get<OndaraFxEffect>()!;
        await game.Seconds(7);
        Assert.All(aura.LiveStages, stage => Assert.Equal(stage.Def.type == OndaraFxStage.Model, stage.Muted));
        Assert.True(aura.IsPlaying);
    });

    [Fact]
    public void With_the_effect_files_the_impact_waits_for_their_projectile_and_no_stage_is_shown() => InTheViewer(async (game, caster) =>
    {
        // With this source the effects come from the effect files. The impact must still be held
        // until their projectile arrives, and no stage of the skill may be spawned beside them.
        caster.vfxSource = OndaraSkillCaster.VfxSource.Selvane;
        caster.TryCast(caster.database!.Get(FireBolt), 1, out _);
        await game.Until(() => caster.Phase == CastPhases.Hit);
        Assert.Contains(caster.Trace, step => step.detail.StartsWith("pulse held", StringComparison.Ordinal));
        Assert.Empty(caster.Spawned);
    });

    [Fact]
    public void No_skill_leaves_anything_behind() => InTheViewer(async (game, caster) =>
    {
        // The dummy is turned off, so that it is not counted among the things left behind.
        caster.useDummy = false;
        var before = Scenes.Everything.ToHashSet();
        foreach (var skill in caster.database!.skills)
        {
            caster.TryCast(skill, 1, out _);
            await game.Until(() => !caster.IsCasting);
        }
        // Effects may outlive their cast, so they get 12 s to run out before the scene is compared
        // with the set taken at the start.
        await game.Seconds(12);
        // A body keeps the socket that its first wings have given it.
        Assert.Equal([OndaraFxEffect.OndaraWingSocketName], Scenes.Everything.Except(before).Select(thing => thing.Name));
    });

    [Fact]
    public void Plain_blows_go_through_their_combo_and_begin_anew() => InTheViewer(async (game, caster) =>
    {
        // The fourth blow is the first clip again, so the combo has three steps. Each blow has to
        // end before the next one, which would otherwise be refused as busy.
        foreach (var clip in (string[])["Attack1", "Attack2", "Attack3", "Attack1"])
        {
            Assert.True(caster.TryNormalAttack(out _));
            Assert.Equal(clip, caster.LastAnimSet);
            await game.Until(() => !caster.IsCasting);
        }
    });

    [Fact]
    public void A_body_with_an_animator_and_no_rig_casts_through_its_placeholders() => InTheViewer(async (game, _) =>
    {
        var body = Resources.Load<Template>("Bodies/Man/Guard")!.Make();
        // This body gets an animator and a state table but no clips of its own for skills, so the
        // cast must play through the placeholder state of that table.
        var animator = body.Add<Animator>(fresh => fresh.Table = Resources.Load<StateTable>("Animation/person"));
        var caster = body.Add<OndaraSkillCaster>();
        await game.Frames(2);
        caster.TryCast(caster.database!.Get(Slash), 1, out var _);
        await game.Until(() => caster.Phase == CastPhases.Hit);
        Assert.Equal("SkillAtv", animator.Current.Name);
        // The blow still has to come from an attack event, and afterwards the body must return to
        // walking and standing.
        Assert.Contains(caster.Trace, step => step.detail.StartsWith("attack event at", StringComparison.Ordinal));
        await game.Until(() => animator.Current.Is("Locomotion"));
    });
}
