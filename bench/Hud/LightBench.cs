using System.Diagnostics;
using static Qel.QelHudFx;

namespace Bench;

/// <summary>What sixty effects add to the frame of a HUD over the yard: live, and hidden.</summary>
static class LightBench
{
    const int Effects = 60, Rounds = 6, Frames = 100;

    /// <summary>Much as they are mixed in a fight: each on a round slot or on a bar.</summary>
    static readonly (bool OnBar, Action<Element> Attach)[] kinds =
    [
        (false, slot => AttachRingGlow(slot, Ember)),
        (false, slot => AttachCooldownSweep(slot, () => Seconds() / 9, numerals: true, secondsLeft: Seconds, ondara: true)),
        (false, slot => AttachRingGlow(slot, Ember)),
        (false, slot => AttachSealRing(slot, Ember, points: 4, reach: 12, ticks: 24)),
        (false, slot => AttachRunGlow(slot, Ember)),
        (false, slot => AttachSignalArcs(slot, () => 1, Ember, () => true)),
        (true, bar => AttachTipGlow(bar, Ember)),
        (true, bar => AttachDashSheen(bar, Ember, null)),
        (true, bar => AttachFrameSweep(bar, Ember)),
        (true, bar => AttachOutlineGlow(bar, Ember)),
    ];

    static Colour Ember() => EmberDrift(0, 0.8f);
    static float Seconds() => 9 - (float)(Clock.UnscaledTime % 9);

    [Measures("light")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(Yard.Options with { SteppedBy = 1 / 60f, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        // The world is left out: its own cost swings by more than all the effects take.
        Scenes.Find("MainCamera")!.Active = false;
        // In its place one dot changes in every frame, so that every frame is drawn, as in play.
        var dot = new Element { Style = { Width = 8, Height = 8 } };
        new SceneObject("Dot").Add<Document>(made => made.Panel = new("Dot")).Root!.Add(dot);
        Engine.Each(FrameStep.Animation, () => dot.Style.BackgroundColour = Clock.Frame % 2 == 0 ? Colour.White : Colour.Black);
        Element plain = Hud(lit: false), lit = Hud(lit: true);

        // In turns, so that a busy moment of the machine hits all alike.
        (string Name, Element? Shown)[] cases = [("a HUD without effects", plain), ($"with {Effects} live ones", lit), ("all hidden", null)];
        var results = cases.Select(_ => new List<(double Ms, long Bytes)>()).ToArray();
        for (var round = 0; round < Rounds; round++)
        {
            foreach (var (index, (_, shown)) in cases.Index())
            {
                plain.Displayed = shown == plain;
                lit.Displayed = shown == lit;
                results[index].Add(Measure());
            }
        }
        foreach (var ((name, _), result) in cases.Zip(results))
            Console.WriteLine($"light, {name}: {result.Min(one => one.Ms):0.00} ms a frame, {result.Min(one => one.Bytes)} bytes allocated");
        Engine.Stop();
    }

    /// <summary>The mean, not the median: effects are painted in every second or third frame only.</summary>
    static (double Ms, long Bytes) Measure()
    {
        for (var i = 0; i < 30; i++) Engine.Frame();
        var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < Frames; i++) Engine.Frame();
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, (GC.GetAllocatedBytesForCurrentThread() - allocated) / Frames);
    }

    static Element Hud(bool lit)
    {
        var hud = new Element { Style = { Direction = FlexDirection.Row, Wrap = FlexWrap.Wrap, Padding = 40, RowGap = 60, ColumnGap = 60 } };
        hud.AddSheet(Resources.Load<StyleSheet>("kit")!);
        new SceneObject("HUD").Add<Document>(made => made.Panel = new("HUD")).Root!.Add(hud);
        for (var i = 0; i < Effects; i++)
        {
            var (onBar, attach) = kinds[i % kinds.Length];
            var host = new Element { Classes = { onBar ? "k-well" : "k-skill" } };
            if (onBar) (host.Style.Width, host.Style.Height) = (240, 46);
            hud.Add(host);
            if (lit) attach(host);
        }
        return hud;
    }
}
