/*
 * Builds the menu and three companions beside the HUD, times three openings of the menu, and then
 * compares the processor time of a frame before and after the client is put to sleep. Time passes
 * only through frames that the bench asks for, so the rests between steps decide what has settled
 * before a clock starts.
 */
using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>The menu is to show within 100 ms of its key, and the client asleep may take a quarter of its waking processor time.</summary>
static class MenuBench
{
    const int Frames = 150;

    [Measures("menu")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        foreach (var type in (Type[])[typeof(QelAfkLock), typeof(QelPatchNotes), typeof(UnstuckCast), typeof(QelMainMenu)])
            SceneObject.Build(type.Name, owner => owner.Add(type));
        QelPatchNotes.Instance!.feedUrl = "";
        Rest(300);

        foreach (var opening in (string[])["first", "second", "third"])
        {
            var started = Stopwatch.GetTimestamp();
            QelMainMenu.Open();
            Engine.Frame();
            if (!QelMainMenu.IsOpen) throw new InvalidOperationException("The menu does not open.");
            Console.WriteLine($"the frame of the {opening} opening: {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0} ms");
            Rest(60);
            QelMainMenu.Close();
            Rest(60);
        }

        var awake = ProcessorTime();
        QelAfkLock.Instance!.Sleep();
        // These frames keep the passage into sleep out of the second figure.
        Rest(90);
        var asleep = ProcessorTime();
        // With 2.0 ms awake and 0.5 ms asleep the share reads 25%.
        Console.WriteLine($"processor time a frame: {awake:0.0} ms awake, {asleep:0.0} ms asleep ({asleep / awake:P0})");
        Engine.Stop();
    }

    static double ProcessorTime()
    {
        // Counts the processor time of the whole process on all its threads, so time spent merely
        // waiting adds nothing.
        var before = Environment.CpuUsage.TotalTime;
        Rest(Frames);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }
}
