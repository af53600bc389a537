namespace Selvane;

// From a press to the slot that takes it, or to nowhere.
public sealed partial class UISelvaneActivatable
{
    UISelvaneDraggableSlot? releaseTarget;
    /// <summary>A press is down; and the pointer has moved since.</summary>
    bool beingDragged, dragged;
    bool preventDiscard;

    /// <summary>For the slot that takes it: its own slot shall not think it thrown away.</summary>
    public void PreventDiscard() => preventDiscard = true;

    public void SetDropTarget(UISelvaneDraggableSlot? target) => releaseTarget = target;

    void WireDragging()
    {
        wiring.On<PointerDown>(m_Root, Press, Way.Down);
        wiring.On<PointerMove>(m_Root, _ => StartDrag(), Way.Down);
        wiring.On<PointerUp>(m_Root, Release, Way.Down);
    }

    void Press(PointerDown press)
    {
        if (press.Button == RightButton || Link is not null || ActivatableObject is null) return;
        (beingDragged, dragged, preventDiscard, releaseTarget) = (true, false, false, Source);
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
        m_Root.ReleaseCapture(release.Pointer);
        LetGo();
    }

    void LetGo()
    {
        var (wasDragged, held) = (beingDragged && dragged, ActivatableObject);
        beingDragged = dragged = false;
        if (!wasDragged) return;

        // Where no slot was, the manager has told the source already.
        var metASlot = UISelvaneDragManager.Instance?.EndDrag() is true;
        if (Link is not null) return;
        if (held is SelvaneInventoryItem stack) SelvaneInventoryAudioManager.PlayAtPlayer(stack.templateId, static sounds => sounds.drag_end);
        if (metASlot) SettleWithSlots();
        PutCardAway();
    }

    void SettleWithSlots()
    {
        if (releaseTarget is null || releaseTarget == Source)
        {
            if (!preventDiscard) Source?.Discarded();
        }
        else if (releaseTarget.SlotBehaviour is DraggableBehaviour.Standard or DraggableBehaviour.SourceOnly)
        {
            Source?.ClearChildSlot();
        }
        else if (releaseTarget.SlotBehaviour == DraggableBehaviour.Temporary && Source?.SlotBehaviour == DraggableBehaviour.Temporary)
        {
            Source = releaseTarget;
        }
    }
}
