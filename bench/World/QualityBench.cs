using Diya.Art;
using Selvane;

namespace Bench;

/// <summary>
/// The causeway as the machine shows it unasked, and then what shadows and effects add to the wood. That picture is so small that mostly
/// what the processor does counts: a graphics processor would fill larger ones at its leisure.
/// </summary>
static class QualityBench
{
    [Measures("quality")]
    public static void Run()
    {
        Log.Output = null;
        Begin(Yard.Options, "Yard");
        Pace.Measure("the causeway as it comes", rounds: 6);
        Engine.Stop();

        Begin(Yard.Options with { DrawsInFull = true, Width = 160, Height = 90 }, "Qel_MainWorld");
        Scenes.FindComponent<Qel.OndaraDayNightCycle>()!.timeOfDay = 9;
        Camera.Main!.Object.SetPlace(new(-108, Scenes.FindComponent<Landscape>()!.Terrain.HeightAt(-108, -148) + 2.8f, -148),
            Quaternion.FromAngles(10, 225, 0));
        foreach (var level in Resources.Load<GeneralSettings>("Settings/GeneralSettings")!._defaultQualitySettings)
        {
            level.Apply();
            Quality.ShadowResolution = 256;
            Quality.Samples = 1;
            Pace.Measure($"the wood in a tiny picture, {level.name}", rounds: 3);
        }
        Engine.Stop();
    }

    static void Begin(EngineOptions options, string scene)
    {
        Engine.Start(options with { FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        Scenes.LoadNow(scene);
    }
}
