/*
 * Checks which status effect is drawn on a character when several are borne at once. Statuses come
 * either as direct orders, each with a number by which it can be called off, or from the realm as
 * effects and properties. The tests then compare the names of the effects on the bearer with what
 * should be on top. Drawing also depends on OndaraSkillCaster.RemoteFxRange, a static value that
 * some tests narrow halfway.
 */
using Qel;
using Selvane;

namespace Tests.Casting;

public class StatusTests
{
    const string Poison = "FX_status_PFX_POISON", Shield = "FX_status_PFX_MS", Wings = "FX_status_PFX_MSP";
    const string Person = "Characters/Deva/Man/Guard";

    /// <summary>
    /// Waits until the effects match exactly, in number and order. Without names it waits until
    /// nothing is drawn.
    /// </summary>
    static Task Shows(Visit visit, SelvaneObjectNode who, params string[] effects) =>
        visit.Game.Until(() => Visit.EffectsOn(who).SequenceEqual(effects), what: $"{who.Name} shows {string.Join(", ", effects)}");

    static (string, object?) Bearing(params string[] entries) => ("effects", entries.Cast<object?>().ToList());

    [Fact]
    public void Every_status_that_can_be_drawn_again_has_a_template_that_draws() => Visit.ToTheWorld(async visit =>
    {
        foreach (var name in StatusLooks.CoordByEffect.Values.Distinct())
        {
            // The number 1 is used again on each round, so the status before must make way: two
            // effects at once fail as surely as none.
            Visit.Order("Status/" + name, 1, visit.Player, visit.Player, length: 5);
            await visit.Game.Frames(2);
            Assert.True(Visit.EffectsOn(visit.Player).Length == 1, name);
        }
    });

    [Fact]
    public void Only_the_top_status_is_drawn_and_wings_stay_below_a_shield() => Visit.ToTheWorld(async visit =>
    {
        var me = visit.Player;
        Visit.Order("Status/PFX_POISON", 1, me, me);
        Visit.Order("Status/PFX_MS", 2, me, me);
        // Ordered last, the wings would be on top if order alone decided. Their length of 4 also
        // ends the test: when they run out, the poison beneath is drawn.
        Visit.Order("Status/PFX_MSP2", 3, me, me, length: 4);
        await Shows(visit, me, Shield);
        Visit.CallOff(2);
        await Shows(visit, me, Wings);

        await visit.SetOwn(("level", 119));
        // The level alone is not relied on to redraw the wings; this call tells of the change, and
        // the effect with the suffix 5 takes over.
        QelWingSelect.ChangedFor(me.Oid);
        await Shows(visit, me, Wings + "5");
        await Shows(visit, me, Poison);
    });

    [Fact]
    public void A_status_that_cannot_be_drawn_leaves_the_one_beneath_it() => Visit.ToTheWorld(async visit =>
    {
        var foe = await visit.Summon("Mire", new(0, 0, 8));
        Visit.Order("Status/PFX_POISON", 1, foe, foe);
        // The poison is already drawn when the range shrinks to 1. The foe stands 8 away, so the
        // sleep is not drawn and must not clear the poison on its way.
        OndaraSkillCaster.RemoteFxRange = 1;
        Visit.Order("Status/PFX_SLEEP", 2, foe, foe);
        await visit.Game.Frames(2);
        Assert.Equal([Poison], Visit.EffectsOn(foe));
    });

    [Fact]
    public void A_status_that_comes_to_the_top_far_away_is_drawn_when_its_bearer_is_near_again() => Visit.ToTheWorld(async visit =>
    {
        var foe = await visit.Summon("Mire", new(0, 0, 8));
        Visit.Order("Status/PFX_POISON", 1, foe, foe);
        Visit.Order("Status/PFX_SLEEP", 2, foe, foe);
        // With the foe 8 away, a range of 1 leaves the poison undrawn when the sleep ends.
        // Widening the range to 40 must bring it up without a new order.
        OndaraSkillCaster.RemoteFxRange = 1;
        Visit.CallOff(2);
        await Shows(visit, foe);
        OndaraSkillCaster.RemoteFxRange = 40;
        await Shows(visit, foe, Poison);
    });

    [Fact]
    public void A_stranger_who_comes_poisoned_and_shielded_shows_the_later_of_the_two_and_then_the_other() => Visit.ToTheWorld(async visit =>
    {
        const string Poisoned = "297005,1,False,0,20000,True,30000,False,0,0,77", Shielded = "230074,1,True,0,13000,True,15000";
        await visit.Settle();
        // The shield is listed first and the poison last, yet the shield is shown, so the place in
        // the list does not decide. The two entries between them, one cut short and one without a
        // numeric id, must add nothing.
        var stranger = await visit.Meet(Person, new(1, 0, 3), 0, Bearing(Shielded, "230028,1,False", "sleep,1,2,3,4,True,6", Poisoned));
        await visit.Game.Seconds(2.1);
        Assert.Equal([Shield], Visit.EffectsOn(stranger));
        await visit.Change(stranger, Bearing(Poisoned));
        await Shows(visit, stranger, Poison);
        await visit.Change(stranger, Bearing());
        await Shows(visit, stranger);
    });

    [Fact]
    public void The_own_status_is_back_after_a_change_of_scene() => Visit.ToTheWorld(async visit =>
    {
        // The hour is far longer than the test, so the wings cannot run out during the change of
        // scene.
        visit.InRealm(world => world.Get<Realm.Effects>().Lay(visit.Guest, visit.Guest, "Swift", seconds: 3600));
        await Shows(visit, visit.Player, Wings);
        await visit.GoTo("Qel_Vedid");
        await Shows(visit, visit.Player, Wings);
    });

    [Fact]
    public void A_shield_flashes_when_its_holder_is_struck_but_not_twice_in_a_breath() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("effect Mind Ward");
        await Shows(visit, visit.Player, Shield);
        // A target that is no id must be passed over without harm. The two real hits follow each
        // other with no frame between, so only one flash may be traced.
        foreach (var target in (string[])["not an id", $"{new OID(visit.Player.Oid)}", $"{new OID(visit.Player.Oid)}"])
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatBlocked", "", target);
        await visit.Game.Frames(2);
        Assert.Single(Visit.CasterOf(visit.Player)!.Trace, step => step.detail.StartsWith("shield hit flash", StringComparison.Ordinal));
    });

    [Fact]
    public void A_party_buff_is_seen_on_every_member_and_on_nobody_else() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // Both stand equally far from the player, so that only membership of the party can tell
        // them apart.
        var member = await visit.Bring("Chiro", new(2, 0, 2));
        var other = await visit.Bring("Devi", new(-2, 0, 2));
        await visit.Try("party Chiro");
        await visit.Game.Seconds(0.5);
        await visit.Try("cast Drum of Haste");
        await visit.Game.Until(() => Visit.EffectsOn(member).Contains("FX_impact_FIRE_ATV"));
        Assert.Empty(Visit.EffectsOn(other));
    });
}
