namespace Selvane;

/// <summary>A small window that belongs to another one.</summary>
public sealed class CanvasPopup : CanvasWindowBase
{
    /// <summary>It lies over its owner, and closes with it. One without an owner stands by itself.</summary>
    public CanvasWindowBase? owner;

    /// <summary>By whatever road.</summary>
    public event Action? Closed;

    protected override void Listen(Wiring wiring) { }
    protected override void Hidden() => Closed?.Invoke();

    protected override void OnFrame()
    {
        if (!IsOpen || owner is null) return;
        if (!owner.IsOpen) Hide();
        else if (owner.Object.Parent == Object.Parent && owner.Object.Index > Object.Index) SelvaneUIUtility.BringToFront(Object);
    }
}
