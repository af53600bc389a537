namespace Diya;

/// <summary>Turns entering and leaving into events that a layout can bind.</summary>
public sealed class CanvasRelay : CanvasPart, IHoverable
{
    bool isEntered;

    public event Action? Entered, Left;

    /// <summary>True on entering, false on leaving.</summary>
    public event Action<bool>? Hovered;

    public void OnPointerEnter(CanvasPointer pointer)
    {
        isEntered = true;
        Guarded.Raise(Entered);
        Guarded.Raise(Hovered, true);
    }

    public void OnPointerExit(CanvasPointer pointer) => TellLeft();

    // Nothing is told to an element that is switched off, so it may have missed the pointer's leaving.
    protected internal override void OnEnabled()
    {
        if (isEntered && !CanvasPointer.AnyIsOver(Object)) TellLeft();
    }

    void TellLeft()
    {
        isEntered = false;
        Guarded.Raise(Left);
        Guarded.Raise(Hovered, false);
    }
}
