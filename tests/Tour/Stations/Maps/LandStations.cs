using Diya.Art;

static class LandStations
{
    /// <summary>Where somebody stands, and in which direction they look.</summary>
    static readonly (string Name, float X, float Z, float Heading)[] sights =
    [
        ("gate", 0, 0, 0), ("street", 0, -8, 180), ("market", -8, -13, 270), ("way-out", 0, -50, 180), ("looking-back", 2, -100, 0),
        ("shore", -62, -12, 300), ("wood", -108, -148, 225), ("court", 14, -168, 175), ("meadow", 110, -90, 50), ("red-earth", 146, -186, 180),
        ("island", 160, 104, 25), ("from-the-hill", -143, -80, 70),
    ];

    [Station(Scene = "Qel_MainWorld")]
    static async Task The_main_world_by_day(Tour tour) => await SeeTheSights(tour, 10, "day");

    [Station(Scene = "Qel_MainWorld")]
    static async Task The_main_world_by_night(Tour tour) => await SeeTheSights(tour, 21, "night");

    static async Task SeeTheSights(Tour tour, float hour, string time)
    {
        SetSky(hour);
        foreach (var (name, x, z, heading) in sights) await Look(tour, $"land-{name}-{time}", x, z, heading);
    }

    static void SetSky(float hour)
    {
        Weather.On = true;
        Weather.Set(WeatherValue.CloudPower, 0.2f);
        Weather.Set(WeatherValue.MoonPhase, 0.5f);
        Weather.GameTime = new DateTime(1024, 9, 14).AddHours(hour);
    }

    /// <summary>Puts the stroller somewhere, with the camera behind him as a player has it.</summary>
    static async Task Look(Tour tour, string picture, float x, float z, float heading)
    {
        var feet = new Vector3(x, Scenes.FindComponent<Landscape>()!.Terrain.HeightAt(x, z) + 0.04f, z);
        var (player, turn) = (Scenes.Find("Player")!, Quaternion.About(Vector3.Up, heading));
        foreach (var steering in player.GetAll<Component>()) steering.Enabled = false;
        player.SetPlace(feet, turn);
        Camera.Main!.Object.SetPlace(feet + turn * new Vector3(0, 2.8f, -5.2f), Quaternion.FromAngles(7, heading, 0));
        await tour.Seconds(0.2);
        await tour.Save(picture);
    }
}
