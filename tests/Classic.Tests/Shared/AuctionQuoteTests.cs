using Selvane;

namespace Tests;

/// <summary>What a price and a quantity come to at the auction house. Books are written "price x count".</summary>
public class AuctionQuoteTests
{
    static PriceStep[] Book(string steps) =>
        [.. steps.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(step => step.Split('x')).Select(step => new PriceStep(long.Parse(step[0]), int.Parse(step[1])))];

    /// <summary>
    /// "price quantity/most total verb offers orders", with "." for a step that is left alone, "-" for a part and "+" for all of it.
    /// </summary>
    static string Told(AuctionQuote quote)
    {
        string Marks(Taken[] steps) => string.Concat(steps.Select(taken => ".-+"[(int)taken]));
        return $"{quote.Price} {quote.Quantity}/{quote.Most} {quote.Total} {(quote.IsInstant ? "now" : "later")} {Marks(quote.Offers)}|{Marks(quote.Orders)}";
    }

    [Theory]
    // Across two and three prices, each at its own.
    [InlineData(12, 5, "10x3 12x4", "", "12 5/7 54 now +-|")]
    [InlineData(40, 10, "40x3 45x4 60x10", "35x5", "60 10/17 480 now ++-|.")]
    // Some are cheap enough, but too few: the price rises, and what is told is what is paid.
    [InlineData(5, 4, "5x2 7x3", "", "7 4/5 24 now +-|")]
    [InlineData(11, 99, "10x3 12x4", "", "12 7/7 78 now ++|")]
    // A high price buys no dearer, and no price is none.
    [InlineData(900, 3, "10x3 12x4", "", "900 3/7 30 now +.|")]
    [InlineData(9, 2, "10x3", "9x5 8x1", "9 2/20 18 later .|-.")]
    [InlineData(0, 0, "", "", "1 1/20 1 later |")]
    [InlineData(-5, -5, "", "", "1 1/20 1 later |")]
    // Whatever order the server keeps, and steps at which nothing is left.
    [InlineData(12, 5, "12x4 10x3 1x0", "", "12 5/7 54 now -+.|")]
    [InlineData(long.MaxValue, 20, "", "", "9223372036854775807 20/20 9223372036854775807 later |")]
    [InlineData(long.MaxValue, 20, "9223372036854775807x30", "", "9223372036854775807 20/20 9223372036854775807 now -|")]
    public void Who_buys_takes_the_cheapest_first(long price, int quantity, string offers, string orders, string told) =>
        Assert.Equal(told, Told(AuctionQuote.ToBuy(price, quantity, Book(offers), Book(orders), stackLimit: 20)));

    [Theory]
    [InlineData(90, 10, "", "120x20 100x5", "120 10/20 1200 now |-.")]
    [InlineData(120, 30, "", "120x20", "120 20/20 2400 now |+")]
    [InlineData(100, 8, "", "100x5", "100 5/5 500 now |+")]
    // An order for more than the player has does not let them sell more.
    [InlineData(100, 80, "", "100x500", "100 40/40 4000 now |-")]
    [InlineData(130, 50, "130x3 130x90", "120x20", "130 40/40 5200 later +-|.")]
    [InlineData(0, 1, "", "5x0", "1 1/40 1 later |.")]
    public void Who_sells_gets_what_the_best_order_pays(long price, int quantity, string offers, string orders, string told) =>
        Assert.Equal(told, Told(AuctionQuote.ToSell(price, quantity, Book(offers), Book(orders), held: 40)));
}
