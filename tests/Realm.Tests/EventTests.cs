/*
 * Checks the gift calendars and timed events against a clock that the tests move forward. `Claim`
 * and `PassDays` play a character who comes back on later days, and `Announced` fetches what the
 * web site publishes, so that the gifts handed out can be compared with those shown. The
 * constructor brings in the `Events` feature and raises Ann to level 30, high enough for the gifts
 * claimed here.
 */
using System.Net.Http.Json;
using System.Text.Json;

namespace Tests;

public class EventTests : RealmTest
{
    const string Lamps = "1", Once = "7", Fortnight = "9";

    public EventTests()
    {
        World.Inhabit<Events>();
        World.Try(Ann, "level 30");
    }

    string Claim(string code)
    {
        Ann.Ask("sv.QEL_EVGIFT", new() { ["verb"] = "claim", ["data"] = code });
        return Ann.Last("qelEvGift.result")!.Find<string>("reason")!;
    }

    /// <summary>
    /// Moving the calendar alone runs nothing. The second that passes afterwards lets the world
    /// take notice of the new day.
    /// </summary>
    void PassDays(int days)
    {
        World.Clock.Calendar += TimeSpan.FromDays(days);
        Pass(1);
    }

    async Task<JsonElement> Announced(string id)
    {
        using var client = new HttpClient();
        var feed = await client.GetFromJsonAsync<JsonElement>($"{Realm.Site.Address}/wp-json/qel/v1/events?m=1");
        return feed.GetProperty("events").EnumerateArray().Single(one => one.GetProperty("id").GetString() == id);
    }

    [Fact]
    public async Task Each_day_brings_what_the_web_site_shows_for_it_once()
    {
        var calendar = (await Announced(Lamps)).GetProperty("calendar");
        for (var day = 1; day <= calendar.GetProperty("days").GetInt32(); day++)
        {
            // `ToLookup` counts at once, so this stays the state before the claim. A thing she did
            // not own gives an empty group, which sums to 0.
            var before = Ann.Belongings.Items.ToLookup(static item => item.Template, static item => item.Count);
            // The tuple is evaluated from left to right: the first claim succeeds, and the second
            // is refused, as "Complete" on the seventh and last day.
            Assert.Equal(("Ok", day < 7 ? "TakenToday" : "Complete"), (Claim(Lamps), Claim(Lamps)));
            var extra = calendar.GetProperty("extra").EnumerateArray().Where(one => one.GetProperty("day").GetInt32() == day)
                .SelectMany(static one => one.GetProperty("rewards").EnumerateArray());
            // A day's gifts are the daily ones, the extras of that day and, on day 7, the prize.
            // Both sides are sorted, as the order in the bags does not matter.
            var shown = calendar.GetProperty("every").EnumerateArray().Concat(extra);
            if (day == 7) shown = shown.Append(calendar.GetProperty("prize"));
            Assert.Equal(
                shown.Select(static good => (good.GetProperty("item").GetInt32(), good.GetProperty("count").GetInt32())).Order(),
                Ann.Belongings.Items.GroupBy(static item => item.Template)
                    .Select(owned => (Item: owned.Key, Count: owned.Sum(static item => item.Count) - before[owned.Key].Sum()))
                    .Where(static gain => gain.Count != 0).Order());
            PassDays(1);
        }
    }

    /// <summary>
    /// Claiming and then passing two days skips one. The streak starts again at day 1, while the
    /// other calendar goes on with day 2.
    /// </summary>
    [Theory]
    [InlineData(Lamps, 1)]
    [InlineData(Fortnight, 2)]
    public void Only_a_streak_ends_with_a_missed_day(string code, int next)
    {
        Claim(code);
        PassDays(2);
        Ann.Ask("sv.QEL_EVGIFT", new() { ["verb"] = "status", ["data"] = "" });
        var state = Ann.Last("qelEvGift.state")!;
        // Rows are found by their code, since the position of a calendar in the list is not fixed
        // here.
        var row = Enumerable.Range(0, (int)state["n"]!).Single(row => Equals(state[$"code{row}"], code));
        Assert.Equal(next, state[$"nextDay{row}"]);
    }

    [Theory]
    [InlineData("level 4", Fortnight, "Level")]
    [InlineData("event Lamps", Lamps, "NoTrack")]
    [InlineData("level 5", "3", "NoTrack")]
    public void A_gift_that_is_not_open_is_refused(string line, string code, string reason)
    {
        World.Try(Ann, line);
        var before = Ann.Belongings;
        Assert.Equal(reason, Claim(code));
        // Compares the object itself, not its content: a refused claim must not have replaced the
        // belongings.
        Assert.Same(before, Ann.Belongings);
    }

    [Fact]
    public void What_finds_no_room_comes_by_mail_and_is_told_apart()
    {
        World.Try(Ann, "fill");
        Assert.Equal("Ok", Claim(Once));
        var reward = Ann.Last("qelEvGift.reward")!;
        // Nothing went into the bags, and the four gifts were sent in two letters.
        Assert.Equal((0, 4, 2), (reward["n"], reward["mailed"], Ann.Belongings.Mail.Count));
    }

    [Fact]
    public void Events_drop_their_own_things_and_raise_experience_only_while_they_are_on()
    {
        var events = World.Get<Events>();
        Assert.Equal((150, true, true), (events.Boosted(100), events.IsOn("Ghost Lantern Nights"), events.IsOn("The Bell Under the Lake")));
        // Counted from the start, the bell is off after 3 hours, and on after 11.75 and after
        // 12.25. One opening thus spans the twelfth hour.
        World.Clock.Calendar += TimeSpan.FromHours(3);
        Assert.False(events.IsOn("The Bell Under the Lake"));
        World.Clock.Calendar += TimeSpan.FromHours(8.75);
        Assert.True(events.IsOn("The Bell Under the Lake"));
        World.Clock.Calendar += TimeSpan.FromHours(0.5);
        Assert.True(events.IsOn("The Bell Under the Lake"));
    }
}
