/*
 * Resizes a panel from a pointer drag. The press records the panel's size and the pointer's place
 * in it, and each drag step works from those two values, so OnPointerDown has to come before
 * OnDrag.
 */
namespace Selvane;

/// <summary>A handle by which a panel is made larger and smaller.</summary>
public sealed class CanvasResize : CanvasPart, IPressable, IDraggable
{
    public Vector2 minSize = new(100, 100), maxSize = new(400, 400);
    public CanvasBox? panelToResize;

    /// <summary>Whether the panel grows when the pointer goes right and up.</summary>
    public bool resizeUp;

    Vector2 originalLocalPointerPosition, originalSizeDelta;

    public void OnPointerDown(CanvasPointer pointer)
    {
        if (panelToResize.Live() is not { } panel) return;
        originalSizeDelta = panel.SizeOffset;
        panel.TryLocalPoint(pointer.Position, out originalLocalPointerPosition);
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (panelToResize.Live() is not { } panel) return;
        panel.TryLocalPoint(pointer.Position, out var local);
        var moved = local - originalLocalPointerPosition;
        // Starting 200 wide, a pointer 20 to the right gives 220 with resizeUp and 180 without;
        // each axis is then limited by itself.
        var size = originalSizeDelta + (resizeUp ? moved : -moved);
        panel.SizeOffset = new(Within(size.X, minSize.X, maxSize.X), Within(size.Y, minSize.Y, maxSize.Y));
    }

    static float Within(float length, float least, float most) => length < least ? least : MathF.Min(length, most);
}
