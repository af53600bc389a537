/*
 * Plays through the awakening of chakras and the raising of foundations, and saves the states in
 * between, refusals and waiting included. Most stations begin with Grown, which enters the world,
 * runs set-up commands in order and lets celebrations end before a window is used. Some then act
 * behind the window's back, on the realm or on the client's data, to reach states that clicking
 * alone would not give. The fixed waits between pictures choose moments of running animations.
 */
using Qel;
using static Tests.Visit;

/// <summary>The chakra window with both its pages.</summary>
static class ChakraStations
{
    [Station]
    static async Task Two_chakras_are_awakened(Tour tour)
    {
        var visit = await Grown(tour, "level 12", "god Vishnu");
        await tour.Click(visit.Hud.Need("hud_seal"));
        await tour.Seconds(1.5);
        await tour.Save("chakra-at-rest");

        // One chakra is staged by pressing plus three times and the other by typing, so both ways
        // of entering levels are used before one awakening.
        for (var press = 0; press < 3; press++) await visit.ClickInSanctum("plus", visit.ChakraCard(Muscle));
        await visit.TypeLevels(Heart, "5");
        await visit.ClickInSanctum("info", visit.ChakraCard(Heart));
        await tour.Seconds(1);
        await tour.Save("chakra-staged");

        await visit.ClickInSanctum("Btn_Awaken");
        await tour.Seconds(0.6);
        await tour.Save("chakra-question");
        await tour.Click(visit.Above("ov_cnf_yes"));
        // The waits add up to pictures about 0.15, 0.45 and 0.85 seconds after the confirmation.
        // Changing one of them moves all later pictures to another part of the animation.
        await tour.Seconds(0.15);
        await tour.Save("chakra-surge");
        await tour.Seconds(0.3);
        await tour.Save("chakra-beams");
        await tour.Seconds(0.4);
        await tour.Save("chakra-numbers-fade");
        await visit.AwakeningIsOver();
        await tour.Seconds(1);
        await tour.Save("chakra-awakened");
        await tour.Press(Key.Escape);
        await tour.Seconds(1);
        await tour.Save("chakra-back-in-the-world");
    }

    [Station]
    static async Task A_woman_with_a_full_chakra_is_refused(Tour tour)
    {
        // Switched on before the world is entered, so the whole visit runs with it.
        CalmMotion.IsOn = true;
        var visit = await Grown(tour, new Arrival { Wishes = { ["prefab"] = "Characters/Deva/Woman/Traveller" } }, "level 120", "chakras shut");
        // Grants the skill inside the realm, without a request from the client. The station relies
        // on the book having an entry named Mental.
        visit.InRealm(world => world.Get<Realm.Skills>().Grant(visit.Guest, world.Book.Find("skills", "Mental")!, 400));
        await visit.OpenSanctum();
        foreach (var chakra in (int[])[Muscle, Nerve, Heart]) await visit.TypeLevels(chakra, "120");
        visit.Sanctum.Need<ScrollView>("AttrList").Offset = new(0, 700);
        await tour.Seconds(1.5);
        await tour.Save("chakra-full-calm");

        // The levels typed above are cleared first, so the attempt that follows is made with 4 on
        // Nerve alone.
        await visit.ClickInSanctum("Btn_Clear");
        await visit.TypeLevels(Nerve, "4");
        await visit.Awaken();
        await visit.AwakeningIsOver();
        await tour.Save("chakra-refused");
    }

    [Station]
    static async Task A_foundation_is_raised_until_its_material_is_short(Tour tour)
    {
        var visit = await Grown(tour, "level 30", "kit foundations", "foundation Chest 50", "foundation Helmet 9", "foundation Belt 21");
        await visit.OpenFoundations();
        // Four raises lead to the first picture and a fifth to the one where material is short.
        // These counts depend on what the foundations kit hands out, so the two must be changed
        // together.
        for (var level = 0; level < 4; level++) await visit.RaiseFoundation();
        await tour.Seconds(1.5);
        await tour.Save("foundation-next-level");

        await visit.RaiseFoundation();
        await tour.Click(visit.Sanctum.Need("fd_satchel").Children[1]);
        await tour.Seconds(0.5);
        await tour.Save("foundation-short-card");
        await tour.Press(Key.Escape);
        await visit.ClickInSanctum("fd_source");
        await tour.Save("foundation-sources");
        await visit.ClickInSanctum("fd_sources_close");

        // Chest was set to 50 and Belt to 21 at the start. With the player at level 30 these give
        // the finished foundation and the one held back by a level.
        await visit.ClickInSanctum("fd_Chest");
        await tour.Seconds(0.5);
        await tour.Save("foundation-complete");
        await visit.ClickInSanctum("fd_Belt");
        await tour.Seconds(0.5);
        await tour.Save("foundation-behind-a-level");
    }

    [Station]
    static async Task The_foundations_wait_for_the_server(Tour tour)
    {
        var visit = await Grown(tour, new Arrival { Wishes = { ["prefab"] = "Characters/Deva/Woman/Traveller" } });
        await visit.OpenSanctum();
        var switches = GameServers.OwnRealm!.Switches;
        // The realm is silenced before the tab is opened, so the page can be caught waiting. Once
        // it speaks again the information is requested anew, and Answered holds the station until
        // the reply.
        switches.Silent = true;
        await visit.ClickInSanctum("Tab_Foundation");
        await tour.Seconds(0.7);
        await tour.Save("foundation-awaiting");
        switches.Silent = false;
        QelFoundationClient.RequestInfo();
        await visit.Answered();

        await ClaimThatItCanBeRaised();
        await visit.RaiseFoundation();
        await tour.Save("foundation-refused");

        // This time the realm is silenced between the claim and the click, so the raise stays
        // unanswered and the picture shows it under way.
        await ClaimThatItCanBeRaised();
        switches.Silent = true;
        await visit.ClickInSanctum("fd_upgrade");
        await tour.Save("foundation-raising");

        Task ClaimThatItCanBeRaised()
        {
            // Tells just the client that a raise is possible and leaves the realm's own data
            // alone. That difference lets the window send a request which the realm then refuses.
            // Two frames are left for the page to redraw.
            QelFoundationClient.DebugInfo(new() { ["s1_ok"] = true });
            return tour.Frames(2);
        }
    }

    [Station]
    static async Task The_vignette_lies_over_the_town(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld", "Market");
        QelFocusVignette.Show(true, 1);
        await tour.Seconds(0.5);
        await tour.Save("chakra-vignette");
    }

    static Task<Visit> Grown(Tour tour, params string[] tries) => Grown(tour, new Arrival(), tries);

    static async Task<Visit> Grown(Tour tour, Arrival arrival, params string[] tries)
    {
        var visit = await tour.EnterWorld(arrival);
        foreach (var line in tries) await visit.Try(line);
        // The half second gives a celebration set off by the commands, such as a new level, time
        // to begin. Without it the next wait could pass at once and the celebration would cover
        // the pictures.
        await tour.Seconds(0.5);
        await tour.Until(() => !QelOverlay.IsCelebrating);
        return visit;
    }
}
