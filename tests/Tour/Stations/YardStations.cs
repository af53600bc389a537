/*
 * Pictures the Yard scene without entering the world: as it first loads, through the lake view,
 * and with a staged fight in three lights. The fight is built anew for each light, in the order
 * weather, scene, bodies, camera, words, because the words take their place from the warden and
 * their rotation from the camera.
 */
using Diya.Art;

static class YardStations
{
    [Station(10, Scene = "Yard")]
    static async Task Yard_by_night(Tour tour)
    {
        await tour.Seconds(1);
        await tour.Save("yard-night");
    }

    [Station(12, Scene = "Yard")]
    static async Task Seen_from_the_lake(Tour tour)
    {
        var view = Scenes.Find("Town")!.FindFirst("View from the lake")!.Get<Vista>()!;
        view.Camera = Camera.Main;
        await tour.Save("yard-lake");
    }

    /// <summary>A body, a creature, particles and words in the world, in every light.</summary>
    [Station(14, Scene = "Yard")]
    static async Task A_fight_by_day_at_dusk_and_by_night(Tour tour)
    {
        foreach (var (name, hour) in new[] { ("day", 11.5), ("dusk", 18.3), ("night", 22.2) })
        {
            Weather.On = true;
            // Hours are decimal: 18.3 becomes 18:18 and 22.2 becomes 22:12.
            Weather.GameTime = new DateTime(1024, 9, 14).AddHours(hour);
            // Every weather value is set, those not named to 0, so the three pictures differ only
            // by the hour.
            foreach (var value in Enum.GetValues<WeatherValue>())
                Weather.Set(value, value switch { WeatherValue.CloudPower => 0.35f, WeatherValue.MoonPhase => 0.5f, _ => 0 });
            Scenes.LoadNow("Yard");
            BodyStations.Place("Bodies/Man/Guard", "Vigil", 0.2f, new(-0.4f, 0, 1), 8, ("Spear", "Main Hand"));
            var warden = BodyStations.Place("Creatures/Stonewarden", "Stonewarden_ATK", 0.45f, new(1.7f, 0, 5.4f), 204);
            Resources.Load<Template>("Effects/LevelUp")!.Make(new(-0.4f, 0, 1), Quaternion.Identity);
            var eye = Camera.Main!.Object;
            eye.SetPlace(new(0.3f, 2.35f, -4.6f), Quaternion.FromAngles(5, 0, 0));
            Write("Yaksha Stonewarden", new(0, 3.75f, 0), 2.2f, "#FFD9D0");
            Write("CRITICAL", new(-1.5f, 3.1f, -1), 1.5f, "#FF963B");
            Write("12,480", new(-1.5f, 2.75f, -1), 3.6f, "#FFCF5A");
            await tour.Seconds(0.8);
            await tour.Save("yard-fight-" + name);

            // The offset counts from the warden's feet: with him at (1.7, 0, 5.4), CRITICAL hangs
            // at (0.2, 3.1, 4.4), nearer the camera than he is. Sharing the camera's rotation
            // keeps the words square to the picture, so the camera must be placed before this is
            // called.
            void Write(string text, Vector3 above, float size, string colour)
            {
                var sign = new SceneObject(text);
                sign.SetPlace(warden.Position + above, eye.Rotation);
                sign.Add<WorldText>(words =>
                {
                    words.Text = text;
                    words.Size = size;
                    words.Colour = Colour.Parse(colour);
                    words.Outline = 0.25f;
                });
            }
        }
    }
}
