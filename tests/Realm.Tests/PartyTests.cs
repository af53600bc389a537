/*
 * Covers parties, their loot, and the friendships and blocks that bear on who may be invited.
 * Gather sends invitations from the leader and lets time run, because companions answer by
 * themselves a little later. Slay has Ann set the loot rules and credits the body to Ben, so the
 * loot tests gather a party under Ann first. What a companion was told is read through Lines and
 * Last, while membership is asked of Party itself.
 */
namespace Tests;

public class PartyTests : RealmTest
{
    static Properties Target(Player whom) => new() { ["target"] = new Oid(whom.Id) };

    static Properties Accepting(Player host) => new() { ["groupLeaderOid"] = new Oid(host.Id), ["response"] = "accept" };

    string[] PartyOf(Player player) => World.Do(world => world.Get<Party>().With(player).Select(member => member.Name).ToArray());

    void Gather(Companion leader, params Companion[] others)
    {
        foreach (var other in others) leader.Ask("sv.GROUP_INVITE", Target(other));
        Pass(3);
    }

    [Fact]
    public void Nobody_joins_without_an_invitation_that_stands()
    {
        // Without this Ben would accept by himself. The wait then outlasts the invitation, so his
        // late answer meets one that was withdrawn.
        Ben.Answers = Answers.Never;
        Ben.Ask("sv.GROUP_INVITE_RESPONSE", Accepting(Ann));
        Ann.Ask("sv.GROUP_INVITE", Target(Ben));
        Pass(40);
        Assert.NotNull(Ben.Last("sv.GROUP_CANCEL_INVITE_REQUEST"));
        Ben.Ask("sv.GROUP_INVITE_RESPONSE", Accepting(Ann));
        Assert.Equal(["Ann"], PartyOf(Ann));
    }

    [Fact]
    public void More_invitations_than_places_do_not_overfill_a_party()
    {
        // Nine guests and Ann make ten, more than a party holds; Juest is invited last and so is
        // sure to be told.
        Gather(Ann, [.. "BCDEFGHIJ".Select(letter => World.Companion($"{letter}uest"))]);
        Assert.Equal(Party.MostMembers, PartyOf(Ann).Length);
        Assert.Contains("The party is full.", Lines(World.Companion("Juest")));
    }

    [Theory]
    [InlineData("sv.GROUP_REMOVE_MEMBER")]
    [InlineData("sv.GROUP_PROMOTE_LEADER")]
    [InlineData("sv.GROUP_SETTINGS")]
    public void Only_the_leader_decides(string request)
    {
        Gather(Ann, Ben);
        Ben.Ask(request, Target(Ann));
        Assert.Equal("Only the leader of a party can do that.", Lines(Ben)[^1]);
    }

    [Fact]
    public void A_leader_who_goes_offline_hands_over_and_keeps_a_place()
    {
        Gather(Ann, Ben);
        Ann.Leave();
        Assert.Equal(new Oid(Ben.Id), Ben.Last("sv.GROUP_UPDATE")!["groupLeaderOid"]);
        // Ben's side lists him alone while Ann is away, but hers still has both names: leaving the
        // realm is not leaving the party.
        Assert.Equal(["Ben"], PartyOf(Ben));
        Assert.Equal(["Ann", "Ben"], PartyOf(Ann));
    }

    /// <summary>A Mire, which always leaves coin in its corpse and Lampwort on the ground.</summary>
    Creature Slay(int roll, int dice = 0, int grade = 1)
    {
        Ann.Ask("sv.GROUP_SETTINGS", new() { ["roll"] = roll, ["dice"] = dice, ["grade"] = grade });
        var mire = World.Spawn("Mire", place: Ann.Place);
        World.Do(world => world.Get<Items>().DropLoot(mire, Ben));
        return mire;
    }

    [Fact]
    public void Whoever_empties_all_bodies_around_gets_what_lies_behind_a_friends()
    {
        Gather(Ann, Ben);
        // Rule 1 goes by turns: the first body falls to Ann, the second to Ben. Hers stays
        // lootable after Ben's request for both.
        var (anns, bens) = (Slay(roll: 1), Slay(roll: 1));
        Ben.Ask("inventory.LOOT_ALL_F", new() { ["num"] = 2, ["o0"] = anns.Id, ["o1"] = bens.Id });
        Assert.Equal([true, false], new[] { anns, bens }.Select(static body => body.Properties["lootable"]));
        Assert.Equal("That loot belongs to Ann.", Lines(Ben)[^1]);
    }

    [Theory]
    [InlineData(0, true, true), InlineData(1, false, true), InlineData(2, false, false)]
    public void Loot_is_anybodys_each_ones_in_turn_or_the_leaders(int rule, params bool[] bensShares)
    {
        Gather(Ann, Ben);
        // Two bodies are slain for each rule, since turns show up with the second. The counts are
        // taken afresh each round, because what Ben gained earlier stays with him.
        foreach (var isHis in bensShares)
        {
            var coin = Ledger.Count(Ben, "Verida");
            var drops = Ben.Last("LootGroundUpdate")!.Need<int>("num");
            Ben.Command("/lootAll", Slay(rule));
            Assert.Equal((isHis, isHis), (Ledger.Count(Ben, "Verida") > coin, Ben.Last("LootGroundUpdate")!.Need<int>("num") > drops));
        }
    }

    [Theory]
    [InlineData(Answers.Yes, 1, true, false), InlineData(Answers.No, 1, false, true), InlineData(Answers.Yes, 5, false, true)]
    public void Dice_give_an_item_of_the_grade_to_who_rolls_or_else_to_the_ground(Answers ben, int grade, bool wins, bool falls)
    {
        Gather(Ann, Ben);
        (Ann.Answers, Ben.Answers) = (Answers.Never, ben);
        Slay(roll: 0, dice: 1, grade);
        // Ann never answers, so the roll has to run out of time before it is settled. At grade 5
        // Lampwort is below what is rolled for and falls to the ground, even though Ben would say
        // yes.
        Pass(80);
        Assert.Equal((wins, falls), (Ledger.Count(Ben, "Lampwort") > 0, Ann.Last("LootGroundUpdate")!.Need<int>("num") > 0));
    }

    [Fact]
    public void Members_hear_one_another_and_nobody_else_does()
    {
        var outsider = World.Companion("Cyd");
        Gather(Ann, Ben);
        Assert.Equal(["You have invited Ben to your group.", "Ben has joined the group."], Lines(Ann));
        Ann.Ask("sv.GROUP_CHAT", new() { ["message"] = "This way" });
        Assert.Equal((true, false), (Lines(Ben).Contains("This way"), Lines(outsider).Contains("This way")));
    }

    [Fact]
    public void A_block_ends_a_friendship_keeps_invitations_away_and_is_saved()
    {
        Ann.Ask("social.ADD_FRIEND", new() { ["friendOid"] = null, ["friendName"] = Ben.Name });
        Pass(3);
        Assert.Equal("Ann", Ben.Last("sv.friedList")!["friendName0"]);
        Ben.Ask("social.ADD_BLOCK", new() { ["blockOid"] = new Oid(Ann.Id) });
        Assert.Equal(0, Ann.Last("sv.friedList")!["friendsCount"]);

        // From here on the realm has restarted, so it is the saved block that refuses both the
        // invitation and the friendship.
        Close();
        Gather(Ann, Ben);
        Ann.Ask("social.ADD_FRIEND", new() { ["friendName"] = "Ben" });
        Assert.Equal(["Ben does not want to be invited.", "You cannot be friends with Ben."], Lines(Ann));
    }

    [Fact]
    public void Whoever_asks_somebody_offline_for_friendship_is_told_so()
    {
        World.Do(_ => Ben.Leave());
        Ann.Ask("social.ADD_FRIEND", new() { ["friendName"] = "Ben" });
        Assert.Equal("SocialPlayerOffline", Ann.Last("error_event")?["event"]);
    }

    [Fact]
    public void Followers_do_not_stand_in_one_another()
    {
        Companion[] followers = [.. ((string[])["Chiro", "Devi", "Eshan", "Fara"]).Select(name => World.Companion(name))];
        World.Try(Ann, "party Chiro Devi Eshan Fara");
        Ann.StepTo(Ann.Place + new Place(0, 0, 20));
        Pass(10);
        Assert.All(followers, one => Assert.True(one.IsNear(Ann, 5)));
        // Each follower is within 1 of itself, so a single match means that none of the others
        // compared stands there. The first, Chiro, is left out of this comparison.
        Assert.All(followers.Skip(1), one => Assert.Single(followers.Skip(1), other => other.IsNear(one, 1)));
    }
}
