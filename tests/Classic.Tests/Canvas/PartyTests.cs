/*
 * Plays out the life of a party with companions named Ana and Belan: inviting, the member menu,
 * applications to other parties, loot rules, and the PK switch. Companions act either through the
 * realm, with visit.Try or world.Companion, or by lines put in their mouths with Visit.Hear, which
 * reach the client as if they had said them. Choose works the member menu and Noticed collects the
 * error notices that follow. A test that reads notices must call visit.Listen before the step that
 * causes them.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class PartyTests
{
    /// <summary>
    /// A row without a member has no name and is passed over. First throws when nobody matches, so
    /// wait for the row before calling this.
    /// </summary>
    static QelPartyRow Row(string name) => Scenes.FindComponents<QelPartyRow>().First(row => row.Member()?.name == name);

    /// <summary>
    /// Waits for the row because a member may appear some frames after joining. Button 1 opens the
    /// menu of that member, whereas a plain click on the row makes him the target.
    /// </summary>
    static async Task Choose(Visit visit, string name, string entry)
    {
        await visit.Game.Until(() => Scenes.FindComponents<QelPartyRow>().Exists(row => row.Member()?.name == name && row.Object.Box!.IsShown));
        await visit.Game.Click(Row(name), button: 1);
        await visit.Game.Click(Named(entry));
    }

    /// <summary>
    /// Ana stands near enough to be listed as nearby, but belongs to no party yet.
    /// </summary>
    static Task<SelvaneObjectNode> Ungrouped(Visit visit) => visit.Bring("Ana", new(1, 0, 3));

    /// <summary>What the player reads when Ana's client has said all this.</summary>
    static async Task<string?[]> Noticed(Visit visit, params string[] lines)
    {
        // Call visit.Listen for ERROR_MESSAGE first. What was told is used up by reading it, so
        // each call returns the notices since the one before; without lines it returns what
        // earlier clicks brought about.
        foreach (var line in lines) Visit.Hear(0, "Ana", line);
        await visit.Game.Frames(2);
        return [.. visit.Told(EVENTS.ERROR_MESSAGE).Select(told => told[0])];
    }

    [Fact]
    public void Somebody_near_by_is_invited_put_in_charge_and_left() => OnTheCanvas(async visit =>
    {
        var ana = await Ungrouped(visit);
        await visit.Game.Click(Named("Party button"));
        var nearby = Find<QelNearbyPlayers>();
        await visit.Game.Until(() => nearby.Rows.Any());
        await visit.Game.Click(nearby.Rows.Single().button);
        Assert.Equal("SENT 20s", nearby.Rows.Single().verb.Text);
        // Once Ana has joined she must also leave the list of those who can be invited.
        await visit.Game.Until(() => visit.PartyMates.Contains("Ana") && !nearby.Rows.Any());
        await visit.Game.Press(Key.Escape);

        await Choose(visit, "Ana", "remove");
        // Escape turns the question down, and the next click proves that Ana's row is still there.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Click(Row("Ana"));
        Assert.Equal(ana.Oid, QelSafeClient.Target?.Oid);
        var start = visit.Player.Position;
        // Ana is sent off first, so that following her carries the player more than 5 away from
        // the start.
        await visit.Try("as Ana walk 20");
        await Choose(visit, "Ana", "walk");
        await visit.Game.Until(() => Vector3.Distance(start, visit.Player.Position) > 5);
        await Choose(visit, "Ana", "promote");
        await visit.Game.Click(Named("PartyQuestion").Object.FindFirst("yes")!.Box!);
        await visit.Game.Until(() => QelPartyCore.LeaderName(SelvaneGroup.Instance) == "Ana");

        // The menu is opened under Ana's lead, where promoting is not on offer. It is left open on
        // purpose, because leaving the group must close it.
        await visit.Game.Click(Row("Ana"), button: 1);
        Assert.False(Named("promote").Object.Get<CanvasButton>()!.IsUsable);
        SelvaneGroup.Instance!.LeaveGroup();
        await visit.Game.Frames(2);
        Assert.False(Find<QelPartyMemberMenu>().IsOpen);
        Assert.False(Named("members").IsShown);
    });

    [Fact]
    public void A_question_about_a_member_goes_with_him() => OnTheCanvas(async visit =>
    {
        await visit.GatherParty("Ana", "Belan");
        await Choose(visit, "Ana", "remove");
        Assert.True(Find<QelPartyConfirm>().IsOpen);
        // Ana leaves of her own accord while the question about her stands, so the window has to
        // close without an answer.
        visit.InRealm(world => world.Companion("Ana").Ask("sv.GROUP_LEAVE"));
        await visit.Game.Until(() => !Find<QelPartyConfirm>().IsOpen);
        Assert.Equal(["Belan"], visit.PartyMates);
    });

    [Fact]
    public void An_application_is_answered_once_and_by_that_party_only() => OnTheCanvas(async visit =>
    {
        await Ungrouped(visit);
        await visit.Bring("Belan", new(-1, 0, 3));
        // Ana and Belan form a party of their own, which the player can then find and apply to.
        visit.InRealm(world => world.Try(world.Companion("Ana"), "party Belan"));
        visit.Listen(EVENTS.ERROR_MESSAGE);

        // A refusal that answers no application is passed over in silence.
        Assert.Empty(await Noticed(visit, "#QELP:R|FULL"));
        await visit.Game.Click(Named("Party button"));
        await visit.Game.Click(Named("parties tab"));
        var finder = Find<QelPartyFinder>();
        await visit.Game.Until(() => finder.Rows.Any());
        Assert.Equal(("Ana +1", "2 in range · Lv 45–A·5"), (finder.Rows.Single().name.Text, finder.Rows.Single().sub.Text));
        // The first click sends the application. The second comes while it is pending and earns a
        // notice instead of another application.
        await visit.Game.Click(finder.Rows.Single().button);
        await visit.Game.Click(finder.Rows.Single().button);
        Assert.Equal(["Application sent.", "Application already sent — give it a moment."], await Noticed(visit));
        // The party was applied to through Ana's row, yet an answer from Belan counts too,
        // whatever the case of his name.
        Assert.True(QelPartyLink.IsApplicationAnswer(0, "belan"));
        // The first refusal settles the application, so its repeat brings no second notice and
        // nothing stays pending.
        Assert.Equal(["Your level is outside that party's range."], await Noticed(visit, "#QELP:R|BAND", "#QELP:R|BAND"));
        Assert.False(QelPartyLink.HasPendingApplication);

        // The line comes from Ana but names Belan, and the same row takes over his name and reads
        // FULL.
        Visit.Hear(0, "Ana", "#QELP:I|1|Belan|8|8|1|0");
        await visit.Game.Until(() => finder.Rows.Single().verb.Text == "FULL");
        Assert.Equal("Belan's Party", finder.Rows.Single().name.Text);
        Visit.Hear(0, "Ana", "#QELP:I|0|-|0|8|-1|0");
        Visit.Hear(0, "Belan", "#QELP:I|0|-|0|8|-1|0");
        await visit.Game.Until(() => !finder.Rows.Any());
    });

    [Fact]
    public void Whoever_applies_is_told_of_if_the_rules_allow() => OnTheCanvas(async visit =>
    {
        await Ungrouped(visit);
        var rules = QelPartyAutoAccept.Instance!;
        rules.listedForApplications = true;
        rules.levelBand = 10;
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Nine lines are sent in all and two notices come back. These seven bring none, whether
        // they are malformed, too short, out of range or, like the last, a second application with
        // a number. "A|much" still gets a notice, only without a level.
        string[] broken = ["#QELP:F|Ana|10", "#QELP:I|1|", "#QELP:I|1|Ana|x|-5|x|99999999999", "#QELP:|||", "#QELP:", "#QELP:Q|", "#QELP:A|12"];
        Assert.Equal(["Ana (Lv 10) wants to join your party — invite them from NEARBY.", "Ana wants to join your party — invite them from NEARBY."],
            await Noticed(visit, ["#QELP:A|10", .. broken, "#QELP:A|much"]));
        rules.listedForApplications = false;
        Assert.Empty(await Noticed(visit, "#QELP:A|10"));
    });

    [Fact]
    public void Only_the_leader_shares_the_loot() => OnTheCanvas(async visit =>
    {
        await visit.GatherParty("Ana");
        await visit.Game.Click(Named("Party button"));
        await visit.Game.Click(Named("rules tab"));
        var rules = Find<QelPartySettingsBinder>();
        await visit.Game.Click(rules.lootButtons[1]);
        rules.StepGradeUp();
        // A change to the player must not throw away choices that have not been applied yet. They
        // reach the group with the click on applyLoot.
        await visit.Change(visit.Player, ("level", 2));
        Assert.Equal((1, 1), (rules.RollChoice, rules.GradeChoice));
        await visit.Game.Click(rules.applyLoot);
        await visit.Game.Until(() => SelvaneGroup.Instance is { GetRoll: 1, GetGrade: 1 });

        SelvaneGroup.Instance!.PromoteToLeader(SelvaneGroup.Instance.Members[0].oid);
        await visit.Game.Until(() => !QelPartyCore.IsLeader(SelvaneGroup.Instance));
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Ana leads now, so the click must bring the notice and leave the button chosen earlier
        // switched on.
        await visit.Game.Click(rules.lootButtons[2]);
        Assert.Equal("Only the party leader can change loot rules.", visit.Told(EVENTS.ERROR_MESSAGE).Single()[0]);
        Assert.True(rules.lootButtons[1].IsOn);
    });

    [Fact]
    public void PK_mode_is_switched_on_outside_of_town_and_ends_in_it() => OnTheCanvas(async visit =>
    {
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.GoTo("Qel_MainWorld", "Ring");
        var toggle = Find<CanvasPKToggle>();
        await visit.Game.Click(toggle.button);
        // The first try is refused for the player's level. Two frames later the label must read
        // OFF, whatever the click did to it.
        await visit.Game.Until(() => visit.Told(EVENTS.ERROR_MESSAGE).Any(static told => told[0] == QelPk.Words("LEVEL")));
        await visit.Game.Frames(2);
        Assert.Equal("PK: OFF", toggle.label!.Text);

        await visit.Try("level 20");
        await visit.Game.Click(toggle.button);
        // The client's flag and the player's property are separate records, so the wait covers
        // both, here and on the way back into town.
        await visit.Game.Until(() => QelPk.On && QelSafeClient.Stat(visit.Player, "pvpMode") == (int)CanvasPKToggle.Mode.Chaotic);
        Assert.Equal("PK: ON", toggle.label.Text);

        await visit.GoTo("Qel_MainWorld", "Market");
        await visit.Game.Until(() => !QelPk.On && QelSafeClient.Stat(visit.Player, "pvpMode") == 0);
        Assert.Equal("PK: OFF", toggle.label.Text);
    });
}
