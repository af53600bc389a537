/*
 * Tests what a guild does together: exams, shop, workshop, emblem and the weekly run through the
 * halls. Found makes a guild of Ann and Ben and can set the number of passed exams directly, which
 * skips the contributions that would earn them. Requests go out as guild commands with their
 * fields joined by bars, and AnswerTo reads the outcome and the reason for a refusal. Many
 * requests begin with a fresh id, so that a repeated one can be recognised and not charged again.
 * Pass moves time on where something needs a while to happen.
 */
namespace Tests;

public class GuildActivityTests : RealmTest
{
    const string Kings = "Kings";

    /// <summary>
    /// Looked up anew on each use, within World.Do. It may be used only once Ann has a guild, since
    /// the missing case is not handled.
    /// </summary>
    Guild Guild => World.Do(world => world.Get<Guilds>().GuildOf(Ann))!;

    static string Uuid() => $"{Guid.NewGuid()}";

    static void Command(Companion who, string verb, string data = "") =>
        who.Ask("guild.guildCommand", new() { ["commandType"] = verb, ["data"] = data });

    /// <summary>
    /// It reads the last reply of that kind, so a command that brings no new reply would show the
    /// one before it. At least one must have come, or the read fails.
    /// </summary>
    static (object?, object?) AnswerTo(Companion who, string verb, string reply, string data)
    {
        Command(who, verb, data);
        return (who.Last(reply)!["outcome"], who.Last(reply)!["rejectKey"]);
    }

    /// <summary>Ann is its master, and Ben a Tapasa.</summary>
    void Found(int exams = 0)
    {
        // Founding uses up all 1000: the exam test later gives 900, pays 300 and finds 600.
        World.Try(Ann, "give Verida 1000");
        Ann.Ask("guild.createGuild", new() { ["guildName"] = Kings });
        Ann.Ask("guild.guildCommand", new() { ["commandType"] = "invite", ["targetOid"] = new Oid(Ben.Id) });
        // Ben is not a member at once; the guild needs him in it before a test goes on.
        Pass(3);
        Guild.Exams = exams;
    }

    [Fact]
    public void Members_pass_an_exam_together_and_nobody_is_charged_twice_or_too_much()
    {
        Found();
        (string, string) Give(Companion who, string data, string? uuid = null) =>
            AnswerTo(who, "objContribute", "guildObjContribAckV1", $"{uuid ?? Uuid()}|{data}") is var (outcome, key)
                ? ($"{outcome}", $"{key}")
                : default;
        World.Try(Ann, "give Verida 900");
        World.Try(Ben, "give Moon Iron Ore 30");

        // Ann's connection drops and the first attempt gets no answer. The same id is sent again,
        // and the guild's count of 300 and the purse of 600 show that it was taken once.
        var lost = Uuid();
        World.Try(Ann, "drop");
        Command(Ann, "objContribute", $"{lost}|24002|300|1");
        Assert.Null(Ann.Last("guildObjContribAckV1"));
        Assert.Equal(("CREDITED", ""), Give(Ann, "24002|300|1", lost));
        Assert.Equal((600, 300L), (Ledger.Count(Ann, "Verida"), Ben.Last("guildObjectivesV1")!["obj1Cur"]));

        // The fields are item, quantity and revision. Revision 2 is refused as stale because the
        // exam is still at 1; each of the next three refusals changes one other field.
        Assert.Equal(("REJECTED", "GuildObjStale"), Give(Ann, "24002|1|2"));
        Assert.Equal(("REJECTED", "GuildObjInvalidQty"), Give(Ann, "24002|-5|1"));
        Assert.Equal(("REJECTED", "GuildObjNotActive"), Give(Ann, "24012|5|1"));
        Assert.Equal(("REJECTED", "insufficient_items"), Give(Ann, "24001|5|1"));
        // Of 600 offered only 200 are taken, because 300 of the 500 needed are already in. That
        // leaves 600 - 200 = 400 in the purse, and after it even 1 more is refused as full.
        Assert.Equal(("CLAMPED", ""), Give(Ann, "24002|600|1"));
        Assert.Equal(("REJECTED", "GuildObjFull"), Give(Ann, "24002|1|1"));
        Assert.Equal((400, 1L), (Ledger.Count(Ann, "Verida"), Ben.Last("guildObjectivesV1")!["rev"]));

        // Ben offers 30 and keeps 20, so 10 were missing. This fills the last objective: the exam
        // is passed, the revision goes from 1 to 2, and the next exam becomes active.
        Assert.Equal(("CLAMPED", ""), Give(Ben, "24001|30|1"));
        Assert.Equal((1, 2L, "C|A|L|L|L"), (Guild.Exams, Ann.Last("guildObjectivesV1")!["rev"], Ann.Last("guildObjectivesV1")!["tierStatus"]));
        Assert.Equal(20, Ledger.Count(Ben, "Moon Iron Ore"));
        Assert.Equal(5L, Ann.Belongings.Mail.Single().Amount);
    }

    /// <summary>
    /// With the same three exams passed, the guild level decides: only at level 3 does the fourth
    /// also unlock Ashram Stone.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "GuildRecipeUnlocked Ashram Draughts")]
    [InlineData(3, 1, "GuildShopTierChanged")]
    [InlineData(3, 3, "GuildShopTierChanged", "GuildRecipeUnlocked Ashram Stone")]
    public void Members_hear_what_an_exam_has_unlocked(int exams, int level, params string[] unlocked)
    {
        Found(exams);
        Guild.Level = level;
        Ben.ForgetHeard();
        World.Try(Ann, "guild exam");
        // An event without data would end in a space, which TrimEnd removes so that it equals the
        // bare name in the row.
        var news = Ben.Heard.Where(heard => heard.Subtype == "general_event").Select(heard => $"{heard.Values!["event"]} {heard.Values["data"]}".TrimEnd());
        // Both sides are sorted, so the order of the news does not matter. The news of the exam
        // itself is left out, as it comes in every row.
        Assert.Equal(unlocked.Order(), news.Where(line => !line.StartsWith("GuildObjTierComplete", StringComparison.Ordinal)).Order());
    }

    [Fact]
    public void A_creature_counts_once_for_the_guild_however_many_members_slay_it()
    {
        Found(exams: 2);
        var warden = World.Spawn("Stonewarden");
        // Ben wounds the creature and Ann deals the deadly blow. The guild's count must be 1 after
        // this shared kill and the further Killed that is raised for Ben alone.
        foreach (var (member, wound) in ((Companion, int)[])[(Ben, 1), (Ann, 9999)])
            World.Do(world => world.Get<Combat>().Hurt(member, warden, wound));
        World.Do(world => world.Raise(new Killed(Ben, "Mire")));
        Assert.Equal((1L, 0L), (Ann.Last("guildObjectivesV1")!["obj0Cur"], Ann.Last("guildObjectivesV1")!["obj0Mine"]));
    }

    [Fact]
    public void The_shop_sells_at_the_price_that_was_shown_and_once_for_each_request()
    {
        Found(exams: 3);
        Command(Ben, "shopInfo");
        // With three exams the shop answers but is locked and empty; the fourth opens it.
        Assert.Equal((0, 0), (Ben.Last("guildShopV1")!["unlocked"], Ben.Last("guildShopV1")!["numItems"]));
        Guild.Exams = 4;
        Command(Ben, "shopInfo");
        // Kept from this moment on purpose: Buy names the item from it even after the offer has
        // changed.
        var shelf = Ben.Last("guildShopV1")!;
        (object?, object?) Buy(string uuid, int count, object? revision) =>
            AnswerTo(Ben, "shopBuy", "guildShopAckV1", $"{uuid}|{shelf["item0ID"]}|{count}|{revision}");

        var again = Uuid();
        World.Try(Ben, "give Ashram Silver 7");
        Assert.Equal(("PURCHASED", ""), Buy(again, 3, shelf["offerRev"]));
        // The same id gets the same answer without a second sale. Three pieces cost 6 of the 7
        // silver, 2 each, so 1 is left at the end.
        Assert.Equal(("PURCHASED", ""), Buy(again, 3, shelf["offerRev"]));
        Assert.Equal(("REJECTED", "insufficient_funds"), Buy(Uuid(), 999, shelf["offerRev"]));
        Assert.Equal(("REJECTED", "GuildShopOfferInvalid"), Buy(Uuid(), -1, shelf["offerRev"]));
        Guild.Exams = 5;
        // The fifth exam has changed the offer, so the old revision no longer holds. Ben's last
        // silver would not pay the old price either, yet the answer names the offer: that is
        // checked before the purse.
        Assert.Equal(("REJECTED", "GuildShopOfferInvalid"), Buy(Uuid(), 1, shelf["offerRev"]));
        Assert.Equal((3, 1), (Ledger.Count(Ben, "Great Amrita"), Ledger.Count(Ben, "Ashram Silver")));
    }

    [Fact]
    public void The_workshop_makes_what_the_guild_has_unlocked_and_no_station_does()
    {
        Found(exams: 1);
        World.Try(Ben, "give Lampwort 20");
        void Make(Companion who, int recipe, int count, bool forGuild = true) => who.Ask("crafting.CRAFT_ITEM", new()
        {
            ["RecipeId"] = recipe, ["count"] = count, ["guildRecipe"] = forGuild, ["stationType"] = "Guild Workshop",
        });
        Make(Ben, 24001, 3);
        // Three makes use 18 of 20 Lampwort, 6 each, and each yields 4 Small Amrita and 2 Small
        // Panaka. No time passes before the count, so the workshop delivers at once.
        Assert.Equal((12, 6, 2), (Ledger.Count(Ben, "Small Amrita"), Ledger.Count(Ben, "Small Panaka"), Ledger.Count(Ben, "Lampwort")));
        Make(Ben, 24002, 1);
        // The value 2 is the number of exams that the recipe asks, while this guild has passed 1.
        Assert.Equal(("GuildCraftTierLow", 2), (Ben.Last("error_event")!["event"], Ben.Last("error_event")!["val"]));
        Make(World.Companion("Dov"), 24001, 1);
        Assert.Equal("GuildCraftNoGuild", World.Companion("Dov").Last("error_event")!["event"]);

        World.Try(Ben, "give Lampwort 20");
        // The same recipe and station, but asked as an ordinary craft. The 20 s after it leave
        // time for a slow craft to end, so the unchanged 12 means that nothing was made.
        Make(Ben, 24001, 1, forGuild: false);
        Pass(20);
        Assert.Equal(12, Ledger.Count(Ben, "Small Amrita"));
    }

    /// <summary>
    /// The price depends on the emblem: 14|30|3 costs 1200 and 1|1|0 costs 300, so a purse of 299
    /// is too small. The other rows break one field each, or put a space before the first, and must
    /// cost nothing.
    /// </summary>
    [Theory]
    [InlineData("14|30|3", 2500, "14|30|3", 1300), InlineData("1|1|0", 2500, "1|1|0", 2200), InlineData("1|1|0", 299, "", 299)]
    [InlineData("33|1|0", 2500, "", 2500), InlineData("1|85|0", 2500, "", 2500), InlineData(" 1|1|0", 2500, "", 2500),
        InlineData("1|1|9", 2500, "", 2500)]
    public void The_master_pays_for_an_emblem_that_the_guild_may_bear(string text, int purse, string worn, int left)
    {
        Found();
        World.Try(Ann, $"give Dovoz {purse}");
        Command(Ben, "setEmblem", text);
        Assert.Equal("ErrorInsufficientPermission", Ben.Last("error_event")!["event"]);
        Command(Ann, "setEmblem", text);
        // Sent twice because an emblem that is already worn must not be paid for again: 2500
        // becomes 1300, not 100.
        Command(Ann, "setEmblem", text);
        Assert.Equal((worn, worn, left), (Guild.Emblem, Ben.Properties["guildEmblem"], Ledger.Count(Ann, "Dovoz")));
    }

    [Fact]
    public void A_guild_may_wear_a_colour_and_forgets_a_deleted_member()
    {
        World.Try(Ann, "give Verida 2000");
        Ann.Ask("guild.createGuild", new() { ["guildName"] = $"<#7AB2D6>{Kings}" });
        World.Try(Ben, "give Verida 2000");
        // Names are compared without colour tag and case, so "kings" is already taken by the
        // coloured "Kings".
        Ben.Ask("guild.createGuild", new() { ["guildName"] = Kings.ToLowerInvariant() });
        Assert.Equal("GuildNameTaken", Ben.Last("error_event")!["event"]);

        World.Accounts.Create("Other", "secret words", "other@example.org", out var account);
        World.Accounts.AddCharacter(account!, "Gone", [], out var gone);
        // Entered by hand, without an invitation, since only the deletion matters here. Ann must
        // also be sent the new number of members.
        World.Do(_ => Guild.Members[gone!.Id] = 3);
        Assert.True(World.Accounts.DeleteCharacter(account!, gone!.Id));
        Assert.Equal([Ann.Id], Guild.Members.Keys);
        Assert.Equal(1, Ann.Last("sendGuildData")!["numMembers"]);
    }

    [Fact]
    public void The_master_sends_eight_members_into_the_halls_and_all_follow_how_they_fare()
    {
        Found(exams: 4);
        // Ben and seven more, named Matea to Mateg, make the eight seats of a roster. All are
        // entered at rank 4, so that one launch right covers them.
        Companion[] members = [Ben, .. Enumerable.Range(0, 7).Select(number => World.Companion($"Mate{(char)('a' + number)}"))];
        World.Do(_ => Array.ForEach(members, member => Guild.Members[member.Id] = 4));
        (object?, object?) Launch(Companion who, IEnumerable<Companion> seats) =>
            AnswerTo(who, "dungeonLaunch", "guildDungeonAckV1", $"{Uuid()}|{string.Join(',', seats.Select(seat => seat.Id))}");

        Assert.Equal(("REJECTED", "GuildDungeonNotSaturday"), Launch(Ann, members));
        World.Try(Ann, "days 3");
        Assert.Equal(("REJECTED", "GuildDungeonNotLeader"), Launch(Ben, members));
        // Lets rank 4 launch as well. From here Ben's refusals are about the roster and no longer
        // about his rank.
        Command(Ann, "dungeonSetLaunchRank", $"{Uuid()}|4|1");
        Assert.Equal(("RANK_SET", 2, 4), (Ann.Last("guildDungeonAckV1")!["outcome"], Ben.Last("guildDungeonV1")!["numLaunchRanks"],
            Ben.Last("guildDungeonV1")!["launchRank1"]));
        // Without Ben only seven seats are filled.
        Assert.Equal(("REJECTED", "GuildDungeonRosterInvalid"), Launch(Ben, members.Skip(1)));
        World.Try(Ann, "as Matec offline");
        Assert.Equal(("REJECTED", "GuildDungeonMemberOffline"), Launch(Ben, members));
        Assert.Equal("Matec", Ben.Last("guildDungeonAckV1")!["badNames"]);

        // Ann takes the seat of Matec, who is offline, so the roster is eight again.
        Assert.Equal(("LAUNCHED", ""), Launch(Ann, members.Where(member => member.Name != "Matec").Append(Ann)));
        Pass(1);
        Assert.Equal(("RUNNING", 8, 0),
            (Ann.Last("guildDungeonV1")!["runState"], Ann.Last("guildDungeonV1")!["numIn"], Ann.Last("guildDungeonV1")!["trashKilled"]));
        // Strikes down each living creature around Ann. They are copied to an array first, because
        // a death may change the list of things during the loop.
        void SlayAll() => World.Do(world =>
        {
            foreach (var foe in Ann.Instance.Things.OfType<Creature>().Where(foe => !Combat.IsDead(foe)).ToArray())
                world.Get<Combat>().StrikeDown(foe);
        });
        // The first sweep clears the lesser foes and brings out the boss; only the second sweep
        // can reach it.
        SlayAll();
        Assert.Equal("ACTIVE", Ann.Last("guildDungeonV1")!["bossState"]);
        SlayAll();
        Pass(5);
        Assert.Equal(("CLEARED", "DEFEATED", 1),
            (Ann.Last("guildDungeonV1")!["state"], Ann.Last("guildDungeonV1")!["bossState"], Ann.Last("guildDungeonV1")!["weeklyUsed"]));
        Pass(20);
        // The run has closed, and its state is read before the new launch is tried. This roster
        // still names the offline Matec, but the answer is about the week, so that is checked
        // first.
        Assert.Equal(("IDLE", ("REJECTED", "GuildDungeonWeeklyUsed")), (Ann.Last("guildDungeonV1")!["state"], Launch(Ann, members)));
    }
}
