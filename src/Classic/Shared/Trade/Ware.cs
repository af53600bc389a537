using Qel;
using static Diya.Translations;

namespace Selvane;

/// <summary>One row of a merchant's or a stall's offer, and the bargain about it.</summary>
public abstract record Ware
{
    /// <summary>Null when there is no definition of it.</summary>
    public abstract SelvaneInventoryItem? Item { get; }

    /// <summary>How many there are: 0 when it is sold out, below 0 when it never is.</summary>
    public abstract int Stock { get; }

    /// <summary>The price of one piece.</summary>
    public abstract long Cost { get; }

    public abstract int Currency { get; }

    /// <summary>It teaches something that the player has learnt.</summary>
    public abstract bool IsTaught { get; }

    /// <summary>The player sells, and the other one buys.</summary>
    public virtual bool IsWanted => false;

    /// <summary>The most that can change hands at once, as far as the player can know.</summary>
    public virtual int Most => int.MaxValue;

    public string Name => Item is { } item ? SelvaneInventoryItem.Translate(item.name) : "";

    /// <summary>Whether it is still offered, at that price.</summary>
    protected abstract bool IsThere { get; }

    /// <summary>The terms of the question for one piece, and for several.</summary>
    protected virtual (string One, string Several) Verbs => ("Purchase1Item", "PurchaseXItems");

    public long Price(int count) => long.CreateSaturating((Int128)Cost * count);

    /// <summary>Trades so many, without a question. False when nothing was sent.</summary>
    public abstract bool Trade(int count);

    /// <summary>Names what it comes to, and trades at a yes. The question goes with the offer.</summary>
    /// <param name="still">Whether the player still deals with whoever offers it.</param>
    public virtual void Ask(Component window, int count, Func<bool> still)
    {
        var what = count == 1 ? $"{Say(Verbs.One)} {RichText.Escape(Name)}" : $"{Say(Verbs.Several)} {RichText.Escape(Name)} (x{count})";
        var price = Inventory.Instance?.GetCostString(Currency, Price(count)) ?? "";
        Question.Put(window, $"{what} {Say("for")} {price}?", yes: () => Trade(count), still: () => IsThere && still());
    }

    protected static bool HasLearnt(ItemLine use) => Abilities.Instance?.GetPlayerAbility(use.Name.AsInt() ?? -1) is not null;
}
