namespace Tests;

/// <summary>Stalls and the auction house.</summary>
public class MarketTests : RealmTest
{
    const string Ore = "Moon Iron Ore";

    string Group => $"{Ledger.Make(Ore).Template}";

    Properties Vend(Properties request)
    {
        Ann.Ask("sv.QEL_VEND", request);
        return Ann.Last("qel_vend_result")!;
    }

    /// <summary>Ann's, with five ore at 30.</summary>
    (Oid Stall, Oid Ware) OpenStall()
    {
        World.Try(Ann, $"give {Ore} 5");
        var ware = new Oid(Ann.Belongings.Items.Single().Id);
        Vend(new() { ["verb"] = "open", ["hours"] = 2, ["skin"] = "classic" });
        Ann.Ask("sv.START_SHOP", new() { ["message"] = "Ore", ["sellNum"] = 1, ["sitemOid0"] = ware, ["sitemCurr0"] = 1, ["sitemCost0"] = 30L });
        return (Ann.Last("list_player_shop")!.Need<Oid>("sOid0"), ware);
    }

    static void Bid(Companion who, string request, long price, int count, Properties what) =>
        who.Ask(request, new(what) { ["buyout"] = new Properties { ["1"] = price }, ["item_count"] = count });

    static void CollectAll(Companion who)
    {
        foreach (var stage in (string[])["bought", "sold", "expired"]) who.Ask("auction.takeAll", new() { [stage] = true });
    }

    [Fact]
    public void A_stall_outlasts_a_restart_sells_for_its_absent_owner_and_gives_back_the_rest_when_its_time_is_over()
    {
        var (stall, ware) = OpenStall();
        Close();
        World.Try(Ben, "give Verida 100");
        foreach (var count in new[] { -1, 6, 4, 2 })
            Ben.Ask("sv.PLAYER_SHOP_BUY", new() { ["shop"] = stall, ["ItemOid"] = ware, ["ItemCount"] = count });
        Ben.Ask("sv.STOP_SHOP", new() { ["shop"] = stall });
        Assert.Equal((2, 40, 1), (Ledger.Count(Ben, Ore), Ledger.Count(Ben, "Verida"), World.Home.Things.Count));

        World.Try(Ben, "days 1");
        Pass(61);
        Assert.Equal((3, 60, 0), (Ledger.Count(Ann, Ore), Ledger.Count(Ann, "Verida"), World.Home.Things.Count));
    }

    [Fact]
    public void The_stall_office_charges_once_and_only_for_what_it_gives()
    {
        Properties Permit() => new() { ["verb"] = "open", ["hours"] = 18, ["skin"] = "crane" };
        Properties Skin() => new() { ["verb"] = "buy", ["what"] = "skin", ["id"] = "crane" };
        Properties Redeem(string item) => new() { ["verb"] = "redeem", ["item"] = Ledger.Make(item).Template };

        Assert.Equal<object?>(["skin", "tickets"], [Vend(Permit())["reason"], Vend(Skin())["reason"]]);
        World.Try(Ann, "kit stall");
        Assert.Equal<object?>(["", "owned"], [Vend(Skin())["reason"], Vend(Skin())["reason"]]);
        Assert.Equal<object?>([400L, 0L], [Vend(Permit())["fee"], Vend(Permit())["fee"]]);
        Assert.Equal(8, Vend(new() { ["verb"] = "buy", ["what"] = "slots", ["id"] = "pack" })["slots"]);
        Assert.Equal<object?>(["", "item"], [Vend(Redeem("Old Stall Licence"))["reason"], Vend(Redeem("Vend Skin Ticket"))["reason"]]);
        Assert.Equal((1450, 6, 5000), (Ledger.Count(Ann, "Dovoz"), Ledger.Count(Ann, "Vend Skin Ticket"), Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void Offers_and_orders_meet_and_after_a_restart_only_the_fees_are_gone()
    {
        World.Try(Ann, $"give {Ore} 10");
        World.Try(Ann, "give Verida 100");
        World.Try(Ben, "give Verida 1000");
        Properties ore = new() { ["item_oid"] = new Oid(Ann.Belongings.Items.Single().Id), ["groupId"] = Group };

        Bid(Ann, "auction.createSell", price: 40, count: 4, ore);
        Bid(Ann, "auction.createSell", price: 40, count: 7, ore);
        Bid(Ann, "auction.buy", price: 40, count: 1, ore);
        Bid(Ben, "auction.buy", price: 40, count: 5, ore);
        Bid(Ben, "auction.order", price: long.MaxValue, count: 2, ore);
        Bid(Ben, "auction.buy", price: 99, count: 1, ore);
        Bid(Ben, "auction.order", price: 30, count: 5, ore);
        Bid(Ann, "auction.createSell", price: 20, count: 2, ore);
        Close();

        World.Try(Ann, "days 3");
        Pass(61);
        CollectAll(Ann);
        CollectAll(Ben);
        Assert.Equal((3, 900), (Ledger.Count(Ben, Ore), Ledger.Count(Ben, "Verida")));
        Assert.Equal((7, 100 - 14 - 11 + 38 + 57), (Ledger.Count(Ann, Ore), Ledger.Count(Ann, "Verida")));
    }

    [Theory]
    [InlineData(39, 0), InlineData(41, 1)]
    public void Traders_take_a_fair_offer(long price, int left)
    {
        World.Inhabit<Auctions>();
        World.Try(Ann, $"give {Ore}");
        World.Try(Ann, "give Verida 100");
        Bid(Ann, "auction.createSell", price, count: 1, new() { ["item_oid"] = new Oid(Ann.Belongings.Items.Single().Id) });
        Pass(11);
        Ann.Ask("auction.ownerList", new() { ["selling"] = true });
        Assert.Equal(left, Ann.Last("AuctionOwnerListUpdate")!["numItems"]);
    }
}
