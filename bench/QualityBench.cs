using Selvane;

namespace Bench;

/// <summary>The causeway by night: as the machine shows it unasked, then at each quality level as if there were a graphics processor.</summary>
static class QualityBench
{
    public static void Run()
    {
        Log.Output = null;
        Measure("as it comes", null);
        for (var level = 0; level < Quality.Levels.Count; level++) Measure(Quality.Levels[level], level);
    }

    static void Measure(string name, int? level)
    {
        Engine.Start(YardBench.options with
        {
            FirstScene = null,
            DrawsInFull = level is not null,
            DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName,
        });
        Scenes.LoadNow("Yard");
        if (level is { } chosen) Resources.Load<GeneralSettings>("Settings/GeneralSettings")!._defaultQualitySettings[chosen].Apply();
        YardBench.Measure($"the yard, {name}", rounds: 4);
        Engine.Stop();
    }
}
