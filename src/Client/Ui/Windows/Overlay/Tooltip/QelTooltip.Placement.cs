namespace Qel;

// Cards are sized first, and placed once the layout has measured them.
public sealed partial class QelTooltip
{
    public const float MinCardHeight = 380, MaxCardHeight = 1300, MainWidth = 940, CompareWidth = 800;
    const float LeastMainWidth = 300, LeastCompareWidth = 280, LeastLayerSide = 40, NarrowestStrip = 640;

    void PreparePlacement(bool isItem)
    {
        var size = layer.Box.Size;
        if (!card.Displayed || size.X < LeastLayerSide || size.Y < LeastLayerSide) return;
        var room = size - Vector2.One * (2 * CardPlacement.Margin);
        var tallest = Math.Min(room.Y, MaxCardHeight);
        var strip = StripBesideWindow(size.X);
        card.Style.Width = strip ?? Math.Clamp(room.X, LeastMainWidth, MainWidth);
        compare.Displayed &= strip is null;
        compare.Style.Width = Math.Clamp(room.X, LeastCompareWidth, CompareWidth);
        card.Style.MaxHeight = compare.Style.MaxHeight = tallest;
        card.Style.MinHeight = compare.Style.MinHeight = isItem ? Math.Min(tallest, MinCardHeight) : 0;
        layer.Schedule.AfterLayout(PlaceResolved);
    }

    /// <summary>
    /// The room beside a wide window, when that takes one card at full size but not two at any: then the card grows narrow rather than small,
    /// and leaves the comparing to its own rows. Null for any other room.
    /// </summary>
    float? StripBesideWindow(float screenWidth)
    {
        if (RectOf(avoid) is not { } window) return null;
        var room = Math.Max(window.X, screenWidth - window.Right) - 2 * CardPlacement.Margin;
        return room >= NarrowestStrip && room < CardPlacement.LeastRoomForTwo ? Math.Min(room, MainWidth) : null;
    }

    void PlaceResolved()
    {
        if (!card.Displayed) return;
        var placement = new CardPlacement(layer.Box.Size, card.Box.Size, compare.Displayed ? compare.Box.Size : null);
        var (main, beside, scale) = placement.Find(RectOf(anchor), RectOf(avoid), mayCoverAnchor: avoid is not null);
        card.Put(main, scale);
        compare.Displayed = beside is not null;
        if (beside is { } place) compare.Put(place, scale);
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
