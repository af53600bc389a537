/*
 * Checks how the inventory carries amounts along currency chains, and how prices are worded and
 * covered. Define hands a made-up definition reply to the running Inventory.Instance, and Coins
 * builds the chain that most tests use: copper into silver into gold, with the token standing
 * alone. InTheWorld waits until currency data has loaded before a test sends in its own reply.
 */
using Selvane;

namespace Tests.Items;

public sealed class CurrencyTests
{
    const int Copper = 101, Silver = 102, Gold = 103, Token = 104, Unknown = 999;

    /// <summary>Describes currencies as the definition server would, each with what it converts into and at which rate.</summary>
    static Inventory Define(params (int Id, int Into, int Rate, int Position)[] coins)
    {
        // Row n has its keys prefixed with i and its number, so the id of the first coin travels
        // as i0id.
        var reply = new Dictionary<string, EncodedValue> { ["num"] = coins.Length, ["all"] = true };
        foreach (var (n, coin) in coins.Index())
        {
            var row = new Dictionary<string, EncodedValue>
            {
                ["id"] = coin.Id, ["name"] = coin.Id switch { Copper => "Copper", Silver => "Silver", Gold => "Gold", _ => "Token" },
                ["icon"] = "", ["desc"] = "", ["max"] = long.MaxValue, ["group"] = 9, ["pos"] = coin.Position, ["date"] = 1L,
                ["convId"] = coin.Into, ["convAmo"] = coin.Rate,
            };
            foreach (var (key, value) in row) reply[$"i{n}{key}"] = value;
        }
        Inventory.Instance!.HandleInvCurrPrefabData(reply);
        return Inventory.Instance;
    }

    /// <summary>
    /// At the default rates 100 copper make a silver and 100 silver a gold. An Into of -1 ends a
    /// chain.
    /// </summary>
    static Inventory Coins(int copperRate = 100, int silverRate = 100, int aboveSilver = Gold) =>
        Define((Copper, Silver, copperRate, 1), (Silver, aboveSilver, silverRate, 2), (Gold, -1, 1, 3), (Token, -1, 1, 4));

    static void InTheWorld(Action<Visit> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Inventory.currencydataloaded);
        body(visit);
    });

    /// <summary>
    /// 12345 copper leave 45 and pass on 123 silver, of which 23 stay and 1 gold results. Without
    /// All the list ends at the last coin reached, so 99 gives one entry; with it, the higher coins
    /// follow as zeros. A rate of 0 or an unknown next coin ends the chain there.
    /// </summary>
    [Fact]
    public void An_amount_is_split_over_its_chain_and_nothing_is_lost_or_counted_twice() => InTheWorld(_ =>
    {
        (int CopperRate, int SilverRate, int AboveSilver, long Copper, bool All, long[] Coins)[] cases =
        [
            (100, 100, Gold, 12345, false, [45, 23, 1]),
            (100, 100, Gold, 99, false, [99]),
            (100, 100, Gold, 45, true, [45, 0, 0]),
            (100, 100, Gold, 200_000_010_001, false, [1, 0, 20_000_001]),
            (1, 100, Gold, 250, false, [0, 50, 2]),
            (100, 100, Unknown, 12345, false, [45, 123]),
            (100, 1, Gold, 12345, true, [45, 123, 0]),
            (0, 100, Gold, 12345, true, [12345]),
        ];
        foreach (var one in cases)
        {
            var split = Coins(one.CopperRate, one.SilverRate, one.AboveSilver).GetConvertedCurrencyValues(Copper, one.Copper, one.All);
            // Copper + n names the right coin only because the ids in a chain follow one another.
            Assert.Equal(one.Coins.Select((amount, n) => (Copper + n, amount)), split);
        }
    });

    /// <summary>
    /// The text leaves out coins that come to zero, while the list keeps them. An unknown currency
    /// yields the bare number.
    /// </summary>
    [Fact]
    public void A_price_reads_from_the_largest_coin_down() => InTheWorld(_ =>
    {
        var inventory = Coins();
        Assert.Equal("1 Gold 23 Silver 45 Copper", inventory.GetCostString(Copper, 12345));
        Assert.Equal("1 Gold", inventory.GetCostString(Copper, 10000));
        Assert.Equal("", inventory.GetCostString(Copper, 0));
        Assert.Equal("3,000,000,001", inventory.GetCostString(Unknown, 3_000_000_001));
        Assert.Equal([("Gold", 1), ("Silver", 0), ("Copper", 0)],
            inventory.GenerateCurrencyListFromAmount(Copper, 10000).Select(line => (line.name, (int)line.amount)));
    });

    /// <summary>
    /// One gold and 203 copper are worth 10203 copper: exactly the first price, and one short of
    /// 10204. The token belongs to another chain, so copper can't pay for it.
    /// </summary>
    [Fact]
    public void Each_chain_of_a_price_has_to_be_covered_by_itself() => InTheWorld(_ =>
    {
        var inventory = Coins();
        inventory.GetCurrency(Gold)!.current = 1;
        inventory.GetCurrency(Copper)!.current = 203;
        Assert.True(inventory.DoesPlayerHaveEnoughCurrency([(Gold, 1), (Silver, 2), (Copper, 3)]));
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([(Copper, 10204)]));
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([(Token, 1)]));
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([(Copper, 1), (Token, 1)]));
        // In copper this price is 10000 times as much and exceeds a long; it must not wrap round
        // into something affordable.
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([(Gold, long.MaxValue / 100)]));
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([]));
        inventory.ConvertCurrenciesToBaseCurrency([(Gold, 1), (Token, 7), (Silver, 2)], out var baseId, out var sum);
        Assert.Equal((Copper, 10200), (baseId, sum));
    });

    /// <summary>
    /// Silver leads back to copper here, so the split has to stop at 123 silver instead of going
    /// round.
    /// </summary>
    [Fact]
    public void A_ring_of_currencies_costs_one_line_and_hangs_nothing() => InTheWorld(visit =>
    {
        visit.Game.Expect("converts into itself");
        var inventory = Coins(aboveSilver: Copper);
        Assert.Equal("123 Silver 45 Copper", inventory.GetCostString(Copper, 12345));
        Assert.False(inventory.DoesPlayerHaveEnoughCurrency([(Copper, 1)]));
    });

    /// <summary>
    /// The position is the index in the list and gaps are null: silver at 1 and copper at 3 leave 0
    /// and 2 empty.
    /// </summary>
    [Fact]
    public void A_group_is_listed_by_position_and_a_wild_position_is_ignored() => InTheWorld(_ =>
    {
        var inventory = Define((Copper, -1, 1, 3), (Silver, -1, 1, 1), (Gold, -1, 1, 2_000_000_000), (Token, -1, 1, -1));
        Assert.Equal([null, Silver, null, Copper], inventory.GetCurrenciesInGroup(9).Select(currency => currency?.id));
        Assert.Null(inventory.GetCurrency(Gold));
    });
}
