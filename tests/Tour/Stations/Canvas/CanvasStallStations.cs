/*
 * Sets up a player's stall on the canvas, first with an item for sale and then with one that is
 * wanted. Items are dragged from the open bags into the stall window, which opens only after the
 * permit is used.
 */
using Selvane;

static class CanvasStallStations
{
    [Station(29, Ui = "canvas")]
    static async Task Setting_up_a_stall_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Stall Permit 1", "give Reedcutter 1", "give Lampwort 12", "give Verida 900");
        await tour.Press(Key.I);
        await visit.Painted();
        var bags = Scenes.FindComponent<CanvasInventory>()!;
        var stall = Find<CanvasCreateShop>();
        // Searches the slots afresh at each call, since items may move between drags, and throws
        // if none holds the item.
        CanvasInventorySlot Holding(string name) => bags.Slots.First(slot => slot.CurrentItem?.name == name);
        visit.Carried("Stall Permit").Activate();
        await tour.Until(() => stall.IsOpen);
        await tour.Seconds(0.5);
        await tour.Drag(Holding("Reedcutter"), stall.sellEntries[0].itemSlot);
        await tour.Click(stall.priceInput.RichInputFields[0]);
        await tour.Type("450");
        await tour.Seconds(0.5);
        await tour.Save("canvas-stall-price");
        // The typed price is saved before the shop starts.
        stall.PriceSave();
        stall.StartShop();
        await tour.Seconds(2);
        await tour.Save("canvas-stall-sign");
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("Wanted tab")!.Box!);
        await tour.Frames(2);
        await tour.Drag(Holding("Lampwort"), stall.buyEntries[0].itemSlot);
        await tour.Click(stall.priceInput.RichInputFields[0]);
        await tour.Type("9");
        // Thirty are wished for, more than the 12 given above.
        stall.changeQuantitySlider(30);
        await tour.Seconds(0.5);
        await tour.Save("canvas-stall-wish");
    }
}
