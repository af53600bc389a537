/*
 * Leafs through the almanac of events, its token exchange and the card that announces events. Most
 * stations enter an inhabited realm, which has a programme, arrange level or goods, open the
 * almanac and then turn to an entry by its name. The empty almanac comes from entering without
 * that option.
 */
using Qel;

/// <summary>The almanac of events, with the programme of the practice realm.</summary>
static class AlmanacStations
{
    /// <summary>
    /// An event's name and two names of groups. Ghosts has to stay a constant because the popup
    /// station matches it in a pattern.
    /// </summary>
    const string Ghosts = "Ghost Lantern Nights", Around = "Around Zurorud", Live = "Live now";

    [Station]
    static async Task Pages_of_the_almanac(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 45");
        var almanac = await visit.OpenAlmanac();
        (string Name, string? Group, string Picture)[] pages =
        [
            ("The River's Bounty", null, "boost"), ("The Bell Under the Lake", Around, "hours"), ("Hunt in the Red Court", Around, "tasks"),
            ("Tide of the Drowned King", null, "tiers"), ("Hour of the Lions", Live, "map-event"), ("Harvest of the Fields", Live, "festival"),
            ("A Quiet Wind", Live, "running"), ("New Silks in the Bazaar", null, "shop"),
        ];
        foreach (var (name, group, picture) in pages)
        {
            // The group is given for entries that sit under one and is null for the others.
            await almanac.TurnTo(name, group);
            await tour.Save($"almanac/{picture}");
        }
        await almanac.Press("ew", 0);
        await tour.Save("almanac/well");
        await almanac.Press(almanac["ev_info"]);
        await tour.Save("almanac/how-it-works");
        await tour.Press(Key.Escape);
        await almanac.Press("PREVIEW");
        // The model loads after the window opens; the pattern is also false while there is no
        // stage yet, so both cases keep waiting.
        await tour.Until(() => almanac.Window.Get<QelItemStage>() is { HasModel: true });
        await tour.Seconds(1);
        await tour.Save("almanac/preview");
    }

    [Station]
    static async Task An_almanac_without_events(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenAlmanac();
        await tour.Save("almanac/empty");
    }

    [Station]
    static async Task The_exchange_of_tokens(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // Level, tokens and Verida are arranged before the almanac opens, so the exchange is
        // affordable when first shown.
        await visit.Arrange("level 45", "kit events", "give Verida 5000");
        var almanac = await visit.OpenAlmanac();
        await almanac.TurnTo(Ghosts);
        await tour.Save("exchange/ready");
        await almanac.Press("TRADE");
        // The first press only asks for confirmation, and pressing the same button again spends
        // the tokens.
        await almanac.Press("xch__b--max", 0);
        await tour.Save("exchange/confirm");
        await almanac.Press("xch__b--max", 0);
        await tour.Save("exchange/spent");
    }

    [Station]
    static async Task The_card_that_greets(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenAlmanac();
        QelAlmanacWindow.Close();
        // Announces two events from the feed on one card, after the almanac has been opened and
        // shut; the second is reached with the card's next button.
        QelEventPopup.Instance!.Announce(QelEventFeed.Events.Where(static one => one.name is Ghosts or "Tide of the Drowned King"));
        await tour.Seconds(2);
        await tour.Save("popup/new");
        await tour.Click(QelEventPopup.Instance.Need("evp_next"));
        await tour.Seconds(2);
        await tour.Save("popup/soon");
    }
}
