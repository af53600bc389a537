using Qel;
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
        await tour.Click(Scenes.FindComponents<OndaraMapRow>().ElementAt(5));
        await tour.Seconds(1);
        await tour.Save("canvas-map-pinned");
        await tour.Click(Scenes.FindComponent<OndaraMandalaPanel>()!.Object.FindFirst("go")!.Box!);
        await tour.Seconds(2);
        await tour.Save("canvas-map-journey");
    }
}
