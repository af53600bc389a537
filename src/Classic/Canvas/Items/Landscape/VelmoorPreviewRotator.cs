namespace Qel;

/// <summary>Turns the player by a drag across the picture.</summary>
public sealed class VelmoorPreviewRotator : CanvasPart, IDraggable
{
    public VelmoorOptimizedCharacterPreview? owner;

    public void OnDrag(CanvasPointer pointer) => owner?.RotatePreview(pointer.Step.X);
}
