/*
 * Tests the commands and server verbs of Game Masters: the admin level they ask, their answers to
 * senseless input, and what they do. Master gives Ann an admin level and empties what she has
 * heard, so a test can demand exactly one line in answer. Commands in chat ask for level 3 and
 * verbs of the server for level 5, and the refusals are tried one level below. The later tests
 * look at the world itself: goods, ranks, places, timed messages, accounts and definitions.
 */
namespace Tests;

public class GameMasterTests : RealmTest
{
    /// <summary>
    /// Ben is read for the effect of the read, because some commands name him. This comes before
    /// ForgetHeard, so that nothing Ann hears on his account or about her new level is counted by
    /// Assert.Single.
    /// </summary>
    Companion Master(int level = 3)
    {
        World.Try(Ann, $"admin {level}");
        _ = Ben;
        Ann.ForgetHeard();
        return Ann;
    }

    [Theory]
    [InlineData("/gi 1301 5")]
    [InlineData("/getCurrency 1 500")]
    [InlineData("/getSkillCurrent 1 1")]
    [InlineData("/getExp 5000")]
    [InlineData("/gm 1")]
    [InlineData("/gotopos 40 0 40")]
    [InlineData("/gotoplayer Ben")]
    [InlineData("/summon Ben")]
    [InlineData("/ci Qel_Vedid")]
    [InlineData("/setWorldTime 2031 5 14 23 0")]
    [InlineData("/setWeatherProfile 3")]
    public void Below_level_three_a_command_gets_only_a_refusal(string line)
    {
        Master(level: 2).Command(line);
        Assert.Equal("Only a Game Master can do that.", Assert.Single(Ann.Heard).Text);
    }

    [Theory]
    [InlineData("server.Reload")]
    [InlineData("server.Shutdown")]
    [InlineData("sv.RESET_PVP_RANKING")]
    public void Below_level_five_a_verb_of_the_server_gets_only_a_refusal(string verb)
    {
        // All three verbs get the same time of 1, which would be a quick shutdown if the level
        // were not checked first.
        Master(level: 4).Ask(verb, new() { ["time"] = 1 });
        Assert.Equal("Only a Game Master can do that.", Assert.Single(Ann.Heard).Text);
    }

    /// <summary>
    /// The answers tell two kinds of bad input apart. The word north is no number and gets the
    /// usage line, while 1e30 can be read as a number and is refused for its size.
    /// </summary>
    [Theory]
    [InlineData("/gi -1 1", "There is no item -1.")]
    [InlineData("/gi 1301 0", "Ask for 1 or more.")]
    [InlineData("/getCurrency 1301 5", "There is no currency 1301.")]
    [InlineData("/getCurrency 1 -5", "Ask for 1 or more.")]
    [InlineData("/getSkillCurrent 0 1", "There is no skill 0.")]
    [InlineData("/getExp -1", "Ask for 1 or more.")]
    [InlineData("/gm 2", "Write it like this")]
    [InlineData("/gotopos 1 north 3", "Write it like this")]
    [InlineData("/gotopos 1e30 0 0", "That lies beyond the world.")]
    [InlineData("/summon Nobody", "Nobody named Nobody is in the world.")]
    [InlineData("/setWorldTime 0 0 0 0 0", "Write it like this")]
    public void What_makes_no_sense_is_answered_by_a_line(string line, string answer)
    {
        Master().Command(line);
        // Only the start is compared, since a row such as "Write it like this" gives just the
        // beginning of the answer.
        Assert.StartsWith(answer, Assert.Single(Ann.Heard).Text);
    }

    [Fact]
    public void More_than_the_bags_hold_gives_nothing()
    {
        var before = Ledger.Count(Master(), "Small Amrita");
        // The count must not change at all: a request that does not fit is dropped whole and does
        // not fill the bags as far as they go.
        Ann.Command($"/gi 1301 {int.MaxValue}");
        Assert.Equal(before, Ledger.Count(Ann, "Small Amrita"));
    }

    [Fact]
    public void Ranks_that_are_taken_cost_no_points_and_end_at_the_highest()
    {
        World.Try(Master(), "level 10");
        var points = Ann.Last("skills")!["skillPoints"];
        var skill = World.Book["skills"].First(skill => skill.Name == "Whirl");
        Ann.Command($"/getSkillCurrent {skill.Id} {int.MaxValue}");
        // The asked rank is int.MaxValue, so it has to be cut down to the highest number in the
        // skill's "abilities" list. The points were read before the command and must be the same
        // after it.
        Assert.Equal(skill.Numbers("abilities").Max(ability => ability.Number), World.Get<Realm.Skills>().RankOf(Ann, skill));
        Assert.Equal(points, Ann.Last("skills")!["skillPoints"]);
    }

    [Fact]
    public void A_player_is_visited_and_fetched_across_instances()
    {
        Master();
        World.Try(Ben, "go Qel_Vedid Altar");
        // The name is written in lower case on purpose: players are found whatever the case.
        Ann.Command("/gotoplayer ben");
        AssertSideBySide(Ben.Instance);

        // Ann leaves Ben behind in the other instance, so the summons has to bring him across as
        // well. The check with World.Home shows that Yard leads there.
        Ann.Command("/ci Yard");
        Ann.Command("/summon Ben");
        AssertSideBySide(World.Home);

        void AssertSideBySide(Realm.Instance where)
        {
            Assert.Equal((where, where), (Ann.Instance, Ben.Instance));
            // The lower bound matters too: whoever arrives stands 1 to 2 away and not on the same
            // spot.
            Assert.InRange((Ann.Place - Ben.Place).Length, 1, 2);
        }
    }

    [Fact]
    public void A_shutdown_reminds_by_its_schedule_and_a_later_one_replaces_it()
    {
        Master(level: 5).Ask("server.Shutdown", new() { ["message"] = "First", ["time"] = 20, ["schedule"] = "15", ["restart"] = false });
        // This replaces the first shutdown, whose reminder at 15 s must therefore never be heard.
        // Of "90, 10,soon,10" one reminder remains: 90 is more than the 30 s left, soon is no
        // number, and the second 10 repeats the first. Reminders leave out the message.
        Ann.Ask("server.Shutdown", new() { ["message"] = "Lamps out", ["time"] = 30, ["schedule"] = "90, 10,soon,10", ["restart"] = true });
        Pass(31);
        Assert.Equal(["The realm shuts down in 20 s. First", "The realm restarts in 30 s. Lamps out", "The realm restarts in 10 s."], Lines(Ben));
    }

    [Fact]
    public void Whoever_keeps_the_realm_makes_game_masters_of_all_characters_of_an_account_and_takes_it_back()
    {
        Realm.Accounts.AddCharacter(Ann.Account, "Anjali", [], out var other);
        foreach (var level in (int[])[5, 0])
        {
            // The level is set for the account, so both characters must carry it, and Ann's
            // property must follow. Going from 5 to 0 shows that it can be taken back; each round
            // expects its own line alone.
            World.Do(world => world.Get<Practice>().SetAdmin(Ann.Account, level));
            Assert.Equal((level, level, level), (Ann.AdminLevel, other!.AdminLevel, Ann.Properties.Find<int>("adminLevel")));
            Assert.Equal([$"Your admin level is {level}."], Lines(Ann));
        }
    }

    [Fact]
    public void A_reload_of_broken_files_keeps_the_definitions_and_says_so()
    {
        AddFile("features/late", "{}");
        var book = Master(level: 5).World.Book;
        AddFile("features/late", "{ broken");
        Ann.Ask("server.Reload");
        // The comparison is by reference: a failed reload must leave the very same book in use,
        // not a partly read new one.
        Assert.Same(book, World.Book);
        Assert.True(Ann.Last("sv.reloaded")!.Find<bool>("failed"));
        Assert.StartsWith("The definitions stay as they were", Assert.Single(Lines(Ann)));
    }
}
