namespace Qel;

/// <summary>The cells of the bags, sized to fill their rows. Cells that a search leaves over are hidden and kept for the next one.</summary>
sealed class BagGrid
{
    const int GridCols = 6, LeastCols = 3;
    const float GridGap = 12, LeastWidth = 100, WideFrom = 700, NarrowPitch = 140;

    readonly Element host;
    readonly InvRarityBorders rims;
    readonly List<BagCell> cells = [];
    int shown;
    float? side;

    public BagGrid(Wiring wiring, ScrollView scroll, Element host, InvRarityBorders rims)
    {
        Scroll = scroll;
        this.host = host;
        this.rims = rims;
        QelDragScroll.Enable(scroll);
        wiring.On<GeometryChange>(host, _ => FitCells());
    }

    public ScrollView Scroll { get; }
    public IEnumerable<BagCell> Cells => cells.Take(shown);

    /// <summary>The side of a cell in a grid so wide; null for one that is not laid out yet.</summary>
    public static float? CellSide(float width)
    {
        if (!(width >= LeastWidth)) return null;
        var columns = width >= WideFrom ? GridCols : Math.Max(LeastCols, (int)((width + GridGap) / NarrowPitch));
        return MathF.Floor((width - GridGap * (columns - 1) - 1) / columns);
    }

    public void ScrollToTop() => Scroll.Offset = default;

    public void Show(IReadOnlyList<InvSlotRef> places, InvSlotRef selected)
    {
        shown = places.Count;
        while (cells.Count < shown) cells.Add(host.Hold(Sized(new(rims))));
        foreach (var (index, cell) in cells.Index())
        {
            cell.Displayed = index < shown;
            if (index >= shown) continue;
            cell.Show(places[index]);
            cell.IsSelected = places[index] == selected;
        }
        Scroll.Classes.Set("iv--noitems", shown == 0);
    }

    void FitCells()
    {
        if (CellSide(host.Box.Width) is not { } fitting || fitting == side) return;
        side = fitting;
        foreach (var cell in cells) Sized(cell);
    }

    BagCell Sized(BagCell cell)
    {
        if (side is { } size) cell.Style.Width = cell.Style.Height = size;
        return cell;
    }
}
