/*
 * Checks how the SelvaneGuild singleton mirrors guild data that the realm sends. The first two
 * tests act out whole stories with guilds and companions that Prepare sets up in the realm
 * beforehand. The last one hands the client single messages, so that partial and broken updates
 * can be tried in isolation. Events are counted as well as state, because other code learns of
 * changes through them.
 */
using Qel;
using Selvane;

namespace Tests.Services;

public class GuildTests
{
    static SelvaneGuild Guild => SelvaneGuild.Instance!;

    [Fact]
    public void A_petitioner_is_admitted_to_Lotus_pays_tribute_talks_and_leaves() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen("GUILD_LIST_UPDATE", EVENTS.GUILD_RES_UPDATE, EVENTS.CHAT_MSG_SAY);
        Assert.Null(Guild.GuildName);
        Guild.RequestGuildList();
        await visit.Answered();
        Assert.Equal((7, 1000, true), (Guild.GuildListings.Count, Guild.GuildCreateFee, Guild.GuildBrowserEnabled));
        Assert.Equal(["Wardens of the Ford"], Guild.GuildListings.Where(guild => guild.IsFull).Select(guild => guild.name));
        Assert.Single(visit.Told("GUILD_LIST_UPDATE"));

        // The message contains a bar, which parts the fields in other guild texts, and the
        // application must get through all the same.
        Guild.ApplyToGuild(Guild.GuildListings.First(guild => guild.name == "Lotus").guildId, "a|b");
        await visit.Game.Until(() => Guild.GuildName == "Lotus");
        Assert.Equal((12, 5, "Accepted"), (Guild.Members.Count, Guild.Ranks.Count, Guild.MyApplications.Single().StatusText));
        // The first rank holds each permission there is, in the order of the enum.
        Assert.Equal(Enum.GetValues<SelvaneGuildRankPermission>(), Guild.Ranks[0].permissions);

        var ore = await visit.Receive("Moon Iron Ore", 4);
        Guild.SendGuildResource(ore.templateId, 4);
        Guild.SendGuildCommand("chat", null, "Hello");
        await visit.Answered();
        Assert.Equal((4, 120, 1), (Guild.Items[ore.templateId], Guild.RequiredItems[ore.templateId], visit.Told(EVENTS.GUILD_RES_UPDATE).Length));
        // The speaker's id travels as 16 hexadecimal digits.
        Assert.Equal([["Hello", "Ann", "5", $"{visit.Guest.Id:x16}"]], visit.Told(EVENTS.CHAT_MSG_SAY));

        Guild.SendGuildCommand("quit", null, null);
        await visit.Answered();
        Assert.Equal((null, 0, "3"), (Guild.GuildName, Guild.Members.Count, Guild.Level));
    }, new() { Prepare = realm => realm.Inhabit<Realm.Guilds>() });

    [Fact]
    public void Of_two_invitations_each_is_answered_to_its_own_guild_and_a_member_is_seen_to_go() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("as Ana recruit");
        await visit.Try("as Belan recruit");
        // The prompts are answered in the order they came: yes to Ana, no to Belan. No question
        // may remain open afterwards.
        await visit.Agree();
        await visit.Decline();
        Assert.Equal(("Friends of Ana", false), (Guild.GuildName, QelOverlay.IsAsking));

        // The entry is fetched before Ana goes offline and read after, so the update must change
        // this very object and not replace it.
        var ana = Guild.Members[0];
        await visit.Try("as Ana offline");
        Assert.Equal(("Ana", 0, true), (ana.name, ana.status, ana.lastOnline > 0));

        await visit.ChangeCharacter("Other");
        Assert.Empty(Guild.Members);
    }, new() { Prepare = realm => _ = (realm.Companion("Ana"), realm.Companion("Belan")) });

    [Fact]
    public void Single_changes_are_taken_and_a_broken_one_changes_nothing() => Visit.ToTheWorld(async visit =>
    {
        Task Member(string action, long id, string name) => visit.Hear("guildMemberUpdate", new()
        {
            ["action"] = action, ["memberOid"] = new Realm.Oid(id), ["memberName"] = name, ["memberRank"] = 1,
            ["memberLevel"] = 2, ["memberStatus"] = 1,
        });

        visit.Listen(EVENTS.GUILD_UPDATE);
        await Member("Add", 1, "One");
        await Member("Add", 2, "Two");
        await Member("Update", 2, "Second");
        // No member has id 3, so this update must not add one.
        await Member("Update", 3, "Stranger");
        await Member("Remove", 1, "");
        await visit.Hear("guildMotd", new() { ["motd"] = "Today", ["omotd"] = null });
        await visit.Hear("guildRankUpdate", new()
        {
            ["numRanks"] = 1, ["rankLevel0"] = 0, ["rankName0"] = "First", ["rankNumPermissions0"] = 2,
            ["rankNum0Permission0"] = "3", ["rankNum0Permission1"] = "kick",
        });
        // Five member messages, the motto and the ranks make seven events, even though the update
        // for the stranger changed nobody. A null officer motto does no harm.
        Assert.Equal(("Second", "Today", 7), (Guild.Members.Single().name, Guild.Motd, visit.Told(EVENTS.GUILD_UPDATE).Length));
        // A permission may come as a number or as a name: "3" is read as promote.
        Assert.Equal([SelvaneGuildRankPermission.promote, SelvaneGuildRankPermission.kick], Guild.Ranks[0].permissions);

        // The text lists pairs of item and count, so 5 gets 10, and the last 7 has no partner and
        // is dropped.
        await visit.Hear("guildResource", new() { ["level"] = 2, ["resource"] = "5|10|7", ["req"] = "" });
        visit.Game.Expect("\"req\"");
        // Item 5 comes twice in the requirements, which spoils the message. Level and items keep
        // their former values, although those parts were readable, so nothing may be stored before
        // everything is read.
        await visit.Hear("guildResource", new() { ["level"] = 3, ["resource"] = "", ["req"] = "5|1|5|2" });
        Assert.Equal((2, new(5, 10), 0), (Guild.level, Guild.Items.Single(), Guild.RequiredItems.Count));
    });
}
