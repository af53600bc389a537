/*
 * Checks the event programme from raw JSON to the list, dates and pictures that the game shows.
 * Parse turns text into a programme or null, ProbeFeed puts one in place, and Events, ById and
 * StateOf then read it against the server clock. Most tests use the local Play, which sets that
 * clock before the body runs. The programme and the pictures can also come from the realm's web
 * site, so later tests make the site fail, restart the game or rewrite the kept file, with
 * ResetForProbe making the feed start over.
 */
using System.Net;
using Qel;
using static Qel.QelEventFeed;

namespace Tests.Calendar;

public class EventFeedTests
{
    /// <summary>
    /// In milliseconds, the unit in which Ms returns a moment.
    /// </summary>
    const long Hour = 3_600_000;

    /// <summary>
    /// The server's own time. With the offset of 120 minutes fed below, it is 10:00 in UTC.
    /// </summary>
    static readonly DateTime noon = new(2031, 5, 14, 12, 0, 0);

    static Realm.WebSite Site => GameServers.OwnRealm!.Site;

    /// <summary>A server whose clock is two hours ahead, at its noon.</summary>
    static void Play(Action body) => Game.Play(_ =>
    {
        QelServerClock.FeedForProbe(noon, 120, 0);
        body();
        return Task.CompletedTask;
    });

    /// <summary>
    /// One unreadable part condemns the whole text: a login page, JSON cut short, a word where a
    /// number belongs, an object in place of the list, or no list at all. Null lets the caller keep
    /// the programme it has.
    /// </summary>
    [Theory]
    [InlineData("<html><body>Log in to the hotel's network</body></html>")]
    [InlineData("""{ "events": [{ "id": "a", "name": """)]
    [InlineData("""{ "events": [{ "id": "a", "order": "first" }] }""")]
    [InlineData("""{ "events": { "id": "a" } }""")]
    [InlineData("""{ "rev": "9" }""")]
    [InlineData("[]"), InlineData(""), InlineData("null")]
    public void What_is_no_programme_is_none(string text) => Assert.Null(Parse(text));

    [Fact]
    public void Gaps_and_endless_lists_do_no_harm() => Play(() =>
    {
        // Nulls stand in each kind of list, and 5001 entries are far more than the game should
        // hold. The event with the gaps comes first, so it must survive the cut.
        ProbeFeed = Parse($$"""
            { "events": [null, { "id": "a", "name": "A", "steps": ["x", null], "rewards": [null, { "item": 7 }], "calendar": null,
                "tiers": [{ "rewards": [null] }], "track": [{ "level": 1, "free": null }] },
              {{string.Join(',', Enumerable.Range(0, 5000).Select(static i => $$"""{ "id": "{{i}}", "name": "Filler" }"""))}}] }
            """);
        Assert.InRange(Events.Count, 2, 200);
        var one = ById("a")!;
        // A null in a list is removed, but a null object is replaced by an empty one: the calendar
        // has 0 days and the free reward pays nothing. Readers can therefore go through both
        // without a null check.
        Assert.Equal((1, 7, 0, false), (one.steps.Count, Assert.Single(one.rewards).item, one.calendar.days, one.track[0].free.Pays));
        Assert.Empty(one.tiers[0].rewards);
    });

    /// <summary>
    /// 10:00 at five hours behind UTC is 15:00 UTC, hence 5. Without a zone 10:00 is the server's,
    /// or 8:00 UTC, hence -2. The first and last years leave the range of dates once shifted, and
    /// like unreadable text they give the fallback of -1.
    /// </summary>
    [Theory]
    [InlineData("2031-05-14T10:00:00Z", 0)]
    [InlineData("2031-05-14T10:00:00-05:00", 5)]
    [InlineData(" 2031-05-14T10:00:00 ", -2)]
    [InlineData("0001-01-01T00:00:00", null), InlineData("9999-12-31T23:59:59-10:00", null), InlineData("soon", null), InlineData("", null)]
    public void A_date_without_a_zone_is_the_servers_own(string text, int? hoursFromTenUtc) => Play(() =>
        Assert.Equal(hoursFromTenUtc is { } hours ? new DateTimeOffset(noon, default).ToUnixTimeMilliseconds() + (hours - 2) * Hour : -1,
            Ms(text, none: -1)));

    /// <summary>
    /// An end at midnight belongs to the day before, so 10 May is written as 9 May, and a span
    /// within one day is written once. The last row would reach the year 10000 on the server's
    /// clock and must stop at 31 December.
    /// </summary>
    [Theory]
    [InlineData("2031-05-03", "2031-05-10", "3 MAY  –  9 MAY")]
    [InlineData("2031-05-03T08:00", "2031-05-03T20:00", "3 MAY")]
    [InlineData("", "2031-03-10", "UNTIL 9 MAR"), InlineData("2031-03-10", "", "FROM 10 MAR"), InlineData("", "", "")]
    [InlineData("", "9999-12-31T22:00:00Z", "UNTIL 31 DEC")]
    public void Dates_are_written_by_the_servers_days(string starts, string ends, string text) => Play(() =>
    {
        ProbeFeed = new() { events = [new() { id = "a", name = "A", starts = starts, ends = ends }] };
        Assert.Equal(text, Dates(Events[0]));
    });

    [Fact]
    public void The_list_begins_with_what_is_on_and_a_gated_event_waits_for_the_server() => Play(() =>
    {
        // Each event tries one rule: "over" ends at this very noon, "late" starts in a minute,
        // "gated" hangs on an event of the server, "far" is just over four days off, and the last
        // has no id. Blanks and capitals in the theme and the door must not matter.
        ProbeFeed = Parse("""
            { "theme": " Halloween ", "themeEnds": "2031-05-14T13:00", "events": [
                { "id": "over", "name": "Over", "ends": "2031-05-14T12:00", "track": [{ "level": 1 }], "kind": "pass" },
                { "id": "late", "name": "Late", "order": 2, "starts": "2031-05-14T12:01", "popup": true },
                { "id": "gated", "name": "Gated", "order": 1, "server": "Nobody's Feast", "popup": true },
                { "id": "pass", "name": "Pass", "order": 1, "door": " PASS:now", "track": [{ "level": 1 }], "starts": "2031-05-01" },
                { "id": "far", "name": "Far", "order": 3, "starts": "2031-05-18T12:01", "popup": true },
                { "id": "", "name": "Nameless" }] }
            """);
        // Ended events go last although "over" has no order and would otherwise lead. The gated
        // one stays Unknown because the server has said nothing about it, and the one without an
        // id is gone.
        Assert.Equal(
            [("gated", State.Unknown), ("pass", State.Live), ("late", State.Upcoming), ("far", State.Upcoming), ("over", State.Ended)],
            Events.Select(static one => (one.id, StateOf(one))));
        // Only "late" is due within 3 days. "far" misses that by a minute more than a day, and
        // "gated" is not known to be coming.
        Assert.Equal(("pass", "halloween", "late"), (PassCard()?.id, Theme, Assert.Single(PopupsDue(3)).id));

        // At 13:00 the theme has reached its end, which no longer counts, and the time to a start
        // that has passed is 0, not negative.
        QelServerClock.FeedForProbe(noon.AddHours(1), 120, 0);
        Assert.Equal(("", 0d), (Theme, SecondsToStart(ById("late")!)));
    });

    [Fact]
    public void An_event_is_seen_in_its_revision_only() => Play(() =>
    {
        var one = new Ev { id = "a:b", rev = 2 };
        Assert.False(Viewed(one));
        MarkViewed(one);
        // Marking a second event must not wipe out the first, whose id contains a colon.
        MarkViewed(new() { id = "c", rev = 1 });
        Assert.True(Viewed(one));
        // A higher revision makes the event new again, though its id has been seen.
        one.rev = 3;
        Assert.Equal((false, false), (Viewed(one), PopupSeen(one)));
    });

    [Fact]
    public void Without_its_site_a_new_game_has_the_built_in_programme_and_a_later_one_the_last() => Visit.AcrossARestart(
        async visit =>
        {
            // The site answers with something unreadable. Revision "0" is the built-in programme,
            // which is there at once and must still be there after the bad answer.
            Site.Troubles.Garbled = true;
            ResetForProbe();
            Assert.Equal("0", Current!.rev);
            await visit.Answered();
            Assert.Equal("0", Current.rev);

            Site.Troubles.Garbled = false;
            visit.InRealm(static world => world.Inhabit<Realm.Events>());
            ResetForProbe();
            // Waiting for revision "1" makes sure that the site's programme has been taken up
            // before the restart, since the second half relies on it.
            await visit.Game.Until(static () => Current is { rev: "1" });
            Assert.NotNull(await Banner(ById("2")!.banner));
        },
        async visit =>
        {
            // The site now fails, so the name below has to come from what the first visit kept. It
            // is read straight after the reset, without waiting for an answer.
            Site.Troubles.FailsWith = HttpStatusCode.BadGateway;
            ResetForProbe();
            Assert.Equal("The River's Bounty", ById("2")!.name);
        });

    [Fact]
    public void A_broken_cache_counts_as_none_and_an_older_one_makes_room() => Game.Play(_ =>
    {
        // One text is cut short, and the other is sound JSON but has an empty revision and no
        // events. Either would leave the list empty if it were preferred to the built-in
        // programme.
        foreach (var kept in (string[])["{ \"events\": [", """{ "rev": "", "events": [] }"""])
        {
            // The file has to be written before the reset, as that is what makes the feed read it
            // again.
            File.WriteAllText(Diya.Files.DataPath("qel_events.json"), kept);
            ResetForProbe();
            Assert.NotEmpty(Events);
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void A_picture_is_fetched_once_and_only_a_sound_one_is_shown() => Visit.ToTheYard(async visit =>
    {
        var site = Site.Address + "/pictures/";
        // Two calls at the same moment must share one request and get the same texture, which
        // BannerNow then returns without waiting.
        var both = await Task.WhenAll(Banner(site + "fine"), Banner(site + "fine"));
        Assert.True(both[0] is not null && both[0] == both[1] && BannerNow(site + "fine") == both[0]);
        Assert.Single(Site.Asked, static asked => asked == "GET /pictures/fine");

        Assert.NotNull(await Banner(site + "largest"));
        // Each differs from a good picture in one respect: a byte too many, a pixel too wide, not
        // a picture, or not found.
        foreach (var bad in (string[])["larger", "wide", "text", "nowhere"]) Assert.Null(await Banner(site + bad));
        Assert.Null(await Banner("http://pictures.example/fine"));
        Assert.Null(await Banner("file:///etc/hostname"));
        // From here on the site refuses the picture. Since the textures are destroyed as well, the
        // last assertion can only succeed from a copy kept outside both.
        visit.InRealm(static world => world.Get<Gallery>().Close());

        ReleaseBanners();
        Assert.True(both[0]!.Destroyed);
        Assert.NotNull(await Banner(site + "fine"));
    }, prepare: static world => world.Get<Gallery>());

    /// <summary>Pictures that a web site should not send, beside a good one.</summary>
    sealed class Gallery(Realm.World world) : Realm.Feature(world)
    {
        /// <summary>
        /// Three mebibytes, or 3,145,728 bytes. A picture of exactly this size is accepted, and one
        /// byte more is refused.
        /// </summary>
        const int Most = 3 << 20;

        bool isClosed;

        public void Close() => isClosed = true;

        [Realm.Route("GET", "/pictures/*")]
        Realm.SiteAnswer Show(Realm.SiteRequest request)
        {
            // Zero bytes are added behind this small PNG to reach a given size. The picture before
            // them still decodes, so size alone separates "largest" from "larger".
            var fine = Diya.Texture.Draw(8, 8, static _ => { }).ToPng();
            return isClosed ? Realm.SiteAnswer.Failure(HttpStatusCode.Gone) : request.Path.Split('/')[^1] switch
            {
                "fine" => new(fine, "image/png"),
                "largest" => new([.. fine, .. new byte[Most - fine.Length]], "image/png"),
                "larger" => new([.. fine, .. new byte[Most + 1 - fine.Length]], "image/png"),
                "wide" => new(Diya.Texture.Draw(4097, 1, static _ => { }).ToPng(), "image/png"),
                "text" => Realm.SiteAnswer.Page("<html>No picture here</html>"),
                _ => Realm.SiteAnswer.Failure(HttpStatusCode.NotFound),
            };
        }
    }
}
