/*
 * Sets up automatic fighting by dragging a potion from the bags to the consumable slot, then
 * switches it on for the picture.
 */
using Selvane;

/// <summary>How the game plays for the player with the older canvas windows.</summary>
static class CanvasAutoPlayStations
{
    [Station(39, Ui = "canvas")]
    static async Task Automatic_play_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 20", "give Small Amrita 18");
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("How to fight on")!.Box!);
        await tour.Press(Key.I);
        await tour.Seconds(0.5);
        // First throws if the potion is missing, so the name must match the one given above.
        var potion = Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == "Small Amrita");
        await tour.Drag(potion, Scenes.FindComponent<CanvasConsumableSlot>()!);
        await tour.Click(Scenes.Find("Canvas")!.FindFirst("Fight on")!.Box!);
        await tour.Seconds(0.5);
        await tour.Save("canvas-auto-play");
    }
}
