/*
 * Takes the smith's bench and the crafting windows through their work, from laying an item in a
 * slot to the result in the bags. An item in use is only linked from its bag slot, so the tests
 * check that the links are gone when a window closes. The action buttons become usable some time
 * after an item is laid down, which is why the tests wait for them before clicking. Bag slots are
 * searched again after each step, since the realm's answers change what they hold.
 */
using Qel;
using Selvane;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>Making things and bettering gear in the framework's documents, against the realm.</summary>
public class WorkbenchTests
{
    static IReadOnlyList<UISelvaneInventorySlot> Bags => Find<UISelvaneInventory>().Slots;
    /// <summary>
    /// Skips empty slots and takes the first item that GearBench accepts for the place. It is asked
    /// anew on each use, so it also finds the gear after the realm has changed it, and it throws if
    /// nothing fits.
    /// </summary>
    static UISelvaneInventorySlot For(GearBench.Place place) => Bags.First(slot => slot.item is { } item && GearBench.Takes(place, item));

    [Fact]
    public void A_smith_sets_gems_takes_them_out_and_enchants() => Visit.ToTheWorld(async visit =>
    {
        var game = visit.Game;
        var bench = Find<UISelvaneGearModification>();
        await visit.Arrange("kit forge", "give Verida 90000", "luck win");
        await visit.DealInDocuments("Oren", "Better my gear");
        await game.Until(() => bench.IsVisible);
        await visit.Painted();
        // The order of the pages is relied on here: setting gems, taking them out, enchanting.
        var socketing = bench.Pages[0];
        var reset = bench.Pages[1];
        var enchanting = bench.Pages[2];

        await game.Drag(For(GearBench.Place.SocketedGear), socketing.GearSlot);
        // A refusal leaves what lies there.
        await game.Drag(For(GearBench.Place.Gem), socketing.GearSlot);
        Assert.NotNull(socketing.GearSlot.item);
        await game.Drag(For(GearBench.Place.Gem), socketing.GemSlot!);
        await game.Until(() => socketing.ActionButton.Enabled);
        // Read only once the button is enabled and before the click, so that the difference is the
        // price of this one piece of work.
        var purse = visit.Purse();
        await game.Click(socketing.ActionButton);
        await game.Until(() => GemSockets.Filled(For(GearBench.Place.SocketedGear).item!) == 1);
        await visit.Painted();
        // Success costs something and also clears the gear slot, so the gear has to be laid in
        // again for the next page.
        Assert.Equal((true, null), (visit.Purse() < purse, socketing.GearSlot.item));

        await game.Click(bench.uiDocument!.Root!.Need("menu-reset-socket-button"));
        // Activating a bag slot lays the item on the page that is open, so the menu button must be
        // clicked first.
        For(GearBench.Place.SocketedGear).Activate();
        await game.Until(() => reset.ActionButton.Enabled);
        await game.Click(reset.ActionButton);
        await game.Until(() => GemSockets.Filled(For(GearBench.Place.SocketedGear).item!) == 0);

        await game.Click(bench.uiDocument.Root.Need("menu-enchant-button"));
        For(GearBench.Place.EnchantedGear).Activate();
        await game.Until(() => enchanting.ActionButton.Enabled);
        Assert.StartsWith("Enchant to level 1", enchanting.Description);
        // Whatever lies there goes home with the window.
        bench.Hide();
        Assert.All(Bags, static slot => Assert.Null(slot.UIActivatable?.Link));

        // The price of what was taken away again comes too late.
        bench.Show();
        await game.Click(bench.uiDocument.Root.Need("menu-enchant-button"));
        For(GearBench.Place.EnchantedGear).Activate();
        // Released before the answer is waited for, so the price arrives for an empty slot. It
        // must neither enable the button nor leave a description.
        enchanting.GearSlot.Release();
        await visit.Answered();
        await game.Frames(2);
        Assert.Equal((false, ""), (enchanting.ActionButton.Enabled, enchanting.Description));
    }, new() { Ui = "documents" });

    [Fact]
    public void Recipes_are_made_as_often_as_written() => Visit.ToTheWorld(async visit =>
    {
        var game = visit.Game;
        var book = Find<UISelvaneCraftingBookPanel>();
        await visit.Arrange("give Moon Iron Ore 12");
        // Counted after the gift and not assumed to be 12, so ore the player already had does not
        // upset the sum below.
        var ore = visit.CountOf("Moon Iron Ore");
        await visit.WorkAt("Refinery");
        // The window can be visible before its recipes are there, so both are waited for.
        await game.Until(() => book.IsVisible && book.Recipes.Count > 0);
        await visit.Painted();
        var parts = book.uiDocument!.Root!;
        await game.Click(parts.Descendants.First(static row => row.UserData is UISelvaneCraftRecipeSlot { recipe.recipeName: "Moon Iron" }));
        var count = parts.Need<UITextField>("crafting-count-textfield");
        count.Value = "2";
        // News of the bags leaves what is written.
        await visit.Receive("Small Amrita");
        Assert.Equal("2", count.Value);
        await game.Click(parts.Need("craft-button"));
        await game.Until(() => visit.CountOf("Moon Iron") == 2);
        // Two pieces at three ore each use up six.
        Assert.Equal(ore - 6, visit.CountOf("Moon Iron Ore"));
    }, new() { Ui = "documents", Inhabited = true });

    [Fact]
    public void What_lies_in_the_grid_makes_something_and_goes_home_when_the_player_walks_off() => Visit.ToTheWorld(async visit =>
    {
        var game = visit.Game;
        var grid = Find<UISelvaneCraftingPanel>();
        await visit.Arrange("give River Hide 5", "give Moon Iron Ore 12");
        await visit.WorkAt("Refinery");
        await game.Until(() => grid.IsVisible);
        await visit.Painted();
        var make = grid.uiDocument!.Root!.Need<Button>("craft-button");
        Holding("Moon Iron Ore").Activate();
        await game.Until(() => make.Enabled);

        // Listening starts after the ore has been laid down, so only the move from the first place
        // to the last is counted. It must be told as one update, not as one for the emptied place
        // and another for the filled one.
        var told = visit.Overhear(static request => request == "crafting.GRID_UPDATED");
        await game.Drag(grid.Slots[0], grid.Slots[8]);
        await visit.Painted();
        // Single also fails if the ore were to lie in two places at once.
        Assert.Equal((8, 1), (grid.Slots.Index().Single(static place => place.Item.item is not null).Index, told.Count));
        await game.Click(make);
        await game.Until(() => visit.CountOf("Moon Iron") == 1);

        await visit.Try("go Yard Shore");
        // Leaving the refinery must close both the grid and the recipe book without any click.
        await game.Until(() => !grid.IsVisible && !Find<UISelvaneCraftingBookPanel>().IsVisible);
        await visit.Painted();
        Assert.All(Bags, static slot => Assert.Null(slot.UIActivatable?.Link));
    }, new() { Ui = "documents", Inhabited = true });

    [Fact]
    public void Without_a_stone_nothing_is_enchanted_and_the_smith_says_why() => Visit.ToTheWorld(async visit =>
    {
        var bench = Find<UISelvaneGearModification>();
        await visit.Arrange("give Reedcutter");
        bench.Show();
        await visit.Game.Click(bench.uiDocument!.Root!.Need("menu-enchant-button"));
        var skills = Find<UISelvaneSkillsWindow>();
        skills.Show();
        // The window shown last lies on top. Laying an item on the bench from the bags must then
        // raise the bench again.
        Assert.True(bench.uiDocument!.Order < skills.uiDocument!.Order);
        For(GearBench.Place.EnchantedGear).Activate();
        Assert.True(bench.uiDocument.Order > skills.uiDocument.Order);
        await visit.Answered();
        await visit.Game.Frames(2);
        // Only the weapon was given and no stone, so the button stays disabled, but the
        // description must not be empty.
        Assert.Equal((false, true), (bench.Pages[2].ActionButton.Enabled, bench.Pages[2].Description.Length > 0));
    }, new() { Ui = "documents" });
}
