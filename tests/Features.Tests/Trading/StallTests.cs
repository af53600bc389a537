/*
 * Plays a buyer at Ana's stall and checks purchases, refusals, the preview of one's own stall and
 * how the window closes. Most tests run through AtAnas, which hands them a purse of 48,000 Verida
 * and the opened stall. A purchase goes from a chosen ware to the buy button and then to a
 * separate yes, and several tests change the stall, its price or the realm's answers between those
 * steps. Results are read from the window's message line and from the purse, so a sale that was
 * merely announced would be noticed.
 */
using Qel;
using Selvane;

namespace Tests.Trading;

public class StallTests
{
    /// <summary>
    /// The money is given before the stall opens, so every purse check in a body counts down from
    /// 48,000.
    /// </summary>
    static void AtAnas(Func<Visit, Counter, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 48000");
        await body(visit, await visit.AtAnasStall());
    });

    [Fact]
    public void Part_of_a_stack_is_bought_and_in_the_end_the_last_ware() => AtAnas(async (visit, stall) =>
    {
        Assert.True(QelInventoryWindow.IsOpen);
        await stall.Click(stall.Row("st_shelf", "Small Amrita"));
        // The amount starts at 1, so two steps up make 3, and 3 × 90 is the 270 that leaves the
        // purse.
        foreach (var button in (string[])["st_qup", "st_qup", "st_buy"]) await stall.Click(button);
        await stall.Agree();
        await stall.Says("st_say", "Bought ×3 Small Amrita. It is in your bag.");
        Assert.Equal((48_000 - 270, 3), (visit.Purse(), visit.CountOf("Small Amrita")));

        // The shelf is read anew on each round because a purchase changes its children. Buying the
        // whole of each ware empties one tile per round, and the loop ends when none is left.
        while (stall["st_shelf"].Children is [var tile, ..])
        {
            await stall.Click(tile);
            // The button for the whole stack is not shown for every ware, and a hidden one is not
            // clicked.
            if (stall["st_qall"].IsShown) await stall.Click("st_qall");
            await stall.Click("st_buy");
            await stall.Agree();
        }
        await stall.Says("st_say", "Bought Heron's Bow. That was the last of it.");
        Assert.Equal("SOLD OUT", stall.Text("st_count"));
    });

    [Fact]
    public void A_second_click_on_its_box_opens_a_stall() => AtAnas(async (visit, stall) =>
    {
        await stall.Click("st_x");
        await visit.Game.Seconds(0.5);
        // The first click on the box does not open the stall yet. Painted lets the game take it in
        // before the second one follows.
        for (var click = 0; click < 2; click++)
        {
            await visit.ClickAt(Visit.OnScreen(visit.AnasStall!));
            await visit.Painted();
        }
        await visit.Opened<QelStallWindow>();
        Assert.Equal(("ANA'S STALL", "FROM 90 VERIDA"), (stall.Text("st_title"), stall.Text("st_worth")));
    });

    [Fact]
    public void A_stall_that_closes_before_the_yes_sells_nothing() => AtAnas(async (visit, stall) =>
    {
        await stall.Click(stall.Row("st_shelf", "Moth Dagger"));
        await stall.Click("st_buy");
        // Her new stall takes the place of this one, for which the realm then sends an empty list.
        visit.InRealm(world => world.Try(visit.Guest, "as Ana stall"));
        // The yes answers a question about a ware that has since gone, so the realm must refuse it
        // and the purse stays at 48,000.
        await stall.Agree();
        await stall.Says("st_say", "Someone was quicker: that ware is gone.");
        Assert.Equal(48_000, visit.Purse());
    });

    [Fact]
    public void Another_buyers_update_is_not_taken_for_the_players_purchase() => AtAnas(async (visit, stall) =>
    {
        await stall.Click(stall.Row("st_shelf", "Moth Dagger"));
        await stall.Click("st_buy");
        await visit.Game.Seconds(0.6);
        // From here the realm gives no answer, so the only stall update the client hears is the
        // one dispatched by hand below.
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        SelvaneEventSystem.DispatchEvent(EVENTS.SHOP_UPDATE, "");
        await visit.Game.Seconds(1);
        // A foreign update must leave the purchase pending. The wait then runs out by itself and
        // ends in a warning, not in a success or a refusal.
        Assert.Equal("Paying the seller…", stall.Text("st_say"));
        await stall.Says("st_say", "No word from the stall yet. Check your bag before buying again.");
    });

    [Fact]
    public void A_bargain_of_another_buyer_leaves_in_front_what_was_opened_since() => AtAnas(async (visit, stall) =>
    {
        await visit.Game.Press(Key.U);
        await visit.Game.Seconds(0.5);
        // The update refreshes the stall behind the chronicle. Both stay open, but the chronicle
        // must remain in sight.
        SelvaneEventSystem.DispatchEvent(EVENTS.SHOP_UPDATE, "");
        await visit.Game.Seconds(0.5);
        Assert.Equal((true, true), (QelStallWindow.IsOpen, QelChronicleWindow.Instance!.IsInSight));

        // Looking at the stall again is the player's own wish, and that does bring its window back
        // to the front.
        SelvanePlayerShop.Look(visit.AnasStall!.Oid, OID.fromLong(visit.AnasStall.Oid));
        await visit.Game.Until(static () => QelStallWindow.Instance!.IsInSight);
    });

    [Fact]
    public void A_yes_pays_no_other_price_than_it_was_asked_for() => AtAnas(async (visit, stall) =>
    {
        await stall.Click(stall.Row("st_shelf", "Moth Dagger"));
        await stall.Click("st_buy");
        // The price changes under an open question. The yes that follows belongs to the old price,
        // so nothing is paid and the total shows the new 6,500.
        SelvanePlayerShop.Instance!.PlayerShopSellItems.First(line => line.item.name == "Moth Dagger").cost = 6500;
        await stall.Agree();
        Assert.Equal((48_000, "6,500"), (visit.Purse(), stall.Text("st_tot")));
    });

    [Fact]
    public void The_picture_opens_and_closes_the_card_and_Escape_one_layer_at_a_time() => AtAnas(async (visit, stall) =>
    {
        await stall.Click(stall.Row("st_shelf", "Moth Dagger"));
        // Ending on true leaves the card open, which gives the Escape steps below their first
        // layer.
        foreach (var isOpen in (bool[])[true, false, true])
        {
            await stall.Click("st_pk_well");
            Assert.Equal(isOpen, QelTooltip.Visible);
        }
        // Each pair says whether the chosen ware and the stall are still there. The first press
        // closes only the card, the second drops the ware, the third closes the stall.
        foreach (var left in new[] { (true, true), (false, true), (false, false) })
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(0.3);
            Assert.Equal(left, (stall["st_pick"].IsShown, QelStallWindow.IsOpen));
        }
        // The bag was opened together with the stall and must go with it.
        Assert.False(QelInventoryWindow.IsOpen);
    });

    [Fact]
    public void The_preview_sells_nothing_and_leads_back_to_the_stall_page() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("kit market");
        await visit.OpenStallPage();
        await visit.PutOnCounter("River Hide", 110);
        await visit.ClickInBags("iv_vd_peek");
        var stall = await visit.Opened<QelStallWindow>();
        await stall.Click(stall.Row("st_shelf", "River Hide"));
        Assert.Equal(("BUYERS BUY HERE", false), (stall.Text("st_buy_t"), stall["st_buy"].Enabled));

        await stall.Click("st_x");
        // Closing the preview returns to the bag's selling page, not to the plain bag or the
        // world.
        Assert.True(QelInventoryWindow.InVendMode);
    });

    [Theory]
    [InlineData("Ana's Shop", "Ana")]
    [InlineData(" Old Shop Stall ", "Old Shop")]
    [InlineData("Shop", "Shop")]
    [InlineData("<b>Ana</b> > <size=900 Shop", "Ana")]
    public void A_keeper_is_known_by_the_name_of_the_stall(string stall, string keeper) =>
        Assert.Equal(keeper, StallSign.Clean(QelStallWindow.SelvaneStallSource.Owner(stall)));
}
