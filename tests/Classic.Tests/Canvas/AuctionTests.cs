/*
 * Plays the canvas auction house through simulated clicks, keys and typing, then checks what the
 * windows show against what the purse and bags hold. The test bodies run inside AtTheAuctioneer,
 * which brings the visitor to an open house with money to spend. From there Choose opens the trade
 * board for a named row, Write fills its fields and Click or Press acts on it. Names, Rows and
 * Settled read the scene afresh at each use, so a figure wanted for a later comparison, such as
 * the purse, has to be stored before the action.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The auction house, played by hand.</summary>
public class AuctionTests
{
    static CanvasAuction House => Find<CanvasAuction>();
    static CanvasAuctionTrade Trade => House.sellPanel;

    /// <summary>
    /// Inactive rows are left out, so an empty list on screen counts as 0 even if row objects
    /// remain in the scene.
    /// </summary>
    static CanvasAuctionSlot[] Rows => [.. Scenes.FindComponents<CanvasAuctionSlot>().Where(static row => row.IsActive)];
    static string[] Names => [.. Rows.Select(static row => row.itemName!.Text)];

    /// <summary>
    /// Runs a test body with the auction realm inhabited and the canvas interface chosen. The 5000
    /// coins are given before the house opens, so a purse read at the start of a body already
    /// includes them.
    /// </summary>
    static void AtTheAuctioneer(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // The visit goes on once the tooltip exists and the bags are known, since the bodies read
        // the purse and carried items straight away.
        await visit.Game.Until(() => CanvasTooltip.Instance is not null && visit.Inventory.BagsAreKnown);
        await visit.Arrange("give Verida 5000");
        await visit.Accost("Padu");
        await visit.Answer("Auction");
        // Choosing the answer must both open the house and close the conversation.
        Assert.True(House.IsOpen && !Visit.Talk.IsOpen);
        await body(visit);
    }, new() { Ui = "canvas", Prepare = static realm => realm.Inhabit<Realm.Auctions>() });

    /// <summary>
    /// Waits for the repaint after the click, so that an assertion on the next line reads the
    /// result and not the state before it.
    /// </summary>
    static async Task Click(Visit visit, Component element)
    {
        await visit.Game.Click(element);
        await visit.Painted();
    }

    /// <summary>
    /// Rows may arrive later than the page they belong to, so the name is awaited before it is
    /// clicked. Where several rows bear the same name, the first is taken.
    /// </summary>
    static async Task Choose(Visit visit, string name)
    {
        await visit.Game.Until(() => Names.Contains(name));
        await Click(visit, Rows.First(row => row.itemName!.Text == name));
    }

    /// <summary>Clicks whatever bears a caption.</summary>
    static Task Press(Visit visit, string caption) => Click(visit,
        House.Object.GetAllInChildren<CanvasLabel>().First(label => label.IsActive && label.Text == caption));

    /// <summary>
    /// Control+A selects what the field already holds, so the typed text replaces it instead of
    /// being added to it. Return then ends the entry before the repaint is awaited.
    /// </summary>
    static async Task Write(Visit visit, CanvasField field, string text)
    {
        await visit.Game.Click(field);
        await visit.Game.Press(Key.A, Modifiers.Control);
        await visit.Game.Type(text);
        await visit.Game.Press(Key.Return);
        await visit.Painted();
    }

    /// <summary>
    /// Joins the button caption, the count and the first summary currency into one line, as in "Buy
    /// Instant: 10/17 for 480". One comparison thus covers the kind of deal, the amount and the
    /// price.
    /// </summary>
    static string Settled =>
        $"{Trade.confirmButtonText!.Text}: {Trade.totalCount!.Text} for {string.Join(' ', TextsOn(Trade.sellSumaryCurrencies[0]))}";
    static long Purse(Visit visit) => visit.Inventory.GetCurrency(1)!.current;
    /// <summary>
    /// Adds up the stacks, because bought ore may lie in more than one; with none carried the sum
    /// is 0.
    /// </summary>
    static int Ore(Visit visit) => visit.Inventory.CarriedItems.Where(static item => item.name == "Moon Iron Ore").Sum(static item => item.count);

    [Fact]
    public void Ore_is_found_bought_across_three_prices_and_taken() => AtTheAuctioneer(async visit =>
    {
        var purse = Purse(visit);
        var ore = Ore(visit);
        Assert.Equal(12, Rows.Length);
        // The caption is compared with the label's raw text, so the sprite tag has to be part of
        // it.
        await Press(visit, "<sprite=0>Materials");
        await Press(visit, "Ore");
        Assert.Equal(["Moon Iron Ore"], Names);
        await Press(visit, "All goods");
        await Write(visit, House.searchInput, "iron o");
        await Choose(visit, "Moon Iron Ore");
        Assert.Equal("Buy Instant: 1/17 for 40", Settled);
        // Ten pieces cost 480 and not 10 × 40 = 400, because the cheapest lot does not hold ten
        // and the rest comes from dearer ones.
        await Write(visit, Trade.sellItemsCount, "10");
        Assert.Equal("Buy Instant: 10/17 for 480", Settled);
        await Click(visit, Trade.confirmButton);
        Assert.Equal((false, purse - 480), (Trade.IsOpen, Purse(visit)));

        await Press(visit, "Transactions");
        await Press(visit, "Bought");
        // The purchase may be split over several rows, so their quantities are added and the
        // number of rows is left open.
        Assert.Equal(10, Rows.Sum(static row => int.Parse(row.itemQuantity!.Text)));
        await Press(visit, "Take all");
        Assert.Equal((0, ore + 10), (Rows.Length, Ore(visit)));
    });

    [Fact]
    public void Three_quick_clicks_on_BUY_INSTANT_buy_once_and_open_no_other_lot() => AtTheAuctioneer(async visit =>
    {
        var purse = Purse(visit);
        await Choose(visit, "Moon Iron Ore");
        // The clicks go to a place on the screen, not to the button itself. Once the first has
        // closed the board, the others fall on whatever lies there, which must not open another
        // lot.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Trade.confirmButton));
        await visit.Painted();
        Assert.Equal((false, purse - 40), (Trade.IsOpen, Purse(visit)));
    });

    [Fact]
    public void A_click_right_behind_the_arrival_of_the_prices_buys_nothing() => AtTheAuctioneer(async visit =>
    {
        var purse = Purse(visit);
        // Opens the board directly, so that the pointer can already rest on the button when the
        // prices arrive.
        House.sellPanel.Open(AuctionDeal.ToBuy(SelvaneAuction.Instance!.Auctions.Values.First(static group => group.item.name == "Moon Iron Ore")));
        await visit.Game.PointAt(Trade.confirmButton);
        await visit.Game.Until(() => Trade.confirmButton.Interactable);
        // Press and release follow as soon as the button can be used, with no pause between. The
        // board must stay open and the purse untouched.
        await visit.Game.PointAt(Trade.confirmButton, InputKind.PointerDown);
        await visit.Game.PointAt(Trade.confirmButton, InputKind.PointerUp);
        await visit.Painted();
        Assert.Equal((true, purse), (Trade.IsOpen, Purse(visit)));
        // After a short wait the same button buys as usual, which shows that the early click was
        // ignored and the button not left dead.
        await visit.Game.Seconds(0.4);
        await Click(visit, Trade.confirmButton);
        Assert.Equal((false, purse - 40), (Trade.IsOpen, Purse(visit)));
    });

    [Fact]
    public void An_order_is_placed_and_cancelled_and_a_sword_is_listed_sold_and_paid() => AtTheAuctioneer(async visit =>
    {
        var purse = Purse(visit);
        await Choose(visit, "Moon Iron Ore");
        // 38 lies below the lowest asking price of 40, so the board offers an order instead of a
        // purchase.
        await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], "38");
        await Write(visit, Trade.sellItemsCount, "5");
        Assert.StartsWith("Place Order: 5/", Settled);
        await Click(visit, Trade.confirmButton);
        // The whole order is paid in advance: 5 × 38 = 190.
        Assert.Equal(purse - 190, Purse(visit));
        await Press(visit, "Transactions");
        await Choose(visit, "Moon Iron Ore");
        // Return on the chosen order cancels it: the row goes and the 190 come back.
        await visit.Game.Press(Key.Return);
        await visit.Painted();
        Assert.Equal((0, purse), (Rows.Length, Purse(visit)));

        await visit.Arrange("give Reedcutter");
        await Press(visit, "Sell");
        await Choose(visit, "Reedcutter");
        await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], "100");
        Assert.Equal("List Sell: 1/1 for 100", Settled);
        await Click(visit, Trade.confirmButton);
        Assert.DoesNotContain("Reedcutter", Names);
        // Listing the sword at 100 takes 13 from the purse at once.
        Assert.Equal(purse - 13, Purse(visit));
        await visit.Game.Seconds(11);
        await Press(visit, "Transactions");
        await Press(visit, "Sold");
        Assert.Equal("Reedcutter ( auction )", Assert.Single(Names));
        await Press(visit, "Take all");
        // The sale pays out 95 of the 100 and the 13 are not returned, so the purse ends 82 above
        // where it began.
        Assert.Equal(purse - 13 + 95, Purse(visit));
    });

    [Fact]
    public void No_board_outlives_its_page_or_takes_the_prices_of_another_thing() => AtTheAuctioneer(async visit =>
    {
        await Choose(visit, "Moon Iron Ore");
        await Press(visit, "Sell");
        Assert.False(Trade.IsOpen);
        await Press(visit, "Browse");

        // The second is asked for before the first has been answered.
        House.sellPanel.Open(AuctionDeal.ToBuy(SelvaneAuction.Instance!.Auctions.Values.First(static group => group.item.name == "Moon Iron Ore")));
        // The board must end up with the prices of the thing asked for last. Until they are there
        // the button stays disabled, so nothing can be bought at the ore's price.
        House.sellPanel.Open(AuctionDeal.ToBuy(SelvaneAuction.Instance.Auctions.Values.First(static group => group.item.name == "Lampwort")));
        Assert.False(Trade.confirmButton.Interactable);
        await visit.Painted();
        Assert.Equal("Buy Instant: 1/50 for 9", Settled);

        // Nothing, a lone sign and a huge number are typed into price and count; the board has to
        // survive them without an exception.
        foreach (var typed in new[] { "", "-", "999999999" })
        {
            await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], typed);
            await Write(visit, Trade.sellItemsCount, typed);
        }
        // Hiding the house closes the board with it and empties the list of auctions.
        House.Hide();
        Assert.False(Trade.IsOpen);
        Assert.Empty(SelvaneAuction.Instance.Auctions);
    });

    [Fact]
    public void A_price_is_named_in_the_coins_of_the_house_whatever_the_books_count_in() => AtTheAuctioneer(async visit =>
    {
        // Makes a chain of three coins, 901 to 903, in which 100 of one make 1 of the next. No
        // amount is set for them, so the visitor cannot pay in them.
        Currency[] chain = [.. Enumerable.Range(901, 3)
            .Select(id => new Currency { id = id, group = 9, position = id - 901, conversionAmountReq = 100, max = 5000 })];
        chain[0].convertsTo = 902;
        chain[1].convertsTo = 903;
        foreach (var coin in chain) visit.Inventory.currencies[coin.id] = coin;
        var terms = new Realm.Properties { ["sPriceVal"] = 1L, ["SPricePerc"] = 0f, ["cPriceVal"] = 0L, ["cPricePerc"] = 0f, ["currency"] = 901 };

        await visit.Hear("AuctionListForGorupUpdate", new(terms) { ["numItemsSell"] = 0, ["numItemsOrder"] = 0 });
        await Choose(visit, "Moon Iron Ore");
        // The price is counted in the middle coin while the house counts in 901. 205 of coin 902
        // are 2 of 903 and 5 of 902, which is why the first summary figure below is 2.
        await visit.Hear("AuctionListForGorupUpdate", new(terms)
        {
            ["numItemsSell"] = 1, ["auctionSell_0Count"] = 9, ["auctionSell_0Price"] = 205L, ["auctionSell_0Currency"] = 902, ["numItemsOrder"] = 0,
        });
        string[] Price() => [.. Trade.sellCurrencyInput.RichInputFields.Select(static field => field.Text)];
        await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], "3");
        // Changing the first field leaves the others as they were. The price of 3, 0 and 40 is
        // above the asking price, so the deal is still an instant purchase.
        Assert.Equal(["3", "0", "40"], Price());
        Assert.Equal("Buy Instant: 1/9 for 2", Settled);
        Assert.Equal(Colour.Parse("#F0806F"), Trade.sellSumaryCurrencies[0].RichAmountText!.Colour);
        await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], "999999999");
        // The entry is cut to the coin's max of 5000, and the smaller coins fall to 0.
        Assert.Equal(["5000", "0", "0"], Price());
    });

    [Fact]
    public void What_is_being_settled_stays_in_sight_and_follows_the_purse() => AtTheAuctioneer(async visit =>
    {
        // Nobody sells one.
        await Choose(visit, "Lake Sapphire ( wanted )");
        // The bid is one coin more than the purse holds, so the next 5 coins must turn the colour
        // without the board being touched.
        await Write(visit, Trade.sellCurrencyInput.RichInputFields[0], $"{Purse(visit) + 1}");
        Assert.Equal(Trade.lackingColor, Trade.sellSumaryCurrencies[0].RichAmountText!.Colour);
        await visit.Arrange("give Verida 5");
        Assert.Equal(Trade.affordableColor, Trade.sellSumaryCurrencies[0].RichAmountText!.Colour);
        // Clicking the title bar could bring the house in front of the board; the higher index
        // shows that the board stays on top.
        await visit.Game.Click(House.titleBar!);
        await visit.Game.Frames(2);
        Assert.True(Trade.IsOpen && Trade.Object.Index > House.Object.Index);
    });
}
