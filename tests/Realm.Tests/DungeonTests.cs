/*
 * Checks dungeon runs from the gate to the chest as a client sees them: requests go out as a verb
 * with data parted by bars, and the last message of a subtype tells the outcome. A run is entered,
 * its foes are slain in two waves, and it turns from RUNNING to CLEARED, TIMEOUT or ABANDONED as
 * the test lets time pass. `Clear` bundles the successful path for tests about what follows it.
 * Rewards, guild entries and the hour in Ruzize are counted by day, week or second, so the order
 * of practice lines and passed time matters.
 */
namespace Tests;

public class DungeonTests : RealmTest
{
    static void Send(Companion player, string verb, string data = "") => player.Ask("sv.QEL_DUNGEON", new() { ["verb"] = verb, ["data"] = data });

    /// <summary>
    /// Reads the latest result after sending, so it suits only verbs that are answered with one.
    /// </summary>
    static (object?, object?) AnswerTo(Companion player, string verb, string data = "")
    {
        Send(player, verb, data);
        var result = player.Last("qelDungeon.result")!;
        return (result["reason"], result["names"]);
    }

    static object? StateFor(Companion player) => player.Last("qelDungeon.run")!["state"];

    /// <summary>
    /// Copies the living into an array, so that slaying them cannot disturb the walk over them when
    /// the hall's creatures change.
    /// </summary>
    static Creature[] Living(Player player) => [.. player.Instance.Things.OfType<Creature>().Where(creature => !Combat.IsDead(creature))];

    /// <summary>
    /// Goes through `Combat.Hurt` in Ann's or another player's name, so these kills count as
    /// earned, unlike those of the "slay" verb.
    /// </summary>
    void SlayAll(Companion player) => World.Do(world => Array.ForEach(Living(player), foe => world.Get<Combat>().Hurt(player, foe, 1_000_000)));

    /// <summary>
    /// Slays twice because the boss appears only once the first foes have fallen. The 20 seconds
    /// let the run close and carry the player home.
    /// </summary>
    void Clear(Companion player, string data = "vuded|0")
    {
        Assert.Equal(("Ok", ""), AnswerTo(player, "enter", data));
        SlayAll(player);
        SlayAll(player);
        Pass(20);
    }

    /// <summary>
    /// Ben is kept from answering by himself, so he is not ready until a test sends it for him.
    /// </summary>
    void Gather()
    {
        Ben.Answers = Answers.Never;
        World.Try(Ann, "party Ben");
    }

    [Fact]
    public void The_boss_falls_while_the_run_is_on_and_the_chest_comes_once_a_day()
    {
        Send(Ann, "enter", "vuded|0");
        SlayAll(Ann);
        Assert.Equal("Vuded Colossus", Assert.Single(Living(Ann)).Name);
        SlayAll(Ann);
        // The boss is dead, but the run goes on for a moment before the chest comes.
        Assert.Equal(("RUNNING", true), (StateFor(Ann), Ann.Last("qelDungeon.run")!["bossDead"]));
        Pass(20);
        var card = Ann.Last("qelDungeon.clear")!;
        Assert.Contains(Ann.Belongings.In(Area.Bags), item => Equals(item.Template, card["r0_item"]) && Equals(item.Count, card["r0_count"]));
        Assert.Equal(("CLEARED", World.Home, 3000L, 1),
            (StateFor(Ann), Ann.Instance, Ledger.Count(Ann, "Verida"), Ann.Last("qelDungeon.snapshot")!["d0_dayUsed"]));
        Assert.DoesNotContain(World.Instances, instance => instance.IsPrivate);

        // The second clear on the same day succeeds but is not eligible, so the Verida stays at
        // 3000.
        Clear(Ann);
        Assert.Equal((false, 3000L), (Ann.Last("qelDungeon.clear")!["eligible"], Ledger.Count(Ann, "Verida")));
        Assert.Equal(0L, PromisedVerida());
        World.Try(Ann, "give Dungeon Pass 3");
        Assert.Equal(3000L, PromisedVerida());
        // Three passes are at hand, yet only two of the three clears are paid: 3000 + 2 × 3000 =
        // 9000, and one pass is left. A pass is not spent once the day allows no more.
        for (var clear = 0; clear < 3; clear++) Clear(Ann);
        Assert.Equal((9000L, 1L), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Dungeon Pass")));
        // A new day brings back the free clear, which pays 3000 without touching the pass that is
        // left.
        World.Try(Ann, "days 1");
        Clear(Ann);
        Assert.Equal((12000L, 1L), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Dungeon Pass")));

        object? PromisedVerida()
        {
            Send(Ann, "rewards", "vuded|0");
            return Ann.Last("qelDungeon.rewards")!["verida"];
        }
    }

    /// <summary>
    /// Plays the run second by second with plain strikes, to show that the easy path can be won
    /// without skill points or gear. Running out of time would end in TIMEOUT and fail the last
    /// check.
    /// </summary>
    [Fact]
    public void A_newcomer_with_bare_fists_who_steps_aside_drinks_and_rests_clears_the_easy_path_in_time()
    {
        Send(Ann, "enter", "vuded|0");
        Ann.Answers = Answers.Never;
        World.Try(Ann, "give Small Amrita 5");
        while (Living(Ann) is [var foe, ..])
        {
            while (!Combat.IsDead(foe))
            {
                // Getting out of danger comes first. Only when no way out is called for, and the
                // spot at the foe is not barred, does she step up to two units before it.
                if (World.Get<Combat>().WayOut(Ann) is { } safe) Ann.StepTo(safe);
                else if (!World.Get<Combat>().IsBarred(Ann, foe.Place)) Ann.StepTo(foe.Place - new Place(0, 0, 2));
                // The attack is started only when she is not yet striking this foe, as a started
                // one goes on by itself.
                if (World.Get<Combat>().StruckBy(Ann) != foe.Id) World.Do(world => world.Raise(new Attack(Ann, foe.Id, "strike", Starts: true)));
                if (Ann.Properties.Find<int>("health") < 60 && Ann.Belongings.In(Area.Bags).FirstOrDefault() is { } potion) Ann.Use(potion);
                Pass(1);
                Assert.False(Combat.IsDead(Ann), $"{foe.Name} has won.");
            }
            // The rest at the gate restores her between fights, and after the last foe it gives
            // the run time to be cleared.
            Ann.StepTo(Ann.Instance.Gate);
            Pass(15);
        }
        Assert.Equal("CLEARED", StateFor(Ann));
    }

    [Fact]
    public void A_chest_that_finds_no_room_comes_by_mail()
    {
        World.Try(Ann, "fill");
        Clear(Ann);
        Assert.Equal(true, Ann.Last("qelDungeon.clear")!["mailed"]);
        Assert.NotEmpty(Ann.Belongings.In(Area.Mail));
    }

    /// <summary>
    /// Path 1 is refused for Ann's level and names her, while an unknown path or a missing part
    /// gives "Unknown". Ruzize is not entered through this verb at all.
    /// </summary>
    [Theory]
    [InlineData("vuded|1", "Level", "Ann"), InlineData("vuded|9", "Unknown", ""), InlineData("vuded", "Unknown", "")]
    [InlineData("", "Unknown", ""), InlineData("ruzize|0", "Mode", ""), InlineData("ashram|0|x", "NoGuild", "")]
    public void The_gate_says_why_it_stays_shut(string data, string reason, string names)
    {
        Assert.Equal((reason, names), AnswerTo(Ann, "enter", data));
        Assert.Equal(World.Home, Ann.Instance);
    }

    [Fact]
    public void A_party_goes_down_together_when_its_leader_asks_and_all_are_ready()
    {
        Gather();
        var passerBy = World.Companion("Cleo");
        Assert.Equal(("NotLeader", ""), AnswerTo(Ben, "enter", "vuded|0"));
        Assert.Equal(("NotReady", "Ben"), AnswerTo(Ann, "enter", "vuded|0"));
        Send(Ben, "ready", "1");
        Assert.Equal(true, Ann.Last("qelDungeon.lobby")!["p1_ready"]);
        Assert.Equal(("Ok", ""), AnswerTo(Ann, "enter", "vuded|0"));
        Assert.Equal([Ann, Ben], Ann.Instance.Players);
        Assert.Equal([passerBy], World.Home.Players);
        // A second request is refused because both are already on a run, and both are named.
        Assert.Equal(("Busy", "Ann, Ben"), AnswerTo(Ann, "enter", "vuded|0"));
        Assert.Equal(("Denied", ""), AnswerTo(Ben, "slay"));
    }

    /// <summary>
    /// Ann still answers by herself here. Nobody sends "enter": Ben's being ready is enough for her
    /// to start the run within three seconds.
    /// </summary>
    [Fact]
    public void A_companion_who_leads_a_room_goes_down_when_the_newcomer_is_ready()
    {
        Ben.Answers = Answers.Never;
        Send(Ann, "lfg", "vuded|0|LEAD|1|7||0");
        World.Try(Ann, "party Ben");
        Send(Ben, "ready", "1");
        Pass(3);
        Assert.Equal(("RUNNING", "Qel_VudedDungeon"), (StateFor(Ben), Ben.Instance.Map.Scene));
    }

    [Fact]
    public void Those_who_are_not_ready_read_once_where_their_leader_waits()
    {
        Ben.Answers = Answers.Never;
        World.Try(Ann, "party Ben");
        // Read only to drop what Ben was told on joining, so that the single line below can be
        // none but the notice.
        Lines(Ben);
        for (var look = 0; look < 2; look++) Send(Ann, "lobby", "vuded");
        Send(Ben, "lobby", "vuded");
        Assert.Equal("Ann waits for you at Vuded Dungeon", Ben.Last("announcement")!["AnnouncementText"]);
        Assert.StartsWith("Ann waits for you at Vuded", Assert.Single(Lines(Ben)));
        Assert.DoesNotContain(Lines(Ann), static line => line.Contains("waits", StringComparison.Ordinal));
    }

    /// <summary>
    /// The same request is refused as "Far" from the entrance and granted at the dais. A way that
    /// does not exist is refused even there.
    /// </summary>
    [Fact]
    public void A_dais_carries_only_those_who_stand_at_it()
    {
        Send(Ann, "enter", "vuded|0");
        Assert.Equal(("Far", ""), AnswerTo(Ann, "portal", "1|0"));
        Ann.StepTo(new(0, 0, 60));
        Assert.Equal(("Unknown", ""), AnswerTo(Ann, "portal", "1|1"));
        Send(Ann, "portal", "1|0");
        Assert.Equal(new(96, 0, 3), Ann.Place);
    }

    [Fact]
    public void An_empty_run_waits_for_a_while_and_is_then_given_up()
    {
        Send(Ann, "enter", "vuded|0");
        var copy = Ann.Instance;
        Ann.Leave();
        // An empty run is kept for longer than 170 seconds. Coming back starts the count anew, so
        // a second 170 still leaves it RUNNING, and only 20 more, 190 in a row, end it.
        Pass(170);
        Send(Ann, "rejoin");
        Assert.Equal(copy, Ann.Instance);
        World.Try(Ann, "go Yard");
        Pass(170);
        Assert.Equal("RUNNING", StateFor(Ann));
        Pass(20);
        Assert.Equal(("ABANDONED", true), (StateFor(Ann), copy.HasEnded));
    }

    [Fact]
    public void When_time_runs_out_all_are_carried_home_with_nothing()
    {
        Send(Ann, "enter", "vuded|0");
        // The limit is 900 seconds. At 901 the run has ended but Ann still stands in it, and she
        // is carried home a few seconds later.
        Pass(901);
        Assert.Equal(("TIMEOUT", "Qel_VudedDungeon"), (StateFor(Ann), Ann.Instance.Map.Scene));
        Pass(8);
        Assert.Equal((World.Home, null), (Ann.Instance, Ann.Last("qelDungeon.clear")));
    }

    [Fact]
    public void A_game_masters_slaying_clears_the_halls_and_earns_nothing()
    {
        World.Try(Ann, "admin 3");
        Send(Ann, "enter", "vuded|0");
        Send(Ann, "slay");
        Send(Ann, "slay");
        Pass(20);
        Assert.Equal("CLEARED", StateFor(Ann));
        Assert.Equal((1, 0, 0L), (Ann.Level, Ann.Properties["experience"], Ledger.Count(Ann, "Verida")));
        // The slain run has not used up the day's reward, so an honest clear afterwards is still
        // eligible.
        Clear(Ann);
        Assert.Equal(true, Ann.Last("qelDungeon.clear")!["eligible"]);
    }

    [Fact]
    public void A_guild_clears_its_halls_once_a_week_and_gets_back_an_entry_that_it_gives_up()
    {
        World.Inhabit<Guilds>();
        World.Try(Ann, "guild rank 2");
        // Rank is looked at before the opening day, so the wrong rank is told even while the halls
        // are closed.
        Assert.Equal(("Rank", ""), AnswerTo(Ann, "enter", "ashram|0|"));
        World.Try(Ann, "guild rank 1");
        Assert.Equal(("Closed", ""), AnswerTo(Ann, "enter", "ashram|0|"));
        World.Try(Ann, "days 3");
        Assert.Equal(("NotGuild", "Ben"), AnswerTo(Ann, "enter", $"ashram|0|{Ben.Id}"));
        // This entry is left before anything is slain and must not count, which is why one
        // attempt, not two, is told after the clear.
        Send(Ann, "enter", "ashram|0|");
        Send(Ann, "leave");
        Pass(9);
        Clear(Ann, "ashram|0|");
        Assert.Equal((1, ("Cleared", "")), (Ann.Last("qelDungeon.snapshot")!["d2_attempts"], AnswerTo(Ann, "enter", "ashram|0|")));
        World.Try(Ann, "days 7");
        Assert.Equal(("Ok", ""), AnswerTo(Ann, "enter", "ashram|0|"));
    }

    /// <summary>
    /// As a Game Master she gets in whatever her rank and the day. The rank is changed during the
    /// run to prove that only the one held at the start decides.
    /// </summary>
    [Theory]
    [InlineData(2, 1, false), InlineData(1, 2, true)]
    public void A_run_counts_for_the_guild_if_its_game_master_had_the_rank_for_it_at_the_start(int rank, int later, bool counts)
    {
        World.Inhabit<Guilds>();
        foreach (var line in (string[])[$"guild rank {rank}", "admin 3"]) World.Try(Ann, line);
        Send(Ann, "enter", "ashram|0|");
        World.Try(Ann, $"guild rank {later}");
        SlayAll(Ann);
        SlayAll(Ann);
        Pass(20);
        var halls = Ann.Last("qelDungeon.snapshot")!;
        Assert.Equal(("CLEARED", counts ? 1 : 0, counts), (StateFor(Ann), halls["d2_attempts"], halls["d2_cleared"]));
        Assert.Equal(counts, Ann.Last("general_event") is not null);
    }

    [Fact]
    public void The_hour_ends_at_home()
    {
        World.Try(Ann, "go Qel_Ruzize");
        Pass(600);
        Ann.Leave();
        Send(Ann, "status");
        // Of 3600 seconds 600 are used, and leaving the game does not give them back.
        Assert.Equal(3000L, Ann.Last("qelDungeon.ruzize")!["left"]);
        Pass(3001);
        Assert.Equal((World.Home, 0L), (Ann.Instance, Ann.Last("qelDungeon.ruzize")!["left"]));
    }
}
