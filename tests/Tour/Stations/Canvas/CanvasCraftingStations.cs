using Selvane;

static class CanvasCraftingStations
{
    [Station(30, Ui = "canvas")]
    static async Task Crafting_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("give Moon Iron Ore 12", "give Lampwort 9", "give Moon Iron 3", "give River Hide 1");
        var panel = Scenes.FindComponent<CanvasCraftingPanel>(inactive: true)!;
        await visit.WorkAt("Anvil");
        await tour.Until(() => panel.IsOpen);
        await visit.Painted();
        await tour.Click(panel.Recipes.First());
        await tour.Seconds(0.5);
        await tour.Save("canvas-crafting");

        panel.Hide();
        await visit.WorkAt("Refinery");
        await tour.Until(() => panel.IsOpen);
        await tour.Press(Key.I);
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("By hand")!.Box!);
        await visit.Painted();
        await tour.Drag(Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == "Moon Iron Ore"), panel.craftingSlots[4]);
        await visit.Painted();
        await tour.Save("canvas-crafting-grid");
    }
}
