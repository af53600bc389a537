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
            SetGem[] gems = [.. entry.Links("gems", "items").Select(static (gem, socket) => new SetGem(socket, gem))];
            var sample = Ledger.Make(entry.Name) with { Level = entry.Int("level"), Gems = gems.Length > 0 ? gems : null };
            foreach (var line in entry.Parts("offers")) List(Trader, sample, line.Long("at"), line.Int("count", 1), Stage.Selling);
            foreach (var line in entry.Parts("orders")) List(Trader, sample, line.Long("at"), line.Int("count", 1), Stage.Buying);
        }
    }

    /// <summary>Fair is an offer below their own lowest, or the merchants' price, and an order at it or above.</summary>
    void AwaitTraders(Lot lot) => World.After(TradersLookAfter, () =>
    {
        if (!IsInhabited || !IsOpen(lot) || !Lots.Contains(lot)) return;
        var worth = Book(GroupOf(lot.Sample), Stage.Selling).FirstOrDefault(offer => offer.Owner == Trader)?.Price
            ?? Ledger.DefinitionOf(lot.Sample).Long("price");
        if (lot.IsOrder && lot.Price >= worth) Match(List(Trader, lot.Sample, lot.Price, lot.Count, Stage.Selling), lot, lot.Price);
        else if (!lot.IsOrder && lot.Price < worth) Match(lot, List(Trader, lot.Sample, lot.Price, lot.Count, Stage.Buying), lot.Price);
    });

    [Practice("auction expire")]
    void ExpireOwn(Player player) => Expire(lot => lot.Owner == player.Id);

    [Practice("auction limit")]
    void CutLists(Player player, int groups) => longestList = Math.Max(0, groups);
}
