namespace Realm;

/// <summary>The world's time, which passes faster than real time, and its weather.</summary>
public sealed class Climate(World world)
{
    /// <summary>Game seconds in a real one: a day lasts 72 minutes.</summary>
    public const float Speed = 20;

    const double Month = 29.5;
    const long Minute = 60_000;

    /// <summary>How long a kind of weather lasts when it changes by itself, in real time.</summary>
    const long Spell = 12 * Minute;

    /// <summary>Kinds of weather by their number. What they leave out is 0.</summary>
    static readonly (string Name, Properties Values)[] kinds =
    [
        ("Clear", new() { ["temperature"] = 24f, ["cloudPower"] = 0.15f, ["windSpeed"] = 2f }),
        ("Cloudy", new() { ["temperature"] = 20f, ["cloudPower"] = 0.7f, ["windSpeed"] = 5f, ["fogDistancePower"] = 0.15f }),
        ("Mist", new() { ["temperature"] = 14f, ["cloudPower"] = 0.35f, ["windSpeed"] = 0.5f, ["fogDistancePower"] = 0.55f, ["fogHeightPower"] = 0.9f }),
        ("Rain", new() { ["temperature"] = 16f, ["cloudPower"] = 0.95f, ["windSpeed"] = 6f, ["fogDistancePower"] = 0.4f, ["fogHeightPower"] = 0.3f, ["rainPower"] = 0.7f, ["rainPowerTerrain"] = 0.7f }),
        ("Storm", new() { ["temperature"] = 15f, ["cloudPower"] = 1f, ["windSpeed"] = 14f, ["fogDistancePower"] = 0.5f, ["rainPower"] = 1f, ["rainPowerTerrain"] = 1f, ["thunderPower"] = 0.8f }),
    ];

    /// <summary>All that a kind of weather can set.</summary>
    static readonly string[] values =
    [
        "temperature", "humidity", "windDirection", "windSpeed", "windTurbulence", "fogHeightPower", "fogHeightMax", "fogDistancePower", "fogDistanceMax",
        "rainPower", "rainPowerTerrain", "rainMinHeight", "rainMaxHeight", "hailPower", "hailPowerTerrain", "hailMinHeight", "hailMaxHeight",
        "snowPower", "snowPowerTerrain", "snowMinHeight", "snowAge", "thunderPower", "cloudPower", "cloudMinHeight", "cloudMaxHeight", "cloudSpeed",
    ];

    /// <summary>An evening with an almost full moon.</summary>
    DateTime then = new(1024, 9, 14, 21, 0, 0);
    long since, told, changed;
    int kind;

    public DateTime Time => then.AddSeconds((world.Now - since) / 1000.0 * Speed);

    public Properties Profiles
    {
        get
        {
            var all = new Properties { ["num"] = kinds.Length };
            for (var i = 0; i < kinds.Length; i++) (all[$"id{i}"], all[$"name{i}"]) = (i, kinds[i].Name);
            return all;
        }
    }

    public void SetTime(DateTime time)
    {
        (then, since) = (time, world.Now);
        TellAll(newTime: true);
    }

    public void Change(int profile)
    {
        kind = Math.Clamp(profile, 0, kinds.Length - 1);
        changed = world.Now;
        TellAll();
    }

    /// <summary>Keeps the clients' clocks right, and the weather from lasting for ever.</summary>
    internal void Live(long now)
    {
        if (now >= changed + Spell) Change((kind + 1) % kinds.Length);
        else if (now >= told + Minute) TellAll();
    }

    public void Tell(Player player, bool newTime = false)
    {
        var (name, own) = kinds[kind];
        var now = Time;
        var news = new Properties
        {
            ["year"] = now.Year, ["month"] = now.Month, ["day"] = now.Day, ["hour"] = now.Hour, ["minute"] = now.Minute, ["second"] = now.Second,
            ["worldTimeSpeed"] = Speed, ["resynctime"] = newTime, ["season"] = (now.Month - 1) / 12f, ["profile"] = name,
            ["moonPhase"] = (float)((now.DayOfYear + 21.4) % Month / Month),
        };
        foreach (var value in values) news[value] = own.GetValueOrDefault(value) ?? 0f;
        player.Tell("sv.weather_sync", news);
    }

    void TellAll(bool newTime = false)
    {
        told = world.Now;
        foreach (var player in world.Players)
            if (player.IsPresent) Tell(player, newTime);
    }
}
