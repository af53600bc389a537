/*
 * Measures the engine's documents with a screen built by hand, without any game window. Run calls
 * Measure three times, to part the cost of moving elements from that of drawing them. Each call
 * starts its own engine, lets Build make the panels, runs some frames unmeasured, then times 600
 * and stops the engine. Build returns the glows of the shown panels, which Frame moves before each
 * engine frame.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>A busy screen of documents: 45 panels with 4,000 elements, of which 3 panels are shown and 50 elements move.</summary>
static class DocumentBench
{
    /// <summary>
    /// Moving may not exceed Shown * Cells, here 63, as Frame takes that many glows from the list
    /// by index.
    /// </summary>
    const int Panels = 45, Shown = 3, Cells = 21, Moving = 50, Frames = 600;

    const string Look = """
        .window { position: absolute; width: 1100px; height: 900px; padding: 40px; background-image: linear-gradient(#1C1612, #100C0A); border: 2px solid #82704C; border-radius: 5px; box-shadow: 0 22px 88px #000000C0; }
        .window__grid { flex-direction: row; flex-wrap: wrap; gap: 12px; }
        .cell { width: 130px; height: 130px; background-color: #0E0B09; border: 2px solid #B9A06B33; border-radius: 5px; }
        .cell__picture { flex-grow: 1; background-image: linear-gradient(#45413A40, #45413A99); }
        .cell__count { position: absolute; right: 10px; bottom: 6px; font-size: 24px; font-weight: 700; color: #F2EDE2; text-shadow: 0 2px 6px #000000EB; }
        .glow { position: absolute; inset: 33px; border-radius: 32px; background-image: radial-gradient(#FF963B80, #FF963B00); }
        """;

    [Measures("documents")]
    public static void Run()
    {
        Measure("documents, 50 elements move, nothing drawn", ScreenKind.None, true);
        Measure("documents, 50 small glows swing, drawn", ScreenKind.OffScreen, true);
        Measure("documents at rest, drawn", ScreenKind.OffScreen, false);
    }

    static void Measure(string name, ScreenKind screen, bool moves)
    {
        Engine.Start(new() { Screen = screen, SteppedBy = 1 / 60f, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        var glows = Build();
        // A second's worth of stepped frames, so that first layout and compiling stay out of the
        // figures.
        for (var i = 0; i < 60; i++) Frame(glows, moves);
        // Allocated before the counter is read, so that the array itself is not counted.
        var times = new double[Frames];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Frame(glows, moves);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        // The times are sorted by now. The best is the one at index 30 of 600, not the very first,
        // so that a few lucky frames do not decide it; the middle is at index 300.
        Console.WriteLine(FormattableString.Invariant($"{name}: {times[Frames / 20]:0.00} ms a frame at best, {times[Frames / 2]:0.00} ms in the middle, {allocated / Frames} bytes allocated"));
        Engine.Stop();
    }

    static void Frame(List<Element> glows, bool moves)
    {
        // Does nothing when moves is false. Otherwise opacity swings between 0.2 and 1 and the
        // shift between -4 and 4, and adding i to the phase keeps the glows out of step.
        for (var i = 0; moves && i < Moving; i++)
        {
            var swing = MathF.Sin((float)Clock.UnscaledTime * 3 + i);
            glows[i].Style.Opacity = 0.6f + 0.4f * swing;
            glows[i].Style.Translate = new Vector2(0, 4 * swing);
        }
        Engine.Frame();
    }

    static List<Element> Build()
    {
        var sheet = StyleSheet.Parse(Look);
        var glows = new List<Element>();
        var count = 0;
        for (var i = 0; i < Panels; i++)
        {
            var panel = new Panel($"Window {i}") { Order = i };
            panel.Root.AddSheet(sheet);
            var screen = new Element { Classes = { "document" }, IgnoresPointer = true };
            // Panels from the fourth on are in the tree but not displayed, so they show what
            // hidden windows cost.
            if (i >= Shown) screen.Style.Display = Display.None;
            // Each window lies 900 further right and 60 lower than the last. At a width of 1100
            // the shown ones overlap.
            var window = new Element { Classes = { "window" } };
            (window.Style.Left, window.Style.Top) = (60 + 900 * i, 200 + 60 * i);
            var grid = new Element { Classes = { "window__grid" } };
            for (var cell = 0; cell < Cells; cell++)
            {
                var glow = new Element { Classes = { "glow" } };
                if (i < Shown) glows.Add(glow);
                grid.Add(new Element { Classes = { "cell" } }.With(new Element { Classes = { "cell__picture" } },
                    glow, new Label($"{cell * 7}") { Classes = { "cell__count" } }));
            }
            window.Add(grid);
            screen.Add(window);
            panel.Root.Add(screen);
            count += 1 + panel.Root.Descendants.Count();
        }
        // A panel has its root, 3 containers and 21 cells of 4 elements, 88 in all, which makes
        // 3,960 for 45 panels. Changing the constants beyond the limits stops the run, as the
        // printed names would no longer fit.
        if (count is < 3800 or > 4200) throw new InvalidOperationException($"{count} elements are not about 4,000.");
        return glows;
    }

    /// <summary>
    /// Returns the parent, so that a cell can be filled within the call that adds it to the grid.
    /// </summary>
    static Element With(this Element parent, params Element[] children)
    {
        foreach (var child in children) parent.Add(child);
        return parent;
    }
}
