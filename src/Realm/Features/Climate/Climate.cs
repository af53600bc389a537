using System.Globalization;

namespace Realm;

/// <summary>The world's time, which sky and arena doors follow, and its weather.</summary>
[Feature]
public sealed class Climate : Feature
{
    const double DaysOfAMoon = 29.5;

    /// <summary>Almost full: the first evening is always a bright one.</summary>
    const double MoonAtStart = 0.47;

    /// <summary>How long a kind of weather lasts when it changes by itself, in seconds.</summary>
    const int Spell = 12 * 60;

    /// <summary>How often the clients' clocks are set right, in seconds.</summary>
    const int Reminder = 60;

    /// <summary>Everywhere but in the Yard the sky turns so often in a day of the world.</summary>
    const int SkyDaysInADay = 6;

    static readonly TimeSpan evening = new(19, 30, 0);

    readonly Definition[] kinds;
    readonly DateTime started;
    TimeSpan aheadOfCalendar;
    int kind;
    Alarm? nextChange;

    public Climate(World world) : base(world)
    {
        kinds = Data.Parts("kinds");
        if (kinds.Length == 0) throw Data.Fault("has no \"kinds\" of weather");
        aheadOfCalendar = evening - Clock.Calendar.TimeOfDay;
        started = Time;
        Change(0);
        World.Every(Reminder, () => TellAll());
    }

    /// <summary>It has the calendar's date and speed, and reads 19:30 at each start. Setting it leaves the calendar alone.</summary>
    public DateTime Time
    {
        get => Clock.Calendar + aheadOfCalendar;
        set
        {
            aheadOfCalendar = value - Clock.Calendar;
            TellAll(newTime: true);
        }
    }

    [Command("/setWeatherProfile", Admin = 3)]
    public void Change(int profile)
    {
        if (profile < 0 || profile >= kinds.Length) throw new Refusal($"The kinds of weather have the numbers 0 to {kinds.Length - 1}.");
        kind = profile;
        nextChange?.Cancel();
        nextChange = World.After(Spell, () => Change((kind + 1) % kinds.Length));
        TellAll();
    }

    [Command("/setWorldTime", Admin = 3)]
    void SetTime(string time)
    {
        // The first and the last year leave the clock no room to run.
        if (!DateTime.TryParseExact(time, "yyyy M d H m", CultureInfo.InvariantCulture, default, out var moment) || moment.Year is < 2 or > 9000)
            throw new Refusal("Write it like this: /setWorldTime YEAR MONTH DAY HOUR MINUTE");
        Time = moment;
    }

    [Practice("hour")]
    void SetHour(float hour, string clock = "world")
    {
        if (hour is not (>= 0 and <= 24)) throw new Refusal("A day has the hours 0 to 24.");
        Time = Time.Date.AddHours(clock == "sky" ? hour / SkyDaysInADay : hour);
    }

    [Request("weather.GET_WEATHER_PROFILE")]
    void ListKinds(Player player)
    {
        var all = new Properties { ["num"] = kinds.Length };
        for (var i = 0; i < kinds.Length; i++) (all[$"id{i}"], all[$"name{i}"]) = (i, kinds[i].Name);
        player.Tell("sv.weather_Profiles", all);
    }

    [Request("sv.GET_WEATHER")]
    void Answer(Player player) => player.Tell("sv.weather_sync", News(newTime: false));

    [On]
    void Greet(Entered entered) => Answer(entered.Player);

    /// <summary>The calendar may have jumped.</summary>
    [On]
    void Follow(DayBegan day) => TellAll();

    Properties News(bool newTime)
    {
        var now = Time;
        var moons = MoonAtStart + (now - started).TotalDays / DaysOfAMoon;
        var news = new Properties
        {
            ["year"] = now.Year, ["month"] = now.Month, ["day"] = now.Day, ["hour"] = now.Hour, ["minute"] = now.Minute, ["second"] = now.Second,
            ["worldTimeSpeed"] = 1f, ["resynctime"] = newTime, ["season"] = (now.Month - 1) / 12f, ["profile"] = kinds[kind].Name,
            ["moonPhase"] = (float)(moons - Math.Floor(moons)),
        };
        foreach (var value in Data.Texts("values")) news[value] = kinds[kind].Float(value);
        return news;
    }

    void TellAll(bool newTime = false)
    {
        foreach (var player in World.Players)
            if (player.IsPresent) player.Tell("sv.weather_sync", News(newTime));
    }
}
