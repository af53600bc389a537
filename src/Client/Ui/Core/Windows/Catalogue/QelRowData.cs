namespace Qel;

/// <summary>One row of a list in a catalogued window. What is left empty is not shown.</summary>
public readonly record struct QelRowData
{
    /// <summary>The row's name, which <see cref="QelWindowView.RowSelected"/> tells when it is clicked.</summary>
    public string? Key { get; init; }
    public string? Title { get; init; }
    public string? Sub { get; init; }
    public string? Right { get; init; }
    /// <summary>A class for the text at the right, such as "t-danger".</summary>
    public string? RightTone { get; init; }
    public string? Chip { get; init; }
    public string? ChipKind { get; init; }
    /// <summary>A <see cref="QelItemSlot.RarityKey"/>, for a mark at the left.</summary>
    public string? Rarity { get; init; }
    /// <summary>Stands in the mark, and so needs a rarity.</summary>
    public Picture? Icon { get; init; }
    public bool Tall { get; init; }
    public bool Dim { get; init; }
    public bool Selected { get; init; }
}
