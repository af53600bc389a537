/*
 * Checks how the use key, a click or a tap takes what bodies hold: near and far, with full bags,
 * beside a friend's loot and in the midst of a fight. Lay puts a dead creature with loot into the
 * realm and waits until the client sees it as lootable, and LayAFriends does the same after
 * passing the turn in a party to a friend. The tests then press and compare two things: whether
 * lootable is still set, and how far the player has gone. The second matters because the key also
 * leads to loot out of reach, so standing still or walking off tells which body it chose. Full
 * bags come from the "fill" command, which has to follow whatever a test needs to carry
 * beforehand.
 */
using Qel;
using Selvane;

namespace Tests.Items;

/// <summary>What the slain still hold: the drops beside them are another matter.</summary>
[Long]
public class BodyLootTests
{
    static bool HasLoot(SelvaneObjectNode body) => body.CheckBooleanProperty("lootable");

    /// <summary>Lays a creature with its coins so far from the player; a warden also with iron, for which the bags need room.</summary>
    static async Task<SelvaneObjectNode> Lay(Visit visit, Vector3 away, string creature = "Mire")
    {
        var place = visit.Player.Position + away;
        var id = 0L;
        // The creature is made and slain on the realm's side, without a fight. Its id is carried
        // out through the captured variable, and the client learns of the body later, hence the
        // wait below for both the body and its loot.
        visit.InRealm(world =>
        {
            var slain = world.Spawn(creature, visit.Guest.Instance, new(place.X, place.Y, place.Z));
            slain.Set(new() { ["deadstate"] = true, ["health"] = 0 });
            // Has to come before DropLoot, as it bears on what that call puts into the body.
            if (creature == "Stonewarden") world.Try(visit.Guest, "luck win");
            world.Get<Realm.Items>().DropLoot(slain, visit.Guest);
            id = slain.Id;
        });
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true } body && HasLoot(body));
        return visit.World.GetObjectNode(id)!;
    }

    /// <summary>Lays a creature whose loot is a friend's.</summary>
    static async Task<SelvaneObjectNode> LayAFriends(Visit visit, Vector3 away)
    {
        visit.Game.Expect("That loot belongs to Gopal.");
        await visit.GatherParty("Gopal");
        await visit.MeetCompanion("Gopal");
        // The settings are sent and settled before the turn is used up, so that the sharing
        // already follows them.
        NetworkAPI.SendRequest("sv.GROUP_SETTINGS", new() { ["roll"] = 1, ["dice"] = 0, ["grade"] = 0 });
        await visit.Settle();
        // The first in turn would be the player's.
        visit.InRealm(world => world.Get<Realm.Party>().Share(visit.Guest, visit.Guest));
        return await Lay(visit, away);
    }

    /// <summary>How far the player has gone from there.</summary>
    static float Gone(Visit visit, Vector3 from) => (visit.Player.Position - from).Flat.Length;

    [Fact]
    public void The_use_key_leaves_nothing_in_the_bodies_around_nor_in_those_farther_off() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Settle();
        // The bodies lie about 4, 7.3 and 17.3 from the player, in different directions, so the
        // key has to lead to one after another.
        SelvaneObjectNode[] bodies = [await Lay(visit, new(0, 0, 4)), await Lay(visit, new(-7, 0, 2)), await Lay(visit, new(3, 0, 17))];
        // Stops as soon as the bodies are empty. Eight presses are the most allowed for three
        // bodies, with 3 seconds each for the way there.
        for (var presses = 0; presses < 8 && bodies.Any(HasLoot); presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(3);
        }
        Assert.DoesNotContain(bodies, HasLoot);
    });

    [Fact]
    public void Full_bags_keep_nobody_from_the_coins() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("fill");
        await visit.Settle();
        // The dagger finds no room in the full bags and lies nearer than both bodies, so it must
        // not hold the key back from the coins behind it.
        await visit.Scatter(new(0, 0, 3), ("Moth Dagger", 1));
        await visit.Landed(1);
        await Lay(visit, new(0, 0, 4));
        await Lay(visit, new(0, 0, 13));
        // Counted once both bodies are laid and before the first press, so that the difference is
        // what the presses brought.
        var before = Coins();
        for (var presses = 0; presses < 3; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(2);
        }
        // Each has at least four.
        Assert.True(Coins() >= before + 8, $"{Coins() - before} coins");

        long Coins() => visit.Inventory.GetMainCurrency(1)!.current;
    });

    /// <summary>
    /// The friend's body is tried at two distances, 3.5 and 1.5. In both cases it lies nearer than
    /// the player's own at 14 and in the same direction.
    /// </summary>
    [Theory]
    [InlineData(3.5f)]
    [InlineData(1.5f)]
    public void What_is_a_friends_does_not_keep_the_use_key_from_what_lies_farther_off(float away) => Visit.ToTheWorld(async visit =>
    {
        // The friend's body has to be laid first. The turn passes from the player to Gopal inside
        // LayAFriends, and after that body it is the player's again, so the second one can be
        // looted.
        SelvaneObjectNode[] bodies = [await LayAFriends(visit, new(0, 0, away)), await Lay(visit, new(0, 0, 14))];
        for (var presses = 0; presses < 4 && HasLoot(bodies[1]); presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(2);
        }
        Assert.Equal([true, false], bodies.Select(HasLoot));
    });

    [Theory]
    [InlineData(3.5f)]
    [InlineData(1.5f)]
    public void What_found_no_room_is_taken_as_soon_as_there_is_some(float away) => Visit.ToTheWorld(async visit =>
    {
        // The ore beside it fits onto this.
        await visit.Receive("Moon Iron Ore");
        await visit.Try("fill");
        await visit.Settle();
        // A warden is needed here, because its iron is what finds no room; a creature with coins
        // alone would be emptied even by full bags.
        var near = await Lay(visit, new(0, 0, away), "Stonewarden");
        for (var presses = 0; presses < 2; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(0.8);
        }
        Assert.True(HasLoot(near));
        // Lies farther off as a temptation. Once there is room, the key must turn to the near body
        // again and not lead here.
        await Lay(visit, new(0, 0, 13));
        // The stacks are copied into an array first, because deleting changes the list that is
        // being walked. The wait for the answer makes sure that the room exists before the press.
        foreach (var belt in visit.Inventory.CarriedItems.Take(8).ToArray()) visit.Inventory.DeleteItemStack(belt);
        await visit.Answered();
        var stands = visit.Player.Position;
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(1);
        // Both halves count: the near body is empty, and the player has not set out for the far
        // one.
        Assert.Equal((false, true), (HasLoot(near), Gone(visit, stands) < 0.5f));
    });

    [Fact]
    public void Who_comes_again_under_a_number_whose_loot_found_no_room_is_searched_anew() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("fill");
        await visit.Settle();
        var warden = await Lay(visit, new(0, 0, 3.5f), "Stonewarden");
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(0.8);
        // Brings the same body to life and lets it die again under the same id. What was
        // remembered about its refused loot must be forgotten with that.
        foreach (var isDead in (bool[])[false, true])
        {
            await visit.Change(warden, ("deadstate", isDead), ("lootable", isDead));
            await visit.Game.Seconds(0.5);
        }
        await Lay(visit, new(0, 0, 13));
        var stands = visit.Player.Position;
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(1);
        // The bags are still full, so the loot would tell nothing. That the player stays shows
        // that the key tried the warden again and did not lead to the body at 13.
        Assert.InRange(Gone(visit, stands), 0, 0.5f);
    });

    [Theory]
    [InlineData(3.5f)]
    [InlineData(1.5f)]
    public void Quick_presses_beside_a_friends_body_still_lead_to_the_drop_farther_off(float away) => Visit.ToTheWorld(async visit =>
    {
        var friends = await LayAFriends(visit, new(0, 0, away));
        await visit.Scatter(new(0, 0, 20), ("River Hide", 1));
        await visit.Landed(1);
        // The presses come every quarter of a second, up to 24 of them or about 6 seconds, so many
        // fall while the player is still on the way. None of them may turn the player back to the
        // friend's body or break off the walk to the drop at 20.
        for (var presses = 0; presses < 24 && visit.Drops.Length > 0; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(0.25);
        }
        Assert.Equal((0, true), (visit.Drops.Length, HasLoot(friends)));
    });

    [Fact]
    public void One_press_takes_the_drops_and_what_the_body_beside_them_holds() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var body = await Lay(visit, new(0, 0, 3.5f));
        // The drops that fall with the body appear a little later than the body itself. Pressing
        // before that would leave them for a second press.
        await visit.Game.Until(() => visit.Drops.Length > 0);
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(1);
        Assert.Equal((0, false), (visit.Drops.Length, HasLoot(body)));
    });

    [Fact]
    public void In_full_bags_a_drop_that_fits_onto_a_stack_is_picked_up_without_running_off() => Visit.ToTheWorld(async visit =>
    {
        // One hide is carried before the bags are filled, so no place is free but this stack can
        // still grow. The hide on the ground makes it 1 + 1 = 2.
        await visit.Receive("River Hide");
        await visit.Try("fill");
        await visit.Settle();
        await visit.Scatter(new(0, 0, 3), ("River Hide", 1));
        await visit.Landed(1);
        // This body would lead the player away if the key took the drop for one that has no room.
        await Lay(visit, new(0, 0, 14));
        var stands = visit.Player.Position;
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(1);
        Assert.Equal((2, true), (visit.Carried("River Hide").count, Gone(visit, stands) < 0.5f));
    });

    [Fact]
    public void By_touch_a_body_at_a_spears_length_is_offered_until_it_refuses() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var mire = await Lay(visit, new(0, 0, 3.5f));
        await TapLoot(mire);
        await visit.Game.Until(() => !HasLoot(mire), seconds: 2);

        // Filled only after the mire has been looted, so that the first half runs with room in the
        // bags and the second without.
        await visit.Try("fill");
        var warden = await Lay(visit, new(0, 0, 3.5f), "Stonewarden");
        await TapLoot(warden);
        // The offer must be withdrawn although the loot is still there, which the next line
        // confirms.
        await visit.Game.Until(() => !IsOffered(warden), seconds: 2);
        Assert.True(HasLoot(warden));
        // One free place is enough to bring the offer back, with no further tap and no step.
        visit.Inventory.DeleteItemStack(visit.Inventory.CarriedItems.Last());
        await visit.Game.Until(() => IsOffered(warden), seconds: 2);

        // Waits for the offer and for the button to be shown, then two frames more, before it
        // taps. The limit of 2 seconds makes a missing offer fail soon.
        async Task TapLoot(SelvaneObjectNode body)
        {
            await visit.Game.Until(() => IsOffered(body) && visit.Beckon.Need("ixn_btn").IsShown, seconds: 2);
            await visit.Game.Frames(2);
            await visit.Tap(visit.Beckon.Need("ixn_btn"));
        }

        static bool IsOffered(SelvaneObjectNode body) =>
            InteractWithObject.Instance is { HasTarget: true } finder && finder.NearestObjectNode?.Oid == body.Oid;
    }, new() { Touch = true });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_use_key_leads_nobody_to_a_body_out_of_a_fight(bool playsByItself) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(0, 0, -2));
        // The fight is begun either by the automatic play or by an attack of the player's own. The
        // key must respect both.
        if (playsByItself) visit.Controller.Get<AutoPlayHandler>()!.StartAutoPlay();
        else await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        // The body is in front at 12 while the foe is behind at 2, so a walk towards the loot
        // would show clearly in the distance measured below.
        await visit.MeetFoe(new(0, 0, 12), ("deadstate", true), ("lootable", true), ("health", 0));
        var stands = visit.Player.Position;
        for (var presses = 0; presses < 3; presses++)
        {
            await visit.Game.Press(Key.F);
            await visit.Game.Seconds(0.7);
        }
        Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.5f);
        // Standing still is not enough: the foe must also be struck again, so the presses have not
        // ended the fight.
        await visit.Game.Until(() => visit.Struck == foe.Oid, seconds: 3);
    });

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData("canvas", false)]
    [InlineData("documents", false)]
    public void Whoever_loots_in_a_fight_goes_on_striking(string? ui, bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 30");
        await visit.Settle();
        var foe = await visit.Summon("Practice dummy", new(-1, 0, 1.5f));
        await visit.Attack(foe);
        await visit.Game.Until(() => visit.Struck == foe.Oid);
        // Two rounds in the same fight, each with a fresh body: first with the key, then with the
        // pointer.
        foreach (var isByKey in (bool[])[true, false])
        {
            var body = await Lay(visit, new(1.3f, 0, 1));
            await visit.Game.Seconds(0.5);
            // The button of the prompt is clicked only with the default interface and without
            // touch. The other cases aim at the body itself on the screen, which could make it the
            // target in place of the foe.
            if (isByKey) await visit.Game.Press(Key.F);
            else if (ui is null && !touch) await visit.ClickAt(Visitor.PlaceOf(visit.Beckon.Need("ixn_btn")));
            else
            {
                // Twice, as many players do out of habit.
                await visit.ClickAt(Visit.OnScreen(body));
                await visit.Game.Seconds(0.2);
                await visit.ClickAt(Visit.OnScreen(body));
            }
            await visit.Game.Seconds(3);
            // The foe must be both the target and the last one struck. isByKey is compared with
            // itself so that a failure names the round.
            Assert.Equal((isByKey, foe.Oid, foe.Oid), (isByKey, ClientAPI.GetTargetOid(), visit.Struck));
        }
    }, new() { Ui = ui, Touch = touch });

    [Fact]
    public void A_body_that_has_been_emptied_is_no_longer_the_target() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var body = await Lay(visit, new(1, 0, 2.5f));
        // A click could fall on the drop that appears on the body within half a second.
        ClientAPI.SetTarget(body.Oid);
        // Makes sure that the target was really taken. Otherwise the -1 at the end, which stands
        // for no target, would prove nothing.
        Assert.Equal(body.Oid, ClientAPI.GetTargetOid());
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => !HasLoot(body));
        Assert.Equal(-1, ClientAPI.GetTargetOid());
    });

    [Theory]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void A_body_that_is_emptied_beside_another_ones_list_is_no_longer_the_target(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // Both bodies lie within arm's reach, at 1.2 and about 1.6, on opposite sides, so that one
        // can be searched and the other emptied without a step.
        SelvaneObjectNode[] bodies = [await Lay(visit, new(1.2f, 0, 0)), await Lay(visit, new(-1.2f, 0, 1))];
        // Opens the list of the first body. The key is then pressed while that list belongs to
        // another body than the target.
        Inventory.Search(bodies[0].Oid);
        await visit.Game.Seconds(1);
        ClientAPI.SetTarget(bodies[1].Oid);
        await visit.Game.Press(Key.F);
        await visit.Game.Until(() => !HasLoot(bodies[1]));
        await visit.Game.Seconds(0.5);
        Assert.Equal(-1, visit.World.TargetId);
    }, new() { Ui = ui });

    [Fact]
    public void A_body_below_a_heap_of_drops_is_offered() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // The 24 hides are thrown around a point 0.4 from the player, nearer than the body, which
        // lies at about 1.7. The body must be offered in spite of them.
        await visit.Scatter(new(0.4f, 0, 0), [.. Enumerable.Repeat(("River Hide", 1), 24)]);
        await visit.Landed(24);
        var body = await Lay(visit, new(1.5f, 0, 0.8f));
        await visit.Game.Until(() => InteractWithObject.Instance!.NearestObjectNode?.Oid == body.Oid, seconds: 2);
    });
}
