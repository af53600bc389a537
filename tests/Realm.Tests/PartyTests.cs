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
        Assert.Equal(["Only the leader of a party can do that."], Lines(Ben));
    }

    [Fact]
    public void A_leader_who_goes_offline_hands_over_and_keeps_a_place()
    {
        Gather(Ann, Ben);
        Ann.Leave();
        Assert.Equal(new Oid(Ben.Id), Ben.Last("sv.GROUP_UPDATE")!["groupLeaderOid"]);
        Assert.Equal(["Ben"], PartyOf(Ben));
        Assert.Equal(["Ann", "Ben"], PartyOf(Ann));
    }

    [Fact]
    public void A_block_ends_a_friendship_keeps_invitations_away_and_is_saved()
    {
        Ann.Ask("social.ADD_FRIEND", new() { ["friendOid"] = null, ["friendName"] = Ben.Name });
        Pass(3);
        Assert.Equal("Ann", Ben.Last("sv.friedList")!["friendName0"]);
        Ben.Ask("social.ADD_BLOCK", new() { ["blockOid"] = new Oid(Ann.Id) });
        Assert.Equal(0, Ann.Last("sv.friedList")!["friendsCount"]);

        Close();
        Gather(Ann, Ben);
        Ann.Ask("social.ADD_FRIEND", new() { ["friendName"] = "Ben" });
        Assert.Equal(["Ben does not want to be invited.", "You cannot be friends with Ben."], Lines(Ann));
    }
}
