/*
 * Checks the party window, the party frames on the HUD and the rules for accepting invitations by
 * themselves. Most scripts gather companions through the visit, act through buttons or through
 * commands given as a companion, and wait until the client shows the result. A hand-made group
 * update stands in where a party is too large or too broken to be gathered.
 * QelPartyAutoAccept.Instance and SelvaneGroup.Instance are shared state that the scripts set or
 * read directly.
 */
using Qel;
using Selvane;

namespace Tests.Parties;

public class PartyWindowTests
{
    static string Text(Element root, string name) => root.Need<Label>(name).Text;

    /// <summary>
    /// Builds a member the way a group update carries one: statCount tells how many pairs follow,
    /// and pair i lies under "stati" and "statiValue". The count is taken from the array, so the
    /// two cannot drift apart.
    /// </summary>
    static Realm.Properties Member(long id, params (string Stat, int Value)[] stats)
    {
        var member = new Realm.Properties { ["memberOid"] = new Realm.Oid(id), ["name"] = $"M{id}", ["status"] = 1, ["statCount"] = stats.Length };
        foreach (var (i, (stat, value)) in stats.Index()) (member[$"stat{i}"], member[$"stat{i}Value"]) = (stat, value);
        return member;
    }

    [Fact]
    public void Frames_show_health_and_effects_and_a_click_takes_the_target() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Ana", "Belan");
        await visit.Game.Until(() => visit.PartyFrames.Find("pf_row_1") is { IsShown: true });
        Assert.Equal(("3 / 8", "RIDEZ 5"), (Text(visit.PartyFrames, "pf_count"), Text(visit.PartyFrames, "pf_lv_1")));
        await visit.Try("as Ana effect Blinded");
        await visit.Game.Until(() => visit.PartyFrames.Need("pf_dbf_0").Displayed);
        await visit.Game.Click(visit.PartyFrames.Need("pf_row_1"));
        await visit.Game.Until(() => visit.PartyFrames.Need("pf_row_1").Classes.Has("pf__row--target"));
        Assert.Equal("Belan", QelSafeClient.Target!.Name);
        await visit.Try("as Ana offline");
        await visit.Game.Until(() => Text(visit.PartyFrames, "pf_far_0") == "OFFLINE");
        // A member who goes offline must have an empty bar, not the last health that was known.
        Assert.Equal(Length.Percent(0), visit.PartyFrames.Need("pf_hp_0").Style.Width);
    });

    [Fact]
    public void A_party_of_twenty_with_broken_stats_fills_seven_rows() => Visit.ToTheWorld(async visit =>
    {
        var party = new Realm.Properties { ["groupLeaderOid"] = new Realm.Oid(9001) };
        // The maximum falls by 50 with each member: 100, 50, 0, -50. With 50 health that gives
        // bars of 50, 100, 0 and 0 percent, so a maximum of zero or less must neither divide nor
        // draw backwards. The 19 members and the player make the 20 in the count, while the frames
        // stop at 7 rows.
        for (var i = 0; i < 19; i++) party[$"member{i}"] = Member(9000 + i, ("health", 50), ("health-max", 100 - 50 * i));
        ((Realm.Properties)party["member0"]!)["effects"] = new object?[] { "x,,,,,,", "1,2", 7, "-5,1,True,0,9,0,0" };
        await visit.Hear("sv.GROUP_UPDATE", party);
        await visit.Game.Until(() => Text(visit.PartyFrames, "pf_count") == "20 / 8");
        Assert.Equal(7, visit.PartyFrames.FindAllByClass("pf__row").Count);
        Assert.Equal([50, 100, 0, 0], Enumerable.Range(0, 4).Select(i => visit.PartyFrames.Need($"pf_hp_{i}").Style.Width!.Value.Value));
    });

    /// <summary>
    /// A stack above one goes before the time, so 3 with 30 seconds left reads "x3". Otherwise the
    /// time is rounded up: 59.2 gives "60s" and 61 gives "2m". Beyond 3600 seconds there is no
    /// label.
    /// </summary>
    [Theory]
    [InlineData(30, 3, "x3"), InlineData(59.2f, 1, "60s"), InlineData(61, 1, "2m"), InlineData(3600, 1, "60m"), InlineData(3601, 1, "")]
    public void An_effect_tells_its_stack_or_its_time(float left, int stack, string label) =>
        Assert.Equal(label, new PartyFx(new(), debuff: false, left, stack).Label);

    [Fact]
    public void The_leader_sets_the_loot_and_hands_over_and_a_member_can_only_leave() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Ana", "Belan");
        await visit.OpenParty();
        await visit.ClickInParty("pw_loot_dice");
        await visit.ClickInParty("pw_grade_4");
        Assert.Equal((1, 4), (SelvaneGroup.Instance!.GetDice, SelvaneGroup.Instance.GetGrade));
        await visit.ClickInParty("promote", visit.PartyRowOf("pw_roster", "Ana"));
        await visit.ClickInParty("pw_confirm_ok");
        Assert.Equal("Ana", QelPartyCore.LeaderName(SelvaneGroup.Instance));
        // EnabledInTree also takes the parents into account, so the grade may be locked by the
        // group around it. The remove button below is checked by itself.
        Assert.False(visit.PartyWindow.Need("pw_grade_1").EnabledInTree);
        Assert.False(visit.PartyRowOf("pw_roster", "Belan")!.Need("remove").Enabled);
        await visit.ClickInParty("pw_leave");
        await visit.ClickInParty("pw_confirm_ok");
        Assert.Empty(visit.PartyMates);
        Assert.False(QelPartyWindow.IsOpen);
        // Gathering a second party shows that leaving the first has left nothing behind that
        // stands in the way.
        await visit.GatherParty("Ana", "Belan");
    });

    [Fact]
    public void A_press_outlasts_an_update_and_a_question_goes_with_its_member() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Ana", "Belan");
        await visit.OpenParty();
        // The button is fetched once, before the update. The press counts as a click only if the
        // same element is still there when the pointer is released, so the roster may not be
        // rebuilt in between.
        var remove = visit.PartyRowOf("pw_roster", "Ana")!.Need("remove");
        await visit.Game.PointAt(remove, InputKind.PointerDown);
        await visit.Try("as Belan effect Blinded");
        await visit.Game.Frames(2);
        await visit.Game.PointAt(remove, InputKind.PointerUp);
        await visit.Game.Until(() => visit.PartyWindow.Need("pw_confirm").Displayed);
        visit.InRealm(world => world.Companion("Ana").Ask("sv.GROUP_LEAVE"));
        await visit.Game.Until(() => !visit.PartyWindow.Need("pw_confirm").Displayed);
    });

    [Fact]
    public void Invitations_within_the_rules_need_no_question_and_the_rules_are_each_characters_own() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 35");
        await visit.MeetCompanion("Ana");
        await visit.MeetCompanion("Eshan");
        await visit.OpenParty();
        await visit.ClickInParty("pw_auto_accept");
        await visit.Try("as Eshan invite");
        await visit.Answered();
        Assert.Empty(visit.PartyMates);
        // The refused invitation is withdrawn first, so that it cannot be in the way of Ana's.
        await visit.Try("as Eshan withdraw");
        await visit.Try("as Ana invite");
        await visit.Game.Until(() => visit.PartyMates is ["Ana"]);

        await visit.ChangeCharacter("Bea");
        await visit.Game.Until(() => !QelPartyAutoAccept.Instance!.enabledForMe);
        // The choice is stored under the character's name. Ann's stays at 1 while Bea, who has not
        // chosen, starts with it off.
        Assert.Equal(1, Preferences.GetInt("Qel.Party.Ann.accept"));
    });

    /// <summary>
    /// The rules are set on the instance and TryAccept is called directly, so the player's death is
    /// what has to make it return false and leave the question to the player.
    /// </summary>
    [Fact]
    public void The_dead_are_asked_whatever_the_rules() => Visit.ToTheWorld(async visit =>
    {
        var ana = await visit.MeetCompanion("Ana");
        var rules = QelPartyAutoAccept.Instance!;
        rules.enabledForMe = true;
        rules.levelBand = 0;
        await visit.Die();
        Assert.False(rules.TryAccept(OID.fromLong(ana.Oid)!, "Ana"));
    });

    /// <summary>
    /// The second script runs after the restart and finds its settings in the window alone, so both
    /// must have been stored by the first.
    /// </summary>
    [Fact]
    public void The_rules_are_there_after_a_restart() => Visit.AcrossARestart(async visit =>
    {
        await visit.OpenParty();
        await visit.ClickInParty("pw_auto_accept");
        await visit.ClickInParty("pw_band_2");
    }, async visit =>
    {
        await visit.OpenParty();
        Assert.All((string[])["pw_auto_accept", "pw_band_2"], name => Assert.True(visit.PartyWindow.Need(name).Classes.Has("pw__opt--on")));
    });

    [Fact]
    public void A_member_who_is_removed_stands_alone_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Ana", "Belan");
        await visit.OpenParty();
        // Ana has to be the leader before she can remove the player.
        await visit.ClickInParty("promote", visit.PartyRowOf("pw_roster", "Ana"));
        await visit.ClickInParty("pw_confirm_ok");
        await visit.Try("as Ana remove");
        await visit.Game.Until(() => visit.PartyWindow.Need("pw_solo").IsShown && Text(visit.PartyFrames, "pf_count") == "0 / 8");
    });

    [Fact]
    public void Recruiting_counts_those_nearby_who_would_be_welcome() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 35");
        await visit.MeetCompanion("Ana");
        await visit.MeetCompanion("Eshan");
        var rules = QelPartyAutoAccept.Instance!;
        rules.enabledForMe = true;
        rules.autoRecruit = true;
        await visit.Game.Seconds(3.1);
        // At level 35 the span 25–45 reaches 10 levels to both sides. Ana and Eshan are both near,
        // but one of them counts.
        Assert.Equal((1, "OPEN + RECRUITING · 25–45"), (rules.NearbyInvitable, rules.StatusLine()));
        await visit.GatherParty("Ana");
        // Ana stays nearby, so the count falls to 0 because she is in the party now.
        await visit.Game.Until(() => rules.NearbyInvitable == 0);
    });

    /// <summary>
    /// Stopping 3 short of 10 ends at 7. At a distance of 2 there is no room for that, and the walk
    /// ends at the target's own spot instead of behind the start. The height is the target's 2, not
    /// the 0 of the start.
    /// </summary>
    [Theory]
    [InlineData(10, 7), InlineData(2, 2)]
    public void A_walk_to_somebody_ends_short_of_them_at_their_height(float away, float endsAt) =>
        Assert.Equal(new Vector3(endsAt, 2, 0), QelPartyNav.ShortOf(new(away, 2, 0), from: default, stopShort: 3));
}
