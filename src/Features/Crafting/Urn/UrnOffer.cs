using Selvane;
using static Qel.QelUrnWindow;

namespace Qel;

/// <summary>The Verida and the gear that the player means to give to the urn, and how far that has come.</summary>
sealed class UrnOffer(ISource source)
{
    public enum State { Idle, Confirm, Sending, Result }

    const int VeridaId = CurrencyIds.Verida;

    /// <summary>The gear, in the order in which it was chosen.</summary>
    readonly List<long> offered = [];

    public Pot Pot { get; } = new();
    public State st { get; set; }

    /// <summary>Once the player is asked, nothing may change any more.</summary>
    public bool IsOpen => st == State.Idle;

    public long Verida { get; private set; }
    public int Pieces => offered.Count;
    public bool IsEmpty => Verida < 1 && Pieces == 0;
    public IEnumerable<SelvaneInventoryItem> Gear => offered.Select(InBag).OfType<SelvaneInventoryItem>();

    /// <summary>All else in the bags that can go in.</summary>
    public IEnumerable<SelvaneInventoryItem> Spare => source.Bag().Where(item => IsEligible(item) && !Holds(item));

    /// <summary>The server's figure stands in while the client knows of no money.</summary>
    public long Purse => source.Purse(VeridaId) is var own && own < 1 && Pot.read ? Pot.purse : own;

    public long FillAfter => Pot.After(Gear.Select(static item => item.cost), Verida);

    /// <summary>The offered items in the form that the server reads.</summary>
    public string ItemOids => string.Join(',', offered);

    public static long Oid(SelvaneInventoryItem item) => item.itemId?.data ?? 0;

    public bool Holds(SelvaneInventoryItem item) => offered.Contains(Oid(item));

    SelvaneInventoryItem? InBag(long oid) => source.Bag().FirstOrDefault(item => Oid(item) == oid);

    bool IsEligible(SelvaneInventoryItem item) =>
        Oid(item) != 0 && item.stackLimit <= 1 && !"Quest".Equals(item.itemType, StringComparison.OrdinalIgnoreCase)
        && source.Worn().All(worn => Oid(worn) != Oid(item));

    /// <summary>Why the offer cannot be sent; null when it can.</summary>
    public string? Fault()
    {
        if (!Pot.read) return "the pot has not answered yet";
        if (Pot.scale >= Pot.cap) return "the urn takes nothing more until it cools";
        if (IsEmpty) return "an empty offer: name some Verida or choose an item";
        if (Verida > Purse) return "more Verida than your purse holds";
        foreach (var item in offered.Select(InBag))
        {
            if (item is null) return "an offered item is no longer in your bag";
            if (!IsEligible(item)) return $"{(item.name.Length > 0 ? RichText.Escape(item.ShownName) : "an item")} cannot be offered";
        }
        return null;
    }

    /// <summary>A sum that is being typed is not held to the purse.</summary>
    public void Type(long verida) => Verida = verida;

    public void SetAmount(long wanted)
    {
        if (IsOpen) Verida = Math.Max(0, Math.Min(wanted, Purse));
    }

    /// <summary>Puts a piece of gear in, or takes it out again.</summary>
    public void Turn(SelvaneInventoryItem item)
    {
        if (!offered.Remove(Oid(item))) offered.Add(Oid(item));
    }

    public void Clear()
    {
        Verida = 0;
        offered.Clear();
    }

    /// <summary>An offer that is on its way stays as it was sent.</summary>
    public void DropWhatIsGone()
    {
        if (st != State.Sending) offered.RemoveAll(oid => InBag(oid) is null);
    }
}
