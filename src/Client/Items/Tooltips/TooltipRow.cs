namespace Selvane;

public sealed record TooltipRow(RowKind Kind, string Label = "", string Value = "")
{
    /// <summary>It takes a whole line; of the others two share one.</summary>
    public bool IsFull { get; init; }
    public Tone Tone { get; init; }
    /// <summary>Where the value has another colour than its label.</summary>
    public Tone? ValueTone { get; init; }
    public Func<Picture?>? Icon { get; init; }
    /// <summary>How the value stands against each worn item that it can be compared with, in the order in which they are worn.</summary>
    public IReadOnlyList<Comparison> Against { get; init; } = [];
}

public enum RowKind { Value, Title, Separator, Socket, Resource }

/// <summary>The meaning of a colour; each tooltip has a palette of its own for these.</summary>
public enum Tone
{
    Plain,
    ItemType,
    Section,
    /// <summary>A requirement that is not met, or a drawback.</summary>
    Lower,
    Set,
    InactiveSet,
    Cost,
    Range,
    CastTime,
}

/// <summary>A value beside that of a worn item: the sign of their difference, or that there is none to compare.</summary>
public enum Comparison
{
    Lower = -1,
    Equal = 0,
    Higher = 1,
    /// <summary>The worn item has no such value.</summary>
    New = 10,
}
