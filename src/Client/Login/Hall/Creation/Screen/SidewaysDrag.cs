namespace Qel;

/// <summary>A drag to the left or right that begins on a screen itself, beside its buttons and fields. There is one at a time.</summary>
sealed class SidewaysDrag
{
    Element? dragElement;
    int dragPointerId;
    float dragLastX;

    /// <param name="dragged">Is told each move, in layout units to the right.</param>
    public void Bind(Wiring wiring, Element surface, Action<float> dragged)
    {
        wiring.On<PointerDown>(surface, press => Begin(surface, press));
        wiring.On<PointerMove>(surface, move =>
        {
            if (!IsDragging(move) || !surface.HasCapture(move.Pointer)) return;
            dragged(move.Position.X - dragLastX);
            dragLastX = move.Position.X;
            move.Stop();
        });
        wiring.On<PointerUp>(surface, lift =>
        {
            if (!IsDragging(lift)) return;
            Release();
            lift.Stop();
        });
        wiring.On<CaptureLost>(surface, lost =>
        {
            if (lost.Target == dragElement) dragElement = null;
        });
    }

    public void Release()
    {
        if (dragElement is { } held && held.HasCapture(dragPointerId)) held.ReleaseCapture(dragPointerId);
        dragElement = null;
    }

    bool IsDragging(PointerEvent happened) => dragElement is not null && happened.Pointer == dragPointerId;

    void Begin(Element surface, PointerDown press)
    {
        if (press.Button != 0 || IsInControl(press.Target, surface)) return;
        Release();
        dragElement = surface;
        dragPointerId = press.Pointer;
        dragLastX = press.Position.X;
        surface.Capture(press.Pointer);
        press.Stop();
    }

    static bool IsInControl(Element? element, Element surface) =>
        element is not null && element != surface && (element is Button or TextField || IsInControl(element.Parent, surface));
}
