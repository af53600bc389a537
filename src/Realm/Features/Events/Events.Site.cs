/*
 * Answers the web site's requests for the events, as JSON, and for their pictures. Publish takes
 * the programme, puts the season of BattlePass in front when it is announced, and lets Describe
 * make a page of each event from its definition entry. Describe adds the gift calendar and the
 * tiers from TiersOf, and has BattlePass complete the page of a pass. The picture links that it
 * writes lead back to ShowBanner.
 */
using System.Net;

namespace Realm;

// What the web site says of the events, with a picture for each.
public sealed partial class Events
{
    /// <summary>
    /// Describe builds the links from these and ShowBanner takes them apart again, so both have to
    /// use the same ones.
    /// </summary>
    const string BannerPath = "/events/", BannerEnding = ".png";

    [Route("GET", "/wp-json/qel/v1/events")]
    SiteAnswer Publish(SiteRequest request)
    {
        var festival = Data.Part("festival");
        // The festival's theme and its end are sent only while its event is live; otherwise both
        // are empty, though the name and the line still go out.
        var feast = Programme.FirstOrDefault(one => one.Name == festival.Text("event") && IsLive(one));
        var site = $"http://{request.Headers.GetValueOrDefault("Host")}";
        // Null without a season or while it is kept quiet, and then the programme goes out alone.
        var season = World.Get<BattlePass>().Announced;
        return SiteAnswer.Json(new
        {
            rev = "1", theme = feast is null ? "" : festival.Text("theme"), themeName = festival.Name, themeLine = festival.Text("line"),
            themeEnds = feast is null ? "" : $"{Clock.StartOf(feast.Until):o}",
            events = (season is null ? Programme : Programme.Prepend(season)).Select(one => Describe(one, site)),
        });
    }

    /// <summary>
    /// Cuts the path and the ending off to get the picture's name: "/events/spring.png" looks for
    /// "spring". An unknown name gets a 404.
    /// </summary>
    [Route("GET", BannerPath + "*")]
    static SiteAnswer ShowBanner(SiteRequest request) =>
        Banner.Find(request.Path[BannerPath.Length..].Replace(BannerEnding, "")) is { } picture
            ? new(picture, "image/png") : SiteAnswer.Failure(HttpStatusCode.NotFound);

    Dictionary<string, object?> Describe(Happening one, string site)
    {
        var entry = one.Entry;
        var gift = one.Gift;
        // An event with gifts shows what it gives on every day; any other shows the goods named
        // for display.
        var rewards = gift is not null ? gift.Usual : one.Shows;
        var page = new Dictionary<string, object?>
        {
            ["id"] = one.Code, ["rev"] = entry.Int("rev", 1), ["kind"] = entry.Text("kind"), ["name"] = one.Name, ["kicker"] = entry.Text("kicker"),
            ["tagline"] = entry.Text("tagline"), ["body"] = entry.Text("text"), ["server"] = one.Server,
            ["starts"] = Clock.StartOf(one.From), ["ends"] = Clock.StartOf(one.Until), ["banner"] = $"{site}{BannerPath}{one.Picture}{BannerEnding}",
            // A test or a picture that somebody else takes would meet the card.
            ["popup"] = World.Options.Inhabited && entry.Flag("popup"),
            ["door"] = entry.Text("door"), ["doorLabel"] = entry.Text("door label"), ["order"] = entry.Int("order"), ["group"] = entry.Text("group"),
            ["steps"] = entry.Parts("steps").Select(static step => step.Text("text")),
            ["stepIcons"] = entry.Parts("steps").Select(static step => step.Text("icon")),
            ["rewards"] = rewards.Select(static good => good.ForSite), ["hours"] = entry.Texts("hours"),
            ["boost"] = entry.Text("boost"), ["boostLabel"] = entry.Text("boost label"), ["taskTitle"] = entry.Text("task"),
            ["gift"] = gift is null ? "" : one.Code, ["calendar"] = gift is { Days: > 1 } ? gift.ForSite(entry.Text("calendar")) : null,
            ["token"] = one.Token, ["tiers"] = TiersOf(one),
        };
        // Must come after the page is filled, because BattlePass writes over "ends" and "rewards"
        // with those of the season, besides adding the track and the missions.
        if (entry.Text("kind") == "pass") World.Get<BattlePass>().Describe(page);
        return page;
    }

    /// <summary>The rewards for an event's tokens. Its own are a promise for later; else they are the crafts that take the token.</summary>
    IEnumerable<object> TiersOf(Happening one)
    {
        // A token of 0 means that the event has none, and so no tiers.
        if (one.Token == 0) return [];
        // Named like the parts of the crafts below, so that either list can go through the same
        // Select at the end.
        var own = one.Entry.Parts("tiers")
            .Select(tier => (Count: tier.Int("count"), Label: tier.Text("label"), Goods: Good.In(tier, "given", World.Book))).ToArray();
        // One tier for each craft that needs the token: a craft that takes 20 of them and makes 2
        // of an item becomes a tier with count 20 and 2 of that item. The item made has to be in
        // the book. The query runs only if its result is used.
        var crafts = from craft in World.Book["crafts"]
            from need in craft.Amounts("from", "items")
            where need.Id == one.Token
            let made = World.Book.Find("items", craft.Link("makes", "items"))!
            select (need.Count, Label: "", Goods: (Good[])[Good.Of(made.Name, craft.Int("count", 1), World.Book)]);
        // A single tier of the event's own is enough to leave out all the crafts; the two are
        // never mixed.
        return (own.Length > 0 ? own : crafts).Select(static tier =>
            new { count = tier.Count, label = tier.Label, rewards = tier.Goods.Select(static good => good.ForSite) });
    }
}
