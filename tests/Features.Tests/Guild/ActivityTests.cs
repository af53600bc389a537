/*
 * Checks the guild's shared activities: objectives, shop, crafting and the dungeon expedition.
 * QelGuildNet holds the latest page of each and raises an event when one is told, while a
 * GuildRequest carries a single action under a uuid, sends it again when no answer comes and hands
 * over the answer once through Ended. The tests feed odd replies by hand, let the realm act while
 * its answers are lost, and play an expedition from refusal to victory. Those about gifts found a
 * guild first with Found.
 */
using Qel;
using Selvane;

namespace Tests.Guild;

public class ActivityTests
{
    static QelGuildNet Net => QelGuildNet.Ensure();

    static async Task Found(Visit visit)
    {
        // Founding takes 1000 of these, which is where the balance of 1800 after a gift of 200
        // comes from.
        await visit.Arrange("give Verida 3000");
        SelvaneGuild.Instance!.CreateGuild("Kings");
        await visit.Game.Until(() => SelvaneGuild.Instance!.GuildName == "Kings");
    }

    /// <summary>The realm carries out what the guild's members ask, and its answers are lost.</summary>
    static void LoseAnswersWhile(Visit visit, Func<bool> isSilent) => visit.InRealm(world => visit.Guest.Asks += what =>
    {
        // The name is tested first, so isSilent is called for guild commands only. Callers may
        // count in it, as the lost gift does.
        if (what.Contains("guildCommand", StringComparison.Ordinal) && isSilent()) world.Try(visit.Guest, "drop");
    });

    [Fact]
    public void Odd_replies_are_read_as_far_as_they_make_sense() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(QelGuildNet.ObjectivesTold, QelGuildNet.DungeonTold, QelGuildNet.ShopTold);
        // The counts disagree with the content on purpose. Three statuses outweigh numTiers of 2
        // and give three names, blank where none was sent. An objective count of int.MaxValue must
        // not make the reader loop or allocate that far.
        await visit.Hear("guildObjectivesV1", new()
        {
            ["numTiers"] = 2, ["tierStatus"] = "C||L", ["tierName2"] = "III", ["numObj"] = int.MaxValue,
            ["obj0Id"] = "12", ["obj0Kind"] = "DONATE_ITEM",
            ["obj0Req"] = 5L, ["obj0Cur"] = 9L, ["obj0Open"] = true, ["obj1Id"] = "none",
        });
        Assert.Equal(["", "", "III"], Net.Objectives.tierNames);
        // The id came as text and is read as a number. With 9 of 5 delivered, the remainder is 0
        // and not -4.
        Assert.Equal((12, true, 0, true), (Net.Objectives.objectives[0].id, Net.Objectives.objectives[0].IsDonate,
            Net.Objectives.objectives[0].Remaining, Net.Objectives.objectives[0].open));
        Assert.Equal(0, Net.Objectives.objectives[1].id);

        await visit.Hear("guildDungeonV1",
            new() { ["state"] = "RUNNING", ["trashTotal"] = 12, ["trashKilled"] = 3, ["bossState"] = "", ["numIn"] = 1, ["in0Oid"] = 7L });
        // This reply leaves out the state and the kills and gives a negative number of members.
        await visit.Hear("guildDungeonV1", new() { ["trashTotal"] = 99, ["numIn"] = -1 });
        // State and difficulty fall back to their defaults and the members are emptied, but the 3
        // kills remain from the reply before. hasProgress is what tells a reader not to use them.
        Assert.Equal(("LOCKED", "MEDIUM", false, 3, "LOCKED"),
            (Net.Dungeon.state, Net.Dungeon.difficulty, Net.Dungeon.hasProgress, Net.Dungeon.trashKilled, Net.Dungeon.bossState));
        Assert.Empty(Net.Dungeon.inOids);

        await visit.Hear("guildShopV1", new() { ["numItems"] = 1, ["item0ID"] = 5, ["item0Cost"] = long.MaxValue, ["item0Currency"] = 4 });
        Assert.Equal(new QelShopItem(5, long.MaxValue, 4), Net.Shop.items.Single());
        // Each reply raises its own event once, even when much of it was unreadable.
        Assert.Equal((1, 2, 1), (visit.Told(QelGuildNet.ObjectivesTold).Length, visit.Told(QelGuildNet.DungeonTold).Length,
            visit.Told(QelGuildNet.ShopTold).Length));

        // Pages belong to a character. If they stayed, the next one would see a foreign guild's
        // shop and tasks.
        await visit.ChangeCharacter("Other");
        Assert.Equal((false, 0), (Net.Shop.valid, Net.Objectives.objectives.Count));
    });

    [Fact]
    public void A_gift_whose_answer_is_lost_is_sent_again_charged_once_and_reported_as_done() => Visit.ToTheWorld(async visit =>
    {
        await Found(visit);
        Net.RequestObjectives();
        Net.RequestShop();
        Net.RequestCraftInfo();
        Net.RequestDungeonStatus();
        await visit.Answered();
        Assert.Equal((5, "LOCKED", false, 5), (Net.Objectives.tierNames.Count, Net.Dungeon.state, Net.Shop.unlocked, Net.Craft.recipes.Count));

        var gift = new GuildRequest();
        var coin = Net.Objectives.objectives.Find(task => task.kind == "DONATE_CURRENCY")!;
        var lost = 0;
        // Only the first guild command from here on loses its answer. The pages were fetched
        // before this, so that command is the gift.
        LoseAnswersWhile(visit, () => lost++ == 0);
        gift.Begin((net, uuid) => net.Contribute(uuid, coin.id, 200, net.Objectives.rev));
        // While a request is open, Begin returns false and does not call the sender it was given.
        Assert.False(gift.Begin((_, _) => Assert.Fail("It was sent twice.")));
        // After 9 seconds the request is still open. The answer that ends it comes from sending it
        // again, and the realm must know it for the same gift.
        await visit.Game.Seconds(9);
        Assert.False(gift.Ended(out _));
        QelGuildAnswer? answer = null;
        await visit.Game.Until(() => gift.Ended(out answer));
        // The second sending is answered as a success with the full charge, although the realm
        // booked the gift the first time. The ledger shows that it was paid once.
        Assert.Equal(("CREDITED", 200, 200), (answer!.Outcome, answer.Charged, Net.Objectives.objectives.Find(task => task.id == coin.id)!.mine));
        visit.InRealm(world => Assert.Equal(1800, world.Ledger.Count(visit.Guest, "Verida")));
    });

    [Fact]
    public void A_request_that_nobody_answers_is_given_up_and_the_page_asked_for_again() => Visit.ToTheWorld(async visit =>
    {
        await Found(visit);
        var isSilent = true;
        LoseAnswersWhile(visit, () => isSilent);
        var gift = new GuildRequest();
        // Keeps the uuid so that a late answer can be made up for it below.
        var sent = "";
        gift.Begin((net, uuid) => net.Contribute(sent = uuid, 24002, 200, 1));
        await visit.Game.Seconds(19);
        Assert.False(gift.Ended(out _));
        // Answers get through again before the request is given up, so that the page asked for at
        // that point can arrive.
        isSilent = false;
        QelGuildAnswer? answer = null;
        await visit.Game.Until(() => gift.Ended(out answer));
        await visit.Answered();
        // A null answer means that the outcome is unknown, not that the gift failed: the fresh
        // page shows the 200 the realm had booked all along.
        Assert.Equal((null, 200), (answer, Net.Objectives.objectives[1].mine));

        // An answer that comes after giving up is still matched by its uuid, ends the request once
        // more with its result and is then used up.
        await visit.Hear("guildObjContribAckV1", new() { ["uuid"] = sent, ["outcome"] = "CREDITED", ["charged"] = 200L });
        Assert.True(gift.Ended(out answer));
        Assert.Equal((200, false), (answer!.Charged, gift.Ended(out _)));
    });

    [Fact]
    public void Of_two_answers_in_one_frame_each_finds_who_asked() => Visit.ToTheWorld(async visit =>
    {
        // The player has no guild here, so both are refused, each with a reason of its own. Those
        // reasons show whether an answer reached the wrong request.
        var (gift, purchase) = (new GuildRequest(), new GuildRequest());
        gift.Begin((net, uuid) => net.Contribute(uuid, 1, 2, 3));
        purchase.Begin((net, uuid) => net.BuyShopItem(uuid, 1, 2, 3));
        await visit.Answered();
        Assert.True(gift.Ended(out var first));
        Assert.True(purchase.Ended(out var second));
        Assert.Equal(("GuildObjLocked", "GuildShopLocked"), (first!.RejectKey, second!.RejectKey));
        // Ended hands an answer over once. Code that polls it must keep what it gets.
        Assert.False(gift.Ended(out _));
    });

    [Fact]
    public void The_Maharaja_sends_eight_members_into_the_halls_and_follows_them_to_the_end() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("guild rank 0");
        await visit.Game.Until(() => GuildExpedition.IsLeader);
        await visit.Arrange("as Fara offline");
        // The lineup takes in all members, including the one just sent offline, so the first
        // launch is bound to be refused.
        var lineup = SelvaneGuild.Instance!.Members.Select(static member => member.oid.ToLong()).ToList();
        var launch = new GuildRequest();
        QelGuildAnswer? answer = null;
        // One GuildRequest serves both launches. Begin works again because the wait here sees the
        // first one ended.
        async Task Launch()
        {
            launch.Begin((net, uuid) => net.LaunchDungeon(uuid, lineup));
            await visit.Game.Until(() => launch.Ended(out answer));
        }

        await Launch();
        Assert.Equal(("GuildDungeonMemberOffline", true), (answer!.RejectKey, answer.BadNames.Contains("Fara", StringComparison.Ordinal)));
        // Uses the client's own view of who is online, the same that the player would choose by.
        lineup.RemoveAll(static oid => !GuildLineup.IsOnline(oid));
        await Launch();
        Assert.Equal("LAUNCHED", answer!.Outcome);
        await visit.Game.Until(() => Net.Dungeon is { hasProgress: true, runState: "RUNNING" } && Net.Dungeon.inOids.Count == lineup.Count);
        Assert.Equal("LOCKED", Net.Dungeon.bossState);

        // Striking down everything twice goes through the stages: with the first foes dead the
        // boss becomes active, and the second round defeats it.
        foreach (var state in (string[])["ACTIVE", "DEFEATED"])
        {
            visit.InRealm(world =>
            {
                // The foes are copied to an array first, since striking them down may change the
                // list that is being read.
                foreach (var foe in visit.Guest.Instance.Things.OfType<Realm.Creature>().Where(static foe => !Realm.Combat.IsDead(foe)).ToArray())
                    world.Get<Realm.Combat>().StrikeDown(foe);
            });
            await visit.Game.Until(() => Net.Dungeon.bossState == state);
        }
        // The end is reached when the halls are cleared and the guild's weekly run is marked as
        // used.
        await visit.Game.Until(() => Net.Dungeon is { state: "CLEARED", weeklyUsed: true });
    }, new() { Inhabited = true });
}
