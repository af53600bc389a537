/*
 * Checks what a deal does to the belongings of two companions, Ann and Ben. A test usually sets
 * them up with one deal, runs another whose terms are chained in a lambda, and compares the
 * returned `Hindrance` with what bags, purse and mail then hold. `Hindrance.None` means that all
 * terms were carried out, while a refused deal leaves the belongings as they were. The practice
 * line "fill" takes away free room, so that a lack of it can be tested.
 */
namespace Tests;

public class DealTests : LedgerTest
{
    /// <summary>
    /// Prints the bags sorted by container and slot, so that a whole layout compares as one string.
    /// The container itself is not printed: ten nails in slot 0 read `0:Nailx10`.
    /// </summary>
    string Bag(Companion owner) => string.Join(' ', owner.Belongings.In(Area.Bags).OrderBy(item => (item.Spot.Container, item.Spot.Slot))
        .Select(item => $"{item.Spot.Slot}:{Ledger.DefinitionOf(item).Name}x{item.Count}"));

    /// <summary>
    /// A stack of nails holds ten, so 17 lie as 10 in slot 0 and 7 in slot 1, with the crown in
    /// slot 2. Moving slot 0 onto slot 1 ends as 7 and 10, or as 8 and 9 with a count of 2. Nails
    /// and a crown cannot merge and so change places, and a move onto its own slot alters nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 5, null, "0:Nailx10 2:Crownx1 5:Nailx7")]
    [InlineData(1, 5, 3, "0:Nailx10 1:Nailx4 2:Crownx1 5:Nailx3")]
    [InlineData(0, 1, null, "0:Nailx7 1:Nailx10 2:Crownx1")]
    [InlineData(0, 1, 2, "0:Nailx8 1:Nailx9 2:Crownx1")]
    [InlineData(1, 2, null, "0:Nailx10 1:Crownx1 2:Nailx7")]
    [InlineData(1, 1, 3, "0:Nailx10 1:Nailx7 2:Crownx1")]
    public void A_move_splits_merges_or_exchanges(int from, int to, int? count, string after)
    {
        Deal(deal => deal.Give(Ann, "Nail", 17).Give(Ann, "Crown"));
        var moved = Ann.Belongings.At(Spot.InBag(0, from))!;
        Assert.Equal(Hindrance.None, Deal(deal => deal.Move(Ann, moved.Id, Spot.InBag(0, to), count)));
        Assert.Equal(after, Bag(Ann));
        // When only a part is moved, what stays behind keeps the id, since the terms of a deal
        // name an item by it.
        if (count is not null) Assert.Equal(moved.Id, Ann.Belongings.At(moved.Spot)!.Id);
    }

    /// <summary>
    /// The cases count on the amounts given here. Of 5 nails, taking 3 twice fails at the second
    /// term, and Ben's 60 pence plus 41 would pass the limit of 100. Some cases need an earlier
    /// term of the same deal: the crown can be handed over until it has been worn.
    /// </summary>
    [Fact]
    public void Each_hindrance_undoes_the_whole_deal()
    {
        Deal(deal => deal.Give(Ann, "Nail", 5).Give(Ann, "Oath").Give(Ann, "Pence", 60).Give(Ben, "Pence", 60).Give(Ben, "Crown"));
        var nails = Stack(Ann, "Nail").Id;
        var oath = Stack(Ann, "Oath").Id;
        var crown = Stack(Ben, "Crown").Id;
        // Ben's bags are filled after he has got his crown, so the nails find no room with him.
        // The oath must still be refused as bound, not for lack of room.
        World.Try(Ben, "fill");
        (Hindrance, Func<Deal, Deal>)[] cases =
        [
            (Hindrance.NotOwned, deal => deal.Take(Ann, crown)),
            (Hindrance.NotOwned, deal => deal.Send(Ann, Ben, new("Ann", "Twice"), [nails, nails])),
            (Hindrance.NotOwned, deal => deal.Hold(Ann, "stall", nails).Move(Ann, nails, Spot.InBag(0, 9))),
            (Hindrance.TooFewItems, deal => deal.Take(Ann, "Nail", 3).Take(Ann, nails, 3)),
            (Hindrance.TooLittleMoney, deal => deal.Take(Ann, "Pence", 61)),
            (Hindrance.TooLittleMoney, deal => deal.Hold(Ann, "bid", "Pence", 5).Release(Ann, "bid", "Pence", 6, Ben)),
            (Hindrance.TooMuchMoney, deal => deal.Pay(Ann, Ben, "Pence", 41)),
            (Hindrance.TooMuchMoney, deal => deal.Give(Ann, "Stars", long.MaxValue)),
            (Hindrance.Bound, deal => deal.Hand(Ann, Ben, oath)),
            (Hindrance.Bound, deal => deal.Hold(Ann, "stall", oath)),
            (Hindrance.Bound, deal => deal.Send(Ann, Ben, new("Ann", "Mine"), [oath])),
            (Hindrance.Bound, deal => deal.Move(Ben, crown, Spot.Worn("Helmet")).Hand(Ben, Ann, crown, lyingIn: Area.Worn)),
            (Hindrance.NoRoom, deal => deal.Hand(Ann, Ben, nails)),
            (Hindrance.NoRoom, deal => deal.Give(Ann, "Nail", long.MaxValue).OrByMail()),
            (Hindrance.Senseless, deal => deal.Pay(Ann, Ben, "Pence", -1)),
            (Hindrance.Senseless, deal => deal.Take(Ann, nails, 0)),
            (Hindrance.Senseless, deal => deal.Move(Ann, nails, Spot.InBag(1, 0))),
            (Hindrance.Senseless, deal => deal.Move(Ann, nails, Spot.InEscrow("stall"))),
            (Hindrance.Senseless, deal => deal.Send(Ann, Ben, new("Ann", "Debt") { Currency = 902, Amount = -1, IsOnDelivery = true }, [])),
        ];
        var before = (Ann.Belongings, Ben.Belongings);
        // Stars are given before the terms under test, so a deal that failed halfway and kept its
        // first term would show in the comparison below. That one star also makes a further
        // `long.MaxValue` run past what a long can hold.
        Assert.All(cases, entry => Assert.Equal(entry.Item1, Deal(deal => entry.Item2(deal.Give(Ann, "Stars")))));
        Assert.Equal(before, (Ann.Belongings, Ben.Belongings));
    }

    /// <summary>
    /// Either hand-over alone would find no room. Room is judged for the deal as a whole, so what
    /// one term frees can serve the other.
    /// </summary>
    [Fact]
    public void Two_with_full_bags_can_swap()
    {
        Deal(deal => deal.Give(Ann, "Nail").Give(Ben, "Crown"));
        World.Try(Ann, "fill");
        World.Try(Ben, "fill");
        var (nail, crown) = (Stack(Ann, "Nail").Id, Stack(Ben, "Crown").Id);
        Assert.Equal(Hindrance.None, Deal(deal => deal.Hand(Ann, Ben, nail).Hand(Ben, Ann, crown)));
        Assert.Equal((crown, nail), (Stack(Ann, "Crown").Id, Stack(Ben, "Nail").Id));
    }

    [Fact]
    public void A_bag_brings_room_and_cannot_be_taken_off_while_something_lies_in_it()
    {
        // One crown more than the first bag has slots makes the last one land in slot 0 of the
        // sack, which is worn as bag 2.
        Deal(deal => deal.Give(Ann, Ledger.Make("Test Sack"), Spot.AsBag(2)).Give(Ann, "Crown", Ledger.SlotsOfFirstBag + 1));
        var sack = Stack(Ann, "Test Sack").Id;
        Assert.Equal(4, Ann.Last("BagInventoryUpdate")!["bag_2NumSlots"]);
        Assert.Equal(Hindrance.NoRoom, Deal(deal => deal.Move(Ann, sack, Spot.InBank(0, 0))));
        Deal(deal => deal.Take(Ann, Ann.Belongings.At(Spot.InBag(2, 0))!.Id));
        // Even when empty, the sack cannot be laid into itself, as its slots go when it is taken
        // off.
        Assert.Equal(Hindrance.NoRoom, Deal(deal => deal.Move(Ann, sack, Spot.InBag(2, 0))));
        Assert.Equal(Hindrance.None, Deal(deal => deal.Move(Ann, sack, Spot.InBank(0, 0))));
    }

    [Fact]
    public void What_finds_no_room_comes_by_mail_also_to_somebody_who_is_away()
    {
        Deal(deal => deal.Give(Ann, "Nail", 8));
        World.Try(Ann, "fill");
        var ann = Ann.Character;
        Ann.Leave();
        // Of 15 nails, 2 fill the stack of 8 and 13 go by mail as 10 and 3. Of 130 pence, 100 fit
        // the purse and 30 are mailed.
        Deal(deal => deal.Give(ann, "Nail", 15).Give(ann, "Pence", 130).OrByMail());
        Assert.Equal((10, 100), (Ledger.Count(ann, "Nail"), Ledger.Count(ann, "Pence")));
        var mail = Ann.Last("MailList")!;
        Assert.Equal([2, 30L, 10, 3], new[] { "numMail", "mail_1CurrencyAmount", "mail_0ItemCount0", "mail_0ItemCount1" }.Select(key => mail[key]));

        // The client's list runs the other way round: the letter with the nails is `mail_0` there
        // but index 1 here. It cannot be discarded while something lies in it.
        var letter = ann.Belongings.Mail[1].Id;
        var first = ann.Belongings.At(Spot.InLetter(letter, 0))!.Id;
        Assert.Equal(Hindrance.Senseless, Deal(deal => deal.Discard(ann, letter)));
        Assert.Equal(Hindrance.None, Deal(deal => deal.Take(ann, "Nail", 10).Fetch(ann, first, Area.Mail)));
        // Fetching the first stack leaves a gap, and the second keeps its position in the letter.
        Assert.Equal((0, 1), (Ann.Last("MailList")!["mail_0ItemTemplate0"], Ann.Last("MailList")!["mail_0ItemTemplate1"]));
    }

    [Fact]
    public void Clients_are_sent_the_truth_after_a_refused_move_and_nothing_by_a_quiet_deal()
    {
        // Forgets what Ann has heard before running the terms, so that the result holds just the
        // messages this deal caused, in order.
        string[] Sent(Func<Deal, Deal> terms)
        {
            Ann.ForgetHeard();
            Deal(terms);
            return [.. Ann.Heard.Select(heard => heard.Subtype)];
        }
        Assert.Empty(Sent(deal => deal.Give(Ann, "Nail").Quietly()));
        Assert.Empty(Sent(deal => deal.Take(Ann, "Stars")));
        Assert.Equal(["BagInventoryUpdate", "EquippedInventoryUpdate", "currencies"], Sent(deal => deal.Move(Ann, 5, Spot.InBag(0, 0))));
    }

    /// <summary>
    /// Paying with something that is no currency throws instead of returning a hindrance.
    /// </summary>
    [Fact]
    public void A_bound_item_cannot_be_handed_over_as_a_payment()
    {
        Deal(deal => deal.Give(Ann, "Oath"));
        Assert.Throws<ArgumentException>(() => Deal(deal => deal.Pay(Ann, Ben, "Oath", 1)));
    }
}
