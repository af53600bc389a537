/*
 * Takes one visitor to three places of the main world and saves the zone banner at each.
 */
using Qel;

static class ZoneStations
{
    [Station]
    static async Task Places_announce_themselves(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        var banner = Scenes.FindComponent<QelZoneBanner>()!;
        await Go("Gate", "zone-village");
        await Go("Red Earth", "zone-pvp");
        await Go("Island", "zone-leaving-pvp");

        async Task Go(string place, string picture)
        {
            await visit.GoTo("Qel_MainWorld", place);
            await tour.Until(() => banner.IsShowing);
            await tour.Seconds(0.3);
            // Only the first banner is also caught while it rises, 0.3 seconds after it shows.
            if (place == "Gate") await tour.Save(picture + "-rising");
            await tour.Seconds(1.2);
            await tour.Save(picture);
            // A banner still up would satisfy the next trip's wait at once.
            await tour.Until(() => !banner.IsShowing);
        }
    }
}
