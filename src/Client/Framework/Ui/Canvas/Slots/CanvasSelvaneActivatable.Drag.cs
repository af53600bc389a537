namespace Selvane;

// From slot to slot. The slot below the pointer has had its say by the time the drag ends.
public sealed partial class CanvasSelvaneActivatable : IDraggable
{
    /// <summary>For an icon that is anchored in the middle of its slot.</summary>
    public Vector2 defaultSlotSize = new(48, 48);

    public bool sizeFromParent = true;

    CanvasDraggableSlot? releaseTarget;
    CanvasPointer? hand;
    Action? lateBinding;
    bool preventDiscard;
    int dragEndFrame = -1;

    bool beingDragged => hand is not null;
    bool IsPassive => activatableObject is SelvaneAbility { passive: true };
    bool IsCentred => Box.LowerAnchor == new Vector2(0.5f, 0.5f) && Box.UpperAnchor == Box.LowerAnchor;

    /// <summary>For a slot that refuses the icon: that is no throwing away.</summary>
    public void PreventDiscard() => preventDiscard = true;

    /// <summary>For a slot that takes the icon.</summary>
    public void SetDropTarget(CanvasDraggableSlot target) => releaseTarget = target;

    public void OnBeginDrag(CanvasPointer pointer)
    {
        if (Link is not null || Source is { KeepsIcon: true })
        {
            var bar = Link is null ? GetInParents<ISwipedBar>() : null;
            pointer.Dragged = (bar as Component)?.Object;
            bar?.OnBeginDrag(pointer);
            return;
        }
        hand = pointer;
        if (!IsPassive) TakeOff();
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (beingDragged && Link is null && !IsPassive) Object.Position = pointer.Position;
    }

    public void OnEndDrag(CanvasPointer pointer)
    {
        var mayDiscard = !preventDiscard && !pointer.IsLost;
        if (!EndFlight()) return;
        Sound(static sounds => sounds.drag_end);
        if (Source is not { } home || releaseTarget.Live() is not { } target || target == home)
        {
            GoHome();
            if (mayDiscard) Source?.LetGo(pointer.IsOverUi);
        }
        else if (target.SlotBehaviour is DraggableBehaviour.Reference or DraggableBehaviour.Temporary)
        {
            EndAtStandIn(home, target);
        }
        else
        {
            SettleIn(target);
            home.ClearChildSlot();
        }
    }

    void TakeOff()
    {
        Sound(static sounds => sounds.drag_begin);
        Get<CanvasGroup>()!.BlocksPointer = false;
        var size = IsCentred ? defaultSlotSize : Box.Size;
        if ((Box.Canvas?.Root.Object ?? Scenes.Find("Canvas")) is { } top) Object.Parent = top;
        Box.Size = size;
        SelvaneCursor.Instance?.CanvasIconBeingDragged = true;
        CanvasTooltip.Instance?.Hide();
    }

    /// <summary>False when there was no drag to end.</summary>
    bool EndFlight()
    {
        if (hand is null) return false;
        if (hand.Dragged == Object) hand.Dragged = null;
        hand = null;
        preventDiscard = false;
        dragEndFrame = Clock.Frame;
        Get<CanvasGroup>()?.BlocksPointer = true;
        SelvaneCursor.Instance?.CanvasIconBeingDragged = false;
        return true;
    }

    /// <summary>A slot of references or copies keeps only an icon that comes from its like.</summary>
    void EndAtStandIn(CanvasDraggableSlot home, CanvasDraggableSlot target)
    {
        if (home.SlotBehaviour != target.SlotBehaviour)
        {
            GoHome();
            return;
        }
        SettleIn(target);
        if (target.SlotBehaviour == DraggableBehaviour.Temporary) source = target;
    }

    void GoHome()
    {
        if (Source is not { } home)
        {
            Object.Destroy();
            return;
        }
        var binding = lateBinding;
        SettleIn(releaseTarget = home);
        binding?.Invoke();
    }

    void SettleIn(CanvasDraggableSlot slot)
    {
        lateBinding = null;
        Object.SetParent(slot.Object, keepWorldPlace: false);
        Object.LocalScale = Vector3.One;
        Box.AnchoredPosition = Vector2.Zero;
        FitToSlot();
    }

    void FitToSlot()
    {
        var ofParent = sizeFromParent ? Box.Parent?.SizeOffset ?? Vector2.Zero : Vector2.Zero;
        Box.SizeOffset = !IsCentred ? Vector2.Zero : ofParent != Vector2.Zero ? ofParent : defaultSlotSize;
    }

    /// <summary>
    /// News of the thing in the hand waits until it is home again. When its slot holds something else by now, the drag is over: whatever it
    /// asked of the server would be about a thing that is no longer there.
    /// </summary>
    bool PutOff(Activatable? news, Action binding)
    {
        var isSame = (activatableObject, news) switch
        {
            (SelvaneInventoryItem held, SelvaneInventoryItem other) => held.IsSameAs(other),
            (SelvaneAbility held, SelvaneAbility other) => held.id == other.id,
            _ => activatableObject == news,
        };
        lateBinding = isSame ? binding : null;
        if (!isSame && EndFlight()) GoHome();
        return isSame;
    }

    void Sound(Func<ItemAudioProfileData, string?> pick)
    {
        if (activatableObject is SelvaneInventoryItem held) SelvaneInventoryAudioManager.PlayAtPlayer(held.templateId, pick);
    }
}
