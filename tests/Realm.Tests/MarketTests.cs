namespace Tests;

/// <summary>What the windows never ask for, and the realm must refuse all the same.</summary>
public sealed class MarketTests : RealmTest
{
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
        Deal(deal => deal.Give(Ann, Ledger.Make("Ember Garnet"), Spot.InBank(1, 0)));
        Ann.Ask("sv.RETRIEVE_ITEM_FROM_BANK",
            new() { ["itemOid"] = new Oid(Held("Ember Garnet").Id), ["containerNum"] = 0, ["slotNum"] = 0, ["count"] = 1 });
        Assert.Equal(ends, Held("Ember Garnet").Spot.Area);
    }

    [Fact]
    public void What_cannot_be_mended_is_neither_mended_nor_billed()
    {
        World.Try(Ann, "give Verida 1000");
        Deal(deal => deal.Give(Ann, Ledger.Make("Obsidian Knife") with { Durability = 3 }, Spot.InBag(0, 0)));
        Ann.Ask("sv.REPAIR_ITEMS", new() { ["repairAll"] = true });
        Assert.Equal((3, 1000), (Held("Obsidian Knife").Durability, Ledger.Count(Ann, "Verida")));
    }
}
