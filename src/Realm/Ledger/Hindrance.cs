namespace Realm;

/// <summary>Why a deal did not happen.</summary>
public enum Hindrance
{
    None,
    /// <summary>The character has no such item or letter, or not where the deal may reach it.</summary>
    NotOwned,
    TooFewItems,
    TooLittleMoney,
    Bound,
    NoRoom,
    /// <summary>A purse would hold more than the "most" of its currency.</summary>
    TooMuchMoney,
    /// <summary>A count below zero, a place that does not exist, a letter thrown away with something in it.</summary>
    Senseless,
}

/// <summary>Ends the drafting of a deal.</summary>
sealed class Hindered(Hindrance hindrance) : Exception
{
    public Hindrance Hindrance => hindrance;
}
