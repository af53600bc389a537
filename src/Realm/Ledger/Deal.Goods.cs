using static Realm.Draft;

namespace Realm;

public sealed partial class Deal
{
    /// <summary>Makes so many of an item, or so much of a currency, and gives them.</summary>
    public Deal Give(Character to, string name, long count = 1) =>
        Ledger.FindCurrency(name) is { } currency ? Step(() => Credit(to, currency, count)) : Give(to, Ledger.Make(name), count);

    /// <summary>Gives one from <see cref="Ledger.Make"/>, or so many like it.</summary>
    public Deal Give(Character to, Item sample, long? count = null) => Step(() =>
    {
        Require((count ?? sample.Count) >= 0, Hindrance.Senseless);
        arrivals.Add((to, sample with { Id = 0 }, count ?? sample.Count));
    });

    /// <summary>Gives a new item straight into a place that is free, such as the hand that holds it.</summary>
    public Deal Give(Character to, Item sample, Spot spot) => Step(() =>
    {
        Require(spot.Area != Area.Mail && sample.Count > 0 && sample.Count <= Ledger.StackOf(sample), Hindrance.Senseless);
        Require(spot.Area == Area.Escrow || Of(to).At(spot) is null, Hindrance.NoRoom);
        Of(to).Put(sample with { Id = world.NextId() }, spot);
    });

    /// <summary>Takes so much of a currency from the purse, or so many of an item from the bags, out of the world.</summary>
    public Deal Take(Character from, string name, long count = 1)
    {
        if (Ledger.FindCurrency(name) is { } currency) return Step(() => Of(from).Debit(currency.Id, count));
        var template = Ledger.Make(name).Template;
        return Step(() =>
        {
            Require(count >= 0, Hindrance.Senseless);
            // What is worth least to its owner goes first.
            var stacks = Of(from).Items.Where(item => item.Template == template && item.Spot.Area == Area.Bags)
                .OrderBy(static item => (item.Level, !item.IsBound, item.Count)).ToArray();
            var owed = count;
            foreach (var stack in stacks.TakeWhile(_ => owed > 0)) owed -= Of(from).Lift(stack, (int)Math.Min(owed, stack.Count)).Count;
            Require(owed == 0, Hindrance.TooFewItems);
        });
    }

    /// <summary>Takes one stack, or some of it, out of the world.</summary>
    public Deal Take(Character from, long item, int? count = null, Area lyingIn = Area.Bags) =>
        Step(() => Of(from).Lift(Of(from).Owned(item, lyingIn), count));

    public Deal Pay(Character from, Character to, string currency, long amount)
    {
        // Never an item: it would be made anew, and lose its binding and its wear.
        var name = Ledger.Currency(currency).Name;
        return Take(from, name, amount).Give(to, name, amount);
    }

    /// <summary>Hands a stack, or some of it, to another character's bags.</summary>
    public Deal Hand(Character from, Character to, long item, int? count = null, Area lyingIn = Area.Bags) => Step(() =>
    {
        var lifted = Of(from).Lift(Of(from).Owned(item, lyingIn), count);
        Require(from == to || !lifted.IsBound, Hindrance.Bound);
        arrivals.Add((to, lifted, lifted.Count));
    });

    /// <summary>Brings a character's own item into the bags, wherever there is room: off the body, out of a letter or out of escrow.</summary>
    public Deal Fetch(Character who, long item, Area lyingIn, int? count = null)
    {
        movers.Add(who);
        return Hand(who, who, item, count, lyingIn);
    }

    /// <summary>
    /// Moves an item among bags, bank and body. Onto a free place it moves or splits, onto its like it merges as far as there is room,
    /// and with anything else a whole stack changes places. Whether an item may be worn there is for the caller to know.
    /// </summary>
    public Deal Move(Character who, long item, Spot to, int? count = null)
    {
        movers.Add(who);
        return Step(() =>
        {
            var draft = Of(who);
            var moved = draft.Owned(item, Area.Bags, Area.Bank, Area.Worn, Area.BagRow, Area.OtherSet, Area.Pet);
            var wanted = count ?? moved.Count;
            Require(to.Area is not (Area.Mail or Area.Escrow) && draft.Exists(to) && wanted > 0, Hindrance.Senseless);
            Require(wanted <= moved.Count, Hindrance.TooFewItems);
            var there = draft.At(to);
            if (there == moved) return;
            if (there is null) draft.Put(draft.Lift(moved, wanted), to);
            else if (there.StacksWith(moved) && draft.RoomOn(there) is > 0 and var room)
                draft.Replace(there, there with { Count = there.Count + draft.Lift(moved, Math.Min(wanted, room)).Count });
            else
            {
                Require(wanted == moved.Count, Hindrance.NoRoom);
                draft.Put(draft.Lift(moved), to);
                draft.Put(draft.Lift(there), moved.Spot);
            }
        });
    }

    /// <summary>Changes what an item is like: its wear, its level, its binding. Which it is, how many and where stay as they are.</summary>
    public Deal Change(Character who, long item, Func<Item, Item> change) => Step(() =>
    {
        var old = Of(who).Owned(item, Area.Bags, Area.Bank, Area.Worn, Area.BagRow);
        Of(who).Replace(old, change(old) with { Id = old.Id, Template = old.Template, Count = old.Count, Spot = old.Spot });
    });

    /// <summary>Puts an item from the bags into escrow. <see cref="Hand"/> and <see cref="Fetch"/> bring it out.</summary>
    public Deal Hold(Character owner, string escrow, long item, int? count = null) => Step(() =>
    {
        var lifted = Of(owner).Lift(Of(owner).Owned(item, Area.Bags), count);
        Require(!lifted.IsBound, Hindrance.Bound);
        Of(owner).Put(lifted, Spot.InEscrow(escrow));
    });

    /// <summary>Puts money from the purse into escrow.</summary>
    public Deal Hold(Character owner, string escrow, string currency, long amount) =>
        Take(owner, currency, amount).Step(() => Of(owner).ChangeDeposit(escrow, Ledger.Currency(currency).Id, amount));

    /// <summary>Pays out of escrow, to its owner or to anybody else.</summary>
    public Deal Release(Character owner, string escrow, string currency, long amount, Character to) =>
        Give(to, currency, amount).Step(() => Of(owner).ChangeDeposit(escrow, Ledger.Currency(currency).Id, -amount));
}
