namespace Qel;

// Cards are sized first, and placed once the layout has measured them.
public sealed partial class QelTooltip
{
    public const float MinCardHeight = 380, MaxCardHeight = 1300, MainWidth = 940, CompareWidth = 800;
    const float LeastMainWidth = 300, LeastCompareWidth = 280, LeastLayerSide = 40;

    /// <summary>The room beside a window in which cards stand one above the other: it takes one of them, but two only as small print.</summary>
    const float NarrowestStrip = 640, WidestStrip = 1570;

    /// <summary>In a strip, too: the two were too high to stand one above the other.</summary>
    bool standsAbreast;

    void PreparePlacement()
    {
        standsAbreast = false;
        var size = layer.Box.Size;
        if (!card.Displayed || size.X < LeastLayerSide || size.Y < LeastLayerSide) return;
        var room = size - Vector2.One * (2 * CardPlacement.Margin);
        var strip = StripWidth();
        // A hovering card cannot be scrolled, so on a panel that is drawn smaller it keeps its height on the screen, unless it shares a strip.
        var tallest = Math.Min(room.Y, strip is null || !compare.Displayed ? MaxCardHeight / layer.Panel!.Scale : MaxCardHeight);
        card.Style.Width = strip ?? Math.Clamp(room.X, LeastMainWidth, MainWidth);
        compare.Style.Width = strip ?? Math.Clamp(room.X, LeastCompareWidth, CompareWidth);
        card.Style.MaxHeight = compare.Style.MaxHeight = tallest;
        card.Style.MinHeight = compare.Style.MinHeight = lastItem is null ? 0 : Math.Min(tallest, MinCardHeight);
        layer.Schedule.AfterLayout(PlaceResolved);
    }

    void PlaceResolved()
    {
        if (!card.Displayed) return;
        var isStrip = StripWidth() is not null;
        if (isStrip && compare.Displayed && !standsAbreast
            && card.Box.Height + CardPlacement.Gap + compare.Box.Height > layer.Box.Height - 2 * CardPlacement.Margin)
        {
            StandAbreast();
            return;
        }
        var placement = new CardPlacement(layer.Box.Size, card.Box.Size, compare.Displayed ? compare.Box.Size : null, isStrip && !standsAbreast);
        var (main, beside, scale) = placement.Find(RectOf(anchor), RectOf(avoid), mayCoverAnchor: avoid is not null);
        card.Put(main, scale);
        compare.Displayed = beside is not null;
        if (beside is { } place) compare.Put(place, scale);
    }

    /// <summary>Makes both cards as wide as can still be read when they are drawn so small that they fit into the strip side by side.</summary>
    void StandAbreast()
    {
        standsAbreast = true;
        var each = MathF.Floor((RoomBesideWindow / CardPlacement.MinScale - CardPlacement.Gap) / 2) - 1;
        card.Style.Width = compare.Style.Width = Math.Min(each, MainWidth);
        card.Style.MaxHeight = compare.Style.MaxHeight = layer.Box.Height - 2 * CardPlacement.Margin;
        layer.Schedule.AfterLayout(PlaceResolved);
    }

    /// <summary>Null unless the room beside the window that asks is such a strip.</summary>
    float? StripWidth() => RoomBesideWindow is >= NarrowestStrip and < WidestStrip and var room ? Math.Min(room, MainWidth) : null;

    /// <summary>0 without a window.</summary>
    float RoomBesideWindow => RectOf(avoid) is { } window
        ? MathF.Floor(Math.Max(window.X, layer.Box.Width - window.Right) - 2 * CardPlacement.Margin)
        : 0;

    /// <summary>An element's place on the cards' panel. It goes by way of the screen, as each window has a panel and a scale of its own.</summary>
    Rect? RectOf(Element? element)
    {
        if (element is not { Panel: { } theirs } || layer.Panel is not { } ours) return null;
        var area = element.PanelArea;
        var (from, to) = (Local(area.Position), Local(area.Position + area.Size));
        return Rect.FromEdges(from.X, from.Y, to.X, to.Y);

        Vector2 Local(Vector2 point) => layer.ToLocal(ours.FromScreen(theirs.ToScreen(point)));
    }
}
