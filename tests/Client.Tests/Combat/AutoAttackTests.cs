/*
 * Checks whom the player strikes, when he walks after a foe, and whether the blows go on after a
 * skill, a cast or a change of target. Against starts an attack on one foe and AgainstALion a
 * fight that outlasts the test, so the bodies begin with the walk or the blows already under way.
 * The tests then read visit.Struck, which holds the id of the one being struck and 0 when there
 * are no blows. Selecting a target and striking it are separate states, and many of the tests turn
 * on that difference.
 */
using Selvane;

namespace Tests.Fights;

public sealed class AutoAttackTests
{
    const int Gate = 1, Druka = 4, Reed = 7, Lamp = 8;

    /// <summary>
    /// The body runs right after the attack has begun; from a greater distance the player is then
    /// still on his way.
    /// </summary>
    static void Against(string creature, float metres, Func<Visit, SelvaneObjectNode, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon(creature, new(0, 0, metres));
        await visit.Attack(foe);
        await body(visit, foe);
    });

    [Fact]
    public void The_player_walks_in_slays_and_lets_go_of_the_corpse() => Against("Mire", 12, async (visit, mire) =>
    {
        await visit.Game.Until(() => visit.Struck == mire.Oid);
        // Measured at the first blow: the player has to stop about where his reach begins and not
        // run up to the foe.
        Assert.InRange(Vector3.Distance(mire.Position, visit.Player.Position), 2.1f, 2.55f);
        await visit.Game.Until(() => mire.CheckBooleanProperty("deadstate"));
        await visit.Game.Seconds(0.5);
        // A target of -1 means that none is selected, so the corpse has been let go of without any
        // key being pressed.
        Assert.Equal((-1, 50), (visit.World.TargetId, visit.Stat("experience")));
    });

    [Fact]
    public void Who_walks_off_is_followed_until_one_step_by_hand() => Against("Practice dummy", 2, async (visit, dummy) =>
    {
        await visit.Game.Seconds(1);
        // The dummy is sent off in the realm and not on the client, which therefore has to follow
        // a foe that really moves.
        visit.InRealm(world => ((Realm.Creature)world.Home.Find(dummy.Oid)!).GoTo(new(0, 0, 12), 3));
        await visit.Game.Seconds(7);
        Assert.InRange(Vector3.Distance(dummy.Position, visit.Player.Position), 0, 3.5f);
        Assert.Equal(dummy.Oid, visit.Struck);
        await visit.Game.Hold(Key.S, 0.6);
        // The place is taken after the step back, so what is measured is whether the player sets
        // off again by himself.
        var place = visit.Player.Position;
        await visit.Game.Seconds(2);
        Assert.Equal(0, visit.Struck);
        Assert.InRange(Vector3.Distance(place, visit.Player.Position), 0, 0.5f);
    });

    [Fact]
    public void Somebody_who_was_only_selected_on_the_way_is_not_struck() => Against("Practice dummy", 12, async (visit, _) =>
    {
        // The walk was meant for the dummy. Selecting the Mire on the way must not pass the attack
        // on to it, and the dummy is not struck either.
        ClientAPI.SetTarget((await visit.Summon("Mire", new(1, 0, 10))).Oid);
        await visit.Game.Seconds(4);
        Assert.Equal(0, visit.Struck);
    });

    [Fact]
    public void Dropping_the_target_ends_the_walk() => Against("Practice dummy", 20, async (visit, _) =>
    {
        await visit.Game.Seconds(0.5);
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(3);
        // Of the 20 metres he may have covered between 1 and 5: he did set off, but stopped once
        // the target was gone.
        Assert.InRange(visit.Player.Position.Z, 1, 5);
    });

    [Fact]
    public void Blows_go_on_after_an_ability() => Against("Practice dummy", 2, async (visit, dummy) =>
    {
        await visit.Game.Seconds(1);
        // The cast is imitated by its property alone. While it is set no blows may fall, and
        // clearing it has to bring them back within a second without another command.
        visit.Player.SetProperty("casting", true);
        AutoAttackController.Instance!.SendStopOnce();
        await visit.Game.Seconds(1);
        Assert.Equal(0, visit.Struck);
        visit.Player.SetProperty("casting", false);
        await visit.Game.Until(() => visit.Struck == dummy.Oid, seconds: 1);
    });

    /// <summary>One that no strength brings down.</summary>
    static async Task<SelvaneObjectNode> SummonLion(Visit visit, Vector3 away)
    {
        var lion = await visit.Summon("Temple lion", away);
        // Strength is set in the realm, so that a fighter of level 60 can't end a test early by
        // killing the lion.
        visit.InRealm(world => world.Home.Find(lion.Oid)!.Set(new Realm.Properties { ["health"] = 100_000, ["health-max"] = 100_000 }));
        return lion;
    }

    /// <summary>With a lion, and blows that the first slot has begun: no client takes those up again by itself.</summary>
    /// <param name="withButton">The attack button has begun them, after which it does.</param>
    static void AgainstALion(int path, Func<Visit, SelvaneObjectNode, Task> body, bool withButton = false) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path);
        await visit.Try("level 60");
        var lion = await SummonLion(visit, new(0, 0, 2));
        await visit.Game.Press(Key.E);
        await visit.Game.Press(withButton ? Key.R : Key.Alpha1);
        // Waiting for the first blow makes sure that a later Struck of 0 means an ended fight and
        // not one that never began.
        await visit.Game.Until(() => visit.Struck == lion.Oid);
        await visit.Game.Seconds(1);
        await body(visit, lion);
    });

    /// <summary>
    /// Gatebreaker is the refused one, as its row sets mana to 0. The other rows leave mana out,
    /// which makes it null and keeps it as it is.
    /// </summary>
    [Theory]
    [InlineData(Gate, "Slash"), InlineData(Gate, "Whirl"), InlineData(Gate, "Still Water"), InlineData(Gate, "Gatebreaker", 0)]
    [InlineData(Lamp, "Mending Breath"), InlineData(Lamp, "Rain of Sparks")]
    public void The_player_fights_on_after_any_skill_and_after_one_that_was_refused(int path, string skill, int? mana = null) =>
        AgainstALion(path, async (visit, lion) =>
        {
            if (mana is not null) await visit.SetOwn(("mana", mana));
            visit.UseSlot(skill);
            await visit.Game.Seconds(3);
            Assert.Equal(lion.Oid, visit.Struck);
        });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_strikes_out_of_hiding_unasked(bool withButton) => AgainstALion(Druka, async (visit, lion) =>
    {
        visit.UseSlot("Step into Shadow");
        await visit.Game.Seconds(2);
        // Hiding has to end the blows, and they must stay ended for the attack button as well,
        // which otherwise takes them up again.
        Assert.Equal((1000, 0), (visit.Stat("stealth"), visit.Struck));
        // Whoever does it by himself presses the key again and again.
        for (var presses = 0; presses < 2; presses++)
        {
            // The first press begins the blows; the second must leave them running and not switch
            // them off.
            await visit.Game.Press(Key.Alpha1);
            await visit.Game.Seconds(1.2);
            Assert.Equal(lion.Oid, visit.Struck);
        }
    }, withButton);

    [Fact]
    public void Whoever_has_been_lulled_sleeps_on() => AgainstALion(Reed, async (visit, lion) =>
    {
        visit.UseSlot("Lullaby");
        await visit.Game.Until(() => lion.CheckBooleanProperty("world.nomove"), seconds: 3);
        await visit.Game.Seconds(5);
        // The fight was begun with the button, so the client would take up its blows again. Five
        // seconds later the lion must still be held by the lullaby.
        Assert.True(lion.CheckBooleanProperty("world.nomove"));
    }, withButton: true);

    /// <summary>
    /// The delay puts Escape shortly after the skill, when the blows might be about to resume. The
    /// row without a skill checks the plain case.
    /// </summary>
    [Theory]
    [InlineData(Gate, "Whirl", 0.1), InlineData(Lamp, "Rain of Sparks", 0.5), InlineData(Gate, null, 0)]
    public void Letting_go_of_the_target_ends_the_fight_also_right_after_a_skill(int path, string? skill, double after) =>
        AgainstALion(path, async (visit, _) =>
        {
            if (skill is not null) visit.UseSlot(skill);
            await visit.Game.Seconds(after);
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(3);
            Assert.Equal(0, visit.Struck);
        });

    [Fact]
    public void A_skill_that_fells_one_foe_leaves_the_player_fighting_the_next() => AgainstALion(Gate, async (visit, lion) =>
    {
        var mire = await visit.Summon("Mire", new(1, 0, 1.5f));
        ClientAPI.SetTarget(mire.Oid);
        visit.UseSlot("Whirl");
        await visit.Game.Until(() => mire.CheckBooleanProperty("deadstate"), seconds: 3);
        // The Mire was the target when it fell, so the blows must find their way back to the lion,
        // and a second look shows that they stay there.
        await visit.Game.Until(() => visit.Struck == lion.Oid, seconds: 2);
        await visit.Game.Seconds(1);
        Assert.Equal(lion.Oid, visit.Struck);
    });

    [Fact]
    public void Who_steps_aside_while_a_skill_is_on_its_way_fights_on() => AgainstALion(Gate, async (visit, lion) =>
    {
        visit.UseSlot("Whirl");
        // A step by hand ends a chase, but this short one, taken right after the skill, must not
        // cost the player his fight.
        await visit.Game.Hold(Key.D, 0.1);
        await visit.Game.Seconds(2);
        Assert.Equal(lion.Oid, visit.Struck);
    }, withButton: true);

    [Fact]
    public void A_skill_at_somebody_who_was_only_just_chosen_begins_the_fight_with_them() => AgainstALion(Gate, async (visit, _) =>
    {
        // At (1.2, 1.2) the second lion is about 1.7 metres away, close enough to be struck
        // without a walk.
        var other = await SummonLion(visit, new(1.2f, 0, 1.2f));
        ClientAPI.SetTarget(other.Oid);
        visit.UseSlot("Slash");
        await visit.Game.Seconds(1);
        Assert.Equal(other.Oid, visit.Struck);
    }, withButton: true);

    [Fact]
    public void Who_looks_at_another_foe_during_a_cast_fights_on_after_it() => AgainstALion(Lamp, async (visit, lion) =>
    {
        var other = await SummonLion(visit, new(1.2f, 0, 1.2f));
        visit.UseSlot("Rain of Sparks");
        await visit.Game.Seconds(0.5);
        ClientAPI.SetTarget(other.Oid);
        await visit.Game.Seconds(3);
        // Either lion will do here; what counts is that there are blows at all after the cast.
        Assert.NotEqual(0, visit.Struck);
    }, withButton: true);

    /// <summary>The client names the lion when it ends the blows for the skill, though there are none.</summary>
    [Fact]
    public void A_skill_takes_up_no_fight_that_the_player_has_ended() => AgainstALion(Gate, async (visit, lion) =>
    {
        // The button ends the fight before the target is dropped and chosen again, so the stance
        // finds a target but no fight that it could resume.
        await visit.Game.Click(visit.Hud.Need("btn_attack"));
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(1);
        ClientAPI.SetTarget(lion.Oid);
        visit.UseSlot("Still Water");
        await visit.Game.Seconds(2);
        Assert.Equal(0, visit.Struck);
    });
}
