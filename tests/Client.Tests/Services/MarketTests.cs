/*
 * Tests player stalls and the auction house, each through its own client singleton. Requests go to
 * a realm run by the test, whose ledger is read directly to check the money. Companions and the
 * auction service are set up by Prepare before the visit starts. One test sends hand-made rows to
 * both singletons, to show that a bad row does not spoil its neighbours.
 */
using Qel;
using Selvane;

namespace Tests.Services;

/// <summary>Stalls and the auction house.</summary>
public class MarketTests
{
    static SelvanePlayerShop Shop => SelvanePlayerShop.Instance!;
    static SelvaneAuction House => SelvaneAuction.Instance!;

    /// <summary>
    /// Prices are passed as amounts by currency id, and here 1 is the currency the ledger counts as
    /// Verida.
    /// </summary>
    static Dictionary<string, EncodedValue> Verida(long price) => new() { ["1"] = price };

    /// <summary>
    /// Makes an item in the realm and returns the fields that describe it to a client. Each gets Id
    /// 5, so rows built from it differ in content and not in id.
    /// </summary>
    static Realm.Properties Described(string item) =>
        GameServers.OwnRealm!.World.Do(world => world.Ledger.Describe(world.Ledger.Make(item) with { Id = 5 }));

    static Task Search(Visit visit, string text)
    {
        // Leaves the other filters empty, so that the text alone narrows the list, and waits until
        // the answer is in.
        House.SearchAuction(false, false, true, "", "", "", 0, 0, "", "", text, [], asc: true, []);
        return visit.Answered();
    }

    [Fact]
    public void A_stall_is_opened_sells_and_is_closed() => Visit.ToTheWorld(async visit =>
    {
        await visit.Receive("Reedcutter");
        var ore = await visit.Receive("Moon Iron Ore", 4);
        var sword = visit.Carried("Reedcutter");
        NetworkAPI.SendRequest("sv.QEL_VEND", new() { ["verb"] = "open", ["name"] = "Ore", ["hours"] = 2, ["skin"] = "classic" });
        NetworkAPI.SendRequest("sv.START_SHOP", new()
        {
            ["message"] = "Ore", ["sellNum"] = 2,
            ["sitemOid0"] = ore.itemId, ["sitemCurr0"] = 1, ["sitemCost0"] = 30L,
            ["sitemOid1"] = sword.itemId, ["sitemCurr1"] = 1, ["sitemCost1"] = 500L,
        });
        await visit.Answered();
        Assert.Equal((Shop.Shop, "Ore"), (Shop.ShopList.Single().Key, Shop.ShopList.Single().Value));
        // The request gave no counts; they come from the carried stacks, 4 ore and 1 sword. The
        // cost is for one piece.
        Assert.Equal([(ore.itemId, 4, 30), (sword.itemId, 1, 500)], Shop.PlayerShopSellItems.Select(line => (line.itemOID, line.count, line.cost)));
        Assert.Equal(12, Shop.GetSellItem(1)!.item.damageMaxValue);

        await visit.Try("as Chiro buy");
        Shop.CloseShopConfirmed(Shop.Shop, response: true);
        await visit.Answered();
        // Chiro bought the four ore at 30 each, which makes 120. The unsold sword is back in the
        // bag.
        Assert.Equal((0, 120, 1), (Shop.ShopList.Count, visit.Guest.World.Ledger.Count(visit.Guest, "Verida"), visit.Carried("Reedcutter").count));
    }, new() { Prepare = realm => realm.Companion("Chiro") });

    [Fact]
    public void Clicking_on_anothers_stall_brings_its_wares() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("as Ana stall");
        var id = GameServers.OwnRealm!.World.Do(world => world.Home.Things.Single().Id);
        await visit.Game.Until(() => ClientAPI.GetObjectNode(id) is { CreatedGo: true });
        // The click point is worked out once and used twice, so the view must be at rest first, or
        // it would miss the stall.
        await visit.Settle();
        var box = Visit.OnScreen(ClientAPI.GetObjectNode(id)!.SceneObject!.Position + Vector3.Up * 0.4f);
        await visit.ClickAt(box);
        await visit.ClickAt(box);
        await visit.Answered();
        Assert.Equal(8, Shop.PlayerShopSellItems.Count);
    }, new() { Prepare = realm => realm.Companion("Ana") });

    [Fact]
    public void An_unknown_item_or_a_group_that_comes_twice_costs_only_its_own_row() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.SHOP_UPDATE, EVENTS.AUCTION_LIST_UPDATE);
        var rows = new Realm.Properties
        {
            ["shop"] = 9L, ["numItems"] = 4, ["currency"] = 1, ["auctionLimit"] = 100, ["auctionOwnLimit"] = 10,
            ["sPriceVal"] = 10L, ["SPricePerc"] = 5f, ["cPriceVal"] = 0L, ["cPricePerc"] = 0f,
        };
        // The first three rows are for sale and the fourth is wanted. Both Moon Iron rows share a
        // group, which matters to the auction list but not to the stall.
        foreach (var (n, name) in new[] { "Lampwort", "Moon Iron", "Moon Iron", "River Hide" }.Index())
        {
            rows.AddRow($"item_{n}", new(Described(name)) { ["sell"] = n < 3, ["price"] = 7L, ["Currency"] = 1, ["Oid"] = new Realm.Oid(5) });
            rows.AddRow($"auction_{n}", new()
            {
                ["GroupId"] = name, ["Buyout"] = 7L, ["Currency"] = 1, ["CountsSell"] = 1, ["CountsOrder"] = 0, ["ExpirateDate"] = null,
            });
        }
        // Row 0 now names an unknown item and is lost from both lists. The missing durability in
        // row 3 must not cost that row.
        rows["item_0TemplateID"] = 987_654;
        rows["item_3MaxDurability"] = null;
        await visit.Hear("PlyShopItems", rows);
        await visit.Hear("AuctionListUpdate", rows);

        Assert.Equal((2, "River Hide", 1), (Shop.PlayerShopSellItems.Count, Shop.GetBuyItem(0)!.item.name, visit.Told(EVENTS.SHOP_UPDATE).Length));
        Assert.Equal(["Moon Iron", "River Hide"], House.Auctions.Keys);
        // The fee is 10 plus 5 percent of 101, which is 15.05 and is rounded up to 16.
        Assert.Equal((16, 1), (House.CalcCost(101), visit.Told(EVENTS.AUCTION_LIST_UPDATE).Length));
    });

    [Fact]
    public void Ore_is_found_priced_bought_collected_and_offered_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("give Verida 1000");
        await Search(visit, "");
        Assert.Equal((12, "Lampwort"), (House.Auctions.Count, House.Auctions.Values.First().item.name));
        await Search(visit, "no such thing");
        Assert.Empty(House.Auctions);
        // The search ignores case and finds text inside a name, so this matches Moon Iron Ore.
        await Search(visit, "IRON o");
        var ore = Assert.Single(House.Auctions.Values);
        Assert.Equal((40, 17, 25), (ore.buyout, ore.countSell, ore.countOrder));

        // Five pieces are bought for at most 45 each, the cheapest first: three at 40 and two at
        // 45, together 210. Of the 17 on offer, two at 45 and ten at 60 remain.
        House.BuyAuction(ore.groupId, Verida(45), 5);
        House.GetAuctionsForGroup(ore.groupId, 0);
        House.TakeReward(false, false, bought: true, false, false);
        await visit.Answered();
        Assert.Equal([(45, 2), (60, 10)], House.AuctionsForGroupSell.Values.Select(line => (line.price, line.count)));
        // Orders are listed with the highest price first, unlike the offers.
        Assert.Equal([35, 30], House.AuctionsForGroupOrder.Keys);

        // The ore must have been collected by TakeReward, or there would be nothing in the bag to
        // offer.
        House.CreateAuction(visit.Carried("Moon Iron Ore"), Verida(100), 5, "");
        await visit.Answered();
        Assert.Equal((100, 5, 0), House.OwnAuctions.Values.Select(own => (own.buyout, own.item.count, own.mode)).Single());
        // What is left is 1000 less the 210 paid and less the fee on five pieces at 100.
        Assert.Equal(1000 - 210 - House.CalcCost(500), visit.Guest.World.Ledger.Count(visit.Guest, "Verida"));

        await visit.ChangeCharacter("Other");
        Assert.Equal((0, 0), (House.Auctions.Count, House.OwnAuctions.Count));
    }, new() { Prepare = realm => realm.Inhabit<Realm.Auctions>() });
}
