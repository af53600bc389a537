/*
 * Takes pictures of the land under a chosen sky. Stations call SetSky for the hour and then Look
 * for each place, which sets a guard on the ground, puts the camera behind him, saves and removes
 * him. SetSky works on the components of the loaded scene, so a station that loads another scene
 * calls it again.
 */
using Diya.Art;
using Qel;

static class LandStations
{
    /// <summary>Where somebody stands, and in which direction they look.</summary>
    static readonly (string Name, float X, float Z, float Heading)[] sights =
    [
        ("gate", 0, 0, 0), ("street", 0, -8, 180), ("market", -8, -13, 270), ("way-out", 0, -50, 180), ("looking-back", 2, -100, 0),
        ("shore", -62, -12, 300), ("wood", -108, -148, 225), ("court", 14, -168, 175), ("meadow", 110, -90, 50), ("red-earth", 146, -186, 180),
        ("island", 160, 104, 25), ("waygate", -17, -33, 270),
    ];

    [Station(Scene = "Qel_MainWorld")]
    static async Task The_main_world_by_day(Tour tour) => await SeeTheSights(tour, 10, "day");

    [Station(Scene = "Qel_MainWorld")]
    static async Task The_main_world_by_night(Tour tour) => await SeeTheSights(tour, 21, "night");

    [Station(Scene = "Qel_MainWorld")]
    static async Task The_main_world_through_the_hours(Tour tour)
    {
        foreach (var hour in (float[])[0, 6, 12, 18.5f])
        {
            SetSky(hour);
            await Look(tour, $"sky-village-{hour}", 0, 6, 0);
            await Look(tour, $"sky-fields-{hour}", 2, -100, 0);
        }
    }

    [Station(Scene = "Qel_Vedid")]
    static async Task The_battlefields(Tour tour)
    {
        // Zip pairs each scene with an hour and ends with the shorter of the two lists.
        foreach (var (scene, hour) in QelGodWar.Scenes.Zip((float[])[10, 17, 21, 7, 14]))
        {
            Scenes.LoadNow(scene);
            SetSky(hour);
            await Look(tour, scene, 4, 48, 0);
        }
        // Taken in the scene and at the hour that the loop ended with.
        await Look(tour, "war-camp", 0, 8, 180);
    }

    static async Task SeeTheSights(Tour tour, float hour, string time)
    {
        SetSky(hour);
        foreach (var (name, x, z, heading) in sights) await Look(tour, $"land-{name}-{time}", x, z, heading);
    }

    internal static void SetSky(float hour)
    {
        Weather.On = true;
        Weather.Set(WeatherValue.CloudPower, 0.2f);
        Weather.Set(WeatherValue.MoonPhase, 0.5f);
        Scenes.FindComponent<OndaraDayNightCycle>()!.timeOfDay = hour;
        // These pictures are of the land alone.
        QelZoneDirector.Live!.Enabled = false;
        Scenes.FindComponent<QelZoneBanner>()!.HideNow();
    }

    /// <summary>Puts somebody somewhere, with the camera behind him as a player has it.</summary>
    internal static async Task Look(Tour tour, string picture, float x, float z, float heading)
    {
        // Feet stand slightly above the terrain's height; a scene without a landscape counts as
        // height 0.
        var feet = new Vector3(x, (Scenes.FindComponent<Landscape>()?.Terrain.HeightAt(x, z) ?? 0) + 0.04f, z);
        var body = BodyStations.Place("Bodies/Man/Guard", "Stand", 0, feet, heading);
        // The offset turns with the heading, so the camera stays 5.2 behind and 2.8 above: at
        // heading 180 it stands on the side of greater z. It looks down by 7 degrees.
        Camera.Main!.Object.SetPlace(feet + Quaternion.About(Vector3.Up, heading) * new Vector3(0, 2.8f, -5.2f),
            Quaternion.FromAngles(7, heading, 0));
        await tour.Seconds(0.2);
        await tour.Save(picture);
        // Removed at once, so that he is not in the next picture.
        body.DestroyNow();
    }
}
