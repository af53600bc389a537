namespace Selvane;

/// <summary>A list of any length: only the rows in view have cells, which are filled anew as it scrolls.</summary>
public sealed class CanvasLongList : CanvasPart
{
    public CanvasScrollView view = null!;
    public SceneObject cellPrefab = null!;
    public float rowHeight = 50;

    readonly List<SceneObject> cells = [];
    Action<int, SceneObject> fill = static (_, _) => { };
    int rows, top;

    public int Rows => rows;

    public void Show(int rows, Action<int, SceneObject> fill)
    {
        this.rows = rows;
        this.fill = fill;
        view.Content!.Height = rows * rowHeight;
        view.Offset = view.Offset;
        Refill();
    }

    /// <summary>For rows that have changed, while their number has not.</summary>
    public void Refill()
    {
        top = (int)(view.Offset / rowHeight);
        var wanted = Math.Clamp((int)(view.Viewport!.Height / rowHeight) + 2, 0, rows - top);
        while (cells.Count < wanted) cells.Add(cellPrefab.Copy(view.Content!.Object));
        foreach (var (place, cell) in cells.Index())
        {
            cell.Active = place < wanted;
            if (!cell.Active) continue;
            cell.Box!.AnchoredPosition = new(0, -(top + place) * rowHeight);
            fill(top + place, cell);
        }
    }

    protected override void OnCreated() => view.Scrolled += offset =>
    {
        if ((int)(offset / rowHeight) != top) Refill();
    };
}
