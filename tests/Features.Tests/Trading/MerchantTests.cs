/*
 * Shops at a merchant's counter: choosing wares into a basket, paying, selling, and what happens
 * when answers are late, missing or doubled. AtBarros opens the window with a prepared purse and
 * bag, Choose and Pay act as the player would, and Lines reads the basket back. Where a test must
 * decide itself what the realm answers, it puts a DeafMerchant in as MockSource and plays the
 * replies with Answer and List. The basket is paid line by line, the next one being asked for
 * after the answer to the one before.
 */
using Qel;
using Selvane;

namespace Tests.Trading;

public class MerchantTests
{
    const int AshramSilver = 10;

    /// <summary>The real shelf, whose purchases reach nobody.</summary>
    sealed class DeafMerchant : QelMerchantWindow.SelvaneSource
    {
        /// <summary>
        /// Holds the purchases in the order in which the window asked for them, so a test can tell
        /// what was asked for even though nothing is bought.
        /// </summary>
        public List<(int Template, int Count)> Asked { get; } = [];

        public override void Purchase(int templateId, int count) => Asked.Add((templateId, count));
    }

    static void AtBarros(Func<Visit, Counter, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "kit market");
        await body(visit, await visit.AtTheMerchant());
    });

    /// <summary>
    /// One click for each name, so a name given twice puts two of the ware into the basket.
    /// </summary>
    static async Task Choose(Counter shop, params string[] names)
    {
        foreach (var name in names) await shop.Click(shop.Row("ct_shelf", name));
    }

    /// <summary>
    /// The button only raises the question; the purchase begins when Agree says yes to it.
    /// </summary>
    static async Task Pay(Counter shop)
    {
        await shop.Click("ct_pay");
        await shop.Agree();
    }

    /// <summary>
    /// Lines marked bkl--gone are still among the basket's children after they have left it, and
    /// would be counted if they were not filtered out.
    /// </summary>
    static string[] Lines(Counter shop) =>
        [.. shop["ct_basket"].Children.Where(line => !line.Classes.Has("bkl--gone")).Select(line => line.Need<Label>("name").Text)];

    /// <summary>
    /// The reply names a result and a currency but no ware, so the window has to know by itself
    /// which line it belongs to.
    /// </summary>
    static Task Answer(Visit visit, string result) => visit.Hear("item_purchase_result", new() { ["result"] = result, ["currency"] = "Verida" });

    static Task List(Visit visit, params (int Id, int Stock, long Cost, int Currency)[] wares) =>
        ListOf(NpcInteraction.Instance!.NpcId!.ToLong(), visit, wares);

    /// <summary>
    /// Builds the list as the realm sends it, with numbered keys such as item_0ID and item_0Cost,
    /// and numItems telling how many rows to read. A stock of -1 sets no limit. The merchant's id
    /// is a parameter because the basket belongs to one merchant.
    /// </summary>
    static Task ListOf(long merchant, Visit visit, params (int Id, int Stock, long Cost, int Currency)[] wares)
    {
        var list = new Realm.Properties { ["npcOid"] = new Realm.Oid(merchant), ["numItems"] = wares.Length };
        foreach (var (row, (id, stock, cost, currency)) in wares.Index())
        {
            list[$"item_{row}ID"] = id;
            list[$"item_{row}Count"] = stock;
            list[$"item_{row}Cost"] = cost;
            list[$"item_{row}Currency"] = currency;
        }
        return visit.Hear("MerchantList", list);
    }

    [Fact]
    public void A_basket_in_two_currencies_costs_what_it_says() => AtBarros(async (visit, shop) =>
    {
        await Choose(shop, "Dru", "Dru", "Rice Ball");
        Assert.Equal("Pay 260", shop.Text("ct_pay_t"));
        await Choose(shop, "Temple Feast");
        // The feast is paid in Ashram silver, so one sum can no longer be named and the button
        // shows none.
        Assert.Equal("Pay", shop.Text("ct_pay_t"));

        await Pay(shop);
        await shop.Says("ct_say", "Pleasure doing business. Mind the road.");
        // 260 leave the first purse for the two Dru and the Rice Ball, and 12 leave the silver for
        // the feast.
        Assert.Equal((48_000 - 260, 80 - 12), (visit.Purse(), visit.Purse(AshramSilver)));
        Assert.Equal((2, 1, 1), (visit.CountOf("Dru"), visit.CountOf("Rice Ball"), visit.CountOf("Temple Feast")));
        Assert.Empty(Lines(shop));
    });

    [Fact]
    public void The_last_of_a_ware_is_bought_and_no_more() => AtBarros(async (visit, shop) =>
    {
        // Six are in stock, so the seventh click has to be met with a word from the merchant and
        // must not add to the basket.
        await Choose(shop, [.. Enumerable.Repeat("Silfrijan", 7)]);
        await shop.Says("ct_say", "That is the last of them, friend.");
        await Pay(shop);
        await visit.Game.Until(() => shop.Row("ct_shelf", "Silfrijan").Need<Label>("status").Text == "SOLD OUT");
        Assert.Equal(6, visit.CountOf("Silfrijan"));
    });

    [Fact]
    public void The_tray_follows_its_stacks_and_pays_what_it_says() => AtBarros(async (visit, shop) =>
    {
        await shop.Click("ct_tab_sell");
        await Choose(shop, "Cracked Shell", "Silfrijan (soulbound)", "River Hide", "Moth Dagger");
        // Takes 200 shells away behind the window's back; the line in the tray and the sum on the
        // button must follow. The soulbound stack was clicked too but never entered the tray.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Cracked Shell", 200).Close());
        await visit.Painted();
        Assert.Equal(["Cracked Shell ×1000", "River Hide ×20", "Moth Dagger ×1"], Lines(shop));
        Assert.Equal("Sell 3 stacks for 4,068", shop.Text("ct_pay_t"));

        await Pay(shop);
        // Chosen right after the sale, so that a late update from it could sweep the new line
        // away. The tray must end with Moon Iron alone.
        await Choose(shop, "Moon Iron");
        await visit.Game.Seconds(0.5);
        Assert.Equal(48_000 + 4068, visit.Purse());
        Assert.Equal(["Moon Iron ×12"], Lines(shop));
    });

    [Fact]
    public void Three_quick_clicks_on_YES_pay_once_and_put_nothing_into_the_basket() => AtBarros(async (visit, shop) =>
    {
        await Choose(shop, "Rice Ball");
        await shop.Click("ct_pay");
        await visit.Game.Seconds(0.5);
        // The first click answers the question and takes it off the screen. The other two land on
        // whatever lies beneath, and must neither pay again nor choose a ware.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.Above("ov_cnf_yes")));
        await visit.Answered();
        await visit.Painted();
        Assert.Equal((1, 0), (visit.CountOf("Rice Ball"), Lines(shop).Length));
    });

    /// <summary>
    /// With full bags the amrita can still join the stack already carried, but the Reedcutter needs
    /// a place of its own and is refused. The basket stops there: the 15 paid are for the amrita,
    /// and Dru, which comes after the refusal, is kept unbought.
    /// </summary>
    [Fact]
    public void A_refusal_keeps_the_rest_of_the_basket_and_says_why() => AtBarros(async (visit, shop) =>
    {
        await visit.Arrange("fill");
        await Choose(shop, "Small Amrita", "Reedcutter", "Dru");
        await Pay(shop);
        await shop.Says("ct_short", "You do not have any space in your bags to purchase that item");
        Assert.Equal(["Reedcutter", "Dru"], Lines(shop));
        Assert.Equal(48_000 - 15, visit.Purse());
    });

    [Fact]
    public void An_overdue_success_still_takes_its_line_and_a_second_answer_nothing() => AtBarros(async (visit, shop) =>
    {
        var merchant = new DeafMerchant();
        QelMerchantWindow.MockSource = merchant;
        await Choose(shop, "Dru", "Rice Ball");
        await Pay(shop);
        Assert.Equal("Paying...", shop.Text("ct_pay_t"));

        // No answer has come in time, and the window lets the player try again without dropping
        // the line, as the purchase may still have gone through.
        await shop.Says("ct_say", "No word back from the counter yet. Try PAY again.");
        await Answer(visit, "success");
        // Nothing is awaited any more when the second success comes, so it must not take the Rice
        // Ball's line. That line was never asked for either, as the single entry in Asked shows.
        await Answer(visit, "success");
        await visit.Painted();
        Assert.Equal(["Rice Ball"], Lines(shop));
        Assert.Single(merchant.Asked);
        Assert.True(shop["ct_pay"].Enabled);
        await shop.Says("ct_say", "That one went through after all.");
    });

    [Fact]
    public void Behind_a_window_that_fills_the_screen_no_talk_begins_and_no_card_stays() => AtBarros(async (visit, shop) =>
    {
        await visit.Game.Press(Key.F);
        await visit.Answered();
        Assert.False(QelDialogueWindow.IsOpen);

        await visit.Game.PointAt(shop.Row("ct_shelf", "Dru"));
        await visit.Game.Until(static () => QelTooltip.Visible);
        // Opens the guild window over the counter. The card belongs to what is now covered and has
        // to go, otherwise it would use up the Escape below.
        await visit.Game.Press(Key.G);
        await visit.Game.Seconds(0.3);
        Assert.False(QelTooltip.Visible);
        // So the next Escape is for the window that is seen.
        await visit.Game.Press(Key.Escape);
        Assert.False(QelGuildWindow.IsOpen);
    });

    [Fact]
    public void The_basket_waits_behind_other_windows_and_for_whoever_comes_back_but_not_for_another_merchant() => AtBarros(async (visit, shop) =>
    {
        await Choose(shop, "Dru");
        foreach (var key in (Key[])[Key.G, Key.L, Key.N])
        {
            await visit.Game.Press(key);
            await visit.Game.Seconds(0.3);
            await visit.Game.Press(Key.Escape);
        }
        Assert.Equal((true, "Dru"), (QelMerchantWindow.IsOpen, Assert.Single(Lines(shop))));

        QelMerchantWindow.Close();
        // The same merchant's list keeps the basket even after the window was closed. The list
        // from 4711 holds the same ware at the same price and still empties it, because the
        // merchant is another.
        await List(visit, (12001, -1, 50, 1));
        Assert.Equal("Dru", Assert.Single(Lines(shop)));
        await ListOf(4711, visit, (12001, -1, 50, 1));
        await visit.Painted();
        Assert.Empty(Lines(shop));
    });

    /// <summary>
    /// After a purchase without an answer, a second try could pay twice, so PAY does nothing while
    /// the first message may still be on its way. A heartbeat that has come back settles that. The
    /// case with true closes and reopens the window in between, which must not lift the bar.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Nothing_is_paid_again_until_the_line_has_moved(bool reopens) => AtBarros(async (visit, shop) =>
    {
        var merchant = new DeafMerchant();
        QelMerchantWindow.MockSource = merchant;
        // Until a first heartbeat has come back there is nothing to measure by, and the test would
        // not show what it is meant to.
        await visit.Game.Until(() => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        await Choose(shop, "Dru");
        await shop.Click("ct_pay");
        await visit.Game.Seconds(0.6);
        // Silenced between the question and the yes, so that no heartbeat can settle the purchase
        // that is about to be sent.
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        var sentAt = Clock.Time;
        if (reopens)
        {
            QelMerchantWindow.Toggle();
            QelMerchantWindow.Open();
            await visit.Game.Seconds(0.8);
            await visit.Game.Click(shop.Row("ct_shelf", "Dru"));
        }
        else await shop.Says("ct_say", "No word back");
        await visit.Game.Seconds(0.6);
        await visit.Game.Click(shop["ct_pay"]);
        await visit.Game.Frames(2);
        // The press on PAY raised no question, so a second purchase cannot even be agreed to.
        Assert.False(QelOverlay.IsAsking);

        GameServers.OwnRealm.Switches.Silent = false;
        // This heartbeat leaves after the purchase, so its return tells that nothing sent at
        // sentAt is still under way, and PAY works again.
        visit.World.SendHeartBeatMessage();
        await visit.Answered();
        Assert.False(NetworkAPI.MayBeUnderWay(sentAt));
        await Pay(shop);
        Assert.Equal(2, merchant.Asked.Count);
    });

    /// <summary>
    /// A purchase brings news of the merchant after it, which must not open a window that the
    /// player has closed. If the player asks for the merchant again in the meantime, the window
    /// does open.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Of_a_window_closed_during_a_purchase_only_the_player_opens_another(bool asksAgain) => AtBarros(async (visit, shop) =>
    {
        await visit.Game.Until(() => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        await Choose(shop, "Silfrijan");
        await shop.Click("ct_pay");
        // The answers are slowed before the yes, so that the window is closed while the purchase
        // is still on its way.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(300);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        QelMerchantWindow.Close();
        if (asksAgain)
            NpcInteraction.Instance!.InteractionOptions.First(static reply => reply.interactionType == "Merchant").StartInteraction();
        await visit.Game.Until(() => visit.CountOf("Silfrijan") == 1);
        await visit.Painted();
        Assert.Equal(asksAgain, QelMerchantWindow.IsOpen);
        if (asksAgain) return;
        await visit.OpenBags();
        // With the window shut the bags must not offer to sell to a merchant who is no longer
        // there.
        Assert.Equal("No merchant is open.", visit.BagsText("iv_sellwhat"));
    });

    [Fact]
    public void Goods_that_come_without_an_answer_leave_the_basket() => AtBarros(async (visit, shop) =>
    {
        QelMerchantWindow.MockSource = new DeafMerchant();
        await Choose(shop, "Dru");
        await Pay(shop);
        // The goods themselves arrive while the answer never does. Their coming is proof enough
        // that the line was bought, and it must not be left to be paid again.
        await visit.Arrange("give Dru");
        await shop.Says("ct_say", "Pleasure doing business.");
        await visit.Painted();
        Assert.Empty(Lines(shop));
    });

    [Fact]
    public void A_new_list_leaves_the_scroll_and_the_card_under_the_pointer_alone() => AtBarros(async (visit, shop) =>
    {
        var scroll = (ScrollView)shop["ct_scroll"];
        var tile = shop["ct_shelf"].Children[^1];
        scroll.ScrollTo(tile);
        await visit.Game.Seconds(0.5);
        await visit.Game.PointAt(tile);
        await visit.Game.Until(() => QelTooltip.Visible);
        var offset = scroll.Offset;
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UPDATE, "");
        await visit.Arrange("give Dru");
        await visit.Painted();
        // The shelf must really have been scrolled, or an unchanged offset would say nothing about
        // the new list.
        Assert.True(offset.Y > 0);
        Assert.Equal((offset, true), (scroll.Offset, QelTooltip.Visible));
    });

    [Fact]
    public void A_yes_does_not_outlive_its_price_or_its_window() => AtBarros(async (visit, shop) =>
    {
        var merchant = new DeafMerchant();
        QelMerchantWindow.MockSource = merchant;
        await Choose(shop, "Small Amrita");
        await shop.Click("ct_pay");
        // The price rises while the question is still open. The yes was asked for the old price,
        // so it must buy nothing, and the button shows the new one.
        await List(visit, (visit.Carried("Small Amrita").templateId, -1, 900, 1));
        await shop.Agree();
        Assert.Equal("Pay 900", shop.Text("ct_pay_t"));

        await shop.Click("ct_pay");
        // The realm ends the talk while the question is open; both the window and the question
        // have to go, since a yes given afterwards would have no merchant.
        await visit.Hear("close_dialogue", []);
        await visit.Game.Until(() => !QelMerchantWindow.IsOpen && !QelOverlay.IsAsking);
        Assert.Empty(merchant.Asked);
    });

    [Fact]
    public void A_line_that_waits_for_its_turn_is_not_bought_at_a_new_price() => AtBarros(async (visit, shop) =>
    {
        var merchant = new DeafMerchant();
        QelMerchantWindow.MockSource = merchant;
        var amrita = IdOf("Small Amrita");
        var hide = IdOf("River Hide");
        var iron = IdOf("Moon Iron");
        await List(visit, (amrita, -1, 15, 1), (hide, -1, 20, 1), (iron, -1, 30, 1));
        await visit.Painted();
        await Choose(shop, "Small Amrita", "River Hide", "Moon Iron");
        await Pay(shop);

        // Comes while the first line awaits its answer and the hide is next in turn. The hide was
        // agreed to at 20 and now costs 9,000, so it is passed over and stays in the basket, while
        // the iron, whose price is the same, is still bought.
        await List(visit, (amrita, -1, 15, 1), (hide, -1, 9000, 1), (iron, -1, 30, 1));
        await Answer(visit, "success");
        await Answer(visit, "success");
        await visit.Painted();
        Assert.Equal([(amrita, 1), (iron, 1)], merchant.Asked);
        Assert.Equal("Pay 9,000", shop.Text("ct_pay_t"));

        int IdOf(string name) => visit.Carried(name).templateId;
    });

    [Fact]
    public void A_new_list_during_a_press_costs_no_tap_and_a_long_press_only_reads() => AtBarros(async (visit, shop) =>
    {
        var tile = shop.Row("ct_shelf", "Small Amrita");
        await visit.Game.PointAt(tile, InputKind.PointerDown);
        // The new list arrives between press and release. If it replaced the tile under the
        // pointer, the release would find another element and the tap would be lost.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UPDATE, "");
        await visit.Game.Frames(3);
        await visit.Game.PointAt(tile, InputKind.PointerUp);

        // Held until the card shows, a press is for reading, and its release must not choose the
        // ware. The sum stays at 15, the price of the one amrita from the first press.
        await visit.Game.PointAt(tile, InputKind.PointerDown);
        await visit.Game.Until(() => QelTooltip.Visible);
        await visit.Game.Seconds(0.2);
        await visit.Game.PointAt(tile, InputKind.PointerUp);
        await visit.Painted();
        Assert.Equal("Pay 15", shop.Text("ct_pay_t"));

        // The card that a finger opened can still be read when it is lifted.
        await visit.Tap(tile, seconds: 0.6);
        await visit.Painted();
        Assert.Equal(("Pay 15", true), (shop.Text("ct_pay_t"), QelTooltip.Visible));
    });

    [Fact]
    public void A_total_beyond_all_counting_is_too_dear() => AtBarros(async (visit, shop) =>
    {
        var (amrita, hide) = (visit.Carried("Small Amrita").templateId, visit.Carried("River Hide").templateId);
        // Twice this price is 9,223,372,036,854,775,808, one more than a long can hold, so a plain
        // sum would turn negative and look affordable. The other rows carry negative stock, cost
        // and id and an unknown currency, none of which may upset the shelf or the total.
        await List(visit, (amrita, -1, long.MaxValue / 2 + 1, 1), (hide, -5, -3, 777), (-4, 0, 0, 1));
        await visit.Painted();
        await Choose(shop, "Small Amrita", "Small Amrita", "River Hide");
        Assert.StartsWith("You are 9,223,372,036,854,", shop.Text("ct_short"), StringComparison.Ordinal);
        Assert.False(shop["ct_pay"].Enabled);

        // An empty list is the other extreme: the shelf says that it is empty and there is nothing
        // to pay for.
        await List(visit);
        await visit.Painted();
        Assert.True(shop["ct_empty"].IsShown);
        Assert.False(shop["ct_pay"].Enabled);
    });

    [Fact]
    public void A_shelf_of_two_thousand_wares_can_still_be_searched() => AtBarros(async (visit, shop) =>
    {
        var wares = NpcInteraction.Instance!.MerchantItems;
        // Fills the game's own list up to 2000 with negative ids, which cannot clash with real
        // wares, and the event then tells the window to read it again.
        wares.AddRange(
            Enumerable.Range(1, 2000 - wares.Count).Select(id => new MerchantItem { itemID = -id, count = -1, cost = id, purchaseCurrency = 1 }));
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UPDATE, "");
        await shop.Says("ct_shelfn", "2000 wares");

        await shop.Click("ct_search");
        // The spaces and the capitals must not matter, and one ware of the 2000 is left.
        await visit.Game.Type(" AMRITA ");
        await shop.Says("ct_shelfn", "1 ware");
        await Choose(shop, "Small Amrita");
        Assert.Equal("Pay 15", shop.Text("ct_pay_t"));
    });

    /// <summary>
    /// Common shares have words of their own, and others are told in the hundred: 0.125 is 12.5 and
    /// is given as 12. A factor of 0 gets a phrase without a number, so the merchant never says
    /// that he pays nothing.
    /// </summary>
    [Theory]
    [InlineData(0.25f, "a quarter")]
    [InlineData(0.5f, "half")]
    [InlineData(0f, "what it is worth")]
    [InlineData(0.125f, "12 in the hundred")]
    public void The_merchant_names_his_share(float factor, string share) =>
        Assert.Equal($"Show me what you carry. I pay {share}, same as any honest stall.", MerchantWords.SellLine(factor));
}
