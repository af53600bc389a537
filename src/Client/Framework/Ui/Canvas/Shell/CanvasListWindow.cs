namespace Selvane;

/// <summary>The window around a <see cref="VyList{T}"/>, which has a base of its own and so cannot be one.</summary>
public sealed class CanvasListWindow : CanvasWindowBase
{
    /// <summary>At each <see cref="CanvasWindowBase.Show"/>: the time to fill the list.</summary>
    public event Action? Opening;

    public event Action? Closed;

    protected override void Listen(Wiring wiring) { }
    protected override void Shown() => Opening?.Invoke();
    protected override void Hidden() => Closed?.Invoke();
}
