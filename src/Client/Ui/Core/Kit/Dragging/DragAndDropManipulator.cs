namespace Qel;

/// <summary>
/// Lets the player carry an element onto the nearest bag slot that it overlaps. Without one it goes back to where it came from.
/// </summary>
public class DragAndDropManipulator : Manipulator
{
    /// <summary>How far above and left of a slot's corner the element comes to lie.</summary>
    const float Overhang = 5;

    readonly Element? parentsRoot;
    Vector2 targetStartPosition, pointerStartPosition, position;
    bool enabled;

    /// <param name="parentsRoot">Holds "bag-items" with its slots, which have the class "slot-container".</param>
    public DragAndDropManipulator(Element target, Element? parentsRoot = null)
    {
        this.parentsRoot = parentsRoot;
        this.target = target;
    }

    protected override void Attach(Element element)
    {
        element.On<PointerDown>(Press);
        element.On<PointerMove>(Move);
        // The release ends the capture, as everything does that takes the pointer away.
        element.On<CaptureLost>(Settle);
    }

    protected override void Detach(Element element)
    {
        element.Off<PointerDown>(Press);
        element.Off<PointerMove>(Move);
        element.Off<CaptureLost>(Settle);
    }

    protected virtual void OnLifted(Element carried) { }
    protected virtual void OnCarried(Element carried, Vector2 pointer) { }
    protected virtual void OnSettled(Element carried, Element? slot) { }

    void Press(PointerDown press)
    {
        if (enabled || target is not { } carried) return;
        position = targetStartPosition = carried.Resolved.Translate;
        pointerStartPosition = press.Position;
        enabled = true;
        carried.Capture(press.Pointer);
        OnLifted(carried);
    }

    void Move(PointerMove move)
    {
        if (!enabled || target is not { Panel.Root.Box: var room } carried || !carried.HasCapture(move.Pointer)) return;
        var wanted = targetStartPosition + move.Position - pointerStartPosition;
        position = new(Math.Clamp(wanted.X, 0, room.Width), Math.Clamp(wanted.Y, 0, room.Height));
        carried.Style.Translate = position;
        OnCarried(carried, move.Position);
    }

    void Settle(CaptureLost lost)
    {
        if (!enabled || target is not { } carried || lost.Target != carried) return;
        enabled = false;
        // The last move may have come in this frame, before the element was placed again.
        var home = carried.PanelArea.Moved(-carried.Resolved.Translate);
        var area = home.Moved(position);
        var slot = parentsRoot?.Find("bag-items")?.FindAllByClass("slot-container")
            .Where(candidate => candidate.PanelArea.Overlaps(area))
            .MinBy(candidate => Vector2.Distance(candidate.PanelArea.Position, area.Position));
        carried.Style.Translate = slot is null ? targetStartPosition : slot.PanelArea.Position - home.Position - new Vector2(Overhang, Overhang);
        OnSettled(carried, slot);
    }
}
