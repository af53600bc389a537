namespace Diya;

// A release is told in this order: pointer up, then the click, or the drop and the end of the drag.
public sealed partial class CanvasPointer
{
    /// <summary>In pixels: a hand that clicks moves a little.</summary>
    const float DragFrom = 8;

    SceneObject? pressed, clickable;
    CanvasControl? control;
    CanvasInput? holder;
    bool isDragging;
    Vector2 toldAt;

    internal void Take(in InputEvent happened, CanvasInput layer)
    {
        last = happened;
        switch (happened.Kind)
        {
            // The first button has the pointer until it is up again.
            case InputKind.PointerDown when holder is not { IsOpen: true } || happened.Button == Button: Press(layer); break;
            case InputKind.PointerMove when holder is not null: Move(); break;
            case InputKind.PointerUp when holder is not null && happened.Button == Button: Release(isMeant: true); break;
            case InputKind.PointerCancel when holder is not null: Release(isMeant: false); break;
            case InputKind.Wheel: Tell<IScrollable>(Nearest<IScrollable>(Hit), static (one, pointer) => one.OnScroll(pointer)); break;
        }
    }

    void Press(CanvasInput layer)
    {
        // The last press never came up: its canvas went, or the window lost the mouse.
        var hit = Hit;
        if (holder is not null) Release(isMeant: false);
        Hit = hit;
        Button = last.Button;
        Clicks = Math.Max(1, last.Clicks);
        PressPosition = Position;
        toldAt = Position;
        pressed = Nearest<IPressable>(Hit);
        clickable = Nearest<IClickable>(Hit);
        Router.Hold(Id, holder = layer);
        if (Button == 0)
        {
            Dragged = Nearest<IDraggable>(Hit);
            control = Nearest<CanvasControl>(Hit)?.Get<CanvasControl>() is { IsUsable: true } usable ? usable : null;
            CanvasFocus.Selected = control?.Object;
            control?.Guard(one => ((CanvasControl)one).Press(this));
        }
        Tell<IPressable>(pressed, static (one, pointer) => one.OnPointerDown(pointer));
    }

    void Move()
    {
        if (Dragged is null || !isDragging && Vector2.Distance(Position, PressPosition) < DragFrom && control?.DragsAtOnce != true) return;
        Step = Position - toldAt;
        toldAt = Position;
        if (!isDragging)
        {
            isDragging = true;
            clickable = null;
            if (control?.Object != Dragged) control = null;
            Tell<IDraggable>(Dragged, static (one, pointer) => one.OnBeginDrag(pointer));
        }
        Tell<IDraggable>(Dragged, static (one, pointer) => one.OnDrag(pointer));
    }

    /// <param name="isMeant">False when the system has taken the pointer away: then nothing is clicked, dropped or thrown away.</param>
    void Release(bool isMeant)
    {
        Router.LetGo(Id, holder!);
        holder = null;
        control = null;
        IsLost = !isMeant;
        if (IsLost) (Hit, IsOverUi) = (null, true);
        Tell<IPressable>(pressed, static (one, pointer) => one.OnPointerUp(pointer));
        if (Nearest<IClickable>(Hit) == clickable) Tell<IClickable>(clickable, static (one, pointer) => one.OnPointerClick(pointer));
        if (isDragging && Dragged is { ActiveInTree: true })
        {
            Tell<IDropTarget>(Nearest<IDropTarget>(Hit), static (one, pointer) => one.OnDrop(pointer));
            Tell<IDraggable>(Dragged, static (one, pointer) => one.OnEndDrag(pointer));
        }
        pressed = null;
        clickable = null;
        Dragged = null;
        isDragging = false;
    }
}
