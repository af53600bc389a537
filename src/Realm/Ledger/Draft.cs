namespace Realm;

/// <summary>A character's belongings as a deal would leave them. Nobody sees it unless the whole deal goes through.</summary>
sealed class Draft(World world, Belongings before)
{
    readonly List<Item> items = [.. before.Items];
    readonly Dictionary<int, long> purse = new(before.Purse);
    readonly List<Letter> mail = [.. before.Mail];
    readonly List<Deposit> deposits = [.. before.Deposits];

    public IReadOnlyList<Item> Items => items;

    public static void Require(bool holds, Hindrance otherwise)
    {
        if (!holds) throw new Hindered(otherwise);
    }

    public Belongings Finish()
    {
        // Only now: a bag may be changed for another while things lie in it.
        Require(items.TrueForAll(item => Exists(item.Spot) || WasStranded(item)), Hindrance.NoRoom);
        return new() { Items = [.. items], Purse = purse, Mail = [.. mail], Deposits = [.. deposits] };
    }

    public Item Owned(long id, params ReadOnlySpan<Area> areas) =>
        items.Find(item => item.Id == id) is { } found && areas.Contains(found.Spot.Area) ? found : throw new Hindered(Hindrance.NotOwned);

    public Item? At(Spot spot) => items.Find(item => item.Spot == spot);

    public void Put(Item item, Spot spot)
    {
        var binds = spot.Area is Area.Worn or Area.BagRow && world.Ledger.FindDefinition(item)?.Text("binds") == "when worn";
        items.Add(item with { Spot = spot, IsBound = item.IsBound || binds });
    }

    public void Replace(Item item, Item with) => items[items.IndexOf(item)] = with;

    /// <summary>Takes a stack, or some of it, away. A split leaves the old id on the rest.</summary>
    public Item Lift(Item item, int? count = null)
    {
        var lifted = count ?? item.Count;
        Require(lifted > 0, Hindrance.Senseless);
        Require(lifted <= item.Count, Hindrance.TooFewItems);
        if (lifted == item.Count)
        {
            items.Remove(item);
            return item;
        }
        Replace(item, item with { Count = item.Count - lifted });
        return item with { Id = world.NextId(), Count = lifted };
    }

    public int RoomOn(Item stack) => Math.Max(0, world.Ledger.StackOf(stack) - stack.Count);

    /// <summary>Puts so many of an item into the bags, first onto stacks of its like; gives how many found no room.</summary>
    public long Stow(Item item, long count)
    {
        foreach (var stack in items.FindAll(stack => stack.Spot.Area == Area.Bags && stack.StacksWith(item)))
        {
            var added = (int)Math.Min(count, RoomOn(stack));
            Replace(stack, stack with { Count = stack.Count + added });
            count -= added;
        }
        var id = item.Id;
        foreach (var spot in world.Ledger.FreeSpots(items).TakeWhile(_ => count > 0))
        {
            var laid = (int)Math.Min(count, world.Ledger.StackOf(item));
            Put(item with { Id = id != 0 ? id : world.NextId(), Count = laid }, spot);
            count -= laid;
            id = 0;
        }
        return count;
    }

    public bool Exists(Spot spot) => Exists(spot, items);

    /// <summary>It lay in a bag that the files have lost or made smaller since. That must not stop every deal of its owner.</summary>
    bool WasStranded(Item item) => before.At(item.Spot)?.Id == item.Id && !Exists(item.Spot, before.Items);

    bool Exists(Spot spot, IReadOnlyList<Item> owned) => spot.Area switch
    {
        Area.Bags => spot.Slot >= 0 && spot.Slot < world.Ledger.SlotsOf(owned, spot.Container),
        Area.Bank => spot is { Container: >= 0 and < Ledger.BankPages, Slot: >= 0 and < Ledger.BankSlots },
        Area.BagRow => spot.Container is > 0 and < Ledger.Bags,
        _ => true,
    };

    public long RoomFor(Definition currency) => Math.Max(0, Ledger.MostOf(currency) - purse.GetValueOrDefault(currency.Id));

    public void Credit(Definition currency, long amount)
    {
        Require(amount >= 0, Hindrance.Senseless);
        Require(amount <= RoomFor(currency), Hindrance.TooMuchMoney);
        purse[currency.Id] = purse.GetValueOrDefault(currency.Id) + amount;
    }

    public void Debit(int currency, long amount)
    {
        Require(amount >= 0, Hindrance.Senseless);
        Require(amount <= purse.GetValueOrDefault(currency), Hindrance.TooLittleMoney);
        if (amount > 0) purse[currency] -= amount;
    }

    /// <summary>Adds to the money in escrow, or takes from it with a change below zero.</summary>
    public void ChangeDeposit(string name, int currency, long change)
    {
        var old = deposits.Find(deposit => deposit.Name == name && deposit.Currency == currency) ?? new(name, currency, 0);
        Require(change <= long.MaxValue - old.Amount, Hindrance.TooMuchMoney);
        Require(old.Amount + change >= 0, Hindrance.TooLittleMoney);
        deposits.Remove(old);
        if (old.Amount + change > 0) deposits.Add(old with { Amount = old.Amount + change });
    }

    public void Deliver(Letter letter, IReadOnlyList<Item> enclosed)
    {
        letter = letter with { Id = world.NextId(), Places = enclosed.Count };
        mail.Add(letter);
        foreach (var (position, item) in enclosed.Index())
            Put(item with { Id = item.Id != 0 ? item.Id : world.NextId() }, Spot.InLetter(letter.Id, position));
    }

    public Letter Letter(long id) => mail.Find(letter => letter.Id == id) ?? throw new Hindered(Hindrance.NotOwned);

    public void Replace(Letter letter, Letter with) => mail[mail.IndexOf(letter)] = with;

    public void Discard(Letter letter) => mail.Remove(letter);
}
