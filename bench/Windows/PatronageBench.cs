/*
 * Runs three independent measurements in one started yard: frames with many name tags, the memory
 * taken by tier questions, and the longest frame while a picture is shrunk on another thread. Each
 * prints its own figures, and none passes a result to the next.
 */
using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>Thirty gleaming chips may cost a frame 1 ms, asking for a tier allocates nothing, and no frame waits 50 ms for a receipt.</summary>
static class PatronageBench
{
    const int Chips = 30, Questions = 1000;

    [Measures("patronage")]
    public static void Run()
    {
        Yard.Start();
        MeasureChips();
        MeasureTiers();
        MeasureReceipt();
        Engine.Stop();
    }

    static void MeasureChips()
    {
        var panel = new Panel("Patrons");
        for (var row = 0; row < Chips; row++)
        {
            var name = new Label { Style = { FontSize = 30 } };
            panel.Root.Add(name);
            QelPatronTag.Bind(name, QelPatronTag.Vvip, $"Patron {row}", " ");
        }
        Pace.Measure($"{Chips} moving chips");
        // The same panel is measured again with the movement off, so the difference between the
        // two figures is the cost of the movement. The switch is static and stays off afterwards.
        QelPatronTag.AnimateChips = false;
        Pace.Measure($"{Chips} still chips");
        panel.Destroy();
    }

    static void MeasureTiers()
    {
        // One question goes ahead uncounted, so that what only a first call allocates stays out of
        // the sum.
        QelPatronState.TierOfOid(1);
        // This counter sees the current thread alone, and the questions run on it.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var oid = 0; oid < Questions; oid++) QelPatronState.TierOfOid(oid);
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Console.WriteLine($"{Questions} questions for a tier: {allocated} bytes");
    }

    static void MeasureReceipt()
    {
        var photo = Texture.Draw(4000, 3000, static _ => { }).ToPng(quickly: true);
        var shrinking = Task.Run(() => PictureFiles.ToJpeg(photo, QelShopCheckout.ReceiptMaxSide, quality: 82));
        var longest = 0.0;
        // Frames go on for as long as the task runs, and the slowest is kept. If the task were
        // done before the first check, the result would be 0.0.
        while (!shrinking.IsCompleted)
        {
            var start = Stopwatch.GetTimestamp();
            Engine.Frame();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Console.WriteLine($"the longest frame beside a receipt of 4000 x 3000: {longest:F1} ms");
    }
}
