namespace Selvane;

/// <summary>Moves a panel with the pointer, and keeps it within its canvas.</summary>
public sealed class SelvaneDragWindow : CanvasPart, IDraggable
{
    /// <summary>The element itself when not set.</summary>
    public CanvasBox? targetTransform;

    Vector3 pointerOffset;

    SceneObject Panel => (targetTransform ?? Box).Object;

    public void OnBeginDrag(CanvasPointer pointer)
    {
        Panel.Index = int.MaxValue;
        pointerOffset = (Vector3)pointer.PressPosition - Panel.Position;
    }

    public void OnDrag(CanvasPointer pointer)
    {
        Panel.Position = (Vector3)pointer.Position - pointerOffset;
        var panel = Panel.Box!.OnScreen;
        var canvas = Box.Canvas!.Root.Box.OnScreen;
        Panel.Position += new Vector3(Back(panel.X, panel.Right, canvas.X, canvas.Right), Back(panel.Y, panel.Bottom, canvas.Y, canvas.Bottom));
    }

    /// <summary>How far something must go to lie within two ends. Where it is too large, the near end counts.</summary>
    static float Back(float from, float to, float least, float most) => MathF.Max(MathF.Min(0, most - to), least - from);
}
