namespace Selvane;

public delegate void OnPanelClose();

/// <summary>Shows a window's title, moves the window when it is dragged, and closes it.</summary>
public sealed class CanvasPanelTitleBar : CanvasPart, IDraggable
{
    public CanvasLabel? titleText, RichTitleText;
    public bool draggable;
    public OnPanelClose? closeFunction;

    /// <summary>The bar's parent when not set.</summary>
    public SceneObject? moveDraggedObject;

    public void SetPanelTitle(string text) => (titleText, RichTitleText).Write(text);
    public void SetOnPanelClose(OnPanelClose? callback) => closeFunction = callback;

    public void Close()
    {
        if (closeFunction is not null) closeFunction();
        else Object.Parent?.Active = false;
    }

    public void OnBeginDrag(CanvasPointer pointer)
    {
        if (moveDraggedObject.Live() is { } window) SelvaneUIUtility.BringToFront(window);
    }

    /// <summary>The bar's pivot goes to the pointer.</summary>
    public void OnDrag(CanvasPointer pointer)
    {
        if (!draggable || moveDraggedObject.Live() is not { } window) return;
        var between = Object.Parent is { } parent && parent != window ? parent.LocalPosition : Vector3.Zero;
        window.Position = (Vector3)pointer.Position - (between + Object.LocalPosition) * (Box.Canvas?.Scale ?? 1);
    }

    protected override void OnStarted() => moveDraggedObject ??= Object.Parent;
}
