using System.Diagnostics;
using System.Reflection;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// The names over a hundred bodies. With the bodies' drivers they may take 2 ms of a frame, and allocate nothing while nothing changes.
/// </summary>
static class PlateBench
{
    const int Frames = 300;

    [Measures("plates")]
    public static void Run()
    {
        Yard.Start();
        if (SelvaneSettings.Instance is null) new SceneObject("Settings").Add<SelvaneSettings>();
        MobBench.Fill();
        Pace.Measure("100 bodies with plates");
        if (Scenes.FindComponents<WorldText>().Count(label => label.IsVisible) < 50) throw new InvalidOperationException("The plates do not show.");
        Camera.Main!.Mask = 0;
        MeasureAlone<SelvaneMobName>("plates");
        MeasureAlone<SelvaneClipMixerDriver>("drivers");
        Engine.Stop();
    }

    /// <summary>All that hangs over a fight of forty, with the HUD around it. Its share of a frame may be 0.3 ms.</summary>
    [Measures("hanging")]
    public static void RunArranger()
    {
        Yard.Start();
        if (SelvaneSettings.Instance is null) new SceneObject("Settings").Add<SelvaneSettings>();
        Yard.ShowHud();
        for (var i = 0; i < 40; i++) Yard.Announce(100 + i, new(i % 8 * 2 - 8, 0, i / 8 * 2), "Stonewarden");
        for (var i = 0; i < 120; i++) Engine.Frame();
        var arrange = typeof(Arranger).GetMethod("Frame", BindingFlags.Static | BindingFlags.NonPublic)!.CreateDelegate<Action>();
        MeasureCalls("arranger at rest", [arrange], static _ => { });
        MeasureCalls("arranger in the fight", [arrange], static frame =>
        {
            if (frame % 3 > 0) return;
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatDamage", $"{1:x}", $"{100 + frame % 40:x}", "1234", "", "0");
        });
        Engine.Stop();
    }

    /// <summary>They are too small a part of a frame to show in its time, so they are switched off and called by hand.</summary>
    static void MeasureAlone<T>(string what) where T : Component
    {
        T[] all = [.. Scenes.FindComponents<T>()];
        Action[] calls = [.. all.SelectMany(one => new[] { Callback(one, "OnFrame"), Callback(one, "OnLateFrame") })];
        foreach (var one in all) one.Enabled = false;
        MeasureCalls($"{all.Length} {what}", calls, static _ => { });
    }

    static void MeasureCalls(string what, Action[] calls, Action<int> prepare)
    {
        var (times, bytes) = (new double[Frames], 0L);
        for (var frame = 0; frame < Frames; frame++)
        {
            prepare(frame);
            Engine.Frame();
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            foreach (var call in calls) call();
            (times[frame], bytes) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, bytes + GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Array.Sort(times);
        Console.WriteLine($"{what}: {times.Average():0.00} ms a frame, {times[Frames / 2]:0.00} ms in the middle, {times[Frames * 9 / 10]:0.00} ms in nine of ten; "
            + $"{bytes / Frames} bytes allocated a frame");
    }

    static Action Callback(Component of, string name) =>
        of.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Action>(of);
}
