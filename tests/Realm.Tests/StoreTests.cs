/*
 * Checks the shop, the starter packs, the crafting pass and a timed boon by what Ann receives and
 * what she pays. Ask sends a verb with its data as one string, parted by bars, and returns the
 * latest reply of the given kind; Buy and Pack are short forms of it. Many checks put several
 * requests into one tuple. C# evaluates those from left to right, so their order is part of the
 * test.
 */
namespace Tests;

public sealed class StoreTests : RealmTest
{
    const int Dru = 12001, ForbiddenSword = 23501, ForbiddenStaff = 23507;

    Properties Ask(string subtype, string verb, string data, string reply)
    {
        Ann.Ask(subtype, new() { ["verb"] = verb, ["data"] = data });
        return Ann.Last(reply)!;
    }

    Properties Buy(string data) => Ask("sv.QEL_SHOP", "buy", data, "qelShop.result");
    string Pack(string verb, string data) => Ask("sv.QEL_STARTER", verb, data, "qelStarter.result").Need<string>("reason");

    /// <summary>
    /// An order reads item, count and shown price. 3 × 8 takes 24 of 100 and leaves 76, while 13 ×
    /// 8 = 104 is more than she has. A price of 1 is not the current 8, and both -3 and 100 are
    /// refused as counts.
    /// </summary>
    [Theory]
    [InlineData("12001|3|8", "", 76), InlineData("12001|13|8", "funds", 100), InlineData("12001|3|1", "price_changed", 100)]
    [InlineData("12001|-3|8", "count", 100), InlineData("12001|100|8", "count", 100), InlineData("1001|1|8", "not_sold", 100)]
    public void Dovoz_are_taken_only_for_what_is_sold_at_the_price_that_was_shown(string order, string reason, long left)
    {
        World.Try(Ann, "give Dovoz 100");
        var result = Buy(order);
        Assert.Equal((reason, left), (result["reason"], Ledger.Count(Ann, "Dovoz")));
        Assert.StartsWith($"{result["item"]}|", order);
    }

    [Fact]
    public void What_finds_no_room_is_mailed_and_counted()
    {
        World.Try(Ann, "give Dovoz 1000");
        World.Try(Ann, "give Dru 45");
        World.Try(Ann, "fill");
        // Five of the twelve still find room beside the 45 she holds, and the other seven go by
        // mail.
        Assert.Equal(7, Buy($"{Dru}|12|8")["mailed"]);
        Assert.Equal(7, Ann.Belongings.In(Area.Mail).Sum(item => item.Count));
    }

    [Fact]
    public void A_pack_opens_once_pays_each_reward_once_and_sends_one_pick_that_suits()
    {
        Assert.Equal(("NoPass", "NotActive"), (Pack("activate", "1"), Pack("claim", "1")));
        // Two passes, so that the second activation is refused for being active already and not
        // for want of a pass; one must remain.
        World.Try(Ann, "give Starter Pass I 2");
        Assert.Equal(("", "AlreadyActive", "NothingReady"), (Pack("activate", "1"), Pack("activate", "1"), Pack("claim", "1")));
        Assert.Equal((1, 1000), (Ledger.Count(Ann, "Starter Pass I"), Ledger.Count(Ann, "Dovoz")));

        World.Try(Ann, "level 20");
        // The first claim pays 30 and its repetition nothing. The claim below is kept apart from
        // it and adds 10 more.
        Assert.Equal(("", "NothingReady", 30), (Pack("claim", "1"), Pack("claim", "1"), Ledger.Count(Ann, "Dru")));
        Assert.Equal(("", 40), (Pack("claim", "0"), Ledger.Count(Ann, "Dru")));

        // A refused pick does not use up the choice: the sword is still accepted afterwards, and
        // only then is the pick spent.
        Assert.Equal(("NotAChoice", "CantEquip"), (Pack("pick", $"1|{Dru}"), Pack("pick", $"1|{ForbiddenStaff}")));
        Assert.Equal(("", "AlreadyPicked"), (Pack("pick", $"1|{ForbiddenSword}"), Pack("pick", $"1|{ForbiddenSword}")));
        Assert.Equal(13, Ann.Belongings.In(Area.Mail).Single(item => item.Template == ForbiddenSword).Level);
    }

    [Fact]
    public void A_crafting_pass_makes_one_piece_of_gear_and_no_materials()
    {
        World.Try(Ann, "give Crafting Pass I");
        // The refusal must leave the only pass in place, since the next request is paid with it.
        Assert.Equal("NotAChoice", Pack("craftpass", "moon-iron|508875"));
        Assert.Equal(("", "NoPass"), (Pack("craftpass", "swift-pickaxe|508875"), Pack("craftpass", "swift-pickaxe|508875")));
        Assert.Equal(1, Ledger.Count(Ann, "Swift Pickaxe"));
    }

    [Fact]
    public void A_boon_outlasts_a_restart_and_ends_by_the_calendar()
    {
        const string Boon = "Tikoy Power Pack";
        World.Try(Ann, $"give {Boon}");
        Ann.Use(Ann.Belongings.In(Area.Bags).Single(item => item.Template == 501570));
        World.Try(Ann, "days 10");
        // World and Ann are read anew after this, so the boon must come from what was saved.
        Close();
        // Seconds are turned into days and rounded to two places, which absorbs the moments that
        // pass meanwhile. Twenty left after ten days means thirty in all, so twenty more end it.
        Assert.Equal(20, World.Get<Effects>().SecondsLeft(Ann, Boon) / 86_400, precision: 2);
        World.Try(Ann, "days 20");
        Assert.False(World.Get<Effects>().Lasts(Ann, Boon));
    }

    [Fact]
    public void Everything_in_the_catalogue_can_be_delivered()
    {
        var products = World.Book.Sheet("store-catalogue").Parts("products");
        // Covers the products themselves and what they contain. Entries without a positive number
        // are passed over below.
        var skus = products.Concat(products.SelectMany(product => product.Parts("contents"))).Select(entry => entry.Int("sku"));
        Assert.All(skus.Where(sku => sku > 0), sku => Assert.NotNull(World.Book.Find("items", sku)));
    }
}
