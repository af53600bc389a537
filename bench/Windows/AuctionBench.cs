using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// A search that finds 100 groups has to be on screen within 50 ms, and a typed digit in the next frame. The closed house costs nothing.
/// </summary>
static class AuctionBench
{
    [Measures("auction")]
    public static void Run()
    {
        ServiceBench.Start();
        Pace.Measure("the yard alone");
        var canvas = Resources.Load<Template>("canvas/interface")!.Make();
        var house = canvas.GetInChildren<CanvasAuction>(inactive: true)!;
        Pace.Measure("with the canvas and its closed windows");

        for (var i = 0; i < 20; i++) Engine.Frame();
        Time("the first opening", () => house.Show());
        Time("the first reply of 100", () => ServiceBench.Deliver("AuctionListUpdate", ServiceBench.Search()));
        for (var i = 0; i < 5; i++) Time("the next", () => ServiceBench.Deliver("AuctionListUpdate", ServiceBench.Search()));
        Pace.Measure("with 100 rows open");

        house.sellPanel.Open(AuctionDeal.ToBuy(SelvaneAuction.Instance!.Auctions.Values.First()));
        for (var i = 0; i < 20; i++) Engine.Frame();
        for (var digit = 1; digit < 5; digit++) Time("a digit typed", () => house.sellPanel.sellItemsCount.Text += digit);
        house.Hide();
        Pace.Measure("closed again");
        Engine.Stop();
    }

    /// <summary>Until it has been drawn; events wait for the next frame.</summary>
    static void Time(string what, Action happens)
    {
        var watch = Stopwatch.StartNew();
        happens();
        Engine.Frame();
        var first = watch.Elapsed.TotalMilliseconds;
        Engine.Frame();
        Console.WriteLine($"{what}: {first:0.0} ms with its frame, {watch.Elapsed.TotalMilliseconds:0.0} with the one after");
    }
}
