/*
 * Goes through one visit to the auction house: searching, ordering, offering goods for sale and
 * looking at the visitor's own dealings. Row picks a line by its item and Write fills a field.
 * Both the buying and the selling half go through the same trade panel, so what is written there
 * depends on the row clicked last.
 */
using Qel;

using Selvane;

static class CanvasAuctionStations
{
    /// <summary>
    /// Compares with the translated name, as that is what the row displays. Contains allows extra
    /// text around it, but a short name can also match a longer one, and First throws when no row
    /// fits.
    /// </summary>
    static CanvasAuctionSlot Row(string item) =>
        Scenes.FindComponents<CanvasAuctionSlot>().First(row => row.itemName!.Text.Contains(QelLocalize.T(item), StringComparison.Ordinal));

    [Station(33, Ui = "canvas")]
    static async Task The_canvas_auction_house(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 48", "kit money", "give Moon Iron Ore 30", "give Small Amrita 18", "give Nightwarden 1 +9", "give Ember Garnet 6");
        SelvaneEventSystem.DispatchEvent(EVENTS.AUCTION_OPEN);
        await visit.Painted();
        await tour.Seconds(0.3);
        await tour.Save("canvas-auction");
        await tour.Click(Find<CanvasAuction>().searchInput);
        await tour.Type("iron o");
        await tour.Press(Key.Return);
        await visit.Painted();
        await tour.Click(Row("Moon Iron Ore"));
        await visit.Painted();
        await tour.Seconds(0.3);
        await tour.Save("canvas-auction-buy");

        var trade = Find<CanvasAuctionTrade>();
        // The amount is written before the price, with a picture after each to show how the panel
        // responds.
        await Write(tour, trade.sellItemsCount, "10");
        await tour.Save("canvas-auction-three-prices");
        await Write(tour, trade.sellCurrencyInput.RichInputFields[0], "38");
        await tour.Save("canvas-auction-order");
        await tour.Click(trade.confirmButton);
        await visit.Painted();

        await tour.Click(Find<CanvasAuction>().sellMenuButton);
        await visit.Painted();
        await tour.Save("canvas-auction-goods");
        await tour.Click(Row("Moon Iron Ore"));
        await visit.Painted();
        await tour.Save("canvas-auction-sell");
        await Write(tour, trade.sellCurrencyInput.RichInputFields[0], "90");
        await tour.Save("canvas-auction-list");
        await tour.Click(trade.confirmButton);
        await visit.Painted();
        await tour.Click(Find<CanvasAuction>().transactionsMenuButton);
        await visit.Painted();
        await tour.Save("canvas-auction-own");
    }

    /// <summary>
    /// Replaces the field's text instead of adding to it, and ends with Return to commit the value.
    /// </summary>
    static async Task Write(Tour tour, CanvasField field, string text)
    {
        await tour.Click(field);
        await tour.Press(Key.A, Modifiers.Control);
        await tour.Type(text);
        await tour.Press(Key.Return);
    }
}
