/*
 * Checks how calendar rows are parsed and how the entries work out their days and hours. Season
 * and Daily each build a one-line row and parse it, so the date tests also pass through the
 * parser. Seasons are asked for the day they open, whether they are expected now and when they
 * come next; daily events are asked for the minutes to opening and closing. The last tests feed
 * damaged rows and then look through the built-in calendar for entries whose badge, region or
 * picture cannot be found.
 */
using Qel;
using static Qel.QelAlmanac;

namespace Tests.Calendar;

/// <summary>The calendar that the game brings along, and how it reads dates and hours.</summary>
public class CalendarTests
{
    static Entry Season(string when, string days = "1") => Parse($"season|key|Name|Badge|{when}|{days}|Feast|Line")[0];
    static Entry Daily(string hours) => Parse($"event|key|Name|Region|Place|1|{hours}|Hook|||art")[0];
    static DateTime Day(string date) => DateTime.Parse(date, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// 29 February falls back to the 28th in a common year. Years 0 and 10000 lie outside what
    /// DateTime can hold and give no day, as do impossible months and days. After an @ come full
    /// dates, each good for its own year only, and an unreadable one among them is skipped.
    /// </summary>
    [Theory]
    [InlineData("02-29", 2028, "2028-02-29"), InlineData("02-29", 2027, "2027-02-28"), InlineData("02-29", 0, null), InlineData("02-29", 10000, null)]
    [InlineData("13-05", 2027, null), InlineData("03-00", 2027, null), InlineData("-", 2027, null)]
    [InlineData("@2027-05-01,soon,2026-05-09", 2026, "2026-05-09"), InlineData("@2027-05-01,soon,2026-05-09", 2028, null)]
    public void A_season_opens_on_its_day_of_the_year(string when, int year, string? opens) =>
        Assert.Equal(opens is null ? null : Day(opens), Season(when).Opens(year));

    /// <summary>
    /// Seven days from 28 December end as 4 January begins, so a day in January must also be tested
    /// against the opening of the year before. The last two rows sit at the ends of DateTime, where
    /// that earlier year or the closing day cannot be represented.
    /// </summary>
    [Theory]
    [InlineData("2026-12-28", true), InlineData("2027-01-03 23:59:59", true), InlineData("2027-01-04", false), InlineData("2026-12-27 23:59", false)]
    [InlineData("0001-01-01", false), InlineData("9999-12-29", true)]
    public void A_season_may_run_into_the_new_year(string now, bool isExpected) => Assert.Equal(isExpected, Season("12-28", "7").Expected(Day(now)));

    [Fact]
    public void The_next_opening_may_be_years_away()
    {
        Assert.Equal(Day("2028-02-29"), Season("@2028-02-29").Next(Day("2026-03-01")));
        // The search ahead has a limit: a date almost seven years off is not found, while the one
        // two years off above is.
        Assert.Null(Season("@2033-02-28").Next(Day("2026-03-01")));
        // The next 1 January would fall in the year 10000, so there is none.
        Assert.Null(Season("01-01").Next(Day("9999-12-31")));
        // The year written is the one in which the season opens, though its last day lies in the
        // next.
        Assert.Equal("28 Dec – 3 Jan 2026", Window(Season("12-28", "7"), 2026, 2027));
    }

    /// <summary>
    /// Exactly one of the two counts is above zero. At 2:00 the span from 22:00 has just closed,
    /// and 20 hours make 1200 minutes. Equal hours mean the whole day, and so do unreadable ones:
    /// at 5:00 there are 19 hours, or 1140 minutes, left.
    /// </summary>
    [Theory]
    [InlineData("22:00-02:00", 21, 60, 0), InlineData("22:00-02:00", 23, 0, 180), InlineData("22:00-02:00", 1, 0, 60),
        InlineData("22:00-02:00", 2, 1200, 0)]
    [InlineData("20:00-00:00", 23, 0, 60), InlineData("20:00-00:00", 0, 1200, 0)]
    [InlineData("00:00-00:00", 5, 0, 1140), InlineData("whenever", 5, 0, 1140)]
    public void Daily_hours_may_cross_midnight(string hours, int hour, int untilOpen, int untilClose)
    {
        var entry = Daily(hours);
        var now = Day("2026-05-09").AddHours(hour);
        Assert.Equal((untilOpen, untilClose), (entry.MinutesToOpen(now), entry.MinutesToClose(now)));
    }

    [Fact]
    public void Of_a_row_only_what_cannot_be_read_is_lost() => Play(_ =>
    {
        // The first event row is one field short and is dropped with the comment and the short
        // season. The second has a field too many and is kept.
        var entries = Parse("# comment\r\nseason|too|short\r\nevent|k|N|R|P|1|08:00-09:00|H|S|item:1:1:L\r\n"
            + "event|key| Name |R|P|x|7-25:70|Hook|fight~Go ~ there;no icon|item:5:x:Oil:more;cur:1:9|art|more");
        var entry = Assert.Single(entries);
        // Bad values cost only themselves: the instance "x" becomes 0, and 25:70 still yields a
        // closing time.
        Assert.Equal(("Name", 0, "07:00 – 00:59"), (entry.name, entry.instance, entry.Hours));
        // A step is split at its first tilde, so the later one stays in the text. The step without
        // a tilde is lost.
        Assert.Equal([new("fight", "Go ~ there")], entry.steps);
        // An unreadable count becomes 0 and the extra part is ignored, but a reward with too few
        // parts is left out.
        Assert.Equal([new("item", 5, 0, "Oil")], entry.rewards);
        return Task.CompletedTask;
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null });

    [Fact]
    public void The_built_in_calendar_names_real_badges_places_and_pictures() => Play(_ =>
    {
        Assert.NotEmpty(All);
        // A key that occurs twice would make two entries indistinguishable to whatever looks them
        // up by key.
        Assert.Equal(All.Count, All.Select(static entry => entry.key).Distinct().Count());
        foreach (var entry in All)
        {
            // An event needs a region the atlas knows and a picture that loads; a season needs a
            // known badge. The key is passed as the message, so a failure names its entry.
            if (entry.IsEvent)
                Assert.True(QelAtlasWindow.ArtSlug(entry.region) is not null
                    && Resources.Load<QelLoaderArt>(QelLoaderArt.Folder + entry.art) is not null, entry.key);
            else Assert.True(QelTitleBadges.For(entry.badge) is not null, entry.key);
        }
        return Task.CompletedTask;
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null });
}
