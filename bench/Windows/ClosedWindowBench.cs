/*
 * Measures what many closed windows cost to make and to keep. Run takes the frame without windows
 * as its base, prepares the window types, then makes, measures and destroys the whole set twice,
 * once for each character. Blank subscribes to events and a reply as a real window would, but is
 * never opened here. MeasureFrames reports time and allocation for a frame.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>What 150 windows that nobody opens add to entering the world, and to a frame.</summary>
static class ClosedWindowBench
{
    const int Count = 150, Frames = 20_000;

    /// <summary>Its code is compiled anew for each kind of value, as that of so many real windows would be.</summary>
    sealed class Blank<T>() : GameWindow<Blank<T>>("kit/empty", order: 33000, suppressor: "blank", key: Key.F9) where T : struct
    {
        readonly InFlight<int> asking = new(seconds: 10);
        List<int> ids = [];

        protected override void Listen(Wiring wiring)
        {
            wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.CURRENCY_UPDATE, "ITEM_ICON_UPDATE"], PaintSoon);
            wiring.Event("ERROR_MESSAGE", () => asking.Land());
            wiring.Reply("blank.list", reply => ids = [.. reply.Rows("num")]);
        }

        protected override void Build(Wiring wiring) { }
        protected override void Paint() => Need<Label>("text").Text = $"{ids.Count}";
    }

    [Measures("closed")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-").FullName;
        Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null, SteppedBy = 1 / 30f, DataFolder = folder });
        Scenes.Kept.Add("Services", static services => services.Add<SetupKeeper>());
        Type[] kinds = [typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint), typeof(long), typeof(ulong),
            typeof(float), typeof(double), typeof(char), typeof(bool), typeof(decimal)];
        // 13 kinds paired with 13 give 169 distinct tuples, of which 150 are taken. Tuples are
        // structs, as Blank demands of T. With only 12 kinds there would be 144, fewer than Count,
        // and Take would return them without complaint.
        var windows = (from one in kinds
                       from other in kinds
                       select typeof(Blank<>).MakeGenericType(typeof(ValueTuple<,>).MakeGenericType(one, other))).Take(Count).ToArray();
        MeasureFrames("a frame without windows");
        // As the login leaves time for.
        WindowPreparation.ForMaking(windows).Wait();

        foreach (var character in (string[])["first", "second"])
        {
            var watch = Stopwatch.StartNew();
            var made = SetupKeeper.Make(windows, Scenes.Kept);
            Console.WriteLine($"{GameWindow.All.Count} closed windows for the {character} character: {watch.Elapsed.TotalMilliseconds:0.0} ms");
            MeasureFrames("a frame with them");
            // Destroyed before the next turn, so that the second character's windows are not
            // measured on top of the first's.
            made.DestroyNow();
        }
        Engine.Stop();
    }

    static void MeasureFrames(string what)
    {
        // These frames go unmeasured, so that compiling and first-time work are over before the
        // clock starts.
        for (var i = 0; i < Frames; i++) Engine.Frame();
        var watch = Stopwatch.StartNew();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) Engine.Frame();
        // The bytes are those of this thread alone, and the division drops the remainder: fewer
        // than 20,000 bytes over the whole run print as 0.
        Console.WriteLine($"{what}: {watch.Elapsed.TotalMicroseconds / Frames:0.0} µs, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames} bytes");
    }
}
