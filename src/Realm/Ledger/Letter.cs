namespace Realm;

/// <summary>A letter in a mailbox. The items that came with it lie at <see cref="Spot.InLetter"/>.</summary>
public sealed record Letter(string Sender, string Subject, string Text = "")
{
    public long Id { get; init; }

    /// <summary>0 for one from the realm.</summary>
    public long SenderId { get; init; }

    public int Currency { get; init; }

    /// <summary>The money in it, or the price of its items when <see cref="IsOnDelivery"/>.</summary>
    public long Amount { get; init; }

    public bool IsOnDelivery { get; init; }
    public bool IsRead { get; init; }

    /// <summary>By the calendar.</summary>
    public DateTime? Expires { get; init; }

    /// <summary>How many items it came with. Their places stay when they are taken, since clients claim by position.</summary>
    public int Places { get; init; }

    public long Money => IsOnDelivery ? 0 : Amount;
}
