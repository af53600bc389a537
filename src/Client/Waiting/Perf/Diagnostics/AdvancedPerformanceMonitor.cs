/*
 * Measures frame times in OnFrame and draws them with memory and object figures as coloured lines.
 * Two measures run side by side: a smoothed step, updated each frame, and a rate averaged over
 * updateInterval. Both go on while the display is hidden, whereas Count, which walks the whole
 * scene, runs only while it is shown and at most every two seconds.
 */
namespace Selvane;

/// <summary>Writes onto the screen how fast the game runs, what it holds in memory, and of which components there are most.</summary>
public sealed class AdvancedPerformanceMonitor : Component
{
    const float Megabyte = 1 << 20, SecondsBetweenCounts = 2;
    const int Listed = 20;
    const string Good = "green", Fair = "#FFEB04", Poor = "red", Plain = "white", Caption = "cyan";

    public bool showMonitor = true, trackScripts = true;
    public Key toggleKey = Key.F1;
    /// <summary>In seconds.</summary>
    public float updateInterval = 0.5f;

    (string Name, int Count)[] most = [];
    double nextCount, gathered;
    float smoothed, rate;
    int frames, objects;

    protected override void OnFrame()
    {
        if (Input.WasPressed(toggleKey)) showMonitor = !showMonitor;
        // Moves a tenth of the way to the newest step: from 0.016 s, a frame of 0.026 s gives
        // 0.017 s. It starts at 0 and needs some frames to climb.
        smoothed += (Clock.UnscaledStep - smoothed) * 0.1f;
        gathered += Clock.UnscaledStep;
        frames += 1;
        if (gathered > updateInterval)
        {
            // For example, 31 frames in 0.51 s make 60.8 a second.
            rate = (float)(frames / gathered);
            gathered = 0;
            frames = 0;
        }
        if (!showMonitor) return;
        if (Clock.Time >= nextCount) Count();
        Draw();
    }

    void Count()
    {
        nextCount = Clock.Time + SecondsBetweenCounts;
        // Counted before the check below, so the total stays current even when trackScripts is
        // off.
        objects = Scenes.Everything.Count();
        if (!trackScripts) return;
        most = [.. Scenes.FindComponents<Component>().CountBy(static component => component.GetType().Name)
            .OrderByDescending(static kind => kind.Value).Take(Listed).Select(static kind => (kind.Key, kind.Value))];
    }

    void Draw()
    {
        using var area = Sketch.Area(new(5, 5, 500, Screen.Height - 10));
        // The colour goes by the unrounded rate: 59.96 reads as 60.0 but is still yellow.
        Write(rate >= 60 ? Good : rate >= 30 ? Fair : Poor, $"FPS: {rate:F1} ({smoothed * 1000:F1}ms)");
        Write(Caption, $"Memory (Managed): {GC.GetTotalMemory(false) / Megabyte:F1} MB");
        Write(Caption, $"Memory (Total): {Environment.WorkingSet / Megabyte:F1} MB");
        Write(objects <= 10_000 ? Fair : Poor, $"Total Transforms: {objects}");
        if (trackScripts && most.Length > 0)
        {
            Write(Plain, "=== TOP SCRIPTS (by count) ===");
            using var list = Sketch.List();
            foreach (var (name, count) in most) Write(count <= 50 ? Plain : count <= 100 ? Fair : Poor, $"{name}: {count}");
        }
        Write(Plain, $"Press {toggleKey} to toggle");
    }

    static void Write(string colour, string text) => Sketch.Label($"<color={colour}>{text}</color>");
}
