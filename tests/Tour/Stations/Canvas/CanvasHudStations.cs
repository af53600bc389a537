/*
 * Pictures the smaller canvas pieces: timer, messages and mail sign, the tool bar with the
 * rankings, and a layout that answers to the player's level. The first station sends its events
 * straight to SelvaneEventSystem, so no timer, fight or mail has to come about in play. The second
 * uses clicks and keys, and the third sets the level property itself.
 */
using Selvane;

static class CanvasHudStations
{
    [Station(30, Ui = "canvas")]
    static async Task The_small_pieces_of_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("karma 10");
        SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, "126");
        SelvaneEventSystem.DispatchEvent(EVENTS.REGION_MESSAGE, "Mire Shore");
        SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, "Ana has slain Belan");
        SelvaneEventSystem.DispatchEvent(EVENTS.NEW_MAIL, "");
        await tour.Seconds(0.5f);
        await tour.Save("canvas-hud-pieces");
    }

    [Station(31, Ui = "canvas")]
    static async Task The_canvas_rankings(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await tour.Click(Find<CanvasToolBarMenu>().Object.FindFirst("Other windows")!.Box!);
        await tour.Save("canvas-tool-bar");
        await tour.Press(Key.Escape);
        await visit.PressTool("RankingsPanel");
        // Index 1 is the second entry of the menu.
        await tour.Click(Find<CanvasRanking>().menuGrid.GetAllInChildren<CanvasRankingMenuSlot>()[1]);
        await visit.Painted();
        await tour.Save("canvas-rankings");
    }

    [Station(Ui = "canvas")]
    static async Task A_canvas_piece_that_takes_a_level(Tour tour)
    {
        var visit = await tour.EnterWorld();
        CanvasKitStations.Make("canvas-gate");
        // One canvas serves both passes, so the second picture shows it answering the change from
        // 29 to 30.
        foreach (var level in (int[])[29, 30])
        {
            await visit.SetOwn(("level", level));
            await tour.Seconds(0.3);
            await tour.Save($"canvas-level-{level}");
        }
    }
}
