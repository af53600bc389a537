/*
 * Checks a trade between the visitor and the companion Ana from both ends at once: SelvaneTrade
 * holds the client's side and the realm's own Trade holds the other. Begin brings a trade to the
 * point where Ana's offers are laid out, and Lives compares whether the two sides still regard it
 * as running. The cases then change, accept, cancel or walk away, and count the offer requests
 * that leave the client. Much of this depends on timing, because the client holds changes back for
 * a while before it sends them.
 */
using System.Collections.Concurrent;
using Qel;
using Selvane;

namespace Tests.Services;

public class TradeTests
{
    const int Verida = 1;

    static SelvaneTrade Trade => SelvaneTrade.Instance!;
    static Realm.World World => GameServers.OwnRealm!.World;
    static Realm.Companion Ana => World.Companion("Ana");
    /// <summary>What the client and the realm hold of it.</summary>
    static (bool, bool) Lives => (Trade.TradePartnerOid is not null, World.Do(world => world.Get<Realm.Trade>().IsTrading(Ana)));

    /// <summary>
    /// The realm can be reached over TCP as well, which the first case uses to run the same
    /// exchange over both kinds of connection.
    /// </summary>
    static Arrival WithAna(bool tcp = false) => new() { Tcp = tcp, Prepare = realm => realm.Companion("Ana") };

    /// <summary>Until Ana has laid out her sword, her potions and her coin.</summary>
    static async Task Begin(Visit visit)
    {
        await visit.Try("as Ana trade");
        await visit.Agree();
        await visit.Game.Until(() => Trade.TheirOffers[1] is not null);
    }

    /// <summary>
    /// A refusal and the end of an unanswered invitation go out under this same request, so the
    /// count covers them as well as real offers.
    /// </summary>
    static ConcurrentQueue<string> Offers(Visit visit) => visit.Overhear(request => request == "sv.TRADE_OFFER_REQ");

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Items_and_coin_change_hands_after_a_change_at_the_last_moment(bool tcp) => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.TRADE_COMPLETE);
        await visit.Try("give Verida 100");
        var ore = await visit.Receive("Moon Iron Ore", 4);
        await Begin(visit);
        Assert.Equal((9, 5), (Trade.TheirOffers[0]!.enchantLeval, Trade.TheirOffers[1]!.count));

        // The coin falls into the second of the item, and the item's echo comes back while it waits.
        Trade.ItemPlacedInTradeSlot(ore, 2, send: true);
        Trade.SetCurrencyAmount(Verida, 40);
        // Ana's last update is read, not the client's own state, so this shows that the held-back
        // coin has really reached the other side.
        await visit.Game.Until(() => Ana.Last("sv.TRADE_OFFER_UPDATE")!.Need<Realm.Properties>("currencyOffer2").Count == 1);

        // So does the acceptance, and Ana takes her potions back before it has left.
        Trade.AcceptTrade();
        await visit.Try("as Ana change");
        // Four seconds leave ample time for the waiting acceptance to go out. It must have lapsed,
        // because Ana's offer changed beneath it: the trade still runs, nothing is accepted, and
        // the ore is still laid out.
        await visit.Game.Seconds(4);
        Assert.Equal((false, null, (true, true)), (Trade.AcceptedByMe, Trade.TheirOffers[1], Lives));
        Assert.Equal(ore.itemId, Trade.MyOffers[2]?.itemId);

        Trade.AcceptTrade();
        await visit.Game.Until(() => Trade.TradePartnerOid is null);
        await visit.Answered();
        // One event with one text: a completion that is reported twice would show as a second
        // entry.
        Assert.Equal([["Trade Completed"]], visit.Told(EVENTS.TRADE_COMPLETE));
        Assert.Equal(["Reedcutter"], visit.Inventory.CarriedItems.Where(item => item.enchantLeval == 9).Select(item => item.name));
        // The balance is what remains after the 40 have gone out and Ana's coin has come in, and
        // all four pieces of ore are now hers.
        Assert.Equal((310, 4, (false, false)), (World.Ledger.Count(visit.Guest, "Verida"), World.Ledger.Count(Ana, "Moon Iron Ore"), Lives));

        var offers = Offers(visit);
        // Walking apart cancels a running trade, so after a finished one it must send nothing at
        // all.
        await visit.Try("as Ana walk");
        await visit.Game.Seconds(3);
        Assert.Empty(offers);
    }, WithAna(tcp));

    [Fact]
    public void A_cancel_goes_out_right_after_a_move_and_walking_apart_is_one() => Visit.ToTheWorld(async visit =>
    {
        var ore = await visit.Receive("Moon Iron Ore");
        await Begin(visit);
        Trade.ItemPlacedInTradeSlot(ore, 0, send: true);
        await visit.Game.Seconds(0.1);
        // The move is only a tenth of a second old and may still be waiting to be sent; the cancel
        // must not wait behind it.
        Trade.CancelTrade();
        await visit.Answered();
        Assert.Equal((false, false), Lives);

        await Begin(visit);
        // The ore laid out in the cancelled trade must not appear in the next one.
        Assert.Equal(((true, true), null), (Lives, Trade.MyOffers[0]));
        await visit.Try("as Ana walk");
        await visit.Game.Until(() => Trade.TradePartnerOid is null);
        await visit.Answered();
        Assert.Equal((false, false), Lives);
    }, WithAna());

    [Fact]
    public void Another_invitation_is_refused_or_withdrawn_beside_the_running_trade() => Visit.ToTheWorld(async visit =>
    {
        var stranger = new Realm.Oid(77);
        await Begin(visit);
        var offers = Offers(visit);
        // The stranger's invitation is told to the client alone. Declining it sends the one
        // request that is counted below, and the trade with Ana goes on.
        await visit.Hear("sv.TRADE_START_REQ_PARTNER", new() { ["requesterOid"] = stranger, ["tradeInviteTimeout"] = 30 });
        await visit.Decline();
        await visit.Hear("sv.TRADE_START_REQ_PARTNER", new() { ["requesterOid"] = stranger, ["tradeInviteTimeout"] = 30 });
        // This ending is about the stranger, so it must close only his question. It may neither
        // end the trade with Ana nor cause an answer, which is why the count stays at 1.
        visit.InRealm(_ => visit.Guest.Tell("sv.TRADE_COMPLETE", new() { ["status"] = (byte)2 }, about: stranger.Value));
        await visit.Answered();
        Assert.Equal((1, false, (true, true), "Reedcutter"), (offers.Count, QelOverlay.IsAsking, Lives, Trade.TheirOffers[0]?.name));
    }, WithAna());

    /// <summary>
    /// A withdrawn invitation needs no answer. Walking away or letting the time run out gives
    /// exactly one, and the 33 seconds are long enough to show a second if there were one.
    /// </summary>
    [Theory]
    [InlineData("withdraw trade", 0), InlineData("walk", 1), InlineData("wait", 1)]
    public void An_invitation_that_is_not_taken_gets_one_answer_unless_it_is_withdrawn(string deed, int answers) => Visit.ToTheWorld(async visit =>
    {
        var offers = Offers(visit);
        await visit.Try("as Ana trade");
        await visit.Try($"as Ana {deed}");
        await visit.Game.Seconds(33);
        await visit.Answered();
        Assert.Equal((answers, false, (false, false)), (offers.Count, QelOverlay.IsAsking, Lives));
    }, WithAna());
}
