namespace Selvane;

/// <summary>Lies over other things for a while, and keeps presses from whatever lies around it.</summary>
public sealed class CanvasPointDown : CanvasPart, IPressable, IMeaningful
{
    public void OnPointerDown(CanvasPointer pointer) { }
}
