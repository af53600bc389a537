/*
 * Shows the canvas game menu with its settings and logout, and then the messages, counters and
 * achievements that the canvas displays by itself. The second station raises client events
 * directly, so that no fight or harvest has to be played.
 */
using Selvane;

static class CanvasMenuStations
{
    [Station(32, Ui = "canvas")]
    static async Task The_canvas_menu_and_its_settings(Tour tour)
    {
        await tour.EnterWorld();
        await tour.Press(Key.Escape);
        await tour.Seconds(0.3);
        await tour.Save("canvas-menu");
        await tour.Click(Find<CanvasGameMenu>().Object.FindFirst("Settings button")!.Box!);
        await tour.Seconds(0.3);
        await tour.Save("canvas-menu-settings");
        // Two presses lead back from the settings, since the logout button is looked for in the
        // game menu itself.
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);
        await tour.Click(Find<CanvasGameMenu>().Object.FindFirst("Logout button")!.Box!);
        await tour.Seconds(1.5);
        await tour.Save("canvas-logout");
    }

    [Station(34, Ui = "canvas")]
    static async Task What_the_canvas_tells_of_itself(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Moon Iron Ore 3");
        SelvaneSettings.Instance!.GetVideoSettings().fps = true;
        Device.Battery = 0.84f;
        foreach (var news in (string[])["The lamps of the harbour are lit", "A market opens at the gate",
            "Ana has joined Lotus", "The ferry leaves at dusk"])
            SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, news);
        // The template id comes from the ore given above, so Arrange must run first. Id and count
        // both travel as text.
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_EVENT, "ItemHarvested", $"{visit.Carried("Moon Iron Ore").templateId}", "3");
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT_SPECIAL, "The Drowned King wakes");
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
        await tour.Seconds(1.2);
        await tour.Save("canvas-messages");
        await visit.PressTool("AchievementsPanel");
        // The search can also return rows that are not active, and those cannot be clicked, hence
        // the filter.
        await tour.Click(Scenes.FindComponents<CanvasAchievementSlot>().First(static row => row.IsActive).Name);
        await tour.Seconds(0.5);
        await tour.Save("canvas-achievements");
    }
}
