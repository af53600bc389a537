/*
 * Pictures the season's pass in its own window: first through a purchase, an unlocking and a
 * claim, then with no season running. The first station reaches the window through the menu and
 * waits for the realm after each deed, because the next step builds on its result. The second
 * opens the window directly in a plain world.
 */
using Qel;

/// <summary>The season's pass in the window of its own.</summary>
static class PassStations
{
    static readonly Arrival inSeason = new()
    {
        Prepare = static world =>
        {
            world.Inhabit<Realm.BattlePass>();
            // So that the menu's cell leads to the window, and not to a page of the almanac.
            world.Inhabit<Realm.Events>();
        },
    };

    [Station]
    static async Task A_pass_is_raised_bought_and_emptied(Tour tour)
    {
        var visit = await tour.EnterWorld(inSeason);
        await visit.Arrange("level 45", "pass quiet", "pass points 6400", "give Dovoz 1500");
        QelEventFeed.ResetForProbe();
        await visit.OpenMenu();
        // The pass has to be known to the client before its menu cell is clicked.
        await visit.Game.Until(static () => QelBattlePass.Known);
        await tour.Seconds(0.5);
        await visit.ClickInMenu("mnu_pass");
        var window = await visit.Opened<QelBattlePassWindow>();
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("pass/track");

        await window.Click("bp_tab_missions");
        await tour.Seconds(0.5);
        await tour.Save("pass/missions");
        await window.Click("bp_tab_rewards");

        await window.Click("bp_buy");
        await tour.Seconds(0.5);
        await tour.Save("pass/how-many-levels");
        // Return is pressed twice on the way to a purchase: here it moves from the choice of how
        // many levels to the question, and below it agrees.
        await tour.Press(Key.Return);
        await tour.Seconds(0.5);
        await tour.Save("pass/buy-a-level");
        await tour.Press(Key.Return);
        await visit.Answered();

        await window.Click("bp_emp");
        await tour.Seconds(0.5);
        await tour.Save("pass/unlock");
        await tour.Press(Key.Return);
        await visit.Answered();
        // Claiming comes after the unlocking has been answered, so that the picture can show both
        // kinds of reward taken.
        await window.Click("bp_claim");
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save("pass/all-claimed");
    }

    [Station]
    static async Task Before_a_season_the_pass_is_dark(Tour tour)
    {
        // No Prepare is given here, so this station puts no pass into the realm, and the window is
        // opened by code instead of by the menu.
        var visit = await tour.EnterWorld();
        QelBattlePassWindow.Open();
        await visit.Opened<QelBattlePassWindow>();
        await tour.Seconds(1);
        await tour.Save("pass/no-season");
    }
}
