namespace Diya;

/// <summary>Turns entering and leaving into events that a layout can bind.</summary>
public sealed class CanvasRelay : CanvasPart, IHoverable
{
    public event Action? Entered, Left;

    /// <summary>True on entering, false on leaving.</summary>
    public event Action<bool>? Hovered;

    public void OnPointerEnter(CanvasPointer pointer)
    {
        Guarded.Raise(Entered);
        Guarded.Raise(Hovered, true);
    }

    public void OnPointerExit(CanvasPointer pointer)
    {
        Guarded.Raise(Left);
        Guarded.Raise(Hovered, false);
    }
}
