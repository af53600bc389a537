using static Realm.Draft;

namespace Realm;

public sealed partial class Deal
{
    const int MostInALetter = 5;

    /// <summary>More than so many stacks at once are somebody's mistake, and would flood the mailbox.</summary>
    const int MostStacksByMail = 100;

    Letter? overflow;

    /// <summary>Whether something found no room and went by mail. It is known once the deal has closed.</summary>
    public bool WasMailed { get; private set; }

    /// <summary>Sends a letter with whatever finds no room in anybody's bags or purse.</summary>
    public Deal OrByMail(Letter? letter = null)
    {
        overflow = letter ?? new("The Post", "Kept for you", "There was no room for this, so it waits here.");
        return this;
    }

    /// <summary>A letter from the realm. Its money, and the items from <see cref="Ledger.Make"/>, are made for it.</summary>
    public Deal Send(Character to, Letter letter, params Item[] samples) => Step(() =>
    {
        CheckMoney(letter);
        Require(Array.TrueForAll(samples, sample => sample.Count > 0 && sample.Count <= Ledger.StackOf(sample)), Hindrance.Senseless);
        Of(to).Deliver(letter, [.. samples.Select(static sample => sample with { Id = 0 })]);
    });

    /// <summary>Items and currencies by name from the realm, in as many letters as they need.</summary>
    public Deal Post(Character to, Letter letter, IEnumerable<(string Name, long Count)> goods)
    {
        var stacks = new List<Item>();
        foreach (var (name, count) in goods)
        {
            if (Ledger.FindCurrency(name) is { } currency) Send(to, letter with { Currency = currency.Id, Amount = count });
            else stacks.AddRange(InStacks(Ledger.Make(name), count));
        }
        foreach (var enclosed in stacks.Chunk(MostInALetter)) Send(to, letter, enclosed);
        return this;
    }

    /// <summary>A letter from a character, with its money from the purse and whole stacks from the bags.</summary>
    public Deal Send(Character from, Character to, Letter letter, IEnumerable<long> items, Area lyingIn = Area.Bags) => Step(() =>
    {
        CheckMoney(letter);
        Of(from).Debit(letter.Currency, letter.Money);
        var enclosed = items.Select(item => Of(from).Lift(Of(from).Owned(item, lyingIn))).ToArray();
        Require(from == to || !Array.Exists(enclosed, static item => item.IsBound), Hindrance.Bound);
        Of(to).Deliver(letter with { SenderId = from.Id }, enclosed);
    });

    /// <summary>Takes the money out of a letter. Of one on delivery it strikes out the price, which the same deal has to pay.</summary>
    public Deal Settle(Character who, long letter) => Step(() =>
    {
        var old = Of(who).Letter(letter);
        if (old.Money > 0) Of(who).Credit(world.Book.Find("currencies", old.Currency) ?? throw new Hindered(Hindrance.Senseless), old.Money);
        Of(who).Replace(old, old with { Amount = 0 });
    });

    public Deal MarkRead(Character who, long letter) => Step(() =>
    {
        var old = Of(who).Letter(letter);
        Of(who).Replace(old, old with { IsRead = true });
    });

    /// <summary>Throws away a letter with nothing left in it.</summary>
    public Deal Discard(Character who, long letter) => Step(() =>
    {
        var old = Of(who).Letter(letter);
        Require(old.Money == 0 && !Of(who).Items.Any(item => item.Spot.Area == Area.Mail && item.Spot.Container == letter), Hindrance.Senseless);
        Of(who).Discard(old);
    });

    void CheckMoney(Letter letter) =>
        Require(letter.Amount == 0 || letter.Amount > 0 && world.Book.Find("currencies", letter.Currency) is not null, Hindrance.Senseless);

    void Credit(Character to, Definition currency, long amount)
    {
        var fitting = overflow is null ? amount : Math.Min(amount, Of(to).RoomFor(currency));
        Of(to).Credit(currency, fitting);
        WasMailed |= fitting < amount;
        if (fitting < amount) Of(to).Deliver(overflow! with { Currency = currency.Id, Amount = amount - fitting, IsOnDelivery = false }, []);
    }

    void Stow(Character to, Item item, long count)
    {
        var rest = Of(to).Stow(item, count);
        if (rest == 0) return;
        Require(overflow is not null && rest <= (long)MostStacksByMail * Ledger.StackOf(item), Hindrance.NoRoom);
        WasMailed = true;
        foreach (var enclosed in InStacks(item, rest).Chunk(MostInALetter)) Of(to).Deliver(overflow! with { Amount = 0 }, enclosed);
    }

    IEnumerable<Item> InStacks(Item sample, long count)
    {
        for (var stack = Ledger.StackOf(sample); count > 0; count -= stack) yield return sample with { Id = 0, Count = (int)Math.Min(count, stack) };
    }
}
