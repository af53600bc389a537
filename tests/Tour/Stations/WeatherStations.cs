/*
 * Pictures the yard at four hours, each with its own weather. Visit sets the clock and the whole
 * weather before it loads the scene, so a picture owes nothing to the one before it.
 */
using static Diya.WeatherValue;

static class WeatherStations
{
    [Station(13, Scene = "Yard")]
    static async Task The_yard_in_every_weather(Tour tour)
    {
        await Visit("yard-day", 11);
        await Visit("yard-dusk", 18, (CloudPower, 0.2f));
        await Visit("yard-rain", 15, (CloudPower, 1), (RainPower, 0.8f), (WindSpeed, 5), (FogDistancePower, 0.4f), (FogHeightPower, 0.3f));
        await Visit("yard-morning-mist", 6.8, (CloudPower, 0.3f), (FogDistancePower, 0.5f), (FogHeightPower, 0.9f));

        async Task Visit(string name, double hour, params (WeatherValue Value, float Is)[] weather)
        {
            Weather.On = true;
            Weather.GameTime = new DateTime(1024, 9, 14).AddHours(hour);
            // A value that is not listed finds the default entry, whose number is 0. Thus the
            // rain's 0.8 is gone again in the morning mist.
            foreach (var value in Enum.GetValues<WeatherValue>()) Weather.Set(value, weather.FirstOrDefault(entry => entry.Value == value).Is);
            // Whoever arrives finds the weather as it is.
            Scenes.LoadNow("Yard");
            await tour.Seconds(0.7);
            await tour.Save(name);
        }
    }
}
