/*
 * Takes pictures of an arena match from the list to its end, of the events running in the world,
 * and of the way out of a dungeon. Each station enters the world for itself and shares nothing
 * with the others.
 */
using Selvane;

static class CanvasArenaStations
{
    [Station(26, Ui = "canvas")]
    static async Task The_canvas_arenas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        visit.ClearTheRing();
        await visit.Arrange("level 15");
        await tour.Press(Key.H);
        await visit.Painted();
        await tour.Save("canvas-arena");
        var list = Scenes.FindComponent<CanvasArenaList>()!;
        // The last entry is chosen and then the first, so the solo queue is joined with entry 0
        // selected.
        await tour.Click(list.Entries[^1]);
        await tour.Click(list.Entries[0]);
        await tour.Click(list.joinSoloButton);
        await visit.Painted();
        await tour.Save("canvas-arena-queued");

        await tour.Until(() => Arena.Instance!.InArena);
        await tour.Seconds(2);
        await tour.Press(Key.H);
        await tour.Seconds(0.5);
        await tour.Save("canvas-arena-score");
        while (Arena.Instance!.InArena) await visit.FellTheFighter();
        // Reached only when InArena has turned false, however many times the fighter had to be
        // felled.
        await tour.Seconds(0.5);
        await tour.Save("canvas-arena-over");
    }

    [Station(27, Ui = "canvas")]
    static async Task What_goes_on_everywhere_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld");
        await visit.RunEvents(3);
        await tour.PointAt(Scenes.FindComponent<CanvasGlobalEventEntry>()!);
        await tour.Seconds(1);
        await tour.Save("canvas-events");
    }

    [Station(28, Ui = "canvas")]
    static async Task Leaving_a_dungeon_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        visit.InRealm(world => world.Try(visit.Guest, "run halls vuded"));
        // The scene's name can change before its canvas is ready, so an active button is required
        // too. A missing canvas or button counts as not yet, and the click below can then rely on
        // both.
        await tour.Until(() => Scenes.Active.Name == "Qel_VudedDungeon" && Scenes.Find("Canvas")?.FindFirst("Way out") is { Active: true });
        await tour.Seconds(2);
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("Way out")!.Box!);
        await tour.Seconds(0.5);
        await tour.Save("canvas-dungeon-exit");
    }
}
