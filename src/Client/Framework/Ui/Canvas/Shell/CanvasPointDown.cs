namespace Selvane;

/// <summary>Keeps presses from whatever lies around it.</summary>
public sealed class CanvasPointDown : CanvasPart, IPressable
{
    public void OnPointerDown(CanvasPointer pointer) { }
}
