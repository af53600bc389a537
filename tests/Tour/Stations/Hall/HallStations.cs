/*
 * Takes the hall of characters through its states: the arrival, empty and full halls, the way into
 * the world, the choice of realm and a deletion. HallVisit begins a hall with given souls and
 * realms and then moves pointer and keys; Arrive adds the wait until the hall has landed. The
 * realm's switches and lists are changed between steps to bring about queues, refusals and new
 * faces. The souls below are shared by the stations, which rely on their order.
 */
using Qel;
using Realm;

/// <summary>The hall of characters in all its states, reached with pointer and keys.</summary>
static class HallStations
{
    static readonly Soul ana = new("Ana") { Oddities = new() { ["instanceName"] = "Yard" } };

    /// <summary>
    /// The order counts: six[..2] is Ana and Kesh, six[2] is Mirava, and the longest name stands at
    /// index 3, where A_full_hall arrives from index 1 by two steps. Levels run from 1 to 125.
    /// </summary>
    static readonly Soul[] six =
    [
        ana,
        new("Kesh", 102, "Asura", "Banar", "Man/Guard") { Oddities = new() { ["zoneName"] = "Qel_VudedDungeon" } },
        new("Mirava", 47, "Garuda", "Vuded", "Woman/Traveller"),
        new("Dhrishtadyumnara", 125, "Gandharva", "Abikara", "Man/Elder"),
        new("Oru", 1, "Yaksha", "Banar", "Man/Merchant"),
        new("Sandhya", 99, "Zivu", "Samabat", "Woman/Guard"),
    ];

    [Station(1)]
    static async Task The_veteran_in_the_hall(Tour tour)
    {
        // Welcome is put into the world before the hall begins. No souls are passed, so the
        // character on the first pedestal has to come from there.
        GameServers.OwnRealm!.World.Do(world => world.Inhabit<Welcome>());
        var hall = await HallVisit.Begin(tour, []);
        // Begun without Arrive, which would wait past the intro that this picture is meant to
        // catch.
        await tour.Seconds(2.9);
        await tour.Save("hall-intro");
        await hall.Landed();
        await hall.Hover(hall.Stage.CharacterPedestals()[0]);
        await tour.Seconds(0.7);
        await tour.Save("hall");
        await hall.Pick(0);
        await tour.Seconds(2);
        await tour.Save("hall-focused");
        await hall.Click("quitButton");
        await tour.Save("hall-quit");
    }

    [Station(2)]
    static async Task An_empty_hall(Tour tour)
    {
        var hall = await Arrive(tour, []);
        await hall.Hover(hall.Stage.CreatePedestal!);
        await tour.Save("hall-empty");
    }

    [Station(3)]
    static async Task A_full_hall(Tour tour)
    {
        var hall = await Arrive(tour, six);
        await hall.Hover(hall.Stage.CreatePedestal!);
        await tour.Save("hall-full");
        await hall.Pick(1);
        await tour.Save("hall-greeting");
        // From Kesh at index 1, two steps lead to index 3, the name that tests the width of the
        // label.
        await hall.Click("nextButton");
        await hall.Click("nextButton");
        await tour.Seconds(3);
        await tour.Save("hall-long-name");
    }

    [Station(4)]
    static async Task The_gate_of_the_world(Tour tour)
    {
        var hall = await Arrive(tour, [ana]);
        await hall.Pick(0);
        // Ana is lost to the realm only after she is picked, so the hall still offers her and the
        // refusal comes at the gate.
        hall.Lose("Ana");
        // A minute's delay holds the entering picture still. Setting it to zero lets the queue of
        // 214 show, and emptying the queue lets the attempt go on to its refusal.
        hall.Realm.Switches.Delay = TimeSpan.FromMinutes(1);
        hall.Realm.Switches.Queue = 214;
        await hall.Click("enterButton");
        await tour.Save("hall-entering");
        hall.Realm.Switches.Delay = TimeSpan.Zero;
        await tour.Until(() => hall.Shows("queueCard"));
        await tour.Seconds(0.8);
        await tour.Save("hall-queue");
        hall.Realm.Switches.Queue = 0;
        await tour.Until(() => hall.Shows("worldErrorDetailLabel"));
        await tour.Seconds(0.8);
        await tour.Save("hall-refused");
    }

    [Station(5)]
    static async Task Choosing_a_realm(Tour tour)
    {
        var hall = await Arrive(tour, six[..2],
            new("Naga") { Load = 870, Population = 913 },
            new("Amarasi") { Load = 1200, Population = 1500, Queue = 42 },
            new("Kalpa") { Status = "Maintenance", Load = 0, Population = 0 });
        await hall.Click("realmPill");
        await hall.Click("realmRow_2");
        await tour.Save("hall-realms");
        // Mirava joins before the connection is made, so the hall of the other realm is seen with
        // a different company.
        hall.Add(six[2]);
        await hall.Click("realmsConnectButton");
        await hall.Says("Connected to Naga.");
        await tour.Seconds(0.5);
        await tour.Save("hall-other-realm");

        // The client's list is emptied by hand once the connection has been pictured; the pill
        // then opens on no realms.
        Selvane.SelvaneClient.Instance!.WorldServerMap.Clear();
        Selvane.SelvaneClient.Instance.WorldId = "";
        await hall.Click("realmPill");
        await tour.Save("hall-no-realms");
    }

    [Station(6)]
    static async Task Deleting_a_character(Tour tour)
    {
        var hall = await Arrive(tour, six[..2]);
        await hall.Pick(0);
        await hall.PrepareDeletion("Anna");
        await tour.Save("hall-delete");
        // Replaces "Anna", which does not match, with the right name in small letters; the
        // deletion below goes through, so case does not matter.
        await hall.Write("deleteConfirmField", "ana");
        // Long enough to picture the hold under way, too short to finish it; the 3.1 seconds below
        // start afresh and do.
        await hall.HoldDeletion(1.4);
        await tour.Save("hall-delete-holding");
        // A picture in another size moves the button from under the pointer.
        await hall.LetGo();
        await hall.HoldDeletion(3.1);
        await hall.Says("Ana was deleted.");
        await hall.LetGo();
        await tour.Seconds(1.5);
        await tour.Save("hall-deleted");
    }

    /// <summary>
    /// Returns the hall once it has landed and had 0.7 seconds to settle, ready for the pointer;
    /// with no other realms given, the list is empty.
    /// </summary>
    static async Task<HallVisit> Arrive(Tour tour, Soul[] souls, params WorldListing[] otherRealms)
    {
        var hall = await HallVisit.Begin(tour, souls, otherRealms);
        await hall.Landed();
        await tour.Seconds(0.7);
        return hall;
    }
}
