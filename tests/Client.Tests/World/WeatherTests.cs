/*
 * Checks the calendar of WorldClock, how SelvaneWeatherManager follows the server's time and
 * weather, and how the sky follows both. The clock is tested alone by advancing it in small steps.
 * InTheWorld puts a manager into a bare scene with a fixed frame time, and tests feed it messages
 * by hand and read the shared Weather state. The last tests use the practice realm and the game's
 * own yard.
 */
using Qel;
using Selvane;

namespace Tests.World;

public class WeatherTests
{
    /// <summary>
    /// The first text holds month, day and time; the year starts at 5. The last case carries over
    /// at each place: month 13 is January of year 6, day 32 is 1 February, hour 25 makes it 1
    /// o'clock on the 2nd, and 61 minutes make it 2:01.
    /// </summary>
    [Theory]
    [InlineData("2 28 23:59:59", "5 3 1 0:0")]
    [InlineData("1 30 23:59:59", "5 1 31 0:0")]
    [InlineData("1 31 23:59:59", "5 2 1 0:0")]
    [InlineData("4 30 23:59:59", "5 5 1 0:0")]
    [InlineData("12 31 23:59:59", "6 1 1 0:0")]
    [InlineData("6 5 8:15:12", "5 6 5 8:15")]
    [InlineData("13 32 25:61:0", "6 2 2 2:1")]
    public void A_day_has_its_hours_and_a_month_its_days(string before, string after)
    {
        var parts = before.Split(' ', ':').Select(int.Parse).ToArray();
        var clock = new WorldClock(5, parts[0], parts[1], parts[2], parts[3], parts[4]);
        // Thirty steps of 0.02 are 0.6 seconds. The cases from 23:59:59 must by then already show
        // the next day, before a whole second has gone by.
        for (var step = 0; step < 30; step++) clock.Advance(0.02f);
        Assert.Equal(after, $"{clock.Year} {clock.Month} {clock.Day} {clock.Hour}:{clock.Minute}");
    }

    [Fact]
    public void An_hour_of_small_steps_is_an_hour()
    {
        var clock = new WorldClock(2025, 6, 5, 8, 0, 0);
        // These are 180,000 steps, enough for rounding to add up. A float holding the seconds of
        // the day near 28,800 moves in units of about 0.00195, so 0.02 would count as 0.0195 and
        // the hour would lose some 84 seconds. Two are allowed.
        for (var step = 0; step < 3600 * 50; step++) clock.Advance(0.02f);
        Assert.Equal(0, clock.Since(new(2025, 6, 5, 9, 0, 0)), 2f);
    }

    /// <summary>
    /// The date stays the same, so callers must choose times that do not run past midnight.
    /// </summary>
    static Dictionary<string, EncodedValue> At(int hour, int minute, int second) =>
        new() { ["year"] = 2025, ["month"] = 6, ["day"] = 5, ["hour"] = hour, ["minute"] = minute, ["second"] = second };

    /// <summary>
    /// The manager sits among the kept objects, so it outlives the change to Yard that follows. The
    /// fixed step of 0.02 makes the results independent of the speed of the machine.
    /// </summary>
    static void InTheWorld(Func<Game, SelvaneWeatherManager, Task> body) => Play(async game =>
    {
        Scenes.Register("Yard", _ => { });
        var manager = Scenes.Kept.Add("Weather", weather => weather.Add<SelvaneWeatherManager>()).Get<SelvaneWeatherManager>()!;
        await game.Frames(2);
        Scenes.LoadNow("Yard");
        await body(game, manager);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(global::Client).Assembly], SteppedBy = 0.02f });

    /// <summary>
    /// A gap of 400 seconds is jumped, and the clock then runs at its normal pace. Smaller gaps
    /// change the pace: 100 ahead gives 130 seconds in 100, and 10 ahead gives 115, while a gap of
    /// 1 is left alone. The pace holds until the next message, so the clock that was 10 behind
    /// gains 15 here.
    /// </summary>
    [Theory]
    [InlineData(400, 400, 1)]
    [InlineData(100, 0, 1.3)]
    [InlineData(10, 0, 1.15)]
    [InlineData(1, 0, 1)]
    [InlineData(-5, 0, 0.95)]
    [InlineData(-100, 0, 0.7)]
    public void A_clock_that_is_off_hurries_or_waits_and_one_that_is_far_off_is_set(int ahead, int jump, double pace) =>
        InTheWorld(async (game, manager) =>
    {
        manager.HandleWeatherSync(At(12, 0, 0));
        await game.Frames();
        // The server's time is reckoned from what the client shows now, not from noon, so the
        // frame that has passed does not count as part of the gap.
        var before = Weather.GameTime;
        var server = before.AddSeconds(ahead);
        manager.HandleWeatherSync(At(server.Hour, server.Minute, server.Second));
        await game.Seconds(100);
        // The message carries whole seconds, so the fraction is lost on the way. The tolerance of
        // 1.5 covers that.
        Assert.Equal(jump + 100 * pace, (Weather.GameTime - before).TotalSeconds, 1.5);
    });

    [Fact]
    public void An_absurd_date_is_bounded_before_it_is_counted_out() => InTheWorld(async (game, manager) =>
    {
        var date = At(int.MaxValue, int.MaxValue, int.MaxValue);
        // Left unbounded, this many months would be about 179 million years to count through. The
        // year must end within 1 to 9999, the range DateTime can hold.
        date["month"] = date["day"] = int.MaxValue;
        date["year"] = 1;
        manager.HandleWeatherSync(date);
        await game.Frames(2);
        Assert.InRange(manager.Year, 1, 9999);
    });

    [Fact]
    public void Each_value_glides_to_what_the_server_wants_and_stays_there() => InTheWorld(async (game, manager) =>
    {
        Weather.Set(WeatherValue.Temperature, 10);
        // The message has no time in it; a part of the values is enough, and the others are not
        // needed.
        manager.HandleWeatherSync(new() { ["temperature"] = 25f, ["rainPowerTerrain"] = 0.7f });
        var (air, ground) = (new List<float>(), new List<float>());
        // Temperature moves by 5 a step and reaches 25 at the third. Rain moves by 0.1 and reaches
        // 0.7 at the seventh. The steps after that show that neither overshoots. The rain is
        // rounded because repeated adding of 0.1 is not exact in a float.
        for (var step = 0; step < 8; step++)
        {
            await game.Frames();
            air.Add(Weather.Get(WeatherValue.Temperature));
            ground.Add(MathF.Round(Weather.Get(WeatherValue.RainPowerTerrain), 3));
        }
        Assert.Equal([15, 20, 25, 25, 25, 25, 25, 25], air);
        Assert.Equal([0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.7f], ground);

        // Before the login the clock runs on, and the weather is left alone.
        Scenes.Register("Login", _ => { });
        Scenes.LoadNow("Login");
        Assert.False(Weather.On);
        manager.HandleWeatherSync(new(At(23, 0, 0)) { ["temperature"] = 5f });
        await game.Seconds(70);
        // The time of the message was taken, and 70 seconds later it is 23:01:10. The temperature
        // of 5 from the same message was not, so it is still 25.
        Assert.Equal((25, 23, 1), (Weather.Get(WeatherValue.Temperature), manager.Hour, manager.Minute));
    });

    [Fact]
    public void Whoever_enters_the_world_gets_its_time_and_its_weather() => Visit.ToTheYard(async visit =>
    {
        // Listening starts after the first entry, so what is told below comes from entering again
        // with another character.
        visit.Listen(EVENTS.WORLD_TIME_UPDATE_SKY, "WEATHER_PROFILE_UPDATE");
        await visit.ChangeCharacter("Bea");
        await visit.Game.Until(() => Weather.GameTime.Year == GameServers.OwnRealm!.World.Get<Realm.Climate>().Time.Year);
        Assert.InRange((GameServers.OwnRealm!.World.Get<Realm.Climate>().Time - Weather.GameTime).TotalSeconds, -60, 60);
        Assert.Equal("Clear", visit.Told(EVENTS.WORLD_TIME_UPDATE_SKY)[^1][5]);

        NetworkAPI.SendExtensionMessage(0, false, "weather.GET_WEATHER_PROFILE", []);
        // Told removes what it returns, so the one answer has to be seen alone in a single look.
        await visit.Game.Until(() => visit.Told("WEATHER_PROFILE_UPDATE").Length == 1);
        var rain = SelvaneWeatherManager.Instance!.Profiles.Values.Single(profile => profile.name == "Rain");
        await visit.Try("admin 3");
        NetworkAPI.SendTargetedCommand(visit.Player.Oid, $"/setWeatherProfile {rain.id}");
        // Comparing floats exactly works here because the glide ends on the wanted value itself.
        await visit.Game.Until(() => Weather.Get(WeatherValue.RainPower) == 0.7f);
    });

    [Fact]
    public void The_sky_over_the_yard_follows_slowly() => Play(async game =>
    {
        // Reads the height from the direction handed to the sky's material, so the test sees what
        // is drawn and not just the clock.
        float SunHeight() => Sky.Material!.Vector("_OndaraSunDir").Y;
        Weather.On = true;
        Weather.GameTime = new(1024, 9, 14, 12, 0, 0);
        Scenes.LoadNow("Yard");
        await game.Seconds(3);
        Assert.True(SunHeight() > 0.7f);

        Weather.GameTime = new(1024, 9, 14, 23, 0, 0);
        Weather.Set(WeatherValue.RainPower, 1);
        // Half a second after the leap to 23:00 the sun must still be up and the rain have barely
        // begun. Setting the sky at once would fail both checks.
        await game.Seconds(0.5);
        Assert.True(SunHeight() > 0.3f);
        Assert.InRange(Scenes.FindComponent<Rain>()!.Strength, 0.05f, 0.3f);
        // After this time both have arrived: the sun is well below the horizon and the rain is at
        // full strength.
        await game.Seconds(30);
        Assert.True(SunHeight() < -0.5f);
        Assert.Equal(1, Scenes.FindComponent<Rain>()!.Strength, 0.01f);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });
}
