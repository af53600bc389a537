namespace Realm;

// The traders of the inhabited realm. They stock up each day, and take what is offered or ordered at a fair price.
public sealed partial class Auctions
{
    const double TradersLookAfter = 10;

    protected override void Inhabit() => Restock();

    [On]
    void Restock(DayBegan day)
    {
        if (IsInhabited) Restock();
    }

    void Restock()
    {
        Lots.RemoveAll(lot => lot.Owner == Trader);
        foreach (var entry in Data.Parts("stock"))
        {
            var sample = SampleOf(entry);
            foreach (var line in entry.Parts("offers")) List(Trader, sample, line.Long("at"), line.Int("count", 1), Stage.Selling);
            foreach (var line in entry.Parts("orders")) List(Trader, sample, line.Long("at"), line.Int("count", 1), Stage.Buying);
        }
    }

    Item SampleOf(Definition entry)
    {
        SetGem[] gems = [.. entry.Links("gems", "items").Select(static (gem, socket) => new SetGem(socket, gem))];
        return Ledger.Make(entry.Name) with { Level = entry.Int("level"), Gems = gems.Length > 0 ? gems : null };
    }

    /// <summary>Fair is an offer for less than a piece costs elsewhere, and an order at the traders' own price or above.</summary>
    void AwaitTraders(Lot lot) => World.After(TradersLookAfter, () =>
    {
        if (!IsInhabited || !IsOpen(lot) || !Lots.Contains(lot)) return;
        if (lot.IsOrder && lot.Price >= WorthOf(lot.Sample)) Match(List(Trader, lot.Sample, lot.Price, lot.Count, Stage.Selling), lot, lot.Price);
        else if (!lot.IsOrder && lot.Price < CostOf(lot.Sample)) Match(lot, List(Trader, lot.Sample, lot.Price, lot.Count, Stage.Buying), lot.Price);
    });

    /// <summary>What a piece costs elsewhere. Whoever buys it for as much or more lets players make coins without end.</summary>
    public long CostOf(Item item) => Math.Min(WorthOf(item), World.Get<Merchants>().LowestPriceOf(item) ?? long.MaxValue);

    /// <summary>
    /// The traders' lowest price, also when they have sold out: or they would buy dearly tomorrow what they let go cheaply today. It is for a
    /// piece of the same level, with the same gems: or somebody could take those out, and sell it for as much.
    /// </summary>
    long WorthOf(Item item)
    {
        var offers = Data.Parts("stock").Where(entry => GroupOf(SampleOf(entry)) == GroupOf(item)).SelectMany(static entry => entry.Parts("offers"));
        return offers.Select(static offer => offer.Long("at")).DefaultIfEmpty(Ledger.DefinitionOf(item).Long("price")).Min();
    }

    [Practice("auction expire")]
    void ExpireOwn(Player player) => Expire(lot => lot.Owner == player.Id);

    [Practice("auction limit")]
    void CutLists(Player player, int groups) => longestList = Math.Max(0, groups);
}
