namespace Diya;

public partial class Element
{
    /// <summary>The layout's own notes on this element, kept between its passes.</summary>
    internal FlexItem Flex = new();

    internal bool IsInFlow => Now is { Position: Placement.Relative, Display: not Display.None };

    /// <summary>The place in the parent that the layout gave it, before transforms. Not a number until there was a layout.</summary>
    public Rect Place { get; private set; } = new(float.NaN, float.NaN, float.NaN, float.NaN);

    internal bool HasPlace => !float.IsNaN(Place.Width);

    /// <summary>The size of what the element shows by itself, such as its text, when it may be so wide.</summary>
    protected internal virtual Vector2 MeasureContent(float width) => default;

    /// <summary>The least width that the element's own content can do with.</summary>
    internal virtual float NarrowestContent => 0;

    /// <summary>Has the element, and what depends on its size, laid out anew in this frame.</summary>
    protected internal void MarkLayout()
    {
        Flex.Stale = true;
        Flex.Forget();
        for (var above = Parent; above is { Flex.Stale: false }; above = above.Parent)
        {
            above.Flex.Stale = true;
            above.Flex.Forget();
        }
        Panel?.MarkStale();
    }

    internal void GivePlace(Rect place)
    {
        if (place == Place) return;
        DisturbAll();
        var before = Place;
        Place = place;
        ForgetReach();
        // What had no place could not be marked before; within a parent that is painted anew as a whole that is not needed.
        if (float.IsNaN(before.Width) && Parent is not { IsAllRestless: true }) DisturbAll();
        if (before.Size is var size && (size.X != place.Width || size.Y != place.Height)) Resized();
        Panel!.Moved.Add((this, before));
    }

    internal void TellGeometry(Rect before) => GeometryChanged(before, Place);
}
