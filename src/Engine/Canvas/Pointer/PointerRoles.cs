namespace Diya;

// A component takes part in what a pointer does by having one of these roles. Entering and leaving are told to every element around the
// one that is hit; all else goes to the nearest element that has the role, and there to every enabled component with it.

public interface IHoverable
{
    void OnPointerEnter(CanvasPointer pointer);
    void OnPointerExit(CanvasPointer pointer);
}

public interface IPressable
{
    void OnPointerDown(CanvasPointer pointer);

    /// <summary>Wherever the pointer is by then.</summary>
    void OnPointerUp(CanvasPointer pointer) { }
}

/// <summary>Pressed and released with any button. A press that became a drag is no click.</summary>
public interface IClickable
{
    void OnPointerClick(CanvasPointer pointer);
}

public interface IDraggable
{
    /// <summary>To refuse the drag or hand it to another, set <see cref="CanvasPointer.Dragged"/>.</summary>
    void OnBeginDrag(CanvasPointer pointer) { }

    void OnDrag(CanvasPointer pointer);

    /// <summary>After the drop, if there was one.</summary>
    void OnEndDrag(CanvasPointer pointer) { }
}

public interface IDropTarget
{
    void OnDrop(CanvasPointer pointer);
}

public interface IScrollable
{
    void OnScroll(CanvasPointer pointer);
}

/// <summary>
/// Comes and goes over other elements, as a window or a card does, or means something else from one moment to the next. A press that comes too soon
/// after that does nothing.
/// </summary>
public interface IMeaningful
{
    /// <summary>What a press on the element, or on a part of it, means to the player.</summary>
    object? Meaning => this;
}
