/*
 * Drives the boss result from the kill to its sheet and saves a picture at the stages between. The
 * first station slays a boss in the world, waits for the flying crown and clicks the button. The
 * second needs no fight: it feeds QelBossLootPopup through static calls, so one result must be
 * closed before the next is shown.
 */
using Qel;

/// <summary>From a boss's fall to the sheet of its result.</summary>
static class BossStations
{
    [Station]
    static async Task A_boss_result_is_opened(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.SlayBoss("The Drowned King");
        await tour.Seconds(0.6);
        await tour.Save("overlay/boss-toast");
        await tour.Until(() => visit.Above("qel_bossloot_fly").IsShown);
        await tour.Seconds(0.15);
        await tour.Save("overlay/boss-crown");
        await tour.Seconds(1);
        await tour.Save("overlay/boss-button");
        await tour.Click(visit.Above("qel_bossloot_button"));
        await tour.Seconds(1);
        await tour.Save("overlay/boss-rolling");
    }

    [Station]
    static async Task Results_of_a_crowd_and_of_nothing(Tour tour)
    {
        await tour.EnterWorld();
        QelBossLootPopup.LabMe = "Ann";
        QelBossLootPopup.DebugShow(world: true, lucky: false);
        QelBossLootPopup.DebugOpen();
        await tour.Seconds(4.5);
        await tour.Save("overlay/boss-sheet");

        QelBossLootPopup.DebugClose();
        // This result carries a name and a kind but no drops, so the sheet has nothing to list.
        QelBossLootPopup.Show(QelBossLootPopup.Parse(new(new() { ["bossName"] = "Vuded Colossus", ["kind"] = "boss" })));
        QelBossLootPopup.DebugOpen();
        await tour.Seconds(1);
        await tour.Save("overlay/boss-without-drops");
    }
}
