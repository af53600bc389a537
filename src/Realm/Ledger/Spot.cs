namespace Realm;

public enum Area
{
    Bags,
    Bank,
    Worn,
    /// <summary>The item is one of the character's bags.</summary>
    BagRow,
    Mail,
    /// <summary>Put by for a stall, an auction or the like. It is still its owner's, who cannot reach it.</summary>
    Escrow,
    /// <summary>The weapons of the set that is not in use.</summary>
    OtherSet,
    /// <summary>The gear of a pet that takes orders. It fits the next one too.</summary>
    Pet,
}

/// <summary>Where an item lies among a character's belongings.</summary>
public readonly record struct Spot(Area Area, long Container = 0, int Slot = 0, string? Name = null)
{
    /// <summary>Bag 0 is the one that everybody has.</summary>
    public static Spot InBag(int bag, int slot) => new(Area.Bags, bag, slot);

    public static Spot InBank(int page, int slot) => new(Area.Bank, page, slot);

    public static Spot Worn(string slot) => new(Area.Worn, Name: slot);

    public static Spot InOtherSet(string hand) => new(Area.OtherSet, Name: hand);

    public static Spot OnPet(string slot) => new(Area.Pet, Name: slot);

    /// <summary>From 1 on. The item's definition says how many "slots" it brings.</summary>
    public static Spot AsBag(int bag) => new(Area.BagRow, bag);

    public static Spot InLetter(long letter, int position) => new(Area.Mail, letter, position);

    /// <summary>Any number of items share this one.</summary>
    public static Spot InEscrow(string name) => new(Area.Escrow, Name: name);
}
