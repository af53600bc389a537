/*
 * Puts gear through the altar in a test world and checks what is taken and what is given. A test
 * stocks Ann by command, names her items by id in a request and lets time run with Pass, because a
 * rite is settled only some while after it was asked for. The outcome is then read from the last
 * EnchantingMsg, the ledger's counts and the level of the item. The last test needs no altar: it
 * puts a levelled sabre straight into Ann's hand.
 */
namespace Tests;

public class AltarTests : RealmTest
{
    /// <summary>
    /// Looks the item up afresh at each call, so a level read after the rite is the new one. It
    /// throws if Ann holds no such item.
    /// </summary>
    Item Owned(string name) => Ann.Belongings.Items.First(item => Ledger.DefinitionOf(item).Name == name);

    string? LastPhase => Ann.Last("EnchantingMsg")!["PluginMessageType"] as string;

    Properties Upgrade(string gear, string stone) => new() { ["itemOid"] = new Oid(Owned(gear).Id), ["stoneOid"] = new Oid(Owned(stone).Id) };

    [Fact]
    public void A_rite_whose_stone_has_gone_meanwhile_takes_nothing()
    {
        World.Try(Ann, "kit forge");
        Ann.Ask("inventory.ENCHANT", Upgrade("Dawnbreaker", "Temple Stone"));
        // Twelve stones are the whole stock of the kit, so the rite that is already under way
        // finds none when it ends.
        Ledger.Deal().Take(Ann, "Temple Stone", 12).Close();
        Pass(3);
        Assert.Equal(("EnchantingFailed", 250_000, 0), (LastPhase, Ledger.Count(Ann, "Verida"), Owned("Dawnbreaker").Level));
    }

    [Fact]
    public void A_commit_that_is_sent_twice_is_performed_once()
    {
        World.Try(Ann, "kit forge");
        Ann.Ask("inventory.ENCHANT", Upgrade("Dawnbreaker", "Temple Stone"));
        // The second request comes while the first is still running. Were both performed, 10
        // stones and level 2 would be left.
        Ann.Ask("inventory.ENCHANT", Upgrade("Dawnbreaker", "Temple Stone"));
        Pass(5);
        Assert.Equal((11, 1), (Ledger.Count(Ann, "Temple Stone"), Owned("Dawnbreaker").Level));
    }

    [Theory]
    [InlineData("luck win"), InlineData("luck lose")]
    public void Abate_keeps_the_stone_on_any_roll_and_the_altar_says_so_before(string luck)
    {
        World.Try(Ann, "kit forge");
        World.Try(Ann, luck);
        var rite = new Properties(Upgrade("Dawnbreaker", "Temple Stone")) { ["aidOid"] = new Oid(Owned("Abate").Id) };
        Ann.Ask("inventory.ENCHANTING_DETAIL", rite);
        Assert.Equal(true, Ann.Last("EnchantingMsg")!["qelStoneKept"]);
        Ann.Ask("inventory.ENCHANT", rite);
        Pass(5);
        Assert.Equal(("EnchantingCompleted", 12, 1), (LastPhase, Ledger.Count(Ann, "Temple Stone"), Ledger.Count(Ann, "Abate")));
    }

    /// <summary>
    /// {0} stands for the one donor and {1} for the receiver itself, so the cases are too few
    /// donors, the same one twice, the receiver as its own donor, and an entry that is no id.
    /// </summary>
    [Theory]
    [InlineData("{0}")]
    [InlineData("{0},{0}")]
    [InlineData("{0},{1}")]
    [InlineData("{0},x")]
    public void One_donor_cannot_stand_for_two(string donors)
    {
        World.Try(Ann, "kit forge");
        World.Try(Ann, "give Pilgrim's Blade 1 +15");
        var (donor, receiver) = (Owned("Pilgrim's Blade").Id, Owned("Dawnbreaker").Id);
        Ann.Ask("inventory.ENCHANT", new()
        {
            ["mode"] = "transfer", ["itemOid"] = new Oid(receiver), ["donorOids"] = string.Format(null, donors, donor, receiver), ["currency"] = 1,
        });
        Pass(3);
        Assert.Equal(("EnchantingFailed", 1, 0), (LastPhase, Ledger.Count(Ann, "Pilgrim's Blade"), Owned("Dawnbreaker").Level));
    }

    [Fact]
    public void Levels_and_gems_of_worn_gear_count_for_its_wearer()
    {
        var sabre = Ledger.Make("Lampwarden's Sabre") with { Level = 10, Gems = [new(0, Ledger.Make("(II) Ruby").Template)] };
        Ledger.Deal().Give(Ann, sabre, Spot.Worn("Main Hand")).Close();
        Assert.Equal(16 + 9, Ann.Properties["muscle"]);
        Assert.Equal(55 + World.Get<Combat>().Power(Ann), Ann.Properties["dmg-base"]);
        // Others see the gem on the blade, and both sockets where they inspect her.
        Assert.EndsWith(";E10;SGem|0|20022;SGem|1|-1", Ann.Properties.Find<string>("Main HandDisplayVAL"));
    }
}
