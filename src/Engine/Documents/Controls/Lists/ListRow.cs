namespace Diya;

/// <summary>The place of one row in a list, around what the list's owner made for it.</summary>
sealed class ListRow : Element
{
    public ListRow(ListView list, Element made)
    {
        Made = made;
        Classes.Add("list-view__row");
        Add(made);
        On<GeometryChange>(change => list.Measured(this, change.Place.Height));
        On<Click>(click => list.Pick(this, click));
    }

    public Element Made { get; }

    /// <summary>The position of the item it shows.</summary>
    public int Index { get; set; } = -1;

    /// <summary>Its item may have changed since it was filled.</summary>
    public bool IsStale { get; set; }
}
