namespace Selvane;

/// <summary>A list on a canvas, whose cells are copies of a template. Those that are not needed are hidden and used again.</summary>
public abstract class VyList<T> : CellList<T> where T : Component
{
    /// <summary>Holds the cells, unless <see cref="CellList{T}.gridTransform"/> is set as well.</summary>
    public CanvasArranger? grid;

    public T? cellPrefab;

    // The oldest first.
    readonly List<T> pooledCells = new(10);

    public sealed override void ClearAllCells()
    {
        base.ClearAllCells();
        pooledCells.Clear();
        DestroyChildren(grid?.Object);
        DestroyChildren(gridTransform);
    }

    private protected sealed override void AddCell()
    {
        var cell = pooledCells.Count > 0 ? PopPooledCell() : NewCell();
        cell.Name = $"C{cells.Count}";
        cell.Object.LocalScale = Vector3.One;
        cells.Add(cell);
    }

    private protected sealed override void PushPooledCell(int cellIndex)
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
        (cell.Object.Active, cell.Object.Index) = (true, int.MaxValue);
        return cell;
    }

    T NewCell() => cellPrefab?.Object.Copy(gridTransform ?? grid?.Object).Get<T>()
        ?? throw new InvalidOperationException($"{this} has no template for its cells.");
}

public abstract class VyUIList<T> : VyList<T> where T : Component;
