/*
 * Sends requests straight to the realm, with items, places and counts chosen by the test, and
 * judges the outcome by the ledger, the item's spot or the last reply. Shop, bank, pass and repair
 * tests first set Ann up by a deal or a typed command, while the auction tests first inhabit
 * Auctions. Held looks an item up by name at each call, so what it gives reflects the state after
 * the request.
 */
namespace Tests;

/// <summary>What the windows never ask for, and the realm must refuse all the same.</summary>
public sealed class MarketTests : RealmTest
{
    /// <summary>
    /// Single makes this throw when Ann holds none or two items of the name. Banked items are found
    /// as well, which the bank test relies on.
    /// </summary>
    Item Held(string name) => Ann.Belongings.Items.Single(item => Ledger.DefinitionOf(item).Name == name);

    [Theory]
    [InlineData(false, Area.Bags, true), InlineData(true, Area.Bags, false), InlineData(false, Area.Bank, false)]
    public void A_merchant_buys_only_what_is_carried_and_not_bound(bool isBound, Area area, bool buys)
    {
        World.Spawn("Barro", place: Ann.Place);
        Deal(deal => deal.Give(Ann, Ledger.Make("Ember Garnet") with { IsBound = isBound }, new Spot(area)));
        Ann.Ask("inventory.SELL_ITEM", new() { ["itemOid"] = new Oid(Held("Ember Garnet").Id), ["count"] = 1 });
        Assert.Equal(buys, Ledger.Count(Ann, "Verida") > 0);
    }

    [Theory]
    [InlineData(true, Area.Bags), InlineData(false, Area.Bank)]
    public void Only_a_patron_takes_from_the_second_page(bool isPatron, Area ends)
    {
        if (isPatron) World.Try(Ann, "patron 1");
        // Pages count from 0, so (1, 0) is the first slot of the second page.
        Deal(deal => deal.Give(Ann, Ledger.Make("Ember Garnet"), Spot.InBank(1, 0)));
        Ann.Ask("sv.RETRIEVE_ITEM_FROM_BANK",
            new() { ["itemOid"] = new Oid(Held("Ember Garnet").Id), ["containerNum"] = 0, ["slotNum"] = 0, ["count"] = 1 });
        Assert.Equal(ends, Held("Ember Garnet").Spot.Area);
    }

    /// <summary>Out of the bags, where no window asks before days are lost.</summary>
    [Theory]
    [InlineData(0, "VIP Pass", 1, 30)]
    [InlineData(0, "VVIP Pass", 2, 30)]
    [InlineData(1, "VIP Pass", 1, 40)]
    [InlineData(1, "VVIP Pass", 1, 10)]
    [InlineData(2, "VIP Pass", 2, 10)]
    public void A_pass_that_would_cost_days_stays_in_the_bag(int before, string pass, int tier, int days)
    {
        if (before > 0) World.Try(Ann, $"patron {before} 10");
        World.Try(Ann, $"give \"{pass}\"");
        Ann.Use(Held(pass));
        // A pass adds 30 days to its own tier, so 10 become 40. The rows that end at 10 days are
        // those where the pass was refused, and it must still be in the bag.
        Assert.Equal(days > 10 ? 0 : 1, Ledger.Count(Ann, pass));
        Ann.Ask("sv.GET_VIP");
        var vip = Ann.Last("sv.VIP_UPDATE")!;
        // The time left comes in milliseconds and a little may already have run off, so it is
        // rounded to whole days.
        Assert.Equal((tier, days), (vip["lev"], (int)Math.Round((long)vip["time"]! / 86_400_000.0)));
    }

    [Fact]
    public void What_cannot_be_mended_is_neither_mended_nor_billed()
    {
        World.Try(Ann, "give Verida 1000");
        Deal(deal => deal.Give(Ann, Ledger.Make("Obsidian Knife") with { Durability = 3 }, Spot.InBag(0, 0)));
        Ann.Ask("sv.REPAIR_ITEMS", new() { ["repairAll"] = true });
        Assert.Equal((3, 1000), (Held("Obsidian Knife").Durability, Ledger.Count(Ann, "Verida")));
    }

    [Theory]
    [InlineData("Any", "Any", 4)]
    [InlineData("Banar", "Any", 3)]
    [InlineData("Vuded", "Deva", 0)]
    [InlineData("Vuded", "Garuda", 1)]
    public void The_house_lists_what_a_class_and_a_people_can_fight_with(string path, string people, int found)
    {
        World.Inhabit<Auctions>();
        Ann.Ask("auction.search", new()
        {
            ["searchClass"] = path, ["searchRace"] = people, ["searchCatDic"] = new Properties { ["Type"] = "Weapon" },
            ["searchText"] = new List<object?> { "" },
        });
        Assert.Equal(found, Ann.Last("AuctionListUpdate")!["numItems"]);
    }

    [Fact]
    public void Enchanted_and_gemmed_pieces_are_groups_of_their_own_and_a_list_is_cut()
    {
        World.Inhabit<Auctions>();
        World.Try(Ann, "give Verida 20000");
        Ann.Ask("auction.search", new() { ["searchText"] = new List<object?> { "Lampwarden's Sabre" } });
        var group = (string)Ann.Last("AuctionListUpdate")!["auction_0GroupId"]!;
        // E3 marks the enchantment that is found again as Level 3 below; the digits after S are
        // not pinned down, just their form.
        Assert.Matches(@"^502749_E3_S\d+$", group);
        Ann.Ask("auction.buy", new() { ["groupId"] = group, ["item_count"] = 1, ["buyout"] = new Properties { ["1"] = 9500L } });
        // It waits there over a restart.
        Close();
        Ann.Ask("auction.takeAll", new() { ["bought"] = true });
        Assert.Equal((3, 1), (Held("Lampwarden's Sabre").Level, Held("Lampwarden's Sabre").Gems!.Count));

        World.Inhabit<Auctions>();
        World.Try(Ann, "auction limit 5");
        Ann.Ask("auction.search", []);
        Assert.Equal((5, 5), (Ann.Last("AuctionListUpdate")!["numItems"], Ann.Last("AuctionListUpdate")!["auctionLimit"]));
    }
}
