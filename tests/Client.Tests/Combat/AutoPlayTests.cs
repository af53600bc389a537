/*
 * Checks how autoplay picks its foes and abilities, what ends it, and how it obeys the realm's
 * tuning. Start sets the mode and switches autoplay on, after which the tests only wait and watch
 * the blows, the cooldowns and the toggle events. Tune changes a knob in the realm and returns
 * once the client has taken it over, so whatever follows can rely on the new value. Foes are
 * placed so that a wrong choice would show: behind a wall, out of sight or out of reach.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fights;

public sealed class AutoPlayTests
{
    /// <summary>
    /// The mode is set before the start, so that the first decision already follows it. The
    /// endurance tests begin here too.
    /// </summary>
    internal static AutoPlayHandler Start(Visit visit, AutoPlayMode mode = AutoPlayMode.AbilityPriority)
    {
        var play = visit.Controller.Get<AutoPlayHandler>()!;
        play.mode = mode;
        play.StartAutoPlay();
        return play;
    }

    /// <summary>
    /// Cooldowns are kept under the ability's id as text. Without one the comparison is with null
    /// and gives false, so an unused ability doesn't count.
    /// </summary>
    static bool CoolsDown(SelvaneAbility ability) => Abilities.Instance!.GetCooldown($"{ability.id}", false)?.expiration > Clock.Time;

    [Theory]
    [InlineData(AutoPlayMode.AbilityPriority)]
    [InlineData(AutoPlayMode.NormalAttackPriority)]
    public void One_behind_a_wall_is_given_up_and_the_others_fall(AutoPlayMode mode) => InTheYard(async visit =>
    {
        await visit.Try("level 20");
        Wall(new(0, 2, -1), new(40, 6, 0.3f));
        var walled = await visit.Summon("Practice dummy", new(0, 0, -6));
        // The walled dummy, at 6 metres, is nearer than the Mires at about 8 and 13, so a choice
        // by distance falls on it first and must be given up.
        SelvaneObjectNode[] mires = [await visit.Summon("Mire", new(1, 0, 8)), await visit.Summon("Mire", new(-1, 0, 13))];
        Start(visit, mode).SetAbilityPriority([]);
        await visit.Game.Until(() => QelAutoTargetBlacklist.IsBlocked(walled.Oid), seconds: 6);
        await visit.Game.Until(() => mires.All(mire => mire.CheckBooleanProperty("deadstate")), seconds: 19);
    });

    [Fact]
    public void It_takes_the_mark_of_an_area_off_the_ground() => Visit.ToTheWorld(async visit =>
    {
        const int RainOfSparks = 220562;
        await visit.Settle();
        Abilities.Instance!.StartAoeAbility(RainOfSparks, 0, 30, []);
        // The mark has to be on the ground before autoplay starts, or there would be nothing to
        // take away.
        await visit.Game.Until(static () => Abilities.Instance!.AoeInProgress);
        Start(visit);
        await visit.Game.Frames(2);
        Assert.Equal((false, false), (Abilities.Instance!.AoeInProgress, Abilities.Instance!.isAbilityAoe));
    }, new() { Touch = true });

    /// <summary>In a dungeon whose first two halls are joined by an arch: the dummy stands in reach, in the next hall beside it.</summary>
    [Theory]
    [InlineData(AutoPlayMode.AbilityPriority)]
    [InlineData(AutoPlayMode.NormalAttackPriority)]
    public void It_fights_nobody_through_a_wall_but_walks_on_until_it_sees_them(AutoPlayMode mode) => InTheYard(async visit =>
    {
        await visit.Try("level 20");
        await visit.GoTo("Qel_VudedDungeon");
        await visit.StandAt(-7, 0, 24.5f);
        // With a reach of 6 the dummy at 5 metres could be struck at once if distance alone
        // decided; the wall is then the one reason to walk on.
        await Tune(visit, "CHASE_REACH_MELEE", "6");
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 5));
        visit.Listen(EVENTS.COMBAT_EVENT);
        // This secures the premise: if the dummy were visible from the start, the check after the
        // first blow would prove nothing.
        Assert.True(IsHidden());
        Start(visit, mode);
        await visit.Game.Until(() => visit.Told(EVENTS.COMBAT_EVENT).Any());
        Assert.False(IsHidden(), $"Struck from {visit.Player.Position}.");

        // Both positions are read anew at each call, so the same question can be put before the
        // walk and after the first blow.
        bool IsHidden() => !NearestOnFoot.ClearShot(visit.Player.Position, dummy.Position, dummy.SceneObject);
    });

    [Theory]
    [InlineData(AutoPlayMode.AbilityPriority, "Slash", "Still Water")]
    [InlineData(AutoPlayMode.NormalAttackPriority, "Slash", "Still Water")]
    [InlineData(AutoPlayMode.SupportOnly, "Still Water", "Slash")]
    public void Each_mode_uses_its_own_kind_of_abilities(AutoPlayMode mode, string used, string unused) => InTheYard(async visit =>
    {
        const int Gate = 1;
        await visit.Try("level 20");
        await visit.Master(Gate);
        await visit.Summon("Practice dummy", new(0, 0, 6));
        visit.Listen(EVENTS.COMBAT_EVENT);
        var seen = new HashSet<string>();
        Start(visit, mode);
        for (var second = 0; second < 12; second++)
        {
            await visit.Game.Seconds(1);
            // Collected every second, since a short cooldown may be over again by the end of the
            // twelve.
            seen.UnionWith(Abilities.Instance!.PlayerAbilities.Where(CoolsDown).Select(ability => ability.name));
        }
        Assert.Contains(used, seen);
        Assert.DoesNotContain(unused, seen);
        Assert.Equal(mode == AutoPlayMode.SupportOnly, !visit.Told(EVENTS.COMBAT_EVENT).Any(args => args[0] == "CombatDamage"));
    });

    /// <summary>
    /// The percentage is reached by raising the maximum and not by spending mana: at 10, a player
    /// with 200 mana gets a maximum of 2000. He can still pay for the same abilities, and only the
    /// share differs.
    /// </summary>
    [Theory]
    [InlineData(100, "Gatebreaker")]
    [InlineData(10, "Slash")]
    public void Low_on_mana_it_takes_the_cheapest_ability_and_not_the_first(int percent, string first) => InTheYard(async visit =>
    {
        const int Gate = 1;
        await visit.Try("level 20");
        await visit.Master(Gate);
        await visit.Summon("Practice dummy", new(0, 0, 2));
        await visit.Answered();
        // What is taken away returns every two seconds, so there could be more instead.
        await visit.SetOwn(("mana-max", visit.Stat("mana") * 100 / percent));
        // Gatebreaker comes first in the list and Slash last, so the order of the list and the
        // thrift give different answers.
        Start(visit).SetAbilityPriority([visit.ActionOf("Gatebreaker"), visit.ActionOf("Whirl"), visit.ActionOf("Slash")]);
        await visit.Game.Until(() => Abilities.Instance!.PlayerAbilities.Exists(CoolsDown));
        // Single also demands that no second ability was used up to this moment.
        Assert.Equal(first, Abilities.Instance!.PlayerAbilities.Single(CoolsDown).name);
    });

    [Fact]
    public void What_the_realm_tunes_holds_from_the_next_decision() => InTheYard(async visit =>
    {
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 14));
        await Tune(visit, "CHASE_REACH_MELEE", "6");
        var play = Start(visit);
        play.SetAbilityPriority([]);
        await visit.Game.Until(() => visit.Struck == dummy.Oid);
        // He strikes from between 5 and 6 metres, so the tuned reach was used and he did not walk
        // closer.
        Assert.InRange(FlatDistance(visit.Player.Position, dummy.Position), 5, 6);
        await Tune(visit, "AUTOPLAY_ON", "off");
        await visit.Game.Frames(2);
        Assert.False(play.IsAutoPlaying);
    });

    static Task Tune(Visit visit, string knob, string value)
    {
        // The value goes into the realm's settings, and the client is made to ask for them again.
        // Waiting for IsTurned matters, since the answer comes later.
        GameServers.OwnRealm!.Switches.GameSettings[QelTuning.PREFIX + knob] = value;
        SelvaneNetworkHelper.Instance!.GetPrefabs([], "GameSettings");
        return visit.Game.Until(() => QelTuning.IsTurned(knob));
    }

    [Fact]
    public void A_tap_in_the_first_moment_of_a_chase_ends_it_too() => InTheYard(async visit =>
    {
        await visit.Summon("Practice dummy", new(0, 0, 20));
        var play = Start(visit);
        var chase = visit.Controller.Get<AutoChaseHandler>()!;
        // The tap must fall into a chase that has already begun; at 0.07 seconds it is short
        // enough to be overlooked by a check that comes too seldom.
        await visit.Game.Until(() => chase.isChasing);
        await visit.Game.Hold(Key.S, 0.07);
        Assert.Equal((false, false), (play.IsAutoPlaying, chase.isChasing));
    });

    [Fact]
    public void A_step_by_hand_ends_it_and_so_does_the_server() => InTheYard(async visit =>
    {
        visit.Listen(AutoPlayHandler.ToggleEvent);
        await visit.Summon("Practice dummy", new(0, 0, 20));
        var play = Start(visit);
        await visit.Game.Seconds(1);
        await visit.Game.Hold(Key.S, 0.1);
        Assert.False(play.IsAutoPlaying);
        await visit.Game.Seconds(3);
        // Three seconds later he is still far from the dummy at 20 metres, so the chase has not
        // gone on after autoplay ended.
        Assert.InRange(visit.Player.Position.Z, 0, 8);

        play.StartAutoPlay();
        await visit.Game.Seconds(0.5);
        QelTuning.AutoPlayOn = false;
        await visit.Game.Seconds(3);
        play.StartAutoPlay();
        await visit.Answered();
        // Two starts and two ends, the first by the step and the second by the knob. The third
        // start, made while the knob is off, must leave no "true" behind.
        Assert.Equal([["true"], ["false"], ["true"], ["false"]], visit.Told(AutoPlayHandler.ToggleEvent));
        Assert.Equal(0, visit.Struck);
    });
}
