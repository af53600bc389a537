using System.Globalization;

namespace Selvane;

/// <summary>
/// Keeps the world's time and weather as the server has them, and hands both to the engine's <see cref="Weather"/>. Between the server's
/// words its clock runs on, a little faster or slower when it is off.
/// </summary>
[Service(ServiceStep.World)]
public sealed class SelvaneWeatherManager : Component
{
    // Beyond the first the clock is set; up to the second it only hurries. In seconds, at the world's usual speed.
    const float LargestDifference = 300, LargestCorrection = 20;
    /// <summary>
    /// No part of a date is larger, not even a day's seconds. What is too large is carried over month by month, which takes its time.
    /// </summary>
    const int LargestPart = 100_000;

    static readonly WeatherValue[] all = Enum.GetValues<WeatherValue>();
    /// <summary>As the server names them: "rainPower".</summary>
    static readonly string[] keys = [.. all.Select(value => value.ToString()).Select(name => char.ToLowerInvariant(name[0]) + name[1..])];

    readonly float[] targets = new float[all.Length];
    /// <summary>How much each value moves in a physics step.</summary>
    readonly float[] steps = new float[all.Length];
    float timeUpdateParam = 3, timeUpdateTerrainParam = 4;

    WorldClock clock = new(1, 1, 1, 0, 0, 0);
    float worldTimeSpeed = 1;
    /// <summary>How far the server's clock is ahead.</summary>
    float timeDiff;
    bool firstSync = true, resynctime = true, apioff = true, refused;
    string profile = "";
    (int, int, int, int, int, string) toldTime;
    string[] timeTexts = [];

    /// <summary>Hours by which the server's zone differs, for the log.</summary>
    public int zoneDiff;

    public static SelvaneWeatherManager? Instance { get; private set; }

    public int Year => clock.Year;
    public int Month => clock.Month;
    public int Day => clock.Day;
    public int Hour => clock.Hour;
    public int Minute => clock.Minute;

    public Dictionary<int, WeatherProfile> Profiles { get; } = [];

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        var settings = Resources.Load<WeatherManagerSettings>("Settings/WeatherManagerSettings");
        Log.Info($"SelvaneWeatherManager get WeatherManagerSettings {settings}");
        if (settings is not null) (timeUpdateParam, timeUpdateTerrainParam) = (settings.timeUpdateParam, settings.timeUpdateTerrainParam);
        NetworkAPI.RegisterExtensionMessageHandler("sv.weather_sync", HandleWeatherSync);
        NetworkAPI.RegisterExtensionMessageHandler("sv.weather_Profiles", HandleWeatherProfiles);
        Scenes.SceneLoaded += SceneLoaded;
    }

    protected override void OnDestroyed()
    {
        NetworkAPI.RemoveExtensionMessageHandler("sv.weather_sync", HandleWeatherSync);
        NetworkAPI.RemoveExtensionMessageHandler("sv.weather_Profiles", HandleWeatherProfiles);
        Scenes.SceneLoaded -= SceneLoaded;
    }

    void SceneLoaded(Scene scene, SceneMode mode)
    {
        var inWorld = scene.Name != "Login" && scene.Name != ClientAPI.Instance?.characterSceneName;
        Weather.On = inWorld;
        apioff = !inWorld;
        if (inWorld) NetworkAPI.SendRequest("sv.GET_WEATHER");
        else firstSync = true;
    }

    public void HandleWeatherSync(Dictionary<string, EncodedValue> properties)
    {
        var reply = new ReplyReader(properties);
        int Part(string key, int fallback) => Math.Clamp(reply.Optional(key, fallback), -LargestPart, LargestPart);
        for (var i = 0; i < all.Length; i++) targets[i] = reply.Optional(keys[i], targets[i]);
        Weather.Season = reply.Optional("season", Weather.Season);
        worldTimeSpeed = reply.Optional("worldTimeSpeed", worldTimeSpeed);
        resynctime = reply.Optional("resynctime", resynctime);
        var server = new WorldClock(Part("year", 1), Part("month", 1), Part("day", 1), Part("hour", 0), Part("minute", 0), Part("second", 0));
        SelvaneLogger.LogDebugMessage($"Weather Got Time  {server.Year} - {server.Month} - {server.Day} {server.Hour} : {server.Minute}");
        CompareClocks(server);
        profile = reply.Has("profile") ? reply.Optional("profile", "") : profile;
        PlanSteps();
    }

    void CompareClocks(WorldClock server)
    {
        if (firstSync || resynctime) clock = server;
        firstSync = resynctime = false;
        var ahead = server.Since(clock);
        if (Math.Abs(ahead) > LargestDifference * worldTimeSpeed) (clock, ahead) = (server, 0);
        var most = LargestCorrection * worldTimeSpeed;
        timeDiff = (float)Math.Max(-most, Math.Min(most, ahead));
        clock.Complete();
        refused = false;
    }

    void PlanSteps()
    {
        for (var i = 0; i < all.Length; i++)
        {
            var way = targets[i] - Weather.Get(all[i]);
            if (way == 0) continue;
            var onGround = all[i] is WeatherValue.RainPowerTerrain or WeatherValue.HailPowerTerrain or WeatherValue.SnowPowerTerrain;
            steps[i] = way / (onGround ? timeUpdateParam + timeUpdateTerrainParam : timeUpdateParam);
        }
    }

    public void HandleWeatherProfiles(Dictionary<string, EncodedValue> properties)
    {
        var reply = new DefinitionRow(properties);
        var sent = reply.List("num", number => new WeatherProfile(reply.Int($"id{number}"), reply.Text($"name{number}")));
        Profiles.Clear();
        foreach (var found in sent) Profiles.TryAdd(found.id, found);
        SelvaneEventSystem.DispatchEvent("WEATHER_PROFILE_UPDATE", "");
    }

    protected override void OnFixedStep()
    {
        if (Instance != this) return;
        clock.Advance(worldTimeSpeed * Clock.FixedStep * Pace(timeDiff / worldTimeSpeed));
        if (apioff) return;
        TellTime();
        for (var i = 0; i < all.Length; i++)
        {
            var now = Weather.Get(all[i]);
            if (now != targets[i]) Weather.Set(all[i], Math.Abs(targets[i] - now) > Math.Abs(steps[i]) ? now + steps[i] : targets[i]);
        }
        if (SelvaneEventSystem.HasListeners(EVENTS.WORLD_TIME_UPDATE_SKY))
            SelvaneEventSystem.DispatchEvent(EVENTS.WORLD_TIME_UPDATE_SKY, TimeTexts());
    }

    /// <summary>How fast the clock runs while the server's is that much ahead.</summary>
    static float Pace(float ahead) => ahead switch
    {
        > 16 => 1.3f, > 8 => 1.15f, > 2 => 1.05f,
        < -16 => 0.7f, < -8 => 0.85f, < -2 => 0.95f,
        _ => 1,
    };

    void TellTime()
    {
        try
        {
            Weather.GameTime = new(Year, Month, Day, Hour, Minute, clock.ShownSecond);
        }
        catch (ArgumentOutOfRangeException exception)
        {
            // Once is enough: the same holds for every step until the server says something else.
            if (!refused)
                Log.Error(string.Create(CultureInfo.InvariantCulture, $"DateTime Parse Error >{Year:0000}-{Month:00}-{Day:00}T{Hour:00}:{Minute:00}:{clock.ShownSecond:00}{Zone}<{timeDiff} {exception.Message}"));
            refused = true;
        }
    }

    string Zone => zoneDiff == 0 ? "Z" : zoneDiff.ToString("+00:00;-00:00", CultureInfo.InvariantCulture);

    /// <summary>The arguments of the world-time event, made anew when they change.</summary>
    string[] TimeTexts()
    {
        var now = (Minute, Hour, Day, Month, Year, profile);
        if (now == toldTime) return timeTexts;
        toldTime = now;
        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
        return timeTexts = [Text(Minute), Text(Hour), Text(Day), Text(Month), Text(Year), profile];
    }
}
