namespace Selvane;

/// <summary>A small window that belongs to another one, which shows it and hides it together with itself.</summary>
public sealed class CanvasPopup : CanvasWindowBase
{
    protected override void Listen(Wiring wiring) { }
}
