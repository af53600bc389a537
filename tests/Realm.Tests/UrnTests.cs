/*
 * Checks the urn mode of enchanting: a flawed offer leaves Verida and gear untouched, and the fill
 * sinks with time alone. Fill asks for the details anew and reads the scale from the reply, so
 * each call is also a look at the pot.
 */
namespace Tests;

public class UrnTests : RealmTest
{
    object? Fill()
    {
        Ann.Ask("inventory.ENCHANTING_DETAIL", new() { ["mode"] = "urn" });
        return Ann.Last("EnchantingMsg")!["qelUrnScale"];
    }

    [Theory]
    [InlineData(250_001)]
    [InlineData(-5000, "Dawnbreaker")]
    [InlineData(1000, "Hearth Stone")]
    [InlineData(1000, "Dawnbreaker", "Dawnbreaker")]
    [InlineData(1000, "somebody else's")]
    public void An_offer_with_a_flaw_takes_nothing(long verida, params string[] gear)
    {
        World.Try(Ann, "kit forge");
        // A name that Ann does not carry becomes the id 77. The same name twice finds the same
        // item twice.
        var oids = gear.Select(name => Ann.Belongings.Items.FirstOrDefault(item => Ledger.DefinitionOf(item).Name == name)?.Id ?? 77);
        Ann.Ask("inventory.ENCHANT", new() { ["mode"] = "urn", ["verida"] = verida, ["itemOids"] = string.Join(',', oids) });
        Assert.Equal("EnchantingFailed", Ann.Last("EnchantingMsg")!["PluginMessageType"]);
        Assert.Equal((250_000, 1), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Dawnbreaker")));
        Assert.Equal(0L, Fill());
    }

    [Fact]
    public void The_pot_cools_however_often_it_is_looked_at()
    {
        World.Try(Ann, "urn 120");
        // The fill drops by 50 and stops at 0, so 20 becomes 0 and not -30. The second 70 shows
        // that a look does not cool the pot.
        foreach (var fill in (long[])[120, 70, 70, 20, 0])
        {
            Pass(20);
            Assert.Equal(fill, Fill());
        }
    }
}
