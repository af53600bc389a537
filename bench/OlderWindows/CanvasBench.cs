/*
 * Run starts the engine without a first scene and adds load in stages: nothing, an empty canvas,
 * hidden windows, shown ones, a dragged one and a tooltip. What one stage makes stays for the
 * next, so the order matters and a figure includes the load before it. Measure plays the frames of
 * a stage, with an optional change ahead of each, and prints the time and the allocated bytes per
 * frame.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>Forty canvas windows of thirty slots: hidden, at rest, and one dragged over three others. Then a tooltip of thirty rows.</summary>
static class CanvasBench
{
    const int Windows = 40, Shown = 4, Frames = 300, TooltipRows = 30;

    static readonly string window = $"""
        <CanvasLayout>
          <Window title="Satchel" width="524">
            <Grid>{string.Concat(Enumerable.Repeat("""<Slot><Use layout="canvas/item-icon"/></Slot>""", 30))}</Grid>
            <Row><Field hint="Search" grow="1"/><GoldButton text="Sort"/></Row>
          </Window>
        </CanvasLayout>
        """;

    [Measures("canvas")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-").FullName;
        Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.OffScreen, FirstScene = null, SteppedBy = 1 / 30f, DataFolder = folder });
        Measure("no canvas at all");
        var canvas = Resources.Load<Template>("canvas/interface")!.Make();
        Measure("an empty canvas");

        var template = CanvasLayouts.Parse(window);
        var watch = Stopwatch.StartNew();
        // ToArray makes the windows here, within the timed stretch. Left lazy, the query would
        // build nothing yet and new windows at each later use.
        var windows = Enumerable.Range(0, Windows).Select(_ => template.Make(canvas).Get<CanvasGroup>()!).ToArray();
        Console.WriteLine($"building {Windows} windows: {watch.Elapsed.TotalMilliseconds:0} ms");
        foreach (var group in windows) group.Shown = false;
        Measure($"{Windows} hidden windows");

        // The last four stand 300 apart, at -450, -150, 150 and 450. Being 524 wide, neighbours
        // overlap.
        foreach (var (place, group) in windows[^Shown..].Index()) Fill(group, new(place * 300 - 450, 0));
        Measure($"{Shown} of them shown, at rest");
        // The sine swings the last window 400 to either side, once in about 63 frames.
        Measure("one dragged over the three others", () => windows[^1].Box.AnchoredPosition = new(MathF.Sin(Clock.Frame / 10f) * 400, 60));

        var text = new TooltipText { Title = "Nightwarden", Description = "Forged where the first lamp was lit." };
        for (var row = 0; row < TooltipRows; row++) text.Full("Muscle", $"{row}");
        var slots = windows[^1].Object.GetAllInChildren<CanvasSelvaneActivatable>();
        Screen.IsWatched = false;
        // Another slot is taken from frame to frame, so the tooltip has to move and is not just
        // shown again in the same place.
        Measure($"a tooltip of {TooltipRows} rows built and placed",
            () => CanvasTooltip.Instance!.Show(slots[Clock.Frame % slots.Count].Object, text));
        Engine.Stop();
    }

    static void Fill(CanvasGroup group, Vector2 place)
    {
        group.Shown = true;
        group.Box.AnchoredPosition = place;
        foreach (var icon in group.Object.GetAllInChildren<CanvasSelvaneActivatable>())
            (icon.icoImage!.Picture, icon.RichCountText!.Text) = (Resources.Load<Picture>("relief/steel/Sword"), "12");
    }

    static void Measure(string what, Action? change = null)
    {
        // The change comes before the frame, so that the frame bears its cost.
        void Play()
        {
            for (var i = 0; i < Frames; i++)
            {
                change?.Invoke();
                Engine.Frame();
            }
        }

        // An unmeasured round first, so that loading, compiling and first layouts stay out of the
        // figures.
        Play();
        var watch = Stopwatch.StartNew();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        Play();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        // The bytes are those of this thread alone, and the division drops the remainder: fewer
        // than 300 bytes over the whole round print as 0.
        Console.WriteLine($"{what}: {watch.Elapsed.TotalMilliseconds / Frames:0.000} ms, {bytes / Frames} bytes a frame");
    }
}
