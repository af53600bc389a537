/*
 * Tests the ranks and membership of a guild: who may do what to whom, how ranks are edited, and
 * how strangers come in. Members holds a rank number for each character, where 0 is the master and
 * a higher number means less power; Ranks and Rights are lists indexed by that number. Found
 * builds the usual guild of Ann, Ben and Cyd, and Command sends a verb with a target, a text or
 * neither. Refusals are read from the last error, and successes from the guild itself.
 */
namespace Tests;

public class GuildTests : RealmTest
{
    Companion Cyd => World.Companion("Cyd");

    /// <summary>
    /// Null for a player without a guild, which some tests expect as the result.
    /// </summary>
    Guild? GuildOf(Player player) => World.Do(world => world.Get<Guilds>().GuildOf(player));

    static void Command(Companion who, string verb, Player? target = null, string? data = null) =>
        who.Ask("guild.guildCommand", new() { ["commandType"] = verb, ["targetOid"] = target is null ? null : new Oid(target.Id), ["data"] = data });

    /// <summary>Ann is its master, Ben a Raja and Cyd a Tapasa.</summary>
    Guild Found()
    {
        World.Try(Ann, "give Verida 1000");
        Ann.Ask("guild.createGuild", new() { ["guildName"] = "Herons" });
        Command(Ann, "invite", Ben);
        Command(Ann, "inviteByName", data: Cyd.Name);
        Pass(3);
        // Ben joins at rank 4, and three steps up bring him to 1. A fourth would hand him the
        // mastership.
        for (var step = 0; step < 3; step++) Command(Ann, "promote", Ben);
        return GuildOf(Ann)!;
    }

    /// <summary>
    /// Rank works in both directions: Ben at 1 may not touch Ann at 0, while Ann cannot lower Cyd,
    /// who is already at the last rank, nor leave as master.
    /// </summary>
    [Theory]
    [InlineData("Cyd", "kick", "Ben", "ErrorInsufficientPermission")]
    [InlineData("Ben", "kick", "Ann", "ErrorInsufficientPermission")]
    [InlineData("Ben", "disband", "Ben", "ErrorInsufficientPermission")]
    [InlineData("Ben", "promote", "Ben", "GuildNoPromote")]
    [InlineData("Ben", "demote", "Ann", "GuildNoDemote")]
    [InlineData("Ann", "demote", "Cyd", "GuildNoDemote")]
    [InlineData("Ann", "quit", "Ann", "GuildMasterNoLeave")]
    [InlineData("Ann", "invite", "Ben", "ErrorAlreadyInGuild")]
    [InlineData("Ben", "addRank", "Ben", "ErrorInsufficientPermission")]
    public void Nobody_reaches_beyond_their_rank(string who, string verb, string whom, string code)
    {
        var guild = Found();
        Command(World.Companion(who), verb, World.Companion(whom));
        Assert.Equal(code, World.Companion(who).Last("error_event")!["event"]);
        // The ranks of Ann, Ben and Cyd in the order in which they joined. All three must be there
        // and unchanged after any refusal.
        Assert.Equal([0, 1, 4], guild.Members.Values);
    }

    [Fact]
    public void Whoever_invites_a_name_that_nobody_bears_reads_just_that()
    {
        Found();
        Command(Ann, "inviteByName", data: "Cidd");
        Assert.Equal("Nobody named Cidd is online.", Ann.Last("error_message")!["ErrorText"]);
    }

    [Fact]
    public void A_master_adds_renames_and_deletes_ranks_and_their_members_move_up()
    {
        var guild = Found();
        // The new rank goes to the end as number 5, which gives Cyd at 4 a rank to be demoted to.
        Command(Ann, "addRank", data: "<b>Keeper</b>");
        Command(Ann, "demote", Cyd);
        // Only the first two semicolons separate fields; the one in "Porter; of bells" belongs to
        // the name.
        Command(Ann, "editRank", data: "5;rename;Porter; of bells");
        Command(Ann, "editRank", data: "5;editpublic;1");
        Assert.Equal(("Porter; of bells", 5), (guild.Ranks[5], guild.Members[Cyd.Id]));
        Assert.Equal(["chat", "editPublic"], guild.Rights[5]);

        // These cover the master's rank, one in the middle, a number just past the end, an empty
        // text and a negative number. None may remove a rank.
        foreach (var refused in (string[])["0", "2", "6", "", "-1"]) Command(Ann, "delRank", data: refused);
        Assert.Equal(6, guild.Ranks.Count);
        Command(Ann, "delRank", data: "5");
        // Cyd had the deleted rank 5 and moves up to 4. Rights must shrink together with Ranks,
        // since both are read by the same number.
        Assert.Equal((5, 5, 4), (guild.Ranks.Count, guild.Rights.Count, guild.Members[Cyd.Id]));
        // Nine more on top of five would make 14, but the list stops at Guild.MostRanks.
        for (var more = 0; more < 9; more++) Command(Ann, "addRank", data: "NewRank");
        Assert.Equal(Guild.MostRanks, guild.Ranks.Count);
    }

    [Fact]
    public void Mastership_rights_and_level_are_changed_and_saved()
    {
        Found();
        World.Try(Cyd, "give Moon Iron Ore 15");
        World.Try(Cyd, "give Lampwort 5");
        // Cyd offers 15 of each, though she has only 5 Lampwort. Of the iron 10 are taken, which
        // leaves the 5 counted below.
        foreach (var name in (string[])["Moon Iron Ore", "Lampwort"])
            Cyd.Ask("guild.addResource", new() { ["itId"] = Ledger.Make(name).Template, ["itCount"] = 15 });
        Command(Ann, "editRank", data: "4;levelUp;1");
        // From rank 1 this step makes Ben the master, and Ann takes his old rank.
        Command(Ann, "promote", Ben);
        // What follows must come from the saved state, so the guild is looked up again after this.
        Close();

        Command(Cyd, "levelUp");
        var guild = GuildOf(Ann)!;
        Assert.Equal((2, 0, 1, 5), (guild.Level, guild.Members[Ben.Id], guild.Members[Ann.Id], Ledger.Count(Cyd, "Moon Iron Ore")));
        // Only the master may disband, so this also proves that Ben's new place was saved.
        Command(Ben, "disband");
        Assert.Null(Cyd.Last("sendGuildData")!["guildName"]);
    }

    [Fact]
    public void A_stranger_comes_in_by_an_application_and_by_no_invented_invitation()
    {
        var guild = Found();
        var stranger = World.Companion("Dov");
        // Nobody has invited Dov, so this answer must not bring Dov in, although the inviter and
        // the guild are real.
        stranger.Ask("guild.inviteResponse", new() { ["inviter"] = new Oid(Ann.Id), ["guildID"] = guild.Id, ["response"] = true });
        Command(stranger, "apply", data: $"{guild.Id}|");
        Assert.Equal("GuildApplyNotRecruiting", stranger.Last("error_event")!["event"]);

        Command(Ann, "setRecruiting", data: "1|Come");
        // Only the first bar separates the guild from the message, so "a|b" arrives whole.
        Command(stranger, "apply", data: $"{guild.Id}|a|b");
        var applications = Ben.Last("guildApplications")!;
        // The id 0 is not that of the application, which must still be open for Ben to accept.
        Command(stranger, "cancelApply", data: "0");
        // Cyd's rank does not allow this, so Dov is still without a guild. Ben then succeeds with
        // the same id.
        Command(Cyd, "acceptApplication", data: $"{applications["appId0"]}");
        Assert.Equal(("a|b", null), (applications["appMsg0"], GuildOf(stranger)));
        Command(Ben, "acceptApplication", data: $"{applications["appId0"]}");
        Assert.Same(guild, GuildOf(stranger));
    }

    [Fact]
    public void Petitioners_take_the_god_of_the_ashram_that_they_ask_and_ask_no_second_one()
    {
        var mavi = World.Companion("Mavi");
        // Ann's guild is founded first and given time before Ben's, so Mavi asks there. An
        // application still open must then keep Mavi from asking Ben's guild too.
        foreach (var (founder, god) in new[] { (Ann, "Vishnu"), (Ben, "Brahma") })
        {
            World.Try(founder, $"god {god}");
            World.Try(founder, "give Verida 1000");
            founder.Ask("guild.createGuild", new() { ["guildName"] = god });
            Command(founder, "setRecruiting", data: "1|Come");
            Pass(3);
        }
        // Ben may have been sent no list at all, which counts as 0 applications here.
        Assert.Equal(0, Ben.Last("guildApplications")?["numApps"] ?? 0);
        Command(Ann, "acceptApplication", data: $"{Ann.Last("guildApplications")!["appId0"]}");
        Assert.Same(GuildOf(Ann), GuildOf(mavi));
    }
}
