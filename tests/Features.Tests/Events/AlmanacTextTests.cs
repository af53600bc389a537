/*
 * Checks the wording an almanac window gives to events, calendar entries, links, token strips and
 * amounts. Tests that depend on time run through At, which starts a game without a world, feeds
 * the server clock an hour of one fixed day and then runs the check, so an expected countdown can
 * be worked out by hand from that day. An event must go through Told before its line is read,
 * because that puts it into the feed. The last two theories need neither clock nor game and call
 * the helpers directly.
 */
using Qel;
using static Qel.QelAlmanacWindow;

namespace Tests.Calendar;

/// <summary>What the almanac writes about an event, and where it lets one lead.</summary>
public class AlmanacTextTests
{
    /// <summary>
    /// The expected texts below count from this day, 9 May 2026, so moving it changes nearly all of
    /// them.
    /// </summary>
    static readonly DateTime saturday = new(2026, 5, 9);

    /// <summary>In a game without a world, at an hour of the server's day.</summary>
    static void At(double hour, Action check) => Play(_ =>
    {
        // With no offset the server's hours equal UTC, so the dates ending in Z below can be
        // compared with the fed hour directly.
        QelServerClock.FeedForProbe(saturday.AddHours(hour), tzOffsetMin: 0, resetHour: 0);
        check();
        return Task.CompletedTask;
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null });

    /// <summary>Dates are read when a programme is taken up, so this one is.</summary>
    static QelEventFeed.Ev Told(QelEventFeed.Ev one)
    {
        QelEventFeed.ProbeFeed = new() { events = [one] };
        return one;
    }

    /// <summary>
    /// An opening hour counts as open and a closing hour as closed: at 12 the first span is over
    /// and 22:00 is ten hours off. At 23 and at 1 the span over midnight still runs, with three
    /// hours and one hour left until 02:00. The unreadable "soon" is passed over.
    /// </summary>
    [Theory]
    [InlineData(11.5, "NOW  ·  30M LEFT"), InlineData(9.25, "NEXT IN 45M"), InlineData(12, "NEXT IN 10H 00M")]
    [InlineData(23, "NOW  ·  3H 00M LEFT"), InlineData(1, "NOW  ·  1H 00M LEFT"), InlineData(2, "NEXT IN 8H 00M")]
    public void Hours_are_counted_across_midnight(double hour, string line) =>
        At(hour, () => Assert.Equal(line, HourLine(new() { hours = ["10:00-12:00", "soon", "22:00-02:00"] })));

    [Fact]
    public void An_event_says_when_it_is_and_what_is_left_of_it() => At(11.99, () =>
    {
        // The end is exclusive, so an event that ends at midnight on 10 May shows 9 May as its
        // last day. 11.99 is 11:59:24, which leaves 12 hours and 36 seconds, and the seconds are
        // dropped.
        Assert.Equal("8 MAY  –  9 MAY   ·   ENDS IN 12H 00M", Line("2026-05-08T00:00Z", "2026-05-10T00:00Z"));
        Assert.Equal("FROM 11 MAY   ·   OPENS IN 1D 12H", Line("2026-05-11T00:00Z", ""));
        Assert.Equal("FROM 8 MAY   ·   LIVE NOW", Line("2026-05-08T00:00Z", ""));
        Assert.Equal("UNTIL 8 MAY   ·   ENDED", Line("", "2026-05-09T00:00Z"));
        Assert.Equal("LIVE NOW", Line("", ""));
        // An unknown clock comes before everything else: the same undated event that was live one
        // line earlier now has to wait.
        QelServerClock.Known = false;
        Assert.Equal("WAITING FOR THE CLOCK", Line("", ""));

        static string Line(string starts, string ends) => FeedLine(Told(new() { id = "a", name = "A", starts = starts, ends = ends }));
    });

    /// <summary>
    /// The hour alone does not open an entry: at 12:00 the span 10:00-13:00 reads as waiting until
    /// Live is set. A season of 3 days from 05-08 covers the 8th to the 10th. One from 05-01 is
    /// over, so the next is 1 May 2027, 365 - 8 = 357 days away.
    /// </summary>
    [Theory]
    [InlineData("event|k|N|R|P|1|10:00-13:00|H|||", true, "LIVE NOW", "ENDS IN 1H 00M")]
    [InlineData("event|k|N|R|P|1|10:00-13:00|H|||", false, "WAITING ON THE SERVER", "ITS HOUR IS 10:00 – 13:00")]
    [InlineData("event|k|N|R|P|1|22:00-02:00|H|||", false, "OPENS IN 10H 00M", "TODAY 22:00")]
    [InlineData("event|k|N|R|P|1|08:00-09:00|H|||", false, "OPENS IN 20H 00M", "TOMORROW 08:00")]
    [InlineData("season|k|N|B|05-08|3|F|L", true, "LIVE NOW", "OPEN BY THE SERVER")]
    [InlineData("season|k|N|B|05-08|3|F|L", false, "ITS DAYS ARE HERE", "8–10 MAY  ·  NOT OPENED BY THE SERVER")]
    [InlineData("season|k|N|B|05-10|1|F|L", false, "TOMORROW", "10–10 MAY")]
    [InlineData("season|k|N|B|05-01|3|F|L", false, "IN 357 DAYS", "1–3 MAY 2027")]
    [InlineData("season|k|N|B|-|3|F|L", false, "NO DATE", "THE SERVER OPENS IT WHEN IT OPENS IT")]
    [InlineData("season|k|N|B|@2020-01-01|3|F|L", false, "NOT PLACED", "NO DATE THIS YEAR")]
    public void An_entry_of_the_calendar_waits_for_the_server(string row, bool isLive, string chip, string count) => At(12, () =>
    {
        var entry = QelAlmanac.Parse(row)[0];
        entry.Live = isLive;
        Assert.Equal((chip, count), Status(entry));
    });

    /// <summary>
    /// The whole host has to match, in any letter case, and the scheme has to be https. A known
    /// name used as the beginning of a longer host is refused, and so is one placed before an @,
    /// since the host is what follows that sign.
    /// </summary>
    [Theory]
    [InlineData("https://www.vellumar.example/events", true), InlineData("HTTPS://VELLUMAR.example/buy", true),
        InlineData("https://chat.vellumar.example/x", true)]
    [InlineData("http://www.vellumar.example/events", false), InlineData("https://vellumar.example.evil.test/", false),
        InlineData("https://www.vellumar.example@evil.test/", false)]
    [InlineData("javascript:alert(1)", false), InlineData("file:///etc/passwd", false), InlineData("/events", false), InlineData("", false)]
    public void Links_lead_only_to_the_game_s_own_pages(string url, bool isAllowed) => At(12, () =>
    {
        GameSite.Home = "https://www.vellumar.example";
        Resources.Add("Settings/WebLinks", new Selvane.WebLinks { chatURL = "https://chat.vellumar.example/invite" });
        Assert.Equal(isAllowed, UrlAllowed(url));
        // The door wraps the same link in blanks and a capital prefix, so it must be trimmed and
        // read without regard to case, and then give the same verdict as the bare link.
        Assert.Equal(isAllowed, DoorUsable(new() { door = $" URL : {url}" }));
    });

    /// <summary>
    /// Each of the three marks takes an equal third of the strip, however far apart the amounts
    /// are. With 30, two marks are passed and 5 of the next 25 are done, so the share is (2 + 0.2)
    /// / 3. Past the last mark it stays at 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0), InlineData(5, 0.5 / 3), InlineData(10, 1 / 3.0), InlineData(30, 2.2 / 3), InlineData(50, 1), InlineData(99, 1)]
    public void The_strip_fills_from_mark_to_mark(int have, double share) => Assert.Equal(share, TokenPage.Filled([10, 25, 50], have), 0.0001);

    /// <summary>
    /// The unit is chosen before rounding, so 999,999 becomes 1000K and not 1M. The last amount
    /// does not fit an int, which is why the parameter is a long.
    /// </summary>
    [Theory]
    [InlineData(999, "999"), InlineData(1000, "1K"), InlineData(1500, "1.5K"), InlineData(999_999, "1000K"), InlineData(2_500_000_000, "2.5B")]
    public void Large_amounts_are_written_short(long amount, string text) => Assert.Equal(text, Short(amount));
}
