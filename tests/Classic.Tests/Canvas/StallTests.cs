/*
 * Checks how a stall is set up, first on a bare StallDraft and then through the canvas window with
 * a realm behind it. In the draft, Price names a piece and its row, Save gives it a price, and
 * Open turns the saved rows into the message for the realm or returns null. The window test goes
 * the same way by dragging, typing and saving, then reads purse and bags to see what the realm
 * did.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Setting up a stall: the draft by itself, and the canvas window against the realm.</summary>
public class StallTests
{
    /// <summary>
    /// The id doubles as template id, so the message shows which piece a row holds. The count of 5
    /// differs from the stack limit of 20 to tell the two apart.
    /// </summary>
    static SelvaneInventoryItem Piece(long id, int count = 5) =>
        new() { itemId = new(id), templateId = (int)id, name = $"{id}", count = count, stackLimit = 20 };

    [Fact]
    public void A_draft_replaces_hides_no_saved_row_and_sells_whole_stacks()
    {
        var draft = new StallDraft();
        draft.Begin(slots: 4);
        Assert.Null(draft.Open("Lamps"));
        foreach (var (row, piece) in ((int, SelvaneInventoryItem)[])[(0, Piece(1)), (3, Piece(2)), (0, Piece(3))])
        {
            draft.Price(piece, wanted: false, row);
            Assert.Equal("Price can't be zero", draft.Save(1, 0, 1));
            Assert.Null(draft.Save(1, 30, quantity: 2));
        }
        draft.Price(Piece(4), wanted: true, row: 1);
        Assert.Equal(20, draft.Quantity(400));
        draft.Save(1, long.MaxValue, quantity: -3);
        // The total stops at the largest long instead of overflowing when the price is multiplied
        // by 20.
        Assert.Equal(long.MaxValue, StallDraft.Total(long.MaxValue, 20));

        // Two sales and one wish take three of the four slots, so one empty row can still be
        // filled on either side.
        Assert.Equal([true, true, true, true], Enumerable.Range(0, 4).Select(row => draft.HasRow(wanted: false, row)));
        Assert.Equal([true, true, false, false], Enumerable.Range(0, 4).Select(row => draft.HasRow(wanted: true, row)));
        // Piece 3 replaced piece 1 on row 0 and so comes after piece 2. Sales carry no count, and
        // the wish for -3 was saved as 1.
        Assert.Equal(
            "message=Lamps sitemOid0=2 sitemCurr0=1 sitemCost0=30 sitemOid1=3 sitemCurr1=1 sitemCost1=30 sellNum=2 "
            + "bitemId0=4 bitemCount0=1 bitemCurr0=1 bitemCost0=9223372036854775807 buyNum=1",
            string.Join(' ', draft.Open("Lamps")!.Select(entry => $"{entry.Key}={(entry.Value.Is(out OID? id) ? id.ToLong() : entry.Value.Boxed)}")));

        // The realm would leave out what is beyond the slots.
        draft.Price(Piece(5), wanted: true, row: 0);
        // It lies on the stall, and would be left out without a word.
        Assert.Equal((null, "Set the price first."), (draft.Open("Lamps"), draft.Missing));
        draft.Save(1, 30, quantity: 1);
        // With two sales and two wishes the slots are full, and the sale side keeps just its saved
        // rows 0 and 3.
        Assert.Equal([true, false, false, true], Enumerable.Range(0, 4).Select(row => draft.HasRow(wanted: false, row)));
    }

    [Fact]
    public void A_stall_opens_with_a_ware_and_a_wish_and_lets_go_of_what_stays() => OnTheCanvas(async visit =>
    {
        var game = visit.Game;
        var stall = Find<CanvasCreateShop>();
        await visit.Arrange("give Stall Permit 2", "give Moth Dagger", "give Lampwort 6", "give Verida 500");
        await game.Press(Key.I);
        await visit.Painted();
        CanvasInventorySlot Holding(string item) => Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == item);

        visit.Carried("Stall Permit").Activate();
        await game.Until(() => stall.IsOpen);
        await game.Drag(Holding("Moth Dagger"), stall.sellEntries[1].itemSlot);
        Assert.NotNull(Holding("Moth Dagger").CanvasActivatable!.Link);
        // Escape drops the unpriced dagger and its link but leaves the window open.
        await game.Press(Key.Escape);
        Assert.Equal((true, null), (stall.IsOpen, Holding("Moth Dagger").CanvasActivatable!.Link));

        await game.Drag(Holding("Moth Dagger"), stall.sellEntries[0].itemSlot);
        await game.Click(stall.priceInput.RichInputFields[0]);
        await game.Type("90");
        stall.PriceSave();
        stall.StartShop();
        Assert.True(stall.IsOpen);
        await game.Click(Named("Wanted tab"));
        await game.Frames(2);
        await game.Drag(Holding("Lampwort"), stall.buyEntries[0].itemSlot);
        Assert.Equal($"{Holding("Lampwort").CurrentItem!.stackLimit}", stall.priceQuantity.Text);
        await game.Click(stall.priceInput.RichInputFields[0]);
        await game.Type("10");
        stall.changeQuantitySlider(20);
        stall.PriceSave();
        stall.messageInput.SetSilently("Blades for lamps");
        stall.StartShop();
        // The wish costs 10 × 20 = 200 of the 500 Verida.
        await game.Until(() => visit.Purse() == 300);
        Assert.Equal((0, 6, 1, false), (visit.CountOf("Moth Dagger"), visit.CountOf("Lampwort"), visit.CountOf("Stall Permit"), stall.IsOpen));
        Assert.Null(Holding("Lampwort").CanvasActivatable!.Link);
    });
}
