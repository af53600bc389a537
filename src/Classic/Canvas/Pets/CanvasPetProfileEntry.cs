namespace Selvane;

/// <summary>The pets of one kind, on the bar of the pets.</summary>
public sealed class CanvasPetProfileEntry : CanvasPart
{
    public CanvasPicture? icon;
    public CanvasLabel? info;
    public CanvasButton? button;
}
