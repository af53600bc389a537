/*
 * Takes the player through the canvas radar, map and portal windows, and saves a picture after
 * each step. Both stations enter an inhabited world of their own, so neither relies on the other.
 * Fixed pauses give the windows time to draw.
 */
using Selvane;

static class CanvasMapStations
{
    [Station(45, Ui = "canvas")]
    static async Task The_canvas_map(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.GoTo("Qel_MainWorld");
        await tour.Seconds(1);
        await tour.Save("canvas-radar");
        await tour.Press(Key.M);
        await tour.Seconds(3);
        await tour.Save("canvas-map");
        // Counted from zero, this is the sixth row; with fewer rows ElementAt throws and the
        // station fails.
        await tour.Click(Scenes.FindComponents<OndaraMapRow>().ElementAt(5));
        await tour.Seconds(1);
        await tour.Save("canvas-map-pinned");
        await tour.Click(Scenes.FindComponent<OndaraMandalaPanel>()!.Object.FindFirst("go")!.Box!);
        await tour.Seconds(2);
        await tour.Save("canvas-map-journey");
    }

    [Station(46, Ui = "canvas")]
    static async Task Travel_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.PressTool("PortalPanel");
        await tour.Click(Scenes.FindComponents<CanvasPortalButton>().ElementAt(2));
        await visit.Painted();
        await tour.Save("canvas-portals");
        await tour.Click(Scenes.FindComponent<CanvasPortalPanel>()!.enterButton!);
        await tour.Seconds(0.6);
        await tour.Save("canvas-portals-question");
        await visit.Decline();

        // The portal window is hidden first, so that Escape is free to lead to the button clicked
        // next.
        Scenes.FindComponent<CanvasPortalPanel>()!.Get<CanvasListWindow>()!.Hide();
        await tour.Press(Key.Escape);
        await tour.Click(Scenes.FindComponent<CanvasUnstuckButton>()!);
        await tour.Seconds(2);
        await tour.Press(Key.Escape);
        await tour.Seconds(0.5);
        await tour.Save("canvas-unstuck");
    }
}
