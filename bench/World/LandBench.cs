using System.Diagnostics;
using Diya.Art;

namespace Bench;

/// <summary>
/// The main world from where it shows most. A view may have 60,000 triangles, and a software renderer has to draw it 30 times a second.
/// </summary>
static class LandBench
{
    static readonly (string Name, float X, float Z, float Heading)[] views =
    [
        ("the gate, towards the temple", 0, -5, 0), ("the street, towards the country", 0, -3, 180), ("the fields, towards the village", 2, -105, 0),
        ("the road to the wood", -35, -116, 235), ("the wood", -108, -148, 225), ("the meadow", 110, -90, 50),
    ];

    [Measures("land")]
    public static void Run()
    {
        Yard.StartEmpty();
        var watch = Stopwatch.StartNew();
        Scenes.LoadNow("Qel_MainWorld");
        Console.WriteLine($"the main world is built in {watch.ElapsedMilliseconds} ms");
        Scenes.FindComponent<Qel.OndaraDayNightCycle>()!.timeOfDay = 21;
        var terrain = Scenes.FindComponent<Landscape>()!.Terrain;
        foreach (var (name, x, z, heading) in views)
        {
            Camera.Main!.Object.SetPlace(new(x, terrain.HeightAt(x, z) + 2.8f, z), Quaternion.FromAngles(10, heading, 0));
            Pace.Measure(name);
        }
        Engine.Stop();
    }
}
