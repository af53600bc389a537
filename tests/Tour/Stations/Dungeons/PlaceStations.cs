/// <summary>
/// Saves views of the dungeon halls, the forge and Shambala. The first two need only a loaded scene
/// and leave the camera and the picture to LandStations.Look, while Shambala enters a realm and
/// moves the player from spot to spot.
/// </summary>
static class PlaceStations
{
    [Station(Scene = "Qel_VudedDungeon")]
    static async Task The_halls_in_their_three_lights(Tour tour)
    {
        // The scene name begins the picture's name, as in "Qel_ZivuDungeon-a", so the three halls
        // never overwrite each other.
        foreach (var scene in (string[])["Qel_VudedDungeon", "Qel_ZivuDungeon", "Qel_GuildZurorudDungeonFloor2"])
        {
            Scenes.LoadNow(scene);
            await LandStations.Look(tour, $"{scene}-a", 0, 3, 0);
            await LandStations.Look(tour, $"{scene}-b", 3, 38, 325);
            await LandStations.Look(tour, $"{scene}-d", 96, 44, 0);
        }
    }

    [Station(Scene = "Qel_Forge")]
    static async Task The_forge(Tour tour)
    {
        await LandStations.Look(tour, "forge", 1, 8, 0);
        await LandStations.Look(tour, "forge-waygate", 3, 8, 195);
    }

    /// <summary>Its scene is a download, so it takes a realm to get there.</summary>
    [Station]
    static async Task Shambala(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Try("hour 10 sky");
        await visit.GoTo("Qel_Shambala");
        await tour.Seconds(1);
        await tour.Save("shambala-gate");
        // Name and position of each stop: "tarn" stands the player at (-46, 0.6, 80) and saves
        // "shambala-tarn".
        foreach (var (name, x, y, z) in new[] { ("stupa", 0, 5, 64), ("tarn", -46, 0.6f, 80), ("quarry", 54, 3, 60) })
        {
            await visit.StandAt(x, y, z);
            await tour.Seconds(1);
            await tour.Save($"shambala-{name}");
        }
    }
}
