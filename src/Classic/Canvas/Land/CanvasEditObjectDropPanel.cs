namespace Selvane;

/// <summary>A place in the window on which something is dropped to build it into the selected piece.</summary>
public sealed class CanvasEditObjectDropPanel : CanvasPart, IDropTarget
{
    public void OnDrop(CanvasPointer eventData) => PieceImprovement.Drop(eventData);
}
