namespace Qel;

/// <summary>
/// Lets the player carry an element to another that has the class <see cref="droppableId"/>. Let go anywhere else, it returns to its place.
/// </summary>
public class DragManipulator : Manipulator
{
    /// <summary>By this a style sheet sets <see cref="enabled"/>.</summary>
    const string draggableEnabledProperty = "--draggable-enabled";

    public string droppableId = DropMarks.Droppable;
    public bool enabled = true;

    /// <summary>A class that the element is without while it is carried, such as one that lets its place glide.</summary>
    public string? removeClassOnDrag;

    readonly DropMarks marks = new();
    bool isDragging, ignoredPointer;
    string? removedClass;
    int pointer;

    /// <summary>From the pointer to the element's translation, in the units of its parent.</summary>
    Vector2 offset;

    protected override void Attach(Element element)
    {
        element.Classes.Add("draggable");
        element.On<PointerDown>(DragBegin);
        element.On<PointerMove>(PointerMove);
        element.On<PointerUp>(DragEnd);
        element.On<CaptureLost>(OnCaptureLost);
        element.On<StyleChange>(OnCustomStyleResolved);
    }

    protected override void Detach(Element element)
    {
        Abandon(element);
        element.Classes.Remove("draggable");
        element.Off<PointerDown>(DragBegin);
        element.Off<PointerMove>(PointerMove);
        element.Off<PointerUp>(DragEnd);
        element.Off<CaptureLost>(OnCaptureLost);
        element.Off<StyleChange>(OnCustomStyleResolved);
    }

    void OnCustomStyleResolved(StyleChange change)
    {
        if (target!.Resolved.TryGet(draggableEnabledProperty, out bool wanted)) enabled = wanted;
    }

    void DragBegin(PointerDown press)
    {
        if (!enabled || isDragging || target is not { Parent: { } parent } element) return;
        element.Classes.Add(DropMarks.Dragging);
        removedClass = removeClassOnDrag is { } name && element.Classes.Has(name) ? name : null;
        if (removedClass is not null) element.Classes.Remove(removedClass);
        ignoredPointer = element.IgnoresPointer;
        element.IgnoresPointer = true;
        isDragging = true;
        pointer = press.Pointer;
        offset = element.Resolved.Translate - parent.ToLocal(press.Position);
        element.Capture(pointer);
    }

    void PointerMove(PointerMove move)
    {
        if (!isDragging || move.Pointer != pointer || target is not { Parent: { } parent } element) return;
        if (!enabled)
        {
            DragEnd(move);
            return;
        }
        element.Style.Translate = parent.ToLocal(move.Position) + offset;
        marks.Show(element, CanDrop(move.Position, out var droppable) ? droppable : null);
    }

    void DragEnd(PointerEvent release)
    {
        if (!isDragging || release.Pointer != pointer) return;
        var found = CanDrop(release.Position, out var droppable);
        Log.Debug($"droppable {droppable}");
        PutDown(target!);
        if (found) Drop(droppable!);
        else ResetPosition();
    }

    void OnCaptureLost(CaptureLost lost)
    {
        if (lost.Target == target && lost.Pointer == pointer) Abandon(target!);
    }

    /// <summary>The pointer was taken away, so the player has not chosen a place.</summary>
    void Abandon(Element element)
    {
        if (!isDragging) return;
        PutDown(element);
        ResetPosition();
    }

    void PutDown(Element element)
    {
        isDragging = false;
        marks.Clear(element);
        element.ReleaseCapture(pointer);
        element.IgnoresPointer = ignoredPointer;
        if (removedClass is not null) element.Classes.Add(removedClass);
    }

    public virtual void ResetPosition() => target?.Style.Translate = Vector2.Zero;

    /// <param name="position">In the panel's units.</param>
    protected virtual bool CanDrop(Vector2 position, out Element? droppable) => DropMarks.Find(target, position, droppableId, out droppable);

    /// <summary>
    /// Tells of the drop once the pointer's own event is over. The element stays where it was let go: moving it is for the listener.
    /// </summary>
    protected virtual void Drop(Element droppable)
    {
        var carried = target!;
        carried.Schedule.Once(() =>
        {
            var drop = UiEvent.Take<DropEvent>();
            drop.dragger = this;
            drop.droppable = droppable;
            carried.Send(drop);
        });
    }

    /// <summary>Makes an element the last child of another, and leaves it where the player sees it.</summary>
    public static ScheduledJob ChangeParent(Element target, Element newParent)
    {
        var seenAt = target.ConvertTo(newParent, Vector2.Zero);
        target.RemoveFromParent();
        target.Style.Translate = Vector2.Zero;
        newParent.Add(target);
        return target.Schedule.Once(() =>
            target.Schedule.AfterLayout(() => target.Style.Translate = seenAt - target.ConvertTo(newParent, Vector2.Zero)));
    }
}
