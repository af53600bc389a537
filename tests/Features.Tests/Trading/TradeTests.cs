/*
 * Checks trading with Ana, above all that nobody locks in an offer whose last change they have not
 * seen. WithAna gives each test the market kit and an open trade window. From there changes come
 * either from the realm, through commands given as Ana, or from HearOffer, which feeds the client
 * an offer message directly. The seal button is disabled after a change and enabled again after a
 * while in sight, which is what Armed waits for. Service shows the client's own state, and some
 * tests look into the realm as well, because the two can disagree for a moment.
 */
using Qel;
using Selvane;

namespace Tests.Trading;

public class TradeTests
{
    /// <summary>
    /// Read on each use, so a test gets the trade service of the game that is running now.
    /// </summary>
    static SelvaneTrade Service => SelvaneTrade.Instance!;

    static void WithAna(Func<Visit, Counter, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("kit market");
        await body(visit, await visit.TradingWithAna());
    });

    /// <summary>
    /// Waits until the seal can be pressed. It must be awaited again after each change to an offer,
    /// since a change disables the seal.
    /// </summary>
    static Task Armed(Visit visit, Counter trade) => visit.Game.Until(() => trade["vt_seal"].Enabled);

    /// <summary>
    /// Side 1 is the player, with nothing offered and no lock, and side 2 is Ana, who has locked.
    /// The sword borrows the template of her first offered item, so she must already be offering
    /// one.
    /// </summary>
    static Task HearOffer(Visit visit, int level, Realm.Properties money)
    {
        List<object?> sword = [new Realm.Oid(77), Service.TheirOffers[0]!.templateId, 1, level, 1, 33, ""];
        return visit.Hear("sv.TRADE_OFFER_UPDATE", new()
        {
            ["offer1"] = new List<object?>(), ["currencyOffer1"] = new Realm.Properties(), ["accepted1"] = false,
            ["offer2"] = new List<object?> { sword }, ["currencyOffer2"] = money, ["accepted2"] = true,
        });
    }

    [Fact]
    public void Items_and_coin_change_hands_once_a_last_change_has_been_seen() => WithAna(async (visit, trade) =>
    {
        await visit.DoubleClick(trade.Cell("vt_trbaggrid", visit.BagSlotOf("Ember Garnet")));
        await trade.Click("vt_you_coin");
        // The letter is dropped and 1200 remains. Together with the garnets the offer is worth
        // 1,650, so they count for 450.
        await visit.Game.Type("12a00");
        await trade.Says("vt_give_v", "1,650");
        await Armed(visit, trade);

        await visit.Try("as Ana change");
        await trade.Says("vt_get_c", "1 ITEM");
        // This press comes right after the change and must not lock anything. Only the press after
        // the second Armed does.
        await visit.Game.Click(trade["vt_seal"]);
        Assert.Equal((false, "AN OFFER MOVED  ·  BOTH LOCKS OPENED"), (Service.AcceptedByMe, trade.Text("vt_band_cap")));

        await Armed(visit, trade);
        await visit.Game.Click(trade["vt_seal"]);
        await visit.Game.Until(() => !QelTradeWindow.IsOpen);
        // 1,200 Verida go out and 250 come in from Ana, the garnets are gone and her Reedcutter
        // arrives with its enchantment of 9.
        Assert.Equal((48_000 - 1200 + 250, 0, 9), (visit.Purse(), visit.CountOf("Ember Garnet"), visit.Carried("Reedcutter").enchantLeval));
    });

    [Fact]
    public void A_change_behind_another_window_waits_to_be_seen() => WithAna(async (visit, trade) =>
    {
        Assert.Equal((false, "WHAT CHANGES HANDS"), (trade["vt_seal"].Enabled, trade.Text("vt_band_cap")));
        await Armed(visit, trade);
        await visit.Game.Press(Key.K);
        await visit.Try("as Ana change");
        // Time spent behind the other window must not count as having seen the change, so the seal
        // is still disabled after these five seconds.
        await visit.Game.Seconds(5);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);
        Assert.Equal((false, "AN OFFER MOVED  ·  BOTH LOCKS OPENED"), (trade["vt_seal"].Enabled, trade.Text("vt_band_cap")));
        await Armed(visit, trade);
    });

    [Fact]
    public void A_lock_that_crosses_a_change_on_its_way_seals_nothing() => WithAna(async (visit, trade) =>
    {
        await Armed(visit, trade);
        // No frame runs between the two, so the client cannot have heard of the change.
        visit.InRealm(world => world.Try(visit.Guest, "as Ana change"));
        // The service is called directly because the client still shows the old offer as ready.
        // The realm must turn the lock down, keep the trade going and leave the purse at 48,000.
        Service.AcceptTrade();
        await trade.Says("vt_get_c", "1 ITEM");
        await visit.Painted();
        visit.InRealm(world => Assert.True(world.Get<Realm.Trade>().IsTrading(visit.Guest)));
        Assert.Equal((false, 48_000), (Service.AcceptedByMe, visit.Purse()));
    });

    [Fact]
    public void A_plain_sword_in_place_of_an_enchanted_one_is_a_change() => WithAna(async (visit, trade) =>
    {
        await HearOffer(visit, level: 15, []);
        await trade.Says("vt_seal_s", "ANA HAS LOCKED  ·  READY");
        // The same offer heard twice is no change and leaves the seal enabled.
        await HearOffer(visit, level: 15, []);
        await visit.Painted();
        Assert.True(trade["vt_seal"].Enabled);

        // Template and count stay the same and only the enchantment falls from 15 to 0. Comparing
        // items by template alone would miss it.
        await HearOffer(visit, level: 0, []);
        await visit.Painted();
        Assert.False(trade["vt_seal"].Enabled);
    });

    [Fact]
    public void Another_currency_does_not_pass_for_Verida() => WithAna(async (visit, trade) =>
    {
        // Key 1 is counted as Verida. The 5,000 under key 13 must appear as a row of its own and
        // stay out of the worth of the offer.
        await HearOffer(visit, level: 0, new() { ["1"] = 200, ["13"] = 5000 });
        await trade.Says("vt_them_coin", "200");
        Assert.Equal("5,000", trade.Row("vt_get", "FREEBIE COIN").Need<Label>("count").Text);
        Assert.DoesNotContain("5,", trade.Text("vt_get_v"), StringComparison.Ordinal);
    });

    [Fact]
    public void Coin_that_was_just_typed_is_offered_but_not_locked() => WithAna(async (visit, trade) =>
    {
        await Armed(visit, trade);
        await trade.Click("vt_you_coin");
        await visit.Game.Type("500");
        // The seal was ready before the typing, but the fresh 500 is itself a change. The press
        // sends the coin and does not lock.
        await trade.Click("vt_seal");
        Assert.Equal((false, "500"), (Service.AcceptedByMe, trade.Text("vt_give_v")));
    });

    [Theory]
    [InlineData("99999999", "48,000")]
    [InlineData("123456789012345678901234567890", "0")]
    public void No_more_coin_is_offered_than_is_held(string typed, string offered) => WithAna(async (visit, trade) =>
    {
        await trade.Click("vt_you_coin");
        await visit.Game.Type(typed);
        await visit.Game.Seconds(1.5);
        await visit.Painted();
        Assert.Equal(offered, trade.Text("vt_give_v"));
    });

    [Fact]
    public void Bound_things_stay_in_the_bag_and_offered_ones_come_back() => WithAna(async (visit, trade) =>
    {
        // A soulbound item can be chosen, but the button that offers it stays disabled.
        await trade.Click(trade.Cell("vt_trbaggrid", visit.BagSlotOf("Silfrijan (soulbound)")));
        Assert.False(trade["vt_offer_add"].Enabled);

        await trade.Click(trade.Cell("vt_trbaggrid", visit.BagSlotOf("Moth Dagger")));
        await trade.Click("vt_offer_add");
        await visit.Game.Seconds(1.1);
        await trade.Click(trade.Cell("vt_you_grid", 0));
        // The cell is looked up again here, since its remove mark is searched for after the click
        // that chose it.
        await trade.Click(trade.Cell("vt_you_grid", 0).FindByClass("vrem")!);
        Assert.Equal("0 / 6 SLOTS", trade.Text("vt_you_n"));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Escape_ends_the_trade_for_both_and_so_does_a_partner_who_walks_off(bool byEscape) => WithAna(async (visit, _) =>
    {
        await (byEscape ? visit.Game.Press(Key.Escape) : visit.Try("as Ana walk"));
        await visit.Game.Until(() => !QelTradeWindow.IsOpen);
        await visit.Painted();
        // A closed window alone would not prove that the trade ended, so the realm is asked too.
        visit.InRealm(world => Assert.False(world.Get<Realm.Trade>().IsTrading(visit.Guest)));
    });
}
