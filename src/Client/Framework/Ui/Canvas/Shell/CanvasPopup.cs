namespace Selvane;

/// <summary>A small window whose owner fills it. One without an owner stands by itself.</summary>
public sealed class CanvasPopup : CanvasWindowBase
{
    /// <summary>For an owner that wants the clicked items while this is open.</summary>
    public ItemTaker<CanvasSelvaneActivatable>? ForItems { get; set; }

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => ForItems;

    /// <summary>By whatever road.</summary>
    public event Action? Closed;

    protected override void Listen(Wiring wiring) { }
    protected override void Hidden() => Closed?.Invoke();
}
