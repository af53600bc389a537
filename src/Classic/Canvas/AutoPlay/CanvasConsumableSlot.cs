namespace Selvane;

/// <summary>
/// The item of one kind that automatic play drinks or burns. It is dragged here from the bags, and dragged out again; a click uses it at once.
/// </summary>
public sealed class CanvasConsumableSlot : CanvasDraggableSlot, IClickable, IDraggable
{
    const float SecondsBetweenLooks = 0.25f;

    public ConsumableType slotType;

    SelvaneInventoryItem? consumableItem;
    double nextLook;

    public CanvasConsumableSlot() => slotBehaviour = DraggableBehaviour.Reference;

    public override bool IsOnActionBar => true;
    public override bool KeepsIcon => false;

    static AutoConsumableHandler? Handler => Scenes.FindComponent<AutoConsumableHandler>();

    public override void Activate() => consumableItem?.Activate();

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (pointer.Button == 0) Activate();
    }

    // The icon leaves the pointer to its slot, which hands it the drag.
    public void OnBeginDrag(CanvasPointer pointer)
    {
        pointer.Dragged = CanvasActivatable?.Object;
        CanvasActivatable?.OnBeginDrag(pointer);
    }

    public void OnDrag(CanvasPointer pointer) { }

    public override void Discarded()
    {
        Handler?.ClearSlot(slotType);
        nextLook = 0;
    }

    public override void OnDrop(CanvasPointer eventData)
    {
        if (eventData.Dragged?.Get<CanvasSelvaneActivatable>() is not { ActivatableObject: SelvaneInventoryItem item } icon) return;
        if (!CanvasActionBarSlot.IsConsumableItem(item))
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Only consumable items can be placed here!"));
        if (!CanvasActionBarSlot.IsConsumableItem(item) || icon is not { Link: null, ActivatableType: not ActivatableType.Bag }) return;
        if (icon.Source is not { SlotBehaviour: not DraggableBehaviour.Temporary } || Handler is not { } handler) return;
        icon.PreventDiscard();
        nextLook = 0;
        if (icon.Source is not CanvasConsumableSlot other)
        {
            handler.SetConsumableSlot(slotType, item, refresh: true);
        }
        else if (other != this)
        {
            handler.SwapConsumableSlots(other.slotType, slotType);
            other.nextLook = 0;
        }
    }

    // The stack may have been moved, split or drunk up since, and other windows empty the slots as well.
    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextLook || !Box.IsShown) return;
        nextLook = Clock.UnscaledTime + SecondsBetweenLooks;
        UpdateConsumableData(Handler?.ItemOf(slotType));
    }

    void UpdateConsumableData(SelvaneInventoryItem? item)
    {
        if (item == consumableItem) return;
        consumableItem = item;
        if (item is not null)
        {
            // Clicks and drops are the slot's own.
            foreach (var graphic in ShowIcon(item, ActivatableType.Action)?.Object.GetAllInChildren<CanvasGraphic>() ?? [])
                graphic.TakesPointer = false;
            return;
        }
        CanvasActivatable?.Object.DestroyNow();
        canvasActivatable = null;
    }
}
