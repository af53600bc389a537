/*
 * Checks the clock, the calendar and the timers that hang on them. The nested Almanac listens to
 * the day events and lists them as text, so that a test can compare both their order and their
 * number. Calendar and timers are separate matters here: a test may set or jump the calendar,
 * while Pass lets time run and timers ring. Merely reading Ann or Ben brings that player into the
 * world, which is why some lines discard the value.
 */
namespace Tests;

public class TimeTests : RealmTest
{
    sealed class Almanac(World world) : Feature(world)
    {
        public List<string> Turns { get; } = [];

        /// <summary>
        /// The world's own day and a player's day arrive as different events; the type of the
        /// parameter decides which method hears which.
        /// </summary>
        [On] void Note(DayBegan day) => Turns.Add(Name("world", day.Week, day.Month));
        [On] void Note(DayTurned day) => Turns.Add(Name(day.Player.Name, day.Week, day.Month));

        static string Name(string whose, bool week, bool month) => $"{whose}{(week ? " week" : "")}{(month ? " month" : "")}";
    }

    /// <summary>
    /// The dates are the evenings before. 18 May 2031 is a Sunday, so Monday begins the week; 31
    /// May is a Saturday and turns only the month; 31 August is a Sunday before the first, and
    /// turns both.
    /// </summary>
    [Theory]
    [InlineData(5, 14, "")]
    [InlineData(5, 17, "")]
    [InlineData(5, 18, " week")]
    [InlineData(5, 31, " month")]
    [InlineData(8, 31, " week month")]
    public void Midnight_turns_the_day_Monday_the_week_and_the_first_the_month(int month, int day, string more)
    {
        World.Clock.Calendar = new(2031, month, day, 23, 59, 0);
        var turns = World.Get<Almanac>().Turns;
        // Ann must be in the world before midnight to have a turn of her own.
        _ = Ann;
        // Reaches 23:59:59.9, just short of midnight; the next minute crosses it.
        Pass(59.9);
        Assert.Empty(turns);
        Pass(60);
        Assert.Equal([$"world{more}", $"Ann{more}"], turns);
    }

    [Fact]
    public void Who_was_away_hears_of_the_turn_once_on_the_return_and_the_calendar_survives_a_restart()
    {
        Ann.Leave();
        World.Try(Ben, "days 40");
        Close();
        // Fetched after the restart, because the list belongs to the world that is running now.
        var turns = World.Get<Almanac>().Turns;
        _ = (Ann, Ben);
        Pass(1);
        // Forty midnights make one entry for Ann. Ben was present for the jump, so he has none
        // after the restart.
        Assert.Equal(["Ann week month"], turns);
        Assert.Equal(Noon.AddDays(40).AddSeconds(1), World.Clock.Calendar);
        // Clients are told a time without the jump of forty days, so an hour past the jump is an
        // hour past noon to them.
        Assert.Equal(Noon.AddHours(1), World.Clock.ForClient(Noon.AddDays(40).AddHours(1)));
    }

    [Fact]
    public void After_a_jump_of_the_calendar_clients_see_the_ends_of_letters_and_totems_by_the_clock_that_they_are_told()
    {
        World.Try(Ann, "days 40");
        World.Try(Ann, "totem 60");
        var letter = new Letter("Ben", "Nails", "") { Expires = World.Clock.Calendar.AddMinutes(1) };
        Deal(deal => deal.Send(Ann, letter));
        Ann.Ask("sv.QEL_DAILY", new() { ["verb"] = "snapshot" });
        // The snapshot tells the client's present time in milliseconds. The letter's one minute
        // and the totem's 60 seconds must both end 60,000 after it.
        var end = Ann.Last("qelDaily.snapshot")!.Need<long>("utc") + 60_000;
        var totem = Ann.Instance.Things.OfType<Creature>().First(static creature => creature.Properties.ContainsKey("qelTotemEnd"));
        Assert.Equal((end, end), (totem.Properties["qelTotemEnd"], Ann.Last("MailList")!["mail_0Expiry"]));
    }

    [Fact]
    public void Timers_ring_at_their_moments_and_end_with_their_owners()
    {
        var rung = new List<string>();
        Action Note(string what) => () => rung.Add($"{what} {World.Clock.Now}");
        var ann = Ann;
        var cave = World.Do(world => world.Open(new("Cave")));
        World.Do(world =>
        {
            world.TakeTo(ann, cave);
            ann.Every(1, Note("Ann"));
            cave.Every(1.25, Note("cave"));
            world.After(0.5, Note("cancelled")).Cancel();
            world.After(double.PositiveInfinity, Note("never"));
            // A timer that throws must not stop the others; its error is found among the refused
            // ones at the end.
            world.After(0.6, () => throw new InvalidOperationException("on purpose"));
            // Ann's own timer follows her home and rings at 3000, while the cave's next ring, due
            // at 2500, no longer comes.
            world.After(2.1, () => world.TakeTo(ann, world.Home));
            // She leaves before her ring at 4000, which therefore stays out.
            world.After(3.5, () => ann.Leave());
        });
        Pass(10);
        Assert.Equal(["Ann 1000", "cave 1250", "Ann 2000", "Ann 3000"], rung);
        Assert.Contains("on purpose", Assert.Single(Refused()));
    }

    [Fact]
    public void A_refusal_in_a_players_timer_is_a_line_for_that_player()
    {
        World.Do(_ => Ann.After(1, () => throw new Refusal("The ore is gone.")));
        // Clears what she heard on entering, so that the refusal is the only line left.
        Ann.ForgetHeard();
        Pass(1);
        Assert.Equal(["The ore is gone."], Lines(Ann));
    }

    [Fact]
    public void The_worlds_day_turns_before_that_of_somebody_who_enters_right_after_midnight()
    {
        Pass(0.05);
        // Ten milliseconds before midnight; the 0.02 seconds below cross it while Ann is away, and
        // she returns right after.
        World.Clock.Calendar = Noon.Date.AddDays(1).AddMilliseconds(-10);
        Ann.Leave();
        var turns = World.Get<Almanac>().Turns;
        Pass(0.02);
        _ = Ann;
        Assert.Equal(["world", "Ann"], turns);
    }

    [Fact]
    public void The_worlds_time_begins_in_the_evening_and_is_set_apart_from_the_calendar()
    {
        var climate = World.Get<Climate>();
        Pass(90);
        // Ninety seconds in, so the world's time began at 19:30:00 and runs second for second.
        Assert.Equal(new(2031, 5, 14, 19, 31, 30), climate.Time);
        World.Try(Ann, "admin 3");
        Ann.ForgetHeard();
        // Month and day 0 make no date. This command and the next are each answered by one line.
        Ann.Command("/setWorldTime 0 0 0 0 0");
        Ann.Command("/setWeatherProfile -1");
        Assert.Equal(2, Lines(Ann).Length);
        Ann.Command("/setWorldTime 2040 2 3 4 5");
        Assert.Equal((2040, 4), (Ann.Last("sv.weather_sync")!["year"], Ann.Last("sv.weather_sync")!["hour"]));
        // The world's time now stands in 2040, yet the calendar has moved by nothing but the
        // ninety seconds.
        Assert.Equal(Noon.AddSeconds(90), World.Clock.Calendar);
    }
}
