namespace Qel;

// Cards are sized first, and placed once the layout has measured them.
public sealed partial class QelTooltip
{
    public const float MinCardHeight = 380, MaxCardHeight = 1300, MainWidth = 940, CompareWidth = 800;
    const float LeastMainWidth = 300, LeastCompareWidth = 280, LeastLayerSide = 40;

    /// <summary>The room beside a window in which cards stand one above the other: it takes one of them, but two only as small print.</summary>
    const float NarrowestStrip = 640, WidestStrip = 1570;

    void PreparePlacement()
    {
        var size = layer.Box.Size;
        if (!card.Displayed || size.X < LeastLayerSide || size.Y < LeastLayerSide) return;
        var room = size - Vector2.One * (2 * CardPlacement.Margin);
        var strip = StripWidth();
        // A hovering card cannot be scrolled, so on a panel that is drawn smaller it keeps its height on the screen, unless it shares a strip.
        var tallest = Math.Min(room.Y, strip is null ? MaxCardHeight / layer.Panel!.Scale : MaxCardHeight);
        card.Style.Width = strip ?? Math.Clamp(room.X, LeastMainWidth, MainWidth);
        compare.Style.Width = strip ?? Math.Clamp(room.X, LeastCompareWidth, CompareWidth);
        card.Style.MaxHeight = compare.Style.MaxHeight = tallest;
        card.Style.MinHeight = compare.Style.MinHeight = lastItem is null ? 0 : Math.Min(tallest, MinCardHeight);
        layer.Schedule.AfterLayout(PlaceResolved);
    }

    void PlaceResolved()
    {
        if (!card.Displayed) return;
        var placement = new CardPlacement(layer.Box.Size, card.Box.Size, compare.Displayed ? compare.Box.Size : null, StripWidth() is not null);
        var (main, beside, scale) = placement.Find(RectOf(anchor), RectOf(avoid), mayCoverAnchor: avoid is not null);
        card.Put(main, scale);
        compare.Displayed = beside is not null;
        if (beside is { } place) compare.Put(place, scale);
    }

    /// <summary>Null unless the room beside the window that asks is such a strip.</summary>
    float? StripWidth()
    {
        if (RectOf(avoid) is not { } window) return null;
        var room = MathF.Floor(Math.Max(window.X, layer.Box.Width - window.Right) - 2 * CardPlacement.Margin);
        return room is >= NarrowestStrip and < WidestStrip ? Math.Min(room, MainWidth) : null;
    }

    /// <summary>By way of the screen, as each window has a panel and a scale of its own.</summary>
    Rect? RectOf(Element? element)
    {
        if (element is not { Panel: { } theirs } || layer.Panel is not { } ours) return null;
        var area = element.PanelArea;
        var (from, to) = (Local(area.Position), Local(area.Position + area.Size));
        return Rect.FromEdges(from.X, from.Y, to.X, to.Y);

        Vector2 Local(Vector2 point) => layer.ToLocal(ours.FromScreen(theirs.ToScreen(point)));
    }
}
