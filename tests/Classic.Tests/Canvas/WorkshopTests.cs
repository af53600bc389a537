/*
 * Runs the crafting book, the crafting grid and the smith's bench on the canvas against a realm. A
 * test first arranges goods, opens a station or bench, acts through the slots and buttons, and
 * then waits until the bags show the realm's answer. Slots are looked up again by their content at
 * each use, because items move between bags, grid and bench. AtTheSmithy does the waiting for the
 * world and hands over the crafting panel.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Making things and bettering gear on the canvas, against the realm.</summary>
public class WorkshopTests
{
    /// <summary>
    /// Throws if no slot holds the item, so callers wait for the bags to be drawn before they ask.
    /// </summary>
    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);

    /// <summary>
    /// Waits for the tooltip and the bags like OnTheCanvas, but in an inhabited world, where there
    /// are stations to work at.
    /// </summary>
    static void AtTheSmithy(Func<Visit, CanvasCraftingPanel, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => CanvasTooltip.Instance is not null && visit.Inventory.BagsAreKnown);
        await body(visit, Find<CanvasCraftingPanel>());
    }, new() { Ui = "canvas", Inhabited = true });

    [Theory]
    [InlineData(0, 7, 1), InlineData(-5, 7, 1), InlineData(4, 7, 4), InlineData(long.MaxValue, 7, 7), InlineData(3, 0, 1)]
    public void A_count_stays_between_one_and_what_can_be_made(long typed, int craftable, int expected) =>
        Assert.Equal(expected, Handicraft.Count(typed, craftable));

    [Fact]
    public void Recipes_are_made_as_often_as_written_and_a_page_teaches_another() => AtTheSmithy(async (visit, grid) =>
    {
        var game = visit.Game;
        var panel = Find<CanvasCraftingBookPanel>();
        await visit.Arrange("give Moon Iron Ore 12", "give Bowyer's Page 1", "give River Hide 4");
        // Counted after the gift, because the bags may hold ore of their own.
        var ore = visit.CountOf("Moon Iron Ore");
        await visit.WorkAt("Refinery");
        // The button stays off while no recipe is chosen, so this state also shows that the book
        // has just opened.
        await game.Until(() => panel is { IsOpen: true, craftButton.Interactable: false } && panel.Recipes.Any());
        await game.Click(panel.Recipes.First(row => row.Name.Text == "Moon Iron"));
        await game.Click(panel.inputCount);
        await game.Type("2");
        // News of the bags leaves what is written.
        await visit.Receive("Small Amrita");
        Assert.Equal("2", panel.inputCount.Text);
        await game.Click(panel.craftButton);
        await game.Until(() => visit.CountOf("Moon Iron") == 2);
        // Two bars at 3 ore each take 6.
        Assert.Equal(ore - 6, visit.CountOf("Moon Iron Ore"));

        // Hiding the book also closes the grid and lets go of the station, so the anvil starts
        // clean.
        panel.Hide();
        Assert.False(grid.IsOpen);
        Assert.Null(Crafting.Instance!.Station);
        await visit.WorkAt("Anvil");
        await visit.Painted();
        string[] Known() => [.. panel.Recipes.Where(static row => !row.IsLocked).Select(static row => row.Name.Text)];
        Assert.DoesNotContain("Heron's Bow", Known());
        var page = visit.Carried("Bowyer's Page");
        // The ware is made before the page is read and asked again afterwards, so IsTaught has to
        // follow what the player knows now.
        var onAStall = new StallWare(new() { item = page });
        Assert.False(onAStall.IsTaught);
        page.Activate();
        await game.Until(() => Known().Contains("Heron's Bow"));
        Assert.True(onAStall.IsTaught);
    });

    [Fact]
    public void What_lies_in_the_grid_makes_something_and_goes_home_when_the_player_walks_off() => AtTheSmithy(async (visit, panel) =>
    {
        var game = visit.Game;
        await visit.Arrange("give River Hide 5");
        await visit.WorkAt("Refinery");
        await game.Press(Key.I);
        await visit.Painted();
        Holding("Moon Iron Ore").Activate();
        await game.Until(() => panel.gridButton.Interactable);
        // The ore makes the same bar from the last slot as from the first, so its place in the
        // grid does not matter.
        await game.Drag(panel.craftingSlots[0], panel.craftingSlots[8]);
        await game.Drag(Holding("River Hide"), panel.craftingSlots[3]);
        // A hide beside the ore fits no recipe, and activating its slot takes it out again.
        await game.Until(() => !panel.gridButton.Interactable);
        panel.craftingSlots[3].Activate();
        await game.Until(() => panel.gridButton.Interactable);
        // FindIndex gives the first filled slot, so 8 means that slots 0 to 7 are empty.
        Assert.Equal(8, panel.craftingSlots.FindIndex(slot => slot.Item is not null));
        await game.Click(panel.gridButton);
        await game.Until(() => visit.CountOf("Moon Iron") == 1);

        await visit.Try("go Yard Shore");
        await game.Until(() => !panel.IsOpen);
        await visit.Painted();
        // A link marks a bag item as lying elsewhere. Walking off must clear them all, or the
        // items would stay bound to a closed grid.
        Assert.All(Find<CanvasInventory>().Slots, slot => Assert.Null(slot.CanvasActivatable?.Link));
    });

    [Fact]
    public void A_smith_sets_gems_takes_them_out_and_enchants() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var bench = Find<CanvasGearModification>();
        await visit.Arrange("kit forge", "give Verida 90000", "luck win");
        await visit.DealWith("Oren", "Better my gear");
        await game.Until(() => bench.IsOpen);
        await visit.Painted();
        var socketing = bench.pages[0];
        var reset = bench.pages[1];
        var enchanting = bench.pages[2];
        // Finds the first bag item that the bench would take for that place, so the test needs no
        // item names.
        CanvasInventorySlot For(GearBench.Place place) =>
            Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem is { } item && GearBench.Takes(place, item));
        SelvaneInventoryItem Gear() => For(GearBench.Place.SocketedGear).CurrentItem!;

        await game.Drag(For(GearBench.Place.SocketedGear), socketing.gearSlot);
        // A refusal leaves what lies there.
        await game.Drag(For(GearBench.Place.Gem), socketing.gearSlot);
        Assert.NotNull(socketing.gearSlot.Item);
        await game.Drag(For(GearBench.Place.Gem), socketing.gemSlot!);
        await game.Until(() => socketing.actionButton.Interactable);
        var purse = visit.Purse();
        socketing.Act();
        // The second call comes before the realm has answered and must not set another gem: the
        // wait below is for exactly one.
        socketing.Act();
        await game.Until(() => Qel.GemSockets.Filled(Gear()) == 1);
        await visit.Painted();
        // A finished job costs money and empties the gear slot, so the next page has to be given
        // the gear anew.
        Assert.Equal((true, null), (visit.Purse() < purse, socketing.gearSlot.Item));

        await game.Click(Named("Reset tab"));
        await visit.Painted();
        // Activating the item in the bags puts it on the open page, without a drag.
        For(GearBench.Place.SocketedGear).Activate();
        await game.Until(() => reset.actionButton.Interactable);
        reset.Act();
        await game.Until(() => Qel.GemSockets.Filled(Gear()) == 0);

        await game.Click(Named("Enchanting tab"));
        await visit.Painted();
        For(GearBench.Place.EnchantedGear).Activate();
        await game.Until(() => enchanting.actionButton.Interactable);
        Assert.StartsWith("Enchant to level 1", enchanting.description.Text);
        enchanting.Act();
        await game.Until(() => visit.Inventory.CarriedItems.Any(item => item.enchantLeval == 1));
    });

    [Fact]
    public void What_lies_in_the_grid_is_counted_as_the_bags_count_it() => AtTheSmithy(async (visit, grid) =>
    {
        await visit.Arrange("give Lampwort 5");
        grid.Show();
        Find<CanvasInventory>().Show();
        await visit.Painted();
        await visit.Game.Drag(Holding("Lampwort"), grid.craftingSlots[0]);
        await visit.Receive("Lampwort", 2);
        // The 2 that arrive join the 5 in the grid, and both the crafting data and the drawn slot
        // must say 7.
        Assert.Equal((7, 7), (Crafting.Instance!.GridItems[0].count, grid.craftingSlots[0].Item!.count));
    });
}
