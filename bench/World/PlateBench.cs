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

    /// <summary>
    /// All that hangs over a fight of forty, and a notice that floats over the HUD. What arranges the two may take 0.3 ms of a frame, and
    /// allocate nothing at rest.
    /// </summary>
    [Measures("floating")]
    public static void RunArrangers()
    {
        Yard.Start();
        if (SelvaneSettings.Instance is null) new SceneObject("Settings").Add<SelvaneSettings>();
        Yard.ShowHud();
        for (var i = 0; i < 40; i++) Yard.Announce(100 + i, new(i % 8 * 2 - 8, 0, i / 8 * 2), "Stonewarden");
        var notice = new Element { Classes = { Lanes.Mark }, Style = { Position = Placement.Absolute, Top = 150, Left = 900, Width = 600, Height = 80 } };
        QelHudSystem.Instance!.Object.GetInChildren<Document>()!.Root!.Add(notice);
        Lanes.Open(notice, LaneRank.Line);
        for (var i = 0; i < 120; i++) Engine.Frame();
        if (Scenes.FindComponents<WorldText>().Count(label => label.IsVisible) < 30) throw new InvalidOperationException("The names do not show.");

        var frames = 0;
        var camera = Camera.Main!;
        Action follow = Part<Action>(typeof(Arranger), "Frame"), look = Part<Action>(typeof(Arranger), "Look");
        Action watch = Part<Action>(typeof(Lanes), "Frame"), place = Part<Action>(typeof(Lanes), "Arrange");
        var arrange = Part<Action<Camera, bool>>(typeof(Arranger), "Arrange");
        MeasureCalls("names, numbers and notices at rest", [ArrangeAll], static _ => { });
        MeasureCalls("names, numbers and notices in the fight", [ArrangeAll], static frame =>
        {
            if (frame % 3 > 0) return;
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatDamage", $"{1:x}", $"{100 + frame % 40:x}", "1234", "", "0");
        });
        Engine.Stop();

        // The engine has just done what was due in this frame. So each part is called as often as it comes due: ten and five times a second.
        void ArrangeAll()
        {
            follow();
            watch();
            if (++frames % 3 == 0) arrange(camera, false);
            if (frames % 6 == 1) look();
            if (frames % 6 == 2) place();
        }
    }

    static T Part<T>(Type of, string name) where T : Delegate => of.GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!.CreateDelegate<T>();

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
        var times = new double[Frames];
        var bytes = 0L;
        for (var frame = 0; frame < Frames; frame++)
        {
            prepare(frame);
            Engine.Frame();
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            foreach (var call in calls) call();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes = bytes + GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(times);
        Console.WriteLine($"{what}: {times.Average():0.00} ms a frame, {times[Frames / 2]:0.00} ms in the middle, {times[Frames * 9 / 10]:0.00} ms in nine of ten; "
            + $"{bytes / Frames} bytes allocated a frame");
    }

    static Action Callback(Component of, string name) =>
        of.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Action>(of);
}
