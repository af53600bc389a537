/*
 * Exercises letters from posting to collection, return and expiry, and checks the ledgers at both
 * ends. Stock deals the same starting goods, Post sends from Ann and gives back the result she
 * hears, and Handle acts on the owner's newest letter. Time has two sides here: the calendar
 * decides whether a letter is due, and Pass then lets the realm run long enough to act on it.
 */
namespace Tests;

public class MailTests : LedgerTest
{
    const int Stars = 901;

    object? Post(long amount, bool onDelivery = false, string to = "Ben", params Item[] items)
    {
        var request = new Properties
        {
            ["recipient"] = to, ["subject"] = "Nails", ["message"] = "", ["CoD"] = onDelivery, ["numItems"] = items.Length,
            ["numCurrencies"] = 1, ["currencyType0"] = Stars, ["currencyAmount0"] = amount,
        };
        foreach (var (row, item) in items.Index()) request[$"item{row}"] = new Oid(item.Id);
        Ann.Ask("inventory.SEND_MAIL", request);
        return Ann.Last("MailSendResult")!["result"];
    }

    /// <summary>
    /// Position -1 stands for the currency in the letter, or for paying its price; 0 is its first
    /// item. With no mail at all, the index from the end throws.
    /// </summary>
    static void Handle(Companion owner, string request, int position = 0) =>
        owner.Ask(request, new() { ["mailID"] = (int)owner.Belongings.Mail[^1].Id, ["itemPos"] = position });

    void Stock()
    {
        var (ann, ben) = (Ann, Ben);
        Deal(deal => deal.Give(ann, "Nail", 10).Give(ann, "Oath").Give(ann, "Stars", 50).Give(ben, "Stars", 5));
    }

    [Fact]
    public void Goods_on_delivery_are_had_only_for_their_price_which_goes_to_the_sender()
    {
        Stock();
        Assert.Equal("Success", Post(20, onDelivery: true, items: Stack(Ann, "Nail")));
        // The first try comes before payment, the second cannot pay 20 out of 5 Stars, and the
        // third shows that the failed payment released nothing.
        Handle(Ben, "inventory.MAIL_TAKE_ITEM");
        Handle(Ben, "inventory.MAIL_TAKE_ITEM", position: -1);
        Handle(Ben, "inventory.MAIL_TAKE_ITEM");
        Assert.Equal((0, 5), (Ledger.Count(Ben, "Nail"), Ledger.Count(Ben, "Stars")));

        World.Try(Ben, "give Stars 15");
        Handle(Ben, "inventory.MAIL_TAKE_ITEM");
        Handle(Ann, "inventory.MAIL_TAKE_ITEM", position: -1);
        Assert.Equal((10, 0, 70), (Ledger.Count(Ben, "Nail"), Ledger.Count(Ben, "Stars"), Ledger.Count(Ann, "Stars")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_that_goes_back_brings_all_that_was_in_it_and_no_more(bool onDelivery)
    {
        Stock();
        // Sent plainly, the 20 Stars leave Ann with 30 and must come back to make 50. On delivery
        // they are just a price, so her 50 must not grow when the letter returns.
        Post(20, onDelivery, items: Stack(Ann, "Nail"));
        if (onDelivery) World.Clock.Calendar += TimeSpan.FromDays(4);
        else Handle(Ben, "inventory.RETURN_MAIL");
        Pass(61);
        Handle(Ann, "inventory.MAIL_TAKE_ITEM");
        Handle(Ann, "inventory.MAIL_TAKE_ITEM", position: -1);
        Assert.Empty(Ben.Belongings.Mail);
        Assert.Equal((10, 50, 5), (Ledger.Count(Ann, "Nail"), Ledger.Count(Ann, "Stars"), Ledger.Count(Ben, "Stars")));
    }

    [Fact]
    public void A_letter_whose_time_is_over_goes_unless_something_is_in_it()
    {
        var ann = Ann;
        var due = World.Clock.Calendar.AddHours(1);
        Deal(deal => deal.Send(ann, new("Eshan", "Tonight") { Expires = due }, [])
            .Send(ann, new("Eshan", "A gift") { Expires = due, Currency = Stars, Amount = 5 }, []));
        Pass(61);
        Assert.Equal(2, Ann.Belongings.Mail.Count);
        World.Clock.Calendar = due;
        Pass(61);
        Assert.Equal("A gift", Assert.Single(Ann.Belongings.Mail).Subject);
    }

    /// <summary>
    /// Ann holds 50 Stars, so 51 is one too many; the last row names her single stack of Nails
    /// twice.
    /// </summary>
    [Theory]
    [InlineData(51, "Ben")]
    [InlineData(-5, "Ben")]
    [InlineData(1, "Nobody")]
    [InlineData(1, "Ben", "Oath")]
    [InlineData(1, "Ben", "Nail", "Nail")]
    public void A_letter_that_is_refused_costs_nothing(long amount, string to, params string[] items)
    {
        Stock();
        var before = Ann.Belongings;
        Assert.NotEqual("Success", Post(amount, to: to, items: [.. items.Select(name => Stack(Ann, name))]));
        // The same reference, not merely equal contents: a refusal must not replace her belongings
        // at all.
        Assert.Same(before, Ann.Belongings);
        Assert.Empty(Ben.Belongings.Mail);
    }
}
