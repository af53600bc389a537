/*
 * Checks when one player may strike another, what a blow or a murder does to the attacker's mark
 * and karma, how karma goes away again, and what death costs. Most tests call Meet to set both
 * levels and bring Ann and Ben to one place of the village, then TurnOn for Ann's mode, then Hurt
 * or a request. Results are read as properties through Stat or from the last qelPk and qelDeath
 * messages. The place matters throughout, since each has its own rules for fighting, karma and
 * rising.
 */
namespace Tests;

public class KarmaTests : RealmTest
{
    static int Stat(Player player, string name) => player.Properties.Find<int>(name);

    Map Village => World.Maps["Qel_MainWorld"];

    void Meet(string place, int annsLevel = 30, int bensLevel = 30)
    {
        Ben.Answers = Answers.Never;
        foreach (var (player, level) in new[] { (Ann, annsLevel), (Ben, bensLevel) })
        {
            World.Try(player, $"level {level}");
            World.Do(world => world.TakeTo(player, world.PublicInstance(Village.Scene)!, Village.Places[place]));
        }
        Pass(1);
    }

    void TurnOn() => Ann.Ask("sv.QEL_PK", new() { ["verb"] = "mode", ["data"] = "on" });

    /// <summary>
    /// Goes straight to Combat.Hurt and does not ask MayStrike first. The default amount is there
    /// to kill; a mere blow passes a small one.
    /// </summary>
    void Hurt(Player by, Player target, int amount = 1_000_000) => World.Do(world => world.Get<Combat>().Hurt(by, target, amount));

    /// <summary>
    /// Explains returns true when it has refused the blow and told Ann why. The message is read
    /// only then, because an older refusal may still be her last one; null means that the blow is
    /// allowed.
    /// </summary>
    string? RefusalOfABlow() => World.Do(world => world.Get<Karma>().Explains(Ann, Ben)) ? (string)Ann.Last("qelPk.refused")!["reason"]! : null;

    /// <summary>
    /// The first row is the one that is allowed, and the other Ring rows each change one thing in
    /// it: the mode, or Ben's level to 19. On Red Earth it is the god they share that forbids the
    /// blow.
    /// </summary>
    [Theory]
    [InlineData("Ring", true, 30, null), InlineData("Ring", false, 30, "NOT_PK"), InlineData("Ring", true, 19, "LEVEL")]
    [InlineData("Market", true, 30, "SAFE_ZONE"), InlineData("Court", true, 30, "SAFE_ZONE"), InlineData("Red Earth", true, 30, "FRIEND")]
    public void A_blow_at_a_player_needs_the_mode_the_level_and_the_place(string place, bool isOn, int bensLevel, string? reason)
    {
        Meet(place, bensLevel: bensLevel);
        if (isOn) TurnOn();
        Assert.Equal(reason, RefusalOfABlow());
        Assert.Equal(reason is null, World.Do(world => world.Get<Combat>().MayStrike(Ann, Ben)));
    }

    [Theory]
    [InlineData(30, 100), InlineData(60, 200), InlineData(125, 300)]
    public void A_blow_turns_purple_and_a_murder_red(int level, int karma)
    {
        Meet("Ring", level);
        TurnOn();
        Hurt(Ann, Ben, 5);
        // Ben only strikes back, and so gets neither the state nor the mark that Ann's first blow
        // gave her.
        Hurt(Ben, Ann, 5);
        Assert.Equal((1, 0), (Stat(Ann, "qelPkState"), Stat(Ben, "qelPkState")));
        Assert.Equal((1, 180, 0), (Stat(Ann, "pvpMark"), Stat(Ann, "pvpMarkTime"), Stat(Ben, "pvpMark")));
        Hurt(Ann, Ben);
        Assert.Contains("Ann has slain Ben.", Lines(Ben));
        Assert.Equal((2, karma, 2), (Stat(Ann, "qelPkState"), Stat(Ann, "karmaPoints"), Stat(Ann, "pvpMark")));
        Ben.Command("/release");
        Ben.StepTo(Ann.Place);
        Assert.Equal("PROTECTED", RefusalOfABlow());
    }

    [Fact]
    public void Followers_of_two_gods_fight_on_PvP_ground_without_mark_or_loss_and_are_paid_for_it()
    {
        Meet("Red Earth");
        World.Try(Ben, "god Shiva");
        World.Do(world => world.Get<Combat>().GiveExperience(Ben, 500));
        Assert.Null(RefusalOfABlow());
        Hurt(Ann, Ben);
        Assert.Equal((0, 500, 1), (Stat(Ann, "qelPkState"), Stat(Ben, "experience"), Ledger.Count(Ann, "World Battle Points")));

        // The minutes add up between kills. One minute after the first kill the same victim brings
        // nothing and the count stays at 1; after ten more it rises to 2.
        foreach (var (minutes, points) in ((int, int)[])[(1, 1), (10, 2)])
        {
            Ben.Command("/release");
            Pass(60 * minutes);
            Ben.StepTo(Ann.Place);
            Hurt(Ann, Ben);
            Assert.Equal(points, Ledger.Count(Ann, "World Battle Points"));
        }
    }

    [Theory]
    [InlineData("Red Earth", true), InlineData("Ring", false)]
    public void The_older_switch_leaves_the_gods_colours_to_the_ground_below(string place, bool hasColours)
    {
        Meet(place);
        // Colours must be the same with the older switch on and off: the ground alone decides.
        foreach (var isOn in new[] { true, false })
        {
            Ann.Ask("faction.PVP_REGION", new() { ["enter"] = isOn, ["rMode"] = 2 });
            Ann.Ask("faction.UPDATE_PVP_STATE", new() { ["pvpState"] = isOn });
            Pass(1);
            Assert.Equal(hasColours, Ann.Properties.Find<bool>("rpColorName"));
        }
    }

    [Theory]
    [InlineData(599, 100), InlineData(600, 80), InlineData(950, 20), InlineData(1000, 0), InlineData(5000, 0)]
    public void Much_karma_takes_attack_success(int karma, int left)
    {
        World.Try(Ann, "level 40");
        Deal(deal => deal.Give(Ann, "Nightwarden"));
        Ann.Use(Ann.Belongings.In(Area.Bags).Single(item => Ledger.DefinitionOf(item).Name == "Nightwarden"));
        var usual = Stat(Ann, "attack_rate");
        // Keeps the percentages below meaningful: of at least 20, a fifth is still 4, so only the
        // cases with nothing left can give zero. The division rounds down.
        Assert.InRange(usual, 20, 100);
        World.Try(Ann, $"karma {karma}");
        Assert.Equal(usual * left / 100, Stat(Ann, "attack_rate"));
    }

    [Theory]
    [InlineData("Ring", 75), InlineData("Market", 100)]
    public void Karma_clears_with_time_outside_the_town(string place, int left)
    {
        Meet(place);
        World.Try(Ann, "karma 100");
        // In half an hour 25 of 100 points go in the Ring and none in the Market. The extra second
        // carries the clock past the last step.
        Pass(30 * 60 + 1);
        Assert.Equal(left, Stat(Ann, "karmaPoints"));
    }

    [Fact]
    public void A_red_clears_a_hunters_karma_once_a_day_and_the_locked_strike_nobody()
    {
        Meet("Ring");
        World.Try(Ann, "karma 300");
        World.Try(Ben, "karma 1800");
        Assert.False(World.Do(world => world.Get<Combat>().MayStrike(Ben, Ann)));
        // Ben is raised after each kill so that he can be slain again. Only the first hunt takes
        // 100 from Ann's 300, yet the board counts both.
        for (var hunt = 0; hunt < 2; hunt++)
        {
            Hurt(Ann, Ben);
            World.Do(world => world.Get<Combat>().Raise(Ben));
        }
        Ann.Ask("sv.QEL_PK", new() { ["verb"] = "board", ["data"] = "JUSTICE" });
        Assert.Equal((200, 2L), (Stat(Ann, "karmaPoints"), Ann.Last("qelPk.board")!.Need<long>("meValue")));
    }

    [Theory]
    [InlineData("Silfrijan", 362), InlineData("H.Q. Silfrijan", 500)]
    public void A_death_costs_experience_and_a_feather_gives_some_back(string feather, int after)
    {
        World.Try(Ann, "level 40");
        World.Do(world => world.Get<Combat>().GiveExperience(Ann, 500));
        Deal(deal => deal.Give(Ann, feather));
        World.Try(Ann, "die");
        Ann.Ask("sv.QEL_DEATH", new() { ["verb"] = "info" });
        Assert.Equal(("275", "2.5"), (Ann.Last("qelDeath.info")!["expLost"], Ann.Last("qelDeath.info")!["expPct"]));
        Ann.Use(Ann.Belongings.In(Area.Bags).Single(item => Ledger.DefinitionOf(item).Name == feather));
        // Of 500 the death takes 275 and leaves 225. The plain feather returns half, 137 after
        // rounding down, which makes 362; the other returns all 275.
        Assert.Equal(after, Stat(Ann, "experience"));
    }

    [Theory]
    [InlineData("Ring", 0, "Market;Smithy;Temple"), InlineData("Market", 0, "Market;Smithy;Temple")]
    [InlineData("Ring", 1, ""), InlineData("Ring", 3, ""), InlineData("Court", 0, "")]
    public void Who_falls_in_the_village_may_choose_where_to_rise_but_not_in_a_match(string place, int fallsInAMatch, string points)
    {
        Meet(place);
        Ann.Answers = Answers.Never;
        if (fallsInAMatch > 0) World.Try(Ann, "arena");
        // Makes all falls but the last, which follows below for every case. With 3 it runs twice,
        // and with 0 or 1 not at all.
        for (var fall = 1; fall < fallsInAMatch; fall++)
        {
            World.Try(Ann, "die");
            Pass(4);
        }
        World.Try(Ann, "die");
        Ann.Ask("sv.QEL_DEATH", new() { ["verb"] = "info" });
        Assert.Equal(points, Ann.Last("qelDeath.info")!["points"]);
    }

    /// <summary>
    /// The points are numbered from zero in the order Market, Smithy, Temple: "1" is the Smithy,
    /// while "3" and "-1" lie just outside the list. In the last row the point is valid, but Ann is
    /// not dead.
    /// </summary>
    [Theory]
    [InlineData(true, "1", true), InlineData(true, "3", false), InlineData(true, "-1", false), InlineData(false, "1", false)]
    public void Only_the_fallen_rise_and_only_at_a_point_that_was_offered(bool isDead, string point, bool moves)
    {
        Meet("Market");
        if (isDead) World.Try(Ann, "die");
        Ann.Ask("sv.QEL_DEATH", new() { ["verb"] = "respawn", ["data"] = point });
        Assert.Equal(Village.Places[moves ? "Smithy" : "Market"], Ann.Place);
        // Only a refusal is answered with an info message, so there is no "ok" to read after a
        // successful rise.
        Assert.Equal(moves ? null : "0", Ann.Last("qelDeath.info")?["ok"]);
    }

    /// <summary>
    /// A level 30 monster takes 5 points, one of level 20 takes 1, and one of level 19 none. The
    /// twenty kills at level 40 stop at 65 together, the most for a day.
    /// </summary>
    [Theory]
    [InlineData(30, 1, 195), InlineData(20, 2, 198), InlineData(19, 2, 200), InlineData(40, 20, 135)]
    public void Monsters_clear_karma_by_their_level_and_only_so_much_a_day(int level, int kills, int left)
    {
        Meet("Ring");
        World.Try(Ann, "karma 200");
        World.Do(world =>
        {
            var monster = world.Spawn("Practice dummy", Ann.Instance, Ann.Place);
            monster.Set("level", level);
            // Raises the event itself, so one dummy can fall many times without being fought or
            // spawned again.
            for (var kill = 0; kill < kills; kill++) world.Raise(new Fell(monster, Ann));
        });
        Assert.Equal(left, Stat(Ann, "karmaPoints"));
    }

    [Fact]
    public void A_running_orb_clears_karma_in_town_too()
    {
        Meet("Market");
        World.Try(Ann, "karma 100");
        World.Try(Ann, "give Karma Orb 30");
        Ann.Use(Ann.Belongings.In(Area.Bags).Single(item => Ledger.DefinitionOf(item).Name == "Karma Orb"));
        Pass(5 * 60);
        // Time alone clears nothing in the Market, so the 30 points lost in five minutes are the
        // orb's work.
        Assert.Equal(70, Stat(Ann, "karmaPoints"));
    }

    /// <summary>
    /// The lock begins at exactly 1800, and with 1799 no refusal is sent.
    /// </summary>
    [Theory]
    [InlineData(1799, null), InlineData(1800, "KARMA_LOCK")]
    public void The_locked_use_no_skill_at_all(int karma, string? refusal)
    {
        World.Try(Ann, $"karma {karma}");
        World.Try(Ann, "cast Mind Ward");
        Assert.Equal(refusal, Ann.Last("qelPk.refused")?["reason"]);
    }
}
