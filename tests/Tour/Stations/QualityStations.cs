using Diya.Art;
using Qel;

/// <summary>What the graphics settings promise: one place after another, for a look at it in each quality (<c>--quality</c>).</summary>
static class QualityStations
{
    [Station(Scene = "Qel_MainWorld")]
    static async Task Light_and_shadow_in_village_and_wood(Tour tour)
    {
        foreach (var (name, hour) in new[] { ("day", 9f), ("night", 21f) })
        {
            LandStations.SetSky(hour);
            await LandStations.Look(tour, $"light-street-{name}", 0, -8, 180);
            await LandStations.Look(tour, $"light-gate-{name}", 0, 0, 0);
            await LandStations.Look(tour, $"light-wood-{name}", -108, -148, 225);
        }
    }
}
