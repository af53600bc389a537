/*
 * Shows recipes at the anvil, then ore laid into the grid at the refinery. One book window serves
 * both workplaces, so it is closed in between.
 */
using Selvane;

/// <summary>Making things on the canvas.</summary>
static class CanvasCraftingStations
{
    [Station(30, Ui = "canvas")]
    static async Task Crafting_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("give Moon Iron Ore 12", "give Lampwort 9", "give Moon Iron 3", "give River Hide 1");
        var book = Find<CanvasCraftingBookPanel>();
        await visit.WorkAt("Anvil");
        await tour.Until(() => book.IsOpen);
        await visit.Painted();
        await tour.Click(book.Recipes.First());
        await tour.Seconds(0.5);
        await tour.Save("canvas-crafting");
        await tour.Click(book.Recipes.First(static row => row.IsLocked));
        await tour.Seconds(0.5);
        await tour.Save("canvas-crafting-unlearnt");
        await tour.Click(book.skillList);
        await tour.Save("canvas-crafting-crafts");
        // Closes the opened list of crafts before the book itself is hidden.
        await tour.Press(Key.Escape);

        // The next wait asks whether this same book is open. Left open from the anvil, it would
        // satisfy that wait at once, before the refinery had answered.
        book.Hide();
        await visit.WorkAt("Refinery");
        await tour.Until(() => book.IsOpen);
        await tour.Press(Key.I);
        await visit.Painted();
        var grid = Scenes.FindComponent<CanvasCraftingPanel>()!;
        await tour.Drag(Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == "Moon Iron Ore"),
            grid.craftingSlots[4]);
        await visit.Painted();
        await tour.Save("canvas-crafting-grid");
    }
}
