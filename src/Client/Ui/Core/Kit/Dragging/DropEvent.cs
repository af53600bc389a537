namespace Qel;

/// <summary>An element was let go over a place that takes it. It rises from the carried element, not from the place.</summary>
public sealed class DropEvent : UiEvent
{
    public DragManipulator? dragger { get; internal set; }
    public Element? droppable { get; internal set; }

    protected override void Begin()
    {
        GoesDown = false;
        GoesUp = true;
    }
}
