/*
 * Plays a stall from both sides: Ann keeps it, and Ben buys from it and sells to it. Unroll equips
 * Ann and uses her permit, Start sends her offer, and Trade sends Ben's part. They must run in
 * that order, since Start needs the ware that Unroll returns and Trade reads the stall's id from
 * Ann's properties. The tests mostly compare what both hold afterwards, because money for wanted
 * goods leaves the keeper when the stall opens.
 */
namespace Tests;

/// <summary>Stalls that are kept in person, with things that their owners want.</summary>
public sealed class StallTests : RealmTest
{
    const int Verida = 1;

    /// <summary>
    /// An item is made only to read its template id, which is how wanted goods are named.
    /// </summary>
    int Lampwort => Ledger.Make("Lampwort").Template;

    long Unroll()
    {
        World.Try(Ann, "give Verida 500");
        World.Try(Ann, "give Stall Permit 1");
        World.Try(Ann, "give Ember Garnet 3");
        // Using the permit does not spend it. It goes when the stall opens, and a refused or
        // cancelled stall leaves it in the bags.
        Ann.Use(Held(Ann, "Stall Permit"));
        return Held(Ann, "Ember Garnet").Id;
    }

    /// <summary>
    /// Throws when the owner has no such item, so a test stops here if its preparation failed.
    /// </summary>
    Item Held(Character owner, string name) => owner.Belongings.Items.First(item => Ledger.DefinitionOf(item).Name == name);

    /// <summary>
    /// The sitem keys describe the ware for sale and the bitem keys what is wanted, with sellNum
    /// and buyNum as their counts. Both prices are for one piece.
    /// </summary>
    void Start(long ware, int wanted, long price) => Ann.Ask("sv.START_SHOP", new()
    {
        ["message"] = "Warm lamps", ["sitemOid0"] = new Oid(ware), ["sitemCurr0"] = Verida, ["sitemCost0"] = 20L, ["sellNum"] = 1,
        ["bitemId0"] = Lampwort, ["bitemCount0"] = wanted, ["bitemCurr0"] = Verida, ["bitemCost0"] = price, ["buyNum"] = 1,
    });

    void Trade(string what, int count)
    {
        var stall = (Oid)Ann.Properties["plyShopId"]!;
        // Goods that Ben sells to the stall are named by template. A ware that he buys is named by
        // the id of Ann's very item, with -1 as template.
        Ben.Ask("sv.PLAYER_SHOP_BUY", new()
        {
            ["shop"] = stall, ["ItemId"] = what == "Lampwort" ? Lampwort : -1, ["ItemCount"] = count,
            ["ItemOid"] = what == "Lampwort" ? null : new Oid(Held(Ann, what).Id),
        });
    }

    [Fact]
    public void A_permit_opens_a_stall_in_person_that_sells_whole_stacks_and_pays_for_what_is_wanted()
    {
        // The wanted goods are paid for in advance: 10 × 30 leaves 200 of Ann's 500.
        Start(Unroll(), wanted: 10, price: 30);
        Assert.Equal((0, 200), (Ledger.Count(Ann, "Stall Permit"), Ledger.Count(Ann, "Verida")));

        World.Try(Ben, "give Lampwort 12");
        World.Try(Ben, "give Verida 100");
        // Eleven are more than the ten wanted, so nothing moves; only the next four change hands,
        // which leaves Ben 8 of 12.
        Trade("Lampwort", 11);
        Trade("Lampwort", 4);
        // A count of -1 takes the whole stack. Ben pays 3 × 20 and has earned 4 × 30, so his 100
        // becomes 160, and Ann's 200 becomes 260.
        Trade("Ember Garnet", -1);
        Assert.Equal((8, 4, 3), (Ledger.Count(Ben, "Lampwort"), Ledger.Count(Ann, "Lampwort"), Ledger.Count(Ben, "Ember Garnet")));
        Assert.Equal((160, 260), (Ledger.Count(Ben, "Verida"), Ledger.Count(Ann, "Verida")));

        // Closing returns the advance for the six that nobody brought: 260 + 6 × 30 = 440.
        Ann.Ask("sv.STOP_SHOP", new() { ["shop"] = (Oid)Ann.Properties["plyShopId"]! });
        Assert.Equal((440, false), (Ledger.Count(Ann, "Verida"), Ann.Properties["playerShop"]));
    }

    /// <summary>
    /// The number left counts rows of the stall, not garnets. Selling all three leaves only the
    /// wanted row; selling one leaves both rows, but too few garnets for the second order of three.
    /// </summary>
    [Theory]
    [InlineData(3, 1, "Someone was quicker: that ware is gone."), InlineData(1, 2, "Someone was quicker: fewer are left.")]
    public void Whoever_comes_too_late_is_told_so_and_sees_what_is_left(int sold, int left, string told)
    {
        var garnets = Unroll();
        Start(garnets, wanted: 1, price: 1);
        World.Try(Ben, "give Verida 100");
        Properties order = new() { ["shop"] = (Oid)Ann.Properties["plyShopId"]!, ["ItemId"] = -1, ["ItemOid"] = new Oid(garnets) };
        foreach (var count in (int[])[sold, 3]) Ben.Ask("sv.PLAYER_SHOP_BUY", new(order) { ["ItemCount"] = count });
        Assert.Equal((sold, told), (Ledger.Count(Ben, "Ember Garnet"), Ben.Last("error_message")!["ErrorText"]));
        Assert.Equal(left, Ben.Last("PlyShopItems")!["numItems"]);
    }

    [Fact]
    public void Whoever_looks_at_a_stall_sees_it_close()
    {
        Start(Unroll(), wanted: 1, price: 1);
        var stall = (Oid)Ann.Properties["plyShopId"]!;
        Ben.Ask("inventory.openPlayerShop", new() { ["shop"] = stall });
        Assert.Equal(2, Ben.Last("PlyShopItems")!["numItems"]);
        // Ben asks for nothing here; the empty list reaches him because he has the stall open.
        Ann.Ask("sv.STOP_SHOP", new() { ["shop"] = stall });
        Assert.Equal(0, Ben.Last("PlyShopItems")!["numItems"]);
    }

    [Fact]
    public void No_stall_wants_the_same_thing_at_two_prices()
    {
        var ware = Unroll();
        // The two wishes cost 5 × 10 + 2 × 20 = 90, well within 500, so it is the repeated item
        // that is refused and not the sum.
        Ann.Ask("sv.START_SHOP", new()
        {
            ["message"] = "Warm lamps", ["sitemOid0"] = new Oid(ware), ["sitemCurr0"] = Verida, ["sitemCost0"] = 20L, ["sellNum"] = 1,
            ["bitemId0"] = Lampwort, ["bitemCount0"] = 5, ["bitemCurr0"] = Verida, ["bitemCost0"] = 10L,
            ["bitemId1"] = Lampwort, ["bitemCount1"] = 2, ["bitemCurr1"] = Verida, ["bitemCost1"] = 20L, ["buyNum"] = 2,
        });
        Assert.Equal((1, 500), (Ledger.Count(Ann, "Stall Permit"), Ledger.Count(Ann, "Verida")));
        Assert.False(Ann.Properties.ContainsKey("playerShop"));
    }

    /// <summary>
    /// In turn: 600 is more than the 500 held, then a count of zero, a negative count, a negative
    /// price, and a product too large for a long.
    /// </summary>
    [Theory]
    [InlineData(10, 60), InlineData(0, 5), InlineData(-3, 5), InlineData(10, -1), InlineData(int.MaxValue, long.MaxValue)]
    public void What_cannot_be_paid_for_opens_no_stall_and_the_permit_stays(int wanted, long price)
    {
        Start(Unroll(), wanted, price);
        Assert.Equal((1, 3, 500), (Ledger.Count(Ann, "Stall Permit"), Ledger.Count(Ann, "Ember Garnet"), Ledger.Count(Ann, "Verida")));
        Assert.False(Ann.Properties.ContainsKey("playerShop"));
    }

    [Fact]
    public void A_stall_that_is_called_off_keeps_the_permit_and_ends_its_use()
    {
        var ware = Unroll();
        Ann.Ask("sv.CANCEL_SHOP", []);
        // The permit was used before the cancelling, and that use no longer counts, so this start
        // must open nothing.
        Start(ware, wanted: 1, price: 1);
        Assert.Equal((1, 3), (Ledger.Count(Ann, "Stall Permit"), Ledger.Count(Ann, "Ember Garnet")));
    }
}
