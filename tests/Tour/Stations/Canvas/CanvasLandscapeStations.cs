/*
 * Fills the bags by commands and then works the inventory by key, drag, click and typed search.
 * The first station keeps to one visit, so each stage builds on the one before, from equipping the
 * sword to the compact window. Part finds pieces of the window by name and slots are found by the
 * item in them, so the goods must be given before the window is used.
 */
using Selvane;

/// <summary>The canvas inventory, wide and compact, as it narrows and orders what the player carries.</summary>
static class CanvasLandscapeStations
{
    static CanvasBox Part(string name) => Find<CanvasInventory>().Object.FindFirst(name)!.Box!;

    [Station(24, Ui = "canvas")]
    static async Task The_canvas_inventory_in_all_its_sizes(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 48", "kit money", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7", "give Ember Garnet 6");
        await visit.Arrange("give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger",
            "give Reed Arrows 40", "kit pet");
        await tour.Press(Key.I);
        await tour.Seconds(2);
        // The equipment frame is looked up among inactive objects too, so it is found even if it
        // is not active at that moment.
        await tour.Drag(Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == "Nightwarden"),
            Find<CanvasInventory>().GetInChildren<CanvasCharacterEquipFrame>(inactive: true)!.slots.First(slot => slot.slotName == "Main Hand"));
        await tour.Seconds(2);
        await tour.Save("canvas-bags-wide");

        await tour.Click(Find<CanvasInventory>().Object.GetAllInChildren<CanvasLabel>().First(label => label.Text == "Companions"));
        // The Companions view is chosen first, because First throws if no slot holds this item.
        Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == "Kala Ratri").Activate();
        await tour.Seconds(3);
        await tour.Save("canvas-bags-pet");
        Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == "Lotus Lamp").Activate();
        await tour.Seconds(1);
        await tour.Click(Part("artifact"));
        await tour.Seconds(1);
        await tour.Save("canvas-bags-artifact");
        await tour.Click(Part("AutoSortButton"));
        // Saved without a wait, to catch the sorting under way. The two seconds after it let the
        // sorting end before the search begins.
        await tour.Save("canvas-bags-sorting");
        await tour.Seconds(2);
        await tour.Click(Part("SearchField"));
        await tour.Type("q:rare");
        await tour.Seconds(0.5);
        await tour.Save("canvas-bags-searched");
        await tour.Press(Key.Escape);

        await tour.Click(Part("FilterButton"));
        await tour.Press(Key.C);
        await tour.Seconds(2);
        await tour.Save("canvas-bags-compact");
    }

    [Station(25, Ui = "canvas")]
    static async Task Canvas_bags_that_are_full(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The command fill comes last, as the named goods need free slots of their own.
        await visit.Arrange("give Lampwort 37", "give Edge of the Last Age", "give Moth Dagger", "give Divine Jade 3", "give Nightwarden", "fill");
        await tour.Press(Key.I);
        await tour.Click(Part("ExpandButton"));
        await tour.Seconds(1.3);
        await tour.Save("canvas-bags-full");
    }
}
