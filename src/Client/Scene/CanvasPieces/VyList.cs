namespace Selvane;

/// <summary>
/// A list on a canvas that keeps one cell for each row of some data. The cells are copies of a template; those that are not needed are hidden
/// and used again. A window says how many rows it has and how a cell shows one, and calls <see cref="Refresh"/>.
/// </summary>
public abstract class VyList<T> : Component where T : Component
{
    /// <summary>Holds the cells, unless <see cref="gridTransform"/> is set as well. Nothing else belongs into either.</summary>
    public CanvasArranger? grid;
    public SceneObject? gridTransform;

    public T? cellPrefab;

    /// <summary>Those on show, in the order of their rows.</summary>
    protected readonly List<T> cells = new(10);

    // The oldest first.
    readonly List<T> pooledCells = new(10);

    public abstract int NumberOfCells();
    public abstract void UpdateCell(int index, T cell);

    public void Refresh()
    {
        var have = cells.Count;
        var want = Math.Max(0, NumberOfCells());
        for (; have < want; have++) AddCell();
        for (; have > want; have--) PushPooledCell(0);
        for (var i = 0; i < cells.Count; i++) UpdateCell(i, cells[i]);
    }

    /// <summary>Forgets every cell, so that the next ones are fresh.</summary>
    public void ClearAllCells()
    {
        cells.Clear();
        pooledCells.Clear();
        DestroyChildren(grid?.Object);
        DestroyChildren(gridTransform);
    }

    void AddCell()
    {
        var cell = pooledCells.Count > 0 ? PopPooledCell() : NewCell();
        cell.Name = $"C{cells.Count}";
        cell.Object.LocalScale = Vector3.One;
        cells.Add(cell);
    }

    void PushPooledCell(int cellIndex)
    {
        cells[cellIndex].Object.Active = false;
        pooledCells.Add(cells[cellIndex]);
        cells.RemoveAt(cellIndex);
    }

    /// <summary>It shows the last row, so it stands behind the others.</summary>
    T PopPooledCell()
    {
        var cell = pooledCells[0];
        pooledCells.RemoveAt(0);
        cell.Object.Active = true;
        cell.Object.Index = int.MaxValue;
        return cell;
    }

    T NewCell() => cellPrefab?.Object.Copy(gridTransform ?? grid?.Object).Get<T>()
        ?? throw new InvalidOperationException($"{this} has no template for its cells.");

    /// <summary>They go with the end of the frame, and until then must not take room beside those that follow them.</summary>
    static void DestroyChildren(SceneObject? container)
    {
        foreach (var child in container?.Children.ToArray() ?? [])
        {
            child.Active = false;
            child.Destroy();
        }
    }
}
