/*
 * Checks that gifts, season rewards and attendance shown in the almanac match what the realm
 * really gives. Tests that need the events and the battle pass arrive with inSeason, which puts
 * both into the realm; the two attendance tests do without. The almanac and the battle pass window
 * draw on the same QelBattlePass state, so a claim made in one must show in the other. Lost
 * answers are played with the "drop" command, which has to come right before the press it is meant
 * for.
 */
using Qel;
using Selvane;

namespace Tests.Calendar;

public class AlmanacPassTests
{
    static Realm.World World => GameServers.OwnRealm!.World;

    static readonly Arrival inSeason = new()
    {
        Prepare = static world =>
        {
            world.Inhabit<Realm.Events>();
            world.Inhabit<Realm.BattlePass>();
        },
    };

    [Fact]
    public void The_gift_that_is_pressed_is_in_the_bags_and_nothing_waits_any_more() => Visit.ToTheWorld(async visit =>
    {
        var almanac = await visit.OpenAlmanac();
        // The number of waiting gifts means nothing until the gifts are known, and it is compared
        // before and after the claim.
        await visit.Game.Until(static () => QelEvGift.Known);
        await almanac.TurnTo("Night of a Thousand Lamps");
        var waiting = QelEvGift.Waiting;
        await almanac.Press("CLAIM");
        Assert.Equal((5, waiting - 1), (visit.CountOf("Small Amrita"), QelEvGift.Waiting));
        Assert.Contains("CLAIMED", almanac.Texts("k-pip"));
        Assert.Equal(["TODAY", "DAY 2"], almanac.Texts("cal__n").Take(2));
    }, inSeason);

    [Fact]
    public void A_refused_reward_can_be_tried_again_and_both_windows_agree() => Visit.ToTheWorld(async visit =>
    {
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("The Last Lamp");
        await visit.Game.Until(static () => QelBattlePass.Waiting == 1);
        // The realm still carries out the claim, but its answer is lost, so the window cannot tell
        // that the reward was given.
        await visit.Try("drop");
        await almanac.Press("ew--ready", 0);
        Assert.Empty(almanac.Window.Root.FindAllByClass("ew--ready"));
        // Plays the missing answer as a failure, which makes the reward ready to be pressed again.
        await visit.BeTold("qelBattlePass.result", new() { ["verb"] = "claim", ["ok"] = 0, ["reason"] = "Failed" });
        await almanac.Settle();

        await almanac.Press("ew--ready", 0);
        // Only the first answer was lost: what was given then is not given again.
        Assert.Equal((10, 0), (World.Ledger.Count(visit.Guest, "Small Amrita"), QelBattlePass.Waiting));
        Assert.Equal("CLAIM ALL", Assert.Single(almanac.Texts("et__claim")));
        QelAlmanacWindow.Close();
        QelBattlePassWindow.Open();
        var pass = await visit.Opened<QelBattlePassWindow>();
        // The other window must have nothing left to claim either, without having seen the claim
        // itself.
        Assert.Equal(("", false, "Level 1 of 30"), (pass.Text("bp_waiting"), pass["bp_claim"].Enabled, pass.Text("bp_range")));
    }, inSeason);

    [Fact]
    public void The_attendance_is_that_of_the_dailies() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 10", "mission days 4");
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("Attendance");
        await almanac.Press("TAKE DAY 5");
        // After four days taken, the fifth brings the total to 5 and leaves nothing to take today.
        Assert.Equal((0, 5), (QelAttendance.Today(QelAttendance.Month), QelAttendance.Month!.Total));
        Assert.Equal(["TAKEN", "TAKEN", "TAKEN", "TAKEN", "TAKEN", "DAY 6"], almanac.Texts("dy__n").Take(6));
        Assert.Equal(3, visit.Purse(13));
    });

    [Fact]
    public void A_day_that_cannot_be_taken_yet_says_so() => Visit.ToTheWorld(async visit =>
    {
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo("Attendance");
        // Listening has to begin before the press, or the message would go by unheard.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await almanac.Press("TAKE DAY 1");
        await visit.Game.Frames(2);
        Assert.Equal([["Dailies open at level 5."]], visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void When_the_season_is_over_what_was_reached_is_still_given_and_nothing_is_sold() => Visit.ToTheWorld(async visit =>
    {
        // The points must be earned before the season ends. The money is there so that the refusal
        // below can only come from the season being over.
        await visit.Arrange("level 10", "give Dovoz 5000", "pass points 1700");
        await visit.Try("pass end");
        QelBattlePassWindow.Open();
        var pass = await visit.Opened<QelBattlePassWindow>();
        await visit.Game.Until(static () => QelBattlePass.Waiting == 3);
        Assert.Equal(("SEASON ENDED", false), (pass.Text("bp_clock"), pass["bp_buy"].Enabled));

        visit.Listen(EVENTS.ERROR_MESSAGE);
        await pass.Click("bp_emp");
        Assert.Equal("This season has ended. You can still claim what you reached.", Assert.Single(visit.Told(EVENTS.ERROR_MESSAGE))[0]);
        await pass.Click("bp_claim");
        await visit.Answered();
        // What was reached is still paid out after the end, and the claim button goes dead once
        // nothing waits.
        Assert.Equal((0, false), (QelBattlePass.Waiting, pass["bp_claim"].Enabled));
        Assert.Equal(10, visit.CountOf("Small Amrita"));
    }, inSeason);

    [Fact]
    public void A_claim_that_is_never_answered_gives_its_button_back() => Visit.ToTheWorld(async visit =>
    {
        var almanac = await visit.OpenAlmanac();
        await visit.Game.Until(static () => QelEvGift.Known);
        await almanac.TurnTo("Night of a Thousand Lamps");
        await visit.Try("drop");
        await almanac.Press("CLAIM");
        // While the claim is under way its button is disabled, which keeps a second press from
        // sending another.
        var claim = almanac.Window.Root.FindAllByClass("tkc__claim")[0];
        Assert.False(claim.Enabled);
        await visit.Game.Seconds(8.5);
        // With no answer coming, the button must be free again within 8.5 seconds. It is looked up
        // anew, since the window may have built another in its place.
        Assert.True(almanac.Window.Root.FindAllByClass("tkc__claim")[0].Enabled);
    }, inSeason);
}
