/*
 * Tests what clicks do to an item lent from the bags, or from the worn gear, to a window such as
 * trade, letter, repair, bench, crafting grid or shop. A double click in the bags lends the item:
 * a slot of the window shows it, while the bags keep it greyed and linked. The tests then click
 * the greyed item and the window's slot and check who holds it. The helpers here differ only in
 * the pause between clicks, and that pause decides what the game takes for a double click.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>What becomes of an item by click and double click while it lies in some window.</summary>
public class HeldItemTests
{
    /// <summary>
    /// Searches again on each call, as bag slots may be redrawn between two clicks, and throws if
    /// the item is in none of them.
    /// </summary>
    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Places.First(slot => slot.CurrentItem?.name == item);

    /// <summary>
    /// The pause of 0.4 seconds keeps the next click from being taken as the second half of a
    /// double click.
    /// </summary>
    static async Task Click(Visit visit, Component element)
    {
        await visit.Game.Click(element);
        await visit.Game.Seconds(0.4);
        await visit.Painted();
    }

    static async Task DoubleClick(Visit visit, Component element)
    {
        // No wait follows this click, so that it pairs with the one made by Click, which then
        // brings the pause.
        await visit.Game.Click(element);
        await Click(visit, element);
    }

    [Fact]
    public void Each_window_holds_what_was_clicked_until_it_is_given_back() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 60", "kit forge", "give Moth Dagger", "give Reedcutter");
        // The smith's row needs a damaged piece to lay in.
        await visit.WearDown("Reedcutter", 40);
        await visit.TradeWithAna();
        var (trade, letter, smith) = (Find<CanvasTradeWindow>(), Find<CanvasMailBox>(), Find<CanvasRepairWindow>());
        var (bench, grid, stall) = (Find<CanvasGearModification>(), Find<CanvasCraftingPanel>(), Find<CanvasCreateShop>());
        var (bags, card) = (Find<CanvasInventory>(), CanvasTooltip.Instance!);
        (CanvasWindowBase Window, string Item, Action Open)[] rows =
        [
            (trade, "Moth Dagger", static () => { }), (letter, "Moth Dagger", letter.ShowCompose), (smith, "Reedcutter", smith.Show),
            (bench, visit.Inventory.CarriedItems.First(static item => GearBench.Takes(GearBench.Place.SocketedGear, item)).name, bench.Show),
            (grid, "Moth Dagger", grid.Show),
            (stall, "Moth Dagger", () => visit.InRealm(_ => visit.Guest.Tell("start_player_shop", new() { ["slots"] = 3 }))),
        ];
        // The rows share one visit and mostly one dagger, so each has to end with the item free
        // again or the next could not lend it.
        foreach (var (window, name, open) in rows)
        {
            open();
            await visit.Painted();
            CanvasBorrowingSlot[] Full() => [.. window.Object.GetAllInChildren<CanvasBorrowingSlot>().Where(slot => slot.Item?.name == name)];
            bags.Show();
            await visit.Painted();
            await DoubleClick(visit, Holding(name));
            Assert.True(Full().Length == 1, $"{window.Name} holds no {name}.");

            // Nothing can be done with the grey one, whatever lies in front.
            Find<CanvasCharacterPanel>().Show();
            bags.Show();
            await Click(visit, Holding(name));
            // A click on the lent item shows its card but does not pin it.
            Assert.Equal((true, false), (card.IsVisible, card.IsPinned));
            await DoubleClick(visit, Holding(name));
            Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftAlt, Modifiers = Modifiers.Alt });
            await Click(visit, Holding(name));
            // Without this release Alt would stay down for the clicks that follow and for the
            // later rows.
            Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftAlt });
            // One slot and one item in the bags: the clicks neither lent it twice, nor put it on,
            // nor gave it back.
            Assert.Equal((1, 1), (Full().Length, visit.CountOf(name)));

            Find<CanvasCharacterPanel>().Hide();
            // Brought to the front so that the click meets the window's slot and not something
            // lying over it.
            SelvaneUIUtility.BringToFront(window.Object);
            // In the grid a click asks first, by the button of its card.
            await (window == grid ? DoubleClick(visit, Full()[0]) : Click(visit, Full()[0]));
            // A slip of the hand takes nothing out of a trade or a letter.
            Assert.True(Full().Length == (window == trade || window == letter ? 1 : 0), $"{window.Name} keeps the {name}.");
            window.Hide();
            await visit.Painted();
            // Closing must undo the link even in a trade or a letter, where the single click above
            // left the item in its slot.
            Assert.Null(Holding(name).CanvasActivatable!.Link);
        }
    });

    [Fact]
    public void A_worn_piece_that_lies_on_a_bench_stays_on() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 60", "give Reedcutter");
        visit.Carried("Reedcutter").Activate();
        await visit.Painted();
        await visit.Try("wear 40");
        var smith = Find<CanvasRepairWindow>();
        Find<CanvasCharacterPanel>().Show();
        var worn = Find<CanvasCharacterEquipFrame>().slots.Find(static slot => slot.CanvasActivatable?.item?.name == "Reedcutter")!;
        smith.Show();
        // Laid in directly from the slot of the worn gear, so that what is lent here has no place
        // in the bags.
        Assert.True(smith.repairSlots[0].SetActivatable(worn.CanvasActivatable!));
        SelvaneUIUtility.BringToFront(Find<CanvasCharacterPanel>().Object);
        await visit.Painted();
        await Click(visit, worn);
        await DoubleClick(visit, worn);
        // The bags hold none, so neither the click nor the double click has taken the piece off,
        // and the smith still has it.
        Assert.Equal(("Reedcutter", 0), (smith.repairSlots[0].Item?.name, visit.CountOf("Reedcutter")));
    });
}
