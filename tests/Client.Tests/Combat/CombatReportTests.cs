/*
 * Drives the client's handling of combat and duel messages inside a running visit to the world.
 * Report plays the part of the server by handing the client a combat_event, and Shown turns the
 * resulting COMBAT_EVENT arguments into short strings to compare. A test must call Listen before
 * the reports whose events it reads. Other tests look at the chosen target, at the question of a
 * duel or at a scene object instead. The order of health changes and reports matters, because the
 * client works out the shown number from the health it knew.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Fights;

public sealed class CombatReportTests
{
    /// <summary>
    /// Ability 7 is fixed, so the casting tests can expect "7" in their events. The default effect
    /// of -1 is for reports that concern no effect.
    /// </summary>
    static Task Report(Visit visit, string kind, SelvaneObjectNode by, SelvaneObjectNode on, int value = 0, int effect = -1) =>
        visit.Hear("combat_event", new()
        {
            ["event"] = kind, ["caster"] = new Realm.Oid(by.Oid), ["target"] = new Realm.Oid(on.Oid), ["abilityID"] = 7, ["effectID"] = effect,
            ["value1"] = value, ["value2"] = 0, ["value3"] = null, ["value4"] = null,
        });

    /// <summary>
    /// Keeps the kind and the fourth argument, which holds either a number, the word "Missed" or an
    /// effect's name.
    /// </summary>
    static string[] Shown(Visit visit) => [.. visit.Told(EVENTS.COMBAT_EVENT).Select(args => $"{args[0]} {args[3]}")];

    [Fact]
    public void A_last_blow_shows_what_was_left_and_later_ones_miss() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.COMBAT_EVENT);
        var foe = await visit.MeetFoe(new(0, 0, 4), ("health", 180), ("health-max", 500));
        // Health falls before the blow is reported, so the 400 is cut to the 180 that was left.
        // The 20 that follows finds nothing left and becomes a miss. With health back at 500, the
        // last 20 is shown whole.
        await visit.Change(foe, ("health", 0));
        await Report(visit, "CombatDamage", visit.Player, foe, 400);
        await Report(visit, "CombatDamageCritical", visit.Player, foe, 20);
        await visit.Change(foe, ("health", 500));
        await Report(visit, "CombatDamage", visit.Player, foe, 20);
        Assert.Equal(["CombatDamage 180", "CombatMissed Missed", "CombatDamage 20"], Shown(visit));
    });

    [Fact]
    public void Effects_go_by_their_names_and_casts_by_events_of_their_own() => Visit.ToTheWorld(async visit =>
    {
        const int Warded = 220281;
        visit.Listen(EVENTS.COMBAT_EVENT, EVENTS.CASTING_STARTED, EVENTS.CASTING_CANCELLED);
        var me = visit.Player;
        await Report(visit, "CombatBuffGained", me, me, effect: Warded);
        // Effect 1 has no name to show, so the text ends after the space, while the event itself
        // still comes.
        await Report(visit, "CombatBuffLost", me, me, effect: 1);
        // A cast of no length must raise no CASTING_STARTED; only the one of 1500 ms does, told as
        // "1.5" seconds.
        await Report(visit, "CastingStarted", me, me, 0);
        await Report(visit, "CastingStarted", me, me, 1500);
        await Report(visit, "CastingCancelled", me, me);
        var id = $"{OID.fromLong(me.Oid)}";
        Assert.Equal(["CombatBuffGained Warded", "CombatBuffLost "], Shown(visit));
        Assert.Equal([["1.5", id, "7"]], visit.Told(EVENTS.CASTING_STARTED));
        Assert.Equal([["7", id]], visit.Told(EVENTS.CASTING_CANCELLED));
    });

    [Fact]
    public void An_attacker_becomes_the_target_unless_a_living_one_is_chosen() => Visit.ToTheWorld(async visit =>
    {
        var first = await visit.MeetFoe(new(-2, 0, 4));
        var second = await visit.MeetFoe(new(2, 0, 4));
        // Even a dodged blow makes its attacker the target. The blow from the second foe then
        // changes nothing, because the first still lives; it takes over only once the first has
        // health 0.
        await Report(visit, "CombatDodged", first, visit.Player);
        await Report(visit, "CombatDamage", second, visit.Player, 5);
        Assert.Equal(first.Oid, visit.World.TargetId);
        await visit.Change(first, ("health", 0));
        await Report(visit, "CombatDamage", second, visit.Player, 5);
        Assert.Equal(second.Oid, visit.World.TargetId);
    });

    [Fact]
    public void The_players_own_number_waits_for_the_blade() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.COMBAT_EVENT);
        var foe = await visit.MeetFoe(new(0, 0, 2));
        // The swing must start before the report, so that the number is held back while
        // LocalImpactPending is true and appears once the impact has passed.
        SelvaneClipMixerDriver.LocalPlayer!.PlayByTrigger("Attack");
        await Report(visit, "CombatDamage", visit.Player, foe, 5);
        Assert.Empty(Shown(visit));
        await visit.Game.Until(() => !SelvaneClipMixerDriver.LocalImpactPending);
        await visit.Game.Frames(2);
        Assert.Equal(["CombatDamage 5"], Shown(visit));
    });

    [Fact]
    public void A_challenge_that_ends_takes_its_question_along_unanswered() => Visit.ToTheWorld(async visit =>
    {
        ConcurrentQueue<string> asked = [];
        visit.Guest.Asks += asked.Enqueue;
        await visit.Hear("Duel_Challenge", new() { ["challenger"] = "Ana" });
        await visit.Game.Until(() => visit.Above("ov_cnf_yes").IsShown, seconds: 2);
        await visit.Hear("Duel_Challenge_End", []);
        await visit.Game.Until(() => !visit.Above("ov_cnf_yes").IsShown, seconds: 2);
        // A decline would travel as a command, so the test lets the exchange finish before it
        // looks for one. Closing the question from outside must not count as answering no.
        await visit.Answered();
        Assert.DoesNotContain("/duelDecline", asked);
    });

    [Fact]
    public void Other_spirits_are_not_seen() => Visit.ToTheWorld(async visit =>
    {
        var other = await visit.MeetFoe(new(0, 0, 4));
        // The state property alone switches the scene object off, and an empty state brings it
        // back.
        await visit.Change(other, ("state", "spirit"));
        Assert.False(other.SceneObject!.Active);
        await visit.Change(other, ("state", ""));
        Assert.True(other.SceneObject.Active);
    });
}
