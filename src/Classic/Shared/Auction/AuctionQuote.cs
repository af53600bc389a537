namespace Selvane;

/// <summary>The number of pieces that are offered, or wanted, at one price.</summary>
public readonly record struct PriceStep(long Price, int Count)
{
    /// <summary>A server may list a price at which nothing is left.</summary>
    public bool IsReal => this is { Price: > 0, Count: > 0 };
}

/// <summary>How much of a price step a trade would take.</summary>
public enum Taken { Nothing, Part, All }

/// <summary>
/// A price and a quantity, held against the offers and orders of others. Both may have been changed: the price is raised to what can be had for it,
/// and the quantity kept within the limit.
/// </summary>
/// <param name="Price">Of one piece.</param>
/// <param name="Most">The largest quantity at that price.</param>
/// <param name="Total">What the trade costs, or brings in.</param>
/// <param name="IsInstant">It happens at once, and does not wait for others.</param>
/// <param name="Offers">For each price step of the offers; likewise for the orders.</param>
public sealed record AuctionQuote(long Price, int Quantity, int Most, long Total, bool IsInstant, Taken[] Offers, Taken[] Orders)
{
    /// <summary>The quote of a seller. Nobody sells below what somebody already pays.</summary>
    /// <param name="held">How many the player can sell.</param>
    public static AuctionQuote ToSell(long price, int quantity, IReadOnlyList<PriceStep> offers, IReadOnlyList<PriceStep> orders, int held)
    {
        price = orders.Where(static order => order.IsReal).Select(static order => order.Price).Append(Math.Max(price, 1)).Max();
        var wanted = orders.Where(order => order.IsReal && order.Price == price).Sum(static order => (long)order.Count);
        var most = Math.Max(1, wanted > 0 ? (int)Math.Min(wanted, held) : held);
        quantity = Math.Clamp(quantity, 1, most);
        return new(price, quantity, most, Times(price, quantity), wanted > 0, Mark(offers, price, quantity), Mark(orders, price, quantity));
    }

    /// <summary>
    /// The cheapest offers come first, each at its own price. If some are cheap enough but too few, the price rises until the quantity can be had.
    /// </summary>
    /// <param name="stackLimit">How many can be ordered at once.</param>
    public static AuctionQuote ToBuy(long price, int quantity, IReadOnlyList<PriceStep> offers, IReadOnlyList<PriceStep> orders, int stackLimit)
    {
        price = Math.Max(price, 1);
        PriceStep[] cheapestFirst = [.. offers.Where(static offer => offer.IsReal).OrderBy(static offer => offer.Price)];
        var isInstant = cheapestFirst is [var cheapest, ..] && cheapest.Price <= price;
        var most = Math.Max(1, isInstant ? (int)Math.Min(cheapestFirst.Sum(static offer => (long)offer.Count), stackLimit) : stackLimit);
        quantity = Math.Clamp(quantity, 1, most);
        if (!isInstant) return new(price, quantity, most, Times(price, quantity), false, new Taken[offers.Count], Mark(orders, price, quantity));

        var marks = new Taken[offers.Count];
        var left = quantity;
        var total = (Int128)0;
        foreach (var (place, offer) in offers.Index().Where(static line => line.Item.IsReal).OrderBy(static line => line.Item.Price))
        {
            if (left == 0) break;
            var taken = Math.Min(left, offer.Count);
            marks[place] = taken < offer.Count ? Taken.Part : Taken.All;
            left -= taken;
            total += (Int128)taken * offer.Price;
            price = Math.Max(price, offer.Price);
        }
        return new(price, quantity, most, long.CreateSaturating(total), true, marks, new Taken[orders.Count]);
    }

    static long Times(long price, int quantity) => long.CreateSaturating((Int128)price * quantity);

    /// <summary>The steps at the very price, as far as the quantity reaches.</summary>
    static Taken[] Mark(IReadOnlyList<PriceStep> steps, long price, int quantity) =>
        [.. steps.Select(step => !step.IsReal || step.Price != price ? Taken.Nothing : step.Count > quantity ? Taken.Part : Taken.All)];
}
