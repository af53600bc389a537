/*
 * Keeps one pot for the whole world, which players feed with Verida and gear and whose fill gives
 * the percentage in Points. No timer cools it: Cooled reckons the loss for the time gone by
 * whenever the fill is needed, so readers must go through it. Feed lets After work out the gain,
 * takes the offering, and only then raises the fill and tells the player.
 */
using System.Globalization;

namespace Realm;

/// <summary>One pot for the whole world. Verida and gear fill it, time empties it, and its fill adds to the chance of every upgrade.</summary>
[Feature]
public sealed class Urn : Feature
{
    [Saved("urn")]
    sealed record Pot
    {
        public long Fill { get; set; }

        /// <summary>Up to when its cooling has been reckoned.</summary>
        public DateTime CooledAt { get; set; }
    }

    /// <summary>Clients reckon their preview with these two as well, and are not told them.</summary>
    const long FillOfAPoint = 2000, Slowing = 10;

    /// <summary>
    /// Read once at the start. The divisor and coolingSeconds are divided by, so neither may be
    /// zero.
    /// </summary>
    readonly long cap, soft, divisor, cooling, coolingSeconds;

    public Urn(World world) : base(world)
    {
        cap = Data.Long("holds");
        soft = Data.Long("slows from");
        divisor = Data.Long("Verida to a step");
        cooling = Data.Long("cools by");
        coolingSeconds = Data.Long("cools every");
    }

    /// <summary>The urn's addition to every chance, in percent.</summary>
    public int Points => (int)(Cooled().Fill / FillOfAPoint);

    [Request("inventory.ENCHANTING_DETAIL", "mode", "urn")]
    void Show(Player player) => Tell(player, "Update", new()
    {
        ["qelUrnCap"] = cap, ["qelUrnSoft"] = soft, ["qelUrnDivisor"] = divisor,
        ["qelUrnDecay"] = cooling, ["qelUrnDecayEvery"] = coolingSeconds, ["qelPurse"] = Ledger.Count(player, "Verida"),
    });

    [Request("inventory.ENCHANT", "mode", "urn")]
    void Feed(Player player, Properties offer)
    {
        var verida = offer.Find<long>("verida");
        var named = (offer.Find<string>("itemOids") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Pieces that may not burn and repeated ids both drop out, which leaves fewer than were
        // named: "7,7" names two, keeps one, and is refused below.
        var gear = named.Select(oid => Burnable(player, oid)).OfType<Item>().DistinctBy(static item => item.Id).ToList();
        var pot = Cooled();
        var added = After(pot.Fill, gear, verida) - pot.Fill;
        // The first objection that holds wins. Take must stay last, since it is the only test that
        // changes anything and runs only when all others have passed.
        var objection =
            gear.Count < named.Length ? "Only single pieces from your bags can go in"
            : verida < 0 || verida > Ledger.Count(player, "Verida") ? "Your purse does not hold that much"
            : pot.Fill >= cap ? "I am full"
            : added < 1 ? "That is too little to warm me"
            : !Take(player, gear, verida) ? "The offering is not whole any more"
            : null;
        if (objection is not null)
        {
            Tell(player, "Failed", new() { ["ErrorMsg"] = objection });
            return;
        }
        pot.Fill += added;
        Tell(player, "Completed", new() { ["qelUrnAdded"] = added, ["qelVerida"] = verida, ["qelItems"] = (long)gear.Count });
        if (verida > 0) World.Raise(new Spent(player, "Verida", verida));
    }

    [Practice("urn", Usage = "FILL")]
    void SetFill(Player player, int fill)
    {
        var pot = World.State<Pot>();
        pot.Fill = Math.Clamp(fill, 0, cap);
        // Cooling starts anew from now, or time from before would be charged to the new fill.
        pot.CooledAt = Clock.Calendar;
        player.Inform($"The urn holds {pot.Fill} of {cap}.");
    }

    Item? Burnable(Player player, string oid) =>
        long.TryParse(oid, CultureInfo.InvariantCulture, out var id)
        && player.Belongings.Find(id) is { Spot.Area: Area.Bags } item
        && Ledger.DefinitionOf(item) is var kind && kind.Int("stack", 1) <= 1 && kind.Text("type") != "Quest" ? item : null;

    /// <summary>The gear goes in first, piece by piece, and then the Verida.</summary>
    long After(long fill, List<Item> gear, long verida)
    {
        // The rate is chosen anew for each piece, by the fill before it. With a divisor of 100, a
        // price of 550 adds 5 below the soft mark, but 550 / 1000 = 0 from there on; the least of
        // 1 holds only below it.
        foreach (var price in gear.Select(item => Ledger.DefinitionOf(item).Long("price")))
            fill += fill < soft ? Math.Max(1, price / divisor) : price / (divisor * Slowing);
        // Counts the steps at full rate, up to the soft mark; the rest of the Verida pays ten
        // times as much a step. With divisor 100, soft mark 1000, fill 990 and 3000 Verida, 10
        // steps use 1000, and the other 2000 add 2, making 1002.
        var quick = Math.Clamp(soft - fill, 0, Math.Max(0, verida) / divisor);
        return Math.Min(cap, fill + quick + (fill + quick < soft ? 0 : (verida - quick * divisor) / (divisor * Slowing)));
    }

    bool Take(Player player, List<Item> gear, long verida)
    {
        var deal = Ledger.Deal();
        if (verida > 0) deal.Take(player, "Verida", verida);
        foreach (var item in gear) deal.Take(player, item.Id);
        return deal.Close();
    }

    Pot Cooled()
    {
        var pot = World.State<Pot>();
        // An empty pot has nothing to lose, so its clock moves along; otherwise the next offering
        // would be cooled for the empty time. A time in the future is also set back to now.
        if (pot.Fill == 0 || pot.CooledAt > Clock.Calendar) pot.CooledAt = Clock.Calendar;
        var steps = (long)(Clock.Calendar - pot.CooledAt).TotalSeconds / coolingSeconds;
        pot.Fill = Math.Max(0, pot.Fill - steps * cooling);
        // Moves on by whole steps only, so the remainder counts next time: at 60 seconds a step,
        // 150 seconds make two steps and leave 30.
        pot.CooledAt = pot.CooledAt.AddSeconds(steps * coolingSeconds);
        return pot;
    }

    /// <summary>
    /// Adds the present fill and points to each message, so Feed must raise the fill before it
    /// reports "Completed".
    /// </summary>
    void Tell(Player player, string phase, Properties values) => player.Tell("EnchantingMsg", new(values)
    {
        ["PluginMessageType"] = $"Enchanting{phase}", ["qelMode"] = "urn", ["qelUrnScale"] = Cooled().Fill, ["qelUrnPoints"] = (long)Points,
    });
}
