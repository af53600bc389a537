/*
 * Takes pictures of the arena window through a match on the realm, and then on messages made up
 * here for boards that such a match does not give. The first station waits for what the window
 * says or for its closing, since the queue and the match set the pace. The second has each message
 * heard by the client and pictures the result.
 */
using Qel;

static class ArenaStations
{
    [Station]
    static async Task From_the_queue_to_the_verdict(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 30", "give Verida 12500");
        await visit.GatherParty("Ana");
        await tour.Seconds(5);
        await visit.OpenByMenu("mnu_arena");
        await Press("ar_c_9003");
        await tour.Save("arena/closed");
        await Press("ar_c_9002");
        await Press("ar_how_hd");
        await tour.Save("arena/list");
        await Press("ar_go");
        await tour.Save("arena/alone-or-together");
        await Press("ar_ask_party");
        await tour.Seconds(2);
        await tour.Save("arena/in-queue");
        await tour.Until(() => Visit.Begins(visit.ArenaText("ar_qstate"), "MATCH FOUND"));
        await tour.Save("arena/match-found");
        // The window closes without a press from here, so it has to be opened again for the
        // picture of the live match.
        await tour.Until(() => !QelArenaWindow.IsOpen);
        await visit.OpenByMenu("mnu_arena");
        await visit.FellTheFighter();
        await tour.Save("arena/live");
        await Press("ar_leave");
        await visit.FellTheFighter();
        await visit.FellTheFighter();
        await tour.Until(() => QelArenaWindow.IsOpen);
        await tour.Seconds(0.6);
        await tour.Save("arena/victory");

        Task Press(string name) => visit.Press(visit.Arenas.Need(name));
    }

    [Station]
    static async Task Boards_that_the_realm_does_not_make(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await tour.Until(() => GameWindow.IsWorldReady);
        QelArenaWindow.Open();
        await visit.Painted();
        await Show("arena/no-arenas", "Arena_List", new() { ["numArena"] = 0 });
        await Show("arena/no-match", "arena_end", []);
        // The arena_end that follows carries no values, so the sides and their scores have to be
        // there from this setup.
        await visit.Hear("arena_setup", ArenaBoards.Of(("Red Lamps", 3, ["Vritra", "Surasa", "Tarak"]), ("Blue Lamps", 1, ["Ann", "Ana", "Devi"])));
        await Show("arena/defeat", "arena_end", []);
        // Two sides lead with 2 each, which makes the draw; the third has 0.
        await visit.Hear("arena_setup", ArenaBoards.Of(("Dawn", 2, ["Ann"]), ("Noon", 2, ["Belan"]), ("Dusk", 0, ["Hira"])));
        await Show("arena/draw", "arena_end", []);

        async Task Show(string picture, string subtype, Realm.Properties values)
        {
            await visit.Hear(subtype, values);
            await tour.Seconds(0.6);
            await tour.Save(picture);
        }
    }
}
