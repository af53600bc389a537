/*
 * Plays the dailies window page by page: missions, chest, month and wheel, and once more with a
 * mock source in place of the server. Progress is arranged by command on a fixed Wednesday, so the
 * pages look alike on every run. Turn changes the page and Obtained pictures the reward card. As
 * the card lies over the window, each claim that raises it is followed by Obtained before the next
 * click.
 */
using Qel;

/// <summary>The missions, the chest, the month and the wheel.</summary>
static class DailiesStations
{
    [Station]
    static async Task From_the_lock_to_the_first_chest(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        var dailies = await visit.OpenDailies();
        await tour.Save("missions/locked");

        await visit.Arrange("level 120", "give Verida 5000", "mission 2", "mission 3", "mission 12");
        // The arranged commands can set off a celebration, which has to be over before the window
        // is clicked and pictured.
        await tour.Until(() => !QelOverlay.IsCelebrating);
        // The kill is raised as an event inside the realm, so the mission advances as it would
        // through play and not by command.
        visit.InRealm(world => world.Raise(new Realm.Killed(visit.Guest, "Mire", 2)));
        await dailies.Click("dl_claim_0");
        await Obtained(tour, dailies, "missions/obtained");
        await tour.Save("missions/running-ready-claimed");
        await dailies.Click(dailies["dl_row_1"].FindByClass("rs")!);
        await tour.Save("missions/currency-sheet");
        await tour.Press(Key.Escape);
        // The rewards of a row share the class rs and are told apart by position: FindByClass took
        // the first, and here index 1 is the second. A row with fewer rewards would throw.
        await dailies.Click(dailies["dl_row_1"].FindAllByClass("rs")[1]);
        await tour.Save("missions/experience-sheet");
        await dailies.Click("dl_sheet_close");
        await dailies.Click(dailies["dl_row_2"].FindAllByClass("rs")[2]);
        await tour.Seconds(0.4);
        await tour.Save("missions/item-card");
        await tour.Press(Key.Escape);

        await Turn(tour, dailies, "chest");
        await tour.Save("chest/locked");
        await dailies.Click("dl_goto_missions");
        await tour.Seconds(0.4);
        // Row 0 was claimed by itself above, so this takes the rest, and their points open the
        // chest that was locked a moment ago.
        await dailies.Click("dl_claim_all");
        await Obtained(tour, dailies, "missions/all-obtained");
        await Turn(tour, dailies, "chest");
        await tour.Save("chest/ready");
        await dailies.Click("dl_tier_10");
        await dailies.Click("dl_chest_claim");
        await tour.Seconds(3.2);
        await tour.Save("chest/claimed");
    }

    [Station]
    static async Task The_twelfth_day_of_the_month(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        // Eleven days are already behind the guest, which makes the twelfth the one to claim.
        await visit.Arrange("level 62", "mission days 11");
        var dailies = await visit.OpenDailies();
        await Turn(tour, dailies, "month");
        await tour.Save("month/ready");
        await dailies.Click("dl_month_claim");
        await Obtained(tour, dailies, "month/one-line");
        await tour.Save("month/claimed");

        await visit.Try("mission page calendar");
        // The refusal is told to the client directly, as if a calendar claim had been sent,
        // because no claim is clicked here.
        await visit.BeTold("qelDaily.result", new() { ["verb"] = "claimCalendar", ["reason"] = "Disabled" });
        await tour.Save("month/dark");
    }

    [Station]
    static async Task The_wheel_of_fortune(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        await visit.Arrange("level 62", "kit dailies", "wheel 9");
        var dailies = await visit.OpenDailies();
        await Turn(tour, dailies, "spin");
        await tour.Save("wheel/at-rest");
        await dailies.Click("dl_spin_paid");
        await tour.Seconds(1.2);
        // Taken 1.2 seconds after the click, while the wheel still turns. Obtained then waits for
        // the card however long the turning lasts.
        await tour.Save("wheel/turning");
        await Obtained(tour, dailies, "wheel/legendary");
        await tour.Save("wheel/landed");

        CalmMotion.IsOn = true;
        // No spin is paid for this time: the result alone brings up the card, for the prize at
        // index 1.
        await visit.BeTold("qelDaily.spinResult", new() { ["ok"] = 1, ["reason"] = "Ok", ["prizeIndex"] = 1 });
        await Obtained(tour, dailies, "wheel/rare-with-reduced-motion");
        foreach (var sheet in (string[])["pool", "history", "rules"])
        {
            await dailies.Click($"dl_{sheet}_btn");
            await tour.Save($"wheel/sheet-{sheet}");
            // Each sheet is closed before the next button is clicked, as an open one would lie
            // over it.
            await dailies.Click("dl_sheet_close");
        }
    }

    [Station]
    static async Task Dailies_without_a_server(Tour tour)
    {
        // The source is set before the world is entered, so it is in place when the window first
        // opens.
        QelDailiesWindow.MockSource = new QelDailiesMockSource();
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        // OpenPage is called on the window itself and not through the visit, so the station has to
        // wait for the world to be ready.
        await tour.Until(() => GameWindow.IsWorldReady);
        QelDailiesWindow.OpenPage(3);
        var dailies = await visit.Opened<QelDailiesWindow>();
        await tour.Save("offline/wheel");
        await Turn(tour, dailies, "month");
        await tour.Save("offline/month");
    }

    static async Task Turn(Tour tour, Counter dailies, string page)
    {
        await dailies.Click($"dl_nav_{page}");
        await tour.Seconds(0.5);
    }

    /// <summary>Takes a picture of the card, and waits until it has gone.</summary>
    static async Task Obtained(Tour tour, Counter dailies, string picture)
    {
        // The coming of the card is watched by its class, but its going is only timed: 0.4 and 2.6
        // seconds make 3 in all. If the card is made to stay longer, these times must grow with
        // it.
        await tour.Until(() => dailies["dl_obtained"].Classes.Has("ob--on"));
        await tour.Seconds(0.4);
        await tour.Save(picture);
        await tour.Seconds(2.6);
    }
}
