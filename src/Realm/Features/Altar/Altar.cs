using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>
/// Upgrades, transfers and gems. Every quote is answered once and in order. A rite takes nothing until it ends, and is then weighed anew:
/// whoever leaves, or gives a piece away meanwhile, has lost nothing.
/// </summary>
[Feature]
public sealed partial class Altar(World world) : Feature(world)
{
    const int TopLevel = 15, VeridaId = 1, DovozId = 4;
    const string Enchanting = "Enchanting", Socketing = "Socketing", SocketReset = "SocketReset";

    /// <summary>The altar will not, and says why.</summary>
    sealed class Denial(string why) : Exception(why);

    /// <summary>A rite that can be performed as things stand.</summary>
    /// <param name="Roll">Adds the outcome to a deal that has taken the fee, and gives what is to be told of it.</param>
    sealed record Rite(long Fee, string Currency, Func<Deal, Properties> Roll);

    readonly ConditionalWeakTable<Player, Alarm> rites = [];

    /// <summary>The ladder of upgrades that an item climbs: its "enchantment", else the one for its sort of gear. 0 for none.</summary>
    public static int LadderOf(Definition item) => item.Int("enchantment", (item.Text("type"), item.Text("slot")) switch
    {
        (_, "Weapon Skin" or "") => 0,
        ("Weapon", "Two Hand") => 18,
        ("Weapon", _) => 17,
        ("Armor", "Armor" or "Pants") => 19,
        ("Armor", _) => 20,
        _ => 0,
    });

    [Request("inventory.ENCHANTING_DETAIL")]
    void QuoteEnchanting(Player player, Properties request) =>
        Quote(player, Enchanting, quote => WeighEnchanting(player, request, quote));

    [Request("inventory.ENCHANT")]
    void Enchant(Player player, Properties request) => Perform(player, Enchanting, () => WeighEnchanting(player, request, []));

    Rite WeighEnchanting(Player player, Properties request, Properties quote) =>
        request.Find<string>("mode") == "transfer" ? WeighTransfer(player, request, quote) : WeighUpgrade(player, request, quote);

    /// <param name="weigh">Writes what it finds into the quote, as far as it gets.</param>
    static void Quote(Player player, string channel, Action<Properties> weigh)
    {
        // A refusal has a price, too: older windows read it from every quote.
        var quote = new Properties { ["qelOk"] = true, ["creationCost"] = 0L, ["creationCurrency"] = VeridaId };
        try
        {
            weigh(quote);
        }
        catch (Denial denial)
        {
            quote["qelOk"] = false;
            quote["qelError"] = denial.Message;
        }
        Tell(player, channel, "Update", quote);
    }

    void Perform(Player player, string channel, Func<Rite> weigh) => FailOnDenial(player, channel, () =>
    {
        if (rites.TryGetValue(player, out _)) throw new Denial("Another rite is running.");
        var agreed = Affordable(player, weigh());
        var seconds = Data.Int("seconds of a rite");
        Tell(player, channel, "Started", new() { ["creationTime"] = seconds });
        rites.Add(player, player.After(seconds, () =>
        {
            rites.Remove(player);
            FailOnDenial(player, channel, () => Complete(player, channel, Affordable(player, weigh()), agreed.Fee));
        }));
    });

    Rite Affordable(Player player, Rite rite) =>
        Ledger.Count(player, rite.Currency) >= rite.Fee ? rite : throw new Denial($"Not enough {rite.Currency} for the fee.");

    void Complete(Player player, string channel, Rite rite, long agreedFee)
    {
        if (rite.Fee != agreedFee) throw new Denial("The offering has changed.");
        var deal = Ledger.Deal().Quietly().Take(player, rite.Currency, rite.Fee);
        var outcome = rite.Roll(deal);
        if (!deal.Close()) throw new Denial("The offering is not whole any more.");
        // In this order: clients read the verdict from the first change that follows the word.
        Tell(player, channel, "Completed", outcome);
        Ledger.Show(player);
        World.Raise(new Spent(player, rite.Currency, rite.Fee));
    }

    static void FailOnDenial(Player player, string channel, Action act)
    {
        try
        {
            act();
        }
        catch (Denial denial)
        {
            Tell(player, channel, "Failed", new() { ["ErrorMsg"] = denial.Message });
        }
    }

    static void Tell(Player player, string channel, string phase, Properties values) =>
        player.Tell($"{channel}Msg", new(values) { ["PluginMessageType"] = channel + phase });

    static Item? Owned(Player player, long id) =>
        player.Belongings.Find(id) is { Spot.Area: Area.Bags or Area.Worn } item ? item : null;

    static Item Piece(Player player, Properties request, string key) =>
        Owned(player, request.Find<Oid?>(key)?.Value ?? 0) ?? throw new Denial("That is not in your bag or on you any more.");

    /// <summary>Fees are reckoned in Verida; a Dovoz pays for many of them.</summary>
    long InDovoz(long verida) => (long)Math.Ceiling((double)verida / Data.Int("Verida to a Dovoz"));

    (long Amount, string Currency) PriceIn(int currency, long verida) => currency switch
    {
        VeridaId => (verida, "Verida"),
        DovozId => (InDovoz(verida), "Dovoz"),
        _ => throw new Denial("The altar takes Verida or Dovoz."),
    };
}
