using Selvane;

static class CanvasMenuStations
{
    static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;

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
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);
        await tour.Click(Find<CanvasGameMenu>().Object.FindFirst("Logout button")!.Box!);
        await tour.Seconds(1.5);
        await tour.Save("canvas-logout");
    }
}
