namespace Selvane;

/// <summary>A list in a document. It fills the cells that its window has made, and neither makes nor hides any.</summary>
public abstract class VyUIListDocument<T> : CellList<T>
{
    public CanvasArranger? grid;

    public sealed override void ClearAllCells()
    {
        base.ClearAllCells();
        DestroyChildren(grid?.Object);
        DestroyChildren(gridTransform);
    }

    protected abstract void BindDataToElement(LootListEntryDocument element, T data);
}

/// <summary>The same for a window that also takes its cells away itself.</summary>
public abstract class SelvaneListDocument<T> : CellList<T>
{
    public T? grid;

    protected virtual void BindDataToElement(LootListEntryDocument element, LootListEntryDocument data) { }
}
