/*
 * Tests buying from a merchant, trading with another player's stall and looking after one's own,
 * each checked against the purse and the bags. Trades begin with a click or a drag on a row, then
 * pass through a count panel or a question before the realm books them. The Click helpers wait
 * with Painted after each click, so that the next step sees the outcome. Overhear collects the
 * requests that go out, which shows that a step sent nothing or sent it once. Where a certain
 * answer is needed, Hear hands the window a message as if it came from the realm.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Merchants and stalls on the canvas, against the realm.</summary>
public class MarketTests
{
    /// <summary>
    /// The id of the currency, by which the purse is asked.
    /// </summary>
    const int Verida = 1;

    static string Page(CanvasWaresWindow window) => window.RichCurrentPageText!.Text;
    static int Rows(CanvasWaresWindow window) => window.entries.Count(row => row.IsActive);

    /// <summary>
    /// Leaves out inactive rows, which can exist in the window without showing a ware. First throws
    /// if the ware is not on the current page.
    /// </summary>
    static CanvasMerchantItemEntry Row(CanvasWaresWindow window, string ware) =>
        window.entries.First(row => row.IsActive && row.nameRich!.Text == ware);

    static async Task Click(Visit visit, Component element)
    {
        await visit.Game.Click(element);
        await visit.Painted();
    }

    /// <summary>
    /// Finds the element by name inside the given component, so equal names in other windows do not
    /// matter.
    /// </summary>
    static Task Click(Visit visit, Component within, string name) => Click(visit, within.Object.FindFirst(name)!.Box!);

    [Fact]
    public void A_merchant_sells_by_the_count_and_buys_from_the_bags() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 1000", "give Lampwort 5");
        await visit.DealWith("Barro", "Show me");
        var window = Find<CanvasMerchantFrame>();
        var bags = Find<CanvasInventory>();
        Assert.True(window.IsOpen && bags.IsOpen);
        var asked = visit.Overhear(request => request.StartsWith("/purchaseItem", StringComparison.Ordinal));

        var before = visit.Purse(Verida);
        await Click(visit, Row(window, "Rice Ball"));
        await Click(visit, window, "buy");
        Assert.Equal((1, before - 20), (visit.CountOf("Rice Ball"), visit.Purse(Verida)));

        await Click(visit, Row(window, "Rice Ball"));
        // The count begins at 1, so six more make 7, and 7 * 20 gives the sum of 140. With the one
        // bought before, that is 8 for 160.
        for (var i = 0; i < 6; i++) await Click(visit, window, "more");
        Assert.Equal(["140"], TextsOn(window.purchaseCountPanel!.sumCost[0]));
        await Click(visit, window, "buy");
        Assert.Equal((8, before - 160), (visit.CountOf("Rice Ball"), visit.Purse(Verida)));

        // Nothing is bought by an empty count, nor by none.
        await Click(visit, Row(window, "Rice Ball"));
        foreach (var typed in (string[])["", "0"])
        {
            // Sets the text directly to reach values that the buttons do not give. The panel must
            // stay open, and the number of requests must stay at 2.
            window.purchaseCountPanel.RichPurchaseCountText!.Text = typed;
            await Click(visit, window, "buy");
        }
        Assert.True(window.purchaseCountPanel.IsOpen);
        Assert.Equal(2, asked.Count);
        // Escape closes the count panel first and leaves the merchant's window open behind it.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (window.purchaseCountPanel.IsOpen, window.IsOpen));

        // With a merchant open, activating a bag slot offers its item for sale, here the whole
        // stack of five.
        bags.Slots.First(slot => slot.CurrentItem?.name == "Lampwort").Activate();
        await visit.Agree();
        await visit.Painted();
        Assert.Equal(0, visit.CountOf("Lampwort"));
        Assert.True(visit.Purse(Verida) > before - 160);

        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_NPC_DIALOGUE, "");
        await visit.Game.Frames(2);
        Assert.False(window.IsOpen);
    });

    [Fact]
    public void Automatic_play_waits_for_a_bargain_and_not_for_the_bags_that_stay_open() => OnTheCanvas(async visit =>
    {
        await visit.DealWith("Barro", "Show me");
        await visit.Game.Seconds(3);
        // The open bargain counts as work by hand even after three seconds without input. Once it
        // is closed, the bags may stay open without holding automatic play up.
        Assert.True(Qel.HandWork.IsUnderWay);
        await Click(visit, Find<CanvasMerchantFrame>(), "close");
        await visit.Game.Seconds(1);
        Assert.Equal((false, true, false), (Find<CanvasMerchantFrame>().IsOpen, Find<CanvasInventory>().IsOpen, Qel.HandWork.IsUnderWay));
    });

    [Fact]
    public void Three_quick_clicks_on_BUY_buy_once_and_offer_nothing_else() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 10000");
        await visit.DealWith("Barro", "Show me");
        var window = Find<CanvasMerchantFrame>();
        var asked = visit.Overhear(request => request.StartsWith("/purchaseItem", StringComparison.Ordinal));
        await Click(visit, Row(window, "Rice Ball"));
        // The place is worked out before the first click, so the other two land on the same spot
        // whatever has come up there.
        await visit.Game.ClickThrice(Visitor.PlaceOf(window.Object.FindFirst("buy")!.Box!));
        await visit.Painted();
        Assert.Equal((1, false), (asked.Count, window.purchaseCountPanel!.IsOpen));
    });

    [Fact]
    public void Pages_follow_a_list_that_shrinks() => OnTheCanvas(async visit =>
    {
        var npc = await visit.DealWith("Barro", "Show me");
        var window = Find<CanvasMerchantFrame>();
        while (window.nextButton!.Active) await Click(visit, window, "next");
        var pages = Page(window).Split(" / ");
        Assert.Equal((pages[1], true), (pages[0], window.prevButton!.Active));

        // Builds a merchant's list as the realm would send it, with awkward rows: the first names
        // an unknown item, the second an unknown currency, and the prices are as high as a long
        // can be.
        Realm.Properties List(int count)
        {
            var list = new Realm.Properties { ["npcOid"] = new Realm.Oid(npc.Oid), ["numItems"] = count };
            for (var row = 0; row < count; row++)
            {
                list[$"item_{row}ID"] = row == 0 ? 999_999 : 1301;
                list[$"item_{row}Count"] = row;
                list[$"item_{row}Cost"] = long.MaxValue;
                list[$"item_{row}Currency"] = row == 1 ? 999 : 1;
            }
            return list;
        }

        // The window was on its last page. Seven wares at five to a page leave two on the second,
        // and five wares fit on one page, which shows neither a page number nor a way back.
        await visit.Hear("MerchantList", List(7));
        Assert.Equal(("2 / 2", 2), (Page(window), Rows(window)));
        // The first has no definition, the second no currency.
        await visit.Hear("MerchantList", List(5));
        Assert.Equal(("", 5, false), (Page(window), Rows(window), window.prevButton.Active));
        await Click(visit, window.entries[1]);
        // No check follows: choosing the row with the unknown currency and raising its count just
        // has to pass without an exception.
        await Click(visit, window, "more");
    });

    [Fact]
    public void A_stall_sells_whole_stacks_for_the_price_that_was_named() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 5000");
        await visit.LookAtAnasStall();
        var window = Find<CanvasShopWindow>();
        // A stall opens with what it wants to buy, so the wares it sells have to be called up
        // first.
        window.showBuy();
        await visit.Painted();
        var before = visit.Purse(Verida);
        await Click(visit, Row(window, "Small Amrita"));
        await visit.Decline();
        Assert.Equal(before, visit.Purse(Verida));
        await Click(visit, Row(window, "Small Amrita"));
        await visit.Agree();
        await visit.Painted();
        // One click takes the whole stack of 12, and the price of 90 is for a single piece.
        Assert.Equal((12, before - 12 * 90), (visit.CountOf("Small Amrita"), visit.Purse(Verida)));
    });

    [Fact]
    public void What_a_stall_wants_is_sold_to_it_one_by_one_or_by_the_count() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 5");
        await visit.LookAtAnasStall();
        var window = Find<CanvasShopWindow>();
        var before = visit.Purse(Verida);
        await Click(visit, Row(window, "Lampwort"));
        await visit.Agree();
        await visit.Painted();
        Assert.Equal((4, before + 12), (visit.CountOf("Lampwort"), visit.Purse(Verida)));

        // With Alt held, the click opens the count panel instead of offering one piece. The key is
        // released right after, or later clicks would count as Alt clicks too.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.LeftAlt, Modifiers = Modifiers.Alt });
        await Click(visit, Row(window, "Lampwort"));
        Input.Feed(new(InputKind.KeyUp) { Key = Key.LeftAlt });
        // Six more would make 7, but the count stops at the 4 that are left in the bags. All five
        // sold bring 5 * 12 = 60.
        for (var i = 0; i < 6; i++) await Click(visit, window, "more");
        Assert.Equal("4", window.purchaseCountPanel!.RichPurchaseCountText!.Text);
        await Click(visit, window, "sell");
        Assert.Equal((0, before + 60), (visit.CountOf("Lampwort"), visit.Purse(Verida)));
        // Nothing is left to sell.
        await Click(visit, Row(window, "Lampwort"));
        Assert.False(Qel.QelOverlay.IsAsking);
    });

    [Fact]
    public void A_ware_is_bought_by_dragging_it_into_the_bags() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 1000");
        await visit.DealWith("Barro", "Show me");
        var window = Find<CanvasMerchantFrame>();
        // Dropping the ware on a bag slot opens the count panel, and the purchase is made there.
        await visit.Game.Drag(Row(window, "Small Amrita").itemSlot, Find<CanvasInventory>().Slots[5]);
        await visit.Painted();
        await Click(visit, window, "buy");
        Assert.Equal(1, visit.CountOf("Small Amrita"));
        // The dragged icon must be back exactly over its own slot.
        Assert.Equal(Row(window, "Small Amrita").itemSlot.Box.OnScreen, Row(window, "Small Amrita").itemSlot.CanvasActivatable!.Box.OnScreen);
    });

    [Fact]
    public void Ones_own_stalls_show_by_themselves_and_close_after_a_question() => OnTheCanvas(async visit =>
    {
        // The tags are part of the name and must reach the row's text unchanged.
        const string Sign = "<size=90>Fair prices</size>";
        var list = Find<CanvasPlayerShopList>();
        var closed = visit.Overhear(request => request == "sv.STOP_SHOP");
        await visit.Hear("list_player_shop", new()
        {
            ["num"] = 2, ["sOid0"] = new Realm.Oid(7), ["sMsg0"] = Sign, ["sOid1"] = new Realm.Oid(8), ["sMsg1"] = "Online",
        });
        Assert.Equal((true, Sign, 2), (list.IsOpen, list.Rows.First().RichName!.Text, list.Rows.Count()));
        await Click(visit, list.Rows.First());
        await visit.Decline();
        // Declining the question sends no request to the realm, so the stall stays.
        Assert.Empty(closed);
        await Click(visit, list.Rows.First());
        await visit.Agree();
        // The realm knows of no such stall, and tells which there are.
        await visit.Painted();
        Assert.Equal((1, false), (closed.Count, list.IsOpen));
    });

    [Fact]
    public void Whoever_keeps_a_stall_in_person_has_a_button_that_packs_it_up() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 5");
        var button = Find<CanvasShopClose>();
        Assert.False(button.Get<CanvasGroup>()!.Shown);
        await visit.KeepStall("Lampwort", "Lampwort", price: 15);
        // The five Lampwort move from the bags into the stall, and the button appears with it.
        // Packing up brings them back and hides the button again.
        Assert.Equal((0, true), (visit.CountOf("Lampwort"), button.Get<CanvasGroup>()!.Shown));
        await Click(visit, button);
        await visit.Agree();
        await visit.Painted();
        Assert.Equal((5, false, false), (visit.CountOf("Lampwort"), button.Get<CanvasGroup>()!.Shown, Find<CanvasPlayerShopList>().IsOpen));
    });
}
