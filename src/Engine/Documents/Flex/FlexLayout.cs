namespace Diya;

/// <summary>
/// Gives elements their places: children follow one another in a row or a column, grow and shrink to share the room, wrap into further
/// lines, and stand aside from all that when they are absolute. Sizes include padding and border. What did not change is not visited again.
/// </summary>
static class FlexLayout
{
    /// <summary>Gives an element its final place, and all in it theirs.</summary>
    public static void Place(Element element, Rect place, float parentWidth)
    {
        var resized = place.Size is var size && (size.X != element.Place.Width || size.Y != element.Place.Height);
        element.GivePlace(place);
        ref var item = ref element.Flex;
        if (!item.Stale && !resized) return;
        item.Stale = false;
        Solve(element, new(place.Width, place.Height, false, parentWidth), place: true);
    }

    /// <summary>How large an element is in a room.</summary>
    public static Vector2 Measure(Element element, in Room room)
    {
        if (element.Flex.Recall(room, out var size)) return size;
        size = Solve(element, room, place: false);
        element.Flex.Remember(room, size);
        return size;
    }

    static Vector2 Solve(Element element, in Room room, bool place)
    {
        var style = element.Now;
        var edges = Edges.Of(style, room.ParentWidth);
        var inner = new Room(MathF.Max(0, room.Width - edges.Across), MathF.Max(0, room.Height - edges.Down), room.WidthIsLimit, 0);
        // Max() gives a free side back as not a number.
        var children = element.Inner;
        var content = Vector2.Zero;
        if (HasFlow(children)) content = new FlexLines(style, children, inner).Solve(place, edges);
        if (!room.HasWidth || !room.HasHeight) content = Vector2.Max(content, MeasureContent(element, inner.WidestText));
        var size = new Vector2(room.HasWidth ? room.Width : content.X + edges.Across, room.HasHeight ? room.Height : content.Y + edges.Down);
        if (place)
            for (var i = 0; i < children.Count; i++)
                if (children[i].Now is { Position: Placement.Absolute, Display: not Display.None }) AbsoluteLayout.Place(children[i], style, size);
        return size;
    }

    static Vector2 MeasureContent(Element element, float width)
    {
        try
        {
            return element.MeasureContent(width);
        }
        catch (Exception exception)
        {
            Log.Error($"{element} could not measure its content", exception);
            return default;
        }
    }

    static bool HasFlow(List<Element> children)
    {
        for (var i = 0; i < children.Count; i++)
            if (children[i].IsInFlow) return true;
        return false;
    }
}
