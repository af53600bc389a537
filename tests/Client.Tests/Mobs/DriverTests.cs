/*
 * Checks which clip a body shows as its speed, weapon, seat, mount, life and server properties
 * change. AsPlayer opens a visit to the yard, takes the reins and hands the test the player's
 * SelvaneClipMixerDriver; tests about strangers call Visit.ToTheYard themselves. A test changes a
 * property or starts a swing, lets game time pass and reads the outcome with Shown. The waits are
 * chosen to fall on one side of a clip's end or of a time limit, so changing a clip's length or a
 * speed can break them. Feedback and deaths go through the static CombatImpactSync, which ties
 * them to the landing of a blow or shot.
 */
using Qel;
using Selvane;

namespace Tests.Mobs;

/// <summary>What people are seen to do.</summary>
public class DriverTests
{
    const string Sword = "One Hand Sword", Man = "Bodies/Man/Traveller";

    static SelvaneClipMixerDriver DriverOf(SelvaneObjectNode node) => node.SceneObject!.Get<SelvaneClipMixerDriver>()!;
    static Clip Clip(string name) => Resources.Load<Clip>("Clips/" + name)!;

    /// <summary>The clip that was played last, or what shows most of a blend.</summary>
    static string Shown(SelvaneClipMixerDriver driver) =>
        (driver.clipMixer!.Current is ClipBlend blend ? blend.Clips.MaxBy(state => state.Weight) : driver.clipMixer.Current)!.Clip!.Name;

    static void AsPlayer(Func<Visit, SelvaneClipMixerDriver, Reins, Task> body) => Visit.ToTheYard(async visit =>
    {
        var reins = await visit.TakeReins();
        await body(visit, DriverOf(visit.Player), reins);
    });

    /// <summary>
    /// The clip is read before another frame passes, so the result is what the trigger did at once.
    /// A swing that is refused or put off returns the clip that was already showing, and several
    /// tests rely on that.
    /// </summary>
    static string Swing(SelvaneClipMixerDriver driver)
    {
        driver.Get<SelvaneMobController>()!.PlayAnimationTrigger("Attack1", "", 1);
        return Shown(driver);
    }

    [Fact]
    public void The_stance_follows_speed_weapon_and_sanctuary_and_only_the_unarmed_fidget() => AsPlayer(async (visit, driver, reins) =>
    {
        var zones = new List<bool>();
        CombatVisualController.OnZoneStateChanged += zones.Add;
        string Holder() => visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject()!.Parent!.Name;
        // The block reaches from Z 5 to Z 35. At a run of 5 m/s the player is near 2.5 m after the
        // first half second, still outside, and near 7.5 m a second later, inside.
        var sanctuary = Places.Block(new(0, 0, 20), new(8, 8, 30));
        sanctuary.IsTrigger = true;
        sanctuary.Add<SelvaneRegion>(region => region.regionType = SelvaneRegionType.Sanctuary);
        await visit.Arm(visit.Player, ("Flail", "Sword"), (Sword, ""));
        await visit.Change(visit.Player, ("combatstate", false));
        await visit.Game.Seconds(10);
        // Ten seconds of standing is the same wait that brings on Idle in the sanctuary below.
        // Here the weapon is in hand, so Guard has to stay.
        Assert.Equal(("Guard", "Main Hand"), (Shown(driver), Holder()));
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(0.5);
        Assert.Equal("PC_ASU_ATK_RUN_1H_WEAPON", Shown(driver));
        await visit.Game.Seconds(1);
        // Assert.Single checks two things: the zone event was raised once on the way in, and the
        // value it carried was false.
        Assert.Equal(("PC_ASU_RUN", "Rest Main Hand", false), (Shown(driver), Holder(), Assert.Single(zones)));
        reins.Way = Vector3.Zero;
        await visit.Game.Seconds(10);
        Assert.Equal("Idle", Shown(driver));
        // The fidget plays out and gives way to Stand, so Idle must not still be showing after
        // these 4.5 seconds.
        await visit.Game.Seconds(4.5);
        Assert.Equal("Stand", Shown(driver));
    });

    /// <summary>
    /// The second and third rows share both weapon types and differ only in the off hand's display,
    /// yet expect different sets. The display therefore decides whether the off hand counts towards
    /// the combo.
    /// </summary>
    [Theory]
    [InlineData("Dagger", "Dagger", "Dagger", "Twin Dagger")]
    [InlineData(Sword, "Dagger", "Dagger", "Sword+Dagger")]
    [InlineData(Sword, "Dagger", "", Sword)]
    [InlineData("Dagger", "Shield", "Shield", "Dagger")]
    [InlineData("Flail", "", "", "")]
    public void The_hands_pick_the_swings(string main, string off, string offDisplay, string combo) => AsPlayer(async (visit, driver, _) =>
    {
        await visit.Arm(visit.Player, (main, "Sword"), (off, offDisplay));
        var swings = driver.attacks.Find(set => set.weaponType == combo)!.hits;
        // One swing is made for each hit in the set, so the whole round is compared in order.
        // ToList makes the swings once, before the comparison starts, because enumerating the
        // query again would swing again.
        Assert.Equal(swings.Select(clip => clip!.Name), swings.Select(_ => Swing(driver)).ToList());
    });

    [Fact]
    public void Swings_go_round_without_their_closing_copy_and_begin_anew_after_a_pause() => AsPlayer(async (visit, driver, _) =>
    {
        // The last hit repeats the first. Played as it stands the round would give 1, 2, 3, 1, 1;
        // with the copy left out, five swings give 1, 2, 3, 1, 2.
        driver.attacks = [new() { hits = [Clip("Attack1"), Clip("Attack2"), Clip("Attack3"), Clip("Attack1")] }];
        Assert.Equal("12312", string.Concat(Enumerable.Range(0, 5).Select(_ => Swing(driver)[^1])));
        // The fifth swing was Attack2, so without the pause Attack3 would come next. Attack1 shows
        // that the round was reset.
        await visit.Game.Seconds(driver.comboResetTime + 0.1);
        Assert.Equal("Attack1", Swing(driver));
    });

    /// <summary>
    /// Read as milliseconds, the first row implies 0.9 s of clip (1.2 × 0.75). By that measure 300
    /// would need a speed of 3 and 4000 one of 0.225, so 1.5 and 0.5 are the bounds. A value that
    /// is no number gets the same speed as 1200.
    /// </summary>
    [Theory]
    [InlineData(1200, 0.75f)]
    [InlineData(300, 1.5f)]
    [InlineData(4000, 0.5f)]
    [InlineData("soon", 0.75f)]
    public void A_swing_takes_as_long_as_the_server_says_and_lands_once_at_its_mark(object attackSpeed, float speed) =>
        AsPlayer(async (visit, driver, _) =>
        {
            await visit.Arm(visit.Player, (Sword, "Sword"));
            await visit.Change(visit.Player, ("attack_speed", attackSpeed));
            Swing(driver);
            Assert.Equal(speed, driver.clipMixer!.Current!.Speed, 0.01f);
            var began = Clock.Time;
            var shown = 0.0;
            // The limit of 5 lies beyond the wait of 2.2 seconds, so only the landing of the blow
            // can have set shown in time.
            CombatImpactSync.Defer(() => shown = Clock.Time, 5);
            await visit.Game.Seconds(2.2);
            // The mark lies 0.34 s into the clip at normal speed and moves with it: about 0.45 s
            // at 0.75, 0.23 s at 1.5 and 0.68 s at 0.5.
            Assert.Equal(0.34 / speed, shown - began, 0.07);
            // A serial of 1 proves a single landing. LastImpactAt equals the time at which the
            // feedback ran, so both happen in the same frame.
            Assert.Equal((1, shown, "Guard"), (driver.ImpactSerial, driver.LastImpactAt, Shown(driver)));
        });

    [Fact]
    public void A_shots_feedback_waits_for_its_flight() => AsPlayer(async (visit, driver, _) =>
    {
        // This is the hold before any shot, and the base to which the flight is added below.
        Assert.Equal(0.6f, SelvaneClipMixerDriver.LocalFeedbackHold);
        ClientAPI.SetTarget((await visit.Meet(Man, new(0, 0, 12), 0)).Oid);
        await visit.Arm(visit.Player, ("Bow", "Bow"));
        Swing(driver);
        // The shot leaves 0.62 s into the swing and then needs distance over speed for its 12 m.
        // The hold must outlast that arrival by the usual 0.6 s, or feedback would be let go while
        // the arrow is still in the air.
        var arrival = 0.62f + 12 / ShotTiming.Of("Bow")!.Value.Speed;
        Assert.Equal(arrival + 0.6f, SelvaneClipMixerDriver.LocalFeedbackHold, 0.02f);
        var began = Clock.Time;
        var shown = 0.0;
        CombatImpactSync.Defer(() => shown = Clock.Time, 5);
        await visit.Game.Seconds(2);
        Assert.Equal(arrival, shown - began, 0.08);
    });

    [Fact]
    public void Nobody_falls_before_the_players_blow_or_shot_is_there() => AsPlayer(async (visit, driver, _) =>
    {
        // One victim is within reach of the swing and the other is tied to an arrow by its Oid.
        // Both are marked dead at once, so any difference in when they fall comes from what each
        // is waiting for.
        var struck = await visit.Meet(Man, new(1, 0, 2), 0);
        var shot = await visit.Meet(Man, new(-1, 0, 9), 0, ("genderId", 460));
        Swing(driver);
        var arrow = CombatImpactSync.ShotFired();
        CombatImpactSync.DeferShot(() => { }, 1, shot.Oid);
        foreach (var victim in new[] { struck, shot }) victim.SetProperty("deadstate", true);
        await visit.Game.Frames(3);
        Assert.Equal("Stand", Shown(DriverOf(struck)));
        await visit.Game.Seconds(2);
        // The second victim stands on although the limit of 1 given to DeferShot has passed: an
        // arrow in flight keeps the death back until ShotLanded is called.
        Assert.Equal(("Die", "Stand"), (Shown(DriverOf(struck)), Shown(DriverOf(shot))));
        CombatImpactSync.ShotLanded(arrow);
        await visit.Game.Frames(3);
        Assert.Equal("DieWoman", Shown(DriverOf(shot)));
    });

    [Fact]
    public void Who_becomes_a_spirit_gets_up_or_never_falls() => AsPlayer(async (visit, driver, _) =>
    {
        // One is met already dead and lies down at once, while the other dies during the player's
        // swing and has its fall held back. Becoming a spirit must raise the first and cancel the
        // waiting fall of the second.
        var fallen = await visit.Meet(Man, new(1, 0, 2), 0, ("deadstate", true));
        var held = await visit.Meet(Man, new(-1, 0, 2), 0);
        Assert.Equal("Die", Shown(DriverOf(fallen)));
        Swing(driver);
        held.SetProperty("deadstate", true);
        foreach (var dead in new[] { fallen, held }) dead.SetProperty("state", "spirit");
        // Other people's spirits are hidden, and nothing hidden moves.
        fallen.SceneObject!.Active = held.SceneObject!.Active = true;
        await visit.Game.Seconds(1);
        Assert.Equal(("Stand", "Stand"), (Shown(DriverOf(fallen)), Shown(DriverOf(held))));
    });

    [Fact]
    public void Who_sits_swallows_swings_and_stands_up_when_told_or_by_walking_off() => AsPlayer(async (visit, driver, reins) =>
    {
        await visit.Change(visit.Player, ("sitState", 1));
        // SitDown is still the clip after the trigger, which shows that the swing was swallowed
        // and not merely delayed.
        Assert.Equal("SitDown", Swing(driver));
        await visit.Game.Seconds(1.5);
        Assert.Equal("Sit", Shown(driver));
        // Without a clip for standing up, the driver plays SitDown backwards, hence the speed of
        // -1 below.
        driver.standUp = null;
        await visit.Change(visit.Player, ("sitState", 0));
        Assert.Equal(("SitDown", -1), (Shown(driver), driver.clipMixer!.Current!.Speed));
        await visit.Game.Seconds(1.3);
        Assert.Equal("Stand", Shown(driver));
        // The second way up: sitState stays 1 here, and movement alone has to replace the seated
        // clip with the run.
        await visit.Change(visit.Player, ("sitState", 1));
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(0.3);
        Assert.Equal("PC_ASU_RUN", Shown(driver));
    });

    [Fact]
    public void The_end_of_a_skill_leaves_seated_who_has_sat_down_in_it() => AsPlayer(async (visit, driver, _) =>
    {
        // The player sits down while Wave is still being played, so the end of the skill comes
        // after the change of sitState. That end must lead into Sit and not into the standing
        // pose.
        driver.PlayPhased(null, Clip("Wave"), 0, 0, 2000, restWeapon: false, null, null);
        await visit.Change(visit.Player, ("sitState", 1));
        await visit.Game.Seconds(3);
        Assert.Equal("Sit", Shown(driver));
    });

    [Fact]
    public void Who_is_met_sitting_has_his_weapon_at_rest() => Visit.ToTheYard(async visit =>
    {
        // The seat and the weapon both come with the first properties, so no change of sitState is
        // seen later that could put the weapon away.
        var sitter = await visit.Meet(Man, new(0, 0, 3), 0, ("sitState", 1), Visit.Wearing("Main Hand", "Sword"));
        await visit.Game.Seconds(1.5);
        Assert.Equal("Rest Main Hand", sitter.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject()!.Parent!.Name);
    });

    [Fact]
    public void Hits_turn_a_stranger_every_time_but_make_him_flinch_only_now_and_then() => Visit.ToTheYard(async visit =>
    {
        var stranger = await visit.Meet(Man, new(0, 0, 3), 0);
        var driver = DriverOf(stranger);
        // The hits come 1.4 s apart. The second falls too soon after the first flinch and only
        // turns him; the third is 2.8 s after that flinch and makes him flinch again.
        foreach (var (side, shown) in new[] { (1, "Hit"), (-1, "Stand"), (1, "Hit") })
        {
            await visit.Game.Seconds(1);
            driver.OnHit(stranger.Position + Vector3.Right * side);
            Assert.Equal(shown, Shown(driver));
            await visit.Game.Seconds(0.4);
            Assert.Equal(side, stranger.SceneObject!.Forward.X, 0.02f);
        }
    });

    [Fact]
    public void Who_has_travelled_on_does_not_turn_back_to_the_foes_he_has_left() => Visit.ToTheYard(async visit =>
    {
        var traveller = await visit.Meet(Man, new(0, 0, 3), 0);
        var driver = DriverOf(traveller);
        var foe = traveller.Position + Vector3.Right;
        driver.OnHit(foe);
        // The jump of 100 m comes right after the first hit, while the turn has barely begun. Both
        // that turn and the later hit from the old spot must be dropped, leaving him facing +Z.
        traveller.Position += Vector3.Forward * 100;
        await visit.Game.Seconds(0.2);
        driver.OnHit(foe);
        await visit.Game.Seconds(0.4);
        Assert.Equal(1, traveller.SceneObject!.Forward.Z, 0.02f);
    });

    [Theory]
    [InlineData(0.5, false)]
    [InlineData(0.3, true)]
    public void A_swing_waits_only_for_a_skill_that_is_nearly_over(double before, bool isPlayed) => AsPlayer(async (visit, driver, _) =>
    {
        Assert.True(driver.PlayByTrigger("skillcast"));
        // The skill takes half a second plus the length of Activate, so this wait leaves exactly
        // the given time before its end. A swing asked for 0.3 s ahead is kept and played, one
        // asked for 0.5 s ahead is lost.
        await visit.Game.Seconds(0.5 + Clip("Activate").Length - before);
        Assert.Equal("Activate", Swing(driver));
        await visit.Game.Seconds(before + 0.25);
        Assert.Equal(isPlayed ? "Jab" : "Stand", Shown(driver));
        await visit.Game.Seconds(2);
        // HoldSwings refuses swings even with no skill running, so Stand remains.
        driver.HoldSwings(1.5f);
        Assert.Equal("Stand", Swing(driver));
    });

    [Theory]
    [InlineData("level", 2, "Activate", "Stand")]
    [InlineData("deadstate", true, "Die", "Die")]
    [InlineData("mount", Visit.Lion, "Ride", "Ride")]
    public void Phases_are_fitted_to_their_times_and_end_with_death_or_mounting(string property, object value, string then, string atLast) =>
        AsPlayer(async (visit, driver, _) =>
        {
            await visit.Arm(visit.Player, ("Spear", "Spear"));
            // The weapon type is matched without regard to case, SPEAR against Spear. The clip
            // given for the weapon replaces Attack3, which is why Activate is expected later.
            var own = new SelvaneClipMixerDriver.SkillWeaponClip { weaponType = "SPEAR", clip = Clip("Activate"), applyMs = 500 };
            driver.skills = [new() { param = "Smite", clip = Clip("Attack3"), readyClip = Clip("Ready"), readyMs = 350, perWeapon = [own] }];
            driver.PlayByTrigger("Smite");
            // Ready is played at double speed to fit its 350 ms.
            Assert.Equal(("Ready", 2), (Shown(driver), MathF.Round(driver.clipMixer!.Current!.Speed, 2)));
            // InlineData delivers a plain object, so the value is unwrapped by type before it can
            // become an EncodedValue.
            visit.Player.SetProperty(property, value switch { int number => number, bool flag => flag, _ => (EncodedValue)(string)value });
            // At 0.6 s the 350 ms of Ready are over and the 500 ms of Activate are running. Half a
            // second later both have ended (850 ms), so an undisturbed skill is back at Stand,
            // while death and mounting have taken over early and stay.
            await visit.Game.Seconds(0.6);
            Assert.Equal(then, Shown(driver));
            await visit.Arm(visit.Player);
            await visit.Game.Seconds(0.5);
            Assert.Equal(atLast, Shown(driver));
        });

    [Fact]
    public void A_riders_weapon_stays_at_rest_across_the_border_and_after_a_fight() => AsPlayer(async (visit, driver, _) =>
    {
        string Holder() => visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject()!.Parent!.Name;
        // The block reaches 15 m to either side of the origin, so the player is inside without
        // moving. Destroying it later takes him out of the sanctuary while he sits still in the
        // saddle.
        var sanctuary = Places.Block(new(0, 0, 0), new(30, 8, 30));
        var place = driver.Get<CombatVisualController>()!;
        sanctuary.IsTrigger = true;
        sanctuary.Add<SelvaneRegion>(region => region.regionType = SelvaneRegionType.Sanctuary);
        await visit.Arm(visit.Player, (Sword, "Sword"));
        await visit.Game.Until(() => place.isInSanctuary);
        await visit.Try("ride");
        await visit.Game.Seconds(1.5);
        sanctuary.Object.Destroy();
        await visit.Game.Until(() => !place.isInSanctuary);
        Assert.Equal("Rest Main Hand", Holder());
        // Leaving the sanctuary and the end of a fight could both put the weapon back in hand; for
        // a rider neither may. Only the dismount at the end does.
        await visit.Change(visit.Player, ("combatstate", false));
        await visit.Game.Seconds(1);
        Assert.Equal("Rest Main Hand", Holder());
        await visit.Try("ride");
        await visit.Game.Until(() => Holder() == "Main Hand");
    });

    [Fact]
    public void A_swing_that_cuts_off_a_gesture_has_its_weapon_in_hand() => AsPlayer(async (visit, driver, _) =>
    {
        string Holder() => visit.Player.SceneObject!.Get<SelvaneMobAppearance>()!.GetWeaponObject()!.Parent!.Name;
        await visit.Arm(visit.Player, (Sword, "Sword"));
        await visit.Game.Seconds(1);
        driver.PlayByTrigger("Dance");
        Assert.Equal("Rest Main Hand", Holder());
        // No frame passes between the swing and the check, so the weapon has to change hands
        // together with the clip.
        Swing(driver);
        Assert.Equal("Main Hand", Holder());
    });

    [Fact]
    public void A_skill_clip_in_the_saddle_gives_the_rider_back() => AsPlayer(async (visit, driver, _) =>
    {
        await visit.Try("ride");
        driver.PlaySkillClip(Clip("Activate"), 2);
        Assert.Equal("Activate", Shown(driver));
        // InOneShot must be cleared as well as the clip replaced, since a driver that still
        // believed itself in a one-shot would not be back in its riding state.
        await visit.Game.Seconds(0.7);
        Assert.Equal(("Ride", false), (Shown(driver), driver.InOneShot));
    });

    [Fact]
    public void Steering_ends_a_skill_clip_and_lets_no_new_one_begin() => AsPlayer(async (visit, driver, reins) =>
    {
        driver.PlaySkillClip(Clip("Idle"));
        reins.Way = Vector3.Forward;
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await visit.Game.Seconds(0.6);
        // The player is still running at this point, so the second call must leave the run
        // showing.
        driver.PlaySkillClip(Clip("Idle"));
        Assert.Equal("PC_ASU_RUN", Shown(driver));
    });

    [Fact]
    public void A_frozen_body_is_got_going_within_a_second() => AsPlayer(async (visit, driver, _) =>
    {
        var mixer = driver.clipMixer!;
        Swing(driver);
        // The mixer is stopped, disabled and paused during a swing, so the swing cannot end by
        // itself. Within 1.1 s the driver must undo all of this and also give up the one-shot.
        mixer.Stop();
        mixer.Enabled = false;
        mixer.Paused = true;
        await visit.Game.Seconds(1.1);
        Assert.Equal((true, false, "Stand", false), (mixer.Enabled, mixer.Paused, Shown(driver), driver.InOneShot));
    });
}
