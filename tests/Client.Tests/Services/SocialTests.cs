/*
 * Checks parties, friends, private copies, achievements and the patron's standing from the
 * client's side, against a realm that runs along with the visit. Commands beginning with "as Ana"
 * make a companion act in the realm, the client shows a question, and the case agrees, waits or
 * lets it lapse. The results are then read from the client's singletons, and in some cases from
 * the answers overheard on their way to the realm. Several cases end with a change of character,
 * which has to clear what belonged to the old one.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Services;

public class SocialTests
{
    /// <summary>
    /// Ana is put into the realm while it is prepared, so she is there before a case gives her a
    /// command.
    /// </summary>
    static readonly Arrival WithAna = new() { Prepare = realm => realm.Companion("Ana") };

    static SelvaneGroup Group => SelvaneGroup.Instance!;
    static SelvaneSocial Social => SelvaneSocial.Instance!;

    /// <summary>The answers to invitations that reach the realm from now on.</summary>
    static ConcurrentQueue<string> Answers(Visit visit) => visit.Overhear(request => request.EndsWith("_RESPONSE", StringComparison.Ordinal));

    [Fact]
    public void A_party_is_joined_follows_its_members_and_does_not_outlast_the_character() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("as Ana invite");
        await visit.Agree();
        var ana = Assert.Single(Group.Members);
        Assert.Equal(("Ana", ana.oid), (ana.name, Group.LeaderOid));

        // The value is changed in the realm alone, so it can reach the member's properties only by
        // an update sent to the client. The same member object is watched, which means that it is
        // updated in place and not replaced.
        visit.InRealm(world => world.Companion("Ana").Set("mana-max", 777));
        await visit.Game.Until(() => ana.properties["mana-max"] == 777);
        Assert.True(ana.properties.ContainsKey("mana-max_t"));

        await visit.ChangeCharacter("Other");
        Assert.Equal((0, null), (Group.Members.Count, Group.LeaderOid));
    }, WithAna);

    [Fact]
    public void A_withdrawn_invitation_takes_no_other_question_along_and_is_not_answered() => Visit.ToTheWorld(async visit =>
    {
        // Listening starts before the first invitation, since the queue holds only what is sent
        // from here on.
        var answers = Answers(visit);
        await visit.Try("as Ana befriend");
        await visit.Try("as Ana invite");
        await visit.Try("as Ana withdraw");
        // Two questions were raised and the later one, the party's, was withdrawn. The yes must
        // therefore fall to the friendship, and the overheard answers hold nothing for the group.
        await visit.Agree();
        Assert.Equal(["social.INVITE_RESPONSE"], answers);
        Assert.Equal(("Ana", true), (Social.Friends[0].name, Social.Friends[0].status));
        Assert.False(QelOverlay.IsAsking);

        await visit.Try("as Ana offline");
        Assert.False(Social.Friends[0].status);
    }, WithAna);

    [Fact]
    public void An_invitation_that_runs_out_is_declined_once_and_takes_no_keys_meanwhile() => Visit.ToTheWorld(async visit =>
    {
        var answers = Answers(visit);
        await visit.Try("as Ana invite");
        await visit.Game.Seconds(1);
        // Return is pressed while the question is open and must neither accept nor decline it: the
        // one answer expected below is the one sent when the time runs out.
        await visit.Game.Press(Key.Return);
        await visit.Game.Seconds(40);
        await visit.Answered();
        // A second entry would mean that the lapse was answered twice, and a member in the group
        // that it was taken for a yes.
        Assert.Equal(["sv.GROUP_INVITE_RESPONSE"], answers);
        Assert.Empty(Group.Members);
    }, WithAna);

    [Fact]
    public void An_invitation_that_outlasts_the_character_holds_no_window_open() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("as Ana invite");
        // An open question counts as an open window. Without this check the one after the change
        // of character would also pass if the question had never been shown.
        Assert.True(SelvaneSettings.Instance!.isWindowOpened());
        await visit.ChangeCharacter("Other");
        Assert.False(SelvaneSettings.Instance.isWindowOpened());
    }, WithAna);

    [Fact]
    public void A_friend_is_followed_into_a_private_copy() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("as Ana befriend");
        await visit.Agree();
        visit.InRealm(world =>
        {
            // Ana must stand in the newly opened copy of the map before she invites, because it is
            // her copy that the guest is to be led into.
            world.TakeTo(world.Companion("Ana"), world.Open(world.Home.Map));
            world.Companion("Ana").Ask("social.PRIVATE_INVITE", new() { ["targetOid"] = new Realm.Oid(visit.Guest.Id) });
        });
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        // Being in a private instance is not enough; the guest must also be present there, which
        // is when the journey is over.
        await visit.Game.Until(() => visit.Guest is { IsPresent: true, Instance.IsPrivate: true });
    }, WithAna);

    [Fact]
    public void Achievements_and_the_standing_as_a_patron_come_when_asked_for() => Visit.ToTheWorld(async visit =>
    {
        var vip = SelvaneVip.Instance!;
        var achievements = SelvaneAchievements.Instance!;
        visit.InRealm(world => world.Raise(new Realm.Killed(visit.Guest, "Lion", 3)));
        await visit.Try("patron 2 1");
        // Both are asked for explicitly and then awaited together, as the lists are read right
        // below.
        achievements.GetAchievementStatus();
        vip.GetAllVips();
        await visit.Answered();

        // The same count of 3 stands in both entries: it is enough for the first achievement and
        // not yet for the second.
        Assert.Equal([(3, true), (3, false)], achievements.achivments.Take(2).Select(one => (one.value, one.active)));
        // The time is in seconds, so the one day given by "patron 2 1" is 86400.
        Assert.Equal((2, 86400, new Bonus("Stall slots", 12, 0)), (vip.GetLevel, vip.GetTime, vip.GetBonuses[0]));
        Assert.Equal(8, vip.GetVips[1].bonuses["Things in a letter"].value);
        Assert.Equal(["Stall slots", "Free stall hours", "Things in a letter", "Brews at once"], vip.GetBonuseNames);
        Assert.Equal(new Bonus("Auctions", 10, 2.5f), Bonus.Parse("Auctions|10|2.5"));

        await visit.ChangeCharacter("Other");
        // Neither the level nor the list may pass to the next character, even before anything is
        // asked for again.
        Assert.Equal((0, 0), (vip.GetLevel, achievements.achivments.Count));
    });
}
