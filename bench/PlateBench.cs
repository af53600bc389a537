using Qel;
using Selvane;

namespace Bench;

/// <summary>The names over a hundred bodies. With the bodies' drivers they may take 2 ms of a frame, and allocate nothing while nothing changes.</summary>
static class PlateBench
{
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(YardBench.options with { FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        MobBench.EnterYard();
        if (SelvaneSettings.Instance is null) new SceneObject("Settings").Add<SelvaneSettings>();
        MobBench.Fill();
        YardBench.Measure("100 bodies with plates");
        if (Scenes.FindComponents<WorldText>().Count(label => label.IsVisible) < 50) throw new InvalidOperationException("The plates do not show.");

        // What is left when the camera sees nothing is the game's own work.
        Camera.Main!.Mask = 0;
        YardBench.Measure("the same undrawn");
        foreach (var plate in Scenes.FindComponents<SelvaneMobName>()) plate.Enabled = false;
        YardBench.Measure("without plates");
        foreach (var driver in Scenes.FindComponents<SelvaneClipMixerDriver>()) driver.Enabled = false;
        YardBench.Measure("without drivers as well");
        Engine.Stop();
    }
}
