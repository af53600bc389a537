namespace Qel;

/// <summary>The drag onto bag slots, which also marks the place below the pointer and tells of the drop.</summary>
public class EnhancedDragAndDropManipulator(Element target, Element? parentsRoot = null) : DragAndDropManipulator(target, parentsRoot)
{
    public string droppableId = DropMarks.Droppable;

    readonly DropMarks marks = new();

    protected bool CanDrop(Vector2 position, out Element? droppable) => DropMarks.Find(base.target, position, droppableId, out droppable);

    protected override void OnLifted(Element carried) => carried.Classes.Add(DropMarks.Dragging);

    protected override void OnCarried(Element carried, Vector2 pointer) =>
        marks.Show(carried, CanDrop(pointer, out var droppable) ? droppable : null);

    protected override void OnSettled(Element carried, Element? slot)
    {
        marks.Clear(carried);
        if (slot is null) return;
        var drop = UiEvent.Take<EnhancedDragAndDropDropEvent>();
        drop.TargetElement = carried;
        drop.DroppableElement = slot;
        carried.Send(drop);
    }
}

/// <summary>A carried element came to lie on a slot.</summary>
public sealed class EnhancedDragAndDropDropEvent : UiEvent
{
    public Element? TargetElement { get; internal set; }
    public Element? DroppableElement { get; internal set; }
}
