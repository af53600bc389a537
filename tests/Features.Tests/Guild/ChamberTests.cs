/*
 * Plays through the guild chamber as a guest would: elements are found by name, pressed or filled
 * in, and the result is read both from the window's labels and from the guild state behind them.
 * Each test opens the chamber in an inhabited world, after the rank and goods it needs have been
 * arranged. Most actions open a sheet first, and nothing is carried out until Confirm has pressed
 * the button that is in front at that moment.
 */
using Qel;
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Tests.Guilds;

public class ChamberTests
{
    static readonly Arrival amongGuilds = new() { Inhabited = true };

    /// <summary>
    /// Read afresh on each use, so a check after a step sees the guild as it is then; it fails if
    /// there is no instance yet.
    /// </summary>
    static SelvaneGuild Guild => SelvaneGuild.Instance!;

    static string Text(Visit visit, string name) => visit.Chamber.Need<Label>(name).Text;

    /// <summary>Confirms the open sheet, or answers yes to the question over it.</summary>
    static Task Confirm(Visit visit) => visit.Press(visit.Chamber.Need(visit.Chamber.Need("as_rpc").IsShown ? "as_rpc_go" : "as_sh_go"));

    [Fact]
    public void A_newcomer_applies_withdraws_and_founds_a_house() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenChamber();
        await visit.Press(visit.ChamberHouse("REED AND HERON"));
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), "Let me in");
        await Confirm(visit);
        Assert.Equal(("Sending your application to Reed and Heron...", "PENDING"),
            (visit.ChamberStatus, visit.ChamberHouse("REED AND HERON").Text));
        await visit.Press(visit.Chamber.Need("as_gtab1"));
        await visit.Press(visit.ChamberHouse("REED AND HERON"));
        // Withdrawing keeps the application as the one entry in the list, now with status 3, so
        // the list does not become empty.
        Assert.Equal(3, Guild.MyApplications.Single().status);

        await visit.Press(visit.Chamber.Need("as_create"));
        // Both names break just one rule: "a " is two characters as typed but one without its
        // trailing space, and "Night-Herons" has a fitting length of 12 but a hyphen. The sheet
        // stays open after a refusal, so the next name goes into the same field.
        foreach (var (name, objection) in ((string, string)[])
            [("a ", "The name must be 2 to 16 characters."), ("Night-Herons", "Letters, numbers and spaces only - no punctuation.")])
        {
            await visit.FillIn(visit.Chamber.Need("as_sh_f"), name);
            await Confirm(visit);
            Assert.Equal(objection, Text(visit, "as_sh_note"));
        }
        // The leading space goes and the three inner ones become one, so the house is called
        // "Night Herons".
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), " Night   Herons");
        await Confirm(visit);
        Assert.Equal(("Night Herons", "Welcome to Night Herons.", "MAHARAJA  ·  ANN"),
            (Guild.GuildName, visit.ChamberStatus, Text(visit, "as_leader")));
    }, amongGuilds);

    [Theory]
    [InlineData(true), InlineData(false)]
    public void An_invitation_takes_one_answer_wherever_it_is_given(bool inTheWindow) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenChamber();
        await visit.Arrange("as Ana recruit");
        await visit.Game.Until(() => visit.Chamber.Need("as_inv").IsShown);
        Assert.Equal("Ana invites you to Lotus.", Text(visit, "as_inv_s"));
        // One case answers by a direct call with the inviter and the guild's id, the other through
        // the question on the screen. Either way both the chamber's notice and the question must
        // be gone afterwards, or the invitation could be answered twice.
        if (inTheWindow) Guild.RespondToGuildInvitation(Guild.Invitation!.Inviter, Guild.Invitation.GuildId, true);
        else await visit.Agree();
        await visit.Game.Until(() => Guild.GuildName == "Lotus");
        await visit.Game.Seconds(0.6);
        Assert.Equal((false, false), (visit.Chamber.Need("as_inv").IsShown, visit.Above("ov_cnf_yes").IsShown));
    }, amongGuilds);

    [Fact]
    public void The_Maharaja_changes_ranks_buys_gives_and_hands_the_house_over() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("guild rank 0", "give Ashram Silver 5", "give Moon Iron Ore 60");
        await visit.OpenChamber();
        await visit.Press(visit.Chamber.Need("as_manage_b"));
        await visit.Press(visit.ChamberVerb("EDIT RANKS"));
        bool Holds() => Guild.Ranks[1].permissions.Contains(kick);
        var before = Holds();
        // Starting from the opposite of the present state makes the test independent of the rank's
        // defaults, and the second press puts the permission back.
        foreach (var expected in (bool[])[!before, before])
        {
            await visit.PressRow("as_sh_list", "Kick");
            Assert.Equal((expected, expected ? "ON" : "OFF"),
                (Holds(), visit.ChamberRow("as_sh_list", "Kick").Parent!.Need<Label>("value").Text));
        }
        await visit.PressRow("as_sh_list", "Start the Weekly Guild Dungeon");
        Assert.Equal([], QelGuildNet.Ensure().Dungeon.launchRanks);
        await Confirm(visit);

        await visit.Turn("stores");
        await visit.Press(visit.Chamber.Need("as_buy"));
        await Confirm(visit);
        // Of the 5 silver arranged above 3 are left, so this purchase costs 2.
        Assert.Equal(("Purchased.", "ASHRAM SILVER  3"), (visit.ChamberStatus, Text(visit, "as_silver")));

        await visit.Press(visit.Chamber.Need("as_donate"));
        var ore = visit.ChamberRow("as_sh_list", "Moon Iron Ore").Parent!;
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), "ten");
        await visit.Press(ore.Need("go"));
        Assert.Equal(("Enter a whole number of at least 1.", 0), (Text(visit, "as_sh_note"), Guild.Items.Count));
        // Far more than is carried is asked for, and the gift is cut down to the stock: at least
        // the 60 arranged, with room for ten more.
        await visit.FillIn(visit.Chamber.Need("as_sh_f"), "1000000");
        await visit.Press(ore.Need("go"));
        Assert.InRange(Guild.Items.Values.Single(), 60, 70);
        await Confirm(visit);

        await visit.Turn("members");
        await visit.Press(visit.ChamberRow("as_mrows", "Belan"));
        // Closing the member's card must not close the window under it.
        await visit.Press(visit.Chamber.Need("as_mc_x"));
        Assert.Equal((true, false), (QelAshramWindow.IsOpen, visit.Chamber.Need("as_mcard").IsShown));
        await visit.Press(visit.ChamberRow("as_mrows", "Belan"));
        await visit.Press(visit.ChamberVerb("PROMOTE"));
        await Confirm(visit);
        // Promoting Belan hands over the lead, and the former Maharaja can now leave.
        Assert.Equal(("MAHARAJA  ·  BELAN", true), (Text(visit, "as_leader"), visit.Chamber.Need("as_leave").IsShown));
    }, amongGuilds);

    [Fact]
    public void Eight_are_seated_and_launched() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("guild rank 0");
        await visit.OpenChamber();
        await visit.Turn("dungeon");
        await visit.Press(visit.Chamber.Need("as_djoin"));
        await visit.Press(visit.Chamber.Need("as_seats").Children[1]);
        // The guest already has a seat, so seven others make eight. The list is copied first
        // because the presses may change who is online or seated while it is walked.
        foreach (var member in GuildLineup.OnlineMembers.Where(member => member.oid.ToLong() != visit.Guest.Id).Take(7).ToArray())
        {
            // Checked before each of the seven picks, so launching is refused all the way up to
            // the last one.
            Assert.False(visit.Chamber.Need("as_dlaunch").Enabled);
            await visit.PressRow("as_sh_list", member.name);
        }
        await Confirm(visit);
        Assert.Equal("READY  ·  8 / 16", Text(visit, "as_dwhy"));
        await visit.Press(visit.Chamber.Need("as_dlaunch"));
        await visit.Game.Click(visit.Chamber.Need("as_rpc_go"));
        await visit.Game.Until(() => QelGuildNet.Ensure().Dungeon is { hasProgress: true, inOids.Count: 8 });
    }, amongGuilds);
}
