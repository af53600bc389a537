/*
 * Drives the almanac window and the event card against a practice realm, from trading tokens to
 * dragging, links to other windows and programmes fetched from a site. WithAlmanac covers the
 * usual start: it raises the character to level 45, runs further commands and hands the opened
 * almanac to the test. Tests that need another programme set QelEventFeed.ProbeFeed before the
 * window or card that reads it appears. Presses are often followed by Settle or a wait, because
 * the windows change over several frames and an early check would read the old state.
 */
using System.Net;
using System.Net.Sockets;
using Qel;
using Selvane;

namespace Tests.Calendar;

/// <summary>The almanac against the practice realm.</summary>
public class AlmanacTests
{
    static readonly Arrival toTheFestival = new() { Inhabited = true };

    static void WithAlmanac(Func<Visit, Almanac, Task> body, params string[] shortCuts) => Visit.ToTheWorld(async visit =>
    {
        // The level comes first and the test's own commands after it, all before the almanac
        // opens, so that its pages already show their effect.
        await visit.Arrange(["level 45", .. shortCuts]);
        await body(visit, await visit.OpenAlmanac());
    }, toTheFestival);

    [Fact]
    public void Tokens_bring_what_the_row_shows_one_by_one_or_all_at_once() => WithAlmanac(async (visit, almanac) =>
    {
        await almanac.TurnTo("Ghost Lantern Nights");
        Assert.Equal("TRADE YOUR GHOST WICKS", almanac["ev_sec"].Need<Label>("title").Text);
        var had = visit.CountOf("Great Amrita");
        await almanac.Press("TRADE");
        // One trade takes 4 wicks and brings 3 amrita, so the 120 of the kit become 116.
        Assert.Equal((had + 3, 116), (visit.CountOf("Great Amrita"), visit.CountOf("Ghost Wick")));

        // The first press on MAX only asks for confirmation and must leave the wicks alone.
        // Confirming makes all 29 trades: 29 × 3 and the 3 from before give 90.
        await almanac.Press("MAX ×29");
        Assert.Equal(116, visit.CountOf("Ghost Wick"));
        await almanac.Press("CONFIRM ×29");
        Assert.Equal((had + 90, 0), (visit.CountOf("Great Amrita"), visit.CountOf("Ghost Wick")));
        Assert.Equal("4 MORE NEEDED", almanac.Texts("xch__can")[0]);

        await almanac.Press("TRADE");
        Assert.Equal(["You need 4 Ghost Wick for one trade."], almanac.Texts("xch__rct"));
        // Turning to another event and back clears the message about missing wicks.
        await almanac.TurnTo("The River's Bounty");
        await almanac.TurnTo("Ghost Lantern Nights");
        Assert.Empty(almanac.Texts("xch__rct"));
    }, "kit events");

    [Fact]
    public void The_mouse_drags_the_levels_of_the_season() => WithAlmanac(async (visit, almanac) =>
    {
        await almanac.TurnTo("The Last Lamp");
        var track = (ScrollView)almanac["al_track_sv"];
        var before = track.Offset.X;
        var middle = track.PanelArea.Centre;
        // Dragging 300 to the left moves the offset to the right by about as much. The range
        // leaves room for the distance that passes before a drag is recognised.
        await visit.Game.Drag(track.Panel!.ToScreen(middle), track.Panel.ToScreen(middle - new Vector2(300, 0)));
        Assert.InRange(track.Offset.X - before, 250, 350);
    });

    [Fact]
    public void The_foes_of_an_event_leave_its_tokens() => WithAlmanac(async (visit, almanac) =>
    {
        QelAlmanacWindow.Close();
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2));
        await visit.Slay(foe);
        // A drop counts only once it has landed, so the wick may appear some time after the foe
        // has fallen.
        await visit.Game.Until(() => FindWick() is not null);
        // Another drop may lie before it.
        while (FindWick() is { } wick)
        {
            // The click may pick up whatever lies on top, so the loop looks again until no wick is
            // left.
            await visit.ClickOn(wick);
            await visit.Game.Seconds(1);
        }

        QelAlmanacWindow.OpenEvents();
        await almanac.Settle();
        await almanac.TurnTo("Ghost Lantern Nights");
        Assert.InRange(visit.CountOf("Ghost Wick"), 2, 5);
        // The page must show the number in the bags, which varies from run to run between 2 and 5.
        Assert.Equal([$"{visit.CountOf("Ghost Wick")}"], almanac.Texts("epr__v"));

        GroundItemDisplay? FindWick() => Array.Find(visit.Drops, static drop => drop is { HasLanded: true, Definition.name: "Ghost Wick" });
    });

    [Fact]
    public void A_second_press_on_MAX_that_comes_late_only_asks_again() => WithAlmanac(async (visit, almanac) =>
    {
        await almanac.TurnTo("Ghost Lantern Nights");
        await almanac.Press("MAX ×30");
        // The button is kept now, as it can no longer be found by this text once the question has
        // lapsed.
        var max = almanac.Window.Root.FindAll<Button>("xch__b").First(static button => button.Text == "CONFIRM ×30");
        await visit.Game.Seconds(4.2);
        Assert.DoesNotContain("CONFIRM ×30", almanac.Texts("xch__b"));
        // After 4.2 seconds the question is gone, so quick clicks on the same spot must not trade:
        // all 120 wicks remain.
        await visit.Game.ClickThrice(Visitor.PlaceOf(max));
        await almanac.Settle();
        Assert.Equal(120, visit.CountOf("Ghost Wick"));
    }, "kit events");

    [Fact]
    public void Tokens_without_an_exchange_show_what_they_will_bring() => WithAlmanac(async (_, almanac) =>
    {
        await almanac.TurnTo("Tide of the Drowned King");
        Assert.Equal("TRADE AT THE FORGE", almanac["ev_sec"].Need<Label>("title").Text);
        // The 3 pearls are measured against each tier's own total, and the nearest tier of 20 is
        // named as the next.
        Assert.Equal(["3/20", "3/60", "3/150"], almanac.Texts("tkc__count"));
        Assert.Equal(["NEXT TIER 20"], almanac.Texts("epr__lv"));
    }, "give Court Pearl 3");

    [Fact]
    public void Buttons_lead_where_they_say() => WithAlmanac(async (visit, almanac) =>
    {
        await Follow("Hunt in the Red Court", "Around Zurorud", static () => QelAtlasWindow.IsOpen);
        await Follow("Harvest of the Fields", "Live now", static () => QelLedgerWindow.IsOpen);
        await Follow("New Silks in the Bazaar", null, static () => QelBazaarWindow.IsOpen);

        // Follows an event's button to its window and returns with Escape, which must close only
        // that window and bring the almanac back. Closing everything at the end gives the next
        // call a clean start.
        async Task Follow(string name, string? group, Func<bool> isThere)
        {
            QelAlmanacWindow.OpenEvents();
            await almanac.Settle();
            await almanac.TurnTo(name, group);
            await almanac.Press(almanac["al_go"]);
            Assert.True(isThere(), name);
            Assert.False(QelAlmanacWindow.IsOpen);
            await visit.Game.Press(Key.Escape);
            Assert.Equal((false, true), (isThere(), QelAlmanacWindow.IsOpen));
            GameWindow.CloseAll();
            await almanac.Settle();
        }
    });

    [Fact]
    public void A_programme_full_of_nonsense_is_shown_without_a_fault() => WithAlmanac(async (_, almanac) =>
    {
        // Shared by all the events below: it ends before it starts, holds nulls and negative or
        // huge counts, and has markup in its name.
        const string Nonsense = """
            "name": "<b>Nobody</b>", "tagline": "<sprite=9>", "starts": "9999-12-31T23:59:59Z", "ends": "0001-01-01",
            "banner": "file:///etc/passwd", "art": "../..", "door": "::", "steps": [null, "", "A step"], "stepIcons": ["no such icon"],
            "rewards": [null, { "item": -5, "count": -5 }, { "item": 2000000000, "count": 9223372036854775807 }, { "cur": 999 }]
            """;
        string[] kinds =
        [
            """ "kind": "loot" """, """ "boost": "×2" """, """ "kind": "shop" """,
            """ "hours": ["99999999999:1-2:3", "-5:-5--5:-5", "2000000000:0-0:0", null] """,
            """ "token": 2000000000, "tiers": [{ "count": -1 }, { "count": 2000000000, "rewards": [null, {}] }] """,
        ];
        // Each event gets its place in the list as its id, which is how the loop below opens them
        // one by one.
        var events = kinds.Select(static (kind, place) => $$"""{ "id": "{{place}}", {{Nonsense}}, {{kind}} }""");
        QelEventFeed.ProbeFeed = QelEventFeed.Parse($$"""{ "events": [null, {{string.Join(", ", events)}}] }""");
        // With the server's time unknown, the pages must also cope without a clock to place the
        // dates against.
        QelServerClock.Known = false;
        for (var place = 0; place < kinds.Length; place++)
        {
            QelAlmanacWindow.OpenFeed($"{place}");
            await almanac.Settle();
            // The tags must appear as plain characters; if the label obeyed them, the shown text
            // would be just the name.
            Assert.Equal("<b>Nobody</b>", ((Label)almanac["ev_name"]).ShownText);
        }
    });

    [Fact]
    public void The_first_Escape_closes_it_also_when_nothing_is_on() => Visit.ToTheWorld(async visit =>
    {
        // An empty programme leaves the window with no event to select, and it must still take the
        // first Escape.
        QelEventFeed.ProbeFeed = new() { events = [] };
        await visit.OpenAlmanac();
        await visit.Game.Press(Key.Escape);
        Assert.False(QelAlmanacWindow.IsOpen);
    });

    [Fact]
    public void A_boost_says_until_when_it_is_on() => Visit.ToTheWorld(async visit =>
    {
        // The end is a bare date and is not itself included, so 10 May reads as until 9 May.
        QelEventFeed.ProbeFeed = new() { events = [new() { id = "a", name = "Twice the gold", boost = "×2", ends = "2199-05-10" }] };
        var almanac = await visit.OpenAlmanac();
        Assert.StartsWith("UNTIL 9 MAY", Assert.Single(almanac.Texts("fc__when")), StringComparison.Ordinal);
    });

    [Fact]
    public void A_card_greets_each_character_and_Escape_dismisses_only_that() => Visit.ToTheWorld(async visit =>
    {
        QelEventFeed.ProbeFeed = new()
        {
            events = [new() { id = "a", name = "First", popup = true }, new() { id = "b", name = "Quiet" },
                new() { id = "c", name = "Second", popup = true, order = 1 }],
        };
        // The card greets a character on arrival, so the programme has to be in place before the
        // change.
        await visit.ChangeCharacter("Other");
        await visit.Game.Until(static () => QelEventPopup.IsOpen);
        var card = QelEventPopup.Instance!;
        Assert.Equal("First", card.Need<Label>("evp_name").Text);
        await visit.Game.Seconds(6.5);
        // The card turns by itself within 6.5 seconds. "Quiet" is not a popup and is left out of
        // the count, hence 2 of 2.
        Assert.Equal(("Second", "2 / 2"), (card.Need<Label>("evp_name").Text, card.Need<Label>("evp_count").Text));

        await visit.Game.Press(Key.Escape);
        // Waits so that a card coming back, or a window opened by the same Escape, would be
        // noticed.
        await visit.Game.Seconds(3);
        Assert.False(GameWindow.AnyOpen);
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
        Assert.True(QelEventFeed.PopupSeen(QelEventFeed.ById("c")!));
        QelEventFeed.ProbeFeed = null;
    });

    [Fact]
    public void On_a_new_machine_the_card_waits_for_the_sites_first_programme() => Visit.ToTheWorld(async visit =>
    {
        // Sets the site's address and listens on it in one expression. The prefix needs the
        // closing slash, the address itself does without.
        using var site = new HttpListener { Prefixes = { $"{GameSite.Home = $"http://127.0.0.1:{FreePort()}"}/" } };
        site.Start();
        var asked = site.GetContextAsync();
        // With the stored programme deleted and the feed reset, only the site's reply can supply
        // the card.
        File.Delete(Files.DataPath("qel_events.json"));
        QelEventFeed.ResetForProbe();
        // Not awaited, because the reply can only be written once the feed has asked, which may
        // happen during the steps below.
        _ = Answer();
        await visit.ChangeCharacter("Other");
        await visit.Game.Until(static () => QelEventPopup.IsOpen);
        Assert.Equal("Lanterns", QelEventPopup.Instance!.Need<Label>("evp_name").Text);

        async Task Answer()
        {
            // Disposing of the response at the end of the method completes it, so the feed
            // receives the whole programme.
            using var answer = (await asked).Response;
            answer.OutputStream.Write("""{ "events": [{ "id": "a", "name": "Lanterns", "popup": true }] }"""u8);
        }

        static int FreePort()
        {
            // Port 0 lets the system choose a free one. The listener is closed on return so that
            // the site can take the port over.
            using var any = new TcpListener(IPAddress.Loopback, 0);
            any.Start();
            return ((IPEndPoint)any.LocalEndpoint).Port;
        }
    });

    [Fact]
    public void A_swipe_turns_the_card_and_presses_nothing_on_its_way() => Visit.ToTheWorld(async visit =>
    {
        var card = QelEventPopup.Instance!;
        card.Announce([new() { id = "a", name = "First" }, new() { id = "b", name = "Second" }, new() { id = "c", name = "Third" }]);
        await visit.Game.Seconds(0.6);
        // The drag starts on one button and ends on another. Had either been pressed, the card
        // would not still be open and showing the second event.
        await visit.Game.Drag(card.Need("evp_go"), card.Need("evp_later"));
        await visit.Game.Seconds(0.6);
        Assert.Equal((true, "Second"), (QelEventPopup.IsOpen, card.Need<Label>("evp_name").Text));

        // A drag of 200 to the right turns back to the first event.
        var (from, to) = (card.Need("evp_name").PanelArea.Centre, card.Need("evp_name").PanelArea.Centre + new Vector2(200, 0));
        await visit.Game.Drag(card.Root.Panel!.ToScreen(from), card.Root.Panel.ToScreen(to));
        await visit.Game.Seconds(0.6);
        Assert.Equal("First", card.Need<Label>("evp_name").Text);
    });
}
