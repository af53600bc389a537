/// <summary>From a boss's fall to the sheet of its result.</summary>
static class BossStations
{
    [Station]
    static async Task A_boss_result_is_opened(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("boss");
        await tour.Seconds(1.2);
        await tour.Save("overlay/boss-toast");
        await tour.Seconds(3.6);
        await tour.Save("overlay/boss-button");
        await tour.Click(visit.Above("qel_bossloot_button"));
        await tour.Seconds(4.5);
        await tour.Save("overlay/boss-sheet");
    }
}
