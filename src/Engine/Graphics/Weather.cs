namespace Diya;

/// <summary>
/// The numbers that make up the weather. Powers go from 0 to 1; heights and distances are metres, directions degrees, temperatures degrees Celsius.
/// </summary>
public enum WeatherValue
{
    Temperature, Humidity, WindDirection, WindSpeed, WindTurbulence,
    FogHeightPower, FogHeightMax, FogDistancePower, FogDistanceMax,
    RainPower, RainPowerTerrain, RainMinHeight, RainMaxHeight,
    HailPower, HailPowerTerrain, HailMinHeight, HailMaxHeight,
    SnowPower, SnowPowerTerrain, SnowMinHeight, SnowAge,
    ThunderPower, CloudPower, CloudMinHeight, CloudMaxHeight, CloudSpeed,
    /// <summary>0 is the new moon, 0.5 the full one.</summary>
    MoonPhase,
}

/// <summary>The time and the weather of the world. The game writes them; skies, lights and rain follow.</summary>
public static class Weather
{
    static readonly float[] values = new float[Enum.GetValues<WeatherValue>().Length];

    /// <summary>Off where the place itself knows its light, such as before the login.</summary>
    public static bool On { get; set; }
    public static DateTime GameTime { get; set; }
    public static float Season { get; set; }

    public static float Get(WeatherValue value) => values[(int)value];
    public static void Set(WeatherValue value, float to) => values[(int)value] = to;

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        On = false;
        GameTime = default;
        Season = 0;
        Array.Clear(values);
    }
}
