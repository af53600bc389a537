/*
 * Tests crafting, harvesting and skinning, and the arena from its queue to the payment of the
 * winner. Requests go out as a player's client would send them, and Pass moves time on, so the
 * numbers given to it decide which stage a craft or match has reached. World.Home holds both the
 * workplaces and the ring, which is why the house's fighters are looked for among its things.
 */
namespace Tests;

public class WorkAndArenaTests : RealmTest
{
    /// <summary>
    /// One iron takes 3 ore, so the 6 given are enough for a count of 2, while 3 would need 9. The
    /// other cases fail by a negative count, the wrong station or the wrong place.
    /// </summary>
    [Theory]
    [InlineData("Smithy", "Refinery", 2, false, "CraftingCompleted")]
    [InlineData("Smithy", "Refinery", 2, true, "CraftingInterrupted")]
    [InlineData("Smithy", "Refinery", 3, false, "CraftingFailed")]
    [InlineData("Smithy", "Refinery", -1, false, "CraftingFailed")]
    [InlineData("Smithy", "Anvil", 1, false, "CraftingFailed")]
    [InlineData("Gate", "Refinery", 1, false, "CraftingFailed")]
    public void Iron_is_made_from_enough_ore_by_who_stands_still_at_the_refinery(string place, string station, int count, bool walks, string end)
    {
        World.Try(Ann, "give Moon Iron Ore 6");
        Ann.StepTo(World.Home.Map.Places[place]);
        Ann.Ask("crafting.CRAFT_ITEM", new() { ["RecipeId"] = 1, ["count"] = count, ["stationType"] = station });
        if (walks) Ann.StepTo(Ann.Place + new Place(2, 0, 0));
        Pass(7);
        Assert.Equal(end, Ann.Last("CraftingMsg")!["PluginMessageType"]);
        // A craft that fails or is interrupted costs nothing: all 6 ore are still there.
        Assert.Equal(end == "CraftingCompleted" ? (0, 2) : (6, 0), (Ledger.Count(Ann, "Moon Iron Ore"), Ledger.Count(Ann, "Moon Iron")));
    }

    [Fact]
    public void A_node_yields_to_the_quicker_of_two_and_grows_again()
    {
        // Ann starts one second ahead of Ben. After 5 seconds in all she has the drops, while Ben
        // has none and is told that the node is inactive.
        foreach (var miner in new[] { Ann, Ben })
        {
            miner.Ask("crafting.HARVEST_RESOURCE", new() { ["resourceID"] = 7 });
            Pass(1);
        }
        Pass(3);
        Assert.Equal((2, null, false), (Ann.Last("resource_drops")!["numDrops"], Ben.Last("resource_drops"), Ben.Last("resource_state")!["active"]));
        Pass(30);
        Assert.Equal(true, Ben.Last("resource_state")!["active"]);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_yield_that_full_bags_refuse_follows_by_mail(bool leaves)
    {
        World.Try(Ann, "fill");
        World.Try(Ann, "harvest");
        var found = Ann.Last("resource_drops")!;
        Ann.Ask("crafting.GATHER_RESOURCE", new() { ["resourceID"] = found["resourceNode"], ["itemID"] = found["drop0"] });
        // The bags are full, so the gathering moves nothing, and the mail must still be empty: it
        // is sent only once Ann leaves or the wait is over.
        Assert.Empty(Ann.Belongings.Mail);
        if (leaves) Ann.Leave();
        else Pass(61);
        // The character is looked up through the accounts, which also works after Ann has left the
        // world.
        Assert.Equal((int)found["numDrops"]!, World.Accounts.FindCharacter("Ann")!.Belongings.In(Area.Mail).Count());
    }

    [Fact]
    public void A_lion_is_skinned_once_and_not_before_it_has_been_searched()
    {
        var lion = World.Do(world => world.Spawn("Temple lion", Ann.Instance, Ann.Place));
        // A creature is named to the harvest by its negated id: the lion with id 5 would be sent
        // as -5. An id too large for an int wraps instead of throwing.
        void Skin() => Ann.Ask("crafting.HARVEST_RESOURCE", new() { ["resourceID"] = unchecked(-(int)lion.Id) });

        World.Do(world => world.Get<Combat>().Hurt(Ann, lion, 10_000));
        // Called only to clear what Ann has heard so far, so that the next reading holds nothing
        // but the answer to Skin.
        Lines(Ann);
        Skin();
        Assert.Equal(["Take what it carries first."], Lines(Ann));
        Ann.Command("/lootAll", lion);
        Skin();
        Pass(4);
        var hides = Ann.Last("resource_drops")!;
        // Skinning removes the lion from the instance, so the last attempt below finds nothing.
        Assert.Equal((1, null), (hides["numDrops"], Ann.Instance.Find(lion.Id)));
        Ann.Ask("crafting.GATHER_RESOURCE", new() { ["resourceID"] = hides["resourceNode"], ["itemID"] = hides["drop0"] });
        Assert.Equal("River Hide", Ann.Last("inventory_event") is { } found ? World.Book.Find("items", (int)found["itemID"]!)!.Name : null);
        Lines(Ann);
        Skin();
        Assert.Equal(["There is nothing to skin here."], Lines(Ann));
    }

    [Theory]
    [InlineData(9002, "Three Lamps does not admit the level of Ann."), InlineData(9003, "Dawn Trial is shut at this hour.")]
    public void An_arena_keeps_its_levels_and_hours(int arena, string refusal)
    {
        Lines(Ann);
        Ann.Ask("arena.joinQueue", new() { ["arenaTemp"] = arena });
        Assert.Equal([refusal], Lines(Ann));
    }

    [Fact]
    public void Whose_karma_forbids_every_fight_is_not_admitted()
    {
        World.Try(Ann, "karma 1800");
        Lines(Ann);
        Ann.Ask("arena.joinQueue", []);
        Assert.Equal(["The karma of Ann forbids every fight."], Lines(Ann));
    }

    [Fact]
    public void Companions_fill_the_side_of_whoever_queues_alone()
    {
        // Two helpers and Ann make the side of three. They follow her while the match lasts and
        // are let go when she leaves.
        Companion[] helpers = [Ben, World.Companion("Chiro")];
        World.Try(Ann, "level 20");
        Ann.Ask("arena.joinQueue", new() { ["arenaTemp"] = 9002 });
        Pass(6);
        Assert.Equal((3, 3), (Ann.Last("arena_setup")!["teamSize0"], Ann.Last("arena_setup")!["teamSize1"]));
        Assert.All(helpers, helper => Assert.Equal(Ann, helper.Follows));
        Ann.Ask("arena.leaveArena", []);
        Assert.All(helpers, static helper => Assert.Null(helper.Follows));
    }

    [Fact]
    public void Nobody_strikes_his_own_helper_however_red_that_one_is()
    {
        foreach (var player in (Companion[])[Ann, Ben, World.Companion("Chiro")])
        {
            World.Try(player, "level 30");
            World.Try(player, "karma 0");
            player.StepTo(World.Home.Map.Places["Ring"]);
        }
        World.Try(Ben, "karma 200");
        bool MayStrike() => World.Do(world => world.Get<Combat>().MayStrike(Ann, Ben));

        // First shows that Ben's karma lets Ann strike him here. Without this, the refusal during
        // the match would prove nothing.
        Assert.True(MayStrike());
        Ann.Ask("arena.joinQueue", new() { ["arenaTemp"] = 9002 });
        Pass(14);
        Assert.Equal((Ann, false), (Ben.Follows, MayStrike()));
        Ann.Ask("arena.leaveArena", []);
        // Brings Ben back to Ann, so that distance cannot be what decides the last check.
        Ben.StepTo(Ann.Place);
        Assert.True(MayStrike());
    }

    [Fact]
    public void Two_matches_have_the_ring_side_by_side()
    {
        foreach (var player in (Companion[])[Ann, Ben])
        {
            player.Answers = Answers.Never;
            World.Try(player, "arena");
        }
        // The players of the two matches stand as far apart as the fighters checked below: each
        // match is moved as a whole.
        Assert.Equal(6.6f, (Ben.Place - Ann.Place).Length, 0.01);
        Pass(10.1);
        var house = World.Home.Things.OfType<Creature>().ToArray();
        Assert.Equal(6.6f, (house[0].Place - house[1].Place).Length, 0.1);
    }

    [Fact]
    public void The_house_strikes_whoever_only_stands_in_the_ring()
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "arena");
        Pass(20);
        Assert.Equal("damageTaken", Ann.Last("Arena_stat_update")!["stat"]);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_fall_costs_experience_and_gear_but_in_the_ring_only_a_point(bool isInTheRing)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 20");
        Deal(deal => deal.Give(Ann, "Reedcutter"));
        Ann.Use(Ann.Belongings.Items.First(item => Ledger.DefinitionOf(item).Name == "Reedcutter"));
        // Gives Ann experience that the fall can take. Without it there might be nothing to lose.
        World.Do(world => world.Get<Combat>().GiveExperience(Ann, 1000));
        if (isInTheRing) World.Try(Ann, "arena");
        Pass(11);
        // Taken right before the fall, so that nothing which happened while time passed is counted
        // as its cost.
        var before = Wealth();
        World.Try(Ann, "die");
        Assert.Equal((isInTheRing, isInTheRing), (before.Experience == Wealth().Experience, before.Durability == Wealth().Durability));

        (int Experience, int Durability) Wealth() => (Ann.Properties.Find<int>("experience"), Ann.Belongings.In(Area.Worn).Sum(static item => item.Durability));
    }

    [Fact]
    public void Only_those_of_a_match_fight_in_it_and_the_house_has_their_level()
    {
        Ann.Answers = Answers.Never;
        // Ben follows Ann but is not of her match, so he and the fighter may not strike each
        // other.
        Ben.Follows = Ann;
        World.Try(Ann, "level 60");
        World.Try(Ann, "arena");
        Pass(11);
        var fighter = World.Home.Things.OfType<Creature>().Single();
        bool MayStrike(Thing by, Thing target) => World.Get<Combat>().MayStrike(by, target);
        Assert.Equal((60, true, true), (fighter.Properties["level"], MayStrike(Ann, fighter), MayStrike(fighter, Ann)));
        Assert.Equal((false, false), (MayStrike(Ben, fighter), MayStrike(fighter, Ben)));
        Pass(8);
        Assert.True(Ann.Properties.Find<int>("health") < Ann.Properties.Find<int>("health-max"));
        // Ann has been hurt by now, yet the fighter is whole: Ben, though he follows her, has not
        // struck it.
        Assert.Equal(fighter.Properties["health-max"], fighter.Properties["health"]);
    }

    [Fact]
    public void Three_strike_at_three_whose_companions_leave_the_first_blow_to_the_player()
    {
        Ann.Answers = Answers.Never;
        foreach (var helper in (Companion[])[Ben, World.Companion("Chiro")]) World.Try(helper, "level 30");
        World.Try(Ann, "level 20");
        Ann.Ask("arena.joinQueue", new() { ["arenaTemp"] = 9002 });
        Pass(22);
        var house = World.Home.Things.OfType<Creature>().ToArray();
        // The health missing from all three fighters together, whoever took it.
        int Lost() => house.Sum(static fighter => fighter.Properties.Find<int>("health-max") - fighter.Properties.Find<int>("health"));
        Assert.Equal((3, 0), (house.Length, Lost()));
        // This blow takes exactly 1, so a loss above 1 after the next 5 seconds comes from further
        // blows.
        World.Do(world => world.Get<Combat>().Hurt(Ann, house[0], 1));
        Pass(5);
        Assert.True(Lost() > 1);
    }

    [Fact]
    public void Whoever_travels_to_another_map_forfeits_the_match()
    {
        World.Try(Ann, "arena");
        Pass(12);
        World.Do(world => world.TakeTo(Ann, world.PublicInstance("Qel_Vedid")!));
        Assert.NotNull(Ann.Last("arena_end"));
        Pass(60);
        // The wait shows that no payment comes later either, and that no fighter is left behind at
        // home.
        Assert.Equal((0, 0), (Ledger.Count(Ann, "Verida"), World.Home.Things.OfType<Creature>().Count()));
    }

    /// <summary>
    /// Three wins reach the goal, so no waiting is needed. With one win the match goes on until its
    /// time has run out, for which the 60 seconds are passed.
    /// </summary>
    [Theory]
    [InlineData(3, 0), InlineData(1, 60)]
    public void A_match_ends_at_the_goal_or_with_its_time_pays_its_winner_and_leaves_no_fighter_standing(int wins, int wait)
    {
        // The fallen may still be among the things of the instance, so they are sorted out here.
        Creature[] Standing() => [.. World.Home.Things.OfType<Creature>().Where(fighter => !Combat.IsDead(fighter))];

        World.Try(Ann, "level 20");
        Ann.Answers = Answers.Never;
        World.Try(Ann, "arena");
        Pass(7);
        // Ann needs this much health to outlast the blows of the house; her fall would disturb the
        // score.
        World.Do(_ => Ann.Set(new() { ["health"] = 1_000_000, ["health-max"] = 1_000_000 }));
        for (var win = 0; win < wins; win++)
        {
            // Gives the next fighter time to stand. Single throws if there is none or more than
            // one.
            Pass(3.5);
            Assert.Null(Ann.Last("arena_end"));
            World.Do(world => world.Get<Combat>().Hurt(Ann, Standing().Single(), 100_000));
        }
        Pass(wait + 4);
        Assert.Equal((wins, true, 0), (Ann.Last("Arena_teamstat_update")!["score"], Ann.Last("arena_end") is not null, Standing().Length));
        Assert.Equal(150, Ledger.Count(Ann, "Verida"));
    }
}
