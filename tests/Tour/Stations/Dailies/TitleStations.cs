/*
 * Pictures the ledger of titles and the ladder of top-ups in their refused, waiting, won and empty
 * states. Titles and top-ups come from commands to the realm, while lost answers, a failing site
 * and a moved clock bring about the states that play seldom shows. The windows are asked for their
 * own text or state before a step that depends on it. Local helpers keep each click together with
 * the wait or check that belongs to it.
 */
using Qel;

/// <summary>The ledger of names, and the ladder of top-ups.</summary>
static class TitleStations
{
    const string Shore = "lg_t_28010", Lionheart = "lg_t_28011";

    [Station]
    static async Task Title_quests(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        var ledger = await visit.OpenLedger();
        // Lionheart is asked for before it is earned, so agreeing brings the refusal. Shore, asked
        // for next, starts its quest instead.
        await ledger.Click(ledger[Lionheart].Need("verb"));
        await tour.Seconds(0.5);
        await tour.Save("ledger/question");
        await ledger.Agree();
        await tour.Seconds(0.5);
        await tour.Save("ledger/refusal");

        await ledger.Click(ledger[Shore].Need("verb"));
        await ledger.Agree();
        await tour.Seconds(0.5);
        await tour.Save("ledger/quest-running");

        await visit.Try("title Lionheart");
        await visit.NameCard("Lionheart");
        await tour.Seconds(0.7);
        await tour.Save("ledger/name-bound");
        // Gives the name card time to leave, so that the next click and picture find the ledger
        // uncovered.
        await tour.Seconds(2.6);
        // The loss has to be ordered before the click whose answer it takes; the ledger is then
        // pictured while it still waits.
        await visit.Try("drop");
        await ledger.Click(ledger[Lionheart].Need("verb"));
        await tour.Save("ledger/one-moment");
        await tour.Until(() => ledger["lg_rite_go"].Enabled);
        // With the answer lost, the title may or may not be worn by now. If the button already
        // offers to take it off, a click would undo what the next picture needs, so it is clicked
        // only otherwise.
        if (ledger.Text("lg_rite_go_t") != "TAKE IT OFF") await ledger.Click("lg_rite_go");
        await tour.Seconds(0.8);
        await tour.Save("ledger/worn");
        await ledger.Click("lg_x");
        await tour.Seconds(0.6);
        await tour.Save("ledger/name-plate");
    }

    [Station]
    static async Task Conquerors_deeds_and_the_collection(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        await visit.Arrange("level 30", "title count 13 Lion Tamer", "title Mire Treader", "title count 31 Full Satchel", "fill");
        await visit.Try("title Warden of the Road");
        await visit.NameCard("Warden of the Road", "5 x");
        await tour.Seconds(0.7);
        await tour.Save("ledger/reward-mailed");
        await tour.Seconds(9);

        var ledger = await visit.OpenLedger();
        await Picture("conqueror-paid", "lg_ch_3");
        await Picture("conqueror-counting", "lg_t_28042");
        // Told after the ledger is open, so that the conqueror's row 28040 turns to a reward that
        // is due without the forty kills being made.
        await visit.BeTold(QelConquerors.SubOffer, new()
        {
            ["num"] = 1, ["c0Ach"] = 28040, ["c0Kills"] = 40, ["c0Amount"] = 2500L, ["c0Cur"] = 1, ["c0CurName"] = "Verida",
        });
        await Picture("conqueror-due", "lg_t_28040");
        await Picture("deeds", "lg_ch_4", "lg_t_2");
        await ledger.Click("lg_rite_go");
        await Picture("special", "lg_ch_2");
        await Picture("collection", "lg_ch_5");
        // The click gives the search field the focus; without it the typed word would go
        // elsewhere.
        await ledger.Click("lg_search");
        await tour.Type("battle");
        await tour.Seconds(0.3);
        await Picture("face-without-a-title", "lg_face_storm-caller");
        // Nothing has cleared the word "battle", so this chapter is pictured with the search still
        // on and shows no match.
        await Picture("empty-search", "lg_ch_0");

        // Clicks the controls in the order given and saves one picture after the last, so a
        // chapter and a row in it can be named in one call.
        async Task Picture(string name, params string[] clicks)
        {
            foreach (var control in clicks) await ledger.Click(control);
            await tour.Seconds(0.8);
            await tour.Save($"ledger/{name}");
        }
    }

    [Station]
    static async Task The_ladder_of_top_ups(Tour tour)
    {
        var visit = await tour.EnterWorld(Visit.OnAWednesday);
        await visit.Arrange("level 40", "topup 1200");
        // The site answers with 502 while the ladder is still veiled, and is mended before the
        // first total has to be read from it.
        GameServers.OwnRealm!.Site.Troubles.FailsWith = System.Net.HttpStatusCode.BadGateway;
        // The clock is set 12 days, 4 hours and 30 minutes before the unlocking, so the count
        // shows the same figures on each run.
        Clock.SetCalendar(QelCumulativeWindow.UnlockUtc - new TimeSpan(12, 4, 30, 0));
        var ladder = await visit.OpenLadder();
        await tour.Save("ladder/counting-down");
        // Exactly the hour of unlocking, with nothing left to count; while the site fails the
        // ladder says "Opening soon".
        Clock.SetCalendar(QelCumulativeWindow.UnlockUtc);
        await ladder.Says("cm_veilcount", "Opening soon");
        await tour.Save("ladder/opening-soon");

        GameServers.OwnRealm!.Site.Troubles.FailsWith = null;
        await Reopen("₱1,200");
        await Claim(1);
        await tour.Seconds(3.2);
        await tour.Save("ladder/read");

        await visit.Try("topup 4000");
        // The top-ups add up: 1,200 from the start and 4,000 now make 5,200.
        await Reopen("₱5,200");
        // The rungs are climbed in rising order, because Claim expects the tally to equal the rung
        // just taken, from "2 / 5" to "5 / 5".
        for (var rung = 2; rung <= 5; rung++) await Claim(rung);
        await visit.NameCard("Redorazurav Ishvara");
        await tour.Until(() => !QelOverlay.IsCelebrating);
        await tour.Save("ladder/walked");

        // An open ladder may still show the old total, so it is closed and opened again, and the
        // new total is awaited before anything is claimed.
        async Task Reopen(string total)
        {
            await ladder.Click("cm_x");
            await visit.OpenLadder();
            await ladder.Says("cm_totalv", total);
        }

        async Task Claim(int rung)
        {
            await ladder.Click(ladder[$"cm_rung_r{rung}"].Need("chip"));
            await ladder.Says("cm_tallyv", $"{rung} / 5");
        }
    }
}
