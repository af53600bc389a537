/*
 * Saves the gear bench and the crafting grid, first empty and then in use. Both stations give the
 * visitor materials by command, open the windows through a smith or a work place, and wait until
 * they are visible before touching them. Items come from the inventory's slots, which are
 * activated for the bench and dragged for the grid.
 */
using Selvane;

/// <summary>The framework's windows for making things and bettering gear, with <c>--ui documents</c>.</summary>
static class DocumentCraftStations
{
    [Station(25, Ui = "documents")]
    static async Task The_smiths_bench(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 40", "kit forge", "give Verida 90000");
        await visit.DealInDocuments("Oren", "Better my gear");
        var bench = Find<UISelvaneGearModification>();
        await tour.Until(() => bench.IsVisible);
        await visit.Painted();
        await tour.Save("bench-empty");
        // The gear is laid down before the gem that goes into it.
        foreach (var place in (GearBench.Place[])[GearBench.Place.SocketedGear, GearBench.Place.Gem]) await Lay(place);
        await tour.Save("bench-socketing");
        await tour.Click(bench.uiDocument!.Root!.Need("menu-enchant-button"));
        await Lay(GearBench.Place.EnchantedGear);
        await tour.Save("bench-enchanting");
        // Pages[2] is the enchanting page opened above. The short wait is meant to catch the work
        // while it is still going on.
        await tour.Click(bench.Pages[2].ActionButton);
        await tour.Seconds(0.7);
        await tour.Save("bench-working");

        // The bench is told which item to take but not which place, so the right page must be open
        // before this is called. Empty slots are passed over, and First throws if nothing carried
        // fits the place.
        async Task Lay(GearBench.Place place)
        {
            bench.PlaceSocketingItem(Find<UISelvaneInventory>()
                .Slots.First(slot => slot.item is { } item && GearBench.Takes(place, item)).UIActivatable!);
            await visit.Painted();
        }
    }

    [Station(26, Ui = "documents")]
    static async Task Recipes_and_the_grid(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("give Moon Iron Ore 12", "give Lampwort 9", "give Moon Iron 3", "give River Hide 1");
        await visit.WorkAt("Refinery");
        var book = Find<UISelvaneCraftingBookPanel>();
        var grid = Find<UISelvaneCraftingPanel>();
        await tour.Until(() => book.IsVisible && grid.IsVisible);
        await visit.Painted();
        await tour.Save("crafting-empty");
        // This work yields one thing or another.
        await tour.Click(book.uiDocument!.Root!.Descendants.First(static row =>
            row.UserData is UISelvaneCraftRecipeSlot { recipe.recipeName: "Moth Dagger" }));
        await tour.Drag(Find<UISelvaneInventory>().Slots.First(slot => slot.item?.name == "Moon Iron Ore"), grid.Slots[4]);
        await visit.Painted();
        await tour.Save("crafting");
    }
}
