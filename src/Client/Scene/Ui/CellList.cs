namespace Selvane;

/// <summary>
/// Keeps one cell for each row of some data. A window says how many rows it has and how a cell shows one, and calls
/// <see cref="Refresh"/>.
/// </summary>
public abstract class CellList<T> : Component
{
    /// <summary>What holds the cells. Nothing else belongs into it.</summary>
    public SceneObject? gridTransform;

    /// <summary>Those on show, in the order of their rows.</summary>
    protected readonly List<T> cells = new(10);

    public abstract int NumberOfCells();
    public abstract void UpdateCell(int index, T cell);

    public void Refresh()
    {
        var (have, want) = (cells.Count, Math.Max(0, NumberOfCells()));
        for (; have < want; have++) AddCell();
        for (; have > want; have--) PushPooledCell(0);
        ReloadCells();
    }

    /// <summary>Hides every cell, to be used again.</summary>
    public void RemoveAllCells()
    {
        for (var left = cells.Count; left > 0; left--) PushPooledCell(0);
    }

    /// <summary>Forgets every cell, so that the next ones are fresh.</summary>
    public virtual void ClearAllCells() => cells.Clear();

    private protected virtual void AddCell() { }
    private protected virtual void PushPooledCell(int cellIndex) { }

    /// <summary>They go with the end of the frame, and until then must not take room beside those that follow them.</summary>
    private protected static void DestroyChildren(SceneObject? container)
    {
        foreach (var child in container?.Children.ToArray() ?? [])
        {
            child.Active = false;
            child.Destroy();
        }
    }

    void ReloadCells()
    {
        for (var i = 0; i < cells.Count; i++) UpdateCell(i, cells[i]);
    }
}
