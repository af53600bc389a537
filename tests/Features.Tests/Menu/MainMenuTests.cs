/*
 * Drives the main menu as a player would and checks its locked cells, the Escape key, logging out
 * and leaving the game. Most tests put the realm or the event feed into a known state, press cells
 * by name through Press, and read the outcome from the menu's labels or from QelLogout. A logout
 * runs over several seconds and has a state outside the menu, so those tests wait on its countdown
 * before they interfere with it.
 */
using Qel;
using Selvane;

namespace Tests.Menu;

public class MainMenuTests
{
    static QelMainMenu Menu => QelMainMenu.Instance!;
    /// <summary>
    /// One label carries the question, the countdown and the word that the server will release the
    /// player, so the beginning of its text tells how far a logout has come.
    /// </summary>
    static string Line => Menu.Need<Label>("mnu_confirm_t").Text;

    /// <summary>
    /// Looks each button up only when its turn comes, and leaves two frames after the click. That
    /// matters for rows such as mnu_switch and mnu_confirm_yes, where the first click brings up the
    /// second button.
    /// </summary>
    static async Task Press(Visit visit, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            await visit.Game.Click(Menu.Need(button));
            await visit.Game.Frames(2);
        }
    }

    [Fact]
    public void Doors_come_with_the_level_and_a_locked_one_says_why() => Visit.ToTheWorld(async visit =>
    {
        QelEventFeed.ProbeFeed = new()
        {
            events = [new() { id = "lamps", name = "Lamps", kind = "pass", starts = "2099-03-02T20:00Z", track = [new() { level = 1 }] }],
        };
        // Level 39 is one short of the level at which the cargo cell appears; the same cell is
        // read at 40 below.
        await visit.SetOwn(("level", 39));
        await visit.OpenMenu();
        Assert.False(Menu.Need("mnu_cargo").Displayed);
        // The season starts on 2 March at 20:00 UTC, yet the cell says 3 March: the day is told in
        // a zone at least four hours ahead of UTC.
        Assert.Equal("OPENS 3 MAR", Menu.Need<Label>("mnu_pass_no").Text);
        await Press(visit, "mnu_mid");

        await visit.SetOwn(("level", 40));
        Menu.arenaLocked = true;
        await visit.OpenMenu();
        Assert.Equal("VVIP ONLY", Menu.Need<Label>("mnu_cargo_no").Text);
        // A locked arena keeps the menu open, while the locked cargo cell closes it and leads to
        // the patron window, where the lock can be lifted.
        await Press(visit, "mnu_arena");
        Assert.True(QelMainMenu.IsOpen);
        await Press(visit, "mnu_cargo");
        Assert.Equal((false, true), (QelMainMenu.IsOpen, QelPatronWindow.IsOpen));
        QelPatronWindow.Close();

        await visit.Try("patron 2");
        await visit.OpenMenu();
        Assert.False(Menu.Need("mnu_cargo").Classes.Has("mnu__cell--lock"));
    });

    [Fact]
    public void The_pass_opens_once_its_season_runs_also_when_the_events_tell_its_day() => Visit.ToTheWorld(async visit =>
    {
        // A start in 2020 has long passed, so the date in the feed must not keep the cell locked.
        // The lock may go some time after the menu opens, hence the wait of up to ten seconds.
        QelEventFeed.ProbeFeed = new()
        {
            events = [new() { id = "lamps", name = "Lamps", kind = "pass", starts = "2020-03-02T20:00Z", track = [new() { level = 1 }] }],
        };
        await visit.OpenMenu();
        await visit.Game.Until(() => !Menu.Need("mnu_pass").Classes.Has("mnu__cell--lock"), seconds: 10);
    }, new() { Prepare = static world => world.Inhabit<Realm.BattlePass>() });

    [Fact]
    public void One_Escape_opens_the_menu_and_the_next_closes_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        // The same key is pressed in both rounds, so only the state of the menu decides what it
        // does: open after the first, closed after the second.
        foreach (var isOpen in new[] { true, false })
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(0.5);
            Assert.Equal(isOpen, QelMainMenu.IsOpen);
        }
    });

    [Fact]
    public void A_logout_goes_on_behind_the_closed_menu_and_leads_to_the_characters() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await Press(visit, "mnu_switch", "mnu_confirm_yes");
        await visit.Game.Until(() => Line.StartsWith("Logging out in"));
        // Escape takes away only the countdown's dialogue. The logout itself runs on, and neither
        // the question about leaving the game nor closing the menu may stop it.
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        // The yes comes up below the pointer, and a double click has not read the question.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Menu.Need("mnu_exit")));
        await visit.Game.Seconds(0.5);
        // Three clicks on one spot have raised the question but not answered it, although the yes
        // lies where the pointer already is.
        Assert.Equal("Exit the game?", Line);
        QelMainMenu.Close();
        await visit.Game.Seconds(9);
        await visit.Game.Until(() => !Stay.IsOn);
        Assert.False(QelLogout.IsPending);
    });

    [Fact]
    public void A_logout_that_was_called_off_can_be_asked_for_again_and_cancelled() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await Press(visit, "mnu_switch", "mnu_confirm_yes");
        await visit.Game.Until(() => QelLogout.SecondsLeft > 0);
        // A fight that begins during the countdown calls the logout off. The menu must then fall
        // back from the countdown to its question and give the reason in a toast, so that the same
        // yes works again after the fight.
        await visit.SetOwn(("combatstate", true));
        await visit.Game.Until(() => Line.StartsWith("Switch character?"));
        Assert.Equal("You cannot log out during a fight.", visit.Menu.FindByClass("win__toast--on")!.Find<Label>()!.Text);
        await visit.SetOwn(("combatstate", false));
        await Press(visit, "mnu_confirm_yes");
        await visit.Game.Until(() => QelLogout.SecondsLeft > 0);
        await Press(visit, "mnu_confirm_no");
        // Eleven seconds leave a countdown that was not really cancelled the time to end the stay.
        await visit.Game.Seconds(11);
        Assert.True(Stay.IsOn);
    });

    /// <summary>
    /// A text and a negative number give no countdown, so the line without a number appears. Two
    /// thousand million seconds is still a number and is counted down; only the beginning is
    /// compared, since the rest changes with time.
    /// </summary>
    [Theory]
    [InlineData("soon", "Logging out. The server releases you in a few seconds.")]
    [InlineData(-3, "Logging out. The server releases you in a few seconds.")]
    [InlineData(2_000_000_000, "Logging out in ")]
    public void A_logout_with_a_senseless_time_can_still_be_cancelled(object timer, string line) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenMenu();
        await visit.Try("drop");
        await Press(visit, "mnu_switch", "mnu_confirm_yes");
        visit.InRealm(_ => visit.Guest.Tell("logout_timer", new() { ["timer"] = timer }));
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        Assert.StartsWith(line, Line);
        await Press(visit, "mnu_confirm_no");
        Assert.False(QelLogout.IsPending);
    });

    [Fact]
    public void Only_a_yes_leaves_the_game() => Visit.ToTheWorld(async visit =>
    {
        var leavings = 0;
        // Counts the requests to quit and answers false to each, which keeps the game running so
        // that the test can go on to its last check.
        Engine.MayQuit += () =>
        {
            leavings++;
            return false;
        };
        await visit.OpenMenu();
        // The second press on mnu_exit only asks again. A no must not be remembered as an answer,
        // nor may a repeated press count as a yes.
        await Press(visit, "mnu_exit", "mnu_confirm_no", "mnu_exit");
        Assert.Equal(0, leavings);
        await Press(visit, "mnu_confirm_yes");
        Assert.Equal(1, leavings);
    });
}
