/*
 * Walks a player through the main world and checks journeys, portals, the wayside urn and the
 * minimap's vein chip. Tests place the player with SetOut or GoTo, start a walk through the
 * wayfinder, the minimap or Qel.Journeys, and then wait on the shared Follower or on a position.
 * Coins and items are read from the realm's ledger and not from the client, so a fee counts only
 * once the realm has taken it. Tests that compare chat or error lines call Listen before the
 * action and read the lines with Lines.
 */
using Qel;
using Selvane;

namespace Tests.Maps;

public class JourneyTests
{
    /// <summary>
    /// Object ids of portal routes. The tests pass them to TakeRoute, build the names of window
    /// rows from them, or send them to the realm directly.
    /// </summary>
    const int MeadowRoute = 17001, PaidRoute = 17002, IslandRoute = 104002, VedidRoute = 17003, HomeRoute = 17005;

    static OndaraPathFollower Follower => Qel.Journeys.Follower!;

    /// <summary>
    /// Single throws when a name is missing or stands twice on the map, so a changed map fails here
    /// and not in a later distance.
    /// </summary>
    static Vector3 Landmark(string name) => Visit.MainWorld.Landmarks.Single(mark => mark.Name == name).Position;
    /// <summary>
    /// Distance over the ground: differences in height don't count.
    /// </summary>
    static float Off(Visit visit, Vector3 place) => (visit.Player.Position - place).Flat.Length;
    /// <summary>
    /// Takes the first argument of each event received, which is the text of the message.
    /// </summary>
    static string[] Lines(Visit visit, string name) => [.. visit.Told(name).Select(arguments => arguments[0]!)];

    /// <summary>
    /// Carries the count out through a captured local, and so relies on InRealm having run the
    /// callback before it returns.
    /// </summary>
    static long Purse(Visit visit)
    {
        long coins = 0;
        visit.InRealm(world => coins = world.Ledger.Count(visit.Guest, "Verida"));
        return coins;
    }

    /// <summary>
    /// Needs the player to stand at a portal or to be on the way to one, since it waits for an
    /// object with the verb "enter" to be the target. The half second lets the window come up
    /// before it is checked.
    /// </summary>
    static async Task OpenPortal(Visit visit)
    {
        await visit.Game.Until(() => InteractWithObject.Instance is { HasTarget: true, Verb: "enter" });
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(0.5);
        Assert.True(QelPortalWindow.IsShowing);
    }

    [Fact]
    public void A_person_is_searched_and_walked_to_and_then_the_minimap_names_the_place_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        // Part of the name in other letter case is enough to find Oren.
        await visit.WalkTo("People", "ORE");
        Assert.False(QelWayfinderWindow.IsOpen);
        await visit.Game.Seconds(0.5);
        // While the walk lasts, the zone label names its goal and the pin is up. After the arrival
        // the label goes back to the village and the pin goes away.
        Assert.Equal("The Smithy", visit.Minimap.Need<Label>("mm_zone").Text);
        Assert.True(visit.Minimap.Need("mm_pin").Displayed);

        await visit.Game.Until(() => !Follower.IsTravelling);
        await visit.Game.Seconds(0.5);
        // The walk ends beside the person and not on the same spot, hence the 2.5 metres.
        Assert.InRange(Off(visit, Visit.MainWorld.People.Single(person => person.Name == "Oren").Position), 0, 2.5f);
        Assert.Equal("Zurorud Village", visit.Minimap.Need<Label>("mm_zone").Text);
        Assert.False(visit.Minimap.Need("mm_pin").Displayed);
    });

    [Fact]
    public void STOP_halts_the_body_far_from_its_next_waypoint() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        await visit.WalkTo("Places", "meadow");
        // One second brings the player under way, so that there is a movement to stop.
        await visit.Game.Seconds(1);
        await visit.OpenWayfinder();
        await visit.Game.Click(visit.Wayfinder.Need("Btn_Clear"));
        await visit.Game.Seconds(0.5);
        // Taken after half a second for the body to come to rest. In the second that follows, a
        // follower still heading for its waypoint would move it much further than 0.1.
        var stoppedAt = visit.Player.Position;
        await visit.Game.Seconds(1);
        Assert.InRange(Off(visit, stoppedAt), 0, 0.1f);
        Assert.False(visit.Wayfinder.Need("Journey").Displayed);
    });

    [Fact]
    public void A_walk_through_the_lotus_arch_is_not_carried_off_by_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Meadow");
        // Lies on the other side of the arch, so the straight way leads through it. If the arch
        // took the walker along, the end would be far from here.
        var beyond = visit.Player.Position + new Vector3(-28, 0, 5.6f);
        Qel.Journeys.WalkTo(beyond);
        await visit.Game.Until(() => !Follower.IsTravelling);
        await visit.Game.Seconds(0.5);
        Assert.InRange(Off(visit, beyond), 0, 3);
    });

    [Fact]
    public void A_long_press_on_the_minimap_walks_and_a_short_one_opens_the_wayfinder() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Meadow");
        var ahead = visit.Player.Position + visit.Player.Orientation * Vector3.Forward * 20;
        // Turns 20 metres into units of the map, with 260 metres drawn over 326 units: about 25.
        // The minus means up, which is ahead, since the minimap turns with the player.
        await visit.HoldOnMinimap(new(0, -20 / 260f * 326));
        Assert.False(QelWayfinderWindow.IsOpen);
        Assert.InRange((Follower.FinalDestination - ahead).Flat.Length, 0, 2);

        // 0.3 seconds is too short for a long press and counts as a tap.
        await visit.HoldOnMinimap(Vector2.Zero, seconds: 0.3);
        Assert.True(QelWayfinderWindow.IsOpen);
    });

    [Fact]
    public void The_way_to_the_island_leads_through_the_portal_and_costs_its_fee() => Visit.ToTheWorld(async visit =>
    {
        // The island route is locked without the level, and the 500 Verida cover its fee of 200.
        await visit.Try("level 50");
        await visit.Try("give Verida 500");
        await visit.SetOut("Market");
        // Starts after the setup commands, so nothing they cause can get into the exact list of
        // lines compared below.
        visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
        var before = Purse(visit);
        await visit.WalkTo("Places", "drowned");
        await visit.Game.Until(() => QelPortalWindow.IsShowing);
        await visit.Game.Seconds(0.5);
        await visit.TakeRoute(IslandRoute);
        // Nobody starts a second walk here: the journey itself must go on from the landing to the
        // landmark.
        await visit.Game.Until(() => Off(visit, Landmark("The Drowned Island")) < 2.5f);

        Assert.Equal(before - 200, Purse(visit));
        // The order matters: the detour is announced at the start, the route is asked for at the
        // portal, and the journey goes on behind it.
        Assert.Equal(
            [
                "No walking route there. Heading to Portal: Village Waygate first, then The Drowned Island.",
                "At Portal: Village Waygate. Take The Drowned Island to continue.",
                "Through the portal. Continuing to your destination.",
            ],
            Lines(visit, EVENTS.CHAT_MSG_SYSTEM));
    });

    [Fact]
    public void Who_was_stopped_on_the_way_to_a_portal_is_not_led_on_behind_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 50");
        await visit.Try("give Verida 500");
        await visit.SetOut("Market");
        visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
        await visit.WalkTo("Places", "drowned");
        await visit.Game.Seconds(1);
        // Must also forget the plan to go on behind the portal, not only halt the walk.
        Qel.Journeys.Stop();
        await visit.StandAt(Visit.MainWorld.Places["Waygate"]);
        await OpenPortal(visit);
        await visit.TakeRoute(IslandRoute);
        // Within 60 metres means the player has landed on the island. The second after it gives a
        // plan that was not dropped time to announce itself.
        await visit.Game.Until(() => Off(visit, Landmark("The Drowned Island")) < 60);
        await visit.Game.Seconds(1);
        // Only the line from the start of the walk may be there: no arrival at the portal and no
        // going on behind it.
        Assert.StartsWith("No walking route there.", Assert.Single(Lines(visit, EVENTS.CHAT_MSG_SYSTEM)));
    });

    [Fact]
    public void An_open_route_is_planned_before_a_cheaper_locked_one_and_a_landing_across_the_water_is_not_reached_yet() =>
        Visit.ToTheWorld(async visit =>
        {
            await visit.SetOut("Market");
            visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
            // Costs 9000 but asks for no level, whereas the island route costs 200 and is locked
            // for this player. The open one must win in spite of its price.
            var ferry = new QelPortal.Route { destName = "Ferry", destMap = "mainworld", fee = 9000, landing = Visit.MainWorld.Places["Island"] };
            QelPortal.All[0].routes.Add(ferry);
            // With so wide a radius, distance alone could pass for having landed. The single line
            // below shows that the planner doesn't believe it is through yet.
            QelJourneyPlanner.Instance!.teleportDetectRadius = 1000;
            Qel.Journeys.WalkTo(Landmark("The Drowned Island"));
            await visit.Game.Frames(5);
            Assert.EndsWith("then Ferry.", Assert.Single(Lines(visit, EVENTS.CHAT_MSG_SYSTEM)));
        });

    [Fact]
    public void A_place_without_any_way_is_told_and_leaves_no_pin() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
        await visit.WalkTo("Places", "ledge");
        await visit.Game.Frames(3);
        // The refusal names the distance, and it is the only line: no portal is suggested.
        Assert.StartsWith("No route to that destination (94 m away)", Assert.Single(Lines(visit, EVENTS.CHAT_MSG_SYSTEM)));
        Assert.False(OndaraMapSelvaneBridge.HasDestination);
    });

    [Fact]
    public void A_locked_route_offers_nothing_and_an_empty_purse_is_told() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Waygate");
        // Takes exactly what is there, so the purse is at zero whatever a guest starts with.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Verida", world.Ledger.Count(visit.Guest, "Verida")).Close());
        await OpenPortal(visit);
        var window = QelPortalWindow.Instance!;
        // The island route is the locked one, because this player was not given level 50.
        Assert.Equal("3 OF 4 OPEN", window.Need<Label>("portal_count").Text);
        // A click on the locked row must leave the window open and start nothing.
        await visit.Game.Click(window.Need($"portal_route_{IslandRoute}"));
        Assert.True(QelPortalWindow.IsShowing);

        // An empty purse doesn't lock a route. It can be chosen, and the refusal comes afterwards.
        await visit.TakeRoute(PaidRoute);
        // Looks through the labels of all panels, so the test doesn't depend on where the message
        // is shown.
        await visit.Game.Until(() => Panel.TopDown.SelectMany(panel => panel.Root.FindAll<Label>())
            .Any(label => label.Text == "Not enough Verida for this portal."));
        Assert.InRange(Off(visit, Visit.MainWorld.Places["Waygate"]), 0, 1);
    });

    [Fact]
    public void The_realm_checks_level_and_distance_itself() => Visit.ToTheWorld(async visit =>
    {
        // With enough coins a refusal can't be due to the fee. At the Waygate the level is too low
        // for the island, and at the Temple the portal is too far away.
        await visit.Try("give Verida 500");
        foreach (var (place, route) in new[] { ("Waygate", IslandRoute), ("Temple", MeadowRoute) })
        {
            await visit.GoTo("Qel_MainWorld", place);
            var before = Purse(visit);
            // Sends the route without the window, so only the realm's own checks can stop it.
            QelPortal.All[0].Go(new() { objectId = route });
            // The realm's answer has to be in, or an unchanged position and purse would prove
            // nothing.
            await visit.Answered();
            await visit.Game.Frames(2);
            Assert.InRange(Off(visit, Visit.MainWorld.Places[place]), 0, 1);
            Assert.Equal(before, Purse(visit));
        }
    });

    [Fact]
    public void A_portal_leads_to_the_battlefield_and_another_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 500");
        await visit.SetOut("Waygate");
        await OpenPortal(visit);
        await visit.TakeRoute(VedidRoute);
        // The scene's name changes before the world can be played, so the ready flag and the
        // minimap are awaited too.
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_Vedid" && GameWindow.IsWorldReady && QelMinimap.Shown);
        Assert.InRange(Vector3.Distance(visit.Player.Position, MapDescription.Of("Qel_Vedid")!.Places["Gate"]), 0, 0.5f);

        // The battlefield has just one portal, and Single holds the test to that. OpenPortal then
        // waits until the walk has brought it into reach.
        Qel.Journeys.WalkTo(QelPortal.All.Single().Object.Position);
        await OpenPortal(visit);
        await visit.TakeRoute(HomeRoute);
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_MainWorld" && GameWindow.IsWorldReady);
        Assert.InRange(Off(visit, Visit.MainWorld.Places["Waygate"]), 0, 1);
        // The walk to the portal had set a destination, which must not outlive the change of map.
        Assert.False(OndaraMapSelvaneBridge.HasDestination);
    });

    /// <summary>Nor after a dodge there.</summary>
    [Theory]
    [InlineData(MeadowRoute, "Meadow")]
    [InlineData(PaidRoute, "Red Earth")]
    [InlineData(IslandRoute, "Island")]
    public void Nobody_who_walked_to_a_portal_runs_back_from_its_other_end(int route, string place) => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 500");
        await visit.Try("level 50");
        await visit.SetOut("Gate");
        // Finds the portal by its route, since the three routes need not belong to the same one.
        Qel.Journeys.WalkTo(QelPortal.All.First(portal => portal.routes.Exists(way => way.objectId == route)).Object.Position);
        // Both have to be over: the follower's path and the journey's hold on the feet. Only then
        // is it certain that a later movement is a new one.
        await visit.Game.Until(() => !Follower.IsTravelling && !Feet.AreLedBy(Leader.Journey), seconds: 60);
        await OpenPortal(visit);
        await visit.TakeRoute(route);
        await visit.Game.Until(() => Off(visit, Visit.MainWorld.Places[place]) < 1);
        // Time for a leftover journey to pull the player back towards the portal.
        await visit.Game.Seconds(2);
        Assert.InRange(Off(visit, Visit.MainWorld.Places[place]), 0, 1);
        // A dodge moves the body on purpose, so the place is measured anew one second later. From
        // there on the player must stand still.
        NetworkAPI.SendRequest("combat.DODGE");
        await visit.Game.Seconds(1);
        var stands = visit.Player.Position;
        await visit.Game.Seconds(2);
        Assert.InRange(Off(visit, stands), 0, 0.2f);
    });

    [Theory]
    [InlineData("canvas")]
    [InlineData("documents")]
    public void Portals_lead_on_in_the_older_windows_as_well(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Waygate");
        // Stands beside the portal so that the context sensor picks it up. These windows open it
        // by holding T, not by pressing F.
        await visit.StandAt(QelPortal.All[0].Object.Position + Vector3.Right * 2);
        await visit.Game.Until(() => Scenes.FindComponent<ContextSensor>()!.Focused?.Get<QelPortal>() is not null);
        await visit.Game.Hold(Key.T, 0.5);
        await visit.Game.Until(() => QelPortalWindow.IsShowing);
        await visit.TakeRoute(MeadowRoute);
        await visit.Game.Until(() => Off(visit, Visit.MainWorld.Places["Meadow"]) < 1);
    }, new() { Ui = ui });

    [Fact]
    public void Walking_away_closes_the_portal_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Waygate");
        await OpenPortal(visit);
        Qel.Journeys.WalkTo(Visit.MainWorld.Places["Ring"]);
        await visit.Game.Until(() => !QelPortalWindow.IsShowing);
        // The window closes once the player is about 16 metres off. The extra 1.5 allow for the
        // distance covered until the test notices.
        Assert.InRange(QelPortal.All[0].DistanceTo(visit.Player.Position), 16, 17.5f);
    });

    [Fact]
    public void The_urn_gives_once() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        await visit.WalkTo("Places", "urn");
        await visit.Game.Until(() => !Follower.IsTravelling);
        Assert.Equal(("use", "Wayside Urn"), (InteractWithObject.Instance!.Verb, InteractWithObject.Instance.TargetName));
        // Counts are taken before each press. They read 0, 3, 3 from the start: the first press
        // gave three and the second nothing.
        var counts = new List<long>();
        for (var use = 0; use < 3; use++)
        {
            visit.InRealm(world => counts.Add(world.Ledger.Count(visit.Guest, "Small Amrita")));
            await visit.Game.Press(Key.F);
            await visit.Answered();
            await visit.Game.Seconds(0.7);
        }
        Assert.Equal([0, 3, 3], counts.Select(count => count - counts[0]));
    });

    [Fact]
    public void The_urn_is_not_asked_from_afar_nor_by_one_who_casts() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        var urn = Scenes.FindComponent<QelRarirToken>()!;
        // Too far away with the radius as it is, which gives the first of the two messages.
        urn.Use();
        // Widened so that distance no longer stops the second try and the check for casting is
        // reached.
        urn.radius = 10;
        await visit.Change(visit.Player, ("combat.casting", true));
        // The client refuses by its own copy of the property, so the change has to arrive before
        // the urn is used again.
        await visit.Game.Until(() => visit.Player.CheckBooleanProperty("combat.casting"));
        urn.Use();
        await visit.Game.Frames(2);
        Assert.Equal(
            ["Stand next to the Rarir Agua.", "You cannot perform that action while casting."], Lines(visit, EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void The_chip_walks_to_the_nearest_vein_on_this_floor_and_stops_when_it_goes_dark() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Meadow");
        var here = visit.Player.Position;
        var chip = visit.Minimap.Need("mm_vein");
        // The herb is only 6 metres off over the ground but 7 higher, so it belongs to another
        // floor. That leaves the confluence at 30 and the ore at 35, which are the "2 nearby".
        var orchard = Orchard.Plant(
            new(1, here + new Vector3(6, 7, 0), VeinKind.Herb),
            new(2, here + new Vector3(30, 0, 0), VeinKind.Ore, VeinVariant.Confluence) { Family = new("Iron", "?"), SecondFamily = new("Jade", "") },
            new(3, here + new Vector3(0, 0, 35), VeinKind.Ore));
        await visit.Game.Seconds(0.3);
        Assert.Equal("NEAREST VEIN · CONFLUENCE", chip.Need<Label>("head").Text);
        Assert.Equal("Iron and Jade · 30\u00A0m · 2 nearby", chip.Need<Label>("line").Text);

        await visit.Game.Click(chip);
        await visit.Game.Seconds(0.3);
        Assert.Equal((true, "STOP"), (Follower.IsTravelling, chip.Need<Label>("verb").Text));

        // Another journey is the player's own: the chip neither claims nor ends it. The pin is gone with the walk to the vein.
        Qel.Journeys.WalkToClick(here + new Vector3(-20, 0, 0), routed: true);
        await visit.Game.Seconds(0.5);
        // The first journey was replaced, so the chip offers GO again although the player is still
        // walking.
        Assert.Equal((true, "GO", false), (Follower.IsTravelling, chip.Need<Label>("verb").Text, OndaraMapSelvaneBridge.HasDestination));
        await visit.Game.Click(chip);
        await visit.Game.Seconds(0.3);
        Assert.Equal("STOP", chip.Need<Label>("verb").Text);

        // Index 1 is the confluence the player is walking to. Without a pickaxe the other ore is
        // no goal either, and the herb is on another floor.
        orchard.Veins.RemoveAt(1);
        orchard.HasPickaxe = false;
        await visit.Game.Seconds(0.3);
        // The walk must have ended by itself, and asking for a new one must find nothing.
        Assert.False(Follower.IsTravelling || QelMinimap.WalkToNearestVein());
        // With no vein to walk to, a click opens the herbs page instead.
        await visit.Game.Click(chip);
        Assert.Equal("herbs", orchard.OpenedPage);
    });
}
