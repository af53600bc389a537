namespace Selvane;

// From a press to the slot that takes it, to nowhere, or home again.
public sealed partial class UISelvaneActivatable
{
    UISelvaneDraggableSlot? releaseTarget;
    /// <summary>A press is down; and the pointer has moved since.</summary>
    bool beingDragged, dragged;
    /// <summary>Fills the slot after the drag, when its content was to change meanwhile: the item in the hand stays as it is.</summary>
    Action? bindLater;

    /// <summary>For the slot that takes it. Without one the icon stays where it is.</summary>
    public void SetDropTarget(UISelvaneDraggableSlot? target) => releaseTarget = target;

    void WireDragging()
    {
        wiring.On<PointerDown>(m_Root, Press, Way.Down);
        wiring.On<PointerMove>(m_Root, _ => StartDrag(), Way.Down);
        wiring.On<PointerUp>(m_Root, Release, Way.Down);
        // Its window has closed, or the player has changed to another program.
        wiring.On<CaptureLost>(m_Root, _ => LetGo(isMeant: false));
    }

    void Press(PointerDown press)
    {
        if (press.Button == RightButton || Link is not null || ActivatableObject is null) return;
        beingDragged = true;
        dragged = false;
        releaseTarget = Source;
        m_Root.Capture(press.Pointer);
    }

    void StartDrag()
    {
        if (!beingDragged || dragged || UISelvaneDragManager.Instance is not { } manager) return;
        dragged = true;
        UISelvaneTooltip.Instance?.Hide();
        DragDropManager.CurrentlyDraggedObject = this;
        manager.StartDrag(ActivatableObject, Source);
    }

    void Release(PointerUp release)
    {
        if (release.Button == RightButton) return;
        LetGo(at: m_Root.Panel?.ToScreen(release.Position));
        m_Root.ReleaseCapture(release.Pointer);
    }

    /// <param name="isMeant">False when the pointer was taken away: then the icon goes home, wherever it is.</param>
    void LetGo(bool isMeant = true, Vector2? at = null)
    {
        var wasDragged = beingDragged && dragged;
        var bind = bindLater;
        beingDragged = false;
        dragged = false;
        bindLater = null;
        if (wasDragged) Drop(isMeant, at);
        bind?.Invoke();
    }

    void Drop(bool isMeant, Vector2? at)
    {
        var held = ActivatableObject;
        if (isMeant) UISelvaneDragManager.Instance?.EndDrag(at);
        else UISelvaneDragManager.Instance?.CancelDrag();
        if (Link is not null) return;
        if (held is SelvaneInventoryItem stack) SelvaneInventoryAudioManager.PlayAtPlayer(stack.templateId, static sounds => sounds.drag_end);
        if (isMeant) MoveToItsSlot();
        PutCardAway();
    }

    void MoveToItsSlot()
    {
        if (releaseTarget is null || releaseTarget == Source) return;
        if (releaseTarget.SlotBehaviour is DraggableBehaviour.Standard or DraggableBehaviour.SourceOnly)
        {
            Source?.ClearChildSlot();
        }
        else if (releaseTarget.SlotBehaviour == DraggableBehaviour.Temporary && Source?.SlotBehaviour == DraggableBehaviour.Temporary)
        {
            Source = releaseTarget;
        }
    }
}
