/*
 * Checks what happens when Ann uses, shows off or tries to sell things she carries. Goods come
 * from practice lines, Carried finds them, and the tests look at counts, effects and properties
 * afterwards.
 */
namespace Tests;

public sealed class SatchelTests : RealmTest
{
    const string Orb = "Orb of Mending", Light = "Mending Light";

    /// <summary>
    /// Throws when Ann has none. It is asked anew before each use, since a use may replace the
    /// item.
    /// </summary>
    Item Carried(string name) => Ann.Belongings.Items.First(item => Ledger.DefinitionOf(item).Name == name);

    [Fact]
    public void An_orb_burns_only_while_it_is_on_and_goes_out_with_its_last_minute()
    {
        World.Try(Ann, $"give {Orb} 2");
        for (var round = 0; round < 2; round++)
        {
            // The first use lights the orb and the second puts it out. Two rounds burn 80 seconds,
            // which costs one orb of a minute; the pauses of 300 cost nothing. Another 45 make 125
            // and finish the second.
            Ann.Use(Carried(Orb));
            Pass(40);
            Ann.Use(Carried(Orb));
            Pass(300);
        }
        Assert.Equal((1, false), (Carried(Orb).Count, World.Get<Effects>().Lasts(Ann, Light)));

        Ann.Use(Carried(Orb));
        Assert.True(World.Get<Effects>().Lasts(Ann, Light));
        Pass(45);
        Assert.Equal((0, 0, false), (Ledger.Count(Ann, Orb), Ann.Last("qel_orb_state")!.Need<int>("num"), World.Get<Effects>().Lasts(Ann, Light)));
    }

    [Theory]
    [InlineData("16001,16001", "16001,16001")]
    [InlineData("16002,16001", "0,16001")]
    [InlineData("<b>", null)]
    public void Only_skins_from_the_gallery_are_shown_to_others(string wish, string? shown)
    {
        World.Try(Ann, "give Moon Sabre");
        World.Try(Ann, "give Ember Blade");
        Ann.Use(Carried("Moon Sabre"));
        // An id that is not accepted becomes 0 and leaves its neighbour alone; text without ids
        // sets no property at all.
        Ann.Ask("sv.QEL_PATRON", new() { ["verb"] = "skinwear", ["data"] = wish });
        Assert.Equal(shown, Ann.Properties.Find<string>("qelSkinWear"));
    }

    [Fact]
    public void Nothing_is_sold_without_a_merchant_near()
    {
        World.Try(Ann, "give Ember Garnet 2");
        Ann.Ask("inventory.SELL_ITEM", new() { ["itemOid"] = new Oid(Carried("Ember Garnet").Id), ["count"] = 1 });
        Assert.Equal((2, 0), (Ledger.Count(Ann, "Ember Garnet"), Ledger.Count(Ann, "Verida")));
    }
}
