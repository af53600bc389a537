/*
 * Takes the patronage window from no patron through VIP and VVIP to the days of grace, then looks
 * into the chests and follows a timed boon. Arrange sets up the player and shifts the days, so a
 * month passes without waiting. The first station builds on itself: VVIP is asked for while VIP
 * still runs, and grace needs the VVIP month to have begun.
 */
using Qel;

/// <summary>The patronage window through a patron's month, and the timed boons.</summary>
static class PatronageStations
{
    [Station]
    static async Task A_player_becomes_a_patron_and_moves_up(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45", "kit patron");
        var window = await visit.OpenPatronage();
        await tour.Save("patronage/none");
        await window.Click("pt_use_vip");
        await tour.Seconds(0.5);
        await tour.Save("patronage/question");
        await window.Click("pt_askgo");
        // The receipt shows that the realm has granted the month; the days must not be shifted
        // before that.
        await window.Says("pt_rct", "Your month has started");
        await tour.Seconds(0.3);
        await tour.Save("patronage/vip");

        await visit.Arrange("days 17");
        await visit.UsePass(window, "pt_use_vvip");
        await tour.Seconds(0.6);
        await tour.Save("patronage/fresh-month");
        await window.Agree();
        await window.Says("pt_rct", "Your VVIP month");
        await window.Click("pt_wings");
        await tour.Seconds(12);
        await tour.Save("patronage/vvip");

        await window.Click("pt_nav_more");
        // The refusal is told to the client directly, so that the ledger can show it without a
        // lower pass being used.
        await visit.BeTold("qelPatron.result", new() { ["verb"] = "activate", ["reason"] = "LowerTier" });
        await tour.Seconds(0.5);
        await tour.Save("patronage/ledger");

        await window.Click("pt_nav_me");
        await visit.Arrange("days 31");
        await tour.Seconds(0.5);
        await tour.Save("patronage/grace");
    }

    [Station]
    static async Task The_chests_are_looked_into(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // OpenChests is a static call that goes past the menu, so the station itself has to make
        // sure the world is ready.
        await tour.Until(() => GameWindow.IsWorldReady);
        QelPatronWindow.OpenChests();
        var window = await visit.Opened<QelPatronWindow>();
        await visit.Answered();
        await tour.Save("patronage/chest-vip");
        await window.Click("pt_ctab_vvip");
        await tour.Seconds(1.2);
        await tour.Save("patronage/chest-vvip");
        await window.Click("pt_chestart");
        await tour.Seconds(0.7);
        await tour.Save("patronage/chest-burst");

        await window.Click("pt_nav_me");
        await visit.Arrange("drop");
        // The known state is forgotten before it is asked for anew; otherwise the window could
        // still paint the old one. The picture is then taken without waiting for an answer, to
        // catch the window while it is checking.
        QelPatronState.Forget();
        QelPatronState.Request();
        QelPatronWindow.Instance!.PaintSoon();
        await tour.Seconds(0.5);
        await tour.Save("patronage/checking");
    }

    [Station]
    static async Task Boons_run_and_run_out(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 45");
        (await visit.Receive("Tikoy Power Pack")).Activate();
        await visit.Answered();
        await visit.Arrange("days 17");
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tikoy");
        await visit.Opened<QelTikoyWindow>();
        await tour.Save("boons/running");
        // A second shift on top of the first, so that the boon seen running above is now near its
        // end.
        await visit.Arrange("days 11");
        await tour.Seconds(0.3);
        await tour.Save("boons/ending");
    }
}
