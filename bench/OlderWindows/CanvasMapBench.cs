using Selvane;

namespace Bench;

/// <summary>The canvas's map in the village: the radar that follows the player, and the map of the whole place.</summary>
static class CanvasMapBench
{
    [Measures("canvas-map")]
    public static void Run()
    {
        Yard.StartEmpty();
        Yard.Enter("Qel_MainWorld");
        for (var i = 0; i < 100; i++) Engine.Frame();
        var map = Resources.Load<Template>("canvas/interface")!.Make().GetInChildren<OndaraMinimap>(inactive: true)!;
        map.Object.Active = false;
        Pace.Measure("the village with the canvas, but no map");
        map.Object.Active = true;
        Pace.Measure("with the radar");
        map.ToggleFullMap();
        for (var i = 0; i < 60; i++) Engine.Frame();
        Pace.Measure("with the full map");
        Engine.Stop();
    }
}
