/*
 * Tests VATMobController, which picks the state and clip of a creature and plays it through a
 * VATPlayer. With builds a "Beast" from a list of clip names, places it in the yard and hands the
 * test a Beast record for reading its state. Input reaches the controller as directions, combat
 * events from Tell, direct calls or changed properties. As the clips last a second, waits slightly
 * over that let an action finish before the next begins.
 */
using Selvane;
using St = Selvane.VATMobController.St;

namespace Tests.Mobs;

/// <summary>The life of creatures without a skeleton.</summary>
public class BakedCreatureTests
{
    sealed record Beast(Visit Visit, SelvaneObjectNode Node)
    {
        public VATMobController Life => Node.SceneObject!.Get<VATMobController>()!;
        public VATPlayer Model => Life.vat!;
        public string Clip => Model.clips[Model.currentClip].name;

        /// <summary>
        /// Combat events carry the ids and the amount as text. The creature is caster or target
        /// depending on the order of the ids, and two frames let the controller respond.
        /// </summary>
        public async Task Tell(string type, long caster, long target)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, type, new OID(caster).ToString(), new OID(target).ToString(), "5");
            await Visit.Game.Frames(2);
        }
    }

    /// <summary>A creature with clips of these names, each a second long.</summary>
    static void With(string clips, Func<Game, Beast, Task> body) => Visit.ToTheYard(async visit =>
    {
        Resources.Add("Beast", new Template("Beast", root =>
        {
            root.Child("Model").Add<MeshRenderer>();
            root.Child("Model").Add<VATPlayer>(player => player.clips = [.. clips.Split(' ').Select(name => new VATPlayer.Clip(name, 0, 31, 1))]);
        }));
        var node = await visit.Meet("Beast", new(1, 0, 2), 0);
        await visit.Game.Frames(2);
        await body(visit.Game, new(visit, node));
    });

    const string All = "X_STD X_IDL X_WLK X_RUN X_ATK1 X_ATK2 X_ATK3 X_HIT X_DIE";

    [Fact]
    public void Gaits_hold_on_below_the_speed_at_which_they_begin_and_a_leap_in_place_is_no_speed() => With(All, async (game, beast) =>
    {
        (float, string)[] steps = [(0.09f, "X_STD"), (4, "X_WLK"), (4.3f, "X_RUN"), (3.2f, "X_RUN"), (3, "X_WLK"), (0.08f, "X_WLK"), (0, "X_STD")];
        // Starting takes more speed than keeping on. Running has not begun at 4 but has at 4.3,
        // and then lasts at 3.2 and ends at 3. Likewise 0.09 does not start a walk, while 0.08
        // does not end one.
        foreach (var (speed, clip) in steps)
        {
            beast.Node.MobController!.LastDirection = Vector3.Forward * speed;
            await game.Seconds(1.2);
            // The speed stands on both sides only so that a failure names the step it happened in.
            Assert.Equal((speed, clip), (speed, beast.Clip));
        }
        // The position is written in one go while the direction is zero. The controller must not
        // take that jump for movement and begin a gait.
        beast.Node.Position = new(1, 0, 2);
        await game.Frames(2);
        Assert.Equal(St.Std, beast.Life.State);
        await game.Seconds(2.4);
        // After standing for a while the idle clip plays once, and a second later the creature is
        // back to standing.
        Assert.Equal("X_IDL", beast.Clip);
        await game.Seconds(1);
        Assert.Equal("X_STD", beast.Clip);
    });

    [Fact]
    public void Missing_clips_have_stand_ins() => With("X_idl X_WLK X_ATT_A X_DIE", async (game, beast) =>
    {
        Assert.Equal("X_idl", beast.Clip);
        beast.Node.MobController!.LastDirection = Vector3.Forward * 6;
        await game.Seconds(1);
        // State and clip are separate: at speed 6 the creature is running, but without a run clip
        // it borrows the walk.
        Assert.Equal((St.Run, "X_WLK"), (beast.Life.State, beast.Clip));
        beast.Life.OnAttack("attack_special");
        Assert.Equal("X_ATT_A", beast.Clip);
    });

    [Fact]
    public void Attacks_come_in_turn_cut_a_flinch_short_and_are_not_cut_by_one() => With(All, async (game, beast) =>
    {
        var own = beast.Node.Oid;
        var player = beast.Visit.Player.Oid;
        await beast.Tell("CombatDamage", player, own);
        Assert.Equal("X_HIT", beast.Clip);
        // A miss by the creature itself counts as an attack too, and it replaces the flinch. The
        // next two events arrive during that attack, and neither moves on to X_ATK2 nor brings the
        // flinch back.
        await beast.Tell("CombatMissed", own, player);
        await beast.Tell("CombatDamage", own, player);
        await beast.Tell("CombatDamageCritical", player, own);
        Assert.Equal("X_ATK1", beast.Clip);
        // Normal attacks go round the three clips, continuing after the X_ATK1 above. The special
        // one plays X_ATK2 without using up a turn, so the next normal attack is X_ATK3.
        foreach (var (type, clip) in new[] { ("normal", "X_ATK2"), ("special", "X_ATK2"), ("normal", "X_ATK3"), ("normal", "X_ATK1") })
        {
            await game.Seconds(1.1);
            Assert.Equal(St.Std, beast.Life.State);
            beast.Node.MobController!.PlayMeleeAttackAnimation(type, "hit");
            await game.Frames(2);
            Assert.Equal(clip, beast.Clip);
        }
    });

    [Fact]
    public void A_corpse_stays_while_it_can_be_looted_then_sinks_and_rises_whole() => With(All, async (game, beast) =>
    {
        await beast.Visit.Change(beast.Node, ("deadstate", true), ("lootable", true));
        await game.Seconds(16);
        Assert.Equal(("X_DIE", 0), (beast.Clip, beast.Model.Object.LocalPosition.Y));
        await beast.Visit.Change(beast.Node, ("lootable", false));
        await game.Frames();
        // One frame after the loot is gone the body is already 1.75 down, so the depth follows
        // from the time since death and not from the moment of looting.
        Assert.Equal(-1.75f, beast.Model.Object.LocalPosition.Y, 0.1f);
        await beast.Visit.Change(beast.Node, ("deadstate", false));
        await game.Frames();
        Assert.Equal(("X_STD", 0), (beast.Clip, beast.Model.Object.LocalPosition.Y));
    });

    [Fact]
    public void A_broken_gate_vanishes_instead() => With(All, async (game, beast) =>
    {
        // The name decides: with GATE in it the dead creature is hidden after a while and keeps
        // its height, where others sink.
        beast.Node.SceneObject!.Name = "North_GATE_01";
        beast.Node.SetProperty("deadstate", true);
        await game.Seconds(1.1);
        Assert.False(beast.Model.Get<Renderer>()!.ForcedOff);
        await game.Seconds(12);
        Assert.Equal((true, 0), (beast.Model.Get<Renderer>()!.ForcedOff, beast.Model.Object.LocalPosition.Y));
    });

    [Fact]
    public void A_creature_is_heard_as_if_the_camera_stood_at_the_player_and_not_from_afar() => With(All, async (game, beast) =>
    {
        // The creature stands at (1, 0, 2), about 2.24 from the player, which is just beyond this
        // range. The missing pool below shows that no sound was started.
        beast.Life.maxDistance = 2;
        beast.Life.responseSound = beast.Life.hitSounds;
        beast.Life.PlaySoundEvent(MobSoundEvent.Response);
        Assert.Null(Scenes.Find("VAT_SfxPool"));
        await beast.Visit.TakeReins();
        await game.Frames(10);
        beast.Life.OnHit();
        // The sound is placed at the camera plus the creature's offset from the player, so it is
        // heard from the player's spot whatever the camera's distance.
        Places.AssertNear(Camera.Main!.Object.Position + new Vector3(1, 0, 2), Scenes.Find("VAT_SfxPool/sfx0")!.Position, 0.2f);
    });

    [Fact]
    public void A_voice_is_a_womans_where_there_is_one_and_cries_once_at_death() => Visit.ToTheYard(async visit =>
    {
        var woman = await visit.Meet("Bodies/Woman/Guard", new(0, 0, 3), 0, ("gender", "Female"));
        var body = woman.SceneObject!;
        SoundClip[] Sound(string name) => [new(name, new short[48000])];
        var voice = body.Get<MobSoundSet>()!;
        voice.deathSound = Sound("groan");
        voice.deathSoundFemale = Sound("sigh");
        voice.jumpSound = Sound("hop");
        // Collects the clips that sources under the body hold at this moment; sources without a
        // clip drop out.
        string[] Heard() => [.. body.GetAllInChildren<SoundSource>().Select(source => source.Clip?.Name).OfType<string>()];
        var model = new SceneObject("Model", body).Add<MobSoundSetChild>();
        // The three calls must leave a single hop: the name is matched in either case, the repeat
        // adds no second one, and aggro adds nothing.
        foreach (var call in new[] { "Jump", "jump", "aggro" }) model.PlaySound(call);
        // Setting the property to false first checks that only a real death cries out. The sigh
        // shows that the female clip is preferred to the groan.
        woman.SetProperty("deadstate", false);
        woman.SetProperty("deadstate", true);
        Assert.Equal(["hop", "sigh"], Heard());
        await visit.Game.Seconds(2.2);
        Assert.Empty(Heard());
    });
}
