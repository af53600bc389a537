using System.Diagnostics;

namespace Bench;

/// <summary>The halls of a dungeon from where they show most, under the same limits as the land.</summary>
static class DungeonBench
{
    static readonly (string Name, float X, float Z)[] views = [("the gate, through two halls", 0, -4), ("the last hall", 96, 30)];

    [Measures("dungeon")]
    public static void Run()
    {
        Yard.StartEmpty();
        var watch = Stopwatch.StartNew();
        Scenes.LoadNow("Qel_VudedDungeon");
        Console.WriteLine($"the halls are built in {watch.ElapsedMilliseconds} ms");
        foreach (var (name, x, z) in views)
        {
            Camera.Main!.Object.SetPlace(new(x, 2.8f, z), Quaternion.FromAngles(10, 0, 0));
            Pace.Measure(name);
        }
        Engine.Stop();
    }
}
