/*
 * Closes 100,000 random deals among four characters and checks the books after each one. A round
 * takes the totals, queues one or two steps through AddStep and closes the deal. Note records in
 * made what Give and Take should create or destroy, and the totals may change by exactly that.
 * CheckOrder then examines the belongings that were replaced, while a refused deal must leave the
 * very same Belongings objects in place.
 */
namespace Tests;

public class RandomDealTests : LedgerTest
{
    /// <summary>
    /// Totals has keys for these names and the currencies only, so any other item in somebody's
    /// belongings would throw there.
    /// </summary>
    static readonly string[] items = ["Nail", "Oath", "Crown", "Test Sack", "Dust"];
    static readonly string[] currencies = ["Stars", "Pence"];
    /// <summary>
    /// Zero, negative numbers and the edges of long are included so that sums overflow unless the
    /// ledger guards against it.
    /// </summary>
    static readonly long[] amounts = [-1, 0, 1, 2, 3, 7, 25, 60, int.MaxValue, long.MaxValue / 2, long.MaxValue - 1, long.MaxValue, long.MinValue];

    /// <summary>
    /// A fixed seed repeats the same deals on each run, so a failure can be reproduced. Adding or
    /// reordering a roll changes all the deals after it.
    /// </summary>
    readonly Random dice = new(9);

    /// <summary>By the id of an item's or currency's definition.</summary>
    Dictionary<int, Int128> made = [];

    T Any<T>(IReadOnlyList<T> choices) => choices[dice.Next(choices.Count)];

    [Fact]
    public void In_a_hundred_thousand_deals_nothing_appears_or_vanishes_and_a_refused_one_changes_nothing() => World.Do(world =>
    {
        Character[] all = [.. new[] { "Ann", "Ben", "Cleo", "Dan" }.Select(world.Get<Companions>().CharacterOf)];
        var outcomes = new HashSet<Hindrance>();
        for (var round = 0; round < 100_000; round++)
        {
            // Runs before the totals are taken, so what it destroys does not count as a loss.
            if (round % 500 == 0) Array.ForEach(all, Sweep);
            var before = Array.ConvertAll(all, who => who.Belongings);
            var expected = Totals(all);
            var deal = Ledger.Deal();
            made = [];
            // The upper bound is exclusive, which gives one or two steps. Both parties may be the
            // same character.
            for (var steps = dice.Next(1, 3); steps > 0; steps--) AddStep(deal, Any(all), Any(all));
            if (dice.Next(20) == 0) deal.OrByMail();
            if (deal.Close())
            {
                foreach (var (id, change) in made) expected[id] += change;
                // The quick comparison relies on both dictionaries being filled in the same order;
                // Assert.Equal is there to describe a difference.
                if (!expected.SequenceEqual(Totals(all))) Assert.Equal(expected, Totals(all));
                CheckOrder(all, before);
            }
            else Assert.True(before.SequenceEqual(all.Select(who => who.Belongings), ReferenceEqualityComparer.Instance));
            outcomes.Add(deal.Hindrance);
        }
        // Each Hindrance, None included, must have turned up at least once, so a new value needs a
        // step here that can provoke it.
        Assert.Equal(Enum.GetValues<Hindrance>(), outcomes.Order());
    });

    void AddStep(Deal deal, Character one, Character other)
    {
        var name = Any([.. items, .. currencies]);
        var currency = Any(currencies);
        var amount = Any(amounts);
        // Now and then somebody else's.
        var owned = (dice.Next(20) == 0 ? other : one).Belongings;
        // Somebody with no items or letters still gets a step, built on a blank item or letter 0.
        var item = owned.Items.Count > 0 ? Any(owned.Items) : new();
        var letter = owned.Mail.Count > 0 ? Any(owned.Mail).Id : 0;
        int? count = dice.Next(2) == 0 ? null : dice.Next(-1, 5);
        // Slots run from -1 to 30, so some spots lie outside any bag.
        Spot[] spots = [Spot.InBag(dice.Next(3), dice.Next(-1, 31)), Spot.InBank(0, dice.Next(3)), Spot.Worn("Helmet"), Spot.AsBag(dice.Next(3))];
        // Repeated numbers are weights: Give comes up 3 times in 14. Only Give and Take pass
        // through Note; the other steps, Discard included, must leave the totals alone.
        _ = dice.Next(14) switch
        {
            0 or 1 or 2 => Note(name, amount, deal.Give(one, name, amount)),
            3 => Note(name, -(Int128)amount, deal.Take(one, name, amount)),
            4 => deal.Pay(one, other, currency, amount),
            5 => deal.Hand(one, other, item.Id, count, item.Spot.Area),
            6 or 7 => deal.Move(one, item.Id, Any(spots), count),
            8 => deal.Hold(one, "stall", item.Id, count),
            9 => deal.Hold(one, "bid", currency, amount),
            10 => deal.Release(one, "bid", currency, amount, other),
            11 => deal.Send(one, other, new("", "") { Currency = IdOf(currency), Amount = amount, IsOnDelivery = dice.Next(4) == 0 }, [item.Id]),
            12 => deal.Settle(one, letter),
            _ => deal.Discard(one, letter),
        };
    }

    Deal Note(string name, Int128 change, Deal deal)
    {
        // Steps on one name add up: giving 3 and taking 1 leaves +2. The sum is used only if the
        // deal closes.
        made[IdOf(name)] = made.GetValueOrDefault(IdOf(name)) + change;
        return deal;
    }

    /// <summary>
    /// Items and currencies share the keys of made and of the totals, so their ids must not
    /// overlap.
    /// </summary>
    int IdOf(string name) => (World.Book.Find("items", name) ?? World.Book.Find("currencies", name))!.Id;

    /// <summary>Keeps mailboxes and escrow from growing without end.</summary>
    void Sweep(Character who)
    {
        foreach (var item in who.Belongings.Items.Where(item => item.Spot.Area is Area.Mail or Area.Escrow))
            Ledger.Deal().Take(who, item.Id, lyingIn: item.Spot.Area).Close();
        foreach (var letter in who.Belongings.Mail) Ledger.Deal().Discard(who, letter.Id).Close();
    }

    Dictionary<int, Int128> Totals(Character[] all)
    {
        var totals = items.Concat(currencies).ToDictionary(IdOf, _ => Int128.Zero);
        foreach (var owned in all.Select(who => who.Belongings))
        {
            foreach (var item in owned.Items) totals[item.Template] += item.Count;
            foreach (var (currency, amount) in owned.Purse) totals[currency] += amount;
            foreach (var deposit in owned.Deposits) totals[deposit.Currency] += deposit.Amount;
            // A letter without money is passed over, so its Currency need not be one of the keys.
            foreach (var letter in owned.Mail.Where(letter => letter.Money != 0)) totals[letter.Currency] += letter.Money;
        }
        return totals;
    }

    void CheckOrder(Character[] all, Belongings[] before)
    {
        var ids = new HashSet<long>();
        // Untouched belongings are skipped. The ids are gathered across all owners, the spots for
        // each owner alone.
        foreach (var (who, old) in all.Zip(before).Where(pair => !ReferenceEquals(pair.First.Belongings, pair.Second)))
        {
            var owned = who.Belongings;
            var spots = new HashSet<Spot>();
            Assert.True(owned.Purse.Values.All(amount => amount >= 0) && Ledger.Count(who, "Pence") <= 100);
            foreach (var item in owned.Items)
            {
                Assert.True(ids.Add(item.Id), "An id is used twice.");
                // Items in escrow are never added to the spots, so several may share one.
                Assert.True(item.Spot.Area == Area.Escrow || spots.Add(item.Spot), "Two items lie in one place.");
                Assert.True(item.Count > 0 && item.Count <= Ledger.DefinitionOf(item).Int("stack", 1), "A stack is empty or too high.");
            }
            var oaths = (Belongings belongings) => belongings.Items.Where(item => item.Template == 2).Sum(item => item.Count);
            // Unless the deal itself gave or took template 2, each owner must hold as many of it
            // as before.
            Assert.True(made.ContainsKey(2) || oaths(old) == oaths(owned), "A bound item has changed hands.");
        }
    }
}
