/*
 * Plays a trade between Ann and Ben through the commands and requests they send, then checks the
 * messages each gets and who owns what. Begin must come before Offer, since it opens the trade and
 * answers the request for Ben. An Offer always carries the caller's whole side: items, coin and
 * acceptance. IsTrading then tells whether the trade is still open.
 */
namespace Tests;

public class TradeTests : RealmTest
{
    bool IsTrading => World.Do(world => world.Get<Trade>().IsTrading(Ann));

    /// <summary>
    /// The id is read from the last entry of the belongings, so this holds only while a gift lands
    /// at the end of that list.
    /// </summary>
    long Give(Companion owner, string item)
    {
        World.Try(owner, $"give {item}");
        return owner.Belongings.Items[^1].Id;
    }

    /// <summary>
    /// Both are set to Answers.Never first, so that the one response is the one sent here by hand,
    /// with Ann named as the requester.
    /// </summary>
    void Begin()
    {
        (Ann.Answers, Ben.Answers) = (Answers.Never, Answers.Never);
        Ann.Command("/trade", Ben);
        Ben.Ask("sv.TRADE_START_REQ_RESPONSE", new() { ["requesterOid"] = new Oid(Ann.Id) });
    }

    void Offer(Companion who, bool accepts, int coin = 0, params long[] items) => who.Ask("sv.TRADE_OFFER_REQ", new()
    {
        ["partnerOid"] = new Oid((who == Ann ? Ben : Ann).Id), ["accepted"] = accepts, ["cancelled"] = false,
        ["offerItems"] = items.Select(object? (id) => new Oid(id)).ToList(), ["offerCurrencies"] = new Properties { ["1"] = coin },
    });

    [Theory]
    [InlineData("twice", "InvalidItem"), InlineData("foreign", "InvalidItem"), InlineData("bound", "InvalidItem")]
    [InlineData("too much", "InvalidTradeCurrency"), InlineData("negative", "InvalidTradeCurrency")]
    public void What_cannot_be_given_cannot_be_offered(string fault, string code)
    {
        // Both swords exist in each case, so that only the offer differs: "twice" sends Ann's id
        // two times, "foreign" sends the id of Ben's. The coin cases offer Ann's own sword, which
        // leaves the coin as the only fault.
        var (own, foreign) = (Give(Ann, "Reedcutter"), Give(Ben, "Reedcutter"));
        if (fault == "bound") Deal(deal => deal.Change(Ann, own, item => item with { IsBound = true }));
        Begin();
        var coin = fault switch { "too much" => 1, "negative" => -1, _ => 0 };
        Offer(Ann, accepts: true, coin, fault switch { "twice" => [own, own], "foreign" => [foreign], _ => [own] });
        Assert.Equal(code, Ann.Last("error_event")!["event"]);
        Assert.Empty(Ben.Last("sv.TRADE_OFFER_UPDATE")!.Need<List<object?>>("offer2"));
    }

    [Fact]
    public void The_partner_is_told_the_gems_of_what_is_offered()
    {
        var ruby = Ledger.Make("(II) Ruby").Template;
        var sabre = Give(Ann, "Lampwarden's Sabre");
        Deal(deal => deal.Change(Ann, sabre, item => item with { Gems = [new(1, ruby)] }));
        Begin();
        Offer(Ann, accepts: false, items: sabre);
        var entry = (List<object?>)Ben.Last("sv.TRADE_OFFER_UPDATE")!.Need<List<object?>>("offer2")[0]!;
        // The ruby was set with the number 1, so it is listed under 1, while place 0 is still
        // listed, with -1 for no gem.
        Assert.Equal($"Gem|0|-1;Gem|1|{ruby}", entry[6]);
    }

    [Fact]
    public void A_stack_that_shrinks_behind_the_partners_back_takes_back_the_acceptance()
    {
        var ore = Give(Ann, "Moon Iron Ore 10");
        Begin();
        Offer(Ann, accepts: false, items: ore);
        Offer(Ben, accepts: true);
        // Of 10 ore 1 is left, though Ben accepted when there were 10. If his acceptance still
        // stood, Ann's next one would close the trade.
        Deal(deal => deal.Take(Ann, ore, 9));
        Offer(Ann, accepts: true, items: ore);
        Assert.Equal((true, 0), (IsTrading, Ledger.Count(Ben, "Moon Iron Ore")));
    }

    [Fact]
    public void Who_accepts_right_behind_the_last_change_has_accepted_what_is_offered_now()
    {
        World.Try(Ben, "give Verida 50");
        Begin();
        Offer(Ann, accepts: true);
        Offer(Ben, accepts: true, coin: 50);
        Assert.True(IsTrading);
        // Ben's 50 coins changed the table after Ann had accepted, so she has to accept again.
        // Ben's own acceptance came with that change and stands.
        Offer(Ann, accepts: true);
        Assert.Equal((false, 50), (IsTrading, Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void Without_room_nothing_moves_and_all_stays_on_the_table()
    {
        var sword = Give(Ann, "Reedcutter");
        World.Try(Ben, "give Verida 50");
        World.Try(Ben, "fill");
        Begin();
        // The first round lays both offers down, the second accepts them unchanged, so that only
        // the lack of room can stop the trade.
        foreach (var accepts in new[] { false, true })
        {
            Offer(Ann, accepts, items: sword);
            Offer(Ben, accepts, coin: 50);
        }
        Assert.Equal((true, 1, 50), (IsTrading, Ledger.Count(Ann, "Reedcutter"), Ledger.Count(Ben, "Verida")));
        Assert.Equal((false, false), (Ann.Last("sv.TRADE_OFFER_UPDATE")!["accepted1"], Ann.Last("sv.TRADE_OFFER_UPDATE")!["accepted2"]));

        var filler = Ben.Belongings.Items[^1];
        // One emptied place is enough for the sword. Both must accept anew, as the failed attempt
        // cleared both acceptances.
        Deal(deal => deal.Take(Ben, filler.Id, filler.Count));
        Offer(Ann, accepts: true, items: sword);
        Offer(Ben, accepts: true, coin: 50);
        Assert.Equal((false, 1), (IsTrading, Ledger.Count(Ben, "Reedcutter")));
    }

    [Fact]
    public void Leaving_the_world_cancels()
    {
        Begin();
        Ben.Leave();
        // The status is compared as an object, and a boxed int 2 would not equal a boxed byte 2,
        // hence the cast.
        Assert.Equal(((byte)2, false), (Ann.Last("sv.TRADE_COMPLETE")!["status"], IsTrading));
    }
}
