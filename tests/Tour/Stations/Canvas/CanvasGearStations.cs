/*
 * Takes the smith's window through socketing, enchanting and a running job, and saves a picture of
 * each. The talk with Oren opens the bench, and only then are pieces put into it, by activating
 * inventory slots that GearBench.Takes accepts for the place in question.
 */
using Selvane;

static class CanvasGearStations
{
    [Station(31, Ui = "canvas")]
    static async Task The_smiths_bench_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 40", "kit forge", "give Verida 90000");
        var bench = Find<CanvasGearModification>();
        await visit.DealWith("Oren", "Better my gear");
        await tour.Until(() => bench.IsOpen);
        await visit.Painted();
        // The gear goes in first and the gem second. First throws if the bag holds nothing that
        // fits.
        foreach (var isGem in (bool[])[false, true])
            Scenes.FindComponent<CanvasInventory>()!.Slots
                .First(slot => slot.CurrentItem is { } item
                    && GearBench.Takes(isGem ? GearBench.Place.Gem : GearBench.Place.SocketedGear, item)).Activate();
        await visit.Painted();
        await tour.Save("canvas-gear-socketing");
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("Enchanting tab")!.Box!);
        await visit.Painted();
        Scenes.FindComponent<CanvasInventory>()!.Slots
            .First(slot => slot.CurrentItem is { } item && GearBench.Takes(GearBench.Place.EnchantedGear, item)).Activate();
        await visit.Painted();
        await tour.Save("canvas-gear-enchanting");
        bench.pages[2].Act();
        await tour.Seconds(1.5);
        await tour.Save("canvas-gear-working");
    }
}
